namespace Engine;

/// <summary>
/// Puts the children of its node into rows of equal cells, from the node to the right and down. It does not notice when children or
/// properties change: call <see cref="Layout"/> then.
/// </summary>
public class CellGrid : Component
{
    /// <summary>Units from one cell to the next.</summary>
    public int CellWidth { get; set; } = 100;

    /// <summary>Units from one row down to the next.</summary>
    public int CellHeight { get; set; } = 100;

    /// <summary>Cells in a row. 1 makes a single column, 0 a single row.</summary>
    public int MaxPerLine { get; set; }

    /// <summary>The active children, in their order. Hidden ones take no cell.</summary>
    public IReadOnlyList<Node> Items => [.. Node.ChildList.Where(child => child.Active)];

    /// <summary>
    /// Moves the active children to their cells; the first cell is at the node itself. Call it after a change: by itself, it only happens
    /// when the grid becomes active.
    /// </summary>
    public void Layout()
    {
        var items = Items;
        var perLine = MaxPerLine > 0 ? MaxPerLine : Math.Max(1, items.Count);
        for (var i = 0; i < items.Count; i++)
            items[i].LocalPosition = new(i % perLine * CellWidth, -(i / perLine) * CellHeight, items[i].LocalPosition.Z);
    }

    /// <summary>Moves the children to their cells when the grid becomes active.</summary>
    internal override void Register() => Layout();
}
