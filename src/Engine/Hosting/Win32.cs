using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Asks Windows where a window can be seen whole. The window library knows neither the task bar nor the title bar.</summary>
static unsafe partial class Win32
{
    /// <summary>
    /// The part of a monitor in which a window's content may lie: below its own title bar, and clear of the task bar. On other systems, the
    /// whole monitor: there the desktop moves new windows itself.
    /// </summary>
    /// <param name="monitor">In the system's coordinates, y down, as the result.</param>
    public static Rect GetContentArea(Rect monitor)
    {
        const int NearestMonitor = 2;
        const int EffectiveDpi = 0;
        const int ResizableWindowStyle = 0xCF0000;
        if (!OperatingSystem.IsWindows()) return monitor;
        // Windows describes an area by its left, upper, right and lower edge.
        var (x, y) = ((int)monitor.X, (int)monitor.Y);
        var edges = stackalloc[] { x, y, x + (int)monitor.Width, y + (int)monitor.Height };
        var handle = MonitorFromRect(edges, NearestMonitor);
        // The length of this list in bytes, the edges of the monitor, the edges of its part without the task bar, and flags.
        var info = stackalloc int[10];
        info[0] = 10 * sizeof(int);
        if (GetMonitorInfoW(handle, info) == 0 || GetDpiForMonitor(handle, EffectiveDpi, out var dpi, out _) != 0) return monitor;
        // The edges of the frame around a content without a size, at (0, 0). The title bar is above; the other sides are thin.
        var frame = stackalloc int[4];
        _ = AdjustWindowRectExForDpi(frame, ResizableWindowStyle, hasMenu: 0, extendedStyle: 0, dpi);
        var (left, top, right, bottom) = (info[5], info[6] - frame[1], info[7], info[8]);
        return new(left, top, right - left, bottom - top);
    }

    [LibraryImport("user32")] private static partial nint MonitorFromRect(int* edges, int fallback);
    [LibraryImport("user32")] private static partial int GetMonitorInfoW(nint monitor, int* info);
    [LibraryImport("shcore")] private static partial int GetDpiForMonitor(nint monitor, int kind, out uint x, out uint y);

    [LibraryImport("user32")]
    private static partial int AdjustWindowRectExForDpi(int* edges, int style, int hasMenu, int extendedStyle, uint dpi);
}
