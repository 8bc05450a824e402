namespace com.bcv.qx.shared_session;

/// <summary>The ids of the currencies, which are also their indexes in the save's list.</summary>
public static class CurrencyType
{
    public const int COINS = 0;
    public const int CASH = 1;
    /// <summary>Pays for offers of the market stand, and for coins in a purchase of missing items.</summary>
    public const int TOKEN = 2;
    /// <summary>Used up by the producers of the merge board.</summary>
    public const int ENERGY = 3;
}
