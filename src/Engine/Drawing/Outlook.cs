namespace Engine;

/// <summary>How the world is seen: its camera moves and comes closer, but never turns.</summary>
public static class Outlook
{
    /// <summary>How far a picture reaches from its middle for each unit of distance. Wider windows are rare.</summary>
    const float Across = 0.48f, Up = 0.27f;

    /// <summary>Toward the camera.</summary>
    public static readonly Vector3 Viewer = Vector3.Normalize(new(1, 1.08f, -1));

    /// <summary>Toward the camera from the corners of its picture.</summary>
    internal static readonly Vector3[] Corners = [.. from x in (float[])[-Across, Across]
                                                     from y in (float[])[-Up, Up]
                                                     select Viewer + Vector3.Transform(new(x, y, 0), Eye.Facing(-Viewer))];

    /// <summary>Whether an eye sees no more than these pictures do.</summary>
    internal static bool Holds(in Eye eye) => Faces(-eye.Forward) && eye.Projection.M11 * Across >= 1 && eye.Projection.M22 * Up >= 1;

    internal static bool Faces(Vector3 side) => Vector3.Dot(Vector3.Normalize(side), Viewer) > 0.9999f;
}
