namespace com.bcv.qx.shared_session.handlers;

/// <summary>The order center's slots.</summary>
public class FarmOrder : SessionHandler
{
    public FarmOrder(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public FarmOrder(SessionHandler parent) : base(parent) { }

    public SessionHandlerResult sendOrder(int order_index) => throw new NotImplementedException();
    public SessionHandlerResult removeOrder(int order_index) => throw new NotImplementedException();
    public SessionHandlerResult speedUpSearchOrder(int order_index) => throw new NotImplementedException();
    public SessionHandlerResult setupOrder(int order_index, FarmOrderPlayerState order, bool after_cancel) => throw new NotImplementedException();
    public SessionHandlerResult setupNewOrders(List<FarmOrderPlayerState> orders) => throw new NotImplementedException();
    public long getWaitTime() => throw new NotImplementedException();
}
