namespace Client.World;

/// <summary>Decides what gestures do in the zoo. One state is active at a time.</summary>
public abstract class AbstractState
{
    /// <summary>The screen that lies over the zoo in this state. It is hidden while a page is open. Null for none.</summary>
    public virtual GameScenes? Menu => null;

    /// <summary>True if the header with level and money stays visible.</summary>
    public virtual bool ShowsHeader => true;

    /// <summary>A touch that rests for this long does something else than a tap. A shorter one can be a tap.</summary>
    public virtual float HoldSeconds => 0.75f;

    /// <summary>Does what a tap on an object is for, as far as this state allows it. Taps on signs come here, too.</summary>
    /// <param name="element">Null for a tap on bare ground.</param>
    public virtual void Activate(GridElement? element) { }

    /// <summary>Finds what a tap at the pointer would be on. Null for bare ground.</summary>
    public virtual ITapTarget? FindTapTarget() => WorldPicking.FindUnderPointer<GridElement>();

    /// <summary>True if a tap on the target does something in this state. It is then highlighted under the mouse.</summary>
    public virtual bool CanTap(ITapTarget target) => false;

    /// <summary>
    /// The player taps the zoo. Taps on the UI and on signs do not come here. What counts is where the touch began: the camera may have
    /// moved since.
    /// </summary>
    /// <param name="target">From <see cref="FindTapTarget"/>. Null for bare ground.</param>
    /// <param name="ground">The position on the ground under the finger.</param>
    public virtual void OnTap(ITapTarget? target, Vector3 ground) { }

    /// <summary>
    /// Called in each frame while one finger drags over the zoo, after the camera has moved along. It moves unless the state has set
    /// <see cref="CameraController.DragEnabled"/> to false. After a very short drag, <see cref="OnTap"/> can still follow.
    /// </summary>
    public virtual void OnDrag() { }

    /// <summary>
    /// The fingers move apart or together, or the mouse wheel turns. The camera zooms as well, unless the state has set
    /// <see cref="CameraController.PinchEnabled"/> to false.
    /// </summary>
    /// <param name="notches">Positive when the fingers move apart or the wheel turns forward. In notches of the wheel.</param>
    public virtual void OnPinch(float notches) { }

    /// <summary>A second finger touches the screen. This touch then causes no tap, hold or drag any more.</summary>
    public virtual void OnMultiTouch() { }

    /// <summary>A touch begins on the zoo. Touches on the UI do not come here.</summary>
    public virtual void OnTouchDown() { }

    /// <summary>Called in each frame of a touch that has not moved, until it becomes a drag.</summary>
    /// <param name="target">Found by <see cref="FindTapTarget"/> when the touch began. Null for bare ground.</param>
    /// <param name="seconds">Time since the touch began.</param>
    public virtual void OnTouchHold(ITapTarget? target, float seconds) { }

    /// <summary>The touch ends. After a tap, <see cref="OnTap"/> is called first.</summary>
    /// <param name="isCancelled">
    /// True if the player has not let go: the window has lost the focus. All that this touch has moved or drawn goes back.
    /// </param>
    public virtual void OnTouchUp(bool isCancelled) { }

    /// <summary>Called when the state has become the active one, before its menu opens.</summary>
    public virtual void OnStateEnter() { }

    /// <summary>Called when another state is about to replace this one.</summary>
    public virtual void OnStateExit() { }

    /// <summary>Called for the Escape key and the button with the cross. Discards what is not saved, or leaves this state.</summary>
    public virtual void Cancel() { }

    /// <summary>The player confirms what was begun in this state, which is then saved.</summary>
    public virtual void Accept() { }
}

/// <summary>Another state is active.</summary>
/// <param name="exitState">Null at the start of the game.</param>
public sealed record OnStateChangedEventMessage(AbstractState? exitState, AbstractState enterState) : EventMessage;
