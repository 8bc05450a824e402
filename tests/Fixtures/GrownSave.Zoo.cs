using static Brindlecove.UI.PlayerValueType;
using static Fixtures.GrownConfiguration;
using static Fixtures.GrownZoo;

namespace Fixtures;

sealed partial class GrownSave
{
    const int Kinds = 15, Fields = 24, AllBuildings = 200, Plots = 60;

    readonly Ground ground = new();
    readonly List<BuildObjectPlayerState> buildings = [];
    readonly List<ZooAnimalPlayerState> zooAnimals = [];
    readonly List<FarmAnimalPlayerState> farmAnimals = [];

    int Animals => zooAnimals.Count + farmAnimals.Count;

    PublicStatePlayerState Zoo()
    {
        Build();
        return new PublicStatePlayerState()
            .setBarnCapacity(new BarnUpgradePlayerState().setCurUpgrade(30))
            .setBuildings(buildings).setZooAnimals(zooAnimals).setFarmAnimals(farmAnimals)
            .setExpansions(Many(Plots, Plot))
            .setFarmOrders(Many(6, Order)!)
            .setPlayerLevelExp(new PlayerLevelExpPlayerState().setCurrentLevel(Level).setCurrentExp(100).setLevelUpRewards(
                new PlayerLevelUpRewardsPlayerState().setLevelUpsToCollect([Level])))
            .setPlayerMilestone(new PlayerMilestonePlayerState().setCurrentMilestone(4).setMilestoneTutorial(true))
            .setPlayerProfile(new PlayerProfilePlayerState().setPlayerAvatar("avatar_lion").setZooName("Old Oaks"))
            .setRescueCenter(RescueCenter())
            .setRoad([.. Ground.Roads().Select((at, n) => new RoadPlayerState().setId(n).setPosX(at.X).setPosY(at.Y))])
            .setVersion(new VersionPlayerState().setGameDataVersion(1).setGdpsVersion(1))
            .setWalls([.. Enumerable.Range(Left, Right - Left + 1).Where(x => x != 0).Select((x, n) =>
                new WallPlayerState().setId(n).setDataId(2).setPosX(x).setPosY(PlotsBottom - 1))]);
    }

    /// <summary>Largest first, as the ground is handed out.</summary>
    void Build()
    {
        Place("rescue_center");
        for (var n = 0; n < Kinds; n++)
            Habitat(n);
        foreach (var farm in Farms)
            Farm($"{farm.Family}_1");
        foreach (var (id, n) in Community.Select((id, n) => (id, n)))
            ((CommunityBuildingPlayerState)Place(id)).setCollectingTimestamp(Now - n * Hour);
        Place("barn");
        Place("order_center");
        ((FertilizerBuildingPlayerState)Place("fertilizer")).setCollectingTimestamp(Now - Day).setLevel(2);
        Place("stand");
        foreach (var shop in Shops)
            ((ProductionPlayerState)Place(shop.Building)).setUpgradedSlots(2).setProductionItems(Many(3, n => Making(shop.Products[n], n)));
        for (var n = 0; n < Fields; n++)
            Field(n);
        var decorations = BuildingIds(BuildsDecorating).Concat(BuildingIds(BuildsDecoratingAnimalBush)).ToArray();
        while (buildings.Count < AllBuildings)
            Place(decorations[buildings.Count % decorations.Length]);
    }

    BuildObjectPlayerState Place(string id)
    {
        var kind = data.getOneOfBuildings(id)!;
        var (x, y) = ground.Take(kind.getSizeWidth());
        var made = (BuildObjectPlayerState)kind.NewPlayerState()!;
        buildings.Add(made.setDataId(id).setId(buildings.Count).setPosX(x).setPosY(y));
        return made;
    }

    /// <summary>Eleven full ones, two with room, one ready to open and one still building.</summary>
    void Habitat(int species)
    {
        var home = (HabitatPlayerState)Place(Species[species].Habitat);
        var living = species switch { < 11 => 4, 11 => 3, 12 => 1, _ => 0 };
        if (living == 0)
            home.setTimer(species == 13 ? Now - Day : Now - Minute);
        foreach (var id in Species[species].Animals.Take(living))
        {
            home.addElementToAnimals(Animals);
            zooAnimals.Add(new ZooAnimalPlayerState().setId(Animals).setDataId(id).setCareQueuePos(Animals % 4)
                .setCareTimer(Now - Animals % 5 * Hour).setCareWaitTime(2 * Hour));
        }
    }

    /// <summary>Three animals each: one to collect from, one eating, one hungry.</summary>
    void Farm(string id)
    {
        var farm = (AnimalFarmPlayerState)Place(id);
        var breed = ((AnimalFarmGameData)data.getOneOfBuildings(id)!).getFarmAnimalDataId();
        foreach (var fed in new[] { Now - Hour, Now - Minute, 0 })
        {
            farm.addElementToAnimals(Animals);
            farmAnimals.Add(new FarmAnimalPlayerState().setId(Animals).setDataId(breed).setTimer(fed));
        }
    }

    /// <summary>The first is done, the second half made, the third begins when that ends.</summary>
    static ProductionItemPlayerState Making(string id, int n) => new ProductionItemPlayerState()
        .setId(n).setItemDataId(id).setTimer(n switch { 0 => Now - Day, 1 => Now - 10 * Minute, _ => Now + 10 * Minute });

    /// <summary>By turns ripe, just sown and empty.</summary>
    void Field(int n)
    {
        var field = (FieldPlayerState)Place("field");
        if (n % 3 < 2)
            field.setCurrentCrop(Crops[n % Crops.Length]).setGrowTimer(n % 3 == 0 ? Now - Hour : Now - 1000);
    }

    /// <summary>The last plot is still being cleared, the one before can be opened.</summary>
    ExpansionPlayerState Plot(int n) => new ExpansionPlayerState().setId(n).setDataId(ExpansionsGameDataUtils.Table.Items[n].dataId)
        .setTimer(n switch { Plots - 1 => Now - Minute, Plots - 2 => Now - Day, _ => 0 });

    /// <summary>The last one waits for its time, the one before asks for more than the barn holds.</summary>
    FarmOrderPlayerState Order(int n) => new FarmOrderPlayerState()
        .setUniqueId(120 + n).setAlgorithmVersion("orders_algorithm_v1.1.1_default").setOrderTemplate("t1").setCharacter("farmer")
        .setRequiredItems([Stack(Crops[n], 2), Stack(Crops[n + 6], 3), Stack("bread", n == 4 ? 500 : 1)])
        .setCurrencyReward(Money(0, 200 + n)).setExpReward(20 + n).setSpecialItemsReward([Stack("material_barn_nails", 1)])
        .setStartTimestamp(n == 5 ? Now - Minute : 0).setWorkTime(n == 5 ? 40 * Minute : 0);

    /// <summary>One helicopter loads, one is on its way; a third line can be bought.</summary>
    static RescueCenterPlayerState RescueCenter() => new RescueCenterPlayerState().setDataId("rescue_center")
        .setHelicopters([Helicopter(35, until: 0), Helicopter(36, until: Now + Hour)]);

    static RescueHelicopterPlayerState Helicopter(int id, long until) => new RescueHelicopterPlayerState()
        .setUniqueId(id).setAlgorithmVersion("rescue_algorithm_v1.1.1_default").setRescueTemplate("t1").setTimeToWait(2 * Hour)
        .setTimer(until)
        .setRequireItems(
            Many(5, box => new RescueItemRequiredPlayerState().setId(Crops[box]).setAmount(2).setCompleteStatus(until > 0 || box == 0)));
}
