namespace Client.Tests;

/// <summary>Plays with one finger, and touches only what is visible.</summary>
sealed class Finger(Host host, TestInput input)
{
    const float FrameSeconds = 0.05f;

    /// <summary>Lets the game run without touching it.</summary>
    /// <param name="frame">The length of a frame in seconds.</param>
    public void Wait(float seconds, float frame = 0.25f)
    {
        for (var passed = 0f; passed < seconds; passed += frame) host.Step(frame);
    }

    /// <summary>True when it taps twice where once is enough.</summary>
    public bool TapsTwice { get; set; }

    /// <summary>Taps a position in pixels, and waits a second.</summary>
    public void Tap(Vector2 position)
    {
        for (var i = 0; i < (TapsTwice ? 2 : 1); i++) TapQuickly(position);
        Wait(1);
    }

    /// <summary>Taps a position in pixels, and does not wait until that has an effect.</summary>
    /// <param name="heldSeconds">The time from the press to the release.</param>
    /// <param name="pauseSeconds">The time after the release.</param>
    public void TapQuickly(Vector2 position, float heldSeconds = FrameSeconds, float pauseSeconds = FrameSeconds)
    {
        input.Touch(0, position, TouchPhase.Began);
        Wait(heldSeconds, FrameSeconds);
        input.Touch(0, position, TouchPhase.Ended);
        Wait(pauseSeconds, FrameSeconds);
    }

    /// <summary>Moves along the path without letting go, then lets go and waits a second. Positions are in pixels.</summary>
    public void Drag(params IEnumerable<Vector2> path) => DragAlong(path, 0);

    /// <summary>The same as <see cref="Drag"/>, but holds the first point for a moment before it moves.</summary>
    public void DragAfterHold(IEnumerable<Vector2> path) => DragAlong(path, 0.7f);

    /// <summary>Touches the first point for some time, moves along the path, lets go and waits a second.</summary>
    void DragAlong(IEnumerable<Vector2> path, float holdSeconds)
    {
        var phase = TouchPhase.Began;
        var last = Vector2.Zero;
        foreach (var position in path)
        {
            input.Touch(0, last = position, phase);
            host.Step(FrameSeconds);
            if (phase == TouchPhase.Began) Wait(holdSeconds, FrameSeconds);
            phase = TouchPhase.Moved;
        }
        input.Touch(0, last, TouchPhase.Ended);
        host.Step(FrameSeconds);
        Wait(1);
    }

    /// <summary>Presses the button with this text.</summary>
    /// <param name="term">A term, or the text itself.</param>
    /// <returns>False when there is no such button, or when something covers it.</returns>
    public bool Press(string term)
    {
        var text = Texts.Get(term) ?? term;
        return FindButton(button => button.Node.GetAllInChildren<Label>().Exists(label => label.Text == text)) is { } found && Press(found);
    }

    /// <summary>Taps a button as soon as it accepts taps.</summary>
    /// <returns>False when something covers it.</returns>
    public bool Press(Button button)
    {
        if (!IsReachable(button.Node)) return false;
        Wait(button.ClickDelay);
        Tap(Middle(button.Node));
        return true;
    }

    /// <summary>Waits until a present has opened, and collects its contents.</summary>
    /// <returns>False when there was nothing to collect.</returns>
    public bool CollectPresent()
    {
        Wait(1.5f);
        return Press("UI/Order_Center/Collect");
    }

    /// <summary>Returns the last button that matches and can be tapped.</summary>
    public static Button? FindButton(Func<Button, bool> matches) =>
        Ui.Root.GetAllInChildren<Button>().FindLast(button => IsReachable(button.Node) && matches(button));

    /// <summary>Moves the camera to a building or another object of the zoo, and taps it.</summary>
    public void Tap(GridElement element) => Tap(FindVisiblePoint(element));

    /// <summary>Moves the camera to an object of the zoo, and the mouse over it.</summary>
    public void Hover(GridElement element) => Hover(FindVisiblePoint(element));

    /// <summary>Moves the mouse to a position in pixels.</summary>
    public void Hover(Vector2 position) => input.TurnWheel(position, 0);

    /// <summary>Holds the finger on a building, which lifts it.</summary>
    public void LongPress(GridElement element)
    {
        var position = FindVisiblePoint(element);
        input.Touch(0, position, TouchPhase.Began);
        Wait(1, FrameSeconds);
        input.Touch(0, position, TouchPhase.Ended);
        Wait(1);
    }

    /// <summary>Moves the camera there, and returns a pixel where the element is not hidden.</summary>
    Vector2 FindVisiblePoint(GridElement element)
    {
        CameraController.I.LookAt(element.RealCenter);
        host.Step(FrameSeconds);
        return Enumerable.Range(0, 8).Select(i => ToScreen(element.RealCenter + new Vector3(0, i, 0)))
            .FirstOrDefault(position => WorldPicking.FindAt<GridElement>(position) == element, ToScreen(element.RealCenter));
    }

    /// <summary>Moves the camera to a building, and taps the sign over it.</summary>
    public void TapSign(GridElement element)
    {
        CameraController.I.LookAt(element.RealCenter);
        host.Step(FrameSeconds);
        Tap(ToScreen(element.RealCenter + new Vector3(0, element.SignHeight, 0)) + new Vector2(0, 30));
    }

    /// <summary>Converts a position in the zoo to pixels.</summary>
    public static Vector2 ToScreen(Vector3 position) => CameraController.I.MainCam.ToScreen(position).AsVector2();

    /// <summary>Converts UI units to pixels.</summary>
    public static Vector2 ToScreen(Vector2 position) => ToPixels(Ui.Root.ToWorld(new(position, 0)));

    /// <summary>Returns the center of a widget in pixels.</summary>
    public static Vector2 Middle(Node node) =>
        ToPixels(node.ToWorld(node.Get<UiElement>() is { } rect ? new(rect.LocalRect.Center, 0) : Vector3.Zero));

    /// <summary>Converts a position in the UI's own scene to pixels.</summary>
    static Vector2 ToPixels(Vector3 position) => Ui.Camera.ToScreen(position).AsVector2();

    /// <summary>Returns whether a tap on the center of the widget would hit it.</summary>
    public static bool IsReachable(Node node) => Ui.FindNodeAt(Middle(node)) is { } hit && (hit == node || hit.IsInside(node));
}
