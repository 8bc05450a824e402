using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The native window: hands raw input in, tells pauses, shows frames.</summary>
static unsafe class Window
{
    static readonly (KeyboardKey From, Key To)[] keys =
    [
        (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Enter, Key.Return), (KeyboardKey.KpEnter, Key.Return),
        (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.F1, Key.F1),
        (KeyboardKey.A, Key.A), (KeyboardKey.C, Key.C), (KeyboardKey.D, Key.D), (KeyboardKey.G, Key.G), (KeyboardKey.V, Key.V), (KeyboardKey.X, Key.X),
        (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control),
        (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
    ];

    static long shownAt;

    /// <summary>Throws <see cref="NoDisplayException"/> in one clear line when there is no display or driver.</summary>
    public static void Open(string title, int width, int height, bool hidden, bool antialias)
    {
        Raylib.SetTraceLogCallback(&Trace);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow
            | (hidden ? ConfigFlags.HiddenWindow : 0)
            | (antialias ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady()) throw new NoDisplayException("The window could not be opened.");
        Raylib.SetExitKey(KeyboardKey.Null);
        IsOpen = true;
        Measure();
    }

    public static bool IsOpen { get; private set; }
    public static bool Minimised => Raylib.IsWindowMinimized();
    public static bool Focused => Raylib.IsWindowFocused();

    /// <summary>True once the player asked to close it.</summary>
    public static bool Closing => Raylib.WindowShouldClose();

    /// <summary>Reads the system's events into <see cref="RawInput"/> and <see cref="Display"/>.</summary>
    public static void Poll()
    {
        Raylib.PollInputEvents();
        Measure();
        var mouse = Raylib.GetMousePosition();
        var cursor = new Vector2(mouse.X, Display.Height - mouse.Y);
        RawInput.Cursor(cursor);
        for (var button = 0; button < 2; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button)) RawInput.Button(button, true, cursor);
            if (Raylib.IsMouseButtonReleased((MouseButton)button)) RawInput.Button(button, false, cursor);
        }
        if (Raylib.GetMouseWheelMove() is var notches and not 0) RawInput.Wheel(notches);
        foreach (var (from, to) in keys)
        {
            if (Raylib.IsKeyPressed(from)) RawInput.Key(to, true);
            if (Raylib.IsKeyReleased(from)) RawInput.Key(to, false);
        }
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            RawInput.Text(char.ConvertFromUtf32(letter));
    }

    /// <summary>Shows the frame and waits for the next one's time.</summary>
    public static void Present(int fps)
    {
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        var next = shownAt + Stopwatch.Frequency / fps;
        var left = next - Stopwatch.GetTimestamp();
        if (left > 0) Raylib.WaitTime((double)left / Stopwatch.Frequency);
        shownAt = Math.Max(next, Stopwatch.GetTimestamp() - Stopwatch.Frequency / fps);
    }

    public static void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        Raylib.CloseWindow();
    }

    static void Measure()
    {
        (Display.Width, Display.Height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Display.SafeArea = new(0, 0, Display.Width, Display.Height);
        Display.Dpi = 96 * Raylib.GetWindowScaleDPI().X;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Trace(int level, sbyte* text, sbyte* args) =>
        EngineLog.Write(LogKind.Error, Logging.GetLogMessage((nint)text, (nint)args));
}

public sealed class NoDisplayException(string message) : Exception(message);
