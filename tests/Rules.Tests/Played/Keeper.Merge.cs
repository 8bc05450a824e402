namespace Rules.Tests.Played;

/// <summary>What he does on the merge board.</summary>
sealed partial class Keeper
{
    const string Cook = "queue_1";

    VerOrozo Board => new(data, save);

    /// <summary>Unpacks the board. The cook asks for a piece, and has another wish after it.</summary>
    public void MeetsTheCook(string wish, int level, int tokens)
    {
        Does(Board.initTutorial());
        Does(Board.setMergeTasks([Task(wish, level, tokens)]));
        Does(Board.setNextMergeTasks([Task(wish, level + 1, tokens)]));
    }

    public void Merges(string piece, int from, int onto) => Does(Board.mergeItems(piece, from, onto));

    /// <summary>Has a producer make the first of its products.</summary>
    public void Taps(string producer, int at, int into)
    {
        Does(Board.setMergeItemsList(producer, [0]));
        Does(Board.rechargeableProduceItem(producer, at, into));
    }

    public void ServesTheCook()
    {
        Does(Board.completeTask(Cook));
        Does(Board.completeTutorial());
    }

    static MergeTaskPlayerState Task(string wish, int level, int tokens) => new MergeTaskPlayerState().setId(Cook)
        .setRequiredItems([new MergeItemPlayerState().setId(wish).setCurrentLevel(level)])
        .setRewardItem(new MergeRewardItemPlayerState().setId("token").setAmount(tokens));
}
