using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Messages of Windows that the window library loses: that the player logs off or shuts Windows down, moves or resizes the window, or
/// turns the wheel several times between two polls.
/// </summary>
static unsafe partial class WindowMessages
{
    /// <summary>The message WM_ENDSESSION. Its first value is 0 if the session goes on after all.</summary>
    const uint EndSessionMessage = 0x16;

    const uint TimerMessage = 0x113;
    const uint BeginMoveMessage = 0x231;
    const uint EndMoveMessage = 0x232;

    const uint WheelMessage = 0x20A;
    const uint SidewaysWheelMessage = 0x20E;

    /// <summary>The number of the timer that runs while the player drags the window or its edge.</summary>
    const nint MoveTimer = 0x7A11;

    /// <summary>The index under which Windows keeps the function that receives a window's messages.</summary>
    const int WindowProcedure = -4;

    /// <summary>The window library's function, which gets all messages after <see cref="HandleMessage"/>.</summary>
    static nint libraryProcedure;

    static Action save = static () => { };
    static Action drawFrame = static () => { };

    /// <summary>Watches the open window. Does nothing on other systems than Windows. Both actions run while the input is read.</summary>
    /// <param name="onEnd">
    /// Called when the session ends. Windows may end the program as soon as it returns, so everything must be on the disk then.
    /// </param>
    /// <param name="onMove">Called for each frame while the player drags the window: reading the input only returns after that.</param>
    public static void Watch(Action onEnd, Action onMove)
    {
        if (!OperatingSystem.IsWindows()) return;
        (save, drawFrame) = (onEnd, onMove);
        libraryProcedure = SetWindowLongPtrW((nint)Raylib.GetWindowHandle(), WindowProcedure,
            (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&HandleMessage);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint HandleMessage(nint window, uint message, nint first, nint second)
    {
        const uint FrameMilliseconds = 16;
        if (message == EndSessionMessage && first != 0) SafeCall.Run(save);
        if (message == BeginMoveMessage) SetTimer(window, MoveTimer, FrameMilliseconds, 0);
        if (message == EndMoveMessage) _ = KillTimer(window, MoveTimer);
        if (message == TimerMessage && first == MoveTimer) SafeCall.Run(drawFrame);
        if (message is not (WheelMessage or SidewaysWheelMessage))
            return CallWindowProcW(libraryProcedure, window, message, first, second);
        // A touchpad sends fractions of a notch. Sideways, Windows counts to the right.
        const float UnitsPerNotch = 120;
        var notches = (short)(first >> 16) / UnitsPerNotch;
        if (message == WheelMessage) RawInput.QueueWheel(notches);
        else RawInput.QueueWheel(0, sideways: -notches);
        return 0;
    }

    [LibraryImport("user32")] private static partial nint SetTimer(nint window, nint id, uint milliseconds, nint procedure);
    [LibraryImport("user32")] private static partial int KillTimer(nint window, nint id);
    [LibraryImport("user32")] private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);
}
