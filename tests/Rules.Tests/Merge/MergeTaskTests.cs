/*
 * Tests the tasks of the merge board: a player hands in pieces for a reward, or skips a task for
 * cash or an advert, and the next task of the same queue takes its place. The constructor gives
 * the rules current and next tasks and puts matching pieces on the board. The tests keep
 * references to two of these tasks and change them directly, which works because the player state
 * holds the same objects. AssertReplaced is the shared check after a completed or skipped task.
 * The tutorial, which fills the board and pays tokens, has its own test.
 */
using static Rules.Tests.MergeZoo;

namespace Rules.Tests;

public class MergeTaskTests
{
    readonly MergeZoo zoo = new();
    /// <summary>
    /// Two equal pieces are required, so the rules must find two separate cells and not count one
    /// piece twice.
    /// </summary>
    readonly MergeTaskPlayerState task = Task("tom", Piece("eggs", 2), Piece("eggs", 2));
    readonly MergeTaskPlayerState nextTask = Task("tom", Piece("light", 3));

    public MergeTaskTests()
    {
        zoo.MergeData.setPriceSkipTask(10).setTimeCashSkipTask(Minute).setTimeAdSkipTask(5 * Minute);
        zoo.Zoo.AssertSucceeds(zoo.Rules.setMergeTasks([Task("maria"), task]));
        // "maria" comes first and "tom" occurs twice, so a replacement is right only if it takes
        // the first next task with the same id, not simply the first in the list.
        zoo.Zoo.AssertSucceeds(zoo.Rules.setNextMergeTasks([Task("maria"), nextTask, Task("tom")]));
        // The task is exactly as old as the longer of the two waits, so both kinds of skip are
        // allowed unless a test changes this. The blocked piece in cell 3 comes before the two
        // free ones and must not be used.
        task.setTimestamp(TestZoo.Now - 5 * Minute);
        (zoo[3], zoo[8], zoo[9]) = (Piece("eggs", 2, blocked: true), Piece("eggs", 2), Piece("eggs", 2));
    }

