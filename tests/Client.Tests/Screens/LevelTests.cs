namespace Client.Tests.Screens;

public class LevelTests : ClientTest
{
    /// <summary>A new zoo has its first chickens and the rescue center before the level that brings them.</summary>
    [Fact]
    public void A_level_brings_no_house_that_stands_already()
    {
        Assert.Null(Unlocks.At(3).House);
        Assert.Equal("habitat_zebra", Unlocks.At(5).House?.getId());
    }
}
