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

    /// <summary>Changes the state, without checking whether that is allowed.</summary>
    void perform();
    /// <summary>Checks whether the step is allowed. Changes nothing.</summary>
    SessionHandlerResult validate();
    /// <summary>Says on whose state the step works. Must be called before <see cref="validate"/> and <see cref="perform"/>.</summary>
    /// <param name="user">The player whose state is checked and changed.</param>
    /// <param name="sender">The id of the player who made the call.</param>
    /// <param name="receiver">The id of the player to whom it is addressed.</param>
    void initialize(UserInfo? user, string sender, string receiver);
}

/// <summary>Runs the steps of a call on one player's state.</summary>
public interface PlayerStateInteractor
{
    /// <summary>Performs all steps without checking them.</summary>
    void apply();
    /// <summary>Sets the steps to run and the player whose state they change. Must come first.</summary>
    void initialize(List<PlayerStateInteraction> actions, UserInfo? user, string senderId, string receiverId);
    /// <summary>Remembers that the steps have been checked.</summary>
    void markValidated();
    /// <summary>Checks the steps without performing them, up to the first one that is not allowed.</summary>
    SessionHandlerResult validate();
}

/// <summary>Base class of all steps. It remembers the ids of the player who made the call and of the one to whom it is addressed.</summary>
public abstract class PlayerStateDefaultInteraction : PlayerStateInteraction
{
    /// <summary>The id of the player who made the call.</summary>
    protected string sender_id = "";
    /// <summary>The id of the player to whom the call is addressed.</summary>
    protected string receiver_id = "";

    /// <summary>
    /// Stores the ids of the player who made the call and of the one to whom it is addressed. Must be called before <see cref="validate"/>
    /// and <see cref="perform"/>.
    /// </summary>
    public virtual void initialize(UserInfo? uInfo, string sender, string receiver) => (sender_id, receiver_id) = (sender, receiver);

    /// <summary>Changes the state, without checking whether that is allowed.</summary>
    public abstract void perform();

    /// <summary>Checks whether the step is allowed. Changes nothing.</summary>
    public abstract SessionHandlerResult validate();
}
