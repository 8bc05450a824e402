using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

public enum LogKind { Error, Assert, Warning, Log, Exception }

/// <summary>The log of everything. Listeners get the text, then the stack.</summary>
[StackTraceHidden]
public static partial class EngineLog
{
    static readonly ConcurrentQueue<(string Text, string Stack, LogKind Kind)> untold = new();
    static int mainThread = Environment.CurrentManagedThreadId;

    // What listeners write themselves goes to the console only, or it would come back to them.
    [ThreadStatic] static bool telling;

    /// <summary>On the main thread, in order.</summary>
    public static event Action<string, string, LogKind>? Line;

    /// <summary>At once, on the thread that writes.</summary>
    public static event Action<string, string, LogKind>? LineAnyThread;

    /// <summary>Drops everything but exceptions before any listener.</summary>
    public static bool ExceptionsOnly { get; set; }

    public static void Write(LogKind kind, string text, object? about = null)
    {
        if (ExceptionsOnly && kind != LogKind.Exception) return;
        Put(about == null ? text : $"{text} ({Describe(about)})", new StackTrace().ToString(), kind);
    }

    /// <summary>Writes the format itself where its braces do not fit.</summary>
    public static void Format(LogKind kind, string format, params object[] args)
    {
        string text;
        try { text = string.Format(CultureInfo.InvariantCulture, format, args); }
        catch (FormatException) { text = format; }
        Write(kind, text);
    }

    public static void Exception(Exception exception) =>
        Put($"{exception.GetType().Name}: {exception.Message}", exception.ToString(), LogKind.Exception);

    /// <summary>A line without the tags that say how to show it.</summary>
    public static string Plain(string text) => RichText().Replace(text, "");

    /// <summary>Tells <see cref="Line"/> what other threads have written.</summary>
    internal static void TellMainThread()
    {
        if (telling || Environment.CurrentManagedThreadId != mainThread) return;
        while (untold.TryDequeue(out var line)) Tell(Line, line.Text, line.Stack, line.Kind);
    }

    internal static void Reset()
    {
        mainThread = Environment.CurrentManagedThreadId;
        untold.Clear();
        ExceptionsOnly = false;
        (Line, LineAnyThread) = (null, null);
    }

    static void Put(string text, string stack, LogKind kind)
    {
        Print(text, stack, kind);
        if (telling) return;
        Tell(LineAnyThread, text, stack, kind);
        untold.Enqueue((text, stack, kind));
        TellMainThread();
    }

    static void Tell(Action<string, string, LogKind>? listeners, string text, string stack, LogKind kind)
    {
        telling = true;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(text, stack, kind); }
            catch (Exception e) { Print(e.Message, e.ToString(), LogKind.Exception); }
        }
        telling = false;
    }

    static void Print(string text, string stack, LogKind kind)
    {
        var plain = Plain(text);
        if (kind == LogKind.Log) Console.WriteLine(plain);
        else Console.Error.WriteLine(kind == LogKind.Exception ? $"{kind}: {stack}" : $"{kind}: {plain}");
    }

    static string Describe(object about) => about switch
    {
        Node node => node.Name,
        Component component => $"{component.GetType().Name} on {component.Node.Name}",
        _ => about.ToString() ?? "",
    };

    [GeneratedRegex("</?(b|i|size|color)(=[^<>]*)?>", RegexOptions.IgnoreCase)]
    private static partial Regex RichText();
}
