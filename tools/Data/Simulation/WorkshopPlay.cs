using Content;
using Tools.Data.Generation;

namespace Tools.Data.Simulation;

/// <summary>
/// Plays only the workshop for a week, four times a day. When the merge board is full, the player sells what the game suggests.
/// </summary>
static class WorkshopPlay
{
    const int DayCount = 7;
    const int VisitsPerDay = 4;

    /// <summary>How many customers a player of this level serves in a day, on average.</summary>
    public static double CountCustomersPerDay(GameFiles files, int level)
    {
        var state = files.Saves["playerState"].Copy().Complete(files.Data);
        var request = new ContentRequest(files.Data, state, files.Tuning.getAlgorithmVariants()[0], new SeededRandomSource(1));
        // Otherwise the first customers would ask for what new players can make.
        foreach (var queue in request.Tuning.getMergeTaskQueues())
            state.getPrivateState().getZooMerge()
                .addElementToRemainCharacters(new MergeCharacterPoolPlayerState().setId(queue.getId()).setPlayerLevel(level));
        var player = new SimulatedMergePlayer(files.Data, state, request);
        var now = new DateTimeOffset(2025, 3, 1, 8, 0, 0, TimeSpan.Zero);
        SessionTools.Clock = () => now.ToUnixTimeMilliseconds();
        for (var visit = 0; visit < DayCount * VisitsPerDay; visit++)
        {
            // Rewards may raise the level.
            state.getPublicState().getPlayerLevelExp().setCurrentLevel(level);
            player.Play();
            now += TimeSpan.FromDays(1) / VisitsPerDay;
        }
        return player.CustomerCount / (double)DayCount;
    }
}
