namespace Client.Core;

/// <summary>A message between parts of the client. Its class says what kind of message it is.</summary>
public abstract record EventMessage;

/// <summary>A message that may be kept for handlers that register later.</summary>
public interface ICachable;

/// <summary>A message whose latest instance may be kept for handlers that register later.</summary>
public abstract record CachableEventMessage : EventMessage, ICachable;

/// <summary>For the views of one displayed value. The latest message of each kind is kept for each value, except for <c>None</c>.</summary>
public abstract record ValueTypeEventMessage(PlayerValueType valueType) : CachableEventMessage;

/// <summary>Asks for the messages that set up the views of a value.</summary>
public sealed record PrepareDataToViewUpdateEventMessage(PlayerValueType valueType) : ValueTypeEventMessage(valueType);

/// <summary>Gets messages of one class, after it was registered with <see cref="EventRegistrator"/>.</summary>
public interface IHandler<in T> where T : EventMessage
{
    /// <summary>Called on the main thread for each message, before the sender goes on.</summary>
    void Handle(T message);
}
