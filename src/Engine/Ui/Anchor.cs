namespace Engine;

/// <summary>
/// Ties one edge of a UI element to a point of another node, plus an offset. While the element is active, the edge is moved there at the
/// end of each frame. The opposite edge stays unless it is tied, too: so one anchor changes the element's size, and two can move it.
/// </summary>
public sealed class Anchor
{
    /// <summary>The element whose edge this is.</summary>
    readonly UiElement owner;

    /// <summary>The widget or panel on <see cref="Target"/> when it was last looked for; null if there was none.</summary>
    UiElement? targetElement;

    /// <summary>
    /// The <see cref="WidgetOrder.Version"/> for which <see cref="targetElement"/> is right; null if it must be looked for again.
    /// </summary>
    int? targetElementVersion;

    internal Anchor(UiElement owner) => this.owner = owner;

    /// <summary>
    /// The node to which the edge is tied. Null or a destroyed node leaves the edge free. A node without a UI element counts as a point.
    /// </summary>
    public Node? Target { get; set { field = value; targetElementVersion = null; owner.MarkAnchorsChanged(); } }

    /// <summary>The position on the target: 0 for its left or lower edge, 1 for the right or upper one, 0.5 for the middle.</summary>
    public float Relative { get; set { field = value; owner.MarkAnchorsChanged(); } }

    /// <summary>Units between the position on the target and the edge. A positive number moves the edge to the right or up.</summary>
    public int Offset { get; set { field = value; owner.MarkAnchorsChanged(); } }

    /// <summary>Ties the edge to a node, with all three values.</summary>
    /// <param name="relative">
    /// The position on the target: 0 for its left or lower edge, 1 for the right or upper one, 0.5 for the middle.
    /// </param>
    /// <param name="offset">Units to the right or up from that position to the edge.</param>
    public void Set(Node target, float relative, int offset) => (Target, Relative, Offset) = (target, relative, offset);

    /// <summary>True if the edge is tied to a node that has not been destroyed.</summary>
    internal bool IsSet => Target is { IsAlive: true };

    /// <summary>Rises when the target moves, or changes its size or look. 0 while the edge is free.</summary>
    internal int ChangeStamp => IsSet ? Target!.MoveCount + (TargetElement?.Version ?? 0) : 0;

    /// <summary>The widget or panel on the target node; null if it has none.</summary>
    internal UiElement? TargetElement
    {
        get
        {
            // WidgetOrder does not notice when a hidden node gets an element. So a missing one is looked for each time.
            if (targetElement == null || targetElementVersion != WidgetOrder.Version)
                (targetElement, targetElementVersion) = (Target?.Get<UiElement>(), WidgetOrder.Version);
            return targetElement;
        }
    }

    /// <summary>
    /// The x of the edge in the space of the owner's parent, or <paramref name="valueWhenFree"/> if the edge is not tied.
    /// </summary>
    internal float GetX(float valueWhenFree) =>
        GetTargetRect() is { } targetRect ? targetRect.X + targetRect.Width * Relative + Offset : valueWhenFree;

    /// <summary>
    /// The y of the edge in the space of the owner's parent, or <paramref name="valueWhenFree"/> if the edge is not tied.
    /// </summary>
    internal float GetY(float valueWhenFree) =>
        GetTargetRect() is { } targetRect ? targetRect.Y + targetRect.Height * Relative + Offset : valueWhenFree;

    /// <summary>
    /// The target's edges in the space of the owner's parent. Null if the edge is not tied, or if no node lies above both.
    /// </summary>
    Rect? GetTargetRect() => IsSet && owner.Node.Parent is { } parent && WidgetTransforms.GetMatrixBetween(Target!, parent) is { } matrix
        ? WidgetTransforms.GetBounds(TargetElement?.LocalRect ?? default, matrix) : null;
}
