namespace Art;

/// <summary>Returns the new colour of a vertex. It may depend on the position on the finished model.</summary>
public delegate Color Recolor(Color color, Vector3 position);

/// <summary>Collects the vertices and triangles of a model, part by part, and places each part where it belongs.</summary>
sealed class GeometryBuffer
{
    /// <summary>In meshes with a larger tolerance, the smallest circles have one edge less.</summary>
    const float CoarseTolerance = 0.035f;

    /// <summary>
    /// Circles with a larger radius get more edges than the tolerance requires, as their corners are the first to be seen.
    /// </summary>
    const float LargeRadius = 1.3f;

    /// <summary>Triangles up to this height lie on the ground: they are left out when they face down.</summary>
    const float MaxGroundHeight = 0.005f;

    /// <summary>A normal that points up at least this much belongs to a floor. Floors are not darkened.</summary>
    const float MinFloorNormalY = 0.97f;

    readonly record struct Vertex(Vector3 Position, Vector3 Normal, Color Color);

    /// <summary>One part of the model. Its vertices and indices end where those of the next part begin.</summary>
    readonly record struct Part(int FirstVertex, int FirstIndex, byte Joint, Recolor? Recolor, Func<Vector3, Vector2>? ToUv);

    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];
    readonly List<Part> parts = [];

    /// <summary>The transform of the present part.</summary>
    Matrix4x4 partTransform;

    /// <summary>How much larger the present part becomes by its transform.</summary>
    float partScale;

    /// <summary>The value given to <see cref="Reset"/>.</summary>
    float tolerance;

    /// <summary>The colour of the vertices that are added from now on.</summary>
    public Color Color;

    /// <summary>
    /// How far a straight edge may be from the curve that it replaces, in the units of the present part, which may be scaled.
    /// </summary>
    public float Tolerance => tolerance / partScale;

    /// <summary>The number of triangles in all parts.</summary>
    public int TriangleCount => indices.Count / 3;

    /// <summary>The height of the lowest vertex of all parts.</summary>
    public float LowestY => vertices.Min(point => point.Position.Y);

    /// <summary>Removes all parts.</summary>
    /// <param name="tolerance">How far, in units, a straight edge may be from the curve that it replaces.</param>
    public void Reset(float tolerance)
    {
        this.tolerance = tolerance;
        vertices.Clear();
        indices.Clear();
        parts.Clear();
    }

    /// <summary>Begins a part. All vertices and triangles that follow belong to it. Also sets <see cref="Color"/>.</summary>
    /// <param name="joint">The index of the joint that moves the part.</param>
    public void BeginPart(Matrix4x4 transform, Color color, byte joint, Recolor? recolor, Func<Vector3, Vector2>? toUv)
    {
        parts.Add(new(vertices.Count, indices.Count, joint, recolor, toUv));
        (partTransform, Color) = (transform, color);
        partScale = MathF.Cbrt(MathF.Abs(transform.GetDeterminant()));
    }

    /// <summary>How many edges a circle of this radius needs. In near meshes even the smallest circle looks round.</summary>
    /// <param name="min">The least number of edges. Coarse meshes may have one less.</param>
    public int GetSegmentCount(float radius, int min = 5)
    {
        var scaledRadius = radius * partScale;
        var allowedError = tolerance * MathF.Min(1, LargeRadius / scaledRadius);
        var halfAngle = MathF.Acos(MathF.Max(0, 1 - allowedError / MathF.Max(scaledRadius, allowedError)));
        return Math.Clamp((int)MathF.Ceiling(MathF.PI / halfAngle),
            Math.Max(tolerance > CoarseTolerance ? min - 1 : min, (int)(0.07f / tolerance)), 28);
    }

    /// <summary>Adds a vertex at a position of the present part, and returns its index.</summary>
    public int AddVertex(Vector3 position, Vector3 normal)
    {
        vertices.Add(new(Vector3.Transform(position, partTransform),
            Vector3.Normalize(Vector3.TransformNormal(normal, partTransform)), Color));
        return vertices.Count - 1;
    }

    /// <summary>
    /// Adds a triangle that faces the same side as the normals of its vertices. Leaves it out when it has no area, or lies on the ground
    /// and faces down.
    /// </summary>
    public void AddTriangle(int a, int b, int c)
    {
        var (p, q, r) = (vertices[a], vertices[b], vertices[c]);
        var face = Vector3.Cross(q.Position - p.Position, r.Position - p.Position);
        if (face.LengthSquared() < 1e-12f) return;
        var normalSum = p.Normal + q.Normal + r.Normal;
        if (normalSum.Y < 0 && p.Position.Y < MaxGroundHeight && q.Position.Y < MaxGroundHeight && r.Position.Y < MaxGroundHeight) return;
        if (Vector3.Dot(face, normalSum) < 0) (b, c) = (c, b);
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>Adds two triangles. The vertices go around the quad.</summary>
    public void AddQuad(int a, int b, int c, int d)
    {
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    /// <summary>
    /// Adds a flat polygon with vertices of its own, so that its edges look sharp. The corners are given clockwise as seen from its front.
    /// </summary>
    public void AddFlatFace(params ReadOnlySpan<Vector3> corners)
    {
        var normal = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        var first = AddVertex(corners[0], normal);
        for (var i = 1; i < corners.Length; i++) AddVertex(corners[i], normal);
        for (var i = 2; i < corners.Length; i++) AddTriangle(first, first + i - 1, first + i);
    }

    /// <summary>Adds vertices in a ring and returns their indices.</summary>
    /// <param name="getPoint">
    /// Returns the vertex at an angle in radians. If all are in the same place, the ring has only one vertex.
    /// </param>
    /// <param name="shift">Rotates the ring, in columns.</param>
    public int[] AddRing(int columns, Func<float, (Vector3 Position, Vector3 Normal)> getPoint, float shift = 0)
    {
        var ring = new int[columns];
        var start = getPoint(shift * MathF.Tau / columns);
        ring[0] = AddVertex(start.Position, start.Normal);
        for (var i = 1; i < columns; i++)
        {
            var (position, normal) = getPoint((i + shift) * MathF.Tau / columns);
            if (Vector3.DistanceSquared(position, start.Position) < 1e-10f) ring[i] = ring[0];
            else ring[i] = AddVertex(position, normal);
        }
        return ring;
    }

    /// <summary>Connects two rings that have the same number of vertices.</summary>
    public void JoinRings(int[] lower, int[] upper)
    {
        for (var i = 0; i < lower.Length; i++)
        {
            var next = (i + 1) % lower.Length;
            AddQuad(lower[i], lower[next], upper[next], upper[i]);
        }
    }

    /// <summary>Connects two rings, with a colour for each column.</summary>
    public void JoinRings(int[] lower, int[] upper, Func<int, Color> color)
    {
        for (var i = 0; i < lower.Length; i++)
        {
            var (next, columnColor) = ((i + 1) % lower.Length, color(i));
            if (columnColor == Color) AddQuad(lower[i], lower[next], upper[next], upper[i]);
            else AddQuad(CopyInColor(lower[i]), CopyInColor(lower[next]), CopyInColor(upper[next]), CopyInColor(upper[i]));

            int CopyInColor(int point)
            {
                vertices.Add(vertices[point] with { Color = columnColor });
                return vertices.Count - 1;
            }
        }
    }

    /// <summary>
    /// Keeps the parts that are largest for their number of triangles, and drops those that no longer fit. Parts of the same kind, such as
    /// a pair of eyes, stay or go together.
    /// </summary>
    /// <param name="maxTriangles">The most triangles for the whole model.</param>
    public void DropSmallParts(int maxTriangles)
    {
        var droppedParts = new List<int>();
        var ranks = parts.Select((_, i) => (Part: i, Worth: GetWorth(i))).OrderByDescending(rank => rank.Worth).ToArray();
        for (int first = 0, next; first < ranks.Length; first = next)
        {
            next = first + 1;
            while (next < ranks.Length && ranks[next].Worth > 0.99f * ranks[first].Worth) next++;
            var twins = ranks[first..next].Select(rank => rank.Part).ToArray();
            var triangleCount = twins.Sum(CountTriangles);
            if (triangleCount <= maxTriangles) maxTriangles -= triangleCount;
            else droppedParts.AddRange(twins);
        }
        foreach (var part in droppedParts.OrderDescending()) indices.RemoveRange(parts[part].FirstIndex, 3 * CountTriangles(part));

        int CountTriangles(int part) =>
            ((part + 1 < parts.Count ? parts[part + 1].FirstIndex : indices.Count) - parts[part].FirstIndex) / 3;
        float GetWorth(int part)
        {
            if (GetVertexEnd(part) == parts[part].FirstVertex) return 0;
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (var i = parts[part].FirstVertex; i < GetVertexEnd(part); i++)
                (low, high) = (Vector3.Min(low, vertices[i].Position), Vector3.Max(high, vertices[i].Position));
            return Vector3.DistanceSquared(low, high) / Math.Max(1, CountTriangles(part));
        }
    }

    /// <summary>The index after the last vertex of a part.</summary>
    int GetVertexEnd(int part) => part + 1 < parts.Count ? parts[part + 1].FirstVertex : vertices.Count;

    /// <summary>Creates the mesh. Its colours get a little darker toward the ground, except on floors.</summary>
    /// <param name="isZUp">Stores the mesh with z up.</param>
    /// <param name="originHeight">The height that becomes 0 in the mesh.</param>
    public Mesh ToMesh(IReadOnlyList<Joint> rig, bool isZUp, float originHeight, IReadOnlyList<ShadowPatch> shadowPatches)
    {
        var (count, topY, hasUv) = (vertices.Count, float.MinValue, parts.Exists(part => part.ToUv != null));
        foreach (var point in vertices) (topY, hasUv) =
            (MathF.Max(topY, point.Position.Y), hasUv || point.Color == TintMaterials.TintableColor);
        var shadeHeight = Math.Clamp(topY * 0.6f, 0.05f, 1.6f);
        var (uprightPositions, normals, colors) = (new Vector3[count], new Normal[count], new Rgba[count]);
        var (uv, joints) = (hasUv ? new Vector2[count] : null, rig.Count > 0 ? new byte[count] : null);
        for (var part = 0; part < parts.Count; part++)
            for (var i = parts[part].FirstVertex; i < GetVertexEnd(part); i++)
            {
                var (position, normal, color) = vertices[i];
                (uprightPositions[i], normals[i]) = (position, isZUp ? ToZUp(normal) : normal);
                if (uv != null)
                    uv[i] = parts[part].ToUv?.Invoke(position) ?? (color == TintMaterials.TintableColor
                    ? TintMaterials.TintedUv : TintMaterials.UntintedUv);
                if (joints != null) joints[i] = parts[part].Joint;
                if (parts[part].Recolor is { } recolor) color = recolor(color, position);
                var light = Math.Clamp(position.Y / shadeHeight, 0, 1);
                colors[i] = normal.Y > MinFloorNormalY ? color : color.Darker(0.2f * (1 - light) * (1 - light));
            }
        var partEnds = Enumerable.Range(0, parts.Count)
            .Select(part => (Point: GetVertexEnd(part), Joint: parts[part].Joint > 0 ? rig[parts[part].Joint].Name : null)).ToArray();
        return new Mesh
        {
            Vertices = isZUp || originHeight != 0 ? Array.ConvertAll(uprightPositions, ToMeshPosition) : uprightPositions,
            Normals = normals, Colors = colors, Uv = uv,
            Triangles = Mesh.ToIndices(indices), Joints = joints, Rig = [.. rig.Select(j => j with { Pivot = ToMeshPosition(j.Pivot) })],
            ContactShadow = isZUp ? null : new(() => ContactShadows.CreateMesh(partEnds.Select((end, i) =>
                ((IReadOnlyList<Vector3>)uprightPositions[(i == 0 ? 0 : partEnds[i - 1].Point)..end.Point], end.Joint)), shadowPatches)),
        };

        Vector3 ToMeshPosition(Vector3 v) => isZUp ? ToZUp(v with { Y = v.Y - originHeight }) : v with { Y = v.Y - originHeight };
    }

    /// <summary>Rotates a position or a direction so that y up becomes z up.</summary>
    public static Vector3 ToZUp(Vector3 v) => new(v.X, -v.Z, v.Y);
}
