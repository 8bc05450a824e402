namespace Engine;

// Events of pointers on widgets. They go to all components of the pressed node.
public static partial class Ui
{
    /// <summary>Pixels by which a finger moves before that counts as a drag.</summary>
    internal const float DragThreshold = 10;

    /// <summary>
    /// Pixels by which a finger may slip and still tap a background, or a node that can also be dragged. Where nothing can be dragged, it
    /// only has to be on the node again at the release.
    /// </summary>
    const float MaxSlip = 25;

    /// <summary>All pointers that are down, and those that were released in this frame.</summary>
    static readonly List<Pointer> pointers = [];

    /// <summary>
    /// The components that <see cref="Notify"/> calls; empty between two events. It is kept, so that an event allocates nothing.
    /// </summary>
    static readonly List<Component> components = [];

    /// <summary>
    /// The node that was under the mouse at the end of the last frame; null for none, and during a drag. During a press, only the pressed
    /// node counts.
    /// </summary>
    public static Node? HoveredNode { get; private set; }

    /// <summary>True while the mouse is over something that can be tapped or dragged, or holds or drags it.</summary>
    internal static bool IsOverUsableNode { get; private set; }

    /// <summary>
    /// Raised when a pointer comes down on a node (true) or is released (false), before the node's own components are called. The node is
    /// the pressed one in both cases; <see cref="CurrentPointer"/> is the pointer.
    /// </summary>
    public static event Action<Node, bool>? PressedOrReleased;

    /// <summary>The pointer whose event is being handled, or was handled last; null before the first event.</summary>
    public static Pointer? CurrentPointer { get; internal set; }

    /// <summary>All pointers that are down, and those that were released in this frame.</summary>
    public static IReadOnlyList<Pointer> Pointers => pointers;

    /// <summary>
    /// Takes over the frame's input: updates <see cref="Input"/>, calls the handlers of the widgets, scrolls, and hands what was typed to
    /// the focused text field.
    /// </summary>
    internal static void DispatchInput()
    {
        RawInput.BeginFrame();
        pointers.RemoveAll(static p => p.IsReleased);
        for (var i = 0; i < RawInput.Touches.Count; i++)
            if (RawInput.Touches[i] is var touch && !(RawInput.HasRightButtonTouches && touch.Id is 1 or 2)) UpdatePointer(touch);
        DispatchWheel(RawInput.WheelNotches);
        Input.WasTyping = Input.IsTyping;
        TextField.HandleKeystrokes(RawInput.Keystrokes);
    }

    /// <summary>
    /// Tells the node under the mouse where the mouse is, and the last one that the mouse has left. Called at the end of each frame, before
    /// drawing: screens that were built again in this frame then look as before.
    /// </summary>
    internal static void UpdateHover()
    {
        var pointer = FindPointer(0);
        var isDragging = pointer is { IsDragging: true };
        var node = isDragging ? null : RawInput.Touches.Count == 0 ? FindNodeAt(Input.CursorPosition)
            : pointer != null && IsOnPressedNode(pointer) ? pointer.PressedNode : null;
        if (node != HoveredNode && HoveredNode.Exists()) CallHoverHandlers(HoveredNode!, null);
        HoveredNode = node;
        var isUsable = node.Exists() && CallHoverHandlers(node!, new(ToUiPosition(Input.CursorPosition), 0));
        if (!isDragging) IsOverUsableNode = isUsable;
    }

    /// <summary>Calls all active components of a node that react to the mouse over it.</summary>
    /// <param name="uiPosition">See <see cref="IHoverHandler.OnHover"/>.</param>
    /// <returns>True if something there can be tapped or dragged.</returns>
    static bool CallHoverHandlers(Node node, Vector3? uiPosition)
    {
        var isUsable = false;
        foreach (var component in node.Components)
            if (component is IHoverHandler handler && component.IsActiveAndEnabled) isUsable |= handler.OnHover(uiPosition);
        return isUsable;
    }

