using Tools.Data.Making;

namespace Tools.Data.Checks;

/// <summary>The rules that the game's data must obey. A broken one is named with the table and row where it stands.</summary>
sealed partial class Checker
{
    /// <summary>The player whom everybody has as a neighbour.</summary>
    const string Neighbour = "1A";

    readonly GameFiles files;
    readonly AllGameData data;
    readonly AlgorithmVariant tuning;
    readonly Supply supply;
    readonly int levels;
    readonly List<string> faults;

    Checker(GameFiles files)
    {
        (this.files, data, tuning, levels) = (files, files.Data, files.Tuning.getAlgorithmVariants()[0], files.Levels);
        supply = new Supply(data, tuning);
        faults = [.. files.Tables.Faults];
    }

    /// <summary>Empty when all is well. The second rules build on the first, and all on tables that can be read.</summary>
    public static IReadOnlyList<string> Faults(GameFiles files)
    {
        var checker = new Checker(files);
        Action[][] rules =
        [
            [checker.Ids, checker.Levels],
            [
                checker.Money, checker.Items, checker.Recipes, checker.Buildings, checker.BuildingKinds, checker.Ground, checker.Animals,
                checker.Quests, checker.Milestones, checker.Achievements, checker.Hints, checker.Side, checker.MergePieces, checker.MergeStore,
                checker.MergeTasks, checker.Orders, checker.Rescues, checker.Deals, checker.Saves,
                checker.Texts,
            ],
        ];
        foreach (var stage in rules.TakeWhile(_ => checker.faults.Count == 0))
            foreach (var rule in stage)
                rule();
        return checker.faults;
    }

    /// <param name="at">The record whose row is to blame; or the name of a table.</param>
    void Must(bool holds, object at, string what)
    {
        if (!holds)
            faults.Add($"{(at is IRecord record ? files.Tables.Origin(record)?.ToString() ?? record.Kind.Name : at + ".csv")}: {what}");
    }

    void Unique<T>(IEnumerable<T> records, Func<T, object> id) where T : IRecord
    {
        var seen = new HashSet<object>();
        foreach (var record in records)
            Must(seen.Add(id(record)), record, $"\"{id(record)}\" stands there twice");
    }

    /// <summary>Every id of the game's own table is in use, and no other.</summary>
    void Complete<T>(IEnumerable<T> records, Func<T, string> id, DataTable table, string file) where T : IRecord
    {
        var known = table.Items.Select(i => i.dataId).ToHashSet();
        foreach (var record in records)
            Must(known.Contains(id(record)), record, $"the game knows no \"{id(record)}\"");
        foreach (var missing in known.Except(records.Select(id)))
            Must(false, file, $"\"{missing}\" is missing");
    }

    void Ids()
    {
        Unique(data.getItems(), i => i.getId());
        Unique(data.getAnimals(), a => a.getId());
        Unique(data.getBuildings(), b => b.getId());
        Unique(data.getMainQuests(), q => q.getId());
        Unique(data.getAchievements(), a => a.getId());
        Unique(data.getHints(), h => h.getId());
        Unique(data.getPurchases(), p => p.getId());
        Unique(data.getNeighborEvents(), e => e.getId());
        Unique(data.getProfile().getAvatars(), a => a.getId());
        Unique(data.getAnimalCare().getRequestQueues(), q => q.getId());
        Unique(data.getZooMerge().getMergeProducers(), p => p.getId());
        Unique(data.getZooMerge().getMergeQueues(), q => q.getId());
        Unique(data.getZooMerge().getSourceQueues(), q => q.getId());
        Complete(data.getItems(), i => i.getId(), ItemsGameDataUtils.Table, "items");
        Complete(data.getAnimals(), a => a.getId(), AnimalsGameDataUtils.Table, "animals");
        Complete(data.getBuildings(), b => b.getFamily() is "" ? b.getId() : b.getFamily(), BuildingsGameDataUtils.Table, "buildings");
        foreach (var zoo in new[] { "playerState", "viewPlayerState", Neighbour })
            Must(files.Saves.ContainsKey(zoo), "zoos", $"\"{zoo}\" is missing");
        Complete(data.getProfile().getAvatars(), a => a.getId(), PlayerAvatarsGameDataUtils.Table, "avatars");
    }
}
