namespace com.bcv.qx.shared_session;

/// <summary>Arithmetic with prices. What goes beyond the range of amounts stays at its end, and so beyond every purse.</summary>
public static class Prices
{
    public static PriceGameData Times(this PriceGameData price, int count) => Price(price.getCurrencyId(), (long)price.getAmount() * count);

    /// <summary>One price for each currency, in the order of their first appearance.</summary>
    public static List<PriceGameData> Totals(this IEnumerable<PriceGameData> prices) =>
        [.. prices.GroupBy(p => p.getCurrencyId()).Select(same => Price(same.Key, same.Sum(p => (long)p.getAmount())))];

    /// <summary>What a purse holds after a credit: never more than an amount can say.</summary>
    public static int Sum(int held, int credit) => Amount((long)held + credit);

    static PriceGameData Price(int currency, long amount) => new PriceGameData().setCurrencyId(currency).setAmount(Amount(amount));

    static int Amount(long amount) => (int)Math.Clamp(amount, int.MinValue, int.MaxValue);
}
