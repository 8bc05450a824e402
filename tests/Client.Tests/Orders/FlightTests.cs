namespace Client.Tests.Orders;

/// <summary>What one sees of a rescue line is a matter of the clock alone.</summary>
public class FlightTests
{
    /// <summary>Ten minutes in the air, sent off at the hundredth second; or not sent off yet.</summary>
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
        Assert.Equal(phase, $"{Flight.PhaseOf(flight, (long)(seconds * 1000))}");
    }

    [Fact]
    public void A_line_without_a_flight_waits() => Assert.Equal(FlightPhase.Unknown, Flight.PhaseOf(null, 5000));
}
