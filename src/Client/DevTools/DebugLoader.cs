namespace Client;

/// <summary>Opens the developers' screen, for those who may see it: by D and G together, or by F1 at the log.</summary>
public sealed class DebugLoader : Component
{
    const string TEST_MODE = "TESTER_MODE";

    static bool? debugCache;

    /// <summary>Somebody develops on this device. Stays true when he jumps to a zoo that is no tester's.</summary>
    public static bool IsDebugMode => debugCache ??= SavedValues.GetInt(TEST_MODE) > 0;

    static bool IsTester =>
        (AppModel.Saved.getPrivateState().getPrivateUserInfo().getUserGroup() & UserTools.TESTER_TITLE) != 0;

    internal static void Begin(bool wanted)
    {
        debugCache = wanted ? true : null;
        DebugScreen.Reset();
    }

    /// <summary>For good, until it is said otherwise.</summary>
    internal static void SaveDebugMode(bool debug)
    {
        debugCache = debug;
        SavedValues.Set(TEST_MODE, debug ? 1 : 0);
    }

    protected override void OnCreated()
    {
        if (IsTester) SavedValues.Set(TEST_MODE, 1);
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed(Key.F1)) Toggle("log");
        else if (ClickedTwo(Key.D, Key.G)) Toggle(DebugScreen.Page);
    }

    static void Toggle(string page)
    {
        if (!IsDebugMode && !IsTester || AppMain.Instance is not { preloaderComplete: true }) return;
        var open = FabricUIController.IsSceneLoaded(GameScenes.Debug);
        if (open && page == DebugScreen.Page) FabricUIController.CloseMenu(GameScenes.Debug);
        else DebugScreen.Open(page);
    }

    /// <summary>The second of the two goes down in this frame, or both do.</summary>
    static bool ClickedTwo(Key one, Key other) =>
        Input.Pressed(one) && (Input.Pressed(other) || Input.Down(other)) || Input.Down(one) && Input.Pressed(other);
}
