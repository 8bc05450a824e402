using Brindlecove.UI;
using static Brindlecove.UI.PlayerValueType;

namespace BCV.General.Scripts.Helpers;

/// <summary>Buildings, by their family where they have one: the rows of <c>data/buildings.csv</c>.</summary>
public static class BuildingsGameDataUtils
{
    /// <summary>Who asks for a whole section of the build menu gets these.</summary>
    static readonly string[] sectionRepresentatives = ["farm_cow", "order_center", "stand"];

    public static readonly DataTable Table = new([.. Catalogue.Buildings
        .Select(row => new DataItem(row.family == "" ? row.id : row.family, row.view, GetSection(row.kind, row.id)))
        .DistinctBy(item => item.dataId).OrderBy(item => sectionRepresentatives.Contains(item.dataId))]);

    static PlayerValueType GetSection(string kind, string id) => kind switch
    {
        "Habitat" => Builds_Zoo_Animals,
        "Production" => BuildsFactories,
        "Field" or "AnimalFarm" => BuildsFarming,
        "MarketplaceBuilding" or "FertilizerBuilding" => BuildsAdministrations,
        "Decoration" => id.StartsWith("bush_", StringComparison.Ordinal) ? BuildsDecoratingAnimalBush : BuildsDecorating,
        _ => BuildsBuildings,
    };
}
