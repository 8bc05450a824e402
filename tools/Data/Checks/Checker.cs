using Tools.Data.Making;
using Tools.Data.Tables;

namespace Tools.Data.Checks;

/// <summary>The rules that the game's data must obey. A broken one is named with the table and row where it stands.</summary>
sealed partial class Checker
{
    /// <summary>The player whom everybody has as a neighbour.</summary>
    const string Neighbour = "1A";

    readonly GameFiles files;

    Checker(GameFiles files) => this.files = files;

    AllGameData data => files.Data;
    AlgorithmVariant tuning => files.Tuning.getAlgorithmVariants()[0];
    Supply supply => field ??= new Supply(data, tuning);
    int levels => files.Levels;
    List<string> faults => files.Tables.Faults;

    /// <summary>Empty when all is well. Each stage builds on those before, so that one mistake is not told a hundred times.</summary>
    public static IReadOnlyList<string> Faults(GameFiles files)
    {
        var checker = new Checker(files);
        Action[][] stages =
        [
            [checker.Tables],
            [() => _ = files.Data],
            [checker.Ids, checker.MergeFamilies, checker.Ingredients, () => checker.Numbers(files.Data)],
            [() => _ = files.Tuning, checker.Materials],
            [checker.Levels, checker.Recipes, checker.Ground, () => checker.Numbers(checker.tuning)],
            [() => _ = (files.Saves, files.English), checker.Zoos],
            [
                checker.Money, checker.Items, checker.Buildings, checker.BuildingKinds, checker.Upgrades, checker.Animals,
                checker.Quests, checker.Milestones, checker.Achievements, checker.Hints, checker.Side, checker.MergePieces, checker.MergeStore,
                checker.MergeTasks, checker.Orders, checker.Rescues, checker.Deals, checker.Saves,
                checker.Texts,
            ],
        ];
        try
        {
            foreach (var stage in stages.TakeWhile(_ => checker.faults.Count == 0))
                foreach (var rule in stage)
                    rule();
        }
        catch (FormatException fault)
        {
            checker.faults.Add(fault.Message);
        }
        return checker.faults;
    }

    /// <param name="at">The row to blame, the record that comes from it, or the name of a table.</param>
    void Must(bool holds, object at, string what)
    {
        if (!holds)
            files.Tables.Blame(at switch { IRecord record => (object?)files.Tables.Origin(record) ?? record.Kind.Name, string table => table + ".csv", _ => at }, what);
    }

    /// <summary>In these tables the row for each level stands at its place.</summary>
    static readonly string[] LevelTables = ["levels", "content/levels", "content/deals"];

    void Tables()
    {
        foreach (var rule in files.Tables.Read("columns").Rows)
            foreach (var table in Named(rule["table"]).Select(files.Tables.Read))
            {
                if (Notation.List(rule["columns"]).Except(table.Columns).ToArray() is { Length: > 0 } missing)
                    Must(false, table.Name, $"there is no column \"{string.Join("\", \"", missing)}\"");
                foreach (var row in table.Rows)
                {
                    Must(row.Cells[0] != "" || rule["continues"] == "yes" && row["kind"] == "", row, "its first cell is empty");
                    Must(row.Number("from_level") <= row.Number("until_level"), row, "it ends before it begins");
                }
            }
        foreach (var twice in files.Tables.Read("zoos").Rows.GroupBy(zoo => zoo["file"]).SelectMany(same => same.Skip(1)))
            Must(false, twice, "this zoo stands there twice");
        foreach (var table in LevelTables)
            if (files.Tables.Read(table).Rows.Index().FirstOrDefault(r => r.Item["level"] != $"{r.Index + 1}") is { Item: { } row } misplaced)
                Must(false, row, $"the row of level {misplaced.Index + 1} belongs here");
    }

    /// <summary>"zoos/" stands for the tables of all zoos.</summary>
    IEnumerable<string> Named(string table) => table != "zoos/" ? [table]
        : files.Tables.Read("zoos").Rows.Where(zoo => zoo["file"] != "").Select(zoo => table + zoo["file"]);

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
        Unique(data.getRoad(), r => r.getId());
        Unique(data.getWalls(), w => w.getId());
        Unique(data.getNeighborEvents(), e => e.getId());
        Unique(data.getProfile().getAvatars(), a => a.getId());
        Unique(data.getAnimalCare().getRequestQueues(), q => q.getId());
        Unique(data.getZooMerge().getMergeProducers(), p => p.getId());
        Unique(data.getZooMerge().getMergeQueues(), q => q.getId());
        Unique(data.getZooMerge().getSourceQueues(), q => q.getId());
        Complete(data.getItems(), i => i.getId(), ItemsGameDataUtils.Table, "items");
        Complete(data.getAnimals(), a => a.getId(), AnimalsGameDataUtils.Table, "animals");
        Complete(data.getBuildings(), b => b.getFamily() is "" ? b.getId() : b.getFamily(), BuildingsGameDataUtils.Table, "buildings");
        Complete(data.getProfile().getAvatars(), a => a.getId(), PlayerAvatarsGameDataUtils.Table, "avatars");
    }
}
