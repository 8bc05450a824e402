namespace Engine;

/// <summary>Calls code that is not ours to trust: what it throws is logged and ends only that call.</summary>
static class SafeCall
{
    public static void Run(Action call)
    {
        try { call(); }
        catch (Exception e) { EngineLog.Exception(e); }
    }

    public static void Run<T>(Action<T> call, T value)
    {
        try { call(value); }
        catch (Exception e) { EngineLog.Exception(e); }
    }

    /// <summary>Calls every listener of an event, each by itself.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (var call in Delegate.EnumerateInvocationList(listeners)) Run(call);
    }

    public static void Raise<T>(Action<T>? listeners, T value)
    {
        foreach (var call in Delegate.EnumerateInvocationList(listeners)) Run(call, value);
    }

    public static void Raise<T1, T2>(Action<T1, T2>? listeners, T1 first, T2 second)
    {
        foreach (var call in Delegate.EnumerateInvocationList(listeners))
        {
            try { call(first, second); }
            catch (Exception e) { EngineLog.Exception(e); }
        }
    }
}
