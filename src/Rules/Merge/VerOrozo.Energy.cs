using com.bcv.qx.shared_session.analytics;
using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>
/// Energy for the merge board. Part of it is stored as a currency. The rest regenerates, one unit at a time, and is calculated from a start
/// time in the save.
/// </summary>
public partial class VerOrozo
{
    /// <summary>Ids of producers that make energy contain this text. They use none.</summary>
    const string BATTERY = "battery_";

    /// <summary>The part of the energy that is stored as a currency. It has no maximum, and is used first.</summary>
    int StoredEnergy => state.getPrivateState().getOneOfCurrencies(CurrencyType.ENERGY)?.getAmount() ?? 0;

    /// <summary>The part of the energy that has regenerated since the start time in the save, up to the maximum in the game data.</summary>
    int RegeneratedEnergy => MergeData.getEnergyRechargeTime() == 0 ? 0
        : (int)Math.Min(MergeData.getMaxEnergy(),
            (diffedTimestamp - MergeState.getEnergyTimestampNew()) / MergeData.getEnergyRechargeTime());

    /// <summary>All energy that the player has now: the stored and the regenerated part.</summary>
    public int getEnergyAmount() => RegeneratedEnergy + StoredEnergy;

    /// <summary>Whether the stored and the regenerated energy together reach this amount.</summary>
    public bool enoughEnergy(int energyPrice) => getEnergyAmount() >= energyPrice;

    /// <summary>
    /// Uses one energy, a stored one if possible, else a regenerated one, and reports it to analytics. Refused when there is none.
    /// </summary>
    /// <param name="item_id">The id of the tapped producer. One that makes energy uses none.</param>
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

    /// <summary>Adds energy: first to the regenerating part until that is full, and the rest to the stored part. Nothing is lost.</summary>
    void collectEnergy(int amount)
    {
        var regenerated = Math.Min(amount, MergeData.getMaxEnergy() - RegeneratedEnergy);
        if (amount > regenerated)
            balance.addAmount(CurrencyType.ENERGY, amount - regenerated, amount, false);
        MergeState.setEnergyTimestampNew(MergeState.getEnergyTimestampNew() - regenerated * MergeData.getEnergyRechargeTime());
    }

    /// <summary>
    /// The start time from which energy regenerates. When the regenerating part is full, the time since it became full does not count.
    /// </summary>
    long GetRegenerationStart() => RegeneratedEnergy < MergeData.getMaxEnergy()
        ? MergeState.getEnergyTimestampNew() : diffedTimestamp - MergeData.getEnergyRechargeTime() * MergeData.getMaxEnergy();
}
