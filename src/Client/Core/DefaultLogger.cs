using System.Collections.Concurrent;
using System.Diagnostics;

namespace Client.Core;

/// <summary>The lines that a logger writes: those of one level only, or all.</summary>
public enum LogLevel { None, Info, Warning, Error, All }

/// <summary>Writes lines to the log, each with the name of its category.</summary>
/// <param name="category">The part of the game that writes, usually a class name.</param>
[StackTraceHidden]
public sealed class DefaultLogger(string category)
{
    /// <summary>The only level whose lines are written, or <c>All</c> to write those of every level.</summary>
    public LogLevel Level { get; set; } = LogLevel.All;

    /// <summary>False to write nothing at all.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>The size of the text where the log is displayed in the game. It is written as a tag into each line.</summary>
    public int TextSize { get; set; } = 10;

    /// <summary>True to show the lines in bold. Like the size, it is written as a tag into each line.</summary>
    public bool IsBold { get; set; }

    /// <summary>Writes a line, if this logger writes the level Info.</summary>
    public void Info(object msg) => Write(LogLevel.Info, LogKind.Log, msg);

    /// <summary>Writes a warning, if this logger writes that level. The game goes on.</summary>
    public void Warn(object msg) => Write(LogLevel.Warning, LogKind.Warning, msg);

    /// <summary>Writes an error, if this logger writes that level. Does not throw.</summary>
    public void Err(object msg) => Write(LogLevel.Error, LogKind.Error, msg);

    /// <summary>
    /// Writes a line in which the placeholders {0}, {1} and so on are filled. A message whose braces do not fit is written as it is.
    /// </summary>
    public void InfoF(string msg, params object[] objects)
    {
        if (ShouldWrite(LogLevel.Info)) EngineLog.WriteFormatted(LogKind.Log, FormatMessage(msg), objects);
    }

    /// <inheritdoc cref="InfoF" />
    public void ErrF(string msg, params object[] objects)
    {
        if (ShouldWrite(LogLevel.Error)) EngineLog.WriteFormatted(LogKind.Error, FormatMessage(msg), objects);
    }

    void Write(LogLevel level, LogKind kind, object msg)
    {
        if (ShouldWrite(level)) EngineLog.Write(kind, FormatMessage(msg));
    }

    /// <summary>True if this logger is on and writes lines of this level.</summary>
    bool ShouldWrite(LogLevel level) => IsEnabled && (Level == LogLevel.All || Level == level);

    /// <summary>Adds the category, and the tags for size and weight.</summary>
    string FormatMessage(object msg)
    {
        var text = category == LogManager.General ? $"{msg}" : $"[{category}]: {msg}";
        return $"<size={TextSize}>{(IsBold ? $"<b>{text}</b>" : text)}</size>";
    }
}

/// <summary>Keeps one logger for each category.</summary>
public static class LogManager
{
    /// <summary>Lines of this category are written without its name.</summary>
    public const string General = "General";

    static readonly ConcurrentDictionary<string, DefaultLogger> loggers = [];

    /// <summary>Returns the logger of a category, which is created at the first call.</summary>
    public static DefaultLogger GetLogger(string category) => loggers.GetOrAdd(category, name => new(name));
}
