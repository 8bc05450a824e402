namespace Rules.Tests.Played;

/// <summary>The player's actions on the merge board.</summary>
sealed partial class SimulatedPlayer
{
    const string CookQueue = "queue_1";

    VerOrozo MergeRules => new(data, save);

    /// <summary>Starts the merge tutorial, with a task and the one that follows it.</summary>
    public void SetUpMergeTutorial(string requiredPiece, int level, int tokens)
    {
        AssertSucceeds(MergeRules.initTutorial());
        AssertSucceeds(MergeRules.setMergeTasks([CreateTask(requiredPiece, level, tokens)]));
        AssertSucceeds(MergeRules.setNextMergeTasks([CreateTask(requiredPiece, level + 1, tokens)]));
    }

    /// <summary>Moves a piece onto an equal one. The positions are indexes of cells.</summary>
    public void Merge(string piece, int from, int to) => AssertSucceeds(MergeRules.mergeItems(piece, from, to));

    /// <summary>Taps a producer, which makes the first of its products.</summary>
    /// <param name="producerIndex">The cell of the producer.</param>
    /// <param name="itemIndex">The empty cell for the product.</param>
    public void Tap(string producer, int producerIndex, int itemIndex)
    {
        AssertSucceeds(MergeRules.setMergeItemsList(producer, [0]));
        AssertSucceeds(MergeRules.rechargeableProduceItem(producer, producerIndex, itemIndex));
    }

    /// <summary>Completes the cook's task and then the tutorial.</summary>
    public void CompleteMergeTutorial()
    {
        AssertSucceeds(MergeRules.completeTask(CookQueue));
        AssertSucceeds(MergeRules.completeTutorial());
    }

    static MergeTaskPlayerState CreateTask(string requiredPiece, int level, int tokens) => new MergeTaskPlayerState().setId(CookQueue)
        .setRequiredItems([new MergeItemPlayerState().setId(requiredPiece).setCurrentLevel(level)])
        .setRewardItem(new MergeRewardItemPlayerState().setId("token").setAmount(tokens));
}
