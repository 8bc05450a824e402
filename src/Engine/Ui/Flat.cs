namespace Engine;

/// <summary>Transforms of widgets. They count x and y alone, since a widget may be scaled to nothing in z.</summary>
static class Flat
{
    public static Matrix3x2 World(Node node)
    {
        var m = node.World;
        return new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
    }

    /// <summary>From one node's space to another's; null is the world. What is scaled to nothing has no inside.</summary>
    public static Matrix3x2 Between(Node from, Node? to)
    {
        var world = World(from);
        return to == null ? world : Matrix3x2.Invert(World(to), out var back) ? world * back : default;
    }

    public static Vector2 ToLocal(Node node, Vector2 world) =>
        Matrix3x2.Invert(World(node), out var back) ? Vector2.Transform(world, back) : new(float.NaN);

    /// <summary>The upright rect around the transformed one.</summary>
    public static Rect Bounds(Rect rect, Matrix3x2 by)
    {
        var center = Vector2.Transform(rect.Center, by);
        var width = Math.Abs(rect.Width * by.M11) + Math.Abs(rect.Height * by.M21);
        var height = Math.Abs(rect.Width * by.M12) + Math.Abs(rect.Height * by.M22);
        return new(center.X - width / 2, center.Y - height / 2, width, height);
    }

    /// <summary>What two rects have in common; a negative size when they lie apart.</summary>
    public static Rect Common(Rect a, Rect b)
    {
        float x = Math.Max(a.X, b.X), y = Math.Max(a.Y, b.Y);
        return new(x, y, Math.Min(a.Right, b.Right) - x, Math.Min(a.Top, b.Top) - y);
    }
}
