namespace Client;

/// <summary>What one sees of a rescue flight.</summary>
enum FlightPhase
{
    /// <summary>The next one is still to be told.</summary>
    Unknown,

    Loading,

    /// <summary>The boxes ride into the helicopter.</summary>
    Packing,

    Away,
    Landing,

    /// <summary>It has brought something.</summary>
    Back,
}

/// <summary>Places a rescue flight by the clock, so that whoever comes back finds it where it has to be.</summary>
static class Flight
{
    /// <summary>In milliseconds. It packs and rises while it is on its way already, and lands when its time is over.</summary>
    public const long Packing = 1300, Rising = 3200, Landing = 2600;

    public static FlightPhase PhaseOf(RescueHelicopterPlayerState? flight, long now) =>
        flight == null ? FlightPhase.Unknown
        : flight.getTimer() == 0 ? FlightPhase.Loading
        : now >= flight.getTimer() + Landing ? FlightPhase.Back
        : now >= flight.getTimer() ? FlightPhase.Landing
        : now < Begin(flight) + Packing ? FlightPhase.Packing
        : FlightPhase.Away;

    /// <summary>When its last box was loaded.</summary>
    public static long Begin(RescueHelicopterPlayerState flight) => flight.getTimer() - flight.getTimeToWait();
}
