namespace Engine;

/// <summary>The size for which a widget's pictures are drawn. It follows the shown size once that stands still, so that
/// what bounces, grows or is dragged larger isn't drawn anew in each frame.</summary>
struct RasterSize
{
    const int RequiredStillFrames = 3;

    Vector2 lastSize, drawnSize;
    int stillFrames;

    public Vector2 Update(UiMesh mesh, Vector2 size)
    {
        stillFrames = IsSameSize(size, lastSize) ? stillFrames + 1 : 0;
        lastSize = size;
        if (drawnSize == default) drawnSize = size / mesh.PixelsPerUnit * mesh.NormalPixelsPerUnit;
        else if (stillFrames >= RequiredStillFrames && !IsSameSize(size, drawnSize)) drawnSize = size;
        mesh.HasExactSize &= IsSameSize(size, drawnSize);
        return drawnSize;
    }

    // What swings has its size with small errors that change from frame to frame.
    static bool IsSameSize(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-8f * a.LengthSquared();
}
