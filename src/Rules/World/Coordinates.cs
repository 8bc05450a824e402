namespace com.bcv.qx.shared_session.handlers;

/// <summary>
/// Checks where objects can stand, and finds what is in the way. Positions are those of origin cells, sizes are in cells, and rotations are
/// quarter turns clockwise: see <see cref="Footprint.Create(int, int, int, int, int)"/>.
/// </summary>
public class Coordinates : SessionHandler
{
    /// <summary>The object that <see cref="lastOverlappedObject"/> returns; null until one was in the way.</summary>
    GridObjectPlayerState? overlappedObject;

    public Coordinates(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public Coordinates(SessionHandler parent) : base(parent) { }

    /// <summary>
    /// Whether an object fits here: nothing is in the way, and its origin cell lies within the playable area. The other cells may lie
    /// outside. The object in the way is kept for <see cref="lastOverlappedObject"/>.
    /// </summary>
    /// <param name="x">The x of its origin cell.</param>
    /// <param name="y">The y of its origin cell.</param>
    /// <param name="w">The size along x without rotation.</param>
    /// <param name="h">The size along y without rotation.</param>
    /// <param name="r">Quarter turns clockwise, from 0 to 3.</param>
    /// <param name="skip">A building that is being moved, and so is not in the way.</param>
    public bool available(int x, int y, int w, int h, int r, BuildObjectPlayerState? skip = null)
    {
        if (!withinPlayableArea(x, y))
            return false;
        var blocker = FindBlocker(Footprint.Create(x, y, w, h, r), skip);
        overlappedObject = blocker ?? overlappedObject;
        return blocker == null;
    }

    /// <summary>
    /// The object that was in the way when <see cref="available"/> last found one; null if it never did. A refusal because of the playable
    /// area does not change it.
    /// </summary>
    public GridObjectPlayerState? lastOverlappedObject() => overlappedObject;

    /// <summary>
    /// Whether two objects share a cell. Each has an origin cell, a size without rotation, and quarter turns clockwise from 0 to 3.
    /// </summary>
    public static bool overlaps(int x1, int y1, int w1, int h1, int r1, int x2, int y2, int w2, int h2, int r2) =>
        Footprint.Create(x1, y1, w1, h1, r1).Overlaps(Footprint.Create(x2, y2, w2, h2, r2));

    /// <summary>Whether a cell lies within the playable area, whose borders belong to it.</summary>
    public bool withinPlayableArea(int x, int y)
    {
        var area = data.getWorld().getPlayableArea();
        return area.getTopLeftX() <= x && x <= area.getBottomRightX() && area.getBottomRightY() <= y && y <= area.getTopLeftY();
    }

    /// <summary>
    /// Whether the cell lies within the playable area and is not covered by forest that can never be cleared. Plots are ignored, also
    /// locked ones.
    /// </summary>
    public bool isOpenLand(int x, int y) =>
        withinPlayableArea(x, y) && !data.getWorld().getStaticObjects().Exists(o => Footprint.Create(o).Covers(x, y));

    /// <summary>
    /// Finds an object that covers a cell of the footprint: forest, a plot that is not bought, a building, a road or a wall, in this order.
    /// Null when there is none. Forest and such plots are not in the save, so they get a new record with only the id from the game data.
    /// </summary>
    /// <param name="skip">A building that is not in the way, or null.</param>
    GridObjectPlayerState? FindBlocker(Footprint footprint, BuildObjectPlayerState? skip)
    {
        var (worldData, publicState) = (data.getWorld(), state.getPublicState());
        if (worldData.getStaticObjects().Find(o => Footprint.Create(o).Overlaps(footprint)) is { } staticObject)
            return new StaticGridObjectPlayerState().setDataId(staticObject.getId());
        if (worldData.getExpansions().Find(e => Footprint.Create(e).Overlaps(footprint)
            && !publicState.getExpansions().Exists(unlocked => unlocked.getDataId() == e.getId())) is { } lockedPlot)
            return new ExpansionPlayerState().setDataId(lockedPlot.getId());
        return publicState.getBuildings().Find(b => b != skip && IsInWay(b, data.getOneOfBuildings(b.getDataId()), footprint))
            ?? publicState.getRoad().Find(t => IsInWay(t, data.getOneOfRoad(t.getDataId()), footprint))
            ?? (GridObjectPlayerState?)publicState.getWalls().Find(t => IsInWay(t, data.getOneOfWalls(t.getDataId()), footprint));
    }

    /// <summary>Whether an object in the zoo covers a cell of the footprint. Objects without game data cover nothing.</summary>
    static bool IsInWay(GridObjectPlayerState placedObject, GridObjectGameData? objectData, Footprint footprint) =>
        objectData != null && Footprint.Create(placedObject, objectData).Overlaps(footprint);
}
