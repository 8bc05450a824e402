namespace Engine;

/// <summary>The area of a node that catches the pointer, with or without a picture.</summary>
public class HitBox : Component
{
    Widget? FittedWidget => Node.Get<Widget>() is { FitHitBox: true } widget ? widget : null;

    public Vector2 Size
    {
        get => FittedWidget is { } widget ? new(widget.Width, widget.Height) : field;
        set;
    }

    /// <summary>The middle of the area.</summary>
    public Vector2 Offset
    {
        get => FittedWidget?.LocalRect.Center ?? field;
        set;
    }

    internal DrawOrder DrawOrder { get; set; }

    /// <summary>A factor on the size, for a node that gives way under the finger.</summary>
    internal float SizeFactor { get; set; } = 1;

    internal bool Contains(Vector2 world)
    {
        var fromCenter = WidgetTransforms.ToLocal(Node, world) - Offset;
        var halfSize = Size * SizeFactor / 2;
        return Math.Abs(fromCenter.X) <= halfSize.X && Math.Abs(fromCenter.Y) <= halfSize.Y;
    }

    internal override void Register() => WidgetOrder.MarkChanged();
    internal override void Unregister() => WidgetOrder.MarkChanged();
}
