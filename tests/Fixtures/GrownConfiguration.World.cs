using Brindlecove.UI;
using static Brindlecove.UI.PlayerValueType;

namespace Fixtures;

static partial class GrownConfiguration
{
    /// <summary>The width and height of a plot, in cells.</summary>
    public const int PlotSize = 5;

    // The borders of the playable area, in cells. Its lowest row is 0.
    public const int Left = -50;
    public const int Right = 49;
    public const int Top = 99;

    /// <summary>The lowest row of plots. They cover the upper half of the area.</summary>
    public const int PlotsBottom = 50;

    /// <summary>The player level for the habitat of a species, which is given as its index.</summary>
    static int HabitatLevel(int species) => 1 + 2 * species;

    /// <summary>The ids of all buildings that begin with this text.</summary>
    static IEnumerable<string> BuildingIds(string start) =>
        BuildingsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => id.StartsWith(start, StringComparison.Ordinal));

    /// <summary>The ids of all buildings in a section of the build menu.</summary>
    public static IEnumerable<string> BuildingIds(PlayerValueType section) =>
        BuildingsGameDataUtils.Table.Items.Where(i => i.playerValueType == section).Select(i => i.dataId);

    /// <summary>The service buildings. The last three of their section are not for visitors and are left out.</summary>
    public static IEnumerable<string> Community => BuildingIds(BuildsBuildings).SkipLast(3);

    static List<BuildObjectGameData> Buildings() =>
    [
        Building(new FieldGameData(), "field", 1, 1).setBuildTime(0).setCraftCrops([.. Crops])
            .setFieldRequiredVisitors(Many(30, n => 10 * n)),
        .. Species.Select((s, n) => Building(new HabitatGameData(), s.Habitat, 5, HabitatLevel(n), "habitat")
            .setAnimalCard(s.Card).setAnimalIds([.. s.Animals])),
        .. Farms.SelectMany(farm =>
            Many(farm.Tiers, tier => Building(new AnimalFarmGameData(), $"{farm.Family}_{tier + 1}", 4, 3 + 10 * tier)
                .setFamily(farm.Family).setFarmAnimalDataId($"{farm.Breed}{tier + 1}").setInitAnimalsCount(1))),
        .. Shops.Select((shop, n) => Building(new ProductionGameData(), shop.Building, 3, 1 + 2 * n)
            .setCraftItems([.. shop.Products]).setInitialSlots(2).setFinishedSlots(6)
            .setAddSlotsPrice(Many(6, slot => Price(5 + 5 * slot, Cash)))),
        .. Community.Select((id, n) => Building(new CommunityBuildingGameData(), id, 4, 2 + 2 * n, "support")
            .setMergeQueue(id).setRechargeTime(4 * Hour).setVisitors(10 + n)),
        Building(new BuildObjectGameData(), "barn", 4, 1),
        Building(new BuildObjectGameData(), "order_center", 4, 1),
        RescueCenter(),
        Building(new FertilizerBuildingGameData(), "fertilizer", 4, 10, "support"),
        Building(new MarketplaceBuildingGameData(), "stand", 3, 8, "support"),
        .. BuildingIds(BuildsDecorating).Concat(BuildingIds(BuildsDecoratingAnimalBush)).Select((id, n) =>
            Building(new DecorationGameData(), id, 1, 1 + n / 3).setRotatable(true).setBuildTime(0).setCanBeSold(true)
                .setSellPrice(Price(10 + n))),
    ];

    /// <summary>
    /// Sets the values that all buildings have, and returns the building. Those of higher levels cost more and take longer to build.
    /// </summary>
    /// <param name="size">Width and height in cells.</param>
    /// <param name="materials">Materials that it needs, such as "habitat". Empty for none.</param>
    static T Building<T>(T kind, string id, int size, int level, string materials = "") where T : BuildObjectGameData
    {
        Sized(kind, size).setId(id).setBonusExp(5 * level).setBuildTime(level * 10 * Minute).setPrice(Price(20 * level))
            .setRequiredLevel(level);
        if (materials != "")
            kind.setRequiredMaterials(Materials(materials, 1 + level / 4));
        return kind;
    }

    /// <summary>Sets width and height, in cells, and returns the same object.</summary>
    static T Sized<T>(T kind, int size) where T : GridObjectGameData
    {
        kind.setSizeHeight(size).setSizeWidth(size);
        return kind;
    }

    static List<BuildFamilyGameData> BuildFamilies() =>
        [.. Farms.Select(farm => new BuildFamilyGameData().setId(farm.Family)
            .setBuildings(Many(farm.Tiers, tier => $"{farm.Family}_{tier + 1}")))];

    static WorldGameData World() => new WorldGameData()
        .setPlayableArea(new AreaGameData().setTopLeftX(Left).setTopLeftY(Top).setBottomRightX(Right).setBottomRightY(0))
        .setExpansions([.. ExpansionsGameDataUtils.Table.Items.Select(i => Plot(i.dataId))])
        .setExpansionsRequirements(Many(109, n => new ExpansionNthInfoGameData().setDiscoverTime((1 + n / 4) * Hour).setExperience(10 + n)
            .setPrice(Price(100 * (n + 1))).setRequiredMaterials(Materials("expansion", 1 + n / 10)).setVisitors(4 * n)));

    /// <summary>Creates a plot. "exp_row2_7" is the seventh plot in the second row, counted from the open land.</summary>
    static ExpansionGameData Plot(string id)
    {
        var place = id["exp_row".Length..].Split('_').Select(int.Parse).ToArray();
        return Sized(new ExpansionGameData(), PlotSize).setId(id)
            .setPosX(Left + PlotSize * (place[1] - 1)).setPosY(PlotsBottom + PlotSize * (place[0] - 1));
    }
}
