using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The shadows around what the camera sees. What stands is drawn once, into a map of its own; each frame
/// then only gives back the depths where things had moved, and draws these things anew.</summary>
/// <param name="size">The side of the maps in points.</param>
sealed class WorldShadows(int size) : IDisposable
{
    /// <summary>How much more than the view a new map covers, so that the camera can move a while.</summary>
    const float Spare = 1.3f;

    /// <summary>The height up to which things catch shadows at the edge of the view.</summary>
    const float Tallest = 10;

    static readonly Vector3 toward = Vector3.Normalize(new(0.4f, 1.3f, -0.95f));
    static readonly Vector3 right = Vector3.Transform(Vector3.UnitX, Eye.Facing(-toward)), up = Vector3.Transform(Vector3.UnitY, Eye.Facing(-toward));

    readonly ShadowMap standing = new(size, compares: false), map = new(size, compares: true);
    readonly DrawList casters = new(), spots = new();
    readonly List<MeshView> movers = [];

    /// <summary>Null while shadows are switched off.</summary>
    public ShadowMap? Map => Daylight.Shadows ? map : null;

    public Sun Sun { get; private set; }

    public void Update(Scenery scenery, in Eye eye, Painter painter)
    {
        var moved = Aim(eye);
        if (!Daylight.Shadows) return;
        if (moved || scenery.StandingChanged) DrawStanding(scenery, painter);
        casters.Clear();
        movers.Clear();
        scenery.GatherCasters(Sun.Eye, standing: false, casters, movers);
        map.Open(clear: false);
        painter.Restore(spots, standing);
        painter.DrawDepths(casters, Sun);
        map.Close();
        RememberSpots();
    }

    /// <summary>Moves the map when the view leaves it, or has become much smaller; true when it did.</summary>
    bool Aim(in Eye eye)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var height = 0f;
        foreach (var point in eye.Footprint(Tallest))
        {
            var place = new Vector2(Vector3.Dot(point, right), Vector3.Dot(point, up));
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
            height += Vector3.Dot(point, toward) / 8;
        }
        var reach = Math.Max(max.X - min.X, max.Y - min.Y) / 2;
        var center = (min + max) / 2;
        var now = new Vector2(Vector3.Dot(Sun.Center, right), Vector3.Dot(Sun.Center, up));
        var off = Vector2.Abs(center - now) + (max - min) / 2;
        if (Math.Max(off.X, off.Y) <= Sun.Reach && reach * Spare * 1.5f > Sun.Reach) return false;
        Sun = new(toward, right * center.X + up * center.Y + toward * height, reach * Spare);
        return true;
    }

    public void Dispose()
    {
        standing.Dispose();
        map.Dispose();
        casters.Dispose();
        spots.Dispose();
    }

    void DrawStanding(Scenery scenery, Painter painter)
    {
        scenery.StandingChanged = false;
        casters.Clear();
        scenery.GatherCasters(Sun.Eye, standing: true, casters);
        standing.Open(clear: true);
        painter.DrawDepths(casters, Sun);
        standing.Close();
        spots.Clear();
        AddSpot(default, 1);
        spots.Run(Shape.Of(Mesh.Square));
    }

    /// <summary>Notes where this frame's moving things have left their depths.</summary>
    void RememberSpots()
    {
        spots.Clear();
        foreach (var view in CollectionsMarshal.AsSpan(movers))
        {
            var center = Vector3.Transform(view.Center, Sun.Eye.Matrix);
            AddSpot(new(center.X, center.Y), view.Radius / Sun.Reach + 2f / size);
        }
        spots.Run(Shape.Of(Mesh.Square));
    }

    void AddSpot(Vector2 center, float reach) =>
        spots.Add(new Instance(Matrix4x4.CreateScale(reach) * Matrix4x4.CreateTranslation(center.X, center.Y, 0)), null);
}
