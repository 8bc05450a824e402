namespace Engine;

/// <summary>Positions of widgets in other spaces. Only x and y count, since a widget's scale may be 0 in z.</summary>
static class WidgetTransforms
{
    /// <summary>From the node's space to UI space.</summary>
    public static Matrix3x2 GetWorldMatrix(Node node) => ToMatrix3x2(node.WorldMatrix);

    /// <summary>From UI space to the node's space; NaN if the node is scaled to nothing.</summary>
    public static Vector2 ToLocal(Node node, Vector2 world) =>
        Matrix3x2.Invert(GetWorldMatrix(node), out var inverse) ? Vector2.Transform(world, inverse) : new(float.NaN);

    /// <summary>
    /// The matrix from one node's space to another's. Null if they have no node above them in common, or if the second one is scaled to
    /// nothing. It does not use the world matrices, so it is right even while a screen above both nodes grows from a scale of 0.
    /// </summary>
    public static Matrix3x2? GetMatrixBetween(Node from, Node to)
    {
        var up = Matrix3x2.Identity;
        var top = from;
        for (; top != null && !to.IsInside(top); top = top.Parent) up *= GetLocalMatrix(top);
        if (top == null) return null;
        var down = Matrix3x2.Identity;
        for (; to != top; to = to.Parent!) down *= GetLocalMatrix(to);
        return Matrix3x2.Invert(down, out var inverse) ? up * inverse : null;
    }

    /// <summary>The rectangle around all active widgets below a node, in the node's space; empty if there are none.</summary>
    public static Rect GetContentRect(Node node)
    {
        Rect? bounds = null;
        foreach (var child in node.ChildList) AddBounds(child, Matrix3x2.Identity, ref bounds);
        return bounds ?? default;
    }

    /// <summary>The smallest upright rectangle around a transformed one.</summary>
    public static Rect GetBounds(Rect rect, Matrix3x2 matrix)
    {
        var center = Vector2.Transform(rect.Center, matrix);
        var width = Math.Abs(rect.Width * matrix.M11) + Math.Abs(rect.Height * matrix.M21);
        var height = Math.Abs(rect.Width * matrix.M12) + Math.Abs(rect.Height * matrix.M22);
        return new(center.X - width / 2, center.Y - height / 2, width, height);
    }

    /// <summary>The part that two rectangles have in common. Its size is negative if they lie apart.</summary>
    public static Rect Intersect(Rect a, Rect b)
    {
        var (x, y) = (Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
        return new(x, y, Math.Min(a.Right, b.Right) - x, Math.Min(a.Top, b.Top) - y);
    }

    /// <summary>Extends a rectangle so that it contains the widgets of a node and of all below it. Inactive ones do not count.</summary>
    /// <param name="parentMatrix">From the space of the node's parent to that of the rectangle.</param>
    /// <param name="bounds">Null before the first widget.</param>
    static void AddBounds(Node node, Matrix3x2 parentMatrix, ref Rect? bounds)
    {
        if (!node.Active) return;
        var matrix = GetLocalMatrix(node) * parentMatrix;
        if (node.Get<Widget>() is { Enabled: true } widget)
        {
            var own = GetBounds(widget.LocalRect, matrix);
            bounds = bounds is { } others ? Rect.Union(others, own) : own;
        }
        foreach (var child in node.ChildList) AddBounds(child, matrix, ref bounds);
    }

    /// <summary>From the node's space to that of its parent.</summary>
    static Matrix3x2 GetLocalMatrix(Node node) => ToMatrix3x2(node.LocalMatrix);

    /// <summary>The part of a matrix that concerns x and y.</summary>
    static Matrix3x2 ToMatrix3x2(Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
}
