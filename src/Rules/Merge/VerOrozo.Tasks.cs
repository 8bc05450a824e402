using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Tasks: customers ask for pieces from the board. Each queue has one current task and others that follow it.</summary>
public partial class VerOrozo
{
    /// <summary>Ids of rewards that are producers contain this text.</summary>
    const string WIN = "win_";

    /// <summary>The id of a reward that is experience.</summary>
    const string EXPERIENCE = "exp";

    /// <summary>
    /// Adds current tasks and starts them. The pieces that they ask for then count as seen by the player. Tasks that are there already
    /// stay, so there must be at most one for each queue.
    /// </summary>
    public SessionHandlerResult setMergeTasks(List<MergeTaskPlayerState>? tasks_list)
    {
        if (tasks_list == null)
            return Refused(ELEMENT_NOT_EXISTS, "Tasks list is null");

        tasks_list.ForEach(StartTask);
        MergeState.getCurrentTasks().AddRange(tasks_list);
        return Done;
    }

    /// <summary>
    /// Adds tasks that will follow the current ones. Those that wait already are kept. They start when <see cref="completeTask"/> or a skip
    /// ends the current task.
    /// </summary>
    public SessionHandlerResult setNextMergeTasks(List<MergeTaskPlayerState>? tasks_list)
    {
        if (tasks_list == null)
            return Refused(ELEMENT_NOT_EXISTS, "Tasks list is null");

        MergeState.getNextTasks().AddRange(tasks_list);
        return Done;
    }

    /// <summary>
    /// Takes the pieces that a task asks for from the board, gives the reward, and starts the queue's next task. Refused when a piece is
    /// missing or there is no next task.
    /// </summary>
    public SessionHandlerResult completeTask(string queue_id)
    {
        if (MergeState.getOneOfCurrentTasks(queue_id) is not { } task)
            return Refused(WRONG_PLAYERSTATE, "No such merge task state exists.");
        List<MergeItemPlayerState> usedPieces = [];
        foreach (var requiredPiece in task.getRequiredItems())
        {
            if (Board.Find(i => i != null && IsRequiredPiece(i, requiredPiece) && !usedPieces.Contains(i)) is not { } piece)
                return Refused(NO_SUCH_ITEM_ON_BOARD, $"No item {requiredPiece.getId()} on merge board.");
            usedPieces.Add(piece);
        }
        if (MergeState.getOneOfNextTasks(queue_id) is not { } nextTask)
            return NoNextTaskRefusal;

        GiveReward(task.getRewardItem());
        ReplaceTask(task, nextTask);
        usedPieces.ForEach(item => Board[Board.IndexOf(item)] = null);
        return Done;
    }

    /// <summary>
    /// Replaces a queue's task with the next one, for cash and without a reward. Refused while the task is too new, and when there is no
    /// next task.
    /// </summary>
    public SessionHandlerResult skipBuyTask(string queue_id)
    {
        if (RefuseIfNotSkippable(queue_id, MergeData.getTimeCashSkipTask()) is { } refusal)
            return refusal;
        var price = new PriceGameData().setCurrencyId(CurrencyType.CASH).setAmount(MergeData.getPriceSkipTask());
        if (!balance.enough(price))
            return Refused(LOW_COINS, "Not enough cash to skip task.");
        if (MergeState.getOneOfNextTasks(queue_id) is not { } nextTask)
            return NoNextTaskRefusal;

        balance.Pay(price, queue_id, "skip_merge_task");
        ReplaceTask(MergeState.getOneOfCurrentTasks(queue_id)!, nextTask);
        return Done;
    }

    /// <summary>
    /// Replaces a queue's task with the next one after the player has watched an advert. There is no reward. Refused while the task is too
    /// new, and when there is no next task.
    /// </summary>
    public SessionHandlerResult skipAdTask(string queue_id)
    {
        if (RefuseIfNotSkippable(queue_id, MergeData.getTimeAdSkipTask()) is { } refusal)
            return refusal;
        if (MergeState.getOneOfNextTasks(queue_id) is not { } nextTask)
            return NoNextTaskRefusal;

        ReplaceTask(MergeState.getOneOfCurrentTasks(queue_id)!, nextTask);
        return Done;
    }

    /// <summary>The refusal when no task waits to follow the current one of a queue.</summary>
    static SessionHandlerResult NoNextTaskRefusal => Refused(ELEMENT_NOT_EXISTS, "No next merge task exists.");

    /// <summary>Whether a piece has the requested id and level and is not blocked.</summary>
    static bool IsRequiredPiece(MergeItemPlayerState piece, MergeItemPlayerState requiredPiece) =>
        !piece.getIsBlocked() && IsSamePiece(piece, requiredPiece);

    /// <summary>A refusal when there is no task or it is too new to be skipped, else null.</summary>
    /// <param name="waitTime">Milliseconds after its start from which a task can be skipped.</param>
    SessionHandlerResult? RefuseIfNotSkippable(string queue_id, long waitTime)
    {
        if (MergeState.getOneOfCurrentTasks(queue_id) is not { } task)
            return Refused(WRONG_PLAYERSTATE, "No such merge task state exist.");
        if (diffedTimestamp < task.getTimestamp() + waitTime)
            return Refused(WRONG_TIMER, "Merge task is not ready to buy skip.");
        return null;
    }

    /// <summary>Sets the task's start time. Its requested pieces now count as seen by the player.</summary>
    void StartTask(MergeTaskPlayerState task)
    {
        task.setTimestamp(diffedTimestamp);
        foreach (var requiredPiece in task.getRequiredItems())
            updateCreatedItemsList(requiredPiece.getId(), requiredPiece.getCurrentLevel());
    }

    /// <summary>Starts the next task in place of the current one, and removes it from the tasks that wait.</summary>
    void ReplaceTask(MergeTaskPlayerState task, MergeTaskPlayerState nextTask)
    {
        StartTask(nextTask);
        MergeState.getNextTasks().Remove(nextTask);
        MergeState.getCurrentTasks()[MergeState.getCurrentTasks().IndexOf(task)] = nextTask;
    }

    /// <summary>
    /// Gives a task's reward. The amount matters only for money, tokens and experience: of everything else the player gets one. A producer
    /// goes to the stack and is lost when that is full; an unknown id gives nothing.
    /// </summary>
    void GiveReward(MergeRewardItemPlayerState reward)
    {
        var (id, amount) = (reward.getId(), reward.getAmount());
        if (id == TOKEN)
            AddCurrency(CurrencyType.TOKEN, amount);
        else if (id == CASH)
            AddCurrency(CurrencyType.CASH, amount);
        else if (id == COIN)
            AddCurrency(CurrencyType.COINS, amount);
        else if (id == EXPERIENCE)
            player.gainExperience(amount);
        else if (id.Contains(WIN) && FindProducerData(id) != null)
            tryPutToStack(CreateConfiguredPiece(id, 1, false));
        else if (data.getOneOfBuildings(id) != null)
            inventory.pushItem(id);
        else if (data.getOneOfItems(id) != null)
            barn.skipSpacePut(id, 1);
    }
}
