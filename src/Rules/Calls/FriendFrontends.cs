using com.bcv.qx.shared_session.realtime.validators;
using com.bcv.sdk.core.rpc;

namespace com.bcv.qx.shared_session.realtime.frontend;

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

public class ConfirmFriendRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
    [
        new InboundFriendRequestValidator().friendId(ownerId),
        new AddFriendAction().friendId(ownerId).setApprovedTime(SessionTools.getUnixtimestamp()),
        new RemoveFriendRequestAction().setUserId(ownerId),
    ];
}

public class RejectFriendRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
        [new RemoveFriendRequestAction().setUserId(ownerId)];
}

public class RemoveFriendRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) => [new RemoveFriendAction().setUserId(ownerId)];
}

public class CancelFriendRequestRpcFrontend : RpcFrontendActionsPlaceholder
{
    public List<PlayerStateInteraction> getActions(string ownerId, string performerId) =>
        [new RemoveFriendRequestOutboundAction().setUserId(ownerId)];
}
