namespace com.bcv.qx.shared_session;

/// <summary>The cells that an object covers, as a rectangle whose four borders belong to it. x increases to the right, y upward.</summary>
public readonly record struct Footprint(int Left, int Bottom, int Right, int Top)
{
    /// <summary>
    /// The cells of an object that is rotated around its origin cell. Without rotation, this is the lower left cell of the object. With 1,
    /// 2 and 3 quarter turns, it is the upper left, upper right and lower right one.
    /// </summary>
    /// <param name="x">The x of the origin cell.</param>
    /// <param name="y">The y of the origin cell.</param>
    /// <param name="width">The size along x without rotation.</param>
    /// <param name="height">The size along y without rotation.</param>
    /// <param name="rotation">Quarter turns clockwise, from 0 to 3.</param>
    public static Footprint Create(int x, int y, int width, int height, int rotation) => rotation switch
    {
        0 => new(x, y, x + width - 1, y + height - 1),
        1 => new(x, y - width + 1, x + height - 1, y),
        2 => new(x - width + 1, y - height + 1, x, y),
        _ => new(x - height + 1, y, x, y + width - 1),
    };

    /// <summary>The cells of an object whose position stands in the game data. It is never rotated.</summary>
    public static Footprint Create(StaticGridObjectGameData objectData) =>
        Create(objectData.getPosX(), objectData.getPosY(), objectData.getSizeWidth(), objectData.getSizeHeight(), 0);

    /// <summary>The cells of an object in the zoo, with its rotation.</summary>
    public static Footprint Create(GridObjectPlayerState placedObject, GridObjectGameData objectData) =>
        Create(placedObject.getPosX(), placedObject.getPosY(), objectData.getSizeWidth(), objectData.getSizeHeight(),
            placedObject.getRotation());

    /// <summary>Whether the cell is one of these.</summary>
    public bool Covers(int x, int y) => Left <= x && x <= Right && Bottom <= y && y <= Top;

    /// <summary>Whether both have a cell in common.</summary>
    public bool Overlaps(Footprint other) =>
        Left <= other.Right && other.Left <= Right && Bottom <= other.Top && other.Bottom <= Top;
}
