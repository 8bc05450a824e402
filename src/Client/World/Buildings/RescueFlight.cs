namespace Client.World;

/// <summary>The phases of a rescue flight that the player sees.</summary>
enum FlightPhase
{
    /// <summary>The next flight is not known yet.</summary>
    Unknown,

    /// <summary>New boxes roll out of the helicopter.</summary>
    Unpacking,

    /// <summary>The player fills the boxes.</summary>
    Loading,

    /// <summary>The filled boxes roll into the helicopter.</summary>
    Packing,

    /// <summary>It flies with the filled boxes.</summary>
    Away,

    /// <summary>It lands, with new boxes or with its present.</summary>
    Landing,

    /// <summary>It has landed with its present.</summary>
    Back,
}

/// <summary>
/// Calculates where a helicopter is on its flight. This depends on the clock alone, so it is right even after a long pause.
/// </summary>
static class RescueFlight
{
    /// <summary>
    /// The time in which the filled boxes roll into the helicopter. The flight begins with it. Unpacking new boxes takes as long.
    /// </summary>
    public const long PackingMilliseconds = 1300;

    /// <summary>The time in which a helicopter rises, after <see cref="PackingMilliseconds"/>.</summary>
    public const long RisingMilliseconds = 3200;

    /// <summary>The time in which a helicopter comes down to its pad. It begins when the timer of the flight has ended.</summary>
    public const long LandingMilliseconds = 2600;

    /// <summary>
    /// A helicopter's activity at a certain time. It lands with new boxes, unpacks them, and waits until the player has filled them all.
    /// Then it packs them, flies away, lands, and is back with a present.
    /// </summary>
    /// <param name="helicopter">Null if its next flight is not known yet.</param>
    /// <param name="landingStartTime">When the helicopter began to land with new boxes. 0 if the player did not see that.</param>
    public static FlightPhase GetPhase(RescueHelicopterPlayerState? helicopter, long now, long landingStartTime = 0) =>
        helicopter == null ? FlightPhase.Unknown
        : helicopter.getTimer() == 0
            ? now >= landingStartTime + LandingMilliseconds + PackingMilliseconds ? FlightPhase.Loading
            : now >= landingStartTime + LandingMilliseconds ? FlightPhase.Unpacking : FlightPhase.Landing
        : now >= helicopter.getTimer() + LandingMilliseconds ? FlightPhase.Back
        : now >= helicopter.getTimer() ? FlightPhase.Landing
        : now < GetStartTime(helicopter) + PackingMilliseconds ? FlightPhase.Packing
        : FlightPhase.Away;

    /// <summary>The names of the helicopters' models, one for each rescue line.</summary>
    public static readonly string[] ModelNames = ["Green_Helicopter_Animated", "Blue_Helicopter_Animated", "Red_Helicopter_Animated"];

    /// <summary>Position and rotation during a flight, seen from the helicopter's pad.</summary>
    /// <param name="startTime">When the flight began. The helicopter first packs the boxes, and then rises.</param>
    /// <param name="endTime">When the helicopter is above its pad again and begins to land.</param>
    /// <returns>
    /// Altitude, from 0 on the ground to 1 above the roofs; the flight time from here to the pad in seconds; and the rotation toward home
    /// in half turns, from 0 to 1.
    /// </returns>
    public static (float Altitude, float SecondsAway, float HalfTurns) GetPose(long now, long startTime, long endTime)
    {
        const float TurnMilliseconds = 1800;
        float flownTime = now - startTime - PackingMilliseconds, timeLeft = endTime - now;
        return (MotionCurves.SmoothStep(Math.Min(flownTime / RisingMilliseconds, 1 + timeLeft / LandingMilliseconds)),
            Math.Max(0, Math.Min(flownTime - RisingMilliseconds, timeLeft)) / 1000,
            MotionCurves.SmoothStep((flownTime - RisingMilliseconds - timeLeft) / TurnMilliseconds + 0.5f));
    }

    /// <summary>
    /// When the last box was filled and the flight began, as a timestamp. Only for a helicopter that has begun its flight.
    /// </summary>
    public static long GetStartTime(RescueHelicopterPlayerState helicopter) => helicopter.getTimer() - helicopter.getTimeToWait();
}
