namespace Art;

/// <summary>Changes a colour, by its place if need be.</summary>
public delegate Color Repaint(Color color, Vector3 at);

/// <summary>Takes points and triangles of one part after another and puts them where the part stands.</summary>
/// <param name="error">How far, in units, a straight edge may stray from the round shape it stands for.</param>
sealed class Clay(float error)
{
    const float OnGround = 0.005f;

    /// <summary>How upright a normal stands on a floor.</summary>
    const float Floor = 0.97f;

    readonly List<Vector3> vertices = [], normals = [];
    readonly List<Color> colors = [];
    readonly List<Vector2> uv = [];
    readonly List<byte> joints = [];
    readonly List<int> triangles = [];
    readonly List<(int Vertex, int Triangle)> parts = [];
    Matrix4x4 place;
    Repaint? dye;
    byte joint;
    float scale;

    public Color Color;
    public float Error => error / scale;
    public int Count => triangles.Count / 3;
    public float Lowest => vertices.Min(v => v.Y);

    public void Begin(Matrix4x4 place, Color color, byte joint, Repaint? dye)
    {
        parts.Add((vertices.Count, triangles.Count));
        (this.place, Color, this.joint, this.dye) = (place, color, joint, dye);
        scale = MathF.Cbrt(MathF.Abs(place.GetDeterminant()));
    }

    /// <summary>How many edges a circle of this radius needs. Close up, even an eye is round.</summary>
    public int Segments(float radius, int least = 5)
    {
        var half = MathF.Acos(MathF.Max(0, 1 - error / MathF.Max(radius * scale, error)));
        return Math.Clamp((int)MathF.Ceiling(MathF.PI / half), Math.Max(least, (int)(0.07f / error)), 28);
    }

