namespace Client.DevTools;

/// <summary>Commands that developers can type below the log.</summary>
static class Logger
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(Logger));

    /// <summary>A command.</summary>
    /// <param name="name">The first word of the line, which calls the command.</param>
    /// <param name="description">Its explanation in the answer to "help".</param>
    /// <param name="action">Gets the other words of the line, and returns the answer.</param>
    public sealed record Command(string name, string description, Func<string[], string> action);

    /// <summary>All commands by their names, in the order of "help".</summary>
    static readonly OrderedDictionary<string, Command> commands = [];

    static Logger()
    {
        AddCommand(new("help", "List all commands", _ => "Commands:" + string.Concat(commands.Values.Select(entry =>
            $"\n{entry.name} - {entry.description}"))));
        AddCommand(new("tgl", "Toggle grid", _ => "There is no grid to toggle."));
        AddCommand(new("dpi", "Show DPI", _ => $"DPI: {Display.Dpi}"));
        AddCommand(new("eval", "Execute JS code", _ => "Nobody here executes code."));
    }

    /// <summary>Adds a command, in place of an older one of the same name.</summary>
    public static void AddCommand(Command command) => commands[command.name] = command;

    /// <summary>Runs a typed line.</summary>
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
