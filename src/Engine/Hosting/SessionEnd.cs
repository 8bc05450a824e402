using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Notices that the player logs off or shuts Windows down. Windows sends no signal to a program with a window, only a message, and may end
/// the program as soon as that is answered.
/// </summary>
static unsafe partial class SessionEnd
{
    /// <summary>The message WM_ENDSESSION. Its first value is 0 if the session goes on after all.</summary>
    const uint EndSessionMessage = 0x16;

    /// <summary>The index under which Windows keeps the function that receives a window's messages.</summary>
    const int WindowProcedure = -4;

    /// <summary>The window library's function, which gets all messages after <see cref="HandleMessage"/>.</summary>
    static nint libraryProcedure;

    static Action save = static () => { };

    /// <summary>Watches the open window. Does nothing on other systems than Windows.</summary>
    /// <param name="onEnd">Called on the main thread while it reads the input. Everything must be on the disk when it returns.</param>
    public static void Watch(Action onEnd)
    {
        if (!OperatingSystem.IsWindows()) return;
        save = onEnd;
        libraryProcedure = SetWindowLongPtrW((nint)Raylib.GetWindowHandle(), WindowProcedure,
            (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&HandleMessage);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint HandleMessage(nint window, uint message, nint first, nint second)
    {
        if (message == EndSessionMessage && first != 0) SafeCall.Run(save);
        return CallWindowProcW(libraryProcedure, window, message, first, second);
    }

    [LibraryImport("user32")] private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);
}
