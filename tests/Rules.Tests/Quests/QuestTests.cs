namespace Rules.Tests;

public class QuestTests
{
    readonly Zoo zoo = new();

    public QuestTests()
    {
        zoo.Data.setMainQuests(
        [
            Paid(new StartBuildingMainQuestGameData().setBuildingId("lion_rock"), "start"),
            Paid(new FinishBuildingMainQuestGameData().setBuildingId("lion_rock"), "finish").setRequiredQuests(["start"]),
            Paid(new GetAnimalMainQuestGameData().setAnimalId("lion"), "settle"),
            Paid(new MainQuestGameData(), "plain"),
            Paid(new MainQuestGameData(), "late").setRequiredLevel(6),
        ]);
        zoo.State.getPublicState().addElementToZooAnimals(new ZooAnimalPlayerState().setId(7).setDataId("lion"));
        zoo.State.getPrivateState().setExtraQuests(
            [new ExtraQuestPlayerState().setId(1), Count(new StartCreatingItemsExtraQuestPlayerState().setItemId("bread"), 2),
                Count(new FinishCreatingItemsExtraQuestPlayerState().setItemId("wheat"), 3)]);
    }

    Quests Rules => new(zoo.Data, zoo.State);

    public static TheoryData<string, Func<Quests, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown", q => q.completeMainQuest("fly"), ELEMENT_NOT_EXISTS, "Game data don't have this quest" },
        { "level too low", q => q.completeMainQuest("late"), LOW_EXP, "Not enough level for this quest" },
        { "no task to do", q => q.completeMainQuest("plain"), QUEST_INST_READY, "Quest isn't ready" },
        { "animal without a home", q => q.completeMainQuest("settle"), QUEST_INST_READY, "Quest isn't ready" },
        { "unknown extra", q => q.completeExtraQuest(9), WRONG_PLAYERSTATE, "This extra quest doesn't exist" },
        { "extra that counts nothing", q => q.completeExtraQuest(1), QUEST_INST_READY, "Quest isn't ready" },
        { "extra not reached", q => q.completeExtraQuest(2), QUEST_INST_READY, "Quest isn't ready" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<Quests, SessionHandlerResult> command, int code, string message) =>
        zoo.Refuses(_ => command(Rules), code, message);

    [Fact]
    public void Main_quests_follow_a_building_from_its_start_to_its_first_animal()
    {
        string[] Ready() => [.. zoo.Data.getMainQuests().Where(Rules.isReady).Select(q => q.getId())];

        var home = zoo.Place(new HabitatPlayerState(), "lion_rock").setTimer(Zoo.Now);
        Assert.Equal(["start"], Ready());
        home.setTimer(0);
        Assert.Equal(["start", "finish"], Ready());
        home.addElementToAnimals(7);
        Assert.Equal(["start", "finish", "settle"], Ready());
    }

    [Fact]
    public void A_main_quest_pays_once_also_into_a_full_barn()
    {
        zoo.Place(new HabitatPlayerState(), "lion_rock");
        zoo["bread"] = 50;
        zoo.Accepts(Rules.completeMainQuest("finish"));
        Assert.Equal((20, 1030, 2),
            (zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp(), zoo[CurrencyType.COINS], zoo["wheat"]));
        Assert.True(Rules.allCompleted(["finish"]));
        Assert.False(Rules.allCompleted(["finish", "start"]));
        zoo.Refuses(_ => Rules.completeMainQuest("finish"), QUEST_WAS_COMPLETED, "Quest was completed before");
    }

    [Fact]
    public void Extra_quests_count_what_is_made_and_leave_when_paid()
    {
        ((FinishedGoodGameData)zoo.Data.getOneOfItems("bread")!).setCraftedAmount(3);
        Rules.ProgressStartItem(zoo.Data.getOneOfItems("bread")!);
        Rules.ProgressFinishItem(zoo.Data.getOneOfItems("wheat")!);
        Assert.Equal([3, 1],
            zoo.State.getPrivateState().getExtraQuests().OfType<AmountExtraQuestPlayerState>().Select(q => q.getCurAmount()));

        zoo.Accepts(Rules.completeExtraQuest(2));
        Assert.Equal((5, 4), (zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp(), zoo["wheat"]));
        Assert.Equal([1, 3], zoo.State.getPrivateState().getExtraQuests().Select(q => q.getId()));
    }

    static MainQuestGameData Paid(MainQuestGameData quest, string id) => quest.setId(id).setExpReward(20)
        .setCurrencyRewards([new CurrencyQuestRewardGameData().setAmount(30)])
        .setItemRewards([new ItemQuestRewardGameData().setItemId("wheat").setAmount(2)]);

    static ExtraQuestPlayerState Count(AmountExtraQuestPlayerState quest, int id) => quest.setAmount(3).setId(id).setExpReward(5)
        .setItemRewards([new ItemQuestRewardPlayerState().setItemId("wheat").setAmount(4)]);
}
