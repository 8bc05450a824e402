using static Brindlecove.UI.PlayerValueType;
using static Fixtures.GrownConfiguration;
using static Fixtures.GrownZoo;

namespace Fixtures;

sealed partial class GrownSave
{
    const int HabitatCount = 15;
    const int FieldCount = 24;

    /// <summary>All buildings together. Decorations make up the number.</summary>
    const int BuildingCount = 200;

    /// <summary>The plots that the player has bought.</summary>
    const int PlotCount = 60;

    readonly GroundLayout ground = new();
    readonly List<BuildObjectPlayerState> buildings = [];
    readonly List<ZooAnimalPlayerState> zooAnimals = [];
    readonly List<FarmAnimalPlayerState> farmAnimals = [];

    /// <summary>The animals until now. This is also the id of the next one.</summary>
    int AnimalCount => zooAnimals.Count + farmAnimals.Count;

    /// <summary>Places all buildings, and creates the part of the save that other players can see.</summary>
    PublicStatePlayerState CreatePublicState()
    {
        AddBuildings();
        return new PublicStatePlayerState()
            .setBarnCapacity(new BarnUpgradePlayerState().setCurUpgrade(30))
            .setBuildings(buildings).setZooAnimals(zooAnimals).setFarmAnimals(farmAnimals)
            .setExpansions(Many(PlotCount, CreatePlot))
            .setFarmOrders(Many(6, CreateOrder)!)
            .setPlayerLevelExp(new PlayerLevelExpPlayerState().setCurrentLevel(Level).setCurrentExp(100).setLevelUpRewards(
                new PlayerLevelUpRewardsPlayerState().setLevelUpsToCollect([Level])))
            .setPlayerMilestone(new PlayerMilestonePlayerState().setCurrentMilestone(4).setMilestoneTutorial(true))
            .setPlayerProfile(new PlayerProfilePlayerState().setPlayerAvatar("avatar_lion").setZooName("Old Oaks"))
            .setRescueCenter(CreateRescueCenter())
            .setRoad([.. GroundLayout.GetRoadCells().Select((at, n) => new RoadPlayerState().setId(n).setPosX(at.X).setPosY(at.Y))])
            .setVersion(new VersionPlayerState().setGameDataVersion(1).setGdpsVersion(1))
            .setWalls([.. Enumerable.Range(Left, Right - Left + 1).Where(x => x != 0).Select((x, n) =>
                new WallPlayerState().setId(n).setDataId(2).setPosX(x).setPosY(PlotsBottom - 1))]);
    }

    /// <summary>Places all buildings, from the largest to the smallest, as <see cref="GroundLayout"/> requires.</summary>
    void AddBuildings()
    {
        AddBuilding("rescue_center");
        for (var n = 0; n < HabitatCount; n++)
            AddHabitat(n);
        foreach (var farm in Farms)
            AddFarm($"{farm.Family}_1");
        foreach (var (id, n) in Community.Select((id, n) => (id, n)))
            ((CommunityBuildingPlayerState)AddBuilding(id)).setCollectingTimestamp(Now - n * Hour);
        AddBuilding("barn");
        AddBuilding("order_center");
        ((FertilizerBuildingPlayerState)AddBuilding("fertilizer")).setCollectingTimestamp(Now - Day).setLevel(2);
        AddBuilding("stand");
        foreach (var shop in Shops)
            ((ProductionPlayerState)AddBuilding(shop.Building)).setUpgradedSlots(2).setProductionItems(Many(3, n =>
                CreateProductionItem(shop.Products[n], n)));
        for (var n = 0; n < FieldCount; n++)
            AddField(n);
        var decorations = BuildingIds(BuildsDecorating).Concat(BuildingIds(BuildsDecoratingAnimalBush)).ToArray();
        while (buildings.Count < BuildingCount)
            AddBuilding(decorations[buildings.Count % decorations.Length]);
    }

    /// <summary>Places a building on the next free square and returns it.</summary>
    BuildObjectPlayerState AddBuilding(string id)
    {
        var kind = data.getOneOfBuildings(id)!;
        var (x, y) = ground.TakeSquare(kind.getSizeWidth());
        var building = (BuildObjectPlayerState)kind.CreatePlayerState()!;
        buildings.Add(building.setDataId(id).setId(buildings.Count).setPosX(x).setPosY(y));
        return building;
    }

