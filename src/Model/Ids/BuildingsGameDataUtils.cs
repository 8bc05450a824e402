using Brindlecove.UI;
using static Brindlecove.UI.PlayerValueType;

namespace BCV.General.Scripts.Helpers;

/// <summary>
/// All buildings, from <c>data/buildings.csv</c>. Buildings that belong to a family are listed once, under the family's id.
/// </summary>
public static class BuildingsGameDataUtils
{
    /// <summary>
    /// These buildings represent their section of the build menu: <see cref="DataTable.GetItemByPlayerValue"/> returns the last item of a
    /// section, so they are sorted to the end.
    /// </summary>
    static readonly string[] sectionRepresentatives = ["farm_cow", "order_center", "stand"];

    public static readonly DataTable Table = new([.. Catalogue.Buildings
        .Select(row => new DataItem(row.family == "" ? row.id : row.family, row.view, GetSection(row.kind, row.id)))
        .DistinctBy(item => item.dataId).OrderBy(item => sectionRepresentatives.Contains(item.dataId))]);

    /// <summary>The tabs of the build menu's decorations, in their order there.</summary>
    public static readonly string[] DecorationTabs = ["flowers", "trees", "fountains", "benches", "lights", "statues"];

    static readonly Dictionary<string, string> tabsById = Catalogue.Buildings.ToDictionary(row => row.id, row => row.tab);

    /// <returns>One of <see cref="DecorationTabs"/>; empty for other buildings.</returns>
    public static string GetDecorationTab(string id) => tabsById.GetValueOrDefault(id, "");

    /// <summary>The section of the build menu that shows a building.</summary>
    /// <param name="kind">The building's class in the table, such as "Habitat".</param>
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
