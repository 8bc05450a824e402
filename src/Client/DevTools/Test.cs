namespace Client.DevTools;

/// <summary>Logs two facts of a save.</summary>
sealed class Test(AllGameData gameData, AllPlayerState playerState, string userId = "") : SessionHandler(gameData, playerState, userId)
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(Test));

    const int House = 5;

    public void doSomeShit()
    {
        var zoo = state.getPublicState();
        log.Info($"dataId => {zoo.getBuildings().ElementAtOrDefault(House)?.getDataId()}");
        log.Info($"helicopter => {zoo.getRescueCenter().getHelicopters().FirstOrDefault()}");
    }
}
