namespace com.bcv.qx.shared_session.handlers;

/// <summary>Crops: sown, grown and harvested.</summary>
public class Field : SessionHandler
{
    public Field(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }

    public SessionHandlerResult sowField(int instance_id, string crop_id) => throw new NotImplementedException();
    public SessionHandlerResult harvestField(int instance_id) => throw new NotImplementedException();
    public SessionHandlerResult speedUpHarvest(int instance_id, int expected_price) => throw new NotImplementedException();
}
