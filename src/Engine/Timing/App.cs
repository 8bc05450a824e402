namespace Engine;

/// <summary>The running program: what the system tells it, and work handed over by other threads.</summary>
public static class App
{
    public static int TargetFps { get; set; } = 60;
    public static string Version => throw new NotImplementedException();

    public static event Action<bool>? Paused, Focused;
    public static event Action? Quitting;

    /// <summary>Runs the action on the main thread at the start of its next frame. Any thread may call it.</summary>
    public static void Post(Action action) => throw new NotImplementedException();
}
