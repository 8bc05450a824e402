namespace Engine;

/// <summary>A list of callbacks. It runs as it stood at the start, so a callback may change it or destroy its owner.</summary>
public sealed class Calls
{
    readonly record struct Entry(Action Action, bool Once);

    // Replaced by every change and never written, so that a run needs no copy.
    Entry[] entries = [];

    public bool Any => entries.Length > 0;

    public void Add(Action? action, bool once = false)
    {
        if (action != null) entries = [.. entries, new(action, once)];
    }

    public void Remove(Action? action) => RemoveAt(Array.FindIndex(entries, e => e.Action == action));

    public void Clear() => entries = [];
    public bool Has(Action action) => Array.Exists(entries, e => e.Action == action);
    public void Run() => Run(entries);
    public void RunFirst() => Run(entries.Length > 0 ? entries[..1] : []);

    void Run(Entry[] all)
    {
        // Leaving first keeps a callback that runs the list again from meeting them twice.
        foreach (var entry in all)
            if (entry.Once) RemoveAt(Array.IndexOf(entries, entry));
        foreach (var entry in all) Guard.Run(entry.Action);
    }

    void RemoveAt(int at)
    {
        if (at >= 0) entries = [.. entries[..at], .. entries[(at + 1)..]];
    }
}
