namespace Client;

/// <summary>What gestures mean just now. One state holds at a time.</summary>
public abstract class AbstractState
{
    public virtual void OnTap() { }
    public virtual void OnLongTap() { }

    /// <param name="touchDelta">In percent of the screen.</param>
    public virtual void OnDrag(Vector3 touchDelta) { }

    public virtual void OnPinch(Vector2 center, float val) { }
    public virtual void OnMultiTouch() { }
    public virtual void OnTouchDown() { }
    public virtual void OnTouchHold() { }
    public virtual void OnTouchUp() { }
    public virtual void OnStateEnter() { }
    public virtual void OnStateExit() { }
    public virtual void OnUpdate() { }

    /// <summary>A command from a screen, as "accept" or "rotate".</summary>
    public virtual void SendMessage(string msg) { }
}

public sealed record OnStateChangedEventMessage(AbstractState? exitState, AbstractState enterState) : EventMessage;
