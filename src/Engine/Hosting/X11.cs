using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Talks to a Linux desktop about what the window library cannot do: full screen through the window manager, the space beside its panels,
/// and the letters on the player's keyboard. Without a connection, as on other systems, every method does nothing and returns false, 0 or
/// the whole monitor.
/// </summary>
static unsafe partial class X11
{
    const string Library = "libX11.so.6";

    /// <summary>The connection to the desktop; 0 when there is none.</summary>
    static nint display;

    /// <summary>The id of the game's window; 0 where the window manager does not offer full screen.</summary>
    static nuint window;

    /// <summary>True while the window manager shows the window without a frame and over its panels.</summary>
    public static bool IsFullScreen => window != 0 && GetProperty(window, "_NET_WM_STATE").Contains(GetAtom("_NET_WM_STATE_FULLSCREEN"));

    /// <summary>True if the window manager can maximise windows.</summary>
    public static bool CanMaximise => window != 0 && IsSupported("_NET_WM_STATE_MAXIMIZED_VERT");

    /// <summary>Connects to the desktop, and looks for the game's window. That may still be hidden.</summary>
    public static void Connect()
    {
        if (!OperatingSystem.IsLinux() || (display = XOpenDisplay(0)) == 0) return;
        var root = XDefaultRootWindow(display);
        if (!IsSupported("_NET_WM_STATE_FULLSCREEN")) return;
        // Another program's window may close meanwhile. Without a handler, that error would end the game.
        var previous = XSetErrorHandler(&IgnoreError);
        window = FindWindow(root);
        XSetErrorHandler(previous);
    }

    public static void Disconnect()
    {
        if (display != 0) _ = XCloseDisplay(display);
        (display, window) = (0, 0);
    }

    /// <summary>Asks the window manager to change to full screen or back. It also handles monitors that are added or removed.</summary>
    /// <returns>False where no window manager can do it.</returns>
    public static bool TryToggleFullScreen()
    {
        const int Toggle = 2;
        const int FromApplication = 1;
        if (window == 0) return false;
        AskWindowManager("_NET_WM_STATE", Toggle, (nint)GetAtom("_NET_WM_STATE_FULLSCREEN"), 0, FromApplication);
        return true;
    }

    /// <summary>
    /// The part of a monitor in which the window's content may lie: below its own title bar, and clear of the desktop's panels. With
    /// several monitors, the desktop only describes all of them together: then the whole monitor, as without a window manager.
    /// </summary>
    /// <param name="monitor">In the system's coordinates, y down, as the result.</param>
    public static Rect GetContentArea(Rect monitor)
    {
        if (window == 0) return monitor;
        var root = XDefaultRootWindow(display);
        var isOnlyMonitor = GetProperty(root, "_NET_DESKTOP_GEOMETRY") is [var totalWidth, var totalHeight]
            && (totalWidth, totalHeight) == ((nuint)monitor.Width, (nuint)monitor.Height);
        var desktop = GetProperty(root, "_NET_CURRENT_DESKTOP") is [var index] ? (int)index : 0;
        // Each desktop has four numbers in this list.
        if (!isOnlyMonitor || GetProperty(root, "_NET_WORKAREA").Skip(4 * desktop).Take(4).ToArray()
            is not [var x, var y, var width, var height]) return monitor;
        var (left, right, top, bottom) = GetFrame();
        return new(x + left, y + top, width - left - right, height - top - bottom);
    }

    /// <summary>The widths of the frame that the window manager puts around the window, in pixels. The title bar is above.</summary>
    static (nuint Left, nuint Right, nuint Top, nuint Bottom) GetFrame()
    {
        const string FrameProperty = "_NET_FRAME_EXTENTS";
        const string FrameRequest = "_NET_REQUEST_FRAME_EXTENTS";
        const int TimeoutMilliseconds = 200;
        // A window that has not been shown yet has no frame. The window manager then tells on request how wide it will be.
        if (GetProperty(window, FrameProperty).Length == 0 && IsSupported(FrameRequest))
        {
            AskWindowManager(FrameRequest);
            SpinWait.SpinUntil(() => GetProperty(window, FrameProperty).Length > 0, TimeoutMilliseconds);
        }
        return GetProperty(window, FrameProperty) is [var left, var right, var top, var bottom] ? (left, right, top, bottom) : default;
    }

