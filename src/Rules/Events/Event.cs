namespace com.bcv.sdk.events;

/// <summary>Called with the arguments of an event that was subscribed to.</summary>
public delegate void EventCallback(EventArgs args);

/// <summary>Called when a subscriber of this event has thrown an exception.</summary>
public delegate void EventExceptionHandler(string eventName, Exception exception);

/// <summary>One subscription. The id and the event's name are null for local events, which have one callback each.</summary>
public sealed record CbWrapper(EventCallback cb, string? id = null, string? eventName = null);

/// <summary>
/// A process-wide bus of named events. Rules report on it what they do while they do it. Subscribers are called at once, on the same
/// thread.
/// </summary>
public static class Event
{
    /// <summary>The subscriptions to each event, by the event's name; the earliest comes first.</summary>
    static readonly Dictionary<string, List<CbWrapper>> callbacks = new(StringComparer.Ordinal);
    /// <summary>Called when a subscriber throws. Without it, <see cref="fire"/> throws.</summary>
    static EventExceptionHandler? errorHandler;

    /// <summary>From now on, calls back at each event of this name, until <see cref="unsubscribe"/>.</summary>
    /// <returns>The id with which to unsubscribe.</returns>
    public static string subscribe(string name, EventCallback cb)
    {
        if (!callbacks.TryGetValue(name, out var subscribers))
            callbacks[name] = subscribers = [];
        var id = Guid.NewGuid().ToString("N");
        subscribers.Add(new CbWrapper(cb, id, name));
        return id;
    }

    /// <summary>Ends one subscription.</summary>
    /// <param name="id">The id that <see cref="subscribe"/> returned.</param>
    /// <returns>False when there is no such subscription.</returns>
    public static bool unsubscribe(string name, string id) =>
        callbacks.TryGetValue(name, out var subscribers) && subscribers.RemoveAll(c => c.id == id) > 0;

    /// <summary>
    /// Calls all subscribers, the latest first. A subscriber that unsubscribes during the event is no longer called. If one throws, the
    /// error handler is called and the others follow; without a handler, this method throws.
    /// </summary>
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

    /// <summary>Collects the arguments of an event in one object. Two with the same name cause an exception. Raises no event.</summary>
    public static EventArgs convertParams(params EventParam[] parameters)
    {
        var args = new EventArgs();
        foreach (var parameter in parameters)
            args.put(parameter);
        return args;
    }

    /// <summary>Calls one subscriber, and the error handler if it throws. Without a handler, this method throws.</summary>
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
}
