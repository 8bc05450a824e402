namespace Tools.Data.Checks;

/// <summary>What an order is worth on average at each level: the mean over all draws that its maker can make.</summary>
sealed class Payment(AllGameData data, OrderAlgorithmData orders)
{
    public (double Coins, double Experience) Order(int level)
    {
        var goods = orders.getOrderGameItems()[level - 1].getOrderLevelItems().ToLookup(g => g.getItemClass());
        var value = Mean(orders.getOrderTemplatesPriority()[level - 1].getOrderTemplatesPriority(), t => t.getPriority(),
            t => orders.getOneOfOrderTemplates(t.getTemplate())!.getOrderItemClasses().Sum(kind => Mean(goods[kind], g => g.getPriority(), Value)));
        var rewards = orders.getOrderRewards()[level - 1];
        return (value * rewards.getMultiplierCoins(), value * rewards.getMultiplierExp());
    }

    double Value(OrderItem good) => data.getOneOfItems(good.getItem())!.getSellPrice().getAmount() * (good.getMin() + good.getMax()) / 2.0;

    static double Mean<T>(IEnumerable<T> all, Func<T, int> weight, Func<T, double> value) => all.Sum(t => weight(t) * value(t)) / all.Sum(weight);
}
