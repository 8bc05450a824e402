namespace Engine;

/// <summary>A function that builds a tree of nodes. Copying runs it again.</summary>
public sealed class Template(string name, Action<Node> build)
{
    public string Name { get; } = name;

    /// <summary>One instance without hooks, to read values off.</summary>
    public Node Proto => throw new NotImplementedException();

    public Node Copy(Node? parent, bool keepWorld = false, string? name = null) => throw new NotImplementedException();
}

/// <summary>The loaded scenes, and look-ups over all of them: active nodes only, in load order, depth first.</summary>
public static class Scenes
{
    public static event Action<string, int>? Loaded;

    public static void Define(string name, Template root) => throw new NotImplementedException();
    public static AsyncOp Load(string name) => throw new NotImplementedException();
    public static AsyncOp Add(string name) => throw new NotImplementedException();
    public static AsyncOp Unload(string name) => throw new NotImplementedException();
    public static bool IsLoaded(string name) => throw new NotImplementedException();
    public static T? First<T>() where T : class => throw new NotImplementedException();
    public static List<T> All<T>() where T : class => throw new NotImplementedException();
    public static Node? ByName(string name) => throw new NotImplementedException();
    public static Node? ByTag(string tag) => throw new NotImplementedException();
}

/// <summary>The named layers of nodes, for picking and drawing.</summary>
public static class Layers
{
    static readonly string[] Names = ["Default", "Ground", "Moveable", "Farmable", "NavMesh"];

    public static int Number(string name) => Array.IndexOf(Names, name) is var i and >= 0
        ? i : throw new ArgumentException($"There is no layer \"{name}\".");

    public static int Mask(params string[] names) => names.Aggregate(0, (mask, name) => mask | 1 << Number(name));
}
