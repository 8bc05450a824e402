namespace Engine;

/// <summary>
/// Shows that the player can tap or drag the node: it grows a little under the mouse, and looks pressed while a pointer holds it. The node
/// also needs a <see cref="HitBox"/>.
/// </summary>
public class Touchable : Component, IHoverHandler, IPressHandler
{
    /// <summary>The size under the mouse; 1 is normal.</summary>
    const float HoveredScale = 1.05f;

    /// <summary>How long a change of size takes.</summary>
    const float TweenSeconds = 0.08f;

    /// <summary>The colors of a pressed node are multiplied by this one.</summary>
    static readonly Color pressedTint = new(0.92f, 0.92f, 0.92f);

    /// <summary>The last change of size, which may have ended; null before the first one.</summary>
    Tween? scaleTween;

    /// <summary>True while the mouse is over the node.</summary>
    bool isHovered;

    /// <summary>True from a press until its release, or until <see cref="EndPress"/>.</summary>
    bool isHeld;

    /// <summary>The frame in which the component became active.</summary>
    long appearedFrame;

    /// <summary>True while the node looks pressed: a pointer holds it, and has not left it.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>True if a held node goes on looking pressed when the pointer leaves it.</summary>
    protected virtual bool LooksPressedOutside => false;

    /// <summary>
    /// The node that grows, shrinks and gets darker. It is the component's own, unless that is an invisible area in front of something.
    /// </summary>
    public Node VisibleNode
    {
        get => field ?? Node;
        set;
    }

    /// <summary>How the size changes after a press: the scale at the end, the duration and the course.</summary>
    protected virtual (float Scale, float Seconds, Easing Easing) PressMotion => (0.95f, TweenSeconds, Easing.OutQuad);

    bool IHoverHandler.OnHover(Vector3? uiPosition)
    {
        if (Node.Get<HitBox>() is { IsBackground: true }) return false; // a background does not react to the mouse
        UpdateLook(uiPosition.HasValue, isHeld && (uiPosition.HasValue || LooksPressedOutside));
        return true;
    }

    void IPressHandler.OnPress(bool down)
    {
        isHeld = down;
        UpdateLook(isHovered, down);
    }

    /// <summary>Gives the node its normal look when a drag begins, though the pointer is still down.</summary>
    protected void EndPress()
    {
        isHeld = false;
        UpdateLook(hovered: false, pressed: false);
    }

    /// <summary>Changes size and color smoothly, if anything is new.</summary>
    void UpdateLook(bool hovered, bool pressed)
    {
        var (wasHovered, wasPressed) = (isHovered, IsPressed);
        (isHovered, IsPressed) = (hovered, pressed);
        if (pressed != wasPressed) SetPressTint(pressed ? pressedTint : Color.White);
        else if (pressed || hovered == wasHovered) return;
        var (scale, seconds, easing) = pressed ? PressMotion : (hovered ? HoveredScale : 1, TweenSeconds, Easing.OutQuad);
        scaleTween?.Kill();
        scaleTween = Tweens.To(() => VisibleNode.ScaleFactor, factor => VisibleNode.ScaleFactor = factor, scale, seconds, this);
        scaleTween.Easing = easing;
        // A button on a screen that is built again under the mouse must not flicker.
        if (appearedFrame == Clock.Frame) VisibleNode.ScaleFactor = scale;
    }

    /// <summary>Tints all widgets on the visible node and below it. White leaves them as they are.</summary>
    void SetPressTint(Color color)
    {
        foreach (var widget in VisibleNode.GetAllInChildren<Widget>()) widget.PressTint = color;
    }

    internal override void Register() => appearedFrame = Clock.Frame;

    /// <summary>A hidden or disabled node has its normal size and colors at once.</summary>
    internal override void Unregister()
    {
        if (IsPressed) SetPressTint(Color.White);
        (isHovered, isHeld, IsPressed) = (false, false, false);
        scaleTween?.Kill();
        VisibleNode.ScaleFactor = 1;
    }
}
