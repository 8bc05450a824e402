namespace Client.Core;

/// <summary>What the game's areas tell each other. A message's kind is its class.</summary>
public abstract record EventMessage;

/// <summary>A message that may be kept for those who register later.</summary>
public interface ICachable;

public abstract record CachableEventMessage : EventMessage, ICachable;

/// <summary>For the views of one displayed value. The latest of each kind is kept for each value, but none for <c>None</c>.</summary>
public abstract record ValueTypeEventMessage(PlayerValueType valueType) : CachableEventMessage;

/// <summary>Asks for the messages that set up the views of a value.</summary>
public sealed record PrepareDataToViewUpdateEventMessage(PlayerValueType valueType) : ValueTypeEventMessage(valueType);

public interface IHandler<in T> where T : EventMessage
{
    void Handle(T message);
}
