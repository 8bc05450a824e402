namespace Client;

/// <summary>The whole game, in a window or without one.</summary>
public static class Game
{
    /// <summary>Begins on a host that stands.</summary>
    public static void Start(RunOptions? options = null)
    {
        options ??= new();
        EventUtils.Reset();
        AppNetwork.Reset();
        SoundsUtils.Reset();
        FabricUIController.Reset();
        DoubleClick.Reset();
        SessionTools.Clock = () => Clock.UtcMs + (long)options.Ahead.TotalMilliseconds;
        SessionTools.setTimestampDelta(0);
        LocalDataSaver.First = options.Zoo;
        FirstRun.IsWanted = options.Guided;
        LogConsole.Listen();
        RequestPage.Listen();
        DataTable.LogError = text => EngineLog.Write(LogKind.Error, text);
        DebugLoader.Begin(options.Dev);
        LocalDataSaver.Prepare();
        LaunchLink.Follow(options.Link);
        AppModel.Reset();
        AppMain.Instance = null;
        UnsavedZoo.Watch();
        DialogUtils.Watch();
        Languages.Define();
        LanguageFlag.Recall(options.Languages ?? []);
        Scenes.Define(Preloader.Scene, Preloader.Template);
        Scenes.Define(MainScene.Name, MainScene.Template);
        Scenes.Load(Preloader.Scene);
    }
}
