namespace Client.Tests.App;

/// <summary>Which buildings count as new in the build menu.</summary>
public class UnseenBuildingsTests : ClientTest
{
    [Fact]
    public void Available_buildings_count_as_new_until_seen()
    {
        Assert.Equal(["feedmill", "animal_food"], UnseenBuildings.Ids);
        UnseenBuildings.MarkSeen(PlayerValueType.BuildsFactories);
        Restart();
        Assert.Equal(["animal_food"], UnseenBuildings.Ids);
    }

    /// <summary>The second cowshed is new when the build menu offers it, also if the player has looked there before.</summary>
    [Fact]
    public void A_building_is_new_when_the_one_before_it_was_built()
    {
        UnseenBuildings.AddLevel(9);
        UnseenBuildings.MarkSeen(PlayerValueType.BuildsFarming);
        Assert.DoesNotContain("farm_cow_2", UnseenBuildings.Ids);
        PublicSave.addElementToBuildings(new AnimalFarmPlayerState().setDataId("farm_cow_1"));
        Assert.Contains("farm_cow_2", UnseenBuildings.Ids);
    }

    /// <summary>Buildings are shown as new only once, and only if the player could have built them already and has not.</summary>
    [Fact]
    public void A_returning_player_sees_buildings_that_were_added_meanwhile()
    {
        AppModel.mainPlayerState.getPublicState().getPlayerLevelExp().setCurrentLevel(30);
        for (var i = 0; i < 2; i++)
        {
            if (i == 0) SavedValues.Set("NEW_ITEM_LAST_VERSION", 0);
            UnseenBuildings.ClearItemsList();
            UnseenBuildings.AddNewContent();
            Assert.Equal(i == 0, UnseenBuildings.Ids.Contains("fertilizer"));
            Assert.DoesNotContain("farm_pig_3", UnseenBuildings.Ids);
        }
    }
}
