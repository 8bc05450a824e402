using com.bcv.qx.shared_session.handlers;
using Tools.Data.Tables;

namespace Tools.Data.Simulation;

/// <summary>Builds a zoo after the rows of a plan, in their order, as far as the player can pay for it.</summary>
sealed class SimulatedBuilder(AllGameData data, AllPlayerState state, Row[] plan)
{
    /// <summary>
    /// Parts of the ids of decorations beside paths. Each cell along a path uses the next of the eight entries. At an empty one, the cell
    /// stays free.
    /// </summary>
    static readonly string[][] decorationsBesidePaths =
        [["light"], ["env_flower"], ["bush_", "_bush"], ["env_flower"], ["env_tree", "_tree"], [], ["bench", "fountain", "statue"], []];

    /// <summary>How many kinds of trees or flowers are used: the newest that the player can buy.</summary>
    const int NewestKindCount = 7;

    /// <summary>The buildings of the plan. A row with "to_x" or "to_y" stands for one in each cell of a rectangle.</summary>
    readonly List<(string Id, int X, int Y)> plannedBuildings =
        [.. from row in plan where data.getOneOfBuildings(row["id"]) != null from cell in GetCells(row) select (row["id"], cell.X, cell.Y)];

    PublicStatePlayerState Zoo => state.getPublicState();

    /// <summary>Coins that are not spent on decorations, as the next building may cost as much.</summary>
    int ReservedCoins =>
        data.getBuildings().Where(kind => kind is not DecorationGameData && new Player(data, state).enoughExperienceToBuild(kind.getId()))
            .Max(kind => kind.getPrice().getAmount());

    /// <summary>The cells of a row in the plan: a rectangle up to "to_x" and "to_y", or a single one without these.</summary>
    static IEnumerable<(int X, int Y)> GetCells(Row row) =>
        GetRectangle(row.Number("x"), row.Number("y"), row.Number("to_x", row.Number("x")), row.Number("to_y", row.Number("y")));

    /// <summary>All cells of a rectangle. The right and top edges are included.</summary>
    static IEnumerable<(int X, int Y)> GetRectangle(int left, int bottom, int right, int top) =>
        from x in Enumerable.Range(left, right - left + 1) from y in Enumerable.Range(bottom, top - bottom + 1) select (x, y);

    /// <summary>
    /// Finishes what is under construction, buys the next planned plot, and all planned buildings that the player can pay for.
    /// </summary>
    public void BuildPlan()
    {
        foreach (var plot in Zoo.getExpansions()) new Expansion(data, state).finish(plot.getId());
        if (plan.FirstOrDefault(row => data.getWorld().getOneOfExpansions(row["id"]) != null
            && !Zoo.getExpansions().Exists(owned => owned.getDataId() == row["id"])) is { } next)
            new Expansion(data, state).unlock(next["id"]);
        foreach (var building in Zoo.getBuildings().Where(building => building.getTimer() > 0).ToList())
            new Buildings(data, state).finishBuilding(building.getId());
        foreach (var (id, x, y) in plannedBuildings.Where(building =>
            !Zoo.getBuildings().Exists(owned => owned.getDataId() == building.Id
                && (owned.getPosX(), owned.getPosY()) == (building.X, building.Y))))
        {
            var kind = data.getOneOfBuildings(id)!;
            if (!new Player(data, state).enoughExperienceToBuild(id) || !new Player(data, state).enoughVisitors(id)
                || !new Balance(data, state).enough(kind.getPrice())) continue;
            RemoveDecorations(Footprint.Create(x, y, kind.getSizeWidth(), kind.getSizeHeight(), 0));
            new Buildings(data, state).buyBuilding(id, x, y, 0);
        }
    }

    /// <summary>True if every kind of building in the plan has been built.</summary>
    public bool IsPlanBuilt =>
        plannedBuildings.TrueForAll(building => Zoo.getBuildings().Exists(owned => owned.getDataId() == building.Id));

