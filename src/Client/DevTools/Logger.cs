namespace Client.DevTools;

/// <summary>What developers can type under the log. The log answers.</summary>
static class Logger
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(Logger));

    public sealed record Command(string name, string description, Action<string[]> action);

    static readonly OrderedDictionary<string, Command> commands = [];

    static Logger()
    {
        AddCommand(new("help", "List all commands", _ => Say("Commands:" + string.Concat(commands.Values.Select(one =>
            $"\n{one.name} - {one.description}")))));
        AddCommand(new("tgl", "Toggle grid", _ => Say("There is no grid to toggle.")));
        AddCommand(new("dpi", "Show DPI", _ => Say($"DPI: {Display.Dpi}")));
        AddCommand(new("eval", "Execute JS code", _ => Say("Nobody here executes code.")));
    }

    public static void AddCommand(Command command) => commands[command.name] = command;

    public static void HandleCommand(string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return;
        if (commands.TryGetValue(words[0], out var command)) command.action(words[1..]);
        else Say("Command not supported");
    }

    static void Say(string text) => log.Info(text);
}
