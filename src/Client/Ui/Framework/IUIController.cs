namespace Client;

/// <summary>Opens and closes screens.</summary>
public interface IUIController
{
    /// <summary>All screens that are made in advance stand ready.</summary>
    bool isLoaded { get; }

    event Action? OnLoaded;

    void LoadUI(GameScenes scene);
    void UnloadUI(GameScenes scene);
    bool IsSceneLoaded(GameScenes scene);
}

public static class FabricUIController
{
    static IUIController? cached;

    /// <summary>Null without a running game.</summary>
    public static IUIController? GetController() => cached;

    internal static void Use(IUIController? controller) => cached = controller;
}
