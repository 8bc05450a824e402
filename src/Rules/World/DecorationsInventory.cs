using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Decorations that wait for a place, counted by kind.</summary>
public class DecorationsInventory : SessionHandler
{
    public DecorationsInventory(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public DecorationsInventory(SessionHandler parent) : base(parent) { }

    DecorationStoragePlayerState Storage => state.getPrivateState().getDecorationStorage();

    public SessionHandlerResult itemExists(string dataId)
    {
        if (Storage.getOneOfDecorations(dataId) == null)
            return Refused(ELEMENT_NOT_EXISTS, "Decoration item not exists in inventory");
        return Done;
    }

    public SessionHandlerResult popItem(string dataId)
    {
        if (Storage.getOneOfDecorations(dataId) is not { } held)
            return Refused(ELEMENT_NOT_EXISTS, "no such item in decoration inventory");

        if (held.getAmount() > 1)
            held.setAmount(held.getAmount() - 1);
        else
            Storage.getDecorations().Remove(held);
        return Done;
    }

    public SessionHandlerResult pushItem(string dataId)
    {
        if (Storage.getOneOfDecorations(dataId) is { } held)
            held.setAmount(held.getAmount() + 1);
        else
            Storage.addElementToDecorations(new DecorationStorageItemPlayerState().setDecorationDataId(dataId).setAmount(1));
        return Done;
    }
}
