using com.bcv.qx.shared_session.handlers;
using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;

namespace com.bcv.qx.shared_session.analytics;

/// <summary>Reports a request for goods (an order, or a helicopter's load) and each of its items.</summary>
/// <param name="version">The version of the algorithm that made the request.</param>
/// <param name="template">The template that the request was made from.</param>
/// <param name="items">The requested goods.</param>
sealed class GoodsReport(AllGameData data, Player player, string version, string template, List<GameItemPlayerState> items)
{
    /// <summary>The first parameters of each event: the algorithm's version and the template.</summary>
    readonly EventParam[] sourceParams = [new(PARAM_ALGORITHM_VERSION, version), new(PARAM_TEMPLATE_NAME, template)];
    /// <summary>The player's level and progress within it, when this object was created.</summary>
    readonly EventParam[] progressParams = AnalyticTools.GetProgressParams(player);

    /// <summary>Reports a new or canceled request: one event for the request, then one for each item.</summary>
    /// <param name="requestEvent">The name of the event for the request.</param>
    /// <param name="itemEvent">The name of the event for each item.</param>
    public void Send(string requestEvent, string itemEvent)
    {
        Event.fire(requestEvent, [.. sourceParams, .. progressParams]);
        foreach (var item in items)
            Event.fire(itemEvent, [.. sourceParams, .. GetItemParams(item), .. progressParams]);
    }

    /// <summary>
    /// Reports a fulfilled request: one event for each item, then one for the request. Goods that the player had bought for it are used up
    /// now, so they are taken off the counts in <paramref name="boughtItems"/>.
    /// </summary>
    /// <param name="requestEvent">The name of the event for the request.</param>
    /// <param name="itemEvent">The name of the event for each item.</param>
    /// <param name="boughtItems">The save's counts of goods that were bought for requests of this kind.</param>
    public void SendFulfilled(string requestEvent, string itemEvent, List<BuyItemInfoPlayerState> boughtItems)
    {
        var totalSpent = 0;
        foreach (var item in items)
        {
            var (bought, spent) = ReduceBoughtCounts(boughtItems, item);
            totalSpent += spent;
            Event.fire(itemEvent,
                [.. sourceParams, .. GetItemParams(item), new(PARAM_ITEM_BOUGHT_AMOUNT, bought), .. progressParams,
                    new(PARAM_SPENT_BOUGHT_CASH, spent)]);
        }
        Event.fire(requestEvent, [.. sourceParams, .. progressParams, new(PARAM_SPENT_BOUGHT_CASH, totalSpent)]);
    }

    /// <summary>Takes an item's pieces, and the cash spent on them, off the counts of bought goods.</summary>
    /// <returns>How many of the pieces had been bought, and how much cash bought for real money was spent on them.</returns>
    (int Bought, int Spent) ReduceBoughtCounts(List<BuyItemInfoPlayerState> boughtItems, GameItemPlayerState item)
    {
        var bought = AnalyticTools.ReduceBoughtCount(boughtItems, item.getId(), item.getAmount());
        if (boughtItems.Find(b => b.getId() == item.getId()) is not { } boughtItem)
            return (0, 0);
        var spent =
            Math.Min(boughtItem.getSpentPurchasedCash(), bought * (data.getOneOfItems(item.getId())?.getBuynowPrice().getAmount() ?? 0));
        boughtItem.setSpentPurchasedCash(boughtItem.getSpentPurchasedCash() - spent);
        return (bought, spent);
    }

    /// <summary>The parameters with which events report one item: its id and its amount.</summary>
    static EventParam[] GetItemParams(GameItemPlayerState item) =>
        [new(PARAM_ITEM_NAME, item.getId()), new(PARAM_ITEM_AMOUNT, item.getAmount())];
}
