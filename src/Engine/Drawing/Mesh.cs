namespace Engine;

/// <summary>A moving part of a model: the vertices that name it turn, move and scale around its place.</summary>
/// <param name="Parent">The index of the joint that carries this one, or −1.</param>
public readonly record struct Joint(string Name, Vector3 At, int Parent);

/// <summary>A shape with colours per vertex. Front faces are clockwise, seen in the left-handed world.</summary>
public sealed class Mesh
{
    public Vector3[] Vertices { get; init; } = [];

    /// <summary>Computed from the triangles where missing.</summary>
    public Vector3[]? Normals { get; init; }

    /// <summary>White where missing.</summary>
    public Color[]? Colors { get; init; }

    public Vector2[]? Uv { get; init; }

    /// <summary>For each vertex the joint of <see cref="Rig"/> that moves it; null for a still mesh.</summary>
    public byte[]? Joints { get; init; }

    public int[] Triangles { get; init; } = [];
    public IReadOnlyList<Joint> Rig { get; init; } = [];
    public Bounds Bounds => throw new NotImplementedException();

    /// <summary>Flat letters, for signs in the world.</summary>
    public static Mesh Text(string text) => throw new NotImplementedException();

    /// <summary>One still mesh out of many; mirrored parts keep their outside out.</summary>
    public static Mesh Join(IEnumerable<(Mesh Mesh, Matrix4x4 Place)> parts) => throw new NotImplementedException();
}
