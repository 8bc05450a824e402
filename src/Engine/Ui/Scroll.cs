namespace Engine;

public enum Axis { Horizontal, Vertical, Both }

/// <summary>Moves a panel's content under its region, by drag, momentum, wheel or code.</summary>
public class Scroll : Component
{
    public Axis Axis { get; set; } = Axis.Vertical;
    public Vector2 Momentum { get; set; }

    /// <summary>0 is the start, 1 the end.</summary>
    public Vector2 Amount { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool SpringBack { get; set; } = true;
    public float Multiplier { get; set; } = 1;
    public Rect Content => throw new NotImplementedException();
    public Calls DragDone { get; } = new();
    public Calls Stopped { get; } = new();
    public void Reset() => throw new NotImplementedException();
}

/// <summary>Hands the drags of its node to a scroll view.</summary>
public class DragScroll : Component
{
    public Scroll? Scroll { get; set; }
}

public class Spring : Component
{
    public static Spring To(Node node, Vector3 local, float strength) => throw new NotImplementedException();
}

/// <summary>Lays its children out in rows or columns.</summary>
public class CellGrid : Component
{
    public int CellWidth { get; set; }
    public int CellHeight { get; set; }
    public int MaxPerLine { get; set; }
    public bool SkipTransparent { get; set; }
    public IReadOnlyList<Node> Items => throw new NotImplementedException();
    public Calls Placed { get; } = new();
    public void Layout() => throw new NotImplementedException();
}
