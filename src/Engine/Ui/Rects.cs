namespace Engine;

/// <summary>Ties an edge to a place between two edges of another rect, plus an offset.</summary>
public sealed class Anchor
{
    public Node? Target { get; set; }
    public float Relative { get; set; }
    public int Offset { get; set; }
}

/// <summary>Whatever has edges on the screen. The screen is 720 units high, its origin is in the middle.</summary>
public abstract class UiRect : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>With the alpha of everything above it.</summary>
    public float FinalAlpha => throw new NotImplementedException();

    public Anchor Left { get; } = new();
    public Anchor Right { get; } = new();
    public Anchor Bottom { get; } = new();
    public Anchor Top { get; } = new();

    /// <summary>The edges in the node's own space.</summary>
    public abstract Rect Local { get; }

    public void UpdateAnchors() => throw new NotImplementedException();
}

public enum Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Something drawn on the screen.</summary>
public abstract class Widget : UiRect
{
    public int Width { get; set; } = 100;
    public int Height { get; set; } = 100;
    public int Depth { get; set; }
    public Color Color { get; set; } = Color.White;
    public Pivot Pivot { get; set; } = Pivot.Center;
    public Material? Material { get; set; }

    /// <summary>The hit box on the same node keeps the widget's size.</summary>
    public bool FitHitBox { get; set; }

    /// <summary>Not clipped away.</summary>
    public bool Visible => throw new NotImplementedException();

    public override Rect Local => throw new NotImplementedException();

    /// <summary>Has old and new parent laid out and drawn again.</summary>
    public void Changed() => throw new NotImplementedException();

    /// <summary>Adds the widget's quads.</summary>
    protected internal virtual void Fill(UiMesh mesh) { }
}

public enum ClipKind { None, Region }

/// <summary>A sheet of widgets with a common depth, that can clip and scroll them.</summary>
public class Panel : UiRect
{
    public int Depth { get; set; }
    public ClipKind Clip { get; set; }
    public Rect Region { get; set; }
    public Vector2 ClipOffset { get; set; }
    public override Rect Local => throw new NotImplementedException();

    /// <summary>How far the content must move to lie inside the region.</summary>
    public Vector2 Constrain(Rect content) => throw new NotImplementedException();
}

/// <summary>The area of a node that catches the pointer, with or without a picture.</summary>
public class HitBox : Component
{
    public Vector2 Size { get; set; }
    public Vector2 Offset { get; set; }
    public bool Contains(Vector3 world) => throw new NotImplementedException();
}
