using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>How serious a line of the log is. <see cref="Log"/> is a normal message.</summary>
public enum LogKind { Error, Assert, Warning, Log, Exception }

/// <summary>
/// The log of the engine and the game. It prints to the console and notifies listeners, which get text, stack trace and kind.
/// </summary>
[StackTraceHidden]
public static partial class EngineLog
{
    /// <summary>Lines for which <see cref="LineWritten"/> has not been raised yet.</summary>
    static readonly ConcurrentQueue<(string Text, string Stack, LogKind Kind)> pendingLines = new();

    /// <summary>The thread on which <see cref="LineWritten"/> is raised.</summary>
    static int mainThreadId = Environment.CurrentManagedThreadId;

    // True while listeners run. What they write themselves only goes to the console: otherwise they would be called for it again.
    [ThreadStatic] static bool isNotifying;

    /// <summary>Raised on the main thread, in the order of writing. Lines of other threads follow in the next frame.</summary>
    public static event Action<string, string, LogKind>? LineWritten;

    /// <summary>Raised at once, on the thread that writes.</summary>
    public static event Action<string, string, LogKind>? LineWrittenOnAnyThread;

    /// <summary>When true, everything but exceptions is left out, on the console too. Errors are still kept in the file.</summary>
    public static bool ExceptionsOnly { get; set; }

    /// <summary>Gets all errors and exceptions; null until <see cref="KeepErrors"/> has been called.</summary>
    internal static ErrorFile? ErrorFile { get; private set; }

    /// <summary>From now on, writes all errors and exceptions to a small file as well, even the one that ends the program.</summary>
    /// <param name="folder">The folder of the saves. No other copy of the program may use it.</param>
    public static void KeepErrors(string folder)
    {
        ErrorFile = new(folder);
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => ErrorFile.Write($"The game ended: {crash.ExceptionObject}");
    }

    /// <summary>Prints a line and notifies the listeners, with the present stack trace.</summary>
    /// <param name="context">The node, component or other object that the line is about. Its name is added.</param>
    public static void Write(LogKind kind, string text, object? context = null)
    {
        if (ExceptionsOnly && kind is LogKind.Log or LogKind.Warning) return;
        var line = context == null ? text : $"{text} ({Describe(context)})";
        if (ExceptionsOnly && kind != LogKind.Exception) ErrorFile?.Write($"{kind}: {RemoveRichText(line)}");
        else WriteLine(line, new StackTrace().ToString(), kind);
    }

    /// <summary>Writes a text with the arguments put in. Where they do not fit the format, the format itself is written.</summary>
    public static void WriteFormatted(LogKind kind, string format, params object[] args)
    {
        string text;
        try { text = string.Format(CultureInfo.InvariantCulture, format, args); }
        catch (FormatException) { text = format; }
        Write(kind, text);
    }

    /// <summary>
    /// Writes the type and the message of an exception, with its stack trace. <see cref="ExceptionsOnly"/> does not stop that.
    /// </summary>
    public static void WriteException(Exception exception) =>
        WriteLine($"{exception.GetType().Name}: {exception.Message}", exception.ToString(), LogKind.Exception);

    /// <summary>The text without tags such as &lt;b&gt; and &lt;color&gt;.</summary>
    public static string RemoveRichText(string text) => RichTextTag().Replace(text, "");

    /// <summary>
    /// Raises <see cref="LineWritten"/> for lines that other threads have written. Does nothing on other threads than the main one.
    /// </summary>
    internal static void RaisePendingLines()
    {
        if (isNotifying || Environment.CurrentManagedThreadId != mainThreadId) return;
        while (pendingLines.TryDequeue(out var line)) Notify(LineWritten, line.Text, line.Stack, line.Kind);
    }

    /// <summary>Called when a host starts: drops listeners and waiting lines, and makes the present thread the main one.</summary>
    internal static void Reset()
    {
        mainThreadId = Environment.CurrentManagedThreadId;
        pendingLines.Clear();
        ExceptionsOnly = false;
        (LineWritten, LineWrittenOnAnyThread) = (null, null);
    }

    /// <summary>Prints a line and notifies the listeners. A line that a listener writes is only printed.</summary>
    static void WriteLine(string text, string stack, LogKind kind)
    {
        Print(text, stack, kind);
        if (isNotifying) return;
        Notify(LineWrittenOnAnyThread, text, stack, kind);
        pendingLines.Enqueue((text, stack, kind));
        RaisePendingLines();
    }

    /// <summary>Calls all listeners. If one of them fails, its exception is only printed.</summary>
    static void Notify(Action<string, string, LogKind>? listeners, string text, string stack, LogKind kind)
    {
        isNotifying = true;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(text, stack, kind); }
            catch (Exception e) { Print(e.Message, e.ToString(), LogKind.Exception); }
        }
        isNotifying = false;
    }

    /// <summary>
    /// Prints a line without its tags: to the standard output, or to the standard error if it is more than a normal message. Errors are
    /// also kept in the file.
    /// </summary>
    static void Print(string text, string stack, LogKind kind)
    {
        var line = kind == LogKind.Exception ? stack : RemoveRichText(text);
        try
        {
            if (kind == LogKind.Log) Console.WriteLine(line);
            else Console.Error.WriteLine($"{kind}: {line}");
        }
        // The console leads to a file on a full disk, or its terminal was closed. The line still reaches the listeners and the file.
        catch (IOException) { }
        if (kind is not (LogKind.Log or LogKind.Warning)) ErrorFile?.Write($"{kind}: {line}");
    }

    /// <summary>The name that is added to a line about this object.</summary>
    static string Describe(object context) => context switch
    {
        Node node => node.Name,
        Component component => $"{component.GetType().Name} on {component.Node.Name}",
        _ => context.ToString() ?? "",
    };

    [GeneratedRegex("</?(b|i|size|color)(=[^<>]*)?>", RegexOptions.IgnoreCase)]
    private static partial Regex RichTextTag();
}
