using com.bcv.qx.shared_session.handlers;
using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;

namespace com.bcv.qx.shared_session.analytics;

/// <summary>
/// Analytics reports that several rules send. They also use up the counts of bought goods, so rules call them after all checks.
/// </summary>
public static class AnalyticTools
{
    /// <summary>Reports a purchase.</summary>
    /// <returns>How much of the price was paid with currency that the player had bought for real money.</returns>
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

    /// <summary>Reports how many of the materials used had been bought: one parameter for each material in the mapping.</summary>
    public static void TrackMaterials(string eventName, IReadOnlyList<(string Item, string Param)> mapping,
        List<RequiredItemGameData> required, List<BuyItemInfoPlayerState> boughtItems, EventParam[] firstParams, EventParam[] lastParams)
    {
        var materialParams = mapping.Select(row =>
            new EventParam(row.Param,
                UseBoughtItems(boughtItems, row.Item, required.Find(r => r.getItemId() == row.Item)?.getAmount() ?? 0)));
        Event.fire(eventName, [.. firstParams, .. materialParams, .. lastParams]);
    }

    /// <summary>Removes up to this amount from the count of bought goods.</summary>
    /// <returns>How many of the goods used had been bought.</returns>
    public static int UseBoughtItems(List<BuyItemInfoPlayerState> boughtItems, string item, int amount)
    {
        if (boughtItems.Find(b => b.getId() == item) is not { } boughtItem)
            return 0;
        var usedAmount = Math.Min(boughtItem.getAmount(), amount);
        boughtItem.setAmount(boughtItem.getAmount() - usedAmount);
        return usedAmount;
    }

    /// <summary>The player's level and progress within it, which most reports end with.</summary>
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

    /// <summary>Reports that the player rejected an entertainer's deal. Call it before the deal is removed.</summary>
    public static void TrackCancelAnimator(AllGameData data, AllPlayerState state, string animatorType)
    {
        if (state.getPrivateState().getAnimator().getOneOfDeals(animatorType) is { } deal)
            TrackDeal(KEY_CANCEL_DEAL, animatorType, deal, new Player(data, state));
    }

    /// <summary>Reports that an entertainer's deal was offered, accepted or canceled.</summary>
    /// <param name="rewardParams">The reward, once it has been drawn.</param>
    public static void TrackDeal(string eventName, string animatorType, AnimatorDealPlayerState deal, Player player,
        params EventParam[] rewardParams) =>
        Event.fire(eventName, [new(PARAM_ALGORITHM_VERSION, deal.getAlgorithmVersion()), new(PARAM_ANIMATOR_TYPE, animatorType),
            new(PARAM_CURRENCY, GetDealCurrency(deal)), new(PARAM_AMOUNT, deal.getPrice().getAmount()),
            .. rewardParams, .. GetProgressParams(player)]);

    public static string GetDealCurrency(AnimatorDealPlayerState deal) => deal.getPrice().getId() == CurrencyType.COINS ? "coins" : "cash";

    /// <summary>The amount of each currency, then how much of each the player bought for real money.</summary>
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
