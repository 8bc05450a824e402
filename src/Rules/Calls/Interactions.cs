using System.Text.Json.Serialization;
using com.bcv.qx.shared_session.realtime;
using com.bcv.qx.shared_session.realtime.frontend;
using com.bcv.qx.shared_session.realtime.validators;
using com.bcv.sdk.core.session;

namespace com.bcv.sdk.core.rpc;

/// <summary>
/// One step of a call: <c>initialize</c> says on whose state it works, <c>validate</c> checks whether it is allowed, and <c>perform</c>
/// changes the state. JSON can name only the classes listed here.
/// </summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "_t")]
[JsonDerivedType(typeof(AddFriendAction), RealtimeNamespace + nameof(AddFriendAction))]
[JsonDerivedType(typeof(AddFriendRequestAction), RealtimeNamespace + nameof(AddFriendRequestAction))]
[JsonDerivedType(typeof(AddOutboundFriendRequestAction), RealtimeNamespace + nameof(AddOutboundFriendRequestAction))]
[JsonDerivedType(typeof(RemoveAllFriendRequestsAction), RealtimeNamespace + nameof(RemoveAllFriendRequestsAction))]
[JsonDerivedType(typeof(RemoveFriendAction), RealtimeNamespace + nameof(RemoveFriendAction))]
[JsonDerivedType(typeof(RemoveFriendRequestAction), RealtimeNamespace + nameof(RemoveFriendRequestAction))]
[JsonDerivedType(typeof(RemoveFriendRequestOutboundAction), RealtimeNamespace + nameof(RemoveFriendRequestOutboundAction))]
[JsonDerivedType(typeof(RemoveItemFromBarnAction), RealtimeNamespace + nameof(RemoveItemFromBarnAction))]
[JsonDerivedType(typeof(HelpPutItemIntoBoxAction), RealtimeNamespace + nameof(HelpPutItemIntoBoxAction))]
[JsonDerivedType(typeof(AddExperienceAction), RealtimeNamespace + "frontend." + nameof(AddExperienceAction))]
[JsonDerivedType(typeof(FriendshipValidator), RealtimeNamespace + "validators." + nameof(FriendshipValidator))]
[JsonDerivedType(typeof(InboundFriendRequestValidator), RealtimeNamespace + "validators." + nameof(InboundFriendRequestValidator))]
[JsonDerivedType(typeof(OutboundFriendRequestValidator), RealtimeNamespace + "validators." + nameof(OutboundFriendRequestValidator))]
[JsonDerivedType(typeof(OutboundFriendshipCountValidator), RealtimeNamespace + "validators." + nameof(OutboundFriendshipCountValidator))]
[JsonDerivedType(typeof(NegativeValidator), RealtimeNamespace + "validators." + nameof(NegativeValidator))]
public interface PlayerStateInteraction
{
    private const string RealtimeNamespace = "com.bcv.qx.shared_session.realtime.";

    void perform();
    SessionHandlerResult validate();
    void initialize(UserInfo? user, string sender, string receiver);
}

/// <summary>Runs the steps of a call on one player's state.</summary>
public interface PlayerStateInteractor
{
    /// <summary>Performs all steps without checking them.</summary>
    void apply();
    void initialize(List<PlayerStateInteraction> actions, UserInfo? user, string senderId, string receiverId);
    /// <summary>Remembers that the steps have been checked.</summary>
    void markValidated();
    SessionHandlerResult validate();
}

public abstract class PlayerStateDefaultInteraction : PlayerStateInteraction
{
    protected string sender_id = "", receiver_id = "";

    public virtual void initialize(UserInfo? uInfo, string sender, string receiver) => (sender_id, receiver_id) = (sender, receiver);
    public abstract void perform();
    public abstract SessionHandlerResult validate();
}
