namespace Client.Core;

/// <summary>A building or decoration as the build menu offers it: what it costs, and what it still lacks.</summary>
sealed record BuildOffer(BuildObjectGameData Building, int BuiltCount, int MaxCount, int StoredCount, int MissingVisitors)
{
    /// <summary>They stand in every zoo from the start.</summary>
    static readonly string[] startingBuildings = ["barn", "rescue_center", "order_center"];

    public int RequiredLevel => Building is FieldGameData ? 0 : Building.getRequiredLevel();
    public bool IsLevelTooLow => RequiredLevel > AppModel.GetMyLevel();

    /// <summary>Every one that the player may have stands already.</summary>
    public bool IsLimitReached => MaxCount > 0 && BuiltCount >= MaxCount;

    public bool IsAvailable => !IsLevelTooLow && !IsLimitReached && MissingVisitors == 0;

    /// <summary>What a section shows: of a family only the next member that can be built.</summary>
    public static IEnumerable<BuildOffer> GetAll(PlayerValueType section) =>
        OfferedBuildings.Where(building => GetSection(building) == section).Select(Create);

    /// <summary>The same of all sections.</summary>
    public static IEnumerable<BuildObjectGameData> OfferedBuildings => AppModel.GameData.getBuildings()
        .Where(building => !startingBuildings.Contains(building.getId())
            && (GetFamily(building) is not { } family || IsNextInFamily(family, building.getId())));

    public static PlayerValueType GetSection(BuildObjectGameData building)
    {
        var type = BuildingsGameDataUtils.Table.GetItemByData(building.FamilyOrId()).playerValueType;
        return type == PlayerValueType.BuildsDecoratingAnimalBush ? PlayerValueType.BuildsDecorating : type;
    }

    static List<string>? GetFamily(BuildObjectGameData building) =>
        building.getFamily() == "" ? null : AppModel.GameData.getOneOfBuildFamilies(building.getFamily())?.getBuildings();

    static bool IsNextInFamily(List<string> family, string id)
    {
        var index = family.IndexOf(id);
        return (index == 0 || CountBuilt(family[index - 1]) > 0) && (CountBuilt(id) == 0 || index == family.Count - 1);
    }

    static BuildOffer Create(BuildObjectGameData building)
    {
        var (sameKindCount, visitors) = (CountBuilt(building.getId()), GameRules.Player.getVisitorsCount());
        var requiredVisitors = building is FieldGameData field
            ? field.getFieldRequiredVisitors().ElementAtOrDefault(sameKindCount)
            : building.getRequiredVisitors();
        var storage = AppModel.mainPlayerState.getPrivateState().getDecorationStorage();
        var storedCount = storage.getOneOfDecorations(building.getId())?.getAmount() ?? 0;
        var familyIndex = GetFamily(building)?.IndexOf(building.getId()) ?? 0;
        var (builtCount, maxCount) = building switch
        {
            DecorationGameData => (0, 0),
            FieldGameData fieldData => (sameKindCount, fieldData.getFieldRequiredVisitors().Count),
            _ => (sameKindCount + familyIndex, 1 + familyIndex),
        };
        return new(building, builtCount, maxCount, storedCount, visitors < requiredVisitors ? requiredVisitors : 0);
    }

    static int CountBuilt(string id) => GameRules.Player.getAmountOfAlreadyBuiltObjects(id);
}
