namespace Rules.Tests;

public class MilestoneTests
{
    readonly TestZoo zoo = new();

    public MilestoneTests()
    {
        zoo.Data.setMilestones(
            [.. new[] { 0, 20, 40, 60 }.Select((visitors, rank) => new MilestoneGameData().setRank(rank).setRequiredVisitors(visitors)
                .setItemsReward([new MilestoneRewardGameData().setAmount(rank).setId("material_barn_board")])
                .setRewardCoins(new CurrencyRewardGameData().setAmount(100 * rank))
                .setRewardCash(new CurrencyRewardGameData().setAmount(rank).setCurrencyId(CurrencyType.CASH)))]);
        zoo.State.getPublicState().setBaseVisitorCount(40).getPlayerMilestone().setCurrentMilestone(1);
    }

    Milestone Rules => new(zoo.Data, zoo.State);

    public static TheoryData<string, int, int, int, string> Refusals => new()
    {
        { "earlier rank", 1, 0, MILESTONE_ALREADY_COMPLETED, "Such milestone already has been reached 0" },
        { "current rank", 1, 1, MILESTONE_ALREADY_COMPLETED, "Such milestone already has been reached 1" },
        { "rank after the next", 1, 3, WRONG_INPUT, "Such milestone isn't the next one 3" },
        { "too few visitors", 2, 3, NOT_ENOUGHT_VISITORS_FOR_MILESTONE, "Not enough visitors for milestone 3" },
        { "rank after the last", 3, 4, WRONG_INPUT, "Such milestone isn't the next one 4" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, int current, int next, int code, string message)
    {
        zoo.State.getPublicState().getPlayerMilestone().setCurrentMilestone(current);
        zoo.AssertRefuses(_ => Rules.collectMilestoneReward(next), code, message);
    }

    [Theory, InlineData(0), InlineData(50)]
    public void A_rank_gives_its_reward_once_even_into_a_full_barn(int wheat)
    {
        zoo["wheat"] = wheat;
        Assert.Equal([2],
            TestZoo.CollectEvents("milestoneUp", "player_milestone", () => zoo.AssertSucceeds(Rules.collectMilestoneReward(2))));
        Assert.Equal((2, 1200, 52), (zoo["material_barn_board"], zoo[CurrencyType.COINS], zoo[CurrencyType.CASH]));
        zoo.AssertRefuses(_ => Rules.collectMilestoneReward(2), MILESTONE_ALREADY_COMPLETED, "Such milestone already has been reached 2");
    }

    [Fact]
    public void The_tutorial_can_be_completed_once()
    {
        zoo.AssertSucceeds(Rules.completeMilestoneTutorial());
        zoo.AssertRefuses(_ => Rules.completeMilestoneTutorial(), MILESTONE_TUTORIAL_ALREADY_COMPLETED,
            "milestone tutorial is already completed");
    }
}
