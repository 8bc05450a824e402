using System.Text.Json.Serialization;
using com.bcv.qx.shared_session.realtime;
using com.bcv.qx.shared_session.realtime.frontend;
using com.bcv.qx.shared_session.realtime.validators;
using com.bcv.sdk.core.session;

namespace com.bcv.sdk.core.rpc;

/// <summary>One step of a call: it is told whose state it works on, asked whether it may, and then does it.
/// The kinds below are the only ones that a text can name.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "_t")]
[JsonDerivedType(typeof(AddFriendAction), Realtime + nameof(AddFriendAction))]
[JsonDerivedType(typeof(AddFriendRequestAction), Realtime + nameof(AddFriendRequestAction))]
[JsonDerivedType(typeof(AddOutboundFriendRequestAction), Realtime + nameof(AddOutboundFriendRequestAction))]
[JsonDerivedType(typeof(RemoveAllFriendRequestsAction), Realtime + nameof(RemoveAllFriendRequestsAction))]
[JsonDerivedType(typeof(RemoveFriendAction), Realtime + nameof(RemoveFriendAction))]
[JsonDerivedType(typeof(RemoveFriendRequestAction), Realtime + nameof(RemoveFriendRequestAction))]
[JsonDerivedType(typeof(RemoveFriendRequestOutboundAction), Realtime + nameof(RemoveFriendRequestOutboundAction))]
[JsonDerivedType(typeof(RemoveItemFromBarnAction), Realtime + nameof(RemoveItemFromBarnAction))]
[JsonDerivedType(typeof(HelpPutItemIntoBoxAction), Realtime + nameof(HelpPutItemIntoBoxAction))]
[JsonDerivedType(typeof(AddExperienceAction), Realtime + "frontend." + nameof(AddExperienceAction))]
[JsonDerivedType(typeof(FriendshipValidator), Realtime + "validators." + nameof(FriendshipValidator))]
[JsonDerivedType(typeof(InboundFriendRequestValidator), Realtime + "validators." + nameof(InboundFriendRequestValidator))]
[JsonDerivedType(typeof(OutboundFriendRequestValidator), Realtime + "validators." + nameof(OutboundFriendRequestValidator))]
[JsonDerivedType(typeof(OutboundFriendshipCountValidator), Realtime + "validators." + nameof(OutboundFriendshipCountValidator))]
[JsonDerivedType(typeof(NegativeValidator), Realtime + "validators." + nameof(NegativeValidator))]
public interface PlayerStateInteraction
{
    private const string Realtime = "com.bcv.qx.shared_session.realtime.";

    void perform();
    SessionHandlerResult validate();
    void initialize(UserInfo? user, string sender, string receiver);
}

/// <summary>Runs the steps of a call on one player's state.</summary>
public interface PlayerStateInteractor
{
    void apply();
    void initialize(List<PlayerStateInteraction> actions, UserInfo? user, string senderId, string receiverId);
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
