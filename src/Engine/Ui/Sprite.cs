namespace Engine;

public enum SpriteKind { Simple, Sliced, Tiled, FillHorizontal, FillVertical, FillRadial }

public enum Flip { None, Horizontal, Vertical, Both }

/// <summary>Shows a picture.</summary>
public class Sprite : Widget
{
    public Picture? Picture { get; set; }
    public SpriteKind Kind { get; set; }

    /// <summary>The part shown of a filled sprite, 0 to 1.</summary>
    public float Amount { get; set; } = 1;

    public Flip Flip { get; set; }

    /// <summary>A sliced picture shows its middle.</summary>
    public bool Center { get; set; } = true;

    public void NativeSize() => throw new NotImplementedException();
}
