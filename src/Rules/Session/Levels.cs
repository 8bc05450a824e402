namespace com.bcv.qx.shared_session;

/// <summary>For lists with one entry for each player level.</summary>
public static class Levels
{
    /// <summary>The entry for a level, counted from 1. A level outside the list gets the nearest entry; an empty list has none.</summary>
    public static T? ForLevel<T>(this IReadOnlyList<T> entries, int level) =>
        entries.Count == 0 ? default : entries[Math.Clamp(level, 1, entries.Count) - 1];
}
