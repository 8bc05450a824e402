namespace Client.Core;

/// <summary>The items that an action takes, so that the player can buy those that are missing and go on.</summary>
/// <param name="PurchaseType">The purpose of the items, as a number of <see cref="BuyItemType"/>.</param>
/// <param name="RequiredItems">All items that the action takes, even those that the player has.</param>
/// <param name="RetryAction">Repeats the action after the purchase.</param>
public sealed record Shortage(int PurchaseType, List<RequiredItemGameData> RequiredItems, Action RetryAction)
{
    /// <summary>Whether all other conditions are met. Otherwise it makes no sense to buy the items.</summary>
    public Func<bool> HasEverythingElse { get; init; } = static () => true;

    /// <summary>The items of which the player has too few, each with the missing amount. Counted anew at each call.</summary>
    public List<RequiredItemGameData> MissingItems =>
        [.. RequiredItems.GroupBy(item => item.getItemId())
            .Select(sameItem =>
                CreateRequiredItem(sameItem.Key, sameItem.Sum(item => item.getAmount()) - GameRules.Barn.amountOf(sameItem.Key)))
            .Where(item => item.getAmount() > 0)];

    /// <summary>The price of all missing items together. All cost the same currency. Throws when none is missing.</summary>
    public PriceGameData Price => MissingItems
        .Select(item => AppModel.GameData.getOneOfItems(item.getItemId())!.getBuynowPrice().Times(item.getAmount()))
        .SumByCurrency().First();

    static RequiredItemGameData CreateRequiredItem(string item, int amount) => new RequiredItemGameData().setItemId(item).setAmount(amount);
}
