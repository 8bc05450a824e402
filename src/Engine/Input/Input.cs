namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>One finger or mouse button on the window, in pixels, y up.</summary>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

public enum Key { Escape, Return, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab, F1, A, C, D, G, V, X, Control, Shift }

/// <summary>What fingers, mouse and keys do in this frame. Nothing changes it between two frames.</summary>
public static class Input
{
    public static IReadOnlyList<Touch> Touches => throw new NotImplementedException();

    /// <summary>A touch of either button is down; false in the frame that lists it as ended.</summary>
    public static bool Held => throw new NotImplementedException();

    public static Vector2 Cursor => throw new NotImplementedException();

    /// <summary>A text field has the focus.</summary>
    public static bool Typing => throw new NotImplementedException();

    /// <summary>Notches turned this frame while the cursor was over no widget.</summary>
    public static float Wheel => throw new NotImplementedException();

    /// <summary>The key went down in this frame.</summary>
    public static bool Pressed(Key key) => throw new NotImplementedException();

    /// <summary>The key is down.</summary>
    public static bool Down(Key key) => throw new NotImplementedException();
}

/// <summary>The raw events of a frame, as the window or a test hands them in, in the order in which they happened.</summary>
static class RawInput
{
    /// <summary>Button 0 is the left one or the first finger, 1 the right one.</summary>
    public static void Button(int button, bool down, Vector2 position) => throw new NotImplementedException();

    /// <summary>A finger of a test or a touch screen.</summary>
    public static void Finger(int id, Vector2 position, TouchPhase phase) => throw new NotImplementedException();

    public static void Cursor(Vector2 position) => throw new NotImplementedException();
    public static void Wheel(float notches) => throw new NotImplementedException();
    public static void Key(Key key, bool down) => throw new NotImplementedException();
    public static void Text(string typed) => throw new NotImplementedException();
}

/// <summary>The window's size and place on the screen.</summary>
public static class Display
{
    public static int Width { get; internal set; } = 1280;
    public static int Height { get; internal set; } = 720;
    public static float Dpi { get; internal set; } = 96;
    public static Rect SafeArea { get; internal set; } = new(0, 0, 1280, 720);
}
