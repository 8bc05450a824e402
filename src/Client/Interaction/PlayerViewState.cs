namespace Client;

/// <summary>Looking around in somebody else's zoo. Of all houses only the rescue center opens.</summary>
public sealed class PlayerViewState : AbstractState
{
    public override GameScenes? Menu => GameScenes.Player_View_Menu;

    public override void OnStateEnter() => (CameraController.DragEnabled, CameraController.PinchEnabled) = (true, true);

    public override void OnTap() => Open(Pointing.Under<GridElement>());

    public override void Open(GridElement? thing)
    {
        if (thing is not AnimalRescueCenterGridElement) return;
        thing.Action();
        EventUtils.Send(new TappedObjectEventMessage(thing));
    }

    public override void Cancel() => AppMain.Instance!.BackHome();
}
