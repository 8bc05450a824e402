namespace Client;

/// <summary>Tells a player that his zoo cannot be saved, and lets him leave only when he knows what that costs.</summary>
static class UnsavedZoo
{
    static Node? open;
    static bool known;

    public static void Watch()
    {
        known = false;
        Files.Failed += (_, _) => Tell();
        App.MayClose = () => !Files.Failing || open.Exists() || Retry();
    }

    /// <summary>The first time in a window, then in passing.</summary>
    static void Tell()
    {
        if (AppMain.Instance is not { preloaderComplete: true } || open.Exists()) return;
        if (known) Toast.Show("UI/Saving/Failed");
        else Open();
    }

    static bool Retry()
    {
        LocalDataSaver.Save();
        Files.Finish();
        if (Files.Failing) Open();
        else Toast.Show("UI/Saving/Saved");
        return !Files.Failing;
    }

    internal static void Open() => FabricUIController.Show(new("unsaved zoo", screen =>
    {
        (open, known) = (screen, true);
        var popup = screen.Popup("UI/Saving/Unsaved", 720, 500, Dye.Red);
        var window = popup.Node;
        window.Picture(Backdrop.Meadow.Picture(660, 220), 0, 98);
        window.Figure("Raccoon_Small", 0, 104, 280, 212, turn: -20);
        window.Text("UI/Saving/Reason", 0, -74, 620, 110, 24).With("FOLDER", Files.Folder);
        window.Tag("UI/Saving/Leave", Dye.Paper, 0, -160, 264).Get<Sprite>()!.AsButton().Clicks.Add(Host.Quit);
        popup.CloseButton();
        popup.MainButton("UI/Saving/Retry", Dye.Green).Clicks.Add(() => screen.CloseMenu(() => Retry()));
    }));
}
