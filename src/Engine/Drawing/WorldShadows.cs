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

    static readonly Vector3 toward = Daylight.Sun;

    readonly ShadowMap standing = new(size, compares: false), map = new(size, compares: true);
    readonly DrawList casters = new(), spots = new();
    readonly List<MeshView> movers = [];

    /// <summary>Null while shadows are switched off.</summary>
    public ShadowMap? Map => Daylight.Shadows ? map : null;

    public Sun Sun { get; private set; }

    /// <summary>Draws what stands, if that has changed or the view has left it.</summary>
    public bool Prepare(Scenery scenery, in Eye eye, Painter painter)
    {
        if (!(Aim(eye) | scenery.StandingChanged) || !Daylight.Shadows) return false;
        DrawStanding(scenery, painter);
        return true;
    }

    public void Update(Scenery scenery, in Eye eye, Painter painter)
    {
        Prepare(scenery, eye, painter);
        if (!Daylight.Shadows) return;
        casters.Clear();
        movers.Clear();
        scenery.GatherCasters(Sun.Eye, standing: false, casters, movers);
        map.Open(clear: false);
        painter.Restore(spots, standing);
        painter.DrawDepths(casters, Sun);
        map.Close();
        RememberSpots();
    }

    /// <summary>
    /// Moves the map when the view leaves it, or has become much smaller; true when it did.
    /// Both have the same sides, or much of the map would be wasted.
    /// </summary>
    bool Aim(in Eye eye)
    {
        const float Loose = 1.3f;
        var across = Vector3.Transform(Vector3.UnitX, eye.Turn);
        var right = Vector3.Normalize(across - toward * Vector3.Dot(across, toward));
        var up = Vector3.Cross(right, toward);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var height = 0f;
        foreach (var point in eye.Footprint(Tallest))
        {
            var place = new Vector2(Vector3.Dot(point, right), Vector3.Dot(point, up));
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
            height += Vector3.Dot(point, toward) / 8;
        }
        var reach = (max - min) / 2 * Spare;
        var center = (min + max) / 2;
        var now = new Vector2(Vector3.Dot(Sun.Center, right), Vector3.Dot(Sun.Center, up));
        var room = Sun.Reach - Vector2.Abs(center - now) - (max - min) / 2;
        if (Math.Min(room.X, room.Y) >= 0 && reach.X * Loose > Sun.Reach.X) return false;
        var turn = new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, -toward.X, -toward.Y, -toward.Z, 0, 0, 0, 0, 1);
        Sun = new(toward, right * center.X + up * center.Y + toward * height, reach, Quaternion.CreateFromRotationMatrix(turn));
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
        spots.Add(DrawList.Whole);
        spots.Run(Shape.Of(Mesh.Square));
        map.Open(clear: false);
        painter.Restore(spots, standing);
        map.Close();
        spots.Clear();
    }

    /// <summary>Notes where this frame's moving things have left their depths.</summary>
    void RememberSpots()
    {
        spots.Clear();
        foreach (var view in CollectionsMarshal.AsSpan(movers)) spots.Add(Extent(view, view.Node.World * Sun.Eye.Matrix).Wider(2f / size));
        spots.Run(Shape.Of(Mesh.Square));
    }

    /// <summary>What a view covers as it stands now.</summary>
    static Rect Extent(MeshView view, in Matrix4x4 place)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        if (view.Pose == null) Add(view.Mesh!.Bounds, place);
        else
            for (var joint = 0; joint < view.Mesh!.Rig.Count; joint++) Add(view.Mesh.PartBounds[joint], view.Pose.Matrices[joint] * place);
        return Rect.Between(low, high);

        void Add(in Bounds box, in Matrix4x4 place)
        {
            if (box.Size == Vector3.Zero) return;
            var (center, half) = (Vector3.Transform(box.Center, place), box.Size / 2);
            var reach = new Vector2(
                MathF.Abs(place.M11) * half.X + MathF.Abs(place.M21) * half.Y + MathF.Abs(place.M31) * half.Z,
                MathF.Abs(place.M12) * half.X + MathF.Abs(place.M22) * half.Y + MathF.Abs(place.M32) * half.Z);
            (low, high) =
                (Vector2.Min(low, new Vector2(center.X, center.Y) - reach), Vector2.Max(high, new Vector2(center.X, center.Y) + reach));
        }
    }
}
