namespace Client.DevTools;

sealed partial class InitGameData
{
    /// <summary>The usual time for a building, in milliseconds.</summary>
    const int BuildTime = 150_000;

    static readonly string[] crops =
        ["Carrot", "Wheat", "Rice", "Potato", "Corn", "Cotton", "Tomato", "Apple", "Banana", "Orange", "Cacao", "Raspberry", "Strawberry"];

    /// <summary>The ends of the ids of a farm's four sizes.</summary>
    static readonly string[] tierSuffixes = ["___I1", "___I2", "___I3", "___I4"];

    /// <summary>Buildings that can only be built one after the other, in the order of the suffixes.</summary>
    static readonly (string Id, string[] Suffixes)[] families =
    [
        ("Farm_Chicken", tierSuffixes), ("Farm_Cow", tierSuffixes), ("Farm_Pig", tierSuffixes), ("Farm_Sheep_Pasture", tierSuffixes),
        ("Building_Animators", ["_1_A", "_1_B", "_1_C", "_1_D"]), ("Building_Cleaners", ["_1_A", "_1_B", "_1_C"]),
        ("Building_WaterTower2000", ["_1_A", "_1_B"]),
    ];

    /// <summary>Habitats for four animals of one kind each, with their sizes in cells. The first two are sold for tokens.</summary>
    static readonly (string Id, string Animal, int Height, int Width)[] habitats =
    [
        ("Habitat_Elephant", "Elephant_Savanna", 6, 7), ("Habitat_Giraffe", "Giraffe", 5, 7), ("Habitat_Gorilla", "Gorilla", 7, 5),
        ("Habitat_Bison", "Bison", 6, 6), ("Habitat_Cougar", "Cougar", 5, 5), ("Habitat_Deer", "Deer", 6, 4),
        ("Habitat_Fox", "Fox", 5, 5), ("Habitat_Gazelle", "Gazelle", 5, 4), ("Habitat_Hippo", "Hippo", 5, 4),
        ("Habitat_JElephant", "Elephant_Jungle", 6, 7), ("Habitat_Lion", "Lion", 5, 6), ("Habitat_Monkey", "Monkey", 4, 5),
        ("Habitat_MGoat", "MountainGoat", 5, 4), ("Habitat_Racoon", "Raccoon", 5, 4), ("Habitat_Tiger", "Tiger", 5, 6),
        ("Habitat_Wolf", "Wolf", 5, 4), ("Habitat_Horse", "Horse", 5, 6), ("Habitat_Zebra", "Zebra", 6, 4),
    ];

    /// <summary>Farms, with their sizes in cells. Each family has a building for each of the <see cref="tierSuffixes"/>.</summary>
    static readonly (string Family, string Animal, int Height, int Width)[] farms =
        [("Farm_Chicken", "Chicken", 3, 4), ("Farm_Cow", "Cow", 4, 5), ("Farm_Pig", "Pig", 4, 4), ("Farm_Sheep_Pasture", "Sheep", 4, 4)];

    /// <summary>Sizes are in cells. Each shop sells further slots for its slot currency.</summary>
    static readonly (string Id, int Height, int Width, int SlotCurrency, string[] Products)[] shops =
    [
        ("Farm_Bakery", 3, 4, 2, ["Bread", "CornBread", "Cookie", "Pizza"]),
        ("Farm_Dairy", 3, 4, 2, ["Feed_Pig", "Feed_Cow", "Feed_Chicken", "Feed_Sheep"]),
        ("Shop_Burger", 2, 3, 2, ["Cheeseburger", "Egg_Bacon", "French_Fries", "Sandwich", "Blackburger", "Baguette"]),
        ("Shop_IceCream", 2, 3, 1,
            ["Banana_Icecream", "Cherry_Popsicle", "Chocolate_Icecream", "Strawberry_Icecream", "Vanilla_Icecream", "Fruit_Ice"]),
        ("Shop_Beverage_Restaurant", 3, 2, 1, ["Banana_Icecream", "Cherry_Popsicle", "Chocolate_Icecream"]),
        ("Farm_Grassland_Feed_Mill", 3, 4, 2, ["Feed_Pig", "Feed_Cow", "Feed_Chicken", "Feed_Sheep"]),
    ];

    /// <summary>Buildings that bring visitors to the zoo.</summary>
    static readonly (string Id, int Price, int Visitors)[] communityBuildings =
    [
        ("Animators_1_A", 50, 200), ("Animators_1_B", 300, 500), ("Animators_1_C", 5000, 800), ("Animators_1_D", 12000, 1000),
        ("Cleaners_1_A", 50, 200), ("Cleaners_1_B", 300, 500), ("Cleaners_1_C", 5000, 800), ("WaterTower2000_1_A", 50, 200),
        ("WaterTower2000_1_B", 300, 500),
    ];

