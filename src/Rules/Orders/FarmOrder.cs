using com.bcv.qx.shared_session.analytics;
using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;
using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>The slots of the order center. An empty slot is null; an order waits until its time has come.</summary>
public class FarmOrder : SessionHandler
{
    public const string KEY_SPEED_UP_TYPE = "speed_up_order";

    readonly Barn barn;
    readonly Player player;
    readonly Balance balance;
    readonly Achievements achievements;
    readonly ZooPass zooPass;

    public FarmOrder(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) =>
        (barn, player, balance, achievements, zooPass) =
            (Part(new Barn(this)), Part(new Player(this)), Part(new Balance(this)), Part(new Achievements(this)), Part(new ZooPass(this)));

    public FarmOrder(SessionHandler parent) : base(parent) =>
        (barn, player, balance, achievements, zooPass) =
            (Part(new Barn(this)), Part(new Player(this)), Part(new Balance(this)), Part(new Achievements(this)), Part(new ZooPass(this)));

    List<FarmOrderPlayerState?> Slots => state.getPublicState().getFarmOrders();

    public long getWaitTime() => data.getFarmOrders().getOrderWaitTime().ElementAtOrDefault(player.getLevel() - 1);

    public SessionHandlerResult sendOrder(int order_index)
    {
        if (Missing(order_index) is { } missing)
            return missing;
        var order = Slots[order_index]!;
        if (Waits(order))
            return Refused(WRONG_TIMER, "Order isn't ready.");
        var goods = GameItemsTools.FuseEqual(order.getRequiredItems());
        if (goods.Find(g => barn.get(g.getId(), g.getAmount()) is null) is { } lacking)
            return Refused(NOT_ENOUGH_ITEMS_IN_BARN, $"Not enough item with id {lacking.getId()}");

        ReportSent(order, goods);
        foreach (var item in order.getRequiredItems())
            barn.use(item.getId(), item.getAmount());
        Reward(order);
        var counts = state.getPrivateState().getAchievementStats();
        counts.setCompletedOrders(counts.getCompletedOrders() + 1);
        achievements.updateNotified(new OrdersAchievementGameData());
        fireLocalEvent("gameplay.farmorder.send", new("uid", uid), new("order_index", order_index));
        Slots[order_index] = null;
        return Done;
    }

    /// <summary>Throws an order away. An empty one keeps its slot until the next is found.</summary>
    public SessionHandlerResult removeOrder(int order_index)
    {
        if (Missing(order_index) is { } missing)
            return missing;
        var order = Slots[order_index]!;
        if (Waits(order))
            return Refused(WRONG_TIMER, "Can't remove order witch wait to start.");

        Report(KEY_CANCEL_ORDER, KEY_CANCEL_ORDER_ITEM, order);
        fireLocalEvent("gameplay.farmorder.cancel", new("uid", uid), new("order_index", order_index));
        Slots[order_index] = new FarmOrderPlayerState().setStartTimestamp(diffedTimestamp).setWorkTime(getWaitTime());
        return Done;
    }

    public SessionHandlerResult speedUpSearchOrder(int order_index)
    {
        if (Missing(order_index) is { } missing)
            return missing;
        var order = Slots[order_index]!;
        if (!Waits(order))
            return Refused(WRONG_TIMER, "Can't speedup order which ready to work.");
        var price = player.getSpeedupCost(order.getStartTimestamp() + order.getWorkTime());
        if (!balance.enough(price))
            return Refused(LOW_COINS, "Not enough money.");

        balance.Pay(price, KEY_SPEED_UP_TYPE, KEY_SPEED_UP_TYPE);
        order.setStartTimestamp(0);
        return Done;
    }

    /// <summary>Puts an order into a slot, or into a new one right behind the last. It has its id even when refused.</summary>
    public SessionHandlerResult setupOrder(int order_index, FarmOrderPlayerState order, bool after_cancel)
    {
        order.setUniqueId(state.getPrivateState().getIdGenerator().NextOrder());
        if (after_cancel)
            order.setStartTimestamp(diffedTimestamp).setWorkTime(getWaitTime());
        if (order_index < 0 || order_index > Slots.Count)
            return Refused(UNREACHABLE_ORDER, $"You can't setup order at index {order_index} because you should use step-by-step index");

        if (order_index == Slots.Count)
            Slots.Add(order);
        else
            Slots[order_index] = order;
        Report(KEY_SETUP_ORDER, KEY_SETUP_ORDER_ITEM, order);
        fireLocalEvent("gameplay.farmorder.setup", new("uid", uid), new("order_index", order_index));
        return Done;
    }

