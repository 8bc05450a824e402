using com.bcv.qx.shared_session.handlers;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>The first hour is played in a copy of the zoo. The real one begins at this level.</summary>
    const int StartLevel = 4;

    /// <summary>The zoos of new players, of unknown players and of the neighbor must exist.</summary>
    void CheckRequiredZoos()
    {
        foreach (var zoo in new[] { "playerState", "viewPlayerState", NeighborId })
            Require(files.Saves.ContainsKey(zoo), "zoos", $"\"{zoo}\" is missing");
    }

    /// <summary>Checks all packaged zoos: where things stand, ranks, barns, avatars and names. Each friend needs a zoo.</summary>
    public void CheckSaves()
    {
        foreach (var (name, save) in files.Saves)
        {
            var zoo = save.getPublicState();
            CheckPlacement(zoo);
            Require(zoo.getPlayerMilestone().getCurrentMilestone() is var rank && rank >= 0 && rank < data.getMilestones().Count, "zoos",
                $"{name} has a rank that does not exist");
            Require(zoo.getBarnCapacity().getCurUpgrade() is var barn && barn >= 0 && barn < data.getBarnUpgrades().Count, "zoos",
                $"{name} has a barn that does not exist");
            Require(data.getProfile().getOneOfAvatars(zoo.getPlayerProfile().getPlayerAvatar()) != null, "zoos",
                $"{name} has an avatar that does not exist");
        }
        CheckStartingZoo(files.Saves["playerState"]);
        foreach (var (name, save) in files.Saves.Where(s => s.Key != "playerState"))
            Require(save.getPublicState().getPlayerProfile().getZooName().Length is >= 3 and <= 14, "zoos",
                $"{name} must have a name of 3 to 14 letters");
        foreach (var friend in files.Saves["playerState"].getPrivateState().getFriendsList())
            Require(files.Saves.ContainsKey(friend.getId()), "zoos", $"there is no zoo of the friend {friend.getId()}");
    }

    /// <summary>All buildings, roads and walls must stand on opened land, and none may overlap another.</summary>
    void CheckPlacement(PublicStatePlayerState zoo)
    {
        var area = data.getWorld().getPlayableArea();
        var openedPlots = zoo.getExpansions().Select(e => e.getDataId()).ToHashSet();
        Footprint[] closedAreas = [.. data.getWorld().getExpansions().Where(p => !openedPlots.Contains(p.getId()))
            .Concat(data.getWorld().getStaticObjects()).Select(Footprint.Create)];
        var occupied = new List<Footprint>();
        foreach (var gridObject in GetGridObjects(zoo))
        {
            var footprint = GetFootprint(gridObject, gridObject.getRotation());
            Require(!occupied.Exists(footprint.Overlaps), gridObject, "it stands on something else");
            Require(gridObject is not RoadPlayerState road || data.getOneOfRoad(road.getDataId()) != null, "roads",
                "a zoo has a kind that is missing here");
            Require(gridObject is not WallPlayerState wall || data.getOneOfWalls(wall.getDataId()) != null, "walls",
                "a zoo has a kind that is missing here");
            if (gridObject is BuildObjectPlayerState building
                && data.getOneOfBuildings(building.getDataId())!.getRequiredLevel() is var level)
                Require(level <= zoo.getPlayerLevelExp().getCurrentLevel(), gridObject,
                    $"it comes at level {level}, and the zoo is at {zoo.getPlayerLevelExp().getCurrentLevel()}");
            Require(footprint.Left >= area.getTopLeftX() && footprint.Right <= area.getBottomRightX() && footprint.Bottom >= 0
                && footprint.Top <= area.getTopLeftY()
                && !closedAreas.Any(footprint.Overlaps), gridObject, "it stands outside of the open land");
            occupied.Add(footprint);
        }
    }

    /// <summary>All roads, walls and buildings of a zoo.</summary>
    static IEnumerable<GridObjectPlayerState> GetGridObjects(PublicStatePlayerState zoo) =>
        [.. zoo.getRoad(), .. zoo.getWalls(), .. zoo.getBuildings()];

    /// <summary>The cells that something covers with this rotation. A road or wall covers one.</summary>
    /// <param name="rotation">Quarter turns, from 0 to 3.</param>
    Footprint GetFootprint(GridObjectPlayerState gridObject, int rotation)
    {
        var buildingData = gridObject is BuildObjectPlayerState building ? data.getOneOfBuildings(building.getDataId()) : null;
        return Footprint.Create(gridObject.getPosX(), gridObject.getPosY(), buildingData?.getSizeWidth() ?? 1,
            buildingData?.getSizeHeight() ?? 1, rotation);
    }

    /// <summary>The cells of the first four fields, counted from the first one.</summary>
    static readonly (int X, int Y)[] firstFieldOffsets = [(0, 0), (1, 0), (1, -1), (0, -1)];

    /// <summary>The zoo of a new player must contain what the first hour has shown.</summary>
    void CheckStartingZoo(AllPlayerState save)
    {
        var zoo = save.getPublicState();
        var privateState = save.getPrivateState();
        var requiredExperience = data.getPlayerLevelExp().getRequiredExpLevel();
        int CountItem(string item) => privateState.getOneOfGameItems(item)?.getAmount() ?? 0;
        int CountMoney(int currency) => privateState.getOneOfCurrencies(currency)?.getAmount() ?? 0;
        int CountBuildings(string id) => zoo.getBuildings().Count(b => b.getDataId() == id);

        (bool Holds, string Message)[] rules =
        [
            (zoo.getPlayerProfile().getZooName() == "", "have no name yet"),
            (zoo.getPlayerLevelExp().getCurrentLevel() == StartLevel, $"begin at level {StartLevel}"),
            (zoo.getPlayerLevelExp().getCurrentExp() == 171 - requiredExperience.Take(3).Sum(),
                $"have {171 - requiredExperience.Take(3).Sum()} experience"),
            (privateState.getCurrencies().Select(c => c.getId()).SequenceEqual([0, 1, 2, 3]), "hold all currencies in their order"),
            (CountMoney(0) >= 544 && CountMoney(1) >= 2, "have 544 coins and 2 cash at least"),
            (privateState.getSettings().getMusic() is > 0 and <= 1 && privateState.getSettings().getSounds() is > 0 and <= 1,
                "have music and sounds above 0, and at most at 1"),
            (privateState.getMainQuests().Select(q => q.getId()).SequenceEqual(["bakery_end", "habitat_lion_end", "lion1"]),
                "have completed the first three quests"),
            (CountItem("material_barn_hammer") == 3 && CountItem("card_lion") == 2, "hold 3 hammers and 2 lion cards"),
            (new Barn(data, save) is var barn && barn.getBarnCapacity() - barn.getBarnFreeSpace() == 7,
                "have 7 items in the barn that take up space"),
            (privateState.getGameItems().Exists(i => i is CareItemPlayerState), "hold some care items"),
            (zoo.getBuildings() is [HabitatPlayerState habitat, ..] && habitat.getId() == 1 && habitat.getDataId() == "habitat_lion"
                && habitat.getAnimals().Count == 1, "have the lion in building 1"),
            (new[] { "bakery", "rescue_center", "order_center", "barn" }.All(id => CountBuildings(id) == 1)
                && zoo.getBuildings().Exists(b => b is AnimalFarmPlayerState),
                    "have a bakery, a rescue center, an order center, a barn and a farm"),
            (CountBuildings("field") == 4 && AreFirstFieldsEmptyAndInPlace(zoo), "have 4 empty fields in a square"),
            (zoo.getFarmOrders().Count > 0, "have orders"),
            (zoo.getRescueCenter().getHelicopters() is [{ } helicopter] && helicopter.getUniqueId() == 1 && helicopter.getTimer() == 0
                && privateState.getIdGenerator().getRescueUniqueId() == 2, "have one waiting helicopter, numbered 1"),
            (zoo.getRoad().Exists(r => r.getIsStatic() == 1), "have a fixed road at the entrance"),
            (zoo.getZooAnimals().Sum(a => ((ZooAnimalGameData)data.getOneOfAnimals(a.getDataId())!).getVisitors()) == 7, "have 7 visitors"),
            (privateState.getZooMerge().getMergeItemsBoard().Count == 0 && !privateState.getZooMerge().getMergeTutorial(),
                "have an untouched merge board"),
        ];
        foreach (var (holds, message) in rules)
            Require(holds, "zoos", $"the zoo of a new player must {message}");

        if (zoo.getBuildings() is not [var lionHabitat, ..])
            return;
        Footprint[] otherFootprints = [.. GetGridObjects(zoo).Where(t => t != lionHabitat).Select(t => GetFootprint(t, t.getRotation())),
            .. data.getWorld().getStaticObjects().Select(Footprint.Create)];
        Require(!otherFootprints.Any(o => o.Overlaps(GetFootprint(lionHabitat, 0)) || o.Overlaps(GetFootprint(lionHabitat, 3))),
            lionHabitat, "there must be enough room to turn it where it stands");
    }

    /// <summary>True if the zoo has only the first four fields, in their square and without crops.</summary>
    static bool AreFirstFieldsEmptyAndInPlace(PublicStatePlayerState zoo)
    {
        var fields = zoo.getBuildings().OfType<FieldPlayerState>().ToArray();
        return fields.Select(f => (f.getPosX() - fields[0].getPosX(), f.getPosY() - fields[0].getPosY())).SequenceEqual(firstFieldOffsets)
            && fields.All(f => f.getCurrentCrop() == "");
    }
}
