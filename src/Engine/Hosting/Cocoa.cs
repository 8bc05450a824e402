using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Asks a Mac for full screen, as the green button of the window does. The window library would leave the menu bar and the Dock in front.
/// Call it only on the main thread.
/// </summary>
static unsafe partial class Cocoa
{
    const string Library = "/usr/lib/libobjc.A.dylib";

    /// <summary>The game's window, an NSWindow; 0 on other systems.</summary>
    static nint NativeWindow => OperatingSystem.IsMacOS() ? (nint)Raylib.GetWindowHandle() : 0;

    /// <summary>True while the window fills its monitor, no matter whether the game or the green button has asked for it.</summary>
    public static bool IsFullScreen
    {
        get
        {
            const nuint FullScreenStyle = 1 << 14;
            return NativeWindow is var window and not 0 && (GetNumber(window, sel_registerName("styleMask")) & FullScreenStyle) != 0;
        }
    }

    /// <summary>Changes to full screen or back. The Mac also handles monitors that are added or removed.</summary>
    /// <returns>False on other systems.</returns>
    public static bool TryToggleFullScreen()
    {
        if (NativeWindow is not (var window and not 0)) return false;
        SendAction(window, sel_registerName("toggleFullScreen:"), sender: 0);
        return true;
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint sel_registerName(string name);

    // One function calls all methods of an object. Each kind of method needs a declaration of its own.
    [LibraryImport(Library, EntryPoint = "objc_msgSend")] private static partial nuint GetNumber(nint receiver, nint selector);
    [LibraryImport(Library, EntryPoint = "objc_msgSend")] private static partial void SendAction(nint receiver, nint selector, nint sender);
}
