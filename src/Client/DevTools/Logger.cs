namespace Client.DevTools;

/// <summary>Commands that developers can type below the log.</summary>
static class Logger
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(Logger));

    public sealed record Command(string name, string description, Func<string[], string> action);

    static readonly OrderedDictionary<string, Command> commands = [];

    static Logger()
    {
        AddCommand(new("help", "List all commands", _ => "Commands:" + string.Concat(commands.Values.Select(entry =>
            $"\n{entry.name} - {entry.description}"))));
        AddCommand(new("tgl", "Toggle grid", _ => "There is no grid to toggle."));
        AddCommand(new("dpi", "Show DPI", _ => $"DPI: {Display.Dpi}"));
        AddCommand(new("eval", "Execute JS code", _ => "Nobody here executes code."));
    }

    public static void AddCommand(Command command) => commands[command.name] = command;

    /// <returns>The answer, which is also logged. Empty if nothing was typed.</returns>
    public static string HandleCommand(string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return "";
        var answer = commands.TryGetValue(words[0], out var command) ? command.action(words[1..]) : "Command not supported";
        log.Info(answer);
        return answer;
    }
}
