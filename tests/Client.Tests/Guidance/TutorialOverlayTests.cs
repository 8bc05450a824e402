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
}
