namespace Engine;

/// <summary>The named layers of nodes. Rays and cameras can be limited to some of them.</summary>
public static class Layers
{
    static readonly string[] names = ["Default", "Ground", "Moveable", "Farmable", "NavMesh"];

    /// <summary>The number for <see cref="Node.Layer"/>.</summary>
    public static int GetIndex(string name) => Array.IndexOf(names, name) is var i and >= 0
        ? i : throw new ArgumentException($"There is no layer \"{name}\".");

    /// <summary>A bit for each of the given layers.</summary>
    public static int GetMask(params string[] names) => names.Aggregate(0, (mask, name) => mask | 1 << GetIndex(name));
}
