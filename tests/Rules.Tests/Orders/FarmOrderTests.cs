/*
 * Tests farm orders, which ask for barn items and give coins, experience and special items in
 * return. The constructor puts one order, just ready, into slot 1 behind an empty slot 0, and
 * stocks the barn with exactly what it asks for. Commands run through a new FarmOrder on each
 * access to Rules, so what carries over between them is in the zoo's player state. A table lists
 * refused commands, and the other tests follow an order through sending, removal with a wait, and
 * the filling of slots.
 */
namespace Rules.Tests;

public class FarmOrderTests
{
    const long WaitTime = 60_000;

    readonly TestZoo zoo = new();
    /// <summary>
    /// "wheat" is listed twice, so the order needs 4 in total. Start plus work time is exactly now,
    /// which already counts as ready.
    /// </summary>
    readonly FarmOrderPlayerState order = CreateOrder(("wheat", 2), ("bread", 1), ("wheat", 2))
        .setExpReward(20).setStartTimestamp(TestZoo.Now - WaitTime).setWorkTime(WaitTime)
        .setCurrencyReward(new CurrencyPlayerState().setAmount(70))
        .setSpecialItemsReward([new GameItemPlayerState().setId("material_barn_board").setAmount(1)]);

    public FarmOrderTests()
    {
        zoo.Data.getFarmOrders().setOrderWaitTime([.. Enumerable.Repeat(WaitTime, 5)]);
        zoo.State.getPublicState().setFarmOrders([null, order]);
        (zoo["wheat"], zoo["bread"]) = (4, 1);
    }

    List<FarmOrderPlayerState?> Slots => zoo.State.getPublicState().getFarmOrders();
    FarmOrder Rules => new(zoo.Data, zoo.State);

    /// <summary>
    /// Slots 0 and 1 exist, so −1 and 2 lie just outside. A work time longer by 1 ms makes the
    /// order wait again. Three "wheat" would cover either entry of 2 alone but not both, so the
    /// rules must add up equal items before they take any. With one minute left, a speedup costs 3
    /// cash, so 2 are too little.
    /// </summary>
    public static TheoryData<string, Action<FarmOrderTests>, Func<FarmOrder, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "slot before the first", t => { }, o => o.sendOrder(-1), ELEMENT_NOT_EXISTS, "No order with this index" },
        { "slot after the last", t => { }, o => o.removeOrder(2), ELEMENT_NOT_EXISTS, "No order with this index" },
        { "empty slot", t => { }, o => o.speedUpSearchOrder(0), ELEMENT_NOT_EXISTS, "Order is null" },
        { "sending an order that waits", t => t.order.setWorkTime(WaitTime + 1), o => o.sendOrder(1), WRONG_TIMER, "Order isn't ready." },
        { "removing an order that waits", t => t.order.setWorkTime(WaitTime + 1), o => o.removeOrder(1), WRONG_TIMER,
            "Can't remove order witch wait to start." },
        { "speeding up an order that does not wait", t => { }, o => o.speedUpSearchOrder(1), WRONG_TIMER,
            "Can't speedup order which ready to work." },
        { "speeding up with too little cash", t => { t.order.setWorkTime(2 * WaitTime); t.zoo[CurrencyType.CASH] = 2; },
            o => o.speedUpSearchOrder(1), LOW_COINS, "Not enough money." },
        { "items that are requested twice and there once", t => t.zoo["wheat"] = 3, o => o.sendOrder(1), NOT_ENOUGH_ITEMS_IN_BARN,
            "Not enough item with id wheat" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<FarmOrderTests> arrange, Func<FarmOrder, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void A_sent_order_takes_items_gives_rewards_and_leaves_its_slot_empty()
    {
        // This records that 3 "wheat" were bought with 5 purchased cash. Sending the order must
        // report that cash in its event and then clear the record, or the next order would report
        // it again.
        var bought = new BuyItemInfoPlayerState().setId("wheat").setAmount(3).setSpentPurchasedCash(5);
        zoo.State.getPrivateState().getAnalyticsStatistics().addElementToBoughtForOrder(bought);

        var reportedCash = TestZoo.CollectEvents("completeOrder", "spent_bought_cash", () => zoo.AssertSucceeds(Rules.sendOrder(1)));

        Assert.Equal((0, 0, 1, 1070), (zoo["wheat"], zoo["bread"], zoo["material_barn_board"], zoo[CurrencyType.COINS]));
        Assert.Equal((20, 1), (zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp(),
            zoo.State.getPrivateState().getAchievementStats().getCompletedOrders()));
        // The slot itself stays in the list as null, so the positions of other orders do not
        // shift.
        Assert.Equal([null, null], Slots);
        Assert.Equal([5], reportedCash);
        Assert.Equal((0, 0), (bought.getAmount(), bought.getSpentPurchasedCash()));
    }

    [Fact]
    public void A_removed_order_is_replaced_after_a_wait_that_cash_can_end()
    {
        zoo.AssertSucceeds(Rules.removeOrder(1));
        // After a cancellation the new order has to wait. Its work time is the one set for orders
        // in the game data, counted from now.
        zoo.AssertSucceeds(Rules.setupOrder(1, CreateOrder(("bread", 1)), after_cancel: true));
        Assert.Equal((TestZoo.Now, WaitTime), (Slots[1]!.getStartTimestamp(), Slots[1]!.getWorkTime()));
        zoo.AssertSucceeds(Rules.speedUpSearchOrder(1));
        // The whole minute is still left, which costs 3 cash.
        Assert.Equal(50 - 3, zoo[CurrencyType.CASH]);
        // Sending succeeds only if the speedup has really ended the wait.
        zoo.AssertSucceeds(Rules.sendOrder(1));
    }

    [Fact]
    public void New_orders_fill_empty_slots_before_they_add_slots()
    {
        // Both old orders are the same object with number 0. The new ones get 0, 1 and 2 and go to
        // slots 1, 3 and a new slot 4, which gives the numbers expected below.
        zoo.State.getPublicState().setFarmOrders([order, null, order, null]);
        zoo.AssertSucceeds(Rules.setupNewOrders([CreateOrder(), CreateOrder(), CreateOrder()]));
        Assert.Equal([0, 0, 0, 1, 2], Slots.Select(s => s!.getUniqueId()));

        // With five slots the next free index is 5, so 6 would leave a gap.
        var refused = Rules.setupOrder(6, CreateOrder(), false);
        Assert.Equal((UNREACHABLE_ORDER, "You can't setup order at index 6 because you should use step-by-step index"),
            (refused.getErrorCode(), refused.getErrorMessage()));
        // No slot was added. The three orders used numbers 0 to 2, and the counter stands at 4
        // because the refused call takes a number too.
        Assert.Equal((5, 4), (Slots.Count, zoo.State.getPrivateState().getIdGenerator().getOrderUniqueId()));
    }

    /// <summary>
    /// Items stay in the given order and are not merged, so the same item can be listed twice.
    /// Without arguments the order requires nothing.
    /// </summary>
    static FarmOrderPlayerState CreateOrder(params (string Item, int Amount)[] requiredItems) =>
        new FarmOrderPlayerState().setRequiredItems([.. requiredItems.Select(n =>
            new GameItemPlayerState().setId(n.Item).setAmount(n.Amount))]);
}
