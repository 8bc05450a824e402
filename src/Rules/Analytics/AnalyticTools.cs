using com.bcv.qx.shared_session.handlers;
using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;

namespace com.bcv.qx.shared_session.analytics;

/// <summary>The reports that several commands make. They draw down what was bought for money, so they come after all checks.</summary>
public static class AnalyticTools
{
    /// <summary>Reports a purchase and returns the part of the price that bought currency covered.</summary>
    public static int TrackPurchase(AllGameData data, AnalyticsStatisticsPlayerState statistics, int currencyId, string id, string type,
        int amount, int price)
    {
        var purchasedCurrency = statistics.getOneOfPurchasedCurrency(currencyId);
        var coveredAmount = Math.Min(Math.Max(purchasedCurrency?.getAmount() ?? 0, 0), price);
        var prefix = purchasedCurrency?.getAmount() >= 1 ? PREFIX_PARAM_BOUGHT : "";
        purchasedCurrency?.setAmount(purchasedCurrency.getAmount() - coveredAmount);
        Event.fire(KEY_PURCHASE, new(PARAM_PURCHASE_ID, id), new(PARAM_PURCHASE_TYPE, type), new(PARAM_PURCHASE_AMOUNT, amount),
            new(PARAM_PURCHASE_PRICE, price), new(PARAM_PURCHASE_CURRENCY, prefix + data.getOneOfCurrencies(currencyId)?.getName()));
        return coveredAmount;
    }

    /// <summary>Reports how many of the materials used were bought, one parameter for each material of the mapping.</summary>
    public static void TrackMaterials(string eventName, IReadOnlyList<(string Item, string Param)> mapping,
        List<RequiredItemGameData> required, List<BuyItemInfoPlayerState> boughtItems, EventParam[] firstParams, EventParam[] lastParams)
    {
        var materialParams = mapping.Select(row =>
            new EventParam(row.Param,
                UseBoughtItems(boughtItems, row.Item, required.Find(r => r.getItemId() == row.Item)?.getAmount() ?? 0)));
        Event.fire(eventName, [.. firstParams, .. materialParams, .. lastParams]);
    }

    /// <summary>Takes up to an amount from the goods bought for a purpose, and returns how many there were.</summary>
    public static int UseBoughtItems(List<BuyItemInfoPlayerState> boughtItems, string item, int amount)
    {
        if (boughtItems.Find(b => b.getId() == item) is not { } boughtItem)
            return 0;
        var usedAmount = Math.Min(boughtItem.getAmount(), amount);
        boughtItem.setAmount(boughtItem.getAmount() - usedAmount);
        return usedAmount;
    }

    /// <summary>How far the player is, as most reports end.</summary>
    public static EventParam[] GetProgressParams(Player player) =>
        [new(PARAM_PLAYER_LEVEL, player.getLevel()), new(PARAM_EXP_GROUP, player.getExpGroup())];

    public static void TrackLevelUp(AllGameData data, AllPlayerState state, int level) =>
        Event.fire(KEY_LEVEL_UP,
            [new(PARAM_PLAYER_LEVEL, level), new(PARAM_EXP_GROUP, new Player(data, state).getExpGroup()),
                .. GetCurrencyParams(data, state)]);

    public static void TrackMilestoneUp(AllGameData data, AllPlayerState state, int milestone) =>
        Event.fire(KEY_MILESTONE_UP, [new(PARAM_PLAYER_MILESTONE, milestone), .. GetCurrencyParams(data, state)]);

    public static void TrackDailyBonus(AllGameData data, AllPlayerState state, int level) =>
        Event.fire(KEY_DAILY_BONUS, [new(PARAM_PLAYER_LEVEL, level), .. GetCurrencyParams(data, state)]);

    public static void TrackCancelAnimator(AllGameData data, AllPlayerState state, string type)
    {
        if (state.getPrivateState().getAnimator().getOneOfDeals(type) is { } deal)
            TrackDeal(KEY_CANCEL_DEAL, type, deal, new Player(data, state));
    }

    /// <summary>Reports what happens to an animator's deal, and the reward once it is drawn.</summary>
    public static void TrackDeal(string eventName, string type, AnimatorDealPlayerState deal, Player player,
        params EventParam[] rewardParams) =>
        Event.fire(eventName, [new(PARAM_ALGORITHM_VERSION, deal.getAlgorithmVersion()), new(PARAM_ANIMATOR_TYPE, type),
            new(PARAM_CURRENCY, GetDealCurrency(deal)), new(PARAM_AMOUNT, deal.getPrice().getAmount()), .. rewardParams,
                .. GetProgressParams(player)]);

    public static string GetDealCurrency(AnimatorDealPlayerState deal) => deal.getPrice().getId() == CurrencyType.COINS ? "coins" : "cash";

    /// <summary>All balances, then what of them was bought.</summary>
    static IEnumerable<EventParam> GetCurrencyParams(AllGameData data, AllPlayerState state)
    {
        string GetName(int id) => data.getOneOfCurrencies(id)?.getName() ?? $"currency_{id}";

        var currencies = state.getPrivateState().getCurrencies();
        var purchasedCurrencies = state.getPrivateState().getAnalyticsStatistics().getPurchasedCurrency();
        return currencies.Select(c => new EventParam(GetName(c.getId()), c.getAmount()))
            .Concat(Enumerable.Range(0, currencies.Count).Select(id =>
                new EventParam(PREFIX_PARAM_BOUGHT + GetName(id),
                    purchasedCurrencies.Where(b => b.getId() == id).Sum(b => b.getAmount()))));
    }
}
