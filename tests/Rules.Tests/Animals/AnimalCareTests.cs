/*
 * Tests the care of zoo animals: a request is met with an item from the barn, a reward is paid and
 * the next request is set. It also covers the work that earns new care items. The constructor
 * prepares one lion, a queue of three requests and a queue of two craft rewards, and xUnit creates
 * the class anew for each case, so a case may change all of this freely. Refusals and rewards are
 * checked through the shared TestZoo.
 */
namespace Rules.Tests;

public class AnimalCareTests
{
    readonly TestZoo zoo = new();
    /// <summary>
    /// The wait of 1000 ms ended exactly now, so the lion is ready; one millisecond less is
    /// refused.
    /// </summary>
    readonly ZooAnimalPlayerState lion = new ZooAnimalPlayerState()
        .setId(1).setDataId("lion").setCareTimer(TestZoo.Now - 1000).setCareWaitTime(1000);

    public AnimalCareTests()
    {
        zoo.State.getPublicState().addElementToZooAnimals(lion);
        // The expected numbers below come from here: requests that pay 2 cash, 1 food or a boat of
        // level 4, a wait of 60,000 ms times 1.5, 60,000 ms of work per care item, and 7 coins in
        // place of a reward that can't be given.
        zoo.Data.getAnimalCare()
            .setRequestQueues(
                [new CareRequestQueueGameData().setId("hungry").setQueueItems([CreateRequest("cash", 2), CreateRequest("food", 1),
                    CreateRequest("boat", 4)])])
            .setLevelCraftTimer([.. Enumerable.Repeat(new CareLevelCraftTimerGameData().setTime(60_000), 5)])
            .setLevelTimerMultiplier([.. Enumerable.Repeat(new CareLevelTimerMultiplierGameData().setMultiplier(1.5f), 5)])
            .setCraftRewardsQueue([new CareCraftRewardGameData().setItem("food").setAmount(2),
                new CareCraftRewardGameData().setItem("gone").setAmount(1)])
            .setCoinsMaxInventory(7);
        zoo["food"] = 1;
    }

    /// <summary>
    /// Built anew on each use, so whatever one call leaves for the next must be in the save.
    /// </summary>
    AnimalCare Rules => new(zoo.Data, zoo.State);

    /// <summary>
    /// The rows are static, so each action receives the test instance and spoils one condition of
    /// its otherwise valid zoo.
    /// </summary>
    public static TheoryData<string, Action<AnimalCareTests>, int, string> Refusals => new()
    {
        { "unknown animal", t => t.lion.setId(2), WRONG_PLAYERSTATE, "no such zoo animal exist" },
        { "1 ms before the next request", t => t.lion.setCareTimer(TestZoo.Now - 999), WRONG_TIMER,
            "animal care is not yet ready. wait some time" },
        { "requested item is not in the barn", t => t.zoo["food"] = 0, NO_SUCH_ITEM_IN_BARN, "no inventory for animal care" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<AnimalCareTests> arrange, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => Rules.animalCare(1), code, message);
    }

    /// <summary>
    /// Each care uses up one food. With 1 food the second request returns it, 1 - 1 + 1 = 1; with 6
    /// the barn has enough, so 5 stay and 7 coins are paid. Index 3 lies behind the last request
    /// and is treated as index 0, which pays 2 cash.
    /// </summary>
    [Theory]
    [InlineData("cash", 0, 1, 52, 1000, 0)]
    [InlineData("a care item", 1, 1, 50, 1000, 1)]
    [InlineData("a care item that the barn has enough of", 1, 6, 50, 1007, 5)]
    [InlineData("a merge piece", 2, 1, 50, 1000, 0)]
    [InlineData("a request that no longer exists counts as the first", 3, 1, 52, 1000, 0)]
    public void Care_is_rewarded_and_the_next_request_follows(string _, int requestIndex, int food, int cash, int coins, int foodLeft)
    {
        zoo["food"] = food;
        lion.setCareQueuePos(requestIndex);
        zoo.AssertSucceeds(Rules.animalCare(1));
        Assert.Equal((cash, coins, foodLeft), (zoo[CurrencyType.CASH], zoo[CurrencyType.COINS], zoo["food"]));
        // The position wraps around: 2 is followed by 0, and the invalid 3 by 1, as if it had been
        // 0.
        Assert.Equal(((requestIndex % 3 + 1) % 3, TestZoo.Now, 90_000),
            (lion.getCareQueuePos(), lion.getCareTimer(), lion.getCareWaitTime()));
        // The amount of this reward is the level of a single piece, not a number of pieces.
        Assert.Equal(requestIndex == 2 ? ["boat 4"] : [],
            zoo.State.getPrivateState().getZooMerge().getMergeItemsStack().Select(p => $"{p.getId()} {p.getCurrentLevel()}"));
    }

    [Fact]
    public void Coins_replace_a_merge_piece_when_the_stack_is_full()
    {
        lion.setCareQueuePos(2);
        var merge = new VerOrozo(zoo.Data, zoo.State);
        while (!merge.isStackFull()) merge.tryPutToStack(new MergeItemPlayerState().setId("boat").setCurrentLevel(1));
        zoo.AssertSucceeds(Rules.animalCare(1));
        Assert.Equal((99, 1007), (zoo.State.getPrivateState().getZooMerge().getMergeItemsStack().Count, zoo[CurrencyType.COINS]));
    }

    /// <summary>
    /// The count starts at 50,000 and needs 60,000. Adding 9,999 falls 1 ms short, while 40,000
    /// reaches 90,000: that gives 2 food, sets the count to 0 and drops the other 30,000. With an
    /// unknown item the count and position stay as they were, and position 2, behind the last
    /// reward, is treated as 0.
    /// </summary>
    [Theory]
    [InlineData("not enough work", 0, 9_999, 59_999, 1, 0)]
    [InlineData("enough, and the rest is lost", 0, 40_000, 0, 3, 1)]
    [InlineData("an unknown item stops the count", 1, 40_000, 50_000, 1, 1)]
    [InlineData("the first item follows the last one", 2, 40_000, 0, 3, 1)]
    public void Work_earns_care_items(string _, int rewardIndex, long work, long countedWork, int food, int nextIndex)
    {
        var careState = zoo.State.getPrivateState().getAnimalCare().setCurrentCraftTime(50_000).setRewardQueuePos(rewardIndex);
        Rules.addCraftTime(work);
        Assert.Equal((countedWork, food, nextIndex), (careState.getCurrentCraftTime(), zoo["food"], careState.getRewardQueuePos()));
    }

    static CareRequestQueueItemGameData CreateRequest(string reward, int amount) =>
        new CareRequestQueueItemGameData().setCareId("food").setReward(reward).setRewardAmount(amount).setTimer(60_000);
}
