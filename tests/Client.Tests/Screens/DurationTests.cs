namespace Client.Tests.Screens;

public class DurationTests : ClientTest
{
    /// <summary>Two units at most, and seconds only beside a few minutes.</summary>
    [Fact]
    public void A_duration_is_told_in_its_two_largest_units()
    {
        (long Milliseconds, string Text)[] told =
        [
            (500, "0 sec"), (3_000, "3sec"), (65_000, "1min 5sec"), (299_999, "4min 59sec"), (330_000, "5min"),
            (3_661_000, "1h 1min"), (86_430_000, "1d 30sec"), (90_000_000, "1d 1h"),
        ];
        Assert.Equal(told.Select(row => row.Text), told.Select(row => TimerViewer.GetTimeString(row.Milliseconds)));
        Assert.Equal("1m 5s", TimerViewer.GetTimeString(65_000, isBrief: true));
    }
}
