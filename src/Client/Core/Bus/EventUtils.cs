using com.bcv.sdk.events;

namespace Client.Core;

/// <summary>Sends messages. All handlers have run on the main thread when a call returns.</summary>
public static class EventUtils
{
    /// <summary>The messages that are kept for handlers that register later.</summary>
    static readonly MessageCache cache = new();

    static EventUtils()
    {
        EventRegistrator.I.Registered += cache.Replay;
        Host.Starting += Reset;
    }

    /// <summary>Calls all handlers of the message. It is not kept for later ones.</summary>
    public static void Send(EventMessage message) => EventRegistrator.I.Send(message.GetType(), message);

    /// <summary>Sends a new message without any content.</summary>
    public static void Send<T>() where T : EventMessage, new() => Send(new T());

    /// <summary>Sends a message only to the handler that registered first. It is not kept for later ones.</summary>
    public static void SendFirst(EventMessage message) => EventRegistrator.I.SendFirst(message.GetType(), message);

    /// <summary>Sends a message, and keeps it in place of the last one of its kind for handlers that register later.</summary>
    public static void SendCachable<T>(T message) where T : EventMessage, ICachable
    {
        cache.Store(message.GetType(), message);
        Send(message);
    }

    /// <summary>The same as <see cref="SendCachable"/>, for messages that show the state of the model.</summary>
    public static void SendModelUpdate<T>(T message) where T : EventMessage, ICachable => SendCachable(message);

    /// <summary>
    /// Asks for the messages that set up the views of a value, as after a change of the save. These are sent before the call returns.
    /// </summary>
    public static void SendUpdateView(PlayerValueType valueType) => SendModelUpdate(new PrepareDataToViewUpdateEventMessage(valueType));

    /// <summary>Forgets all kept messages. Handlers stay registered.</summary>
    public static void ClearCachedMessages() => cache.Clear();

    /// <summary>Called when the game starts: removes all handlers and all kept messages.</summary>
    internal static void Reset()
    {
        cache.Clear();
        EventRegistrator.I.Clear();
        Event.clear();
    }
}
