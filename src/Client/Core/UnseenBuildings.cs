namespace Client.Core;

/// <summary>Buildings that the player can have now and has not looked at yet.</summary>
static class UnseenBuildings
{
    const string IdsKey = "NEW_ITEM_WAIT_TO_SEE";
    const string SeenVersionKey = "NEW_ITEM_LAST_VERSION";

    /// <summary>Of the list below.</summary>
    const int CurrentVersion = 1;

    /// <summary>What came into the game with a version. Who is beyond its level would never hear of it.</summary>
    static readonly (int Version, string Id)[] newBuildings =
        [(1, "fertilizer"), (1, "farm_pig_3"), (1, "farm_sheep_2"), (1, "farm_chicken_3"), (1, "stand")];

    public static string StoredIds => SavedValues.GetText(IdsKey);

    public static IReadOnlyList<string> Ids => StoredIds.Split(',', StringSplitOptions.RemoveEmptyEntries);

    public static IEnumerable<BuildObjectGameData> Buildings =>
        Ids.Select(AppModel.GameData.getOneOfBuildings).OfType<BuildObjectGameData>();

    /// <summary>A new player has reached some levels already.</summary>
    public static void AddReachedLevels()
    {
        for (var level = 1; level <= AppModel.GetMyLevel(); level++) AddLevel(level);
    }

    /// <summary>Looks once for what the game did not have when it was played last.</summary>
    public static void AddNewContent()
    {
        var seenVersion = SavedValues.GetInt(SeenVersionKey);
        if (seenVersion == CurrentVersion) return;
        SavedValues.Set(SeenVersionKey, CurrentVersion);
        Add(building => building.getRequiredLevel() <= AppModel.GetMyLevel()
            && newBuildings.Any(addition =>
                addition.Id == building.getId() && addition.Version > seenVersion && addition.Version <= CurrentVersion));
    }

    /// <summary>A level was reached. What only looks nice is no news.</summary>
    public static void AddLevel(int level)
    {
        if (!AppModel.IsTutorialZoo)
            Add(building => building.getRequiredLevel() == level && building is not (DecorationGameData or FieldGameData));
    }

    /// <summary>Also what a section does not show yet, as the second farm of those who have not built the first.</summary>
    public static IEnumerable<string> GetIdsIn(PlayerValueType section) =>
        Buildings.Where(building => BuildOffer.GetSection(building) == section).Select(building => building.getId());

    public static void MarkSeen(PlayerValueType section) => SaveIds(Ids.Except(GetIdsIn(section)));

    /// <summary>Another zoo is played from here on.</summary>
    public static void ClearItemsList() => SaveIds([]);

    /// <summary>What stands in the zoo is no news.</summary>
    static void Add(Func<BuildObjectGameData, bool> isNew) => SaveIds([.. Ids, .. AppModel.GameData.getBuildings().Where(isNew)
        .Select(building => building.getId())
        .Except(AppModel.mainPlayerState.getPublicState().getBuildings().Select(ownBuilding => ownBuilding.getDataId()))]);

    static void SaveIds(IEnumerable<string> ids) => SavedValues.Set(IdsKey, string.Join(',', ids.Distinct()));
}