    /// <summary>Fills the empty slots, first to last, then adds slots.</summary>
    public SessionHandlerResult setupNewOrders(List<FarmOrderPlayerState> orders)
    {
        foreach (var order in orders)
            setupOrder(Slots.IndexOf(null) is var empty and >= 0 ? empty : Slots.Count, order, false);
        return Done;
    }

    bool Waits(FarmOrderPlayerState order) => diffedTimestamp < order.getStartTimestamp() + order.getWorkTime();

    SessionHandlerResult? Missing(int index)
    {
        if (index < 0 || index >= Slots.Count)
            return Refused(ELEMENT_NOT_EXISTS, "No order with this index");
        return Slots[index] is null ? Refused(ELEMENT_NOT_EXISTS, "Order is null") : null;
    }

    void Reward(FarmOrderPlayerState order)
    {
        player.gainExperience(order.getExpReward());
        balance.addAmount(order.getCurrencyReward());
        foreach (var item in order.getSpecialItemsReward())
        {
            barn.skipSpacePut(item);
            zooPass.updateGetFromOrderMaterialProgress(item.getId());
        }
        if (order.getSpecialItemsReward().Count > 0)
            zooPass.updateCompleteOrderWithBoxProgress();
        zooPass.updateCompleteOrderProgress();
    }

    void ReportSent(FarmOrderPlayerState order, List<GameItemPlayerState> goods)
    {
        var total = 0;
        foreach (var item in goods)
        {
            var (bought, spent) = UseBought(item);
            total += spent;
            Event.fire(KEY_COMPLETE_ORDER_ITEM, [.. Origin(order), .. Item(item), new(PARAM_ITEM_BOUGHT_AMOUNT, bought), .. Progress(), new(PARAM_SPENT_BOUGHT_CASH, spent)]);
        }
        Event.fire(KEY_COMPLETE_ORDER, [.. Origin(order), .. Progress(), new(PARAM_SPENT_BOUGHT_CASH, total)]);
    }

    void Report(string orderEvent, string itemEvent, FarmOrderPlayerState order)
    {
        Event.fire(orderEvent, [.. Origin(order), .. Progress()]);
        foreach (var item in GameItemsTools.FuseEqual(order.getRequiredItems()))
            Event.fire(itemEvent, [.. Origin(order), .. Item(item), .. Progress()]);
    }

    /// <summary>How many of the goods were bought for orders, and what bought cash they had cost.</summary>
    (int Bought, int Spent) UseBought(GameItemPlayerState item)
    {
        var stock = state.getPrivateState().getAnalyticsStatistics().getBoughtForOrder();
        var bought = AnalyticTools.UseBought(stock, item.getId(), item.getAmount());
        if (stock.Find(b => b.getId() == item.getId()) is not { } held)
            return (0, 0);
        var spent = Math.Min(held.getSpentPurchasedCash(), bought * (data.getOneOfItems(item.getId())?.getBuynowPrice().getAmount() ?? 0));
        held.setSpentPurchasedCash(held.getSpentPurchasedCash() - spent);
        return (bought, spent);
    }

    static EventParam[] Origin(FarmOrderPlayerState order) =>
        [new(PARAM_ALGORITHM_VERSION, order.getAlgorithmVersion()), new(PARAM_TEMPLATE_NAME, order.getOrderTemplate())];

    static EventParam[] Item(GameItemPlayerState item) => [new(PARAM_ITEM_NAME, item.getId()), new(PARAM_ITEM_AMOUNT, item.getAmount())];

    EventParam[] Progress() => [new(PARAM_PLAYER_LEVEL, player.getLevel()), new(PARAM_EXP_GROUP, player.getExpGroup())];
}
