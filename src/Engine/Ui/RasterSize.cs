namespace Engine;

/// <summary>The size for which a widget's pictures are drawn. It follows the shown size once that stands still, so that
/// what bounces, grows or is dragged larger isn't drawn anew in each frame.</summary>
struct RasterSize
{
    const int Rest = 3;

    Vector2 shown, drawn;
    int still;

    public Vector2 For(UiMesh mesh, Vector2 size)
    {
        still = Alike(size, shown) ? still + 1 : 0;
        shown = size;
        if (drawn == default) drawn = size / mesh.Scale * mesh.RestScale;
        else if (still >= Rest && !Alike(size, drawn)) drawn = size;
        mesh.Exact &= Alike(size, drawn);
        return drawn;
    }

    // What swings has its size with small errors that change from frame to frame.
    static bool Alike(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-8f * a.LengthSquared();
}
