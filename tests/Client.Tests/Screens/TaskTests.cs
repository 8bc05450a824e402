namespace Client.Tests.Screens;

public class TaskTests : GameplayTest
{
    [Fact]
    public void A_finished_building_is_opened_from_its_task()
    {
        PrivateSave.getMainQuests().RemoveAll(quest => quest.getId() == "bakery_end");
        PublicSave.getBuildings().Find(house => house.getDataId() == "bakery")!.setTimer(1);
        Restart();
        CollectPendingRewards();
        FabricUIController.LoadUI(GameScenes.Quests);
        Hand.Wait(1);
        Assert.True(Hand.Press("Openings/bakery_end"));
        Hand.Wait(2);
        Assert.Equal(BuildingState.Normal, BuildingsController.I.Buildings.First(house => house.type == "bakery").buildingState);
    }
}
