using Tools.Data.Generation;
using Tools.Data.Simulation;

namespace Tools.Data.Reports;

/// <summary>
/// Prints which care items the animals lack, and which good is missing most often, from level 5 to the last, if the player comes four times
/// a day for a quarter of an hour.
/// </summary>
static class CareReport
{
    /// <summary>The report has a row for every fifth level.</summary>
    const int LevelsPerRow = 5;

    /// <summary>Lets a simulated player reach the last level, and prints a table on the way.</summary>
    public static void Print(GameFiles files)
    {
        var items = files.Data.getItems().OfType<CareItemGameData>().Select(item => item.getId()).ToArray();
        Console.WriteLine($"{"",40}Animals that lack");
        Console.WriteLine($"{"Level",5}{"Day",8}{"Animals",10}{"Cares a day",14}   {string.Concat(items.Select(item => $"{item,10}"))}"
            + "   Orders lack");
        var player = SimulatedPlayer.WithShortVisits(files);
        const int TurnsPerVisit = SimulatedPlayer.TurnsPerShortVisit;
        const int TurnsPerDay = SimulatedPlayer.ShortVisitsPerDay * TurnsPerVisit;
        for (var level = LevelsPerRow; level <= files.LevelCount; level += LevelsPerRow)
        {
            var turnsBefore = player.TurnCount;
            var caresBefore = player.CareCount;
            var shortagesBefore = player.CareShortages.ToDictionary();
            player.GoodsShortages.Clear();
            var zoo = player.PlayToLevel(level).getPublicState();
            var turns = player.TurnCount - turnsBefore;
            Console.WriteLine($"{level,5}{player.DayCount,8}{zoo.getZooAnimals().Count,10}"
                + $"{(player.CareCount - caresBefore) * TurnsPerDay / turns,14}   "
                + string.Concat(items.Select(item =>
                    $"{(player.CareShortages.GetValueOrDefault(item) - shortagesBefore.GetValueOrDefault(item)) / (double)turns,10:0.0}"))
                + $"   {string.Join(", ", player.GoodsShortages.OrderByDescending(good => good.Value).Take(3)
                    .Select(good => $"{good.Key} {good.Value * TurnsPerVisit / (double)turns:0%}"))}");
        }
    }
}
