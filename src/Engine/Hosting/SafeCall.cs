namespace Engine;

/// <summary>Runs code that may fail: an exception is logged and ends only that call.</summary>
static class SafeCall
{
    public static void Run(Action action)
    {
        try { action(); }
        catch (Exception e) { EngineLog.WriteException(e); }
    }

    public static void Run<T>(Action<T> action, T value)
    {
        try { action(value); }
        catch (Exception e) { EngineLog.WriteException(e); }
    }

    /// <summary>Calls every listener of an event. If one of them fails, the others are still called.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (var action in Delegate.EnumerateInvocationList(listeners)) Run(action);
    }

    /// <summary>Calls every listener of an event with a value. If one of them fails, the others are still called.</summary>
    public static void Raise<T>(Action<T>? listeners, T value)
    {
        foreach (var action in Delegate.EnumerateInvocationList(listeners)) Run(action, value);
    }

    /// <summary>Calls every listener of an event with two values. If one of them fails, the others are still called.</summary>
    public static void Raise<T1, T2>(Action<T1, T2>? listeners, T1 first, T2 second)
    {
        foreach (var action in Delegate.EnumerateInvocationList(listeners))
        {
            try { action(first, second); }
            catch (Exception e) { EngineLog.WriteException(e); }
        }
    }
}
