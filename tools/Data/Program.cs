using Tools.Data;

(string Name, string Arguments, string Description, Func<string[], int> Run)[] commands =
[
    ("make", "<folder>", "writes the files that the game reads into a folder", DataCommands.WriteGameFiles),
    ("check", "", "checks the game's data, and prints each fault with its table and row", DataCommands.Check),
    ("levels", "", "prints what each level brings, costs and pays", DataCommands.PrintLevels),
    ("day", "<level> <seed>", "prints a random day at this level: orders, flights, deals and offers", DataCommands.PrintDay),
    ("care", "", "plays up to the last level, and prints which care items and goods are missing", DataCommands.PrintCareShortages),
    ("grow", "", "plays by the rules, and saves the zoo at levels 4, 8, 13 and 22 in data/zoos", DataCommands.GrowZoos),
    ("record", "<file>", "prints the text and hash of a configuration or save, and rewrites it in the game's format", RecordFile.Run),
];

if (commands.FirstOrDefault(c => c.Name == args.FirstOrDefault()) is { Run: { } run })
    return run(args[1..]);

Console.Error.WriteLine("Usage: dotnet run --project tools/Data -- <command>");
foreach (var (name, arguments, description, _) in commands)
    Console.Error.WriteLine($"  {name + " " + arguments,-24}{description}");
return 2;
