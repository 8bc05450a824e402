using System.Reflection;
using Tools.Data.Generation;

namespace Tools.Data.Checks;

/// <summary>Checks the rules that the game's data must obey. Each fault is reported with its table and row.</summary>
sealed partial class Checker
{
    /// <summary>The zoo that every player has as a neighbor.</summary>
    const string NeighborId = "1A";

    readonly GameFiles files;

    Checker(GameFiles files) => this.files = files;

    AllGameData data => files.Data;
    AlgorithmVariant tuning => files.Tuning.getAlgorithmVariants()[0];
    Availability availability => field ??= new Availability(data, tuning);
    /// <summary>The highest level of players.</summary>
    int levelCount => files.LevelCount;
    /// <summary>All faults until now. Rules add to this list.</summary>
    List<string> faults => files.Tables.Faults;

    /// <summary>
    /// All public methods: a new rule needs no entry in a list. Rules on which others depend are private, and have their place in a stage.
    /// </summary>
    static IEnumerable<MethodInfo> Rules =>
        typeof(Checker).GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);

    /// <summary>
    /// Returns all faults; the list is empty if the data is sound. Each stage depends on those before it, so the first one with faults is
    /// the last one that runs.
    /// </summary>
    public static IReadOnlyList<string> FindFaults(GameFiles files)
    {
        var checker = new Checker(files);
        Action[][] stages =
        [
            [checker.CheckTables],
            [() => _ = files.Data],
            [
                checker.CheckIds, checker.CheckViews, checker.CheckMergeFamilies, checker.CheckIngredients,
                () => checker.CheckNumbers(files.Data),
            ],
            [() => _ = files.Tuning, checker.CheckOrderMaterials],
            [checker.CheckLevels, checker.CheckRecipes, checker.CheckLand, () => checker.CheckNumbers(checker.tuning)],
            [() => _ = (files.Saves, files.English), checker.CheckRequiredZoos],
            [.. Rules.Select(rule => rule.CreateDelegate<Action>(checker))],
            [checker.CheckCareRewards, checker.CheckFarmWork],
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

    /// <summary>Reports a fault if the condition does not hold.</summary>
    /// <param name="location">The row to blame, a record that comes from it, or the name of a table.</param>
    void Require(bool holds, object location, string message)
    {
        if (holds) return;
        files.Tables.ReportError(location switch
        {
            IRecord record => files.Tables.FindOrigin(record) ?? (object)record.Kind.Name,
            string table => $"{table}.csv",
            _ => location,
        }, message);
    }

    /// <summary>True if the price is above 0 and in this currency.</summary>
    static bool HasPriceIn(PriceGameData price, int currency) => price.getAmount() > 0 && price.getCurrencyId() == currency;
}
