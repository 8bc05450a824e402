namespace com.bcv.qx.shared_session.handlers;

/// <summary>The stall that sells goods for tokens.</summary>
public class Marketplace : SessionHandler
{
    public Marketplace(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult isMarketplaceExists() => throw new NotImplementedException();
    public SessionHandlerResult buyMarketplaceSlot() => throw new NotImplementedException();
    public SessionHandlerResult buyMarketplaceItem(int index) => throw new NotImplementedException();
    public SessionHandlerResult refreshItems() => throw new NotImplementedException();
    public bool isReadyToRefresh() => throw new NotImplementedException();
    public SessionHandlerResult speedupRefreshItems() => throw new NotImplementedException();
    public SessionHandlerResult setItemsList(List<MarketplaceItemPlayerState>? current, List<MarketplaceItemPlayerState>? spare) => throw new NotImplementedException();
    public SessionHandlerResult setIndexes(List<string>? list) => throw new NotImplementedException();
    public SessionHandlerResult completeMarketplaceTutorial() => throw new NotImplementedException();
    public int getPrice(string item_id) => throw new NotImplementedException();
    public MarketplaceItemPlayerState getCopyItem(MarketplaceItemPlayerState item) => throw new NotImplementedException();
}