    /// <summary>Buys the next plot, and one of each building that the zoo lacks, wherever there is room.</summary>
    public void BuildBeyondPlan()
    {
        if (data.getWorld().getExpansions().Find(plot => !Zoo.getExpansions().Exists(owned => owned.getDataId() == plot.getId())
            && new Expansion(data, state).IsReachable(plot)) is { } next)
            new Expansion(data, state).unlock(next.getId());
        var area = data.getWorld().getPlayableArea();
        foreach (var kind in data.getBuildings().Where(kind => kind is not DecorationGameData
            && !Zoo.getBuildings().Exists(owned => owned.getDataId() == kind.getId())))
            if (new Player(data, state).enoughExperienceToBuild(kind.getId()) && new Player(data, state).enoughVisitors(kind.getId())
                && new Balance(data, state).enough(kind.getPrice()))
                _ = GetRectangle(area.getTopLeftX(), area.getBottomRightY(), area.getBottomRightX(), area.getTopLeftY())
                    .Any(cell => new Buildings(data, state).buyBuilding(kind.getId(), cell.X, cell.Y, 0).getState());
    }

    /// <summary>Builds the planned paths, then puts decorations on free cells, as far as the player can pay for them.</summary>
    public void Decorate()
    {
        foreach (var (x, y) in plan.Where(row => row["id"] == "road").SelectMany(GetCells))
        {
            if (HasPath(x, y) || !new Coordinates(data, state).isOpenLand(x, y)) continue;
            RemoveDecorations(new(x, y, x, y));
            new Road(data, state).buildRoad(1, x, y);
        }
        var area = data.getWorld().getPlayableArea();
        foreach (var (x, y) in GetRectangle(area.getTopLeftX(), area.getBottomRightY(), area.getBottomRightX(), area.getTopLeftY())
            .OrderBy(cell => !IsBesidePath(cell.X, cell.Y)).ThenBy(cell => HashCell(cell.X, cell.Y)).ToList())
            if (!IsPlanned(x, y) && new Coordinates(data, state).available(x, y, 1, 1, 0)) AddDecoration(x, y);
    }

    /// <summary>A number from 0 to 63 that looks random, but is always the same for a cell.</summary>
    static int HashCell(int x, int y) => (x * 37 + y * 101 + x * y * 13) & 63;

    /// <summary>Buys a decoration for this cell if enough coins are left. It depends on the cell, and some cells stay empty.</summary>
    void AddDecoration(int x, int y)
    {
        var hash = HashCell(x, y);
        var idParts = IsBesidePath(x, y) ? decorationsBesidePaths[(x + y) & 7]
            : hash < 14 ? ["_tree"] : hash < 20 ? ["_bush", "env_flower"] : [];
        var availableKinds = data.getBuildings().OfType<DecorationGameData>().Where(kind => kind.getSizeWidth() == 1
            && Array.Exists(idParts, kind.getId().Contains) && new Player(data, state).enoughExperienceToBuild(kind.getId()))
            .TakeLast(NewestKindCount).ToList();
        if (availableKinds.Count > 0 && availableKinds[hash % availableKinds.Count] is var kind
            && new Balance(data, state).enough(CurrencyType.COINS, ReservedCoins + kind.getPrice().getAmount()))
            new Buildings(data, state).buyBuilding(kind.getId(), x, y, 0);
    }

    /// <summary>True if one of the four neighboring cells is part of a path.</summary>
    bool IsBesidePath(int x, int y) => HasPath(x - 1, y) || HasPath(x + 1, y) || HasPath(x, y - 1) || HasPath(x, y + 1);
    /// <summary>True if the cell is part of a path.</summary>
    bool HasPath(int x, int y) => Zoo.getRoad().Exists(tile => (tile.getPosX(), tile.getPosY()) == (x, y));
    /// <summary>True if the plan has a building or path on this cell.</summary>
    bool IsPlanned(int x, int y) => plannedBuildings.Exists(building => data.getOneOfBuildings(building.Id) is { } kind
        && Footprint.Create(building.X, building.Y, kind.getSizeWidth(), kind.getSizeHeight(), 0).Covers(x, y))
        || plan.Where(row => row["id"] == "road").SelectMany(GetCells).Contains((x, y));

    /// <summary>Sells the decorations that stand on these cells.</summary>
    void RemoveDecorations(Footprint footprint)
    {
        foreach (var decoration in Zoo.getBuildings().OfType<DecorationPlayerState>()
            .Where(decoration => footprint.Covers(decoration.getPosX(), decoration.getPosY())).ToList())
            new Decorations(data, state).sellDecoration(decoration.getId());
    }
}
