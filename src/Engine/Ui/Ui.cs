namespace Engine;

/// <summary>One finger or button on the widgets.</summary>
public sealed class Pointer
{
    public int Id { get; internal set; }
    public Node? Pressed { get; internal set; }
    public Node? Over { get; internal set; }
    public Vector2 Position { get; internal set; }

    /// <summary>Pixels since the press.</summary>
    public Vector2 Moved { get; internal set; }

    public Vector3 World { get; internal set; }
    public bool NoClick { get; set; }
}

/// <summary>The widgets of the screen, and what pointers do to them.</summary>
public static class Ui
{
    public static event Action<Node, bool>? Press;
    public static event Action<Node>? Click, DragStart, DragEnd;
    public static event Action<Node, Vector2>? Drag;

    /// <summary>The node under which all widgets live.</summary>
    public static Node Root => throw new NotImplementedException();

    public static Camera Camera => throw new NotImplementedException();

    /// <summary>The pointer whose event is delivered, and afterwards the last one.</summary>
    public static Pointer? Current { get; internal set; }

    public static IReadOnlyList<Pointer> Pointers => throw new NotImplementedException();
    public static bool IsOver(Pointer pointer) => throw new NotImplementedException();
    public static Node? HitAt(Vector2 screen) => throw new NotImplementedException();

    /// <summary>From a place in the world to one in the given widget's space, or in the widgets' world.</summary>
    public static Vector3 FromWorld(Vector3 point, Node? relativeTo) => throw new NotImplementedException();

    /// <summary>Units of the screen for a pixel.</summary>
    public static float PixelSize => throw new NotImplementedException();

    /// <summary>Takes the frame's raw input, fills <see cref="Input"/> and raises the widget events.</summary>
    internal static void Dispatch() => throw new NotImplementedException();

    /// <summary>Applies anchors and sizes.</summary>
    internal static void Layout() => throw new NotImplementedException();
}
