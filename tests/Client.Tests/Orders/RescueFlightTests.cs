namespace Client.Tests.Orders;

/// <summary>The clock alone decides what a rescue line shows.</summary>
public class RescueFlightTests
{
    /// <summary>A flight of ten minutes that starts at second 100, or has not started.</summary>
    [Theory]
    [InlineData(false, 5000, "Loading")]
    [InlineData(true, 100, "Packing")]
    [InlineData(true, 101.2, "Packing")]
    [InlineData(true, 101.4, "Away")]
    [InlineData(true, 699.9, "Away")]
    [InlineData(true, 700, "Landing")]
    [InlineData(true, 702.5, "Landing")]
    [InlineData(true, 702.6, "Back")]
    [InlineData(true, 1e7, "Back")]
    public void A_flight_is_where_the_clock_says(bool sent, double seconds, string phase)
    {
        var flight = new RescueHelicopterPlayerState().setTimeToWait(600000).setTimer(sent ? 700000 : 0);
        Assert.Equal(phase, $"{RescueFlight.GetPhase(flight, (long)(seconds * 1000))}");
    }

    /// <summary>The same flight, seen over the zoo.</summary>
    [Theory]
    [InlineData(50, 0, 0, 0)]
    [InlineData(101, 0, 0, 0)]
    [InlineData(104.5, 1, 0, 0)]
    [InlineData(134.5, 1, 30, 0)]
    [InlineData(660, 1, 40, 1)]
    [InlineData(701.3, 0.5, 0, 1)]
    [InlineData(703, 0, 0, 1)]
    public void A_helicopter_is_where_the_clock_says(double seconds, float altitude, float secondsAway, float turnedPart) =>
        Assert.Equal((altitude, secondsAway, turnedPart), RescueFlight.GetPose((long)(seconds * 1000), 100000, 700000));

    /// <summary>The new flight arrived at second 100.</summary>
    [Theory]
    [InlineData(100, "Landing")]
    [InlineData(102.6, "Unpacking")]
    [InlineData(103.9, "Loading")]
    public void Boxes_come_out_of_a_helicopter_that_has_landed(double seconds, string phase) =>
        Assert.Equal(phase, $"{RescueFlight.GetPhase(new(), (long)(seconds * 1000), 100000)}");

    [Fact]
    public void A_line_without_a_flight_waits() => Assert.Equal(FlightPhase.Unknown, RescueFlight.GetPhase(null, 5000));
}
