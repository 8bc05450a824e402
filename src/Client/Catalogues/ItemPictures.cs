namespace Client;

/// <summary>Pictures of things by their names in the data.</summary>
public static class ItemPictures
{
    public static Picture Of(string itemId) => Items.Picture(ItemsGameDataUtils.Table.GetItemByData(itemId).viewId);

    /// <summary>Coins, cash, tokens, energy.</summary>
    public static Picture OfCurrency(int currency) => Items.Picture(((string[])["Coin", "Cash", "Token", "Energy"])[currency]);
}
