namespace Engine;

/// <summary>Ties an edge to a place between two edges of another rect, plus an offset.</summary>
public sealed class Anchor
{
    readonly UiElement owner;
    UiElement? targetElement;
    int targetElementVersion = -1;

    internal Anchor(UiElement owner) => this.owner = owner;

    /// <summary>Null leaves the edge free. A node without a rect counts as a point.</summary>
    public Node? Target { get; set { field = value; targetElementVersion = -1; owner.MarkAnchorsChanged(); } }

    /// <summary>0 is the left or lower edge of the target, 1 the right or upper one.</summary>
    public float Relative { get; set { field = value; owner.MarkAnchorsChanged(); } }

    public int Offset { get; set { field = value; owner.MarkAnchorsChanged(); } }

    /// <summary>Ties the edge.</summary>
    public void Set(Node target, float relative, int offset) => (Target, Relative, Offset) = (target, relative, offset);

    internal bool IsSet => Target is { IsAlive: true };

    /// <summary>Rises when the target moves or changes its size.</summary>
    internal int ChangeStamp => IsSet ? Target!.MoveCount + (TargetElement?.Version ?? 0) : 0;

    internal UiElement? TargetElement
    {
        get
        {
            // The stage hears nothing of what a hidden node gets.
            if (targetElement == null || targetElementVersion != WidgetOrder.Version)
                (targetElement, targetElementVersion) = (Target?.Get<UiElement>(), WidgetOrder.Version);
            return targetElement;
        }
    }

    internal float GetX(float valueWhenFree) => GetTargetRect() is { } targetRect
        ? targetRect.X + targetRect.Width * Relative + Offset : valueWhenFree;
    internal float GetY(float valueWhenFree) => GetTargetRect() is { } targetRect
        ? targetRect.Y + targetRect.Height * Relative + Offset : valueWhenFree;

    /// <summary>The target's edges as the parent of the anchored rect sees them.</summary>
    Rect? GetTargetRect() => IsSet && owner.Node.Parent is { } parent && WidgetTransforms.GetMatrixBetween(Target!, parent) is { } matrix
        ? WidgetTransforms.GetBounds(TargetElement?.LocalRect ?? default, matrix) : null;
}
