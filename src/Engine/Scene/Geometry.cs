namespace Engine;

/// <summary>A rectangle whose sides are horizontal and vertical. X and y are those of its lower left corner; y goes up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    /// <summary>True if the point lies in the rectangle or on its edge.</summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;

    /// <summary>The rectangle with a margin on each side. A negative margin makes it smaller.</summary>
    public Rect Expand(float margin) => new(X - margin, Y - margin, Width + 2 * margin, Height + 2 * margin);

    /// <summary>The rest of the rectangle around a part inside it, in four pieces. Some may be empty.</summary>
    public Rect[] GetPartsAround(in Rect part) =>
    [
        new(X, Y, part.X - X, Height), new(part.Right, Y, Right - part.Right, Height),
        new(part.X, Y, part.Width, part.Y - Y), new(part.X, part.Top, part.Width, Top - part.Top),
    ];

    /// <summary>The rectangle between two corners: the lower left one and the upper right one.</summary>
    public static Rect FromCorners(Vector2 low, Vector2 high) => new(low.X, low.Y, high.X - low.X, high.Y - low.Y);

    /// <summary>The smallest rectangle that contains both.</summary>
    public static Rect Union(Rect a, Rect b)
    {
        var (x, y) = (Math.Min(a.X, b.X), Math.Min(a.Y, b.Y));
        return new(x, y, Math.Max(a.Right, b.Right) - x, Math.Max(a.Top, b.Top) - y);
    }
}

/// <summary>A box in the world whose sides are parallel to the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;
}

/// <summary>A ray. Its direction has the length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>The point of the ray at a distance from its origin.</summary>
    public Vector3 GetPoint(float distance) => Origin + Direction * distance;
}
