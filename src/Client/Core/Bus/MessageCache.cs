namespace Client.Core;

/// <summary>Keeps the latest message of each kind, and of each displayed value, for handlers that register later.</summary>
sealed class MessageCache
{
    /// <summary>The latest messages about each displayed value, by their class.</summary>
    readonly OrderedDictionary<PlayerValueType, Dictionary<Type, EventMessage>> byValue = [];

    /// <summary>The latest messages that are not about a displayed value, by their class.</summary>
    readonly Dictionary<Type, EventMessage> byKind = [];

    /// <summary>Keeps a message in place of the last one of its kind and displayed value. Does not send it.</summary>
    public void Store(Type type, EventMessage message)
    {
        if (message is not ValueTypeEventMessage { valueType: var value })
        {
            byKind[type] = message;
            return;
        }
        if (value == PlayerValueType.None) return;
        if (!byValue.TryGetValue(value, out var latest)) byValue.Add(value, latest = []);
        latest[type] = message;
    }

    /// <summary>Calls a new handler with all kept messages of a kind.</summary>
    public void Replay(Type type, Action<EventMessage> call)
    {
        if (byKind.TryGetValue(type, out var cached)) call(cached);
        if (!type.IsSubclassOf(typeof(ValueTypeEventMessage))) return;
        foreach (var latest in byValue.Values.ToArray())
            if (latest.TryGetValue(type, out var message)) call(message);
    }

    /// <summary>Forgets all kept messages.</summary>
    public void Clear()
    {
        byKind.Clear();
        byValue.Clear();
    }
}
