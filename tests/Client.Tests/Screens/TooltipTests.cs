using Gallery;

namespace Client.Tests.Screens;

/// <summary>A tooltip stays as long as the pointer is on a widget, unless the player uses the widget.</summary>
public class TooltipTests : ClientTest
{
    protected override string StartingZoo => "1C";

    /// <summary>Each step is something that the pointer does, and says whether the tooltip is open some seconds later.</summary>
    [Theory]
    [InlineData("wanted", "come: yes, tap: yes, go: no, come: yes, change: yes")]
    [InlineData("recipe bread", "come: yes, change: yes, tap: no, go: no, come: yes")]
    public void A_tooltip_opens_and_closes_with_the_pointer(string widgetKey, string expectedSteps)
    {
        Scene.Reset();
        if (widgetKey == "wanted") FabricUIController.LoadUI(GameScenes.Order_Center);
        else BuildingsController.I.GetBuildings<ProductionGridElement>().First(shop => shop.type == "bakery").Action();
        Wait(2, frame: 0.1f);
        Assert.Equal(expectedSteps, string.Join(", ", expectedSteps.Split(", ").Select(part => part.Split(':')[0]).Select(step =>
        {
            var position = Finger.Middle(WidgetKey.Find(widgetKey)!);
            if (step == "tap") new Finger(Host, Player).Tap(position);
            else if (step == "change") GameRules.Barn.skipSpacePut("wheat", 1); // the screen is built again
            else RawInput.QueueCursorMove(step == "come" ? position : new(5, 5));
            Wait(5, frame: 0.1f);
            return $"{step}: {(WidgetKey.Find(widgetKey)!.Parent!.FindChild("hint") != null ? "yes" : "no")}";
        })));
    }

    /// <summary>The first card of a list is at the list's edge.</summary>
    [Fact]
    public void A_list_does_not_cut_off_the_tooltips_of_its_cards()
    {
        var reward = new AnimatorRewardItemPlayerState().setId("wheat").setChance(1);
        PrizeOdds.Open(new AnimatorDealPlayerState().setRewards([reward]));
        Wait(1, frame: 0.1f);
        var bubble = FabricUIController.TopScreen!.Node.GetInChildren<Tooltip>()!.ShowBubble();
        Assert.All(bubble.GetAllInChildren<Label>(), label => Assert.Equal(ClipKind.None, label.Node.GetInParents<Panel>()!.Clip));
    }

    [Fact]
    public void A_tooltip_moves_with_its_card_when_the_list_scrolls()
    {
        var rewards = Enumerable.Range(0, 40).Select(_ => new AnimatorRewardItemPlayerState().setId("wheat"));
        PrizeOdds.Open(new AnimatorDealPlayerState().setRewards([.. rewards]));
        Wait(1, frame: 0.1f);
        var screen = FabricUIController.TopScreen!.Node;
        var card = screen.GetInChildren<Tooltip>()!.Node;
        var (position, pointer) = (card.Position, Finger.Middle(card));
        RawInput.QueueCursorMove(pointer);
        Wait(1, frame: 0.1f);
        Player.TurnWheel(pointer, -0.5f);
        Wait(1, frame: 0.1f);
        Assert.NotEqual(position, card.Position);
        Assert.Equal(card.Position, screen.GetAllInChildren<Panel>().Find(panel => panel.Node.Name == "hint")!.Node.Position);
    }
}
