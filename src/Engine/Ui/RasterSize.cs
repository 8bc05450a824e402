namespace Engine;

/// <summary>
/// The size in which the pictures of a widget are drawn. It follows the shown size only when that has stopped changing: otherwise a widget
/// that bounces or grows would be drawn again in each frame.
/// </summary>
struct RasterSize
{
    /// <summary>The size has to be the same for this number of frames before the pictures are drawn in it.</summary>
    const int RequiredStillFrames = 3;

    /// <summary>The size in which the widget was shown in the last frame.</summary>
    Vector2 lastSize;

    /// <summary>The size in which the pictures are drawn; 0 before the first frame.</summary>
    Vector2 drawnSize;

    /// <summary>For how many frames the shown size has not changed.</summary>
    int stillFrames;

    /// <summary>
    /// Call it once a frame. It also notes in the mesh whether the widget is shown in exactly the size in which it is drawn.
    /// </summary>
    /// <param name="size">The size in which the widget is shown now, in pixels.</param>
    /// <returns>The size to draw, in pixels. At first it is that of the widget without any enlargement.</returns>
    public Vector2 Update(UiMesh mesh, Vector2 size)
    {
        stillFrames = IsSameSize(size, lastSize) ? stillFrames + 1 : 0;
        lastSize = size;
        if (drawnSize == default) drawnSize = size / mesh.PixelsPerUnit * mesh.PixelsPerScreenUnit;
        else if (stillFrames >= RequiredStillFrames && !IsSameSize(size, drawnSize)) drawnSize = size;
        mesh.HasExactSize &= IsSameSize(size, drawnSize);
        return drawnSize;
    }

    /// <summary>True if two sizes differ only by an error of rounding, as that of a rotated widget does from frame to frame.</summary>
    static bool IsSameSize(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-8f * a.LengthSquared();
}
