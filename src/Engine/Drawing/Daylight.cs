namespace Engine;

/// <summary>The light of the world.</summary>
public static class Daylight
{
    /// <summary>Toward the sun: behind the viewer to the left, so that the shadows of things are seen beside them.</summary>
    public static readonly Vector3 Sun = Vector3.Normalize(new(0.08f, 1.2f, -1.05f));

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