    /// <summary>Creates or moves the pointer of a touch, and calls the handlers of its press, drag, release and click.</summary>
    static void UpdatePointer(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began) pointers.Add(new() { Id = touch.Id, Position = touch.Position });
        if (FindPointer(touch.Id) is not { } pointer) return;

        pointer.Movement = touch.Position - pointer.Position;
        pointer.Position = touch.Position;
        pointer.MovedSincePress += pointer.Movement;
        pointer.HasMoved |= pointer.MovedSincePress.Length() >= DragThreshold;
        pointer.UiPosition = new(ToUiPosition(touch.Position), 0);
        pointer.HoveredNode = FindNodeAt(touch.Position);
        pointer.IsLost |= pointer.PressedNode is { ActiveInTree: false };

        if (touch.Phase == TouchPhase.Began) BeginPress(pointer);
        else if (pointer.PressedNode != null) ContinuePress(pointer);
        if (touch.HasEnded) EndPress(pointer, touch.Phase == TouchPhase.Ended);
    }

    /// <summary>The pointer with the id of a touch; null if there is none.</summary>
    internal static Pointer? FindPointer(int touchId)
    {
        foreach (var pointer in pointers)
            if (pointer.Id == touchId) return pointer;
        return null;
    }

    /// <summary>
    /// Presses the node under the pointer: gives the focus to its text field, or takes it from the current one, and then calls the press
    /// handlers.
    /// </summary>
    static void BeginPress(Pointer pointer)
    {
        CurrentPointer = pointer;
        pointer.PressedNode = pointer.HoveredNode;
        if (pointer.PressedNode is { } node)
            pointer.PressedPoint = WidgetTransforms.ToLocal(node, pointer.UiPosition.AsVector2()) * node.ScaleFactor;
        TextField.FocusedField = pointer.PressedNode?.Get<TextField>();
        RaisePress(pointer, true);
    }

    /// <summary>Calls the handlers of a drag, once the pointer has moved far enough since the press.</summary>
    static void ContinuePress(Pointer pointer)
    {
        var movement = pointer.Movement;
        if (!pointer.IsDragging && CanBeginDrag(pointer))
        {
            movement = pointer.MovedSincePress;
            BeginDrag(pointer);
        }
        if (pointer.IsDragging && movement != default)
            Notify(pointer, static (IDragHandler handler, Vector2 pixels) => handler.OnDrag(pixels), movement);
    }

    /// <summary>
    /// True if the pointer has moved far enough and the pressed node can be dragged, or if it has moved too far for a tap on a background.
    /// </summary>
    static bool CanBeginDrag(Pointer pointer)
    {
        var distance = pointer.MovedSincePress.Length();
        if (pointer.IsLost || distance < DragThreshold) return false;
        if (distance < MaxSlip && CanBeClicked(pointer.PressedNode!)) return false;
        foreach (var component in pointer.PressedNode!.Components)
            if (component is IDraggable handler && component.IsActiveAndEnabled && handler.CanDrag(pointer.MovedSincePress)) return true;
        return distance >= MaxSlip && pointer.PressedNode.Get<HitBox>() is { IsBackground: true };
    }

    /// <summary>True if a component of the node reacts to clicks.</summary>
    static bool CanBeClicked(Node node)
    {
        foreach (var component in node.Components)
            if (component is IClickHandler && component.IsActiveAndEnabled) return true;
        return false;
    }

    /// <summary>
    /// Makes a press a drag, so that no click follows. Widgets do that by themselves. Call it if the press drags something else, such as
    /// the world behind the pressed widget.
    /// </summary>
    public static void BeginDrag(Pointer pointer)
    {
        if (pointer.IsDragging) return;
        pointer.IsDragging = true;
        Notify(pointer, static (IDragStartHandler handler, bool _) => handler.OnDragStart());
    }

    /// <summary>
    /// Ends a press: calls the handlers of the drag's end, then those of the release. Without a drag, it then clicks if the pointer is on
    /// the pressed node. So a handler of the release can tell a drag from a click, and still prevent the click.
    /// </summary>
    /// <param name="canClick">False if the touch was cancelled.</param>
    static void EndPress(Pointer pointer, bool canClick)
    {
        pointer.IsReleased = true;
        if (pointer.IsDragging)
        {
            pointer.HoveredNode = FindNodeAt(pointer.Position);
            Notify(pointer, static (IDragEndHandler handler, bool isCancelled) => handler.OnDragEnd(isCancelled), !canClick);
        }
        RaisePress(pointer, false);
        if (canClick && !pointer.IsDragging && !pointer.SuppressClick && IsOnPressedNode(pointer))
            Notify(pointer, static (IClickHandler handler, bool _) => handler.OnClick());
    }

    /// <summary>
    /// True if the pointer is on the pressed node. When the node itself has moved away, as a sign does in front of a moving camera, the
    /// pointer counts as moved along with it.
    /// </summary>
    static bool IsOnPressedNode(Pointer pointer)
    {
        if (pointer.HoveredNode == pointer.PressedNode) return true;
        if (pointer.PressedNode is not { ActiveInTree: true } node) return false;
        var pressedPoint = Camera.ToScreen(node.ToWorld(new(pointer.PressedPoint / node.ScaleFactor, 0))).AsVector2();
        return FindNodeAt(pressedPoint + pointer.MovedSincePress) == node;
    }

    /// <summary>Raises <see cref="PressedOrReleased"/>, and then calls the press handlers of the node.</summary>
    /// <param name="down">True when the pointer has come down, false at its release.</param>
    static void RaisePress(Pointer pointer, bool down)
    {
        if (CanNotify(pointer)) SafeCall.Raise(PressedOrReleased, pointer.PressedNode!, down);
        Notify(pointer, static (IPressHandler handler, bool down) => handler.OnPress(down), down);
    }

    /// <summary>
    /// Makes the pointer <see cref="CurrentPointer"/>, and calls all active components of the pressed node that handle an event. It stops
    /// if a handler hides or destroys the node.
    /// </summary>
    /// <param name="value">Passed to the handlers.</param>
    static void Notify<THandler, T>(Pointer pointer, Action<THandler, T> callHandler, T value = default!) where THandler : class
    {
        if (!CanNotify(pointer)) return;
        components.AddRange(pointer.PressedNode!.Components);
        foreach (var component in components)
            if (component is THandler handler && component.IsActiveAndEnabled && CanNotify(pointer))
                SafeCall.Raise(callHandler, handler, value);
        components.Clear();
    }

    /// <summary>
    /// Returns whether the pressed node still gets events, and if so, makes the pointer <see cref="CurrentPointer"/>. A node that was
    /// hidden gets no more events of this pointer, even if it is shown again.
    /// </summary>
    static bool CanNotify(Pointer pointer)
    {
        pointer.IsLost |= pointer.PressedNode is not { ActiveInTree: true };
        if (!pointer.IsLost) CurrentPointer = pointer;
        return !pointer.IsLost;
    }

    /// <summary>
    /// Scrolls the scroll view under the cursor, even by a swipe sideways. Over other widgets the wheel does nothing; over none, or over an
    /// <see cref="IWorldWidget"/>, its turns away from the player and back go to <see cref="Input.WheelNotches"/>.
    /// </summary>
    static void DispatchWheel(Vector2 notches)
    {
        var nodeUnderCursor = notches == default ? null : FindNodeAt(Input.CursorPosition);
        Input.WheelNotches = nodeUnderCursor == null || nodeUnderCursor.GetInParents<IWorldWidget>() != null ? notches.Y : 0;
        ScrollView.FindFor(nodeUnderCursor)?.ScrollByWheel(Math.Abs(notches.X) > Math.Abs(notches.Y) ? notches.X : notches.Y);
    }
}
