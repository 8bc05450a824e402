namespace Client.Tests.Screens;

/// <summary>In this window, all cards of most sections fit. Some rows begin with buildings of which the player has all.</summary>
public class BuildMenuTests : GameplayTest
{
    protected override string StartingZoo => "1C";

    protected override (int Width, int Height) Window => (2560, 720);

    [Fact]
    public void The_cards_of_a_section_appear_in_their_final_place()
    {
        CollectPendingRewards();
        foreach (var section in (string[])["Builds_Zoo_Animals", "BuildsBuildings", "BuildsFactories", "BuildsFarming",
            "BuildsAdministrations"])
        {
            FabricUIController.LoadUI(GameScenes.Build_Menu);
            Hand.Wait(2);
            Player.Click(WidgetKey.Find($"section {section}")!);
            Host.Step();
            var cards = Ui.Root.GetInChildren<BuildMenu>()!.Node.GetInChildren<CellGrid>()!;
            var firstX = cards.Node.Position.X;
            Hand.Wait(2, 0.1f);
            Assert.True(MathF.Abs(cards.Node.Position.X - firstX) < 0.01f, $"{section}: {firstX}, then {cards.Node.Position.X}");
            FabricUIController.CloseMenu(GameScenes.Build_Menu);
            Hand.Wait(1);
        }
    }
}
