namespace Engine;

/// <summary>The named layers of nodes. A ray can be limited to some of them, and one of them is drawn with an outline.</summary>
public static class Layers
{
    /// <summary>In the order of their indices.</summary>
    static readonly string[] names = ["Default", "Ground", "Moveable", "Farmable", "NavMesh"];

    /// <summary>The index of a layer, for <see cref="Node.Layer"/>. An unknown name throws an exception.</summary>
    public static int GetIndex(string name) => Array.IndexOf(names, name) is var i and >= 0
        ? i : throw new ArgumentException($"There is no layer \"{name}\".");

    /// <summary>A number with one bit set for each of the given layers. An unknown name throws an exception.</summary>
    public static int GetMask(params string[] names) => names.Aggregate(0, (mask, name) => mask | 1 << GetIndex(name));
}
