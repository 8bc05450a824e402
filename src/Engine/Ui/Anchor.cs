namespace Engine;

/// <summary>Ties one edge of a UI element to another node: to a position between two of its edges, plus an offset.</summary>
public sealed class Anchor
{
    readonly UiElement owner;
    UiElement? targetElement;
    int targetElementVersion = -1;

    internal Anchor(UiElement owner) => this.owner = owner;

    /// <summary>The node to which the edge is tied; null leaves the edge free. A node without a UI element counts as a point.</summary>
    public Node? Target { get; set { field = value; targetElementVersion = -1; owner.MarkAnchorsChanged(); } }

    /// <summary>0 for the left or lower edge of the target, 1 for the right or upper one.</summary>
    public float Relative { get; set { field = value; owner.MarkAnchorsChanged(); } }

    /// <summary>Units from there to the right or up.</summary>
    public int Offset { get; set { field = value; owner.MarkAnchorsChanged(); } }

    /// <summary>Sets all three values.</summary>
    public void Set(Node target, float relative, int offset) => (Target, Relative, Offset) = (target, relative, offset);

    internal bool IsSet => Target is { IsAlive: true };

    /// <summary>Rises when the target moves or changes its size.</summary>
    internal int ChangeStamp => IsSet ? Target!.MoveCount + (TargetElement?.Version ?? 0) : 0;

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

    /// <summary>Where the edge belongs, or <paramref name="valueWhenFree"/> if it is not tied.</summary>
    internal float GetX(float valueWhenFree) =>
        GetTargetRect() is { } targetRect ? targetRect.X + targetRect.Width * Relative + Offset : valueWhenFree;

    /// <summary>Where the edge belongs, or <paramref name="valueWhenFree"/> if it is not tied.</summary>
    internal float GetY(float valueWhenFree) =>
        GetTargetRect() is { } targetRect ? targetRect.Y + targetRect.Height * Relative + Offset : valueWhenFree;

    /// <summary>The target's edges in the space of the owner's parent.</summary>
    Rect? GetTargetRect() => IsSet && owner.Node.Parent is { } parent && WidgetTransforms.GetMatrixBetween(Target!, parent) is { } matrix
        ? WidgetTransforms.GetBounds(TargetElement?.LocalRect ?? default, matrix) : null;
}
