namespace com.bcv.qx.shared_session;

/// <summary>The ids of the currencies, which are also their indexes in the save's list.</summary>
public static class CurrencyType
{
    public const int COINS = 0;
    public const int CASH = 1;
    public const int TOKEN = 2;
    public const int ENERGY = 3;
}
