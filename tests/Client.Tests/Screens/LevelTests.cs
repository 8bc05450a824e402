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
}
