namespace Engine;

/// <summary>The light of the world.</summary>
public static class Daylight
{
    /// <summary>Real shadows. A slow machine can do without; things then show a flat one of their own.</summary>
    public static bool Shadows
    {
        get;
        set
        {
            field = value;
            Scenery.World.StandingChanged = true;
        }
    } = true;
}
