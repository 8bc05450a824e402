namespace com.bcv.qx.shared_session.handlers;

/// <summary>The shop of the merge board.</summary>
public class VerOrozoStore : SessionHandler
{
    public VerOrozoStore(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult buyEnergy(int index) => throw new NotImplementedException();
    public SessionHandlerResult buyEnergyAd() => throw new NotImplementedException();
    public SessionHandlerResult isAdPossible() => throw new NotImplementedException();
    public SessionHandlerResult buyItem(int index) => throw new NotImplementedException();
    public bool isReadyToRefresh() => throw new NotImplementedException();
    public SessionHandlerResult refreshStore() => throw new NotImplementedException();
    public SessionHandlerResult speedupRefreshStore() => throw new NotImplementedException();
    public SessionHandlerResult setStoreItems(List<BuyableMergeStoreItemPlayerState>? store_items) => throw new NotImplementedException();
}
