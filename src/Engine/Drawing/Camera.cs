namespace Engine;

/// <summary>An eye in the world. Conversions use its transform at the call.</summary>
public class Camera : Component
{
    static readonly List<Camera> shown = [];

    /// <summary>The upright angle of view in degrees.</summary>
    public float Fov { get; set; } = 30;

    public float Near { get; set; } = 5;
    public float Far { get; set; } = 1000;

    /// <summary>It goes somewhere by itself: where drawing is dear, its picture may be coarse on the way.</summary>
    public bool Flies { get; set; }

    /// <summary>Colour "_Color" and width "_Delta" of the line around things on the layer Moveable.</summary>
    public Material? Outline { get; set; }

    /// <summary>The upright extent of a view without perspective, as that of the widgets; 0 for one with it.</summary>
    internal float FlatHeight { get; set; }

    /// <summary>The one through which the world is seen.</summary>
    internal static Camera? Main => shown.Find(camera => camera.FlatHeight == 0);

    static float Aspect => (float)Display.Width / Math.Max(1, Display.Height);

    internal Eye Eye => FlatHeight > 0
        ? new(Node.Position, Node.Rotation, Matrix4x4.CreateOrthographicLeftHanded(FlatHeight * Aspect, FlatHeight, Near, Far))
        : new(Node.Position, Node.Rotation,
            Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(float.DegreesToRadians(Fov), Aspect, Near, Far));

    public Ray Ray(Vector2 screen)
    {
        var viewport = new Vector3(screen.X / Display.Width, screen.Y / Display.Height, Near);
        var from = FromViewport(viewport);
        var to = FromViewport(viewport with { Z = Far });
        return new(from, Vector3.Normalize(to - from));
    }

    /// <summary>Pixels, with the distance in front of the camera as z: negative behind it.</summary>
    public Vector3 ToScreen(Vector3 world) => ToViewport(world) * new Vector3(Display.Width, Display.Height, 1);

    /// <summary>From 0 to 1 across the window, with the distance in front of the camera as z.</summary>
    public Vector3 ToViewport(Vector3 world)
    {
        var eye = Eye;
        var seen = Vector4.Transform(world, eye.Matrix);
        return new(0.5f + seen.X / seen.W / 2, 0.5f + seen.Y / seen.W / 2, eye.Distance(world));
    }

    public Vector3 FromViewport(Vector3 viewport)
    {
        var eye = Eye;
        var across = new Vector2(viewport.X * 2 - 1, viewport.Y * 2 - 1) / new Vector2(eye.Projection.M11, eye.Projection.M22);
        if (FlatHeight == 0) across *= viewport.Z;
        return eye.Place + Vector3.Transform(new(across, viewport.Z), eye.Turn);
    }

    internal override void Appear() => shown.Add(this);
    internal override void Vanish() => shown.Remove(this);
    static Camera() => Host.Begins += Reset;

    internal static void Reset() => shown.Clear();
}
