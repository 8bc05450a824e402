namespace Art;

/// <summary>The sides of a cell, in the order of a walk around it. The top is toward −X, the right toward +Z.</summary>
[Flags]
enum Sides { None = 0, Top = 1, Right = 2, Bottom = 4, Left = 8, All = 15 }

/// <summary>The corners of a cell. On the same walk, each comes just before the side with the same index.</summary>
[Flags]
enum Corners { None = 0, TopLeft = 1, TopRight = 2, BottomRight = 4, BottomLeft = 8, All = 15 }

/// <summary>
/// The size of a cell, and its sides and corners by their index. An index below 0 or above 3 continues the walk around the cell.
/// </summary>
static class Cells
{
    public const float CellSize = 5;

    /// <summary>The directions from the middle of a cell to its sides, as (x, z), in the order of <see cref="Sides"/>.</summary>
    public static readonly Vector2[] Directions = [new(-1, 0), new(0, 1), new(1, 0), new(0, -1)];

    /// <summary>True if the side with this index is among them.</summary>
    public static bool Has(this Sides sides, int index) => ((int)sides >> (index & 3) & 1) != 0;

    /// <summary>True if the corner with this index is among them.</summary>
    public static bool Has(this Corners corners, int index) => ((int)corners >> (index & 3) & 1) != 0;

    /// <summary>The side with this index.</summary>
    public static Sides GetSide(int index) => (Sides)(1 << (index & 3));

    /// <summary>The corner with this index.</summary>
    public static Corners GetCorner(int index) => (Corners)(1 << (index & 3));
}
