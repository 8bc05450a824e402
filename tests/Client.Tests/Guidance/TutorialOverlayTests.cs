namespace Client.Tests.Guidance;

public class TutorialOverlayTests : GameplayTest
{
    protected override string StartingZoo => "1C";

    /// <summary>The text below the button is lit with it, and a tap on it presses the button.</summary>
    [Fact]
    public void A_tap_beside_a_button_for_banknotes_waits_as_long_as_one_on_it()
    {
        CollectPendingRewards();
        TutorialOverlay.I.Show(new("", "test button", TutorialStepMode.Lead));
        Hand.Wait(1, 0.1f);
        var clickCount = 0;
        var button = Ui.Root.PriceButton("1", Items.Picture("Cash"), 0, 0, UiColor.Orange).WithKey("test button");
        button.Clicked.Add(() => clickCount++);
        var text = button.Node.Headline("Text", 0, -70, 200, 40, UiColor.Orange.OutlineColor);
        Host.Step();
        Hand.Tap(Finger.Middle(text.Node));
        Assert.Equal(0, clickCount);
        Hand.Tap(Finger.Middle(text.Node));
        Assert.Equal(1, clickCount);
    }

    /// <summary>A player who already knows the next button taps it before it is lit, and goes on.</summary>
    [Fact]
    public void Taps_in_the_dark_do_not_keep_the_next_button_from_working()
    {
        CollectPendingRewards();
        TutorialOverlay.I.Show(new("", "test button", TutorialStepMode.Lead));
        Hand.Wait(1, 0.1f);
        TapSteadily(3);
        var clickCount = 0;
        var button = Ui.Root.PriceButton("1", Items.Picture("Cash"), 0, 0, UiColor.Orange).WithKey("test button");
        button.Clicked.Add(() => clickCount++);
        TapSteadily(3);
        Assert.Equal(1, clickCount);

        void TapSteadily(int count)
        {
            for (var i = 0; i < count; i++) Hand.TapQuickly(Finger.ToScreen(Vector2.Zero), pauseSeconds: 0.25f);
        }
    }

    [Fact]
    public void A_button_close_to_the_lit_one_does_not_react()
    {
        CollectPendingRewards();
        var clicked = new List<string>();
        FabricUIController.OpenWindow(new("probe", screen =>
        {
            var window = screen.Popup("", 600, 400, UiColor.Blue).Node;
            foreach (var (key, x) in ((string, int)[])[("lit", 0), ("dim", 90)])
                window.RoundButton(Icons.Plus, x, 0, UiColor.Green, 80).WithKey(key).Clicked.Add(() => clicked.Add(key));
        }));
        TutorialOverlay.I.Show(new("", "lit", TutorialStepMode.Lead));
        Hand.Wait(1, 0.1f);
        var dim = Finger.Middle(WidgetKey.Find("dim")!);
        Hand.Tap(dim);
        Hand.Tap(dim - new Vector2(30, 0));
        Assert.Empty(clicked);
        Hand.Tap(Finger.Middle(WidgetKey.Find("lit")!));
        Assert.Equal(["lit"], clicked);
    }
}
