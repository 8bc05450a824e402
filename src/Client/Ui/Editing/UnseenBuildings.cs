namespace Client;

/// <summary>Buildings that the player can have now and has not looked at yet.</summary>
static class UnseenBuildings
{
    const string Key = "NEW_ITEM_WAIT_TO_SEE";

    public static string Stored => SavedValues.GetText(Key);

    public static IReadOnlyList<string> Ids => Stored.Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A new player has reached some levels already.</summary>
    public static void Begin()
    {
        for (var level = 1; level <= AppModel.GetMyLevel(); level++) Arrived(level);
    }

    /// <summary>A level was reached. What only looks nice is no news, nor what stands in the zoo.</summary>
    public static void Arrived(int level) => Keep(AppModel.IsStaged ? Ids : [.. Ids, .. AppModel.GameData.getBuildings()
        .Where(plan => plan.getRequiredLevel() == level && plan is not (DecorationGameData or FieldGameData)).Select(plan => plan.getId())
        .Except(AppModel.mainPlayerState.getPublicState().getBuildings().Select(house => house.getDataId()))]);

    /// <summary>Also what a section does not show yet, as the second farm of those who have not built the first.</summary>
    public static IEnumerable<string> In(PlayerValueType section) =>
        Ids.Where(id => AppModel.GameData.getOneOfBuildings(id) is { } plan && Offer.SectionOf(plan) == section);

    public static void Seen(PlayerValueType section) => Keep(Ids.Except(In(section)));

    static void Keep(IEnumerable<string> ids) => SavedValues.Set(Key, string.Join(',', ids.Distinct()));
}
