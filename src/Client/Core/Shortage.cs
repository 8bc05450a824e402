namespace Client.Core;

/// <summary>What something takes, so that the player can buy what is missing and go on.</summary>
/// <param name="PurchaseType">What it is for, as a number of <see cref="BuyItemType"/>.</param>
/// <param name="RetryAction">What he wanted to do.</param>
public sealed record Shortage(int PurchaseType, List<RequiredItemGameData> RequiredItems, Action RetryAction)
{
    /// <summary>Nothing else is missing, so that it makes sense to buy these things.</summary>
    public Func<bool> HasEverythingElse { get; init; } = static () => true;

    /// <summary>What the player does not have, and how much of it.</summary>
    public List<RequiredItemGameData> MissingItems =>
        [.. RequiredItems.GroupBy(item => item.getItemId())
            .Select(sameItem =>
                CreateRequiredItem(sameItem.Key, sameItem.Sum(item => item.getAmount()) - GameRules.Barn.amountOf(sameItem.Key)))
            .Where(item => item.getAmount() > 0)];

    public PriceGameData Price => MissingItems
        .Select(item => AppModel.GameData.getOneOfItems(item.getItemId())!.getBuynowPrice().Times(item.getAmount()))
        .SumByCurrency().First();

    static RequiredItemGameData CreateRequiredItem(string item, int amount) => new RequiredItemGameData().setItemId(item).setAmount(amount);
}
