using Records;

namespace Client;

/// <summary>Buttons that spoil, mend or try something.</summary>
static class ActionPage
{
    /// <summary>Nobody has this id, so that his zoo is the sample that every stranger's is.</summary>
    const string Stranger = "0123456789abcdef0123456789abcdef";

    internal static readonly (string Name, Action Act)[] All =
    [
        ("throw an exception", () => EngineLog.Exception(new InvalidOperationException("TEST CRASH"))),
        ("visit a stranger", () => AppMain.Instance!.ViewUser(Stranger)),
        ("name the zoo", () => Deed.Do(OwnRules.Profile, rule => rule.setZooName("My Test Zoo"), net => net.SetZooName("My Test Zoo"))),
        ("copy the seed", () => Clipboard.Text = $"{Rng.Shared.Seed}"),
        ("take a new seed", Rng.Refresh),
        ("collect garbage", GC.Collect),
        ("a thousand cubes", PhysicTest.Toggle), ("time a screen", UILoaderTest.Begin), ("ask friends for help", TEST__AddHelpRequest.Ask),
        ("begin as a new player", EraseData), ("enter the sample zoo", () => Jump.To(InitPlayerState.I.Init())),
        ("write sample game data", () => Files.Write("gameData.json", JsonUtils.SerializeJson(InitGameData.I.Init()))),
    ];

    public static void Build(Node page)
    {
        var below = page.Buttons(0, 0, 408, 204, All);
        var message = page.Write("IT'S TEST MESSAGE!", 0, below, 202);
        page.Press("show a message", 204, below, 202, () =>
            Toast.Show(string.IsNullOrWhiteSpace(message.Value) ? message.Hint : message.Value));
    }

    /// <summary>Only the old zoo is kept, as with every jump.</summary>
    static void EraseData()
    {
        Jump.To(null);
        LocalDataSaver.RemoveUser();
        AppNetwork.I.userData = null;
        SavedValues.Clear();
    }
}
