using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Visitors ask for pieces. Each queue has one current task, and others that wait to follow it.</summary>
public partial class VerOrozo
{
    /// <summary>Rewards that are producers.</summary>
    const string WIN = "win_";

    const string EXPERIENCE = "exp";

    public SessionHandlerResult setMergeTasks(List<MergeTaskPlayerState>? tasks_list)
    {
        if (tasks_list == null)
            return Refused(ELEMENT_NOT_EXISTS, "Tasks list is null");

        tasks_list.ForEach(Begin);
        Game.getCurrentTasks().AddRange(tasks_list);
        return Done;
    }

    public SessionHandlerResult setNextMergeTasks(List<MergeTaskPlayerState>? tasks_list)
    {
        if (tasks_list == null)
            return Refused(ELEMENT_NOT_EXISTS, "Tasks list is null");

        Game.getNextTasks().AddRange(tasks_list);
        return Done;
    }

    public SessionHandlerResult completeTask(string queue_id)
    {
        if (Game.getOneOfCurrentTasks(queue_id) is not { } task)
            return Refused(WRONG_PLAYERSTATE, "No such merge task state exists.");
        List<MergeItemPlayerState> given = [];
        foreach (var wanted in task.getRequiredItems())
        {
            if (Board.Find(i => i != null && Fits(i, wanted) && !given.Contains(i)) is not { } item)
                return Refused(NO_SUCH_ITEM_ON_BOARD, $"No item {wanted.getId()} on merge board.");
            given.Add(item);
        }
        if (Game.getOneOfNextTasks(queue_id) is not { } next)
            return NoNextTask;

        Reward(task.getRewardItem());
        Replace(task, next);
        given.ForEach(item => Board[Board.IndexOf(item)] = null);
        return Done;
    }

    /// <summary>Replaces a task for cash.</summary>
    public SessionHandlerResult skipBuyTask(string queue_id)
    {
        if (checkSkip(queue_id, Plan.getTimeCashSkipTask()) is { } refusal)
            return refusal;
        var price = new PriceGameData().setCurrencyId(CurrencyType.CASH).setAmount(Plan.getPriceSkipTask());
        if (!balance.enough(price))
            return Refused(LOW_COINS, "Not enough cash to skip task.");
        if (Game.getOneOfNextTasks(queue_id) is not { } next)
            return NoNextTask;

        balance.Pay(price, queue_id, "skip_merge_task");
        Replace(Game.getOneOfCurrentTasks(queue_id)!, next);
        return Done;
    }

    /// <summary>Replaces a task after an advertisement.</summary>
    public SessionHandlerResult skipAdTask(string queue_id)
    {
        if (checkSkip(queue_id, Plan.getTimeAdSkipTask()) is { } refusal)
            return refusal;
        if (Game.getOneOfNextTasks(queue_id) is not { } next)
            return NoNextTask;

        Replace(Game.getOneOfCurrentTasks(queue_id)!, next);
        return Done;
    }

    static SessionHandlerResult NoNextTask => Refused(ELEMENT_NOT_EXISTS, "No next merge task exists.");

    static bool Fits(MergeItemPlayerState item, MergeItemPlayerState wanted) =>
        !item.getIsBlocked() && item.getId() == wanted.getId() && item.getCurrentLevel() == wanted.getCurrentLevel();

    SessionHandlerResult? checkSkip(string queue_id, long wait)
    {
        if (Game.getOneOfCurrentTasks(queue_id) is not { } task)
            return Refused(WRONG_PLAYERSTATE, "No such merge task state exist.");
        if (diffedTimestamp < task.getTimestamp() + wait)
            return Refused(WRONG_TIMER, "Merge task is not ready to buy skip.");
        return null;
    }

    void Begin(MergeTaskPlayerState task)
    {
        task.setTimestamp(diffedTimestamp);
        foreach (var wanted in task.getRequiredItems())
            updateCreatedItemsList(wanted.getId(), wanted.getCurrentLevel());
    }

    void Replace(MergeTaskPlayerState task, MergeTaskPlayerState next)
    {
        Begin(next);
        Game.getNextTasks().Remove(next);
        Game.getCurrentTasks()[Game.getCurrentTasks().IndexOf(task)] = next;
    }

    /// <summary>Decorations, goods and producers come one at a time, whatever the amount says.</summary>
    void Reward(MergeRewardItemPlayerState reward)
    {
        var (id, amount) = (reward.getId(), reward.getAmount());
        if (id == TOKEN)
            Earn(CurrencyType.TOKEN, amount);
        else if (id == CASH)
            Earn(CurrencyType.CASH, amount);
        else if (id == COIN)
            Earn(CurrencyType.COINS, amount);
        else if (id == EXPERIENCE)
            player.gainExperience(amount);
        else if (id.Contains(WIN) && Producer(id) != null)
            tryPutToStack(DefinedPiece(id, 1, false));
        else if (data.getOneOfBuildings(id) != null)
            inventory.pushItem(id);
        else if (data.getOneOfItems(id) != null)
            barn.skipSpacePut(id, 1);
    }
}
