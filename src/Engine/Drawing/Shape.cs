using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// A mesh in the graphics memory. Each of its values lies by itself, and so do those of the instances: where the processor draws, the
/// driver would join what lies together, until a mesh has been drawn a few times, and compile each program for both ways.
/// </summary>
sealed unsafe class Shape
{
    /// <summary>The instances' first attribute in the programs.</summary>
    const int FirstOfInstance = 5;

    static readonly ConcurrentQueue<Part> dropped = new();

    // Filled again for each mesh: new lists take longer than filling them.
    static readonly List<Vector3> places = [];
    static readonly List<Side> sides = [];
    static readonly List<Rgba> colors = [];
    static readonly List<Vector2> uv = [];
    static readonly List<ushort> indices = [];

    /// <summary>Null for a mesh without triangles.</summary>
    readonly Part? part;

    readonly int window = Window.Number;

    Shape(Mesh mesh)
    {
        (Jointed, Size) = (mesh.Joints != null, mesh.Triangles.Length);
        var numbers = new int[mesh.Vertices.Length]; // of those that some triangle needs, counted from 1
        foreach (var from in mesh.Triangles)
        {
            if (numbers[from] == 0)
            {
                places.Add(mesh.Vertices[from]);
                sides.Add(new(mesh.ShadingNormals[from], mesh.Joints?[from] ?? 0));
                colors.Add(mesh.Colors?[from] ?? (Rgba)Color.White);
                numbers[from] = places.Count;
                if (mesh.Uv != null) uv.Add(mesh.Uv[from]);
            }
            indices.Add((ushort)(numbers[from] - 1));
        }
        if (indices.Count > 0) part = Upload();
        places.Clear();
        sides.Clear();
        colors.Clear();
        uv.Clear();
        indices.Clear();
    }

    ~Shape()
    {
        if (part != null) dropped.Enqueue(part);
    }

    public bool Jointed { get; }

    /// <summary>Corners of all triangles.</summary>
    public int Size { get; }

    public static Shape Of(Mesh mesh) => mesh.Shape is { } shape && shape.window == Window.Number ? shape : mesh.Shape = new(mesh);

    /// <summary>Gives back the memory of meshes that nobody holds any more.</summary>
    public static void FreeDropped()
    {
        while (dropped.TryDequeue(out var part))
        {
            if (part.Window != Window.Number) continue;
            Rlgl.UnloadVertexArray(part.Array);
            foreach (var buffer in part.Buffers) Rlgl.UnloadVertexBuffer(buffer);
        }
    }

    /// <summary>Draws copies, placed by a run of instances in the given buffer, which has room for so many.</summary>
    public void Draw(uint instances, int room, int first, int count)
    {
        if (part == null) return;
        Rlgl.EnableVertexArray(part.Array);
        Rlgl.EnableVertexBuffer(instances);
        for (var i = 0; i < Instance.Values; i++)
            Rlgl.SetVertexAttribute((uint)(FirstOfInstance + i), 4, Gl.Float, false, sizeof(Vector4), (i * room + first) * sizeof(Vector4));
        Rlgl.DrawVertexArrayElementsInstanced(0, part.Indices, null, count);
        Rlgl.DisableVertexArray();
    }

    static Part Upload()
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var buffers = new List<uint>
        {
            Load(0, places, 3, Gl.Float), Load(1, sides, 4, Gl.Short), Load(2, colors, 4, Gl.UnsignedByte),
        };
        if (uv.Count > 0) buffers.Add(Load(3, uv, 2, Gl.Float));
        fixed (ushort* data = CollectionsMarshal.AsSpan(indices))
            buffers.Add(Rlgl.LoadVertexBufferElement(data, indices.Count * sizeof(ushort), false));
        for (uint i = FirstOfInstance; i < FirstOfInstance + Instance.Values; i++)
        {
            Rlgl.EnableVertexAttribute(i);
            Rlgl.SetVertexAttributeDivisor(i, 1);
        }
        Rlgl.DisableVertexArray();
        return new Part(array, [.. buffers], indices.Count, Window.Number);
    }

    /// <summary>Brings one value of all vertices to the graphics memory.</summary>
    static uint Load<T>(uint attribute, List<T> values, int size, int type) where T : unmanaged
    {
        uint buffer;
        fixed (T* data = CollectionsMarshal.AsSpan(values)) buffer = Rlgl.LoadVertexBuffer(data, values.Count * sizeof(T), false);
        Rlgl.SetVertexAttribute(attribute, size, type, type != Gl.Float, sizeof(T), 0);
        Rlgl.EnableVertexAttribute(attribute);
        return buffer;
    }

    sealed record Part(uint Array, uint[] Buffers, int Indices, int Window);

    /// <summary>The joint is the normal's fourth number.</summary>
    readonly record struct Side(Normal Normal, short Joint);
}

/// <summary>Where one copy of a shape stands: the columns of its world transform.</summary>
readonly struct Instance(in Matrix4x4 world)
{
    /// <summary>These, and the first of its pose's places in the frame's list of joints; −1 while the model rests.</summary>
    public const int Values = 4;

    public readonly Vector4 X = new(world.M11, world.M21, world.M31, world.M41);
    public readonly Vector4 Y = new(world.M12, world.M22, world.M32, world.M42);
    public readonly Vector4 Z = new(world.M13, world.M23, world.M33, world.M43);
}
