using Tools.Data;

(string Name, string Arguments, string What, Func<string[], int> Run)[] commands =
[
    ("make", "<folder>", "writes the game's packaged data into a folder", GameData.Make),
    ("check", "", "names every broken rule of the game's data, with its table and row", GameData.Check),
    ("levels", "", "tells what each level brings, asks and pays", GameData.Levels),
    ("day", "<level> <seed>", "prints what a player of a level is asked for and offered in a day", GameData.Day),
    ("care", "", "plays an hour a day up to the last level, and prints which care items the animals lack", GameData.Care),
    ("grow", "", "plays by the rules, and keeps the zoos of levels 4, 8, 13 and 22 in data/zoos", GameData.Grow),
    ("record", "<file>", "prints the text and hash of a configuration or save, and writes it back", RecordFile.Run),
];

if (commands.FirstOrDefault(c => c.Name == args.FirstOrDefault()) is { Run: { } run })
    return run(args[1..]);

Console.Error.WriteLine("Usage: dotnet run --project tools/Data -- <command>");
foreach (var (name, arguments, what, _) in commands)
    Console.Error.WriteLine($"  {name + " " + arguments,-24}{what}");
return 2;
