namespace Engine;

/// <summary>The named layers of nodes, for picking and drawing.</summary>
public static class Layers
{
    static readonly string[] names = ["Default", "Ground", "Moveable", "Farmable", "NavMesh"];

    public static int GetIndex(string name) => Array.IndexOf(names, name) is var i and >= 0
        ? i : throw new ArgumentException($"There is no layer \"{name}\".");

    public static int GetMask(params string[] names) => names.Aggregate(0, (mask, name) => mask | 1 << GetIndex(name));
}
