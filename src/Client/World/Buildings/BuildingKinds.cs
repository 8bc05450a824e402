namespace Client.World;

/// <summary>Finds the class that shows a building. The first entry that matches counts.</summary>
static class BuildingKinds
{
    /// <summary>A test for each kind of building, with the class that shows it. The last entry matches every building.</summary>
    static readonly (Func<BuildObjectGameData, bool> Matches, Func<Node, BuildingGridElement> Add)[] elements =
    [
        (data => data is FieldGameData, node => node.Add<FieldGridElement>()),
        (data => data is HabitatGameData, node => node.Add<HabitatGridElement>()),
        (data => data is AnimalFarmGameData, node => node.Add<AnimalFarmGridElement>()),
        (data => data is ProductionGameData, node => node.Add<ProductionGridElement>()),
        (data => data is FertilizerBuildingGameData, node => node.Add<FertilizerGridElement>()),
        (data => data is CommunityBuildingGameData, node => node.Add<UtilityGridElement>()),
        (data => data is DecorationGameData, node => node.Add<DecorationGridElement>()),
        (data => data.getId() == "barn", node => node.Add<BarnGridElement>()),
        (data => data.getId() == "order_center", node => node.Add<OrderCenterGridElement>()),
        (data => data.getId() == "rescue_center", node => node.Add<AnimalRescueCenterGridElement>()),
        (_ => true, node => node.Add<BuildingGridElement>()),
    ];

    /// <summary>Adds the component for this kind of building to a node. The caller has to initialize it.</summary>
    public static BuildingGridElement AddElement(Node node, BuildObjectGameData data) =>
        elements.First(entry => entry.Matches(data)).Add(node);
}
