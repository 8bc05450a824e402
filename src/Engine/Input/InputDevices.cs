using Raylib_cs;

namespace Engine;

/// <summary>Mouse and keyboard of the window.</summary>
static class InputDevices
{
    static readonly Dictionary<KeyboardKey, Key> keys = new()
    {
        [KeyboardKey.Escape] = Key.Escape, [KeyboardKey.Enter] = Key.Return, [KeyboardKey.KpEnter] = Key.Return,
        [KeyboardKey.Backspace] = Key.Backspace, [KeyboardKey.Delete] = Key.Delete, [KeyboardKey.Home] = Key.Home,
        [KeyboardKey.End] = Key.End, [KeyboardKey.Left] = Key.Left, [KeyboardKey.Right] = Key.Right, [KeyboardKey.Up] = Key.Up,
        [KeyboardKey.Down] = Key.Down, [KeyboardKey.A] = Key.A, [KeyboardKey.C] = Key.C, [KeyboardKey.D] = Key.D, [KeyboardKey.G] = Key.G,
        [KeyboardKey.V] = Key.V, [KeyboardKey.X] = Key.X, [KeyboardKey.F1] = Key.F1, [KeyboardKey.LeftShift] = Key.Shift,
        [KeyboardKey.RightShift] = Key.Shift, [OperatingSystem.IsMacOS() ? KeyboardKey.LeftSuper : KeyboardKey.LeftControl] = Key.Control,
        [OperatingSystem.IsMacOS() ? KeyboardKey.RightSuper : KeyboardKey.RightControl] = Key.Control,
    };

    /// <summary>A gesture of two fingers, which no mouse makes.</summary>
    const Gesture Watch = Gesture.PinchIn;

    /// <summary>The keys that are down, and what they meant when they were pressed.</summary>
    static readonly Dictionary<KeyboardKey, Key> held = [];

    static readonly List<Key> over = [];
    static Vector2 cursor;
    static bool watching;

    /// <summary>Begins with a new window.</summary>
    public static void Reset()
    {
        (cursor, watching) = (default, false);
        held.Clear();
    }

    /// <summary>Hands on what happened since the last call.</summary>
    public static void Listen()
    {
        Raylib.PollInputEvents();
        Window.Measure();
        if (Raylib.WindowShouldClose()) Host.Close(); // the next poll forgets it
        ListenToMouse();
        ListenToKeys();
    }

    static void ListenToMouse()
    {
        var place = Raylib.GetMousePosition();
        // Counted in points, of which a fine screen has fewer than pixels. A new height moves the cursor as well.
        var pixels = (float)Display.Height / Math.Max(1, Raylib.GetScreenHeight());
        var now = new Vector2(place.X * pixels, Display.Height - place.Y * pixels);
        if (now != cursor) RawInput.Cursor(cursor = now);
        var missed = MissedClick();
        for (var button = MouseButton.Left; button <= MouseButton.Right; button++)
        {
            var click = missed && button == MouseButton.Left;
            if (click || Raylib.IsMouseButtonPressed(button)) RawInput.Button((int)button, true, cursor);
            if (click || Raylib.IsMouseButtonReleased(button)) RawInput.Button((int)button, false, cursor);
        }
        if (Raylib.GetMouseWheelMove() is var notches and not 0) RawInput.Wheel(notches);
    }

    /// <summary>
    /// Whether a button was pressed and released between two calls, as by a tap on a touchpad. Its state does not show that, but any
    /// press changes the library's current gesture: so this sets one that no mouse makes, and looks whether it is still there.
    /// </summary>
    static bool MissedClick()
    {
        var (ended, free, quiet) = (Raylib.GetGestureDetected() != Watch, true, watching);
        for (var button = MouseButton.Left; button <= MouseButton.Back; button++)
            (free, quiet) = (free && !Raylib.IsMouseButtonDown(button), quiet && !Raylib.IsMouseButtonReleased(button));
        watching = free;
        if (free) Believe(Watch);
        return ended && free && quiet;
    }

    static unsafe void Believe(Gesture gesture)
    {
        const int InputGesture = 17;
        var told = new AutomationEvent { Type = InputGesture };
        told.Params[0] = (int)gesture;
        Raylib.PlayAutomationEvent(told);
    }

    static void ListenToKeys()
    {
        // The list of presses also holds those that were released before this call.
        for (var code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
            if ((KeyboardKey)code == KeyboardKey.F11) Window.ToggleFull();
            else if (keys.TryGetValue(KeyboardLayout.Translate((KeyboardKey)code), out var key))
            {
                RawInput.Key(key, true);
                if (Raylib.IsKeyUp((KeyboardKey)code)) over.Add(key);
                else held[(KeyboardKey)code] = key;
            }
        // Only now, or a quick Control and V would be a V alone.
        foreach (var key in over) RawInput.Key(key, false);
        over.Clear();
        foreach (var (code, key) in held)
        {
            if (Raylib.IsKeyPressedRepeat(code)) RawInput.Key(key, true);
            if (Raylib.IsKeyDown(code)) continue;
            RawInput.Key(key, false);
            held.Remove(code);
        }
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            RawInput.Text(char.ConvertFromUtf32(letter));
    }
}
