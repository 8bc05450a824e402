using Tools.Data;

(string Name, string Arguments, string Description, Func<string[], int> Run)[] commands =
[
    ("make", "<folder>", "writes the game's packaged data into a folder", DataCommands.WriteGameFiles),
    ("check", "", "names every broken rule of the game's data, with its table and row", DataCommands.Check),
    ("levels", "", "tells what each level brings, asks and pays", DataCommands.PrintLevels),
    ("day", "<level> <seed>", "prints what a player of a level is asked for and offered in a day", DataCommands.PrintDay),
    ("care", "", "plays an hour a day up to the last level, and prints which care items the animals lack", DataCommands.PrintCareShortages),
    ("grow", "", "plays by the rules, and keeps the zoos of levels 4, 8, 13 and 22 in data/zoos", DataCommands.GrowZoos),
    ("record", "<file>", "prints the text and hash of a configuration or save, and writes it back", RecordFile.Run),
];

if (commands.FirstOrDefault(c => c.Name == args.FirstOrDefault()) is { Run: { } run })
    return run(args[1..]);

Console.Error.WriteLine("Usage: dotnet run --project tools/Data -- <command>");
foreach (var (name, arguments, description, _) in commands)
    Console.Error.WriteLine($"  {name + " " + arguments,-24}{description}");
return 2;
