using com.bcv.qx.shared_session.realtime;
using com.bcv.sdk.core.rpc;
using com.bcv.sdk.core.session;

namespace com.bcv.qx.shared_session.rpc.rescue;

/// <summary>The call with which a player fills a box of a friend's helicopter.</summary>
public class HelpFulfillHelicopterRpc : Rpc
{
    public HelpFulfillHelicopterRpc() { }
    public HelpFulfillHelicopterRpc(UserInfo performer) : base(performer) { }

    /// <summary>Adds the action that fills a box. It is only performed where the friend's game or a server executes the call.</summary>
    /// <param name="helicopter_index">The helicopter's unique id, not its index.</param>
    /// <param name="box_index">The box's index in the helicopter.</param>
    /// <param name="item_id">The item that is put in. The performer's own barn is not changed here.</param>
    public HelpFulfillHelicopterRpc setBox(int helicopter_index, int box_index, string item_id)
    {
        actions.Add(new HelpPutItemIntoBoxAction()
            .setHelicopterId(helicopter_index).setBoxId(box_index).setItemToPut(item_id).setTime(SessionTools.getUnixtimestamp()));
        return this;
    }

    public override List<ExposingDataItem> exposingData() => [new("public_profile", performer_id)];

    protected override List<PlayerStateInteraction> CreateExpectedActions() => [new HelpPutItemIntoBoxAction()];
}
