using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Talks to a Linux desktop about what the window library cannot do: full screen through the window manager, and the letters on the
/// player's keyboard. Without a connection, as on other systems, every method does nothing and returns false or 0.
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

    /// <summary>Connects to the desktop, and looks for the game's window. Call it right after the window has been shown.</summary>
    public static void Connect()
    {
        if (!OperatingSystem.IsLinux() || (display = XOpenDisplay(0)) == 0) return;
        var root = XDefaultRootWindow(display);
        if (!GetProperty(root, "_NET_SUPPORTED").Contains(GetAtom("_NET_WM_STATE_FULLSCREEN"))) return;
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
        const int ClientMessage = 33;
        const int NumberFormat = 32;
        const int Toggle = 2;
        const int FromApplication = 1;
        const int ToWindowManager = 1 << 19 | 1 << 20;
        if (window == 0) return false;
        // The fields of an event, each as long as a pointer: type, serial, sent, display, window, message, format and five values.
        var message = stackalloc nint[24];
        (message[0], message[4], message[5], message[6]) = (ClientMessage, (nint)window, (nint)GetAtom("_NET_WM_STATE"), NumberFormat);
        (message[7], message[8], message[10]) = (Toggle, (nint)GetAtom("_NET_WM_STATE_FULLSCREEN"), FromApplication);
        _ = XSendEvent(display, XDefaultRootWindow(display), 0, ToWindowManager, message);
        _ = XSync(display, 0);
        return true;
    }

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
