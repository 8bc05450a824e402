using com.bcv.qx.shared_session.realtime;
using com.bcv.qx.shared_session.realtime.frontend;
using com.bcv.qx.shared_session.realtime.validators;
using com.bcv.sdk.core.rpc;
using com.bcv.sdk.core.session;

namespace com.bcv.qx.shared_session.rpc.friends;

/// <summary>
/// A call about a friendship. The call changes the lists of the owner (the player who receives it), its frontend those of the performer
/// (the player who sent it).
/// </summary>
public abstract class FriendCall<TFrontend> : Rpc where TFrontend : RpcFrontendActionsPlaceholder, new()
{
    protected FriendCall() => init();
    protected FriendCall(UserInfo performer) : base(performer) => init();

    /// <summary>Sets the player who receives the call, and adds the call's actions. Call it once: a second time adds them again.</summary>
    public FriendCall<TFrontend> setUserId(string userid)
    {
        setOwner(userid);
        actions.AddRange(CreateExpectedActions());
        return this;
    }

    /// <summary>Sets the class with the actions for the performer's own lists, and marks the call as one about a friendship.</summary>
    void init() => (rpcFrontend, executing_type) = (new TFrontend(), 1);
}

/// <summary>
/// Asks the owner for friendship: the owner gets a new received request. Refused if the two are friends or a request is open.
/// </summary>
public class RequestFriendshipRpc : FriendCall<RequestFriendshipRpcFrontend>
{
    public RequestFriendshipRpc() { }
    public RequestFriendshipRpc(UserInfo performer) : base(performer) { }

    public override List<ExposingDataItem> exposingData() => [new("public_profile", performer_id)];

    protected override List<PlayerStateInteraction> CreateExpectedActions() =>
    [
        new NegativeValidator(new FriendshipValidator().setUserid(performer_id)),
        new NegativeValidator(new InboundFriendRequestValidator().friendId(performer_id)),
        new NegativeValidator(new OutboundFriendRequestValidator().friendId(performer_id)),
        new AddFriendRequestAction().setUserId(performer_id).setTime(SessionTools.getUnixtimestamp()),
    ];
}

/// <summary>
/// Accepts the owner's friend request: the owner gets the performer as a friend, and the request is removed from those that the owner sent.
/// </summary>
public class ConfirmFriendshipRpc : FriendCall<ConfirmFriendRpcFrontend>
{
    public ConfirmFriendshipRpc() { }
    public ConfirmFriendshipRpc(UserInfo performer) : base(performer) { }

    protected override List<PlayerStateInteraction> CreateExpectedActions() =>
    [
        new OutboundFriendRequestValidator().friendId(performer_id),
        new AddFriendAction().friendId(performer_id).setApprovedTime(SessionTools.getUnixtimestamp()),
        new RemoveFriendRequestOutboundAction().setUserId(performer_id),
    ];
}

/// <summary>Rejects the owner's friend request, which is removed from the requests that the owner sent.</summary>
public class RejectFriendshipRpc : FriendCall<RejectFriendRpcFrontend>
{
    public RejectFriendshipRpc() { }
    public RejectFriendshipRpc(UserInfo performer) : base(performer) { }

    protected override List<PlayerStateInteraction> CreateExpectedActions() =>
        [new RemoveFriendRequestOutboundAction().setUserId(performer_id)];
}

/// <summary>Ends the friendship: removes the performer from the owner's friends.</summary>
public class RemoveFriendshipRpc : FriendCall<RemoveFriendRpcFrontend>
{
    public RemoveFriendshipRpc() { }
    public RemoveFriendshipRpc(UserInfo performer) : base(performer) { }

    protected override List<PlayerStateInteraction> CreateExpectedActions() => [new RemoveFriendAction().setUserId(performer_id)];
}

/// <summary>Takes back the performer's friend request, which is removed from the requests that the owner received.</summary>
public class CancelFriendshipRequestRpc : FriendCall<CancelFriendRequestRpcFrontend>
{
    public CancelFriendshipRequestRpc() { }
    public CancelFriendshipRequestRpc(UserInfo performer) : base(performer) { }

    protected override List<PlayerStateInteraction> CreateExpectedActions() => [new RemoveFriendRequestAction().setUserId(performer_id)];
}
