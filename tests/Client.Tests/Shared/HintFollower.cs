namespace Client.Tests;

/// <summary>
/// Follows hints by looking at the hand alone: taps at its fingertip, and moves the camera when the hand points out of view.
/// </summary>
sealed class HintFollower(Host host, TestInput input)
{
    const float FrameSeconds = 0.05f;

    readonly Finger finger = new(host, input);

    /// <summary>Follows the current hint until it ends.</summary>
    /// <returns>True when the hint then counts as followed.</returns>
    public bool FollowHint()
    {
        var id = HintController.I.CurrentHintId!;
        var countBefore = CountCompleted(id);
        for (var i = 0; i < 30 && HintController.I.CurrentHintId == id && CountCompleted(id) == countBefore; i++)
        {
            if (HintController.I.VisibleStep is { } step) DoStep(step);
            finger.Wait(0.6f, FrameSeconds);
        }
        return id == "" || CountCompleted(id) > countBefore;
    }

    /// <summary>Returns how often the player has followed this hint.</summary>
    public static int CountCompleted(string id) => AppModel.mainPlayerState.getPrivateState().getOneOfHints(id)?.getCompletedTimes() ?? 0;

    /// <summary>Taps or drags where the hand points. If the target is out of view or covered, it moves the camera instead.</summary>
    void DoStep(GuideTarget step)
    {
        if (step.DropTarget is { } dropTarget)
        {
            finger.Drag(Finger.ToScreen(step.FindReachable()!.Value.Points[0]), Finger.ToScreen(dropTarget.Find()!.Value.Points[0]));
            return;
        }
        var position = FingertipPosition;
        var target = step.Find()!.Value;
        var hand = Ui.Root.FindChild("arrow")!.FindChild("hand")!.LocalPosition.AsVector2();
        if (!target.Bounds.Contains(hand) || !Ui.Root.Get<Panel>()!.LocalRect.Contains(target.Bounds.Center)
            || target.Widget == null && Ui.FindNodeAt(position) != null
            || target.WorldObject is GridElement && WorldPicking.FindAt<GridElement>(position) != target.WorldObject)
        {
            if (target.WorldObject is GridElement building && FindVisiblePoint(building, target.Bounds) is { } visiblePoint)
            {
                finger.Tap(visiblePoint);
                return;
            }
            var offset = Finger.ToScreen(target.Bounds.Center) - position;
            var start = Vector2.Clamp(position, new(160, 160), new(Display.Width - 160, Display.Height - 160));
            finger.Drag(start, start - offset / offset.Length() * 60, start - offset / offset.Length() * Math.Min(offset.Length(), 300));
            return;
        }
        input.Touch(0, position, TouchPhase.Began);
        host.Step(FrameSeconds);
        // When the finger holds a tool, the hand shows where to drag it.
        for (var i = 0; i < 4 && HintController.I.VisibleStep is { } next && next != step && Ui.Root.FindChild("arrow") != null; i++)
        {
            input.Touch(0, position = FingertipPosition, TouchPhase.Moved);
            host.Step(FrameSeconds);
        }
        input.Touch(0, position, TouchPhase.Ended);
        host.Step(FrameSeconds);
    }

    /// <summary>
    /// Returns a pixel where the building is visible, though others or the window's edge hide a part of it; null if there is none.
    /// </summary>
    static Vector2? FindVisiblePoint(GridElement building, Rect bounds)
    {
        const int Parts = 12;
        return Enumerable.Range(0, Parts * Parts)
            .Select(i =>
                Finger.ToScreen(new Vector2(bounds.X + bounds.Width * (i % Parts) / Parts, bounds.Y + bounds.Height * (i / Parts) / Parts)))
            .Where(position => position.X > 0 && position.X < Display.Width && position.Y > 0 && position.Y < Display.Height
                && Ui.FindNodeAt(position) == null && WorldPicking.FindAt<GridElement>(position) == building)
            .Cast<Vector2?>().FirstOrDefault();
    }

    /// <summary>The pixel at which the hand points.</summary>
    static Vector2 FingertipPosition => Finger.Middle(Ui.Root.FindChild("arrow")!.FindChild("hand")!);
}
