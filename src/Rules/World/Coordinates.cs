namespace com.bcv.qx.shared_session.handlers;

/// <summary>What may stand where, and what is in the way.</summary>
public class Coordinates : SessionHandler
{
    GridObjectPlayerState? overplappedWith;

    public Coordinates(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public Coordinates(SessionHandler parent) : base(parent) { }

    /// <summary>Whether an object fits there. Only its origin must lie in the playable area.</summary>
    /// <param name="skip">A building that is about to leave its old place.</param>
    public bool available(int x, int y, int w, int h, int r, BuildObjectPlayerState? skip = null)
    {
        if (!withinPlayableArea(x, y))
            return false;
        var blocker = Blocker(Footprint.Of(x, y, w, h, r), skip);
        overplappedWith = blocker ?? overplappedWith;
        return blocker == null;
    }

    /// <summary>What stood in the way when a place was last found taken. A refusal for lying outside does not change it.</summary>
    public GridObjectPlayerState? lastOverlappedObject() => overplappedWith;

    public static bool overlaps(int x1, int y1, int w1, int h1, int r1, int x2, int y2, int w2, int h2, int r2) =>
        Footprint.Of(x1, y1, w1, h1, r1).Overlaps(Footprint.Of(x2, y2, w2, h2, r2));

    public bool withinPlayableArea(int x, int y)
    {
        var area = data.getWorld().getPlayableArea();
        return area.getTopLeftX() <= x && x <= area.getBottomRightX() && area.getBottomRightY() <= y && y <= area.getTopLeftY();
    }

    /// <summary>Within the playable area, where no wood stands for good.</summary>
    public bool isOpenLand(int x, int y) =>
        withinPlayableArea(x, y) && !data.getWorld().getStaticObjects().Exists(o => Footprint.Of(o).Covers(x, y));

    GridObjectPlayerState? Blocker(Footprint spot, BuildObjectPlayerState? skip)
    {
        var (world, zoo) = (data.getWorld(), state.getPublicState());
        if (world.getStaticObjects().Find(o => Footprint.Of(o).Overlaps(spot)) is { } rock)
            return new StaticGridObjectPlayerState().setDataId(rock.getId());
        if (world.getExpansions()
            .Find(e => Footprint.Of(e).Overlaps(spot) && !zoo.getExpansions().Exists(own => own.getDataId() == e.getId())) is { } wild)
            return new ExpansionPlayerState().setDataId(wild.getId());
        return zoo.getBuildings().Find(b => b != skip && Covers(b, data.getOneOfBuildings(b.getDataId()), spot))
            ?? zoo.getRoad().Find(t => Covers(t, data.getOneOfRoad(t.getDataId()), spot))
            ?? (GridObjectPlayerState?)zoo.getWalls().Find(t => Covers(t, data.getOneOfWalls(t.getDataId()), spot));
    }

    static bool Covers(GridObjectPlayerState placed, GridObjectGameData? plan, Footprint spot) =>
        plan != null && Footprint.Of(placed, plan).Overlaps(spot);
}
