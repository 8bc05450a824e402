using Records;

namespace com.bcv.qx.shared_session;

/// <summary>The rule clock and what stored times need.</summary>
public static class SessionTools
{
    static long timestamp_delta, tsBase;

    /// <summary>The machine's clock, in Unix milliseconds.</summary>
    public static Func<long> Clock { get; set; } = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds;

    /// <summary>Unix milliseconds, corrected to the server's clock; frozen while a base of 1 or more is set.</summary>
    public static long getUnixtimestamp() =>
        (tsBase >= 1 ? tsBase : Clock()) + timestamp_delta;

    public static void setTimestampDelta(long ts) => timestamp_delta = ts;
    public static void addTimestampDelta(long ts) => timestamp_delta += ts;
    public static void setTimestampBase(long t) => tsBase = t;

    public static int getDayTimestamp() => getDayTimestamp(getUnixtimestamp());

    /// <summary>The day's number in single precision, as the server counts it: days change up to 148 s early.</summary>
    public static int getDayTimestamp(long ms) => (int)((float)ms / 86400000f);

    /// <summary>A fresh record of the save for a definition; null when there is no such kind.</summary>
    public static IRecord? getInstanceFromGameData(IRecord definition) => definition.Kind.StatePartner?.New();

    /// <summary>The item that was started last; of equal ones the later in the list.</summary>
    public static T? getQueueLastItemFinishTime<T>(long currentTime, IReadOnlyList<T> list) where T : QueueItemPlayerState =>
        list.Aggregate((T?)null, (latest, item) => latest == null || item.getTimer() >= latest.getTimer() ? item : latest);
}
