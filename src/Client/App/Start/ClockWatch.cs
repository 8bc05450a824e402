using System.Globalization;

namespace Client;

/// <summary>Whatever grows or works waits while the machine's clock shows less than it did before. The player hears why, once.</summary>
static class ClockWatch
{
    const string Latest = "latest_moment";

    /// <summary>Machines correct their clocks by seconds all the time. In milliseconds.</summary>
    const long Unnoticed = 120_000;

    public static void Look()
    {
        var now = SessionTools.getUnixtimestamp();
        if (long.TryParse(SavedValues.GetText(Latest), CultureInfo.InvariantCulture, out var latest) && now < latest - Unnoticed)
            Toast.Show("UI/Saving/Clock");
        SavedValues.Set(Latest, now.ToString(CultureInfo.InvariantCulture));
    }
}
