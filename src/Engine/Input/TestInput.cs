namespace Engine;

/// <summary>Pointer and keyboard of a test. All methods but <see cref="Touch"/> also run the frames that they need.</summary>
public sealed class TestInput(Host host)
{
    const int FingerId = 0;

    /// <summary>Frames in which the finger moves during a drag.</summary>
    const int DragSteps = 4;

    /// <summary>Adds an event of a finger to the next frame.</summary>
    public void Touch(int id, Vector2 position, TouchPhase phase) => RawInput.QueueTouch(id, position, phase);

    /// <summary>Clicks at the center of a widget, or on what covers it there: one frame for the press, one for the release.</summary>
    public void Click(Node node)
    {
        var position = GetCenter(node);
        TouchForOneFrame(position, TouchPhase.Began);
        TouchForOneFrame(position, TouchPhase.Ended);
    }

    /// <summary>Drags from the center of one widget to that of another.</summary>
    public void Drag(Node from, Node to)
    {
        var (start, end) = (GetCenter(from), GetCenter(to));
        TouchForOneFrame(start, TouchPhase.Began);
        for (var i = 1; i <= DragSteps; i++) TouchForOneFrame(Vector2.Lerp(start, end, (float)i / DragSteps), TouchPhase.Moved);
        TouchForOneFrame(end, TouchPhase.Ended);
    }

    /// <summary>Presses keys together, such as Control and V, and releases them in the next frame.</summary>
    public void PressKeys(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys) RawInput.QueueKey(key, true);
        host.Step();
        foreach (var key in keys) RawInput.QueueKey(key, false);
        host.Step();
    }

    /// <summary>Turns the wheel while the cursor is at a position of the window.</summary>
    public void TurnWheel(Vector2 position, float notches)
    {
        RawInput.QueueCursorMove(position);
        RawInput.QueueWheel(notches);
        host.Step();
    }

    /// <summary>Presses or releases the right mouse button.</summary>
    public void SetRightButton(Vector2 position, bool down)
    {
        RawInput.QueueButton(1, down, position);
        host.Step();
    }

    /// <summary>Takes the focus from the window, or gives it back.</summary>
    public void SetWindowFocused(bool on)
    {
        if (!on) RawInput.QueueRelease();
        host.SetFocused(on);
        host.Step();
    }

    /// <summary>Changes the size of the window, in pixels.</summary>
    public void ResizeWindow(int width, int height)
    {
        (Display.Width, Display.Height) = (width, height);
        host.Step();
    }

    /// <summary>Types a text into the field that has the focus. Without one, the last field gets it back.</summary>
    public void TypeText(string text)
    {
        RawInput.QueueText(text);
        host.Step();
    }

    /// <summary>Adds an event of the finger, and runs one frame.</summary>
    void TouchForOneFrame(Vector2 position, TouchPhase phase)
    {
        Touch(FingerId, position, phase);
        host.Step();
    }

    /// <summary>
    /// The centre of a widget in pixels of the window. For another node, the position at which the widgets' camera shows it.
    /// </summary>
    static Vector2 GetCenter(Node node)
    {
        var center = node.Get<UiElement>() is { } element ? new Vector3(element.LocalRect.Center, 0) : Vector3.Zero;
        var screen = Ui.Camera.ToScreen(node.ToWorld(center));
        return new(screen.X, screen.Y);
    }
}
