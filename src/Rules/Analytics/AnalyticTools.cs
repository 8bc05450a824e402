using com.bcv.qx.shared_session.handlers;
using com.bcv.sdk.events;
using static com.bcv.qx.shared_session.analytics.AnalyticKeys;

namespace com.bcv.qx.shared_session.analytics;

/// <summary>
/// Analytics reports that several rules send. Some also reduce the save's counts of goods and currency that were bought, so rules call them
/// after all checks.
/// </summary>
public static class AnalyticTools
{
    /// <summary>
    /// Reports a purchase. The price is taken off the count of currency that the player had bought for real money, but not off the balance.
    /// </summary>
    /// <param name="id">The id of the thing that was bought.</param>
    /// <param name="type">The kind of purchase, such as "sow_field".</param>
    /// <param name="amount">How many pieces were bought.</param>
    /// <param name="price">The price of all pieces together.</param>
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

    /// <summary>Reports how many of the materials used had been bought, and removes these from the counts of bought goods.</summary>
    /// <param name="mapping">The materials to report, each with the name of its parameter.</param>
    /// <param name="required">The materials used.</param>
    /// <param name="boughtItems">The counts of goods that were bought for this purpose.</param>
    /// <param name="firstParams">The event's parameters before those of the materials.</param>
    /// <param name="lastParams">The event's parameters after those of the materials.</param>
    public static void TrackMaterials(string eventName, IReadOnlyList<(string Item, string Param)> mapping,
        List<RequiredItemGameData> required, List<BuyItemInfoPlayerState> boughtItems, EventParam[] firstParams, EventParam[] lastParams)
    {
        var materialParams = mapping.Select(row =>
            new EventParam(row.Param,
                ReduceBoughtCount(boughtItems, row.Item, required.Find(r => r.getItemId() == row.Item)?.getAmount() ?? 0)));
        Event.fire(eventName, [.. firstParams, .. materialParams, .. lastParams]);
    }

    /// <summary>Reduces the save's count of bought goods when some of them are used. The barn stays as it is.</summary>
    /// <param name="boughtItems">The counts of goods that were bought for this purpose.</param>
    /// <param name="item">The item's id.</param>
    /// <param name="amount">How many pieces are used, bought or not.</param>
    /// <returns>How many of the pieces used had been bought.</returns>
    public static int ReduceBoughtCount(List<BuyItemInfoPlayerState> boughtItems, string item, int amount)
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

    /// <summary>Reports that the player has reached this level, with the amounts of all currencies. The save does not change.</summary>
    public static void TrackLevelUp(AllGameData data, AllPlayerState state, int level) =>
        Event.fire(KEY_LEVEL_UP,
            [new(PARAM_PLAYER_LEVEL, level), new(PARAM_EXP_GROUP, new Player(data, state).getExpGroup()),
                .. GetCurrencyParams(data, state)]);

    /// <summary>Reports that the player has reached this milestone, with the amounts of all currencies. The save does not change.</summary>
    public static void TrackMilestoneUp(AllGameData data, AllPlayerState state, int milestone) =>
        Event.fire(KEY_MILESTONE_UP, [new(PARAM_PLAYER_MILESTONE, milestone), .. GetCurrencyParams(data, state)]);

    /// <summary>Reports that the player collected the daily bonus, with the amounts of all currencies.</summary>
    /// <param name="level">The player's level.</param>
    public static void TrackDailyBonus(AllGameData data, AllPlayerState state, int level) =>
        Event.fire(KEY_DAILY_BONUS, [new(PARAM_PLAYER_LEVEL, level), .. GetCurrencyParams(data, state)]);

    /// <summary>
    /// Reports that the player rejected an entertainer's deal. Call it before the deal is removed: without a deal, nothing is reported.
    /// </summary>
    /// <param name="animatorType"><see cref="Animator.LOCAL"/> or <see cref="Animator.VISITOR"/>.</param>
    public static void TrackCancelAnimator(AllGameData data, AllPlayerState state, string animatorType)
    {
        if (state.getPrivateState().getAnimator().getOneOfDeals(animatorType) is { } deal)
            TrackDeal(KEY_CANCEL_DEAL, animatorType, deal, new Player(data, state));
    }

    /// <summary>Reports that an entertainer's deal was offered, accepted or rejected.</summary>
    /// <param name="eventName">Which of these happened: a key of <see cref="AnalyticKeys"/>.</param>
    /// <param name="animatorType"><see cref="Animator.LOCAL"/> or <see cref="Animator.VISITOR"/>.</param>
    /// <param name="rewardParams">The reward of an accepted deal, as parameters of the event.</param>
    public static void TrackDeal(string eventName, string animatorType, AnimatorDealPlayerState deal, Player player,
        params EventParam[] rewardParams) =>
        Event.fire(eventName, [new(PARAM_ALGORITHM_VERSION, deal.getAlgorithmVersion()), new(PARAM_ANIMATOR_TYPE, animatorType),
            new(PARAM_CURRENCY, GetDealCurrency(deal)), new(PARAM_AMOUNT, deal.getPrice().getAmount()),
            .. rewardParams, .. GetProgressParams(player)]);

    /// <summary>The name that reports use for the currency of the deal's price: "coins" or "cash".</summary>
    public static string GetDealCurrency(AnimatorDealPlayerState deal) => deal.getPrice().getId() == CurrencyType.COINS ? "coins" : "cash";

    /// <summary>The amount of each currency that the player has, then how much of each was bought for real money and is left.</summary>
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
