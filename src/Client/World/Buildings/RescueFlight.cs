namespace Client.World;

/// <summary>What one sees of a rescue flight.</summary>
enum FlightPhase
{
    /// <summary>The next one is still to be told.</summary>
    Unknown,

    /// <summary>New boxes ride out of the helicopter.</summary>
    Unpacking,

    Loading,

    /// <summary>The boxes ride into the helicopter.</summary>
    Packing,

    Away,
    Landing,

    /// <summary>It has brought something.</summary>
    Back,
}

/// <summary>Places a rescue flight by the clock, so that whoever comes back finds it where it has to be.</summary>
static class RescueFlight
{
    /// <summary>In milliseconds. It packs and rises while it is on its way already, and lands when its time is over.</summary>
    public const long PackingMilliseconds = 1300;
    public const long RisingMilliseconds = 3200;
    public const long LandingMilliseconds = 2600;

    /// <param name="landingStartTime">When it began to land with its boxes, if somebody saw that.</param>
    public static FlightPhase GetPhase(RescueHelicopterPlayerState? helicopter, long now, long landingStartTime = 0) =>
        helicopter == null ? FlightPhase.Unknown
        : helicopter.getTimer() == 0
            ? now >= landingStartTime + LandingMilliseconds + PackingMilliseconds ? FlightPhase.Loading
            : now >= landingStartTime + LandingMilliseconds ? FlightPhase.Unpacking : FlightPhase.Landing
        : now >= helicopter.getTimer() + LandingMilliseconds ? FlightPhase.Back
        : now >= helicopter.getTimer() ? FlightPhase.Landing
        : now < GetStartTime(helicopter) + PackingMilliseconds ? FlightPhase.Packing
        : FlightPhase.Away;

    /// <summary>One for each line.</summary>
    public static readonly string[] ModelNames = ["Green_Helicopter_Animated", "Blue_Helicopter_Animated", "Red_Helicopter_Animated"];

    /// <summary>Where it is, seen from its pad.</summary>
    /// <returns>0 on the ground and 1 above the roofs, its seconds from home, and how far it has turned round.</returns>
    public static (float Altitude, float SecondsAway, float HalfTurns) GetPose(long now, long startTime, long endTime)
    {
        const float TurnMilliseconds = 1800;
        float flownTime = now - startTime - PackingMilliseconds, timeLeft = endTime - now;
        return (MotionCurves.SmoothStep(Math.Min(flownTime / RisingMilliseconds, 1 + timeLeft / LandingMilliseconds)),
            Math.Max(0, Math.Min(flownTime - RisingMilliseconds, timeLeft)) / 1000,
            MotionCurves.SmoothStep((flownTime - RisingMilliseconds - timeLeft) / TurnMilliseconds + 0.5f));
    }

    /// <summary>When its last box was loaded.</summary>
    public static long GetStartTime(RescueHelicopterPlayerState helicopter) => helicopter.getTimer() - helicopter.getTimeToWait();
}
