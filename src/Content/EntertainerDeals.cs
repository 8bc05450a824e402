using com.bcv.qx.shared_session.handlers;

namespace Content;

/// <summary>Creates the entertainer's deals: the price of a surprise box, and all rewards that may be in it.</summary>
public sealed class EntertainerDeals(ContentRequest request)
{
    /// <summary>From this level on, products of animals that eat feed are never in the box.</summary>
    const int FirstLevelWithoutFeedGoods = 15;

    AnimatorAlgorithmData Tuning => request.Tuning.getAnimatorAlgorithm();

    /// <summary>Rolls whether an entertainer comes, and creates his deal. The caller stores it in the player's state.</summary>
    /// <param name="type"><see cref="Animator.LOCAL"/> for the player's own zoo, <see cref="Animator.VISITOR"/> for a friend's.</param>
    /// <returns>Null when none comes. In a friend's zoo, a player who has never had a deal there always gets one.</returns>
    public AnimatorDealPlayerState? CreateNext(string type)
    {
        var (chances, roll) = (request.ForPlayerLevel(Tuning.getRequestChances()), request.Random.NextDouble());
        var hasDeal = type switch
        {
            Animator.LOCAL => roll < chances.getLocalRequestChance(),
            Animator.VISITOR => roll < chances.getVisitorRequestChance() || IsFirstVisitorDeal,
            _ => false,
        };
        return hasDeal ? Create(type) : null;
    }

    /// <summary>True until the player has had a deal in a friend's zoo.</summary>
    bool IsFirstVisitorDeal => !request.PrivateState.getAnimator().getVisitorTutorial();

    /// <summary>
    /// Creates a deal without rolling whether the entertainer comes: a price, and all rewards that may be in the box, with their chances.
    /// </summary>
    public AnimatorDealPlayerState Create(string type)
    {
        // Random numbers are drawn in this order: for the currency, for the chances, for the amounts.
        var isPaidInCoins = request.Random.NextDouble() <= request.ForPlayerLevel(Tuning.getPriceChances()).getCoinsChance()
            || type == Animator.VISITOR && IsFirstVisitorDeal;
        var (prices, chances, sizes) = (request.ForPlayerLevel(Tuning.getPrices()),
            request.ForPlayerLevel(isPaidInCoins ? Tuning.getCoinsDealRewardChances() : Tuning.getCashDealRewardChances()),
            request.ForPlayerLevel(isPaidInCoins ? Tuning.getCoinsDealRewards() : Tuning.getCashDealRewards()));
        var coinsWeight = chances.getCoinsChance() * DrawFactor(0.7, 1.3);
        var cashWeight = chances.getCashChance() * DrawFactor(0.7, 1.3);
        var goodsWeight = chances.getGoodsChance() * DrawFactor(0.7, 1.3);
        var materialsWeight = chances.getMaterialsChance() * DrawFactor(0.7, 1.3);
        var fertilizerWeight = chances.getFertilizerChance() * DrawFactor(0.7, 1.3);
        var totalWeight = coinsWeight + cashWeight + goodsWeight + materialsWeight + fertilizerWeight;
        var coinsFactor = DrawFactor(0.9, 1.1);
        var cashFactor = DrawFactor(0.9, 1.1);
        var goodsFactor = sizes.getItemsMultiplier() * DrawFactor(0.9, 1.1);
        var materialsFactor = sizes.getMaterialMultiplier() * DrawFactor(0.9, 1.1);
        var fertilizerAmount = sizes.getFertilizerAmount() * DrawFactor(0.9, 1.1);

        var deal = new AnimatorDealPlayerState()
            .setPrice(new CurrencyPlayerState().setId(isPaidInCoins ? 0 : 1)
                .setAmount(isPaidInCoins ? prices.getCoinsPrice() : prices.getCashPrice()))
            .setAlgorithmVersion(request.FormatVersion("animator", Tuning.getSettings().getAnimatorAlgoVer())).setType(type);
        AddReward("coins", coinsFactor * sizes.getCoinsMin(), coinsFactor * sizes.getCoinsMax(), coinsWeight / totalWeight);
        AddReward("cash", cashFactor * sizes.getCashMin(), cashFactor * sizes.getCashMax(), cashWeight / totalWeight);

        var goods = request.AvailableGoods.Where(CanBeInBox).ToList();
        foreach (var good in goods)
            AddReward(good.getItem(), goodsFactor * good.getMin(), goodsFactor * good.getMax(),
                goodsWeight / totalWeight * ((double)good.getPriority() / goods.Sum(one => one.getPriority())), minAmount: 1);

        var materials = request.SelectUsefulMaterials(
            request.ForPlayerLevel(request.OrderTuning.getOrderMaterialsPriority()).getOrderMaterialsPriority());
        foreach (var material in materials)
        {
            var amount = materialsFactor * request.ForPlayerLevel(request.OrderTuning.getOrderLevelMaterialsAmount())
                .getOneOfMaterialAmount(material.getMaterialId())!.getAmount();
            AddReward(material.getMaterialId(), amount, amount,
                materialsWeight / totalWeight * ((double)material.getPriority() / materials.Sum(one => one.getPriority())), minAmount: 1);
        }
        AddReward("fertilizer", fertilizerAmount, fertilizerAmount, fertilizerWeight / totalWeight);
        return deal;

        double DrawFactor(double min, double max) => RandomExtensions.Interpolate(min, max, request.Random.NextDouble());

        void AddReward(string id, double min, double max, double chance, int minAmount = 0) =>
            deal.addElementToRewards(new AnimatorRewardItemPlayerState()
                .setId(id).setMin(Math.Max(minAmount, RandomExtensions.RoundToInt(min)))
                .setMax(Math.Max(minAmount, RandomExtensions.RoundToInt(max))).setChance(chance));
    }

    /// <summary>
    /// Draws the one reward that the player finds in the opened box, and its amount. Null when there is no deal, or nothing in it.
    /// </summary>
    public AnimatorSpecificRewardPlayerState? DrawReward(AnimatorDealPlayerState? deal)
    {
        if (deal is not { } || deal.getRewards().Count == 0) return null;
        var remaining = deal.getRewards().Sum(reward => reward.getChance()) * request.Random.NextSharedFloat();
        var reward = deal.getRewards().Find(reward => (remaining -= reward.getChance()) <= 0) ?? deal.getRewards()[^1];
        var (min, max) = (Math.Min(reward.getMin(), reward.getMax()), Math.Max(reward.getMin(), reward.getMax()));
        return new AnimatorSpecificRewardPlayerState()
            .setId(reward.getId()).setAmount(min == max ? min : min + request.Random.NextIndex(max - min + 1));
    }

    /// <summary>False for crops and feed, and at higher levels also for products of animals that eat feed.</summary>
    bool CanBeInBox(OrderItem good) => !good.getItem().Contains("_feed") && request.Data.getOneOfItems(good.getItem()) switch
    {
        BasicGoodGameData => false,
        FinishedGoodGameData product => request.Level < FirstLevelWithoutFeedGoods
            || product.getRequiredItems().FirstOrDefault()?.getItemId().Contains("_feed") != true,
        _ => true,
    };
}
