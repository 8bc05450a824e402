using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A mesh in the graphics memory.</summary>
sealed unsafe class Shape
{
    static readonly ConcurrentQueue<Part> dropped = new();

    // Filled again for each mesh: new lists take longer than filling them.
    static readonly List<Vertex> vertices = [];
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
                vertices.Add(new Vertex(mesh, from));
                numbers[from] = vertices.Count;
                if (mesh.Uv != null) uv.Add(mesh.Uv[from]);
            }
            indices.Add((ushort)(numbers[from] - 1));
        }
        if (indices.Count > 0) part = Upload();
        vertices.Clear();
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

    /// <summary>Draws copies, placed by a run of instances in the given buffer.</summary>
    public void Draw(uint instances, int first, int count)
    {
        if (part == null) return;
        Rlgl.EnableVertexArray(part.Array);
        Rlgl.EnableVertexBuffer(instances);
        var at = first * sizeof(Instance);
        Rlgl.SetVertexAttribute(5, 4, Gl.Float, false, sizeof(Instance), at);
        Rlgl.SetVertexAttribute(6, 4, Gl.Float, false, sizeof(Instance), at + 16);
        Rlgl.SetVertexAttribute(7, 4, Gl.Float, false, sizeof(Instance), at + 32);
        Rlgl.SetVertexAttribute(8, 1, Gl.Float, false, sizeof(Instance), at + 48);
        Rlgl.DrawVertexArrayElementsInstanced(0, part.Indices, null, count);
        Rlgl.DisableVertexArray();
    }

    static Part Upload()
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var buffers = new List<uint> { Load(vertices) };
        Attribute(0, 3, Gl.Float, false, 0);
        Attribute(1, 4, Gl.Short, true, 12);
        Attribute(2, 4, Gl.UnsignedByte, true, 20);
        if (uv.Count > 0)
        {
            buffers.Add(Load(uv));
            Rlgl.SetVertexAttribute(3, 2, Gl.Float, false, sizeof(Vector2), 0);
            Rlgl.EnableVertexAttribute(3);
        }
        fixed (ushort* data = CollectionsMarshal.AsSpan(indices))
            buffers.Add(Rlgl.LoadVertexBufferElement(data, indices.Count * sizeof(ushort), false));
        for (uint i = 5; i <= 8; i++)
        {
            Rlgl.EnableVertexAttribute(i);
            Rlgl.SetVertexAttributeDivisor(i, 1);
        }
        Rlgl.DisableVertexArray();
        return new Part(array, [.. buffers], indices.Count, Window.Number);
    }

    static void Attribute(uint index, int size, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalized, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    static uint Load<T>(List<T> items) where T : unmanaged
    {
        fixed (T* data = CollectionsMarshal.AsSpan(items))
            return Rlgl.LoadVertexBuffer(data, items.Count * sizeof(T), false);
    }

    sealed record Part(uint Array, uint[] Buffers, int Indices, int Window);

    /// <summary>24 bytes: the place, the normal with the joint as its fourth number, the colour.</summary>
    [StructLayout(LayoutKind.Sequential, Pack = 4)]
    readonly struct Vertex
    {
        readonly Vector3 at;
        readonly Normal normal;
        readonly short joint;
        readonly byte red, green, blue, alpha;

        public Vertex(Mesh mesh, int i)
        {
            var color = mesh.Colors?[i] ?? (Rgba)Color.White;
            at = mesh.Vertices[i];
            (normal, joint) = (mesh.ShadingNormals[i], mesh.Joints?[i] ?? 0);
            (red, green, blue, alpha) = color;
        }
    }
}

/// <summary>Where one copy of a shape stands: the columns of its world transform, and the first row of its pose.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Instance(in Matrix4x4 world)
{
    public Vector4 X = new(world.M11, world.M21, world.M31, world.M41);
    public Vector4 Y = new(world.M12, world.M22, world.M32, world.M42);
    public Vector4 Z = new(world.M13, world.M23, world.M33, world.M43);

    /// <summary>The first of the pose's places in the frame's list of joints; −1 while the model rests.</summary>
    public float Pose = -1;
}
