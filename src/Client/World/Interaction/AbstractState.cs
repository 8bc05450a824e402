namespace Client.World;

/// <summary>What gestures mean just now. One state holds at a time.</summary>
public abstract class AbstractState
{
    /// <summary>Lies over the zoo as long as this state holds, and no place covers it.</summary>
    public virtual GameScenes? Menu => null;

    /// <summary>What the player is and has stays in sight.</summary>
    public virtual bool ShowsHeader => true;

    /// <summary>
    /// Does what a thing of the zoo is for, if this state lets the player. Its sign over the roof and a tap on it come here.
    /// </summary>
    public virtual void Activate(GridElement? element) { }

    public virtual void OnTap() { }
    public virtual void OnDrag() { }

    /// <param name="notches">Positive when the fingers spread or the wheel turns forward.</param>
    public virtual void OnPinch(float notches) { }

    /// <summary>A second finger came down.</summary>
    public virtual void OnMultiTouch() { }

    /// <summary>The mouse rests or moves, with no button down.</summary>
    public virtual void OnHover() { }

    public virtual void OnTouchDown() { }

    /// <param name="seconds">So long the finger has rested.</param>
    public virtual void OnTouchHold(float seconds) { }

    public virtual void OnTouchUp() { }
    public virtual void OnStateEnter() { }
    public virtual void OnStateExit() { }

    /// <summary>The player wants out.</summary>
    public virtual void Cancel() { }

    /// <summary>The player says yes to what he has begun.</summary>
    public virtual void Accept() { }
}

public sealed record OnStateChangedEventMessage(AbstractState? exitState, AbstractState enterState) : EventMessage;
