namespace Client.Tests.World;

/// <summary>What waits for the player in a house shows over its roof.</summary>
public class SignTests : ClientTest
{
    protected override string Zoo => "level22";

    static bool Shows(string item) => Scenes.All<ScalableTooltipObject>().Exists(tip => tip.Node.AllDown<Sprite>().Exists(sprite => sprite.Picture == Items.Picture(item)));

    [Fact]
    public void What_only_the_clock_has_changed_is_told_as_well()
    {
        var (zoo, soon) = (AppModel.mainPlayerState.getPublicState(), AppModel.GetTimestamp() + 4000);
        var factory = Scenes.All<FertilizerGridElement>()[0];
        zoo.getBuildings().OfType<FertilizerBuildingPlayerState>().First().setCollectingTimestamp(soon - factory.Now.getRechargeTime());
        zoo.getRescueCenter().getHelicopters()[0]!.setTimer(soon).setTimeToWait(60000);
        Wait(3, frame: 0.1f);
        Assert.False(Shows("Fertilizer") || Shows("Present_Rescue"));
        Wait(6, frame: 0.1f);
        Assert.True(Shows("Fertilizer"));
        Assert.True(Shows("Present_Rescue"));
    }
}
