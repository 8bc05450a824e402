namespace com.bcv.qx.shared_session;

/// <summary>Arithmetic with prices. Results that are too large become the largest possible amount.</summary>
public static class PriceMath
{
    /// <summary>The price of this many pieces.</summary>
    public static PriceGameData Times(this PriceGameData price, int count) =>
        CreatePrice(price.getCurrencyId(), (long)price.getAmount() * count);

    /// <summary>Adds prices up: one for each currency, in the order in which the currencies first appear.</summary>
    public static List<PriceGameData> SumByCurrency(this IEnumerable<PriceGameData> prices) =>
        [.. prices.GroupBy(p => p.getCurrencyId()).Select(group => CreatePrice(group.Key, group.Sum(p => (long)p.getAmount())))];

    /// <summary>Adds two amounts; the result stops at the largest possible amount.</summary>
    public static int AddCapped(int amount, int addend) => CapAmount((long)amount + addend);

    /// <summary>Creates a price. An amount that is too large becomes the largest possible one.</summary>
    static PriceGameData CreatePrice(int currency, long amount) => new PriceGameData().setCurrencyId(currency).setAmount(CapAmount(amount));

    /// <summary>The nearest amount that a price can hold.</summary>
    static int CapAmount(long amount) => (int)Math.Clamp(amount, int.MinValue, int.MaxValue);
}
