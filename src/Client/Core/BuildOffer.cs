namespace Client.Core;

/// <summary>A building or decoration as the build menu offers it, with the conditions that are not met yet.</summary>
/// <param name="BuiltCount">How many stand in the zoo, earlier members of its family included. 0 for decorations.</param>
/// <param name="MaxCount">How many the player can ever have, counted in the same way. 0 for decorations: they have no limit.</param>
/// <param name="StoredCount">How many lie in the storage for decorations.</param>
/// <param name="RequiredVisitors">The number of visitors that the zoo needs for it; 0 when it has enough.</param>
sealed record BuildOffer(BuildObjectGameData Building, int BuiltCount, int MaxCount, int StoredCount, int RequiredVisitors)
{
    /// <summary>The ids of buildings that stand in every zoo from the start. So the menu does not offer them.</summary>
    static readonly string[] startingBuildings = ["barn", "rescue_center", "order_center"];

    /// <summary>The player's level from which the building is offered; 0 for fields, which have no such limit.</summary>
    public int RequiredLevel => Building is FieldGameData ? 0 : Building.getRequiredLevel();

    /// <summary>True when the player's own level does not allow the building yet.</summary>
    public bool IsLevelTooLow => RequiredLevel > AppModel.GetMyLevel();

    /// <summary>True when the player has built as many as possible. Never true for decorations.</summary>
    public bool IsLimitReached => MaxCount > 0 && BuiltCount >= MaxCount;

    /// <summary>True when the player can build it now. The price is not considered.</summary>
    public bool IsAvailable => !IsLevelTooLow && !IsLimitReached && RequiredVisitors == 0;

    /// <summary>True if this building, or another one of its family, is offered here: those must be built in order.</summary>
    public bool IsFor(BuildObjectGameData building) => Building.FamilyOrId() == building.FamilyOrId();

    /// <summary>The offers of one section of the build menu. Of a family of buildings, only the next member is offered.</summary>
    public static IEnumerable<BuildOffer> GetAll(PlayerValueType section) =>
        OfferedBuildings.Where(building => GetSection(building) == section).Select(Create);

    /// <summary>The buildings and decorations that all sections offer together, even those that the player cannot build yet.</summary>
    public static IEnumerable<BuildObjectGameData> OfferedBuildings => AppModel.GameData.getBuildings().Where(IsOffered);

    /// <summary>
    /// True if the build menu has a card for this building, even if the player cannot build it yet. Of a family, only the next member has
    /// one.
    /// </summary>
    public static bool IsOffered(BuildObjectGameData building) => !startingBuildings.Contains(building.getId())
        && (GetFamily(building) is not { } family || IsNextInFamily(family, building.getId()));

    /// <summary>The section of the build menu in which a building is offered.</summary>
    public static PlayerValueType GetSection(BuildObjectGameData building)
    {
        var type = BuildingsGameDataUtils.Table.GetItemByData(building.FamilyOrId()).playerValueType;
        return type == PlayerValueType.BuildsDecoratingAnimalBush ? PlayerValueType.BuildsDecorating : type;
    }

    /// <summary>The ids of buildings that must be built in this order; null for a building without a family.</summary>
    static List<string>? GetFamily(BuildObjectGameData building) =>
        building.getFamily() == "" ? null : AppModel.GameData.getOneOfBuildFamilies(building.getFamily())?.getBuildings();

    /// <summary>
    /// True for the building of a family that the player can build next: the first one that is not built yet, or the last one when all are
    /// built.
    /// </summary>
    /// <param name="id">The id of a member of the family.</param>
    static bool IsNextInFamily(List<string> family, string id)
    {
        var index = family.IndexOf(id);
        return (index == 0 || CountBuilt(family[index - 1]) > 0) && (CountBuilt(id) == 0 || index == family.Count - 1);
    }

    /// <summary>Counts what the player has, and checks the conditions for one more building of this kind.</summary>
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

    /// <summary>How many buildings of this kind stand in the zoo, those under construction included.</summary>
    /// <param name="id">The id of the kind.</param>
    static int CountBuilt(string id) => GameRules.Player.getAmountOfAlreadyBuiltObjects(id);
}
