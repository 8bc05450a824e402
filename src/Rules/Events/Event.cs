namespace com.bcv.sdk.events;

public delegate void EventCallback(EventArgs args);

public delegate void EventExceptionHandler(string eventName, Exception exception);

/// <summary>One subscription.</summary>
public sealed record CbWrapper(EventCallback cb, string? id = null, string? eventName = null);

/// <summary>A process-wide bus of named events. Rules report on it what they do while they do it.</summary>
public static class Event
{
    static readonly Dictionary<string, List<CbWrapper>> callbacks = new(StringComparer.Ordinal);
    static EventExceptionHandler? errorHandler;

    /// <returns>The id with which to unsubscribe.</returns>
    public static string subscribe(string name, EventCallback cb)
    {
        if (!callbacks.TryGetValue(name, out var subscribers))
            callbacks[name] = subscribers = [];
        var id = Guid.NewGuid().ToString("N");
        subscribers.Add(new CbWrapper(cb, id, name));
        return id;
    }

    public static bool unsubscribe(string name, string id) =>
        callbacks.TryGetValue(name, out var subscribers) && subscribers.FindIndex(c => c.id == id) is var index and >= 0
            && RemoveAt(subscribers, index);

    /// <summary>Calls all subscribers, the latest first. A subscriber that unsubscribes during the event is no longer called.</summary>
    public static void fire(string name, params EventParam[] parameters)
    {
        if (!callbacks.TryGetValue(name, out var subscribers))
            return;
        var args = convertParams(parameters);
        foreach (var subscriber in Enumerable.Reverse([.. subscribers]))
            if (subscribers.Contains(subscriber))
                CallSubscriber(name, subscriber, args);
    }

    /// <summary>Removes all subscriptions.</summary>
    public static void clear() => callbacks.Clear();

    /// <summary>Sets what happens when a subscriber throws. Without a handler, <see cref="fire"/> throws.</summary>
    public static void setErrorHandler(EventExceptionHandler? handler) => errorHandler = handler;

    public static EventArgs convertParams(params EventParam[] parameters)
    {
        var args = new EventArgs();
        foreach (var parameter in parameters)
            args.put(parameter);
        return args;
    }

    static void CallSubscriber(string name, CbWrapper subscriber, EventArgs args)
    {
        try
        {
            subscriber.cb(args);
        }
        catch (Exception exception)
        {
            if (errorHandler == null)
                throw new InvalidOperationException("error handling event callback", exception);
            errorHandler(name, exception);
        }
    }

    static bool RemoveAt(List<CbWrapper> subscribers, int index)
    {
        subscribers.RemoveAt(index);
        return true;
    }
}
