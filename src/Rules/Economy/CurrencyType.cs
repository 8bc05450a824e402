namespace com.bcv.qx.shared_session;

/// <summary>The ids of the currencies, which are also their indexes in the save's list.</summary>
public static class CurrencyType
{
    public const int COINS = 0, CASH = 1, TOKEN = 2, ENERGY = 3;
}
