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

    /// <summary>An animal can move in before the player has collected the reward for its habitat.</summary>
    [Fact]
    public void Finished_tasks_can_be_collected_in_any_order()
    {
        CollectPendingRewards();
        PrivateSave.getMainQuests().RemoveAll(quest => quest.getId() is "habitat_lion_end" or "lion1");
        FabricUIController.LoadUI(GameScenes.Quests);
        Hand.Wait(1);
        Assert.True(Hand.Press(WidgetKey.Find("collect lion1")!.Get<Button>()!));
        Assert.Contains(PrivateSave.getMainQuests(), quest => quest.getId() == "lion1");
    }

    /// <summary>After each tap, the next poster comes under the finger.</summary>
    [Fact]
    public void Each_quick_tap_collects_the_reward_of_a_task()
    {
        CollectPendingRewards();
        PrivateSave.setMainQuests([]);
        FabricUIController.LoadUI(GameScenes.Quests);
        Hand.Wait(1);
        var ready = QuestBoard.ReadyQuests.Select(quest => quest.getId()).ToList();
        var position = Finger.Middle(WidgetKey.Find($"collect {ready[0]}")!);
        foreach (var _ in ready) Hand.TapQuickly(position, pauseSeconds: 0.15f);
        Assert.True(ready.Count > 2);
        Assert.Empty(QuestBoard.ReadyQuests);
    }
}
