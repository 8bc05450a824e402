namespace Engine;

/// <summary>Puts the children of its node into rows of equal cells, from the node to the right and down.</summary>
public class CellGrid : Component
{
    public int CellWidth { get; set; } = 100;
    public int CellHeight { get; set; } = 100;

    /// <summary>Cells in a row. 1 makes a single column, 0 a single row.</summary>
    public int MaxPerLine { get; set; }

    /// <summary>The active children, in their order.</summary>
    public IReadOnlyList<Node> Items => [.. Node.ChildList.Where(child => child.Active)];

    /// <summary>Moves the children to their cells.</summary>
    public void Layout()
    {
        var items = Items;
        var perLine = MaxPerLine > 0 ? MaxPerLine : Math.Max(1, items.Count);
        for (var i = 0; i < items.Count; i++)
            items[i].LocalPosition = new(i % perLine * CellWidth, -(i / perLine) * CellHeight, items[i].LocalPosition.Z);
    }

    internal override void Register() => Layout();
}