    /// <summary>
    /// Places a habitat. The first eleven are full and two have room. One can be finished, and one is under construction.
    /// </summary>
    /// <param name="species">The index in <see cref="Species"/>.</param>
    void AddHabitat(int species)
    {
        var habitat = (HabitatPlayerState)AddBuilding(Species[species].Habitat);
        var animalCount = species switch { < 11 => 4, 11 => 3, 12 => 1, _ => 0 };
        if (animalCount == 0)
            habitat.setTimer(species == 13 ? Now - Day : Now - Minute);
        foreach (var id in Species[species].Animals.Take(animalCount))
        {
            habitat.addElementToAnimals(AnimalCount);
            zooAnimals.Add(new ZooAnimalPlayerState().setId(AnimalCount).setDataId(id).setCareQueuePos(AnimalCount % 4)
                .setCareTimer(Now - AnimalCount % 5 * Hour).setCareWaitTime(2 * Hour));
        }
    }

    /// <summary>Adds a farm with three animals: one has a product, one is eating, and one is hungry.</summary>
    void AddFarm(string id)
    {
        var farm = (AnimalFarmPlayerState)AddBuilding(id);
        var breed = ((AnimalFarmGameData)data.getOneOfBuildings(id)!).getFarmAnimalDataId();
        foreach (var feedingTime in new[] { Now - Hour, Now - Minute, 0 })
        {
            farm.addElementToAnimals(AnimalCount);
            farmAnimals.Add(new FarmAnimalPlayerState().setId(AnimalCount).setDataId(breed).setTimer(feedingTime));
        }
    }

    /// <summary>The first item is finished, the second is half done, and the third starts after it.</summary>
    static ProductionItemPlayerState CreateProductionItem(string id, int n) => new ProductionItemPlayerState()
        .setId(n).setItemDataId(id).setTimer(n switch { 0 => Now - Day, 1 => Now - 10 * Minute, _ => Now + 10 * Minute });

    /// <summary>Every third field is ripe, every third was just sown, and the others are empty.</summary>
    void AddField(int n)
    {
        var field = (FieldPlayerState)AddBuilding("field");
        if (n % 3 < 2)
            field.setCurrentCrop(Crops[n % Crops.Length]).setGrowTimer(n % 3 == 0 ? Now - Hour : Now - 1000);
    }

    /// <summary>The last plot is still being cleared, and the one before it can be opened.</summary>
    ExpansionPlayerState CreatePlot(int n) => new ExpansionPlayerState().setId(n).setDataId(ExpansionsGameDataUtils.Table.Items[n].dataId)
        .setTimer(n switch { PlotCount - 1 => Now - Minute, PlotCount - 2 => Now - Day, _ => 0 });

    /// <summary>The last order still waits, and the one before it asks for more than the barn holds.</summary>
    FarmOrderPlayerState CreateOrder(int n) => new FarmOrderPlayerState()
        .setUniqueId(120 + n).setAlgorithmVersion("orders_algorithm_v1.1.1_default").setOrderTemplate("t1").setCharacter("farmer")
        .setRequiredItems([CreateItem(Crops[n], 2), CreateItem(Crops[n + 6], 3), CreateItem("bread", n == 4 ? 500 : 1)])
        .setCurrencyReward(CreateCurrency(0, 200 + n)).setExpReward(20 + n).setSpecialItemsReward([CreateItem("material_barn_nails", 1)])
        .setStartTimestamp(n == 5 ? Now - Minute : 0).setWorkTime(n == 5 ? 40 * Minute : 0);

    /// <summary>One helicopter is being loaded and one is flying. A third line can be bought.</summary>
    static RescueCenterPlayerState CreateRescueCenter() => new RescueCenterPlayerState().setDataId("rescue_center")
        .setHelicopters([CreateHelicopter(35, returnTime: 0), CreateHelicopter(36, returnTime: Now + Hour)]);

    /// <summary>Creates a helicopter with five boxes.</summary>
    /// <param name="returnTime">A timestamp. 0 while it is loaded: then only the first box is full.</param>
    static RescueHelicopterPlayerState CreateHelicopter(int id, long returnTime) => new RescueHelicopterPlayerState()
        .setUniqueId(id).setAlgorithmVersion("rescue_algorithm_v1.1.1_default").setRescueTemplate("t1").setTimeToWait(2 * Hour)
        .setTimer(returnTime)
        .setRequireItems(
            Many(5, box =>
                new RescueItemRequiredPlayerState().setId(Crops[box]).setAmount(2).setCompleteStatus(returnTime > 0 || box == 0)));
}
