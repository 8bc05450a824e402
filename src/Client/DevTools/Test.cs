namespace Client.DevTools;

/// <summary>Logs two facts about a save.</summary>
sealed class Test(AllGameData gameData, AllPlayerState playerState, string userId = "") : SessionHandler(gameData, playerState, userId)
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(Test));

    /// <summary>The building whose type is logged.</summary>
    const int BuildingIndex = 5;

    /// <summary>Logs the type of the sixth building, and the first helicopter.</summary>
    public void LogFacts()
    {
        var zoo = state.getPublicState();
        log.Info($"dataId => {zoo.getBuildings().ElementAtOrDefault(BuildingIndex)?.getDataId()}");
        log.Info($"helicopter => {zoo.getRescueCenter().getHelicopters().FirstOrDefault()}");
    }
}
