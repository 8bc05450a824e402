namespace Client;

/// <summary>Which element shows which kind of building, and which screen it opens.</summary>
static class BuildingKinds
{
    static readonly (Func<BuildObjectGameData, bool> Is, Func<Node, BuildingGridElement> Add)[] elements =
    [
        (data => data is FieldGameData, node => node.Add<FieldGridElement>()),
        (data => data is HabitatGameData, node => node.Add<HabitatGridElement>()),
        (data => data is AnimalFarmGameData, node => node.Add<AnimalFarmGridElement>()),
        (data => data is ProductionGameData, node => node.Add<ProductionGridElement>()),
        (data => data is FertilizerBuildingGameData, node => node.Add<FertilizerGridElement>()),
        (data => data is DecorationGameData, node => node.Add<DecorationGridElement>()),
        (data => data.getId() == "barn", node => node.Add<BarnGridElement>()),
        (data => data.getId() == "order_center", node => node.Add<OrderCenterGridElement>()),
        (data => data.getId() == "rescue_center", node => node.Add<AnimalRescueCenterGridElement>()),
        (_ => true, node => node.Add<BuildingGridElement>()),
    ];

    public static BuildingGridElement Make(Node node, BuildObjectGameData data) => elements.First(kind => kind.Is(data)).Add(node);
}

/// <summary>The screen behind each building's door.</summary>
static class BuildingScreens
{
    static readonly Dictionary<string, GameScenes> doors = new()
    {
        ["barn"] = GameScenes.Barn, ["order_center"] = GameScenes.Order_Center, ["rescue_center"] = GameScenes.Animal_Rescue_Center,
        ["bakery"] = GameScenes.Bakery, ["dairy"] = GameScenes.Dairy, ["feedmill"] = GameScenes.Feed_Mill, ["beverage"] = GameScenes.Beverage,
        ["fastfood"] = GameScenes.Burger_Shop, ["icecream"] = GameScenes.Icecream, ["clothes"] = GameScenes.Cloth_Shop,
    };

    /// <returns>False for a house without a door.</returns>
    public static bool Open(BuildingGridElement building)
    {
        if (!doors.TryGetValue(building.type, out var scene)) return false;
        EventUtils.SendModelUpdate(new BuildOpenEventMessage(building.id));
        FabricUIController.LoadUI(scene);
        return true;
    }
}
