using Client.Widgets;
using Client.World;

namespace Client.Screens;

/// <summary>Where the player can make an item, or where customers bring it.</summary>
/// <param name="Kind">The kind of building.</param>
/// <param name="Building">The building in the zoo; null if the player has none of this kind.</param>
sealed record ItemSource(BuildObjectGameData Kind, BuildingGridElement? Building)
{
    /// <summary>False if the player first has to build or open the building.</summary>
    public bool IsOpen => Building?.buildingState == BuildingState.Normal;

    /// <summary>
    /// Finds the building where the player can do most for an item now. Null if the item comes from no building, and during a visit to
    /// another zoo.
    /// </summary>
    public static ItemSource? Find(string item)
    {
        if (AppModel.isOtherPlayer) return null;
        var building = BuildingsController.I.Buildings.Where(building => !building.isTempBuilding && IsSource(building.data, item))
            .MaxBy(building => (building.buildingState, RateOpportunity(building)));
        return (building?.data ?? AppModel.GameData.getBuildings().Find(kind => IsSource(kind, item))) is { } kind
            ? new(kind, building) : null;
    }

    /// <summary>Closes all screens, and opens the building. If the player has none, opens the build menu at its card.</summary>
    public void GoTo()
    {
        if (Building != null)
        {
            StatesController.I.GoTo(Building);
            return;
        }
        FabricUIController.CloseAll();
        StatesController.I.EnableDefaultState();
        BuildMenu.OpenAt(Kind);
    }

    /// <summary>True if the item comes from this kind of building.</summary>
    static bool IsSource(BuildObjectGameData kind, string item) => kind switch
    {
        AnimalFarmGameData farm =>
            AppModel.GameData.getOneOfAnimals(farm.getFarmAnimalDataId()) is FarmAnimalGameData animal && animal.getCraftedItem() == item,
        ProductionGameData shop => shop.getCraftItems().Contains(item),
        FieldGameData field => field.getCraftCrops().Contains(item),
        _ => kind.getId() == "order_center" && BarnScreen.IsMaterial(AppModel.GameData.getOneOfItems(item)!),
    };

    /// <summary>
    /// 2 if the player can sow or feed at once, 1 after a harvest or with another animal, 0 if the player can only wait. Always 0 for
    /// shops, since the zoo has only one of each kind.
    /// </summary>
    static int RateOpportunity(BuildingGridElement building) => building switch
    {
        FieldGridElement field => field.IsGrowing ? 0 : field.isDone ? 1 : 2,
        AnimalFarmGridElement farm => farm.Animals.OfType<FarmAnimal>().Any(animal => animal.IsHungry) ? 2
            : farm.NextAnimalPrice != null ? 1 : 0,
        _ => 0,
    };
}
