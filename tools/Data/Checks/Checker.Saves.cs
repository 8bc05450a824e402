using com.bcv.qx.shared_session.handlers;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>The first hour only pretends; play begins here.</summary>
    const int StartLevel = 4;

    void Zoos()
    {
        foreach (var zoo in new[] { "playerState", "viewPlayerState", Neighbour })
            Must(files.Saves.ContainsKey(zoo), "zoos", $"\"{zoo}\" is missing");
    }

    public void Saves()
    {
        foreach (var (name, save) in files.Saves)
        {
            var zoo = save.getPublicState();
            Standing(zoo);
            Must(zoo.getPlayerMilestone().getCurrentMilestone() is var rank && rank >= 0 && rank < data.getMilestones().Count, "zoos",
                $"{name} has a rank that does not exist");
            Must(zoo.getBarnCapacity().getCurUpgrade() is var barn && barn >= 0 && barn < data.getBarnUpgrades().Count, "zoos",
                $"{name} has a barn that does not exist");
            Must(data.getProfile().getOneOfAvatars(zoo.getPlayerProfile().getPlayerAvatar()) != null, "zoos",
                $"{name} has an avatar that does not exist");
        }
        Start(files.Saves["playerState"]);
        foreach (var (name, save) in files.Saves.Where(s => s.Key != "playerState"))
            Must(save.getPublicState().getPlayerProfile().getZooName().Length is >= 3 and <= 14, "zoos",
                $"{name} has a name of 3 to 14 letters");
        foreach (var friend in files.Saves["playerState"].getPrivateState().getFriendsList())
            Must(files.Saves.ContainsKey(friend.getId()), "zoos", $"there is no zoo of the friend {friend.getId()}");
    }

    /// <summary>Everything stands on open ground of its own.</summary>
    void Standing(PublicStatePlayerState zoo)
    {
        var area = data.getWorld().getPlayableArea();
        var opened = zoo.getExpansions().Select(e => e.getDataId()).ToHashSet();
        Footprint[] closed = [.. data.getWorld().getExpansions().Where(p => !opened.Contains(p.getId()))
            .Concat(data.getWorld().getStaticObjects()).Select(Footprint.Create)];
        var taken = new List<Footprint>();
        foreach (var thing in Things(zoo))
        {
            var place = Place(thing, thing.getRotation());
            Must(!taken.Exists(place.Overlaps), thing, "it stands on something else");
            Must(thing is not RoadPlayerState road || data.getOneOfRoad(road.getDataId()) != null, "roads",
                "a zoo has a kind that is missing here");
            Must(thing is not WallPlayerState wall || data.getOneOfWalls(wall.getDataId()) != null, "walls",
                "a zoo has a kind that is missing here");
            if (thing is BuildObjectPlayerState building && data.getOneOfBuildings(building.getDataId())!.getRequiredLevel() is var level)
                Must(level <= zoo.getPlayerLevelExp().getCurrentLevel(), thing,
                    $"it comes at level {level}, and the zoo is at {zoo.getPlayerLevelExp().getCurrentLevel()}");
            Must(place.Left >= area.getTopLeftX() && place.Right <= area.getBottomRightX() && place.Bottom >= 0
                && place.Top <= area.getTopLeftY()
                && !closed.Any(place.Overlaps), thing, "it stands outside of the open land");
            taken.Add(place);
        }
    }

    static IEnumerable<GridObjectPlayerState> Things(PublicStatePlayerState zoo) =>
        [.. zoo.getRoad(), .. zoo.getWalls(), .. zoo.getBuildings()];

    /// <summary>Paths and walls take one cell.</summary>
    Footprint Place(GridObjectPlayerState thing, int rotation)
    {
        var kind = thing is BuildObjectPlayerState building ? data.getOneOfBuildings(building.getDataId()) : null;
        return Footprint.Create(thing.getPosX(), thing.getPosY(), kind?.getSizeWidth() ?? 1, kind?.getSizeHeight() ?? 1, rotation);
    }

    static readonly (int X, int Y)[] firstFields = [(0, 0), (1, 0), (1, -1), (0, -1)];

    /// <summary>What the first hour has shown to the player must be what the save then holds.</summary>
    void Start(AllPlayerState save)
    {
        var zoo = save.getPublicState();
        var own = save.getPrivateState();
        var needed = data.getPlayerLevelExp().getRequiredExpLevel();
        int Has(string item) => own.getOneOfGameItems(item)?.getAmount() ?? 0;
        int Money(int currency) => own.getOneOfCurrencies(currency)?.getAmount() ?? 0;
        int Placed(string id) => zoo.getBuildings().Count(b => b.getDataId() == id);

        (bool Holds, string What)[] rules =
        [
            (zoo.getPlayerProfile().getZooName() == "", "has no name yet"),
            (zoo.getPlayerLevelExp().getCurrentLevel() == StartLevel, $"begins at level {StartLevel}"),
            (zoo.getPlayerLevelExp().getCurrentExp() == 171 - needed.Take(3).Sum(), $"has {171 - needed.Take(3).Sum()} experience"),
            (own.getCurrencies().Select(c => c.getId()).SequenceEqual([0, 1, 2, 3]), "holds all currencies in their order"),
            (Money(0) >= 544 && Money(1) >= 2, "has 544 coins and 2 cash at least"),
            (own.getSettings().getMusic() is > 0 and <= 1 && own.getSettings().getSounds() is > 0 and <= 1,
                "is neither silent nor too loud"),
            (own.getMainQuests().Select(q => q.getId()).SequenceEqual(["bakery_end", "habitat_lion_end", "lion1"]),
                "has completed the first three quests"),
            (Has("material_barn_hammer") == 3 && Has("card_lion") == 2, "holds 3 hammers and 2 lion cards"),
            (new Barn(data, save) is var barn && barn.getBarnCapacity() - barn.getBarnFreeSpace() == 7,
                "has 7 things in the barn that take room"),
            (own.getGameItems().Exists(i => i is CareItemPlayerState), "holds some care items"),
            (zoo.getBuildings() is [HabitatPlayerState first, ..] && first.getId() == 1 && first.getDataId() == "habitat_lion"
                && first.getAnimals().Count == 1, "has the lion in building 1"),
            (new[] { "bakery", "rescue_center", "order_center", "barn" }.All(id => Placed(id) == 1)
                && zoo.getBuildings().Exists(b => b is AnimalFarmPlayerState), "has the first buildings"),
            (Placed("field") == 4 && FieldsFit(zoo), "has 4 empty fields in a square"),
            (zoo.getFarmOrders().Count > 0, "has orders"),
            (zoo.getRescueCenter().getHelicopters() is [{ } line] && line.getUniqueId() == 1 && line.getTimer() == 0
                && own.getIdGenerator().getRescueUniqueId() == 2, "has one waiting helicopter, numbered 1"),
            (zoo.getRoad().Exists(r => r.getIsStatic() == 1), "has a fixed road at the entrance"),
            (zoo.getZooAnimals().Sum(a => ((ZooAnimalGameData)data.getOneOfAnimals(a.getDataId())!).getVisitors()) == 7, "has 7 visitors"),
            (own.getZooMerge().getMergeItemsBoard().Count == 0 && !own.getZooMerge().getMergeTutorial(), "has an untouched merge board"),
        ];
        foreach (var (holds, what) in rules)
            Must(holds, "zoos", $"the start {what}");

        if (zoo.getBuildings() is not [var lions, ..])
            return;
        Footprint[] others = [.. Things(zoo).Where(t => t != lions).Select(t => Place(t, t.getRotation())),
            .. data.getWorld().getStaticObjects().Select(Footprint.Create)];
        Must(!others.Any(o => o.Overlaps(Place(lions, 0)) || o.Overlaps(Place(lions, 3))), lions, "it can be turned where it stands");
    }

    static bool FieldsFit(PublicStatePlayerState zoo)
    {
        var fields = zoo.getBuildings().OfType<FieldPlayerState>().ToArray();
        return fields.Select(f => (f.getPosX() - fields[0].getPosX(), f.getPosY() - fields[0].getPosY())).SequenceEqual(firstFields)
            && fields.All(f => f.getCurrentCrop() == "");
    }
}
