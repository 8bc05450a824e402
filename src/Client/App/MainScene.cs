namespace Client;

/// <summary>What the running game consists of, in the order in which it is made. Each area adds its own lines.</summary>
public static class MainScene
{
    public const string Name = "MainGameTemp";

    static readonly (string Name, Action<Node> Build)[] parts =
    [
        ("main", node => node.Add<AppMain>()),
        ("sounds", node => node.Add<AudioSystem>()),
        ("states", node => node.Add<StatesController>()),
        ("screens", node => node.Add<FastUIController>()),
    ];

    public static readonly Template Template = new(Name, root =>
    {
        foreach (var (name, build) in parts) build(new Node(name, root));
    });
}
