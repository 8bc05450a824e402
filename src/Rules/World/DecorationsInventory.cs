using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Stored decorations, counted by kind.</summary>
public class DecorationsInventory : SessionHandler
{
    public DecorationsInventory(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public DecorationsInventory(SessionHandler parent) : base(parent) { }

    /// <summary>The stored decorations in the save.</summary>
    DecorationStoragePlayerState StorageState => state.getPrivateState().getDecorationStorage();

    /// <summary>Succeeds when at least one such decoration is stored. Changes nothing.</summary>
    /// <param name="dataId">The decoration's id in the game data.</param>
    public SessionHandlerResult itemExists(string dataId)
    {
        if (StorageState.getOneOfDecorations(dataId) == null)
            return Refused(ELEMENT_NOT_EXISTS, "Decoration item not exists in inventory");
        return Done;
    }

    /// <summary>Takes one decoration out of the storage. It does not appear in the zoo. Refused when none is stored.</summary>
    /// <param name="dataId">The decoration's id in the game data.</param>
    public SessionHandlerResult popItem(string dataId)
    {
        if (StorageState.getOneOfDecorations(dataId) is not { } storedItem)
            return Refused(ELEMENT_NOT_EXISTS, "no such item in decoration inventory");

        if (storedItem.getAmount() > 1)
            storedItem.setAmount(storedItem.getAmount() - 1);
        else
            StorageState.getDecorations().Remove(storedItem);
        return Done;
    }

    /// <summary>Adds one decoration to the storage.</summary>
    /// <param name="dataId">The decoration's id in the game data.</param>
    public SessionHandlerResult pushItem(string dataId)
    {
        if (StorageState.getOneOfDecorations(dataId) is { } storedItem)
            storedItem.setAmount(storedItem.getAmount() + 1);
        else
            StorageState.addElementToDecorations(new DecorationStorageItemPlayerState().setDecorationDataId(dataId).setAmount(1));
        return Done;
    }
}
