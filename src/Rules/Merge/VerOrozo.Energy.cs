using com.bcv.qx.shared_session.analytics;
using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Energy: some is stored, some grows back by one each period since a stored moment.</summary>
public partial class VerOrozo
{
    /// <summary>Producers that give energy need none.</summary>
    const string BATTERY = "battery_";

    int StoredEnergy => state.getPrivateState().getOneOfCurrencies(CurrencyType.ENERGY)?.getAmount() ?? 0;

    int RegeneratedEnergy => MergeData.getEnergyRechargeTime() == 0 ? 0
        : (int)Math.Min(MergeData.getMaxEnergy(),
            (diffedTimestamp - MergeState.getEnergyTimestampNew()) / MergeData.getEnergyRechargeTime());

    public int getEnergyAmount() => RegeneratedEnergy + StoredEnergy;

    public bool enoughEnergy(int energyPrice) => getEnergyAmount() >= energyPrice;

    /// <summary>Spends one energy, a stored one first.</summary>
    SessionHandlerResult useEnergy(string item_id)
    {
        if (item_id.Contains(BATTERY))
            return Done;
        if (!enoughEnergy(1))
            return Refused(LOW_COINS, "Not enough energy to perform action.");

        AnalyticTools.TrackPurchase(data, state.getPrivateState().getAnalyticsStatistics(), CurrencyType.ENERGY, "energy_spent",
            "energy_spent", 1, 1);
        if (StoredEnergy > 0)
            balance.minusAmount(CurrencyType.ENERGY, 1);
        else
            MergeState.setEnergyTimestampNew(GetRegenerationStart() + MergeData.getEnergyRechargeTime());
        return Done;
    }

    /// <summary>Fills up what has not grown back yet, and stores the rest.</summary>
    void collectEnergy(int amount)
    {
        var regenerated = Math.Min(amount, MergeData.getMaxEnergy() - RegeneratedEnergy);
        if (amount > regenerated)
            balance.addAmount(CurrencyType.ENERGY, amount - regenerated, amount, false);
        MergeState.setEnergyTimestampNew(MergeState.getEnergyTimestampNew() - regenerated * MergeData.getEnergyRechargeTime());
    }

    /// <summary>The moment since which energy grows. When all has grown back, the time since then does not count.</summary>
    long GetRegenerationStart() => RegeneratedEnergy < MergeData.getMaxEnergy()
        ? MergeState.getEnergyTimestampNew() : diffedTimestamp - MergeData.getEnergyRechargeTime() * MergeData.getMaxEnergy();
}
