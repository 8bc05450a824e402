namespace Client;

/// <summary>A building or decoration as the build menu offers it: what it costs, and what it still lacks.</summary>
sealed record Offer(BuildObjectGameData Plan, int Built, int Can, int Stored, int Visitors)
{
    public int Level => Plan is FieldGameData ? 0 : Plan.getRequiredLevel();
    public bool NeedsLevel => Level > AppModel.GetMyLevel();

    /// <summary>Every one that the player may have stands already.</summary>
    public bool IsComplete => Can > 0 && Built >= Can;

    public bool IsFree => !NeedsLevel && !IsComplete && Visitors == 0;

    /// <summary>What a section shows: of a family only the next member that can be built.</summary>
    public static IEnumerable<Offer> Of(PlayerValueType section)
    {
        var data = AppModel.GameData;
        string[] given = ["barn", "rescue_center", "order_center"];
        return from plan in data.getBuildings()
               where !given.Contains(plan.getId()) && SectionOf(plan) == section
               let family = plan.getFamily() == "" ? null : data.getOneOfBuildFamilies(plan.getFamily())
               where family == null || IsNext(family.getBuildings(), plan.getId())
               select Make(plan, family);
    }

    public static PlayerValueType SectionOf(BuildObjectGameData plan) =>
        BuildingsGameDataUtils.Table.GetItemByData(plan.FamilyOrId()).playerValueType is var type
            && type == PlayerValueType.BuildsDecoratingAnimalBush
            ? PlayerValueType.BuildsDecorating : type;

    static bool IsNext(List<string> family, string id)
    {
        var place = family.IndexOf(id);
        return (place == 0 || Count(family[place - 1]) > 0) && (Count(id) == 0 || place == family.Count - 1);
    }

    static Offer Make(BuildObjectGameData plan, BuildFamilyGameData? family)
    {
        var (built, visitors) = (Count(plan.getId()), OwnRules.Player.getVisitorsCount());
        var needed = plan is FieldGameData field ? field.getFieldRequiredVisitors().ElementAtOrDefault(built) : plan.getRequiredVisitors();
        var stored = AppModel.mainPlayerState.getPrivateState().getDecorationStorage().getOneOfDecorations(plan.getId())?.getAmount() ?? 0;
        var (done, can) = plan switch
        {
            DecorationGameData => (0, 0),
            FieldGameData fields => (built, fields.getFieldRequiredVisitors().Count),
            _ => (built + (family?.getBuildings().IndexOf(plan.getId()) ?? 0), 1 + (family?.getBuildings().IndexOf(plan.getId()) ?? 0)),
        };
        return new(plan, done, can, stored, visitors < needed ? needed : 0);
    }

    static int Count(string id) => OwnRules.Player.getAmountOfAlreadyBuiltObjects(id);
}
