namespace com.bcv.qx.shared_session;

/// <summary>Copies and merges lists of items.</summary>
public static class GameItemsTools
{
    /// <summary>A new record with the same item and amount.</summary>
    public static GameItemPlayerState GetCopy(GameItemPlayerState item) => CreateItem(item.getId(), item.getAmount());
    /// <summary>A new record with the item and the amount that a helicopter's box requires.</summary>
    public static GameItemPlayerState GetCopy(RescueItemRequiredPlayerState box) => CreateItem(box.getId(), box.getAmount());

    /// <summary>Adds up equal items. The result holds new records, in the order in which the items first appear.</summary>
    public static List<GameItemPlayerState> FuseEqual(IEnumerable<GameItemPlayerState> list) =>
        [.. list.GroupBy(i => i.getId()).Select(group => CreateItem(group.Key, group.Sum(i => i.getAmount())))];

    /// <summary>Adds up the items that a helicopter's boxes require, full boxes included. The result holds new records.</summary>
    public static List<GameItemPlayerState> FuseEqualFromRescue(IEnumerable<RescueItemRequiredPlayerState> boxes) =>
        FuseEqual(boxes.Select(GetCopy));

    static GameItemPlayerState CreateItem(string id, int amount) => new GameItemPlayerState().setId(id).setAmount(amount);
}
