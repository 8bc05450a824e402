using Records;

namespace com.bcv.qx.shared_session;

/// <summary>The clock of the rules, and helpers for the save.</summary>
public static class SessionTools
{
    /// <summary>Milliseconds by which the server's clock is ahead of the computer's.</summary>
    static long timestamp_delta;

    /// <summary>While this is 1 or more, the rules' clock stands still at this time, in Unix milliseconds.</summary>
    static long tsBase;

    /// <summary>The clock that the rules read, in Unix milliseconds: the computer's, unless the game has set another one.</summary>
    public static Func<long> Clock { get; set; } = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds;

    /// <summary>
    /// The rules' time in Unix milliseconds, corrected to the server's clock. It stands still while a base of 1 or more is set.
    /// </summary>
    public static long getUnixtimestamp() =>
        (tsBase >= 1 ? tsBase : Clock()) + timestamp_delta;

    /// <summary>
    /// Sets by how many milliseconds the server's clock is ahead of the computer's. Rules that exist already keep their time.
    /// </summary>
    public static void setTimestampDelta(long ts) => timestamp_delta = ts;
    /// <summary>Adds to the milliseconds by which the server's clock is ahead of the computer's.</summary>
    public static void addTimestampDelta(long ts) => timestamp_delta += ts;
    /// <summary>Stops the rules' clock at this time, in Unix milliseconds. 0 lets it run again.</summary>
    public static void setTimestampBase(long t) => tsBase = t;

    /// <summary>
    /// Returns the number of the player's day for a time in Unix milliseconds. It is the server's day, unless the game has set another one.
    /// </summary>
    public static Func<long, int> GetDay { get; set; } = getDayTimestamp;

    /// <summary>The number of the player's current day, by the rules' clock.</summary>
    public static int getDayTimestamp() => GetDay(getUnixtimestamp());

    /// <summary>
    /// The number of the server's day to which a time in Unix milliseconds belongs. It is calculated in single precision because the server
    /// does the same, so a day can begin up to 148 seconds early.
    /// </summary>
    public static int getDayTimestamp(long ms) => (int)((float)ms / 86400000f);

    /// <summary>
    /// Creates an empty record of the save for a record of the game data: a <c>HabitatPlayerState</c> for a <c>HabitatGameData</c>. Null
    /// when the save has no such class.
    /// </summary>
    public static IRecord? getInstanceFromGameData(IRecord definition) => definition.Kind.StatePartner?.New();

    /// <summary>The item with the latest start time, not its time; of several, the last in the list. Null for an empty list.</summary>
    /// <param name="currentTime">Not used.</param>
    public static T? getQueueLastItemFinishTime<T>(long currentTime, IReadOnlyList<T> list) where T : QueueItemPlayerState =>
        list.Aggregate((T?)null, (latest, item) => latest == null || item.getTimer() >= latest.getTimer() ? item : latest);
}
