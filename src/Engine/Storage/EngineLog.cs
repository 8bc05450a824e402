namespace Engine;

public enum LogKind { Error, Assert, Warning, Log, Exception }

/// <summary>The log of everything. Listeners get the text, then the stack.</summary>
public static class EngineLog
{
    /// <summary>On the main thread, in order.</summary>
    public static event Action<string, string, LogKind>? Line;

    /// <summary>At once, on the thread that writes.</summary>
    public static event Action<string, string, LogKind>? LineAnyThread;

    public static bool ExceptionsOnly { get; set; }
    public static void Write(LogKind kind, string text, object? about = null) => throw new NotImplementedException();
    public static void Format(LogKind kind, string format, params object[] args) => throw new NotImplementedException();
    public static void Exception(Exception exception) => throw new NotImplementedException();
}
