namespace Client;

/// <summary>Makes screens from their templates, and shows and hides those that were made in advance.</summary>
public sealed class FastUIController : Component, IUIController
{
    readonly Dictionary<GameScenes, Node> open = [];

    public bool isLoaded { get; private set; }

    public event Action? OnLoaded;

    protected override void OnCreated() => FabricUIController.Use(this);

    protected override void OnStart()
    {
        isLoaded = true;
        OnLoaded?.Invoke();
    }

    protected override void OnDestroyed() => FabricUIController.Use(null);

    public void LoadUI(GameScenes scene)
    {
        if (!IsSceneLoaded(scene) && ScreenTable.Find(scene) is { } row) open[scene] = row.Template.Copy(Ui.Root);
    }

    public void UnloadUI(GameScenes scene)
    {
        if (open.Remove(scene, out var screen)) screen.Destroy();
    }

    public bool IsSceneLoaded(GameScenes scene) => open.ContainsKey(scene);
}
