using System.Runtime.CompilerServices;
using Tools.Data.Tables;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>Tables with one row for each level, in the order of the levels.</summary>
    static readonly string[] levelTables = ["levels", "content/levels", "content/deals"];

    /// <summary>Checks that all tables have their columns, that no zoo appears twice, and that levels are in order.</summary>
    void CheckTables()
    {
        foreach (var rule in files.Tables.Read("columns").Rows)
            foreach (var table in GetTableNames(rule["table"]).Select(files.Tables.Read))
                CheckTable(table, CellFormat.SplitList(rule["columns"]), rule["continues"] == "yes");
        foreach (var duplicate in files.Tables.Read("zoos").Rows.GroupBy(zoo => zoo["file"]).SelectMany(same => same.Skip(1)))
            Require(false, duplicate, "this zoo appears twice");
        foreach (var table in levelTables)
            foreach (var (index, row) in files.Tables.Read(table).Rows.Index().Where(r => r.Item["level"] != $"{r.Index + 1}").Take(1))
                Require(false, row, $"the row of level {index + 1} belongs here");
    }

    /// <summary>Reports missing columns, rows without their first cell, and rows that end at a level before their first.</summary>
    /// <param name="columns">Those that the table must have.</param>
    /// <param name="mayContinueAbove">True if a row without its first cell adds to the row above.</param>
    void CheckTable(Table table, string[] columns, bool mayContinueAbove)
    {
        foreach (var column in columns.Except(table.Columns))
            Require(false, table.Name, $"there is no column \"{column}\"");
        foreach (var row in table.Rows)
        {
            Require(row.Cells[0] != "" || mayContinueAbove && row["kind"] == "", row, "its first cell is empty");
            Require(row.Number("from_level") <= row.Number("until_level"), row, "it ends before it begins");
        }
    }

    /// <summary>The tables that an entry of the table "columns" means: "zoos/" stands for those of all zoos.</summary>
    IEnumerable<string> GetTableNames(string table) => table != "zoos/" ? [table]
        : files.Tables.Read("zoos").Rows.Where(zoo => zoo["file"] != "").Select(zoo => table + zoo["file"]);

    /// <summary>Reports each record with an id that a record before it has already.</summary>
    void RequireUnique<T>(IEnumerable<T> records, Func<T, object> getId) where T : IRecord
    {
        var seenIds = new HashSet<object>();
        foreach (var record in records)
            Require(seenIds.Add(getId(record)), record, $"\"{getId(record)}\" appears twice");
    }

    /// <summary>Each record needs an id from the game's own list, and each id there needs a record.</summary>
    /// <param name="tableName">The table to blame for a missing record.</param>
    /// <param name="sourceFile">Left out by callers: it follows from the name of the list.</param>
    void RequireKnownIds<T>(IEnumerable<T> records, Func<T, string> getId, DataTable table, string tableName,
        [CallerArgumentExpression(nameof(table))] string sourceFile = "") where T : IRecord
    {
        sourceFile = $"src/Model/Ids/{sourceFile[..sourceFile.IndexOf('.')]}.cs";
        var knownIds = table.Items.Select(i => i.dataId).ToHashSet();
        foreach (var record in records)
            Require(knownIds.Contains(getId(record)), record, $"the game knows no \"{getId(record)}\": add it to {sourceFile}");
        foreach (var missingId in knownIds.Except(records.Select(getId)))
            Require(false, tableName, $"\"{missingId}\" is missing");
    }

    /// <summary>The number of the item's <c>PlayerValueType</c>, as in its row; empty if the game finds a free one.</summary>
    string GetValueTypeNumber(GameItemGameData item) => files.Tables.FindOrigin(item)!["number"];

    /// <summary>No id may appear twice. Animals and avatars must be the same as in the lists of the game's code.</summary>
    void CheckIds()
    {
        RequireUnique(data.getItems(), i => i.getId());
        RequireUnique(data.getAnimals(), a => a.getId());
        RequireUnique(data.getBuildings(), b => b.getId());
        RequireUnique(data.getMainQuests(), q => q.getId());
        RequireUnique(data.getAchievements(), a => a.getId());
        RequireUnique(data.getHints(), h => h.getId());
        RequireUnique(data.getPurchases(), p => p.getId());
        RequireUnique(data.getRoad(), r => r.getId());
        RequireUnique(data.getWalls(), w => w.getId());
        RequireUnique(data.getNeighborEvents(), e => e.getId());
        RequireUnique(data.getProfile().getAvatars(), a => a.getId());
        RequireUnique(data.getAnimalCare().getRequestQueues(), q => q.getId());
        RequireUnique(data.getZooMerge().getMergeProducers(), p => p.getId());
        RequireUnique(data.getZooMerge().getMergeQueues(), q => q.getId());
        RequireUnique(data.getZooMerge().getSourceQueues(), q => q.getId());
        RequireUnique(data.getItems().Where(i => GetValueTypeNumber(i) != ""), GetValueTypeNumber);
        RequireKnownIds(data.getAnimals(), a => a.getId(), AnimalsGameDataUtils.Table, "animals");
        RequireKnownIds(data.getProfile().getAvatars(), a => a.getId(), PlayerAvatarsGameDataUtils.Table, "avatars");
    }
}
