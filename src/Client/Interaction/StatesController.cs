namespace Client;

/// <summary>Holds the state that answers gestures, and changes it.</summary>
public sealed class StatesController : Component
{
    public static StatesController I { get; private set; } = null!;

    public AbstractState? state { get; private set; }

    protected override void OnCreated() => I = this;

    public void SetState(AbstractState next)
    {
        var left = state;
        left?.OnStateExit();
        state = next;
        next.OnStateEnter();
        MainMenu.Refresh();
        EventUtils.Send(new OnStateChangedEventMessage(left, next));
    }

    /// <summary>Back to looking around: in the own zoo, or in that of a friend.</summary>
    public void EnableDefaultState() => SetState(new DefaultState());
}
