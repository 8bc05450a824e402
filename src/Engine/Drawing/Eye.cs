using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A place to look from, with what it sees: left-handed, looking along its +Z.</summary>
readonly struct Eye
{
    /// <summary>A view toward the horizon has shadows up to this distance.</summary>
    const float Farthest = 130;

    readonly Vector4 left, right, bottom, top;

    public Eye(Vector3 place, Quaternion turn, Matrix4x4 projection)
    {
        (Place, Turn, Projection) = (place, turn, projection);
        Forward = Vector3.Transform(Vector3.UnitZ, turn);
        Matrix = Matrix4x4.CreateLookToLeftHanded(place, Forward, Vector3.Transform(Vector3.UnitY, turn)) * projection;
        var m = Matrix4x4.Transpose(Matrix);
        var (x, y, w) = (Row(m.M11, m.M12, m.M13, m.M14), Row(m.M21, m.M22, m.M23, m.M24), Row(m.M41, m.M42, m.M43, m.M44));
        (left, right, bottom, top) = (Plane(w + x), Plane(w - x), Plane(w + y), Plane(w - y));

        static Vector4 Row(float a, float b, float c, float d) => new(a, b, c, d);
        static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
    }

    public Vector3 Place { get; }
    public Quaternion Turn { get; }
    public Vector3 Forward { get; }
    public Matrix4x4 Projection { get; }

    /// <summary>From the world to the picture, with depths from 0 to 1.</summary>
    public Matrix4x4 Matrix { get; }

    /// <summary>The turn of an eye that looks in a direction with its head up.</summary>
    public static Quaternion Facing(Vector3 forward) => Quaternion.CreateFromYawPitchRoll(
        MathF.Atan2(forward.X, forward.Z), -MathF.Atan2(forward.Y, new Vector2(forward.X, forward.Z).Length()), 0);

    public float Distance(Vector3 point) => Vector3.Dot(point - Place, Forward);

    /// <summary>Where the corners of the picture meet the ground, and the plane at a height above it.</summary>
    public Footprint Footprint(float height)
    {
        var corners = new Footprint();
        for (var i = 0; i < 8; i++)
        {
            var across = new Vector2((i & 1) * 2 - 1, (i & 2) - 1) / new Vector2(Projection.M11, Projection.M22);
            var ray = Vector3.Transform(new(across, 1), Turn);
            var drop = Place.Y - (i < 4 ? 0 : height);
            corners[i] = Place + ray * Math.Min(drop / Math.Max(-ray.Y, 0.001f), Farthest);
        }
        return corners;
    }

    /// <summary>What a box before it covers on the picture, whose sides go from −1 to 1.</summary>
    public Rect Covered(in Bounds box)
    {
        var (low, high) = (Vector2.One, -Vector2.One);
        for (var i = 0; i < 8; i++)
        {
            var at = Vector4.Transform(box.Min + box.Size * new Vector3(i & 1, i >> 1 & 1, i >> 2), Matrix);
            var place = new Vector2(at.X, at.Y) / at.W;
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }
        return Rect.Between(Vector2.Max(low, -Vector2.One), Vector2.Min(high, Vector2.One));
    }

    /// <param name="half">From the middle of a box to its sides.</param>
    public bool Sees(Vector3 center, Vector3 half)
    {
        return Meets(left) && Meets(right) && Meets(bottom) && Meets(top);

        bool Meets(Vector4 plane)
        {
            var inward = new Vector3(plane.X, plane.Y, plane.Z);
            return Vector3.Dot(inward, center) + Vector3.Dot(Vector3.Abs(inward), half) + plane.W > 0;
        }
    }
}

/// <summary>Eight points in the world.</summary>
[InlineArray(8)]
struct Footprint
{
    Vector3 first;
}
