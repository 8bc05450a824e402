using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Stored decorations, counted by kind.</summary>
public class DecorationsInventory : SessionHandler
{
    public DecorationsInventory(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public DecorationsInventory(SessionHandler parent) : base(parent) { }

    DecorationStoragePlayerState StorageState => state.getPrivateState().getDecorationStorage();

    /// <summary>Refuses if no such decoration is stored.</summary>
    public SessionHandlerResult itemExists(string dataId)
    {
        if (StorageState.getOneOfDecorations(dataId) == null)
            return Refused(ELEMENT_NOT_EXISTS, "Decoration item not exists in inventory");
        return Done;
    }

    /// <summary>Takes one decoration out of the storage.</summary>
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
    public SessionHandlerResult pushItem(string dataId)
    {
        if (StorageState.getOneOfDecorations(dataId) is { } storedItem)
            storedItem.setAmount(storedItem.getAmount() + 1);
        else
            StorageState.addElementToDecorations(new DecorationStorageItemPlayerState().setDecorationDataId(dataId).setAmount(1));
        return Done;
    }
}
