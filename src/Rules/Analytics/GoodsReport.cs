using com.bcv.qx.shared_session.handlers;
using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;

namespace com.bcv.qx.shared_session.analytics;

/// <summary>Tells of a request for goods, an order or a helicopter's load, and of each of its items.</summary>
sealed class GoodsReport(AllGameData data, Player player, string version, string template, List<GameItemPlayerState> goods)
{
    readonly EventParam[]
        origin = [new(PARAM_ALGORITHM_VERSION, version), new(PARAM_TEMPLATE_NAME, template)],
        progress = AnalyticTools.Progress(player);

    public void Send(string requestEvent, string itemEvent)
    {
        Event.fire(requestEvent, [.. origin, .. progress]);
        foreach (var item in goods)
            Event.fire(itemEvent, [.. origin, .. Item(item), .. progress]);
    }

    /// <summary>The request is fulfilled: draws down the goods that were bought for it.</summary>
    public void SendFulfilled(string requestEvent, string itemEvent, List<BuyItemInfoPlayerState> stock)
    {
        var total = 0;
        foreach (var item in goods)
        {
            var (bought, spent) = UseBought(stock, item);
            total += spent;
            Event.fire(itemEvent,
                [.. origin, .. Item(item), new(PARAM_ITEM_BOUGHT_AMOUNT, bought), .. progress, new(PARAM_SPENT_BOUGHT_CASH, spent)]);
        }
        Event.fire(requestEvent, [.. origin, .. progress, new(PARAM_SPENT_BOUGHT_CASH, total)]);
    }

    /// <summary>How many of the goods were bought, and what bought cash they had cost.</summary>
    (int Bought, int Spent) UseBought(List<BuyItemInfoPlayerState> stock, GameItemPlayerState item)
    {
        var bought = AnalyticTools.UseBought(stock, item.getId(), item.getAmount());
        if (stock.Find(b => b.getId() == item.getId()) is not { } held)
            return (0, 0);
        var spent = Math.Min(held.getSpentPurchasedCash(), bought * (data.getOneOfItems(item.getId())?.getBuynowPrice().getAmount() ?? 0));
        held.setSpentPurchasedCash(held.getSpentPurchasedCash() - spent);
        return (bought, spent);
    }

    static EventParam[] Item(GameItemPlayerState item) => [new(PARAM_ITEM_NAME, item.getId()), new(PARAM_ITEM_AMOUNT, item.getAmount())];
}
