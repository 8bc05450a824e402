using System.Diagnostics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Keeps the window where the player can see it when monitors are added or removed, and remembers its position and size for the next start.
/// </summary>
static class Monitors
{
    /// <summary>When <see cref="CheckPlacement"/> last looked, as a timestamp of Stopwatch.</summary>
    static long checkTime;

    /// <summary>Position and size to which the window returns from being maximised or full screen.</summary>
    static WindowPlacement normalPlacement;

    /// <summary>Position and size a second ago, in whatever state the window was.</summary>
    static WindowPlacement lastPlacement;

    /// <summary>Position and size before <see cref="FitWindow"/> last moved the window.</summary>
    static WindowPlacement placementBeforeFit;

    /// <summary>Position and size that <see cref="FitWindow"/> last gave the window.</summary>
    static WindowPlacement placementAfterFit;

    /// <summary>The monitors to which the window was last fitted.</summary>
    static Rect[] lastAreas = [];

    /// <summary>The areas of all monitors in the system's coordinates, y down.</summary>
    static Rect[] Areas => [.. Enumerable.Range(0, Raylib.GetMonitorCount()).Select(static monitor =>
    {
        var corner = Raylib.GetMonitorPosition(monitor);
        return new Rect(corner.X, corner.Y, Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
    })];

    /// <summary>The parts of all monitors in which the window's content can be seen whole, with its title bar.</summary>
    static Rect[] ContentAreas => OperatingSystem.IsWindows() ? Array.ConvertAll(Areas, Win32.GetContentArea)
        : Array.ConvertAll(Areas, X11.GetContentArea);

    /// <summary>The window's present position and size. It does not say whether the window is maximised or full screen.</summary>
    static WindowPlacement CurrentPlacement => new((int)Raylib.GetWindowPosition().X, (int)Raylib.GetWindowPosition().Y,
        Raylib.GetScreenWidth(), Raylib.GetScreenHeight());

    /// <summary>Notes the present monitors, for which a new window needs no other place.</summary>
    public static void StartWatching() => lastAreas = Areas;

    /// <summary>Moves the window to where the player left it, but does not maximise it or fill the monitor.</summary>
    /// <returns>The placement, with the state that the window should get.</returns>
    public static WindowPlacement RestorePlacement()
    {
        normalPlacement = WindowPlacement.Load(ContentAreas);
        MoveWindowTo(normalPlacement);
        return normalPlacement;
    }

    /// <summary>Saves position, size and state of the window for the next start.</summary>
    public static void SavePlacement()
    {
        if (Window.IsNormal) normalPlacement = CurrentPlacement;
        var placement = normalPlacement;
        if (!Window.IsNormal && !Window.IsMinimised && ContentAreas is { Length: > 0 } areas)
            placement = placement.MoveTo(areas[Raylib.GetCurrentMonitor()]);
        // On a Mac, a window in full screen counts as maximised, too.
        (placement with { Full = Window.IsFullScreen, Maximised = Raylib.IsWindowMaximized() && !Cocoa.IsFullScreen }).Save();
    }

    /// <summary>
    /// Once a second: notes where the window is. If monitors were added or removed, the window moves to where it can be seen.
    /// </summary>
    public static void CheckPlacement()
    {
        if (Stopwatch.GetElapsedTime(checkTime).TotalSeconds < 1) return;
        checkTime = Stopwatch.GetTimestamp();
        var (placement, areas) = (CurrentPlacement, Areas);
        // A window that is just being maximised has its new size before its new state, so only a position that has lasted a second counts.
        if (placement == lastPlacement && Window.IsNormal) normalPlacement = placement;
        lastPlacement = placement;
        // A monitor without a size is just being turned off or on.
        if (areas.Length == 0 || areas.Any(static area => area.Width == 0)) return;
        if (areas.SequenceEqual(lastAreas) || Window.IsFullScreenByDesktop) return;
        // The system brings a maximised window along, but it would return to where a monitor was: look again when it does.
        if (Raylib.IsWindowMaximized() && areas.Any(placement.IsCenterOn)) return;
        lastAreas = areas;
        FitWindow();
    }

    /// <summary>After a change of monitors: fills the new monitor, or moves the window to where all of it can be seen.</summary>
    static void FitWindow()
    {
        var borderless = Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        var areas = ContentAreas;
        // When the old monitor is back, so is the window, unless the player has moved it meanwhile.
        if (Window.IsNormal && CurrentPlacement == placementAfterFit && areas.Any(placementBeforeFit.IsInside))
            MoveWindowTo(placementBeforeFit);
        if (!borderless && areas.Any(CurrentPlacement.IsInside)) return;
        if (borderless) Window.ToggleBorderless();
        var maximised = Raylib.IsWindowMaximized();
        if (maximised) Raylib.RestoreWindow();
        placementBeforeFit = normalPlacement with { Maximised = false, Full = false };
        normalPlacement = placementAfterFit = placementBeforeFit.FitTo(areas) with { Maximised = false };
        MoveWindowTo(normalPlacement);
        if (maximised) Raylib.MaximizeWindow();
        if (borderless) Window.ToggleBorderless();
    }

    /// <summary>Gives the window the position and size of a placement, but not its state.</summary>
    static void MoveWindowTo(WindowPlacement placement)
    {
        Raylib.SetWindowSize(placement.Width, placement.Height);
        Raylib.SetWindowPosition(placement.X, placement.Y);
    }
}
