using Tools.Data.Checks;
using Tools.Data.Generation;
using Tools.Data.Reports;
using Tools.Data.Simulation;

namespace Tools.Data;

/// <summary>The commands of this tool. Each returns the program's exit code.</summary>
static class DataCommands
{
    /// <summary>With fewer customers a day, the workshop is no fun.</summary>
    const int MinCustomersPerDay = 4;

    /// <summary>With more tokens, players have no use for them.</summary>
    const int MaxTokens = 2000;

    /// <summary>Writes all files that the game reads into a folder, the only argument.</summary>
    public static int WriteGameFiles(string[] args) => args is not [var folder] ? Fail(["Give the folder for the files."])
        : RunOnSoundData(files => files.Write(folder));

    /// <summary>
    /// Prints how much the game's data contains. A language with missing texts is a fault here, too. So is a workshop in which a simulated
    /// player can serve too few customers, or earns more tokens than the market stand takes.
    /// </summary>
    public static int Check(string[] args) => RunOnSoundData(files =>
    {
        var missingTexts = files.Translations.SelectMany(language => language.FindMissingTexts(files.English)
            .Select(text => $"texts/{language.Code}/{Path.GetFileName(text.Row.Table.Name)}.csv lacks \"{text.Term}\": "
                + "players cannot choose the language.")).ToList();
        if (missingTexts.Count > 0) throw new FormatException(string.Join('\n', missingTexts));
        foreach (var level in (int[])[files.LevelCount * 2 / 3, files.LevelCount])
            if (WorkshopPlay.CountCustomersPerDay(files, level) is < MinCustomersPerDay and var customers)
                throw new FormatException(
                    $"merge/tasks.csv: a player of level {level} serves only {customers:0.0} customers a day: they ask for too much.");
        var player = SimulatedPlayer.WithShortVisits(files);
        player.PlayToLevel(files.LevelCount * 2 / 3);
        if (player.TokenCount > MaxTokens)
            throw new FormatException($"stand_slots.csv: a player of level {files.LevelCount * 2 / 3} has {player.TokenCount} tokens left: "
                + "the market stand takes too few.");
        Console.WriteLine($"The game's data is sound: {files.LevelCount} levels, {files.Data.getBuildings().Count} buildings, "
            + $"{files.Data.getItems().Count} items, {files.Saves.Count} zoos, {files.English.Texts.Count} texts.");
    });

    /// <summary>Prints what each level brings, costs and pays.</summary>
    public static int PrintLevels(string[] args) => RunOnSoundData(LevelReport.Print);

    /// <summary>Prints a random day. The arguments are a level, which is limited to those that exist, and a seed.</summary>
    public static int PrintDay(string[] args) =>
        args is [var level, var seed] && int.TryParse(level, out var levelNumber) && int.TryParse(seed, out var seedNumber)
            ? RunOnSoundData(files => new DayReport(files, Math.Clamp(levelNumber, 1, files.LevelCount), seedNumber).Print())
            : Fail(["Give a level and a seed, such as 8 1."]);

    /// <summary>Lets a simulated player reach the last level, and prints which care items the animals lack on the way.</summary>
    public static int PrintCareShortages(string[] args) => RunOnSoundData(CareReport.Print);

    /// <summary>
    /// Plays up to one level after the other, and writes the zoo at each of them into the folder "zoos" of the game's data.
    /// </summary>
    public static int GrowZoos(string[] args) => RunOnSoundData(files =>
    {
        var player = new SimulatedPlayer(files, seed: 2);
        foreach (var level in (int[])[4, 8, 13, 22])
        {
            File.WriteAllText(Path.Combine(files.Tables.Folder, "zoos", $"level{level}.json"),
                JsonUtils.SerializeJson(player.PlayToLevel(level)));
            Console.WriteLine($"Level {level} after {player.DayCount} days.");
        }
    });

    /// <summary>
    /// Runs a command if the game's data is sound, and returns 0. Otherwise, or if a file cannot be used, it prints the faults and returns
    /// 1.
    /// </summary>
    static int RunOnSoundData(Action<GameFiles> command)
    {
        try
        {
            var files = new GameFiles(FindDataFolder(Environment.CurrentDirectory));
            var faults = Checker.FindFaults(files);
            if (faults.Count > 0)
                return Fail(faults);
            command(files);
            return 0;
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            return Fail([error.Message]);
        }
    }

    /// <summary>Prints the faults and returns 1.</summary>
    static int Fail(IReadOnlyList<string> faults)
    {
        foreach (var fault in faults)
            Console.Error.WriteLine(fault);
        return 1;
    }

    /// <summary>Finds the nearest folder "data" with tables, in the start folder or above it.</summary>
    public static string FindDataFolder(string startFolder)
    {
        for (var folder = new DirectoryInfo(startFolder); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "data", "buildings.csv")))
                return Path.Combine(folder.FullName, "data");
        throw new DirectoryNotFoundException("There is no folder \"data\" with tables, neither here nor above.");
    }
}
