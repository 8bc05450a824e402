namespace Engine;

/// <summary>What a computer lacks when no window can be opened.</summary>
public enum MissingFeature
{
    /// <summary>A graphics driver with OpenGL 3.3.</summary>
    OpenGL,

    /// <summary>The part of a Wayland desktop that shows the windows of programs for X11.</summary>
    Xwayland,
}

/// <summary>Ends the program with an explanation when no window can be opened.</summary>
static class WindowFailure
{
    const int ExitCode = 3;

    /// <summary>Errors of the window library: no X11 display, or no library for X11. Both happen on Wayland desktops.</summary>
    static readonly string[] displayErrors = ["Error: 65550", "Failed to load Xlib"];

    /// <summary>
    /// Errors of the window library: no OpenGL, OpenGL too old, no suitable pixel format, or Windows refuses one of the steps to OpenGL.
    /// </summary>
    static readonly string[] driverErrors = ["Error: 65542", "Error: 65543", "Error: 65545", "Error: 65544 Description: WGL: "];

    /// <summary>An error that Windows also reports when all is well.</summary>
    const string HarmlessError = "WGL: Failed to clear current context";

    /// <summary>
    /// Tells the player why no window can be opened, and ends the program. The library crashes right afterwards, so this is the last
    /// chance. Does nothing for errors that are not fatal.
    /// </summary>
    /// <param name="error">The window library's message.</param>
    public static void ExitIfFatal(string error, HostOptions options)
    {
        var hasNoDisplay = displayErrors.Any(error.Contains);
        if (!hasNoDisplay && !driverErrors.Any(error.Contains) || error.Contains(HarmlessError)) return;
        var isWayland = !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));
        var description = error[(error.LastIndexOf("Description: ") + 13)..].TrimEnd('.', ' ');
        var text = hasNoDisplay && isWayland ? "Xwayland is missing. On a Wayland desktop, the game needs it."
            : $"A display and a graphics driver with OpenGL 3.3 are needed. {description}.";
        Console.Error.WriteLine(text);
        EngineLog.ErrorFile?.Write(text);
        if (options.DescribeMissingFeature is { } describe && (isWayland || !hasNoDisplay))
        {
            var missing = hasNoDisplay ? MissingFeature.Xwayland : MissingFeature.OpenGL;
            SafeCall.Run(() => SystemMessage.Show(options.WindowTitle!, describe(missing) ?? text));
        }
        Environment.Exit(ExitCode);
    }
}
