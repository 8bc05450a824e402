namespace com.bcv.qx.shared_session;

/// <summary>Lists with one entry for each player level.</summary>
public static class Levels
{
    /// <summary>The entry for a level, counted from 1; null beyond the list.</summary>
    public static T? ForLevel<T>(this IReadOnlyList<T> entries, int level) where T : class =>
        level >= 1 && level <= entries.Count ? entries[level - 1] : null;
}