    /// <summary>
    /// With cell 9 empty, one free and one blocked piece remain, which is not enough for two. The
    /// waits are met at exactly one or five minutes, so the timestamps here are 1 ms too recent.
    /// Without a next task, neither completing nor skipping is allowed.
    /// </summary>
    public static TheoryData<string, Action<MergeTaskTests>, Func<VerOrozo, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "setting no tasks", t => { }, r => r.setMergeTasks(null), ELEMENT_NOT_EXISTS, "Tasks list is null" },
        { "completing an unknown task", t => { }, r => r.completeTask("cook"), WRONG_PLAYERSTATE, "No such merge task state exists." },
        { "skipping an unknown task", t => { }, r => r.skipBuyTask("cook"), WRONG_PLAYERSTATE, "No such merge task state exist." },
        { "one of two pieces is missing", t => t.zoo[9] = null, r => r.completeTask("tom"), NO_SUCH_ITEM_ON_BOARD,
            "No item eggs on merge board." },
        { "completing without a next task", t => t.zoo.MergeState.getNextTasks().Clear(), r => r.completeTask("tom"), ELEMENT_NOT_EXISTS,
            "No next merge task exists." },
        { "skipping without a next task", t => t.zoo.MergeState.getNextTasks().Clear(), r => r.skipBuyTask("tom"), ELEMENT_NOT_EXISTS,
            "No next merge task exists." },
        { "skipping for cash 1 ms too early", t => t.task.setTimestamp(TestZoo.Now - Minute + 1), r => r.skipBuyTask("tom"), WRONG_TIMER,
            "Merge task is not ready to buy skip." },
        { "skipping with too little cash", t => t.zoo.Zoo[CurrencyType.CASH] = 9, r => r.skipBuyTask("tom"), LOW_COINS,
            "Not enough cash to skip task." },
        { "skipping for an advert 1 ms too early", t => t.task.setTimestamp(TestZoo.Now - 5 * Minute + 1),
            r => r.skipAdTask("tom"), WRONG_TIMER, "Merge task is not ready to buy skip." },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MergeTaskTests> arrange, Func<VerOrozo, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.Zoo.AssertRefuses(_ => command(zoo.Rules), code, message);
    }

    /// <summary>
    /// Currencies and experience add the amount to what the player has, such as 20 + 3 = 23 tokens.
    /// Producers, decorations and barn items come as a single one whatever the amount says: 5 gives
    /// one "stand", and 0 still gives one "wheat". "win_1" lands in the stack with its two taps.
    /// </summary>
    public static TheoryData<string, int, Func<TestZoo, int>, int> Rewards => new()
    {
        { "token", 3, z => z[CurrencyType.TOKEN], 23 },
        { "cash", 3, z => z[CurrencyType.CASH], 53 },
        { "coin", 3, z => z[CurrencyType.COINS], 1003 },
        { "exp", 3, z => z.State.getPublicState().getPlayerLevelExp().getCurrentExp(), 3 },
        { "win_1", 0, z => ((MergeProducerPlayerState)z.State.getPrivateState().getZooMerge().getMergeItemsStack()[0]).getCurrentTap(), 2 },
        { "stand", 5, z => z.State.getPrivateState().getDecorationStorage().getOneOfDecorations("stand")!.getAmount(), 1 },
        { "wheat", 0, z => z["wheat"], 1 },
    };

    [Theory, MemberData(nameof(Rewards))]
    public void A_completed_task_takes_its_pieces_gives_its_reward_and_is_replaced(string reward, int amount,
        Func<TestZoo, int> result, int expected)
    {
        // The reward changes after the rules have received the task, which has an effect because
        // they keep this same object.
        task.getRewardItem().setId(reward).setAmount(amount);
        zoo.Zoo.AssertSucceeds(zoo.Rules.completeTask("tom"));
        Assert.Equal(expected, result(zoo.Zoo));
        Assert.Equal(("eggs 2 blocked", "", ""), (zoo.DescribeCell(3), zoo.DescribeCell(8), zoo.DescribeCell(9)));
        AssertReplaced();
    }

    [Fact]
    public void A_task_can_be_skipped_for_cash_or_an_advert()
    {
        zoo.Zoo.AssertSucceeds(zoo.Rules.skipBuyTask("tom"));
        AssertReplaced();
        // The replacement started just now, so it must be made five minutes old before an advert
        // can skip it.
        nextTask.setTimestamp(TestZoo.Now - 5 * Minute);
        zoo.Zoo.AssertSucceeds(zoo.Rules.skipAdTask("tom"));
        // Only the skip for cash costs anything: 50 − 10 = 40.
        Assert.Equal(40, zoo.Zoo[CurrencyType.CASH]);
        // Both next tasks of "tom" are used up, and the one of "maria" is untouched.
        Assert.Equal("maria", Assert.Single(zoo.MergeState.getNextTasks()).getId());
    }

    [Fact]
    public void The_tutorial_sets_up_its_board_and_gives_its_reward_once()
    {
        zoo.Zoo.AssertSucceeds(zoo.Rules.initTutorial());
        // The board has 50 cells, of which 23 are filled. The player had 20 tokens before, and
        // gets back to 20 with the 5 of the reward.
        Assert.Equal((50, 23, 15),
            (zoo.MergeState.getMergeItemsBoard().Count, zoo.MergeState.getMergeItemsBoard().Count(i => i != null),
                zoo.Zoo[CurrencyType.TOKEN]));
        Assert.Equal(("eggs 7 blocked", "chicken_5 5", "box_6 6", "items 4 blocked"),
            (zoo.DescribeCell(1), zoo.DescribeCell(4), zoo.DescribeCell(14), zoo.DescribeCell(49)));

        zoo.Zoo.AssertSucceeds(zoo.Rules.completeTutorial());
        Assert.Equal(20, zoo.Zoo[CurrencyType.TOKEN]);
        zoo.Zoo.AssertRefuses(_ => zoo.Rules.completeTutorial(), MERGE_TUTORIAL_ALREADY_COMPLETED, "Merge tutorial is already completed.");
    }

    /// <summary>
    /// Checks that the next task has taken the place of the completed or skipped one. The piece that it requires then counts as seen.
    /// </summary>
    void AssertReplaced()
    {
        // Index 1 is the place of the old task, behind "maria", so the order of current tasks is
        // kept.
        Assert.Same(nextTask, zoo.MergeState.getCurrentTasks()[1]);
        // The wait for a skip starts anew with the replacement, and one of three next tasks has
        // been taken out.
        Assert.Equal((TestZoo.Now, 2), (nextTask.getTimestamp(), zoo.MergeState.getNextTasks().Count));
        Assert.Equal([0, 0, 1], zoo.MergeState.getOneOfCreatedMergeItems("light")!.getCreatedList());
    }

    static MergeTaskPlayerState Task(string queue, params MergeItemPlayerState[] requiredPieces) => new MergeTaskPlayerState()
        .setId(queue).setRequiredItems([.. requiredPieces]);
}
