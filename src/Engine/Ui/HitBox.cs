namespace Engine;

/// <summary>The area of a node that catches the pointer, with or without a picture.</summary>
public class HitBox : Component
{
    Widget? Fitted => Node.Get<Widget>() is { FitHitBox: true } widget ? widget : null;

    public Vector2 Size
    {
        get => Fitted is { } widget ? new(widget.Width, widget.Height) : field;
        set;
    }

    /// <summary>The middle of the area.</summary>
    public Vector2 Offset
    {
        get => Fitted?.Local.Center ?? field;
        set;
    }

    internal Rank Rank { get; set; }

    /// <summary>The point lies in the area, wherever it is in z.</summary>
    public bool Contains(Vector3 world) => Contains(new Vector2(world.X, world.Y));

    internal bool Contains(Vector2 world)
    {
        var off = Flat.ToLocal(Node, world) - Offset;
        return Math.Abs(off.X) <= Size.X / 2 && Math.Abs(off.Y) <= Size.Y / 2;
    }

    internal override void Appear() => Stage.Stir();
    internal override void Vanish() => Stage.Stir();
}
