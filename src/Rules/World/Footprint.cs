namespace com.bcv.qx.shared_session;

/// <summary>The cells that an object covers, including all four borders. y increases upward.</summary>
public readonly record struct Footprint(int Left, int Bottom, int Right, int Top)
{
    /// <summary>Each quarter turn rotates the object around its origin cell.</summary>
    public static Footprint Create(int x, int y, int width, int height, int rotation) => rotation switch
    {
        0 => new(x, y, x + width - 1, y + height - 1),
        1 => new(x, y - width + 1, x + height - 1, y),
        2 => new(x - width + 1, y - height + 1, x, y),
        _ => new(x - height + 1, y, x, y + width - 1),
    };

    public static Footprint Create(StaticGridObjectGameData objectData) =>
        Create(objectData.getPosX(), objectData.getPosY(), objectData.getSizeWidth(), objectData.getSizeHeight(), 0);

    public static Footprint Create(GridObjectPlayerState placedObject, GridObjectGameData objectData) =>
        Create(placedObject.getPosX(), placedObject.getPosY(), objectData.getSizeWidth(), objectData.getSizeHeight(),
            placedObject.getRotation());

    public bool Covers(int x, int y) => Left <= x && x <= Right && Bottom <= y && y <= Top;

    public bool Overlaps(Footprint other) =>
        Left <= other.Right && other.Left <= Right && Bottom <= other.Top && other.Bottom <= Top;
}
