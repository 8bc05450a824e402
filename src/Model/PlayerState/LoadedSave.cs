using Records;
using com.bcv.qx.entity.GameData;

namespace com.bcv.qx.entity.PlayerState;

/// <summary>What a save needs after it was read, before the player goes on with it.</summary>
public static class LoadedSave
{
    /// <summary>Fills what is missing, and opens a balance for each currency of the game. A balance stands at its currency's number.</summary>
    public static AllPlayerState Complete(this AllPlayerState save, AllGameData data)
    {
        var balances = RecordTools.Complete(save).getPrivateState().getCurrencies();
        for (var id = 0; id < data.getCurrencies().Count; id++)
        {
            if (id == balances.Count)
                balances.Add(null!);
            balances[id] ??= new CurrencyPlayerState().setId(id);
        }
        return save;
    }
}
