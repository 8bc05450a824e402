namespace Engine;

/// <summary>The area in which a node reacts to the pointer.</summary>
public class HitBox : Component
{
    /// <summary>The widget that sets the area, if any: see <see cref="Widget.FitHitBox"/>.</summary>
    Widget? FittedWidget => Node.Get<Widget>() is { FitHitBox: true } widget ? widget : null;

    /// <summary>Width and height of the area, in the node's space. A widget with <see cref="Widget.FitHitBox"/> sets them.</summary>
    public Vector2 Size
    {
        get => FittedWidget is { } widget ? new(widget.Width, widget.Height) : field;
        set;
    }

    /// <summary>The center of the area, from the node. A widget with <see cref="Widget.FitHitBox"/> sets it.</summary>
    public Vector2 Offset
    {
        get => FittedWidget?.LocalRect.Center ?? field;
        set;
    }

    /// <summary>Where areas overlap, the one with the highest order gets the pointer. <see cref="WidgetOrder"/> sets it.</summary>
    internal DrawOrder DrawOrder { get; set; }

    /// <summary>A factor for the size. It makes up for the scale of a pressed button.</summary>
    internal float SizeFactor { get; set; } = 1;

    /// <summary>True if a point in UI space lies in the area. Whether a panel hides the point does not matter here.</summary>
    internal bool Contains(Vector2 uiPosition)
    {
        var fromCenter = WidgetTransforms.ToLocal(Node, uiPosition) - Offset;
        var halfSize = Size * SizeFactor / 2;
        return Math.Abs(fromCenter.X) <= halfSize.X && Math.Abs(fromCenter.Y) <= halfSize.Y;
    }

    internal override void Register() => WidgetOrder.MarkChanged();
    internal override void Unregister() => WidgetOrder.MarkChanged();
}
