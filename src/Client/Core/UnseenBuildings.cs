namespace Client.Core;

/// <summary>Buildings that have become available and that the player has not seen in the build menu yet.</summary>
static class UnseenBuildings
{
    /// <summary>The setting with the ids of the unseen buildings, separated by commas.</summary>
    const string IdsKey = "NEW_ITEM_WAIT_TO_SEE";

    /// <summary>The setting with the version up to which new buildings were added.</summary>
    const string SeenVersionKey = "NEW_ITEM_LAST_VERSION";

    /// <summary>The latest version of the game that has added buildings. It is the highest one in <see cref="newBuildings"/>.</summary>
    const int CurrentVersion = 1;

    /// <summary>Buildings that were added in a version of the game. Players above their level would otherwise not notice them.</summary>
    static readonly (int Version, string Id)[] newBuildings =
        [(1, "fertilizer"), (1, "farm_pig_3"), (1, "farm_sheep_2"), (1, "farm_chicken_3"), (1, "stand")];

    /// <summary>The ids of all unseen buildings as they are stored, separated by commas. Empty when there are none.</summary>
    public static string StoredIds => SavedValues.GetText(IdsKey);

    /// <summary>The ids of all unseen buildings, also of those that the build menu does not offer yet.</summary>
    static string[] AllIds => StoredIds.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The ids of the kinds of building that the build menu offers and the player has not seen yet.</summary>
    public static IReadOnlyList<string> Ids => [.. Buildings.Select(building => building.getId())];

    /// <summary>
    /// The game data of the unseen buildings. A second cowshed only counts when the build menu offers it, which is after the first one was
    /// built.
    /// </summary>
    public static IEnumerable<BuildObjectGameData> Buildings =>
        AllIds.Select(AppModel.GameData.getOneOfBuildings).OfType<BuildObjectGameData>().Where(BuildOffer.IsOffered);

    /// <summary>Adds the buildings of all levels up to the player's own. For a new player, who has already reached some levels.</summary>
    public static void AddReachedLevels()
    {
        for (var level = 1; level <= AppModel.GetMyLevel(); level++) AddLevel(level);
    }

    /// <summary>
    /// Adds the buildings that are new since the player's last version of the game, if the player's level allows them already. Each version
    /// counts only once.
    /// </summary>
    public static void AddNewContent()
    {
        var seenVersion = SavedValues.GetInt(SeenVersionKey);
        if (seenVersion == CurrentVersion) return;
        SavedValues.Set(SeenVersionKey, CurrentVersion);
        Add(building => building.getRequiredLevel() <= AppModel.GetMyLevel()
            && newBuildings.Any(addition => addition.Id == building.getId() && addition.Version > seenVersion));
    }

    /// <summary>
    /// Adds the buildings that a level has made available. Decorations and fields do not count as new, and nothing is added in a tutorial
    /// zoo.
    /// </summary>
    public static void AddLevel(int level)
    {
        if (!AppModel.IsTutorialZoo)
            Add(building => building.getRequiredLevel() == level && building is not (DecorationGameData or FieldGameData));
    }

    /// <summary>The ids of the unseen buildings in a section of the build menu.</summary>
    public static IEnumerable<string> GetIdsIn(PlayerValueType section) =>
        Buildings.Where(building => BuildOffer.GetSection(building) == section).Select(building => building.getId());

    /// <summary>Removes the buildings that a section of the build menu offers from the unseen ones, and stores that.</summary>
    public static void MarkSeen(PlayerValueType section) => SaveIds(AllIds.Except(GetIdsIn(section)));

    /// <summary>Empties the list of unseen buildings, and stores that. For a player who changes to the account in the cloud.</summary>
    public static void ClearItemsList() => SaveIds([]);

    /// <summary>Adds all buildings that meet the condition and do not stand in the zoo yet, and stores the list.</summary>
    static void Add(Func<BuildObjectGameData, bool> isNew) => SaveIds([.. AllIds, .. AppModel.GameData.getBuildings().Where(isNew)
        .Select(building => building.getId())
        .Except(AppModel.mainPlayerState.getPublicState().getBuildings().Select(ownBuilding => ownBuilding.getDataId()))]);

    /// <summary>Replaces the stored list. Each id is stored only once.</summary>
    static void SaveIds(IEnumerable<string> ids) => SavedValues.Set(IdsKey, string.Join(',', ids.Distinct()));
}
