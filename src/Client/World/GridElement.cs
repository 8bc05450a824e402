namespace Client;

/// <summary>Something that the save and the data know by a number and a name.</summary>
public abstract class DataElement : Component
{
    /// <summary>The number in the save; −1 until it has one.</summary>
    public int id { get; set; } = -1;

    /// <summary>The row of the game's data.</summary>
    public string type { get; set; } = "";
}

/// <summary>Whatever stands on the zoo's grid.</summary>
public abstract class GridElement : DataElement
{
    public int PosX { get; protected set; } = int.MaxValue;
    public int PosY { get; protected set; } = int.MaxValue;
    public int Width { get; protected set; }
    public int Height { get; protected set; }

    /// <summary>Quarter turns, 0 to 3.</summary>
    public int Angle { get; protected set; } = int.MaxValue;

    public bool IsPickedUp { get; protected set; }

    /// <summary>Its middle; tooltips hang there.</summary>
    public Node Center => Node.Children[0];

    public Vector3 RealCenter => Center.Position;
}