    /// <summary>Sends a message about the game's window to the window manager.</summary>
    static void AskWindowManager(string message, params ReadOnlySpan<nint> values)
    {
        const int ClientMessage = 33;
        const int NumberFormat = 32;
        const int ToWindowManager = 1 << 19 | 1 << 20;
        // The fields of an event, each as long as a pointer: type, serial, sent, display, window, message, format and five values.
        var fields = stackalloc nint[24];
        (fields[0], fields[4], fields[5], fields[6]) = (ClientMessage, (nint)window, (nint)GetAtom(message), NumberFormat);
        values.CopyTo(new(fields + 7, 5));
        _ = XSendEvent(display, XDefaultRootWindow(display), 0, ToWindowManager, fields);
        _ = XSync(display, 0);
    }

    /// <summary>True if the window manager knows a message or a state.</summary>
    static bool IsSupported(string name) => GetProperty(XDefaultRootWindow(display), "_NET_SUPPORTED").Contains(GetAtom(name));

    /// <summary>The character that a key types without Shift in the present layout; 0 where that is no Latin letter or sign.</summary>
    /// <param name="keyCode">The key's number in X11: its scan code plus 8.</param>
    public static int GetCharacter(int keyCode)
    {
        const int MainKeyboard = 0x100;
        const int LastLatinCharacter = 255;
        if (display == 0) return 0;
        _ = XSync(display, 1); // learns of a new keyboard layout, and discards all other events
        var state = stackalloc byte[64];
        _ = XkbGetState(display, MainKeyboard, state);
        var symbol = XkbKeycodeToKeysym(display, (byte)keyCode, group: state[0], 0);
        return symbol <= LastLatinCharacter ? (int)symbol : 0;
    }

    /// <summary>
    /// Finds the window of this process below another one, or 0. Window managers put it into a frame of theirs. Their list of windows would
    /// not help: some have none, others add a window only after its first picture.
    /// </summary>
    static nuint FindWindow(nuint parent)
    {
        if (XQueryTree(display, parent, out _, out _, out var list, out var count) == 0 || list == null) return 0;
        nuint[] children = [.. new ReadOnlySpan<nuint>(list, (int)count)];
        _ = XFree(list);
        var found = children.LastOrDefault(IsOurs);
        return found != 0 ? found : children.Select(FindWindow).FirstOrDefault(child => child != 0);

        static bool IsOurs(nuint window) =>
            GetProperty(window, "_NET_WM_PID") is [var processId] && (int)processId == Environment.ProcessId;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static int IgnoreError(nint display, nint error) => 0;

    /// <summary>Reads a property that consists of numbers; empty where the window lacks it.</summary>
    static nuint[] GetProperty(nuint window, string name)
    {
        const int MaxLength = 1024;
        const int Success = 0;
        const int NumberFormat = 32;
        if (XGetWindowProperty(display, window, GetAtom(name), 0, MaxLength, 0, 0, out _, out var format, out var count, out _,
            out var data) != Success || data == null) return [];
        nuint[] values = format == NumberFormat ? [.. new ReadOnlySpan<nuint>(data, (int)count)] : [];
        _ = XFree(data);
        return values;
    }

    /// <summary>The number that stands for a name in X11.</summary>
    static nuint GetAtom(string name) => XInternAtom(display, name, 0);

    [LibraryImport(Library)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(Library)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(Library)] private static partial nuint XDefaultRootWindow(nint display);
    [LibraryImport(Library)] private static partial int XSync(nint display, int discard);
    [LibraryImport(Library)] private static partial int XFree(void* data);
    [LibraryImport(Library)] private static partial int XSendEvent(nint display, nuint window, int propagate, nint mask, nint* message);
    [LibraryImport(Library)] private static partial int XkbGetState(nint display, uint device, byte* state);
    [LibraryImport(Library)] private static partial nuint XkbKeycodeToKeysym(nint display, byte keyCode, int group, int level);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport(Library)]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, int> XSetErrorHandler(
        delegate* unmanaged[Cdecl]<nint, nint, int> handler);

    [LibraryImport(Library)]
    private static partial int XQueryTree(nint display, nuint window, out nuint root, out nuint parent, out nuint* children,
        out uint count);

    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(nint display, nuint window, nuint property, nint offset, nint length, int delete,
        nuint type, out nuint foundType, out int format, out nuint count, out nuint bytesLeft, out nuint* data);
}
