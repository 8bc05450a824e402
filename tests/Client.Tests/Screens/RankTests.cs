namespace Client.Tests.Screens;

public class RankTests : PlayedDay
{
    protected override string Zoo => "level8";

    /// <summary>Whoever climbs two at once gets both presents, and sees then how far he has come.</summary>
    [Fact]
    public void After_its_presents_a_rank_is_shown_on_the_ladder()
    {
        Greets();
        while (FabricUIController.Top is { } open) open.Escape();
        var rank = Save.getPlayerMilestone().getCurrentMilestone();
        var needed = AppModel.GameData.getMilestones()[rank + 2].getRequiredVisitors();
        Save.setBaseVisitorCount(Save.getBaseVisitorCount() + needed - OwnRules.Player.getVisitorsCount());
        AppModel.Changes++;
        for (var i = 1; i <= 2; i++)
        {
            Hand.Wait(3);
            Assert.Equal(GameScenes.Milestones_Reward_Menu, FabricUIController.Top?.Scene);
            Assert.True(Hand.Press("UI/Milestones_Reward_Menu/Collect"));
            Assert.Equal(rank + i, Save.getPlayerMilestone().getCurrentMilestone());
        }
        Hand.Wait(1);
        Assert.Equal(GameScenes.Milestones_Menu, FabricUIController.Top?.Scene);
    }
}
