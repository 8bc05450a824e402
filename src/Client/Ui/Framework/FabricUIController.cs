namespace Client;

/// <summary>Opens and closes screens.</summary>
public static class FabricUIController
{
    static readonly OrderedDictionary<GameScenes, Node> open = [];

    /// <summary>The screen that was opened last, of those that one can leave.</summary>
    internal static MenuAnimator? Top
    {
        get
        {
            MenuAnimator? top = null;
            foreach (var screen in open.Values)
                if (screen.Get<MenuAnimator>() is { CanLeave: true } one) top = one;
            return top;
        }
    }

    /// <summary>The player is somewhere else than in the middle of the zoo.</summary>
    internal static bool InPlace => open.Values.Any(screen => screen.Get<MenuAnimator>() is { IsPlace: true });

    /// <summary>Some screen comes or goes.</summary>
    internal static bool IsMoving => open.Values.Any(screen => screen.Get<MenuAnimator>() is { Moves: true });

    /// <summary>How far the windows over this screen have come.</summary>
    internal static float Covered(Node screen)
    {
        var most = 0f;
        foreach (var one in open.Values) most = one == screen ? 0 : Math.Max(most, one.Get<MenuAnimator>()?.Shown ?? 0);
        return most;
    }

    /// <summary>A screen that is open already stays as it is.</summary>
    public static void LoadUI(GameScenes scene)
    {
        if (IsSceneLoaded(scene)) return;
        var row = ScreenTable.Find(scene);
        if (row == null) EngineLog.Write(LogKind.Log, $"The screen {scene} is still to come.");
        Open(row ?? new(scene, Unbuilt.Template));
    }

    /// <summary>Opens a small window that has no name of its own, in place of the last such one.</summary>
    public static void Show(Template window)
    {
        UnloadUI(GameScenes.Last);
        Open(new(GameScenes.Last, window, ScreenKind.Popup));
    }

    public static void UnloadUI(GameScenes scene)
    {
        if (open.Remove(scene, out var screen) && screen.Exists()) screen.Destroy();
    }

    public static bool IsSceneLoaded(GameScenes scene) => open.TryGetValue(scene, out var screen) && screen.Exists();

    /// <summary>Closes a screen, if it is open, as its own button does.</summary>
    public static void CloseMenu(GameScenes scene)
    {
        if (open.TryGetValue(scene, out var screen) && screen.Exists()) screen.CloseMenu();
    }

    internal static void Reset() => open.Clear();

    internal static void Open(ScreenRow row)
    {
        var (below, screen) = (Top, row.Template.Copy(Ui.Root));
        open[row.Scene] = screen;
        screen.Add<MenuAnimator>().Open(row, below);
    }
}
