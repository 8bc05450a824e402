using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Client.Widgets;

namespace Client.DevTools;

/// <summary>An entry of the log, together with equal ones that followed it directly.</summary>
/// <param name="id">Differs for each entry, and rises.</param>
/// <param name="count">Number of equal entries, 1 or more.</param>
/// <param name="timeStamp">Local time of the last of them, as 23:59:59.</param>
/// <param name="stackTrace">The calls that led to the entry, one a line.</param>
readonly record struct Log(int id, int count, string timeStamp, string message, string stackTrace, LogKind type)
{
    /// <summary>True if only time, id and count may differ.</summary>
    public bool IsSameAs(Log other) => (message, stackTrace, type) == (other.message, other.stackTrace, other.type);
}

/// <summary>Keeps the last entries of the log, from all threads.</summary>
static class LogConsole
{
    /// <summary>The most entries that are kept, both in <see cref="Logs"/> and before <see cref="Update"/>.</summary>
    const int MaxLogs = 1000;
    const string ShareFile = "qx.log";

    /// <summary>New entries, which <see cref="Update"/> has not taken over yet.</summary>
    static readonly ConcurrentQueue<Log> queuedLogs = new();
    static readonly List<Log> logs = [];

    /// <summary>The id for the next entry.</summary>
    static int nextId = int.MinValue;

    /// <summary>Rises whenever <see cref="Logs"/> changes, so that a view knows when to show them again.</summary>
    public static int Version { get; private set; }

    /// <summary>The entries up to the last <see cref="Update"/>, oldest first.</summary>
    public static IReadOnlyList<Log> Logs => logs;

    /// <summary>Begins to collect entries. More calls change nothing.</summary>
    internal static void Listen()
    {
        EngineLog.LineWrittenOnAnyThread -= HandleLogThreaded;
        EngineLog.LineWrittenOnAnyThread += HandleLogThreaded;
    }

    /// <summary>Adds all entries since the last call to <see cref="Logs"/>. If there are too many, the oldest are removed.</summary>
    public static void Update()
    {
        while (queuedLogs.TryDequeue(out var log))
        {
            if (logs.Count > 0 && logs[^1].IsSameAs(log)) logs[^1] = log with { count = logs[^1].count + 1 };
            else logs.Add(log);
            if (logs.Count > MaxLogs) logs.RemoveAt(0);
            Version++;
        }
    }

    /// <summary>Removes all entries that <see cref="Logs"/> has.</summary>
    public static void Clear()
    {
        logs.Clear();
        Version++;
    }

    /// <summary>Writes these entries into a file in the folder of the saves. Opens this folder, or shows its path in a toast.</summary>
    public static void Share(IEnumerable<Log> selectedLogs)
    {
        Files.Write(ShareFile, ToText(selectedLogs));
        Files.WaitForWrites();
        try { Process.Start(new ProcessStartInfo(Files.Folder) { UseShellExecute = true })?.Dispose(); }
        catch (Win32Exception) { Toast.Show($"{Files.Folder}/{ShareFile}"); }
    }

    /// <summary>
    /// The text of the file: each entry with its time, kind, message and stack trace. The message is repeated for equal entries.
    /// </summary>
    internal static string ToText(IEnumerable<Log> selectedLogs)
    {
        var text = new StringBuilder();
        foreach (var log in selectedLogs)
            text.Append(CultureInfo.InvariantCulture, $"[{log.timeStamp}] {log.type} ").Insert(text.Length, log.message, log.count)
                .Append(CultureInfo.InvariantCulture, $"<FULL>\r\n {log.stackTrace.ReplaceLineEndings("\r\n")}</FULL>\r\n\r\n");
        return text.ToString();
    }

    /// <summary>Keeps an entry until <see cref="Update"/> takes it over. Any thread may call this.</summary>
    static void HandleLogThreaded(string message, string stackTrace, LogKind type)
    {
        queuedLogs.Enqueue(new(Interlocked.Increment(ref nextId) - 1, 1, $"{DateTime.Now:HH:mm:ss}", EngineLog.RemoveRichText(message),
            stackTrace, type));
        // The log may not be open, so that nothing takes the entries over.
        if (queuedLogs.Count > MaxLogs) queuedLogs.TryDequeue(out _);
    }
}
