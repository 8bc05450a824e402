namespace Client.Widgets;

/// <summary>Writes durations as text, and tells how much of a timer has passed.</summary>
public static class TimerViewer
{
    /// <summary>Seconds are written beside at most this many minutes.</summary>
    const int MaxMinutesWithSeconds = 4;

    static readonly (long Milliseconds, string Term)[] units = [(86400000, "d"), (3600000, "h"), (60000, "min"), (1000, "sec")];

    /// <summary>How much of a timer has passed, in percent. Below 0 it has not started, above 100 it has ended.</summary>
    /// <param name="processEndTime">In Unix milliseconds, on the clock of <see cref="SessionTools.getUnixtimestamp"/>.</param>
    /// <param name="processDoingTime">How long the timer takes in all, in milliseconds.</param>
    public static int CompletePercent(long processEndTime, long processDoingTime) =>
        (int)Math.Round(100.0 * (processDoingTime - processEndTime + SessionTools.getUnixtimestamp()) / processDoingTime);

    /// <summary>
    /// Writes a duration with its two largest units, such as "2h 5m". Seconds appear only beside a few minutes. A negative one counts as
    /// 0.
    /// </summary>
    /// <param name="alwaysWithSeconds">True to write seconds beside any number of minutes, even 0 seconds.</param>
    public static string GetTimeString(long milliseconds, bool alwaysWithSeconds = false)
    {
        var remaining = Math.Max(0, milliseconds);
        var (previousValue, parts) = (0L, new List<string>());
        foreach (var (unitLength, term) in units)
        {
            var value = remaining / unitLength;
            remaining %= unitLength;
            var isWritten = unitLength == 1000 && alwaysWithSeconds && previousValue > 0
                || value > 0 && (unitLength > 1000 || previousValue <= MaxMinutesWithSeconds);
            if (isWritten && parts.Count < 2) parts.Add(Format(value, term));
            previousValue = value;
        }
        return parts.Count > 0 ? string.Join(' ', parts) : Format(0, "sec");

        static string Format(long value, string term) => string.Format(Texts.Get("Format/Time")!, value, Texts.Get(term));
    }

    /// <summary>
    /// Writes a duration in hours and minutes for a sentence, as "2 hours 30 minutes". Less than a minute gives an empty text.
    /// </summary>
    public static string ToWords(long milliseconds)
    {
        var minutes = milliseconds / 60000;
        return string.Join(' ', (((long Value, string Term)[])[(minutes / 60, "UpgradePanel/Hour"), (minutes % 60, "UpgradePanel/Minute")])
            .Where(unit => unit.Value > 0).Select(unit => $"{unit.Value} {NumberFormat.GetPluralForm(unit.Value, unit.Term)}"));
    }
}
