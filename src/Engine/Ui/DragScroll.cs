namespace Engine;

/// <summary>Hands the drags of its node to a scroll view: the given one or the next up the tree.</summary>
public class DragScroll : Component, IPress, IDrag
{
    Scroll? held;

    public Scroll? Scroll { get; set; }

    void IPress.OnPress(bool down)
    {
        held?.LetGo();
        held = down ? Scroll.Of(Node) : null;
        held?.Hold();
    }

    void IDrag.OnDrag(Vector2 pixels)
    {
        if (held is { On: true }) held.Drag(pixels);
    }

    internal override void Vanish() => ((IPress)this).OnPress(false);
}
