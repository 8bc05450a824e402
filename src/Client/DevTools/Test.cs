namespace Client.DevTools;

/// <summary>Logs two facts of a save.</summary>
sealed class Test(AllGameData gameData, AllPlayerState playerState, string userId = "") : SessionHandler(gameData, playerState, userId)
{
    const int House = 5;

    public void doSomeShit()
    {
        var zoo = state.getPublicState();
        EngineLog.Write(LogKind.Log, $"dataId => {zoo.getBuildings().ElementAtOrDefault(House)?.getDataId()}");
        EngineLog.Write(LogKind.Log, $"helicopter => {zoo.getRescueCenter().getHelicopters().FirstOrDefault()}");
    }
}
