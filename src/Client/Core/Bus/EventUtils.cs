using com.bcv.sdk.events;

namespace Client.Core;

/// <summary>Sends messages: at once, on the main thread, before the call returns.</summary>
public static class EventUtils
{
    static readonly MessageCache cache = new();

    static EventUtils()
    {
        EventRegistrator.I.Registered += cache.Replay;
        Host.Starting += Reset;
    }

    public static void Send(EventMessage message) => EventRegistrator.I.Send(message.GetType(), message);
    public static void Send<T>() where T : EventMessage, new() => Send(new T());

    /// <summary>Only the first one that is registered gets it.</summary>
    public static void SendFirst(EventMessage message) => EventRegistrator.I.SendFirst(message.GetType(), message);

    /// <summary>Also kept for those who register later.</summary>
    public static void SendCachable<T>(T message) where T : EventMessage, ICachable
    {
        cache.Store(message.GetType(), message);
        Send(message);
    }

    /// <summary>For messages that show the model, kept like all cachable ones.</summary>
    public static void SendModelUpdate<T>(T message) where T : EventMessage, ICachable => SendCachable(message);

    public static void SendUpdateView(PlayerValueType valueType) => SendModelUpdate(new PrepareDataToViewUpdateEventMessage(valueType));

    /// <summary>Forgets what was kept; whoever is registered stays.</summary>
    public static void UnloadAgregators() => cache.Clear();

    internal static void Reset()
    {
        cache.Clear();
        EventRegistrator.I.Clear();
        Event.clear();
    }
}
