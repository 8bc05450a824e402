namespace com.bcv.qx.shared_session.handlers;

/// <summary>The queue and the shelf of a production building.</summary>
public class Production : SessionHandler
{
    public Production(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult buyProductionSlot(int instance_id) => throw new NotImplementedException();
    public SessionHandlerResult wantProduction(int instance_id, string item_id) => throw new NotImplementedException();
    public SessionHandlerResult speedUpProduction(int instance_id, int expected_price) => throw new NotImplementedException();
    public SessionHandlerResult finishProduction(int instance_id, int production_id) => throw new NotImplementedException();
}
