namespace Engine;

/// <summary>
/// The size in which the pictures of a widget are drawn. It follows the shown size only when that has stopped changing: otherwise a widget
/// that bounces or grows would be drawn again in each frame.
/// </summary>
struct RasterSize
{
    const int RequiredStillFrames = 3;

    Vector2 lastSize;
    Vector2 drawnSize;
    int stillFrames;

    /// <summary>Call it once a frame.</summary>
    /// <param name="size">The size in which the widget is shown now, in pixels.</param>
    /// <returns>The size to draw, in pixels.</returns>
    public Vector2 Update(UiMesh mesh, Vector2 size)
    {
        stillFrames = IsSameSize(size, lastSize) ? stillFrames + 1 : 0;
        lastSize = size;
        if (drawnSize == default) drawnSize = size / mesh.PixelsPerUnit * mesh.NormalPixelsPerUnit;
        else if (stillFrames >= RequiredStillFrames && !IsSameSize(size, drawnSize)) drawnSize = size;
        mesh.HasExactSize &= IsSameSize(size, drawnSize);
        return drawnSize;
    }

    // The size of a rotated widget has small errors that change from frame to frame.
    static bool IsSameSize(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-8f * a.LengthSquared();
}
