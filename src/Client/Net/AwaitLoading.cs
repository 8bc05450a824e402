using Client.Widgets;

namespace Client.Net;

/// <summary>
/// The busy sign: it turns in the middle of the window while the player waits for an answer of the server. Meanwhile no taps reach what is
/// below.
/// </summary>
static class AwaitLoading
{
    /// <summary>Above all screens, but below error dialogs.</summary>
    const int PanelDepth = 900;

    const int DegreesPerSecond = 240;

    /// <summary>The sign, with the area that catches all taps. It exists only while it is visible.</summary>
    static Node? cover;

    public static bool IsVisible => cover.Exists();

    /// <summary>
    /// Shows the sign until the condition is false. It also disappears when another screen opens or this one closes, and when the answer
    /// takes too long.
    /// </summary>
    public static void ShowWhile(Func<bool> isWaiting)
    {
        Hide();
        cover = new Node("busy", Ui.Root);
        cover.Add<Panel>().Depth = PanelDepth;
        cover.Add<HitBox>().Size = new(10_000);
        var dots = cover.Badge(Icons.Busy, UiColor.Blue, 0, 0, 72).Children[0];
        var (screen, startTime) = (FabricUIController.TopScreen, Clock.Time);
        dots.RunEveryFrame(() =>
        {
            var seconds = Clock.Time - startTime;
            dots.LocalEuler = new(0, 0, (float)(-DegreesPerSecond * seconds % 360));
            if (!isWaiting() || FabricUIController.TopScreen != screen || seconds > NetworkController.TimeoutSeconds) Hide();
        });
    }

    /// <summary>Removes the sign, if it is there. The request goes on.</summary>
    public static void Hide()
    {
        if (IsVisible) cover!.Destroy();
    }
}
