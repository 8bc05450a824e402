namespace Client;

/// <summary>The whole game, in a window or without one.</summary>
public static class Game
{
    /// <summary>Begins on a host that stands.</summary>
    public static void Start()
    {
        EventUtils.Reset();
        AppNetwork.Reset();
        SoundsUtils.Reset();
        SessionTools.Clock = () => Clock.UtcMs;
        AppModel.Reset();
        Languages.Define();
        LocalDataSaver.Load();
        Scenes.Define(MainScene.Name, MainScene.Template);
        Scenes.Load(MainScene.Name);
        Scenes.Loaded += ShowAll;

        static void ShowAll(string name, int number)
        {
            Scenes.Loaded -= ShowAll;
            EventUtils.SendUpdateView(PlayerValueType.All);
        }
    }
}
