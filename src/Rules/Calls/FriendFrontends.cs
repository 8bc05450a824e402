using com.bcv.qx.shared_session.realtime.validators;
using com.bcv.sdk.core.rpc;

namespace com.bcv.qx.shared_session.realtime.frontend;

/// <summary>
/// The performer's side of a friend request. Its steps add the request to those that the performer has sent. They are refused if the two
/// are friends, a request is open, or too many were sent.
/// </summary>
public class RequestFriendshipRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
    [
        new NegativeValidator(new FriendshipValidator().setUserid(ownerId)),
        new NegativeValidator(new InboundFriendRequestValidator().friendId(ownerId)),
        new NegativeValidator(new OutboundFriendRequestValidator().friendId(ownerId)),
        new OutboundFriendshipCountValidator(),
        new AddOutboundFriendRequestAction().setUserId(ownerId).setTime(SessionTools.getUnixtimestamp()),
    ];
}

/// <summary>
/// The performer's side of accepting a request. Its steps add the owner to the performer's friends, and remove the received request.
/// </summary>
public class ConfirmFriendRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
    [
        new InboundFriendRequestValidator().friendId(ownerId),
        new AddFriendAction().friendId(ownerId).setApprovedTime(SessionTools.getUnixtimestamp()),
        new RemoveFriendRequestAction().setUserId(ownerId),
    ];
}

/// <summary>The performer's side of rejecting a request. Its step removes the received request.</summary>
public class RejectFriendRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
        [new RemoveFriendRequestAction().setUserId(ownerId)];
}

/// <summary>The performer's side of ending a friendship. Its step removes the owner from the performer's friends.</summary>
public class RemoveFriendRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) => [new RemoveFriendAction().setUserId(ownerId)];
}

/// <summary>The performer's side of taking back a request. Its step removes the sent request.</summary>
public class CancelFriendRequestRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
        [new RemoveFriendRequestOutboundAction().setUserId(ownerId)];
}
