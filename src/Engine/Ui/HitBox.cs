namespace Engine;

/// <summary>The area in which a node reacts to the pointer. Without one, the pointer passes through the node.</summary>
public class HitBox : Component
{
    /// <summary>
    /// The area is this much wider on each side. Otherwise rounding would decide about a pointer exactly on the edge, in each frame anew
    /// while the node changes its <see cref="Node.ScaleFactor"/>.
    /// </summary>
    const float EdgeTolerance = 0.01f;

    /// <summary>A wider area is a background.</summary>
    const float MinBackgroundWidth = 700;

    /// <summary>The widget on the node, if it sets the area: see <see cref="Widget.FitHitBox"/>. Null otherwise.</summary>
    Widget? FittedWidget => Node.Get<Widget>() is { FitHitBox: true } widget ? widget : null;

    /// <summary>
    /// Width and height of the area, in the node's space. While a widget on the node has <see cref="Widget.FitHitBox"/>, they are those of
    /// the widget, and setting them has no effect.
    /// </summary>
    public Vector2 Size
    {
        get => FittedWidget is { } widget ? new(widget.Width, widget.Height) : field;
        set;
    }

    /// <summary>
    /// The center of the area, from the node. While a widget on the node has <see cref="Widget.FitHitBox"/>, it is that of the widget, and
    /// setting it has no effect.
    /// </summary>
    public Vector2 Offset
    {
        get => FittedWidget?.LocalRect.Center ?? field;
        set;
    }

    /// <summary>A part of the area through which the pointer passes, in the node's space. Null for none.</summary>
    public Rect? Hole { get; set; }

    /// <summary>True for an area that is too large for a button, such as the dark part beside a popup.</summary>
    internal bool IsBackground => Size.X >= MinBackgroundWidth;

    /// <summary>Where areas overlap, the one with the highest order gets the pointer. <see cref="WidgetOrder"/> sets it.</summary>
    internal DrawOrder DrawOrder { get; set; }

    /// <summary>
    /// True if a point in UI space lies in the area. It does not matter whether the node is visible there. The area keeps its size while
    /// the node has a <see cref="Node.ScaleFactor"/>: otherwise a press near the edge of a button would leave it.
    /// </summary>
    internal bool Contains(Vector2 uiPosition)
    {
        var position = WidgetTransforms.ToLocal(Node, uiPosition) * Node.ScaleFactor;
        var fromCenter = position - Offset;
        var halfSize = Size / 2 + new Vector2(EdgeTolerance);
        return Math.Abs(fromCenter.X) <= halfSize.X && Math.Abs(fromCenter.Y) <= halfSize.Y && Hole?.Contains(position) != true;
    }

    /// <summary>Adds the hit box to the list of <see cref="WidgetOrder"/>.</summary>
    internal override void Register() => WidgetOrder.MarkChanged();

    /// <summary>Removes the hit box from the list of <see cref="WidgetOrder"/>.</summary>
    internal override void Unregister() => WidgetOrder.MarkChanged();
}