    public int Put(Vector3 at, Vector3 normal)
    {
        at = Vector3.Transform(at, place);
        vertices.Add(at);
        normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, place)));
        colors.Add(Dyed(Color, at));
        uv.Add(Color == Coat.Color ? Coat.Sprayed : Coat.Bare);
        joints.Add(joint);
        return vertices.Count - 1;
    }

    /// <summary>Turns the triangle to the side of its normals; leaves out what has no area and what lies face down on the ground.</summary>
    public void Triangle(int a, int b, int c)
    {
        var face = Vector3.Cross(vertices[b] - vertices[a], vertices[c] - vertices[a]);
        if (face.LengthSquared() < 1e-12f) return;
        var outside = normals[a] + normals[b] + normals[c];
        if (outside.Y < 0 && vertices[a].Y < OnGround && vertices[b].Y < OnGround && vertices[c].Y < OnGround) return;
        triangles.AddRange(Vector3.Dot(face, outside) < 0 ? [a, c, b] : [a, b, c]);
    }

    /// <summary>Four points around a quad.</summary>
    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>A flat face with edges of its own.</summary>
    public void Face(params ReadOnlySpan<Vector3> corners)
    {
        var normal = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        var first = Put(corners[0], normal);
        for (var i = 1; i < corners.Length; i++) Put(corners[i], normal);
        for (var i = 2; i < corners.Length; i++) Triangle(first, first + i - 1, first + i);
    }

    /// <summary>A ring of points, each given by its angle; a ring without width becomes one point.</summary>
    public int[] Ring(int columns, Func<float, (Vector3 At, Vector3 Normal)> point, float shift = 0)
    {
        var ring = new int[columns];
        var start = point(shift * MathF.Tau / columns);
        ring[0] = Put(start.At, start.Normal);
        for (var i = 1; i < columns; i++)
        {
            var (at, normal) = point((i + shift) * MathF.Tau / columns);
            if (Vector3.DistanceSquared(at, start.At) < 1e-10f) ring[i] = ring[0];
            else ring[i] = Put(at, normal);
        }
        return ring;
    }

    public void Join(int[] lower, int[] upper)
    {
        for (var i = 0; i < lower.Length; i++)
        {
            var next = (i + 1) % lower.Length;
            Quad(lower[i], lower[next], upper[next], upper[i]);
        }
    }

    /// <summary>The same with a colour for each column.</summary>
    public void Join(int[] lower, int[] upper, Func<int, Color> color)
    {
        for (var i = 0; i < lower.Length; i++)
        {
            var (next, own) = ((i + 1) % lower.Length, color(i));
            if (own == Color) Quad(lower[i], lower[next], upper[next], upper[i]);
            else Quad(In(lower[i]), In(lower[next]), In(upper[next]), In(upper[i]));

            int In(int vertex)
            {
                vertices.Add(vertices[vertex]);
                normals.Add(normals[vertex]);
                joints.Add(joints[vertex]);
                colors.Add(Dyed(own, vertices[vertex]));
                uv.Add(Coat.Bare);
                return vertices.Count - 1;
            }
        }
    }

    /// <summary>Keeps what shows most for its triangles, as long as it fits into so many; twins stay or go together.</summary>
    public void Spare(int most)
    {
        var spared = new List<int>();
        var ranks = parts.Select((_, i) => (Part: i, Worth: Worth(i))).OrderByDescending(rank => rank.Worth).ToArray();
        for (int first = 0, next; first < ranks.Length; first = next)
        {
            next = first + 1;
            while (next < ranks.Length && ranks[next].Worth > 0.99f * ranks[first].Worth) next++;
            var twins = ranks[first..next].Select(rank => rank.Part).ToArray();
            var cost = twins.Sum(Cost);
            if (cost <= most) most -= cost;
            else spared.AddRange(twins);
        }
        foreach (var part in spared.OrderDescending()) triangles.RemoveRange(parts[part].Triangle, 3 * Cost(part));

        int Cost(int part) => ((part + 1 < parts.Count ? parts[part + 1].Triangle : triangles.Count) - parts[part].Triangle) / 3;
        float Worth(int part)
        {
            var own = vertices[parts[part].Vertex..(part + 1 < parts.Count ? parts[part + 1].Vertex : vertices.Count)];
            return own.Count == 0 ? 0 : Vector3.DistanceSquared(own.Aggregate(Vector3.Min), own.Aggregate(Vector3.Max)) / Math.Max(1, Cost(part));
        }
    }

    Color Dyed(Color color, Vector3 at) => dye == null ? color : dye(color, at);

    /// <summary>The mesh, a little darker toward the ground. Floors keep their colour.</summary>
    /// <param name="lying">Stores it with z up.</param>
    /// <param name="origin">The height that becomes 0.</param>
    public Mesh Fire(IReadOnlyList<Joint> rig, bool lying, float origin, IEnumerable<Glade> glades)
    {
        var height = vertices.Count == 0 ? 0 : vertices.Max(v => v.Y);
        var reach = Math.Clamp(height * 0.6f, 0.05f, 1.6f);
        for (var i = 0; i < colors.Count; i++)
        {
            if (normals[i].Y > Floor) continue;
            var light = Math.Clamp(vertices[i].Y / reach, 0, 1);
            colors[i] = colors[i].Darker(0.2f * (1 - light) * (1 - light));
        }
        return new Mesh
        {
            Vertices = [.. vertices.Select(Place)], Normals = lying ? [.. normals.Select(Lay)] : [.. normals],
            Colors = [.. colors], Uv = uv.Contains(Coat.Sprayed) ? [.. uv] : null, Triangles = [.. triangles],
            Joints = rig.Count > 0 ? [.. joints] : null, Rig = [.. rig.Select(j => j with { At = Place(j.At) })],
            Skirt = lying ? null : Skirts.Around(parts.Select((part, i) => vertices[part.Vertex..(i + 1 < parts.Count ? parts[i + 1].Vertex : vertices.Count)]), glades),
        };

        Vector3 Place(Vector3 v) => lying ? Lay(v with { Y = v.Y - origin }) : v with { Y = v.Y - origin };
    }

    public static Vector3 Lay(Vector3 v) => new(v.X, -v.Z, v.Y);
}
