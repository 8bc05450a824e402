namespace Client.Widgets;

/// <summary>How long something takes, in words: the two largest units, and seconds only beside a few minutes.</summary>
public static class TimerViewer
{
    const int MaxMinutesWithSeconds = 4;

    static readonly (long Milliseconds, string Term)[] units = [(86400000, "d"), (3600000, "h"), (60000, "min"), (1000, "sec")];

    /// <summary>
    /// How much is done of what takes so long and ends then, on the rules' clock. Below 0 it has not begun, above 100 it has ended.
    /// </summary>
    public static int CompletePercent(long processEndTime, long processDoingTime) =>
        (int)Math.Round(100.0 * (processDoingTime - processEndTime + SessionTools.getUnixtimestamp()) / processDoingTime);

    /// <param name="isBrief">With units of one letter, for a small tag.</param>
    public static string GetTimeString(long milliseconds, bool isBrief = false)
    {
        var remaining = Math.Max(0, milliseconds);
        var (previousValue, parts) = (0L, new List<string>());
        foreach (var (unitLength, term) in units)
        {
            var value = remaining / unitLength;
            remaining %= unitLength;
            if (value > 0 && parts.Count < 2 && (unitLength > 1000 || previousValue <= MaxMinutesWithSeconds))
                parts.Add(string.Format(Texts.Get("Format/Time")!, value, GetUnit(term)));
            previousValue = value;
        }
        return parts.Count > 0 ? string.Join(' ', parts) : $"0 {GetUnit("sec")}";

        string? GetUnit(string term) => Texts.Get(isBrief ? term[..1] : term);
    }

    /// <summary>The same in a sentence: "2 hours 30 minutes".</summary>
    public static string ToWords(long milliseconds)
    {
        var minutes = milliseconds / 60000;
        return string.Join(' ', (((long Value, string Term)[])[(minutes / 60, "UpgradePanel/Hour"), (minutes % 60, "UpgradePanel/Minute")])
            .Where(unit => unit.Value > 0).Select(unit => $"{unit.Value} {NumberFormat.GetPluralForm(unit.Value, unit.Term)}"));
    }
}
