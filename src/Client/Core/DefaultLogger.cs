using System.Collections.Concurrent;
using System.Diagnostics;

namespace Client.Core;

/// <summary>The lines that a logger writes: those of one level only, or all.</summary>
public enum LogLevel { None, Info, Warning, Error, All }

/// <summary>Writes lines to the log, each with the name of its category.</summary>
[StackTraceHidden]
public sealed class DefaultLogger(string category)
{
    public LogLevel Level { get; set; } = LogLevel.All;
    public bool IsEnabled { get; set; } = true;
    public int TextSize { get; set; } = 10;
    public bool IsBold { get; set; }

    public void Info(object msg) => Write(LogLevel.Info, LogKind.Log, msg);
    public void Warn(object msg) => Write(LogLevel.Warning, LogKind.Warning, msg);
    public void Err(object msg) => Write(LogLevel.Error, LogKind.Error, msg);

    /// <summary>Fills the placeholders {0}, {1} and so on. A message whose braces do not fit is written as it is.</summary>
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

    bool ShouldWrite(LogLevel level) => IsEnabled && (Level == LogLevel.All || Level == level);

    string FormatMessage(object msg)
    {
        var text = category == LogManager.General ? $"{msg}" : $"[{category}]: {msg}";
        return $"<size={TextSize}>{(IsBold ? $"<b>{text}</b>" : text)}</size>";
    }
}

/// <summary>Returns the same logger for the same category.</summary>
public static class LogManager
{
    /// <summary>Lines of this category are written without its name.</summary>
    public const string General = "General";

    static readonly ConcurrentDictionary<string, DefaultLogger> loggers = [];

    public static DefaultLogger GetLogger(string category) => loggers.GetOrAdd(category, name => new(name));
}
