using Client.Widgets;

namespace Client.World;

/// <summary>The player looks around in the own zoo. A tap activates an object, and a long press lifts a building.</summary>
public class DefaultState : AbstractState
{
    /// <summary>When the player has held a building for this long, a bar appears over it.</summary>
    const float LiftBarDelay = 0.25f;

    /// <summary>The object that the player has activated last. Null if that was bare ground, and before the first.</summary>
    GridElement? activatedElement;

    /// <summary>Shows how long the player still has to hold the building to lift it. Null while nothing is held.</summary>
    ScalableTooltipObject? liftBar;

    public override GameScenes? Menu => GameScenes.Main_Menu;

    /// <summary>Drags and pinches move the camera.</summary>
    public override void OnStateEnter() => (CameraController.DragEnabled, CameraController.PinchEnabled) = (true, true);

    /// <summary>Removes the bar over a held building, and hides the information about the last object.</summary>
    public override void OnStateExit()
    {
        CancelLift();
        if (activatedElement.Exists()) activatedElement!.HideInfo();
    }

    public override bool CanTap(ITapTarget target) => target is GridElement { HasAction: true };

    /// <summary>
    /// Activates the object under the finger. The second tap of a double click on the same object is ignored, since it could hide what the
    /// first one has shown.
    /// </summary>
    public override void OnTap(ITapTarget? target, Vector3 ground)
    {
        var element = target as GridElement;
        if (!DoubleClickGuard.IsSecondClick || element == null || element != activatedElement) Activate(element);
        // This forest looks as if the player could clear it.
        if (element == null && PermanentForest.IsAt(ground)) Toast.Show("UI/World/Forest");
    }

    /// <summary>Does what a tap on an object is for, hides the information about the object before, and tells listeners.</summary>
    /// <param name="element">Null for a tap on bare ground, which only hides the information.</param>
    public override void Activate(GridElement? element)
    {
        if (activatedElement != element && activatedElement.Exists()) activatedElement!.HideInfo();
        activatedElement = element;
        element?.Action();
        EventUtils.Send(new TappedObjectEventMessage(element));
    }

    /// <summary>
    /// Fills a bar over the building that the player holds. When it is full, the building is lifted, and another state begins.
    /// </summary>
    public override void OnTouchHold(ITapTarget? target, float seconds)
    {
        if (target is not BuildingGridElement { IsSelectable: true } building || !building.Exists() || seconds < LiftBarDelay)
            return;
        if (liftBar == null)
        {
            liftBar = ScalableTooltipObject.CreateOver(building.Center, new(0, building.TooltipHeight + 1, 0));
            liftBar.Node.ProgressBar(UiColor.Green, 0, 0, 120, 0);
        }
        liftBar.Node.GetInChildren<Slider>()!.SetWithoutNotifying((seconds - LiftBarDelay) / (HoldSeconds - LiftBarDelay));
        if (seconds >= HoldSeconds) StatesController.I.SetState(BuildingSelectedState.Create(building));
    }

    /// <summary>After a movement, the touch cannot lift a building any more.</summary>
    public override void OnDrag() => CancelLift();

    /// <summary>With a second finger, the touch cannot lift a building any more.</summary>
    public override void OnMultiTouch() => CancelLift();

    /// <summary>Removes the bar over a building that the player has not held long enough.</summary>
    public override void OnTouchUp(bool isCancelled) => CancelLift();

    /// <summary>Hides the information about the last object. If there is none, the settings open.</summary>
    public override void Cancel()
    {
        if (!activatedElement.Exists() || !activatedElement!.HideInfo()) FabricUIController.LoadUI(GameScenes.Settings);
    }

    /// <summary>Removes the bar over the building, which is then not lifted during this touch.</summary>
    void CancelLift()
    {
        if (liftBar.Exists()) liftBar!.Node.Destroy();
        liftBar = null;
    }
}
