namespace com.bcv.qx.shared_session;

/// <summary>Copies and merges lists of items.</summary>
public static class GameItemsTools
{
    public static GameItemPlayerState GetCopy(GameItemPlayerState item) => CreateItem(item.getId(), item.getAmount());
    public static GameItemPlayerState GetCopy(RescueItemRequiredPlayerState box) => CreateItem(box.getId(), box.getAmount());

    /// <summary>Adds up equal items. The result holds new records, in the order in which the items first appear.</summary>
    public static List<GameItemPlayerState> FuseEqual(IEnumerable<GameItemPlayerState> list) =>
        [.. list.GroupBy(i => i.getId()).Select(group => CreateItem(group.Key, group.Sum(i => i.getAmount())))];

    public static List<GameItemPlayerState> FuseEqualFromRescue(IEnumerable<RescueItemRequiredPlayerState> boxes) =>
        FuseEqual(boxes.Select(GetCopy));

    static GameItemPlayerState CreateItem(string id, int amount) => new GameItemPlayerState().setId(id).setAmount(amount);
}
