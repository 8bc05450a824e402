namespace Engine;

/// <summary>The named layers of nodes, for picking and drawing.</summary>
public static class Layers
{
    static readonly string[] all = ["Default", "Ground", "Moveable", "Farmable", "NavMesh"];

    public static int Number(string name) => Array.IndexOf(all, name) is var i and >= 0
        ? i : throw new ArgumentException($"There is no layer \"{name}\".");

    public static int Mask(params string[] names) => names.Aggregate(0, (mask, name) => mask | 1 << Number(name));
}
