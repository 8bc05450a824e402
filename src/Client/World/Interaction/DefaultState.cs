using Client.Widgets;

namespace Client.World;

/// <summary>Looking around. A tap does what a thing is for; holding a building lifts it.</summary>
public class DefaultState : AbstractState
{
    /// <summary>Seconds until a mark begins to grow over a held building, and until it is lifted.</summary>
    const float LiftBarDelay = 0.25f;
    const float LiftDelay = 0.75f;

    GridElement? touchedElement, activatedElement, highlightedElement;
    (Vector2, Vector3, float) lastHover;
    ScalableTooltipObject? liftBar;

    public override GameScenes? Menu => GameScenes.Main_Menu;

    public override void OnStateEnter() => (CameraController.DragEnabled, CameraController.PinchEnabled) = (true, true);

    public override void OnStateExit()
    {
        CancelLift();
        Highlight(null);
        if (activatedElement.Exists()) activatedElement!.HideInfo();
    }

    /// <summary>A house under the mouse lights up: it would answer.</summary>
    public override void OnHover()
    {
        var camera = CameraController.I;
        if (!lastHover.SetIfChanged((Input.CursorPosition, camera.Target, camera.Distance))) return;
        var hovered = Ui.FindNodeAt(Input.CursorPosition) == null ? WorldPicking.FindUnderPointer<GridElement>() : null;
        Highlight(hovered is BuildingGridElement and not DecorationGridElement or WorkshopHut ? hovered : null);
    }

    public override void OnTouchDown()
    {
        Highlight(null);
        touchedElement = WorldPicking.FindUnderPointer<GridElement>();
    }

    /// <summary>The second half of a double click would put away what the first one has shown.</summary>
    public override void OnTap()
    {
        var element = WorldPicking.FindUnderPointer<GridElement>();
        if (!DoubleClickGuard.IsDoubleClick || element == null || element != activatedElement) Activate(element);
        // It looks like the forest that the player can clear.
        if (element == null && PermanentForest.IsAt(WorldPicking.GroundUnderPointer)) Toast.Show("UI/World/Forest");
    }

    /// <summary>Does what a thing is for. What another one tells of itself is put away.</summary>
    public override void Activate(GridElement? element)
    {
        if (activatedElement != element && activatedElement.Exists()) activatedElement!.HideInfo();
        activatedElement = element;
        element?.Action();
        EventUtils.Send(new TappedObjectEventMessage(element));
    }

    public override void OnTouchHold(float seconds)
    {
        if (touchedElement is not BuildingGridElement { IsSelectable: true } building || !building.Exists() || seconds < LiftBarDelay)
            return;
        if (liftBar == null)
        {
            liftBar = ScalableTooltipObject.CreateOver(building.Center, new(0, building.TooltipHeight + 1, 0));
            liftBar.Node.ProgressBar(UiColor.Green, 0, 0, 120, 0);
        }
        liftBar.Node.GetInChildren<Slider>()!.SetWithoutNotifying((seconds - LiftBarDelay) / (LiftDelay - LiftBarDelay));
        if (seconds >= LiftDelay) StatesController.I.SetState(BuildingSelectedState.Create(building));
    }

    public override void OnDrag() => CancelLift();
    public override void OnMultiTouch() => CancelLift();
    public override void OnTouchUp() => CancelLift();

    public override void Cancel()
    {
        if (!activatedElement.Exists() || !activatedElement!.HideInfo()) FabricUIController.LoadUI(GameScenes.Settings);
    }

    void Highlight(GridElement? element)
    {
        if (element == highlightedElement) return;
        if (highlightedElement.Exists()) highlightedElement!.IsHighlighted = false;
        highlightedElement = element;
        if (highlightedElement != null) highlightedElement.IsHighlighted = true;
        Input.ShowsHandCursor = highlightedElement != null;
    }

    void CancelLift()
    {
        if (liftBar.Exists()) liftBar!.Node.Destroy();
        (liftBar, touchedElement) = (null, null);
    }
}
