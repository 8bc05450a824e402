namespace Client.Tests.Screens;

public class LevelTests : ClientTest
{
    /// <summary>A new zoo has its first chickens and the rescue center before the level that unlocks them.</summary>
    [Fact]
    public void A_level_does_not_unlock_a_building_that_is_already_built()
    {
        Assert.Null(Unlocks.ForLevel(3).MainBuilding);
        Assert.Equal("habitat_zebra", Unlocks.ForLevel(5).MainBuilding?.getId());
    }

    /// <summary>Of many animals, one stands for all of its habitat, with their number.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(24)]
    [InlineData(42)]
    [InlineData(44)]
    public void The_next_level_shows_all_its_animals(int level)
    {
        PublicSave.getPlayerLevelExp().setCurrentLevel(level);
        FabricUIController.LoadUI(GameScenes.Lvl_Info);
        Wait(1);
        var screen = FabricUIController.TopScreen!.Node;
        var hiddenCount = screen.GetAllInChildren<Label>().Where(label => label.Text.StartsWith('×'))
            .Sum(label => int.Parse(label.Text[1..]) - 1);
        Assert.Equal(Unlocks.ForLevel(level + 1).Animals.Count, screen.GetAllInChildren<ModelViewport>().Count + hiddenCount);
    }
}
