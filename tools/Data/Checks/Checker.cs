using System.Reflection;
using Tools.Data.Generation;

namespace Tools.Data.Checks;

/// <summary>The rules that the game's data must obey. A broken one is named with the table and row where it stands.</summary>
sealed partial class Checker
{
    /// <summary>The player whom everybody has as a neighbour.</summary>
    const string NeighbourId = "1A";

    readonly GameFiles files;

    Checker(GameFiles files) => this.files = files;

    AllGameData data => files.Data;
    AlgorithmVariant tuning => files.Tuning.getAlgorithmVariants()[0];
    Availability availability => field ??= new Availability(data, tuning);
    int levelCount => files.LevelCount;
    List<string> faults => files.Tables.Faults;

    /// <summary>
    /// Every public method is a rule and needs no place in a list. Those that others build on are private, and stand in a stage.
    /// </summary>
    static IEnumerable<MethodInfo> Rules =>
        typeof(Checker).GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);

    /// <summary>Empty when all is well. Each stage builds on those before, so that one mistake is not told a hundred times.</summary>
    public static IReadOnlyList<string> FindFaults(GameFiles files)
    {
        var checker = new Checker(files);
        Action[][] stages =
        [
            [checker.CheckTables],
            [() => _ = files.Data],
            [checker.CheckIds, checker.CheckMergeFamilies, checker.CheckIngredients, () => checker.CheckNumbers(files.Data)],
            [() => _ = files.Tuning, checker.CheckOrderMaterials],
            [checker.CheckLevels, checker.CheckRecipes, checker.CheckLand, () => checker.CheckNumbers(checker.tuning)],
            [() => _ = (files.Saves, files.English), checker.CheckRequiredZoos],
            [.. Rules.Select(rule => rule.CreateDelegate<Action>(checker))],
            [checker.CheckCareRewards],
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

    /// <param name="location">The row to blame, the record that comes from it, or the name of a table.</param>
    void Require(bool holds, object location, string message)
    {
        if (!holds)
            files.Tables.ReportError(location is IRecord record
                ? files.Tables.FindOrigin(record) ?? (object)record.Kind.Name : location is string table
                ? $"{table}.csv" : location, message);
    }

    static bool HasPriceIn(PriceGameData price, int currency) => price.getAmount() > 0 && price.getCurrencyId() == currency;
}