    /// <summary>Decorations, with their prices in cash.</summary>
    static readonly (string Id, int Price)[] decorations =
    [
        ("Bench01", 20), ("Bench02", 25), ("Bench03", 30), ("Grassland_Bush01", 35), ("Grassland_Bush02", 36), ("Grassland_Bush03", 37),
        ("Grassland_Tree01", 38), ("Grassland_Tree02", 39), ("Grassland_Tree03", 40), ("Jungle_Bush01", 41), ("Jungle_Bush02", 42),
        ("Jungle_Bush03", 43), ("Jungle_Tree01", 44), ("Jungle_Tree02", 45), ("Jungle_Tree03", 46), ("Light01", 47), ("Light02", 48),
        ("Light03", 49), ("Mountain_Bush01", 51), ("Mountain_Bush02", 52), ("Mountain_Bush03", 53), ("Mountain_Tree01", 44),
        ("Mountain_Tree02", 45), ("Mountain_Tree03", 46), ("Savannah_Bush01", 51), ("Savannah_Bush02", 52), ("Savannah_Bush03", 53),
        ("Savannah_Tree01", 54), ("Savannah_Tree02", 55), ("Savannah_Tree03", 56), ("Statue01", 60), ("Statue02", 61), ("Statue03", 62),
        ("Statue04", 63), ("Statue05", 64), ("Statue06", 65), ("Fountain01", 70), ("Fountain02", 71), ("Fountain03", 72),
        ("Fountain04", 73), ("Fountain05", 74), ("Fountain06", 75),
    ];

    static RescueCenterGameData CreateRescueCenter()
    {
        var rescueCenter = WithSize(new RescueCenterGameData(), 3, 5);
        foreach (var (level, price) in ((int, int)[])[(5, 0), (10, 100), (15, 1000)])
            rescueCenter.addElementToHelicopters(new RescueHelicopterGameData().setRequiredLevel(level).setPrice(CreatePrice(price, 1)));
        rescueCenter.setId("Building_Animal_Rescue_Center");
        return rescueCenter;
    }

    static List<BuildObjectGameData> CreateBuildings(RescueCenterGameData rescueCenter) =>
    [
        FillBuilding(new FieldGameData().setCraftCrops([.. crops]).setFieldRequiredVisitors([.. Enumerable.Range(2,
            19).Select(i => i * 50)]), "Crop_Field", 1, 1, 0, 14, 0, 0),
        rescueCenter,
        .. habitats.Select((row, i) => AsRotatable(FillBuilding(new HabitatGameData().setAnimalCard(row.Animal)
            .setAnimalIds([.. Enumerable.Range(1, 4).Select(n => row.Animal == "Zebra" ? $"zebra{n}" : row.Animal)]),
            row.Id, row.Height, row.Width, 15, currency: i < 2 ? 2 : 1))),
        FillBuilding(new(), "Building_Barn", 3, 4, 100, time: 100_000),
        .. from row in farms from tier in tierSuffixes.Index()
           select AsRotatable(FillBuilding(new AnimalFarmGameData().setFarmAnimalDataId(row.Animal).setInitAnimalsCount(2),
               row.Family + tier.Item, row.Height, row.Width, 100, time: 100_000, level: tier.Index + 1)
               .setFamily(row.Family).setRequiredVisitors(15)),
        .. shops.Select(row => FillBuilding(new ProductionGameData().setCraftItems([.. row.Products]).setFinishedSlots(6).setInitialSlots(1)
            .setAddSlotsPrice([.. Enumerable.Range(1, 5).Select(price => CreatePrice(price, row.SlotCurrency))]),
            row.Id, row.Height, row.Width, 1000, experience: 50, level: 0)),
        FillBuilding(new(), "Building_Animal_Breeding_Center", 3, 3, 15, experience: 15),
        FillBuilding(new(), "Building_Farm_Marketplace", 3, 3, 50),
        FillBuilding(new(), "Building_Animal_Survival_Center", 3, 3, 50).setRequiredVisitors(400),
        FillBuilding(new(), "Building_Animal_Transfer_Department", 3, 3, 50), FillBuilding(new(), "Building_Coop_Center", 3, 3, 50),
        .. communityBuildings.Select(row =>
            FillBuilding(new CommunityBuildingGameData().setVisitors(row.Visitors), $"Building_{row.Id}", 3, 3, row.Price)
                .setFamily($"Building_{row.Id[..^4]}")),
        .. decorations.Select((row, i) => FillBuilding(new DecorationGameData().setSellPrice(CreatePrice(i + 10, 1)),
            $"Decoration_{row.Id}", 1, 1, row.Price, 10, 0, 8)),
    ];

    /// <summary>Fills in the common fields of a building.</summary>
    /// <param name="height">In cells, as the width.</param>
    /// <param name="experience">The player's gain when it is finished.</param>
    /// <param name="time">Milliseconds until it is finished.</param>
    /// <param name="level">The player's level from which it can be built.</param>
    /// <param name="currency">The id of the price's currency.</param>
    static BuildObjectGameData FillBuilding(BuildObjectGameData building, string id, int height, int width, int price, int experience = 100,
        long time = BuildTime, int level = 1, int currency = 1) =>
        WithSize(building, height, width).setId(id).setPrice(CreatePrice(price, currency)).setBonusExp(experience).setBuildTime(time)
            .setRequiredLevel(level);

    /// <summary>Lets the player rotate the building.</summary>
    static BuildObjectGameData AsRotatable(BuildObjectGameData building)
    {
        building.setRotatable(true);
        return building;
    }
}
