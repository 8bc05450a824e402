namespace Client.Core;

/// <summary>Knows the handlers of each message. A handler gets messages of exactly its class, in the order of registration.</summary>
public sealed class EventRegistrator
{
    /// <summary>A registered handler, and the call that passes a message to it.</summary>
    readonly record struct Entry(object Handler, Action<EventMessage> Call);

    /// <summary>The handlers by the class of their messages, in the order of registration.</summary>
    readonly Dictionary<Type, List<Entry>> handlers = [];

    /// <summary>The only instance.</summary>
    public static EventRegistrator I { get; } = new();

    /// <summary>The number of all registered handlers.</summary>
    internal int Count => handlers.Values.Sum(entries => entries.Count);

    /// <summary>
    /// Raised after every registration, also a repeated one, with the class of the messages and an action that passes a message to the new
    /// handler.
    /// </summary>
    internal event Action<Type, Action<EventMessage>>? Registered;

    /// <summary>
    /// Registers a handler, which at once gets the kept messages of its class. A handler that is already registered is not added again, but
    /// gets them again.
    /// </summary>
    public void AddHandler<T>(IHandler<T> handler) where T : EventMessage
    {
        if (!handlers.TryGetValue(typeof(T), out var entries)) handlers[typeof(T)] = entries = [];
        Action<EventMessage> call = message => handler.Handle((T)message);
        if (!entries.Exists(entry => entry.Handler.Equals(handler))) entries.Add(new(handler, call));
        Registered?.Invoke(typeof(T), call);
    }

    /// <summary>Removes a handler. Does nothing if it is not registered.</summary>
    public void RemoveHandler<T>(IHandler<T> handler) where T : EventMessage
    {
        if (handlers.TryGetValue(typeof(T), out var entries)
            && entries.FindIndex(entry => entry.Handler.Equals(handler)) is >= 0 and var index)
            entries.RemoveAt(index);
    }

    /// <summary>Calls all handlers that are registered now. Handlers that are added or removed meanwhile make no difference.</summary>
    internal void Send(Type type, EventMessage message)
    {
        if (!handlers.TryGetValue(type, out var entries)) return;
        foreach (var entry in entries.ToArray()) entry.Call(message);
    }

    /// <summary>Calls only the handler that registered first, if there is one.</summary>
    internal void SendFirst(Type type, EventMessage message)
    {
        if (handlers.TryGetValue(type, out var entries) && entries.Count > 0) entries[0].Call(message);
    }

    /// <summary>Removes all handlers. They are not told.</summary>
    internal void Clear() => handlers.Clear();
}
