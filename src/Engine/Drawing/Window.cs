namespace Engine;

/// <summary>The native window: hands raw input in, tells pauses, shows frames.</summary>
static class Window
{
    /// <summary>Throws <see cref="NoDisplayException"/> in one clear line when there is no display or driver.</summary>
    public static void Open(string title, int width, int height, bool hidden, bool antialias) => throw new NotImplementedException();

    public static bool IsOpen => throw new NotImplementedException();
    public static bool Minimised => throw new NotImplementedException();
    public static bool Focused => throw new NotImplementedException();

    /// <summary>True once the player asked to close it.</summary>
    public static bool Closing => throw new NotImplementedException();

    /// <summary>Reads the system's events into <see cref="RawInput"/> and <see cref="Display"/>.</summary>
    public static void Poll() => throw new NotImplementedException();

    /// <summary>Shows the frame and waits for the next one's time.</summary>
    public static void Present(int fps) => throw new NotImplementedException();

    public static void Close() => throw new NotImplementedException();
}

public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>Draws the scene and the widgets.</summary>
static class Renderer
{
    public static void Draw() => throw new NotImplementedException();
}
