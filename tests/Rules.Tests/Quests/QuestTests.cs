namespace Rules.Tests;

public class QuestTests
{
    readonly TestZoo zoo = new();

    public QuestTests()
    {
        zoo.Data.setMainQuests(
        [
            WithRewards(new StartBuildingMainQuestGameData().setBuildingId("lion_rock"), "start"),
            WithRewards(new FinishBuildingMainQuestGameData().setBuildingId("lion_rock"), "finish").setRequiredQuests(["start"]),
            WithRewards(new GetAnimalMainQuestGameData().setAnimalId("lion"), "settle"),
            WithRewards(new MainQuestGameData(), "plain"),
            WithRewards(new MainQuestGameData(), "late").setRequiredLevel(6),
        ]);
        zoo.State.getPublicState().addElementToZooAnimals(new ZooAnimalPlayerState().setId(7).setDataId("lion"));
        zoo.State.getPrivateState().setExtraQuests(
            [new ExtraQuestPlayerState().setId(1), WithAmount(new StartCreatingItemsExtraQuestPlayerState().setItemId("bread"), 2),
                WithAmount(new FinishCreatingItemsExtraQuestPlayerState().setItemId("wheat"), 3)]);
    }

    Quests Rules => new(zoo.Data, zoo.State);

    public static TheoryData<string, Func<Quests, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown main quest", q => q.completeMainQuest("fly"), ELEMENT_NOT_EXISTS, "Game data don't have this quest" },
        { "level too low", q => q.completeMainQuest("late"), LOW_EXP, "Not enough level for this quest" },
        { "main quest without a condition", q => q.completeMainQuest("plain"), QUEST_INST_READY, "Quest isn't ready" },
        { "animal that lives in no habitat", q => q.completeMainQuest("settle"), QUEST_INST_READY, "Quest isn't ready" },
        { "unknown extra quest", q => q.completeExtraQuest(9), WRONG_PLAYERSTATE, "This extra quest doesn't exist" },
        { "extra quest without an amount", q => q.completeExtraQuest(1), QUEST_INST_READY, "Quest isn't ready" },
        { "extra quest whose amount is not reached", q => q.completeExtraQuest(2), QUEST_INST_READY, "Quest isn't ready" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<Quests, SessionHandlerResult> command, int code, string message) =>
        zoo.AssertRefuses(_ => command(Rules), code, message);

    [Fact]
    public void Main_quests_become_ready_with_a_started_and_finished_building_and_its_animal()
    {
        string[] FindReadyQuests() => [.. zoo.Data.getMainQuests().Where(Rules.isReady).Select(q => q.getId())];

        var habitat = zoo.AddBuilding(new HabitatPlayerState(), "lion_rock").setTimer(TestZoo.Now);
        Assert.Equal(["start"], FindReadyQuests());
        habitat.setTimer(0);
        Assert.Equal(["start", "finish"], FindReadyQuests());
        habitat.addElementToAnimals(7);
        Assert.Equal(["start", "finish", "settle"], FindReadyQuests());
    }

    [Fact]
    public void A_main_quest_gives_its_reward_once_even_into_a_full_barn()
    {
        zoo.AddBuilding(new HabitatPlayerState(), "lion_rock");
        zoo["bread"] = 50;
        zoo.AssertSucceeds(Rules.completeMainQuest("finish"));
        Assert.Equal((20, 1030, 2),
            (zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp(), zoo[CurrencyType.COINS], zoo["wheat"]));
        Assert.True(Rules.allCompleted(["finish"]));
        Assert.False(Rules.allCompleted(["finish", "start"]));
        zoo.AssertRefuses(_ => Rules.completeMainQuest("finish"), QUEST_WAS_COMPLETED, "Quest was completed before");
    }

    [Fact]
    public void Extra_quests_count_produced_items_and_disappear_when_completed()
    {
        ((FinishedGoodGameData)zoo.Data.getOneOfItems("bread")!).setCraftedAmount(3);
        Rules.ProgressStartItem(zoo.Data.getOneOfItems("bread")!);
        Rules.ProgressFinishItem(zoo.Data.getOneOfItems("wheat")!);
        Assert.Equal([3, 1],
            zoo.State.getPrivateState().getExtraQuests().OfType<AmountExtraQuestPlayerState>().Select(q => q.getCurAmount()));

        zoo.AssertSucceeds(Rules.completeExtraQuest(2));
        Assert.Equal((5, 4), (zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp(), zoo["wheat"]));
        Assert.Equal([1, 3], zoo.State.getPrivateState().getExtraQuests().Select(q => q.getId()));
    }

    static MainQuestGameData WithRewards(MainQuestGameData quest, string id) => quest.setId(id).setExpReward(20)
        .setCurrencyRewards([new CurrencyQuestRewardGameData().setAmount(30)])
        .setItemRewards([new ItemQuestRewardGameData().setItemId("wheat").setAmount(2)]);

    static ExtraQuestPlayerState WithAmount(AmountExtraQuestPlayerState quest, int id) => quest.setAmount(3).setId(id).setExpReward(5)
        .setItemRewards([new ItemQuestRewardPlayerState().setItemId("wheat").setAmount(4)]);
}
