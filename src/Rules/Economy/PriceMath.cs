namespace com.bcv.qx.shared_session;

/// <summary>Arithmetic with prices. What goes beyond the range of amounts stays at its end, and so beyond every purse.</summary>
public static class PriceMath
{
    public static PriceGameData Times(this PriceGameData price, int count) =>
        CreatePrice(price.getCurrencyId(), (long)price.getAmount() * count);

    /// <summary>One price for each currency, in the order of their first appearance.</summary>
    public static List<PriceGameData> SumByCurrency(this IEnumerable<PriceGameData> prices) =>
        [.. prices.GroupBy(p => p.getCurrencyId()).Select(group => CreatePrice(group.Key, group.Sum(p => (long)p.getAmount())))];

    /// <summary>What a purse holds after a credit: never more than an amount can say.</summary>
    public static int AddCapped(int amount, int addend) => CapAmount((long)amount + addend);

    static PriceGameData CreatePrice(int currency, long amount) => new PriceGameData().setCurrencyId(currency).setAmount(CapAmount(amount));

    static int CapAmount(long amount) => (int)Math.Clamp(amount, int.MinValue, int.MaxValue);
}
