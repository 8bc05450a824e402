using Tools.Data.Checks;
using Tools.Data.Generation;

namespace Tools.Data.Reports;

/// <summary>Prints what each level brings, costs and pays.</summary>
sealed class LevelReport(GameFiles files)
{
    readonly AllGameData data = files.Data;
    readonly AlgorithmVariant tuning = files.Tuning.getAlgorithmVariants()[0];
    readonly NewContent newContent = new(files.Data);
    readonly Availability availability = new(files.Data, files.Tuning.getAlgorithmVariants()[0]);

    public static void Print(GameFiles files)
    {
        var report = new LevelReport(files);
        for (var level = 1; level <= files.LevelCount; level++)
            report.Print(level);
    }

    void Print(int level)
    {
        var order = new AverageOrder(data, tuning.getOrderAlgorithm(), availability, level);
        var requiredExperience = data.getPlayerLevelExp().getRequiredExpLevel()[level - 1];
        var orderCount = requiredExperience / order.Experience;
        var (maker, time) = order.FindBottleneck();
        Console.WriteLine($"Level {level}: {requiredExperience} experience, as much as {orderCount:0} orders bring");
        PrintLabeled("order",
            $"pays {order.Coins:0} coins and {order.Experience:0} experience, and keeps the {maker} busy for "
                + $"{FormatDuration((long)time.TotalMilliseconds)}");
        foreach (var building in newContent.GetBuildings(level).Select(id => data.getOneOfBuildings(id)!))
            PrintLabeled("new", $"{building.getId()}: {FormatCost(building)}");
        foreach (var line in newContent.GetHelicopters(level))
            PrintLabeled("new", line);
        foreach (var item in newContent.GetGoods(level).Select(id => data.getOneOfItems(id)!))
            PrintLabeled("new", $"{item.getId()}: {FormatRecipe(item)}, worth {item.getSellPrice().getAmount()}");
        PrintAnimals(level);
        if (newContent.GetDecorations(level).Any())
            PrintLabeled("new", string.Join(", ", newContent.GetDecorations(level)));
        if (data.getPlayerLevelExp().getLevelupRewards()[level - 1].getCurrencyRewards() is { Count: > 0 } rewards)
            PrintLabeled("gift", string.Join(" and ", rewards.Select(g => FormatMoney(g.getAmount(), g.getCurrencyId()))));
        PrintLabeled("money",
            $"{orderCount * order.Coins + GetQuestCoins(level):0} coins from orders and quests; "
                + $"everything new costs {GetPriceOfNewContent(level)}");
        var plots =
            data.getWorld().getExpansionsRequirements().SkipLast(1).Count(p => p.getVisitors() <= availability.GetMaxVisitors(level) / 2);
        PrintLabeled("zoo", $"up to {availability.GetMaxVisitors(level)} visitors; {plots} plots with half of them");
    }

    /// <summary>How many kinds of cards a returning helicopter brings on average.</summary>
    const double CardKindsPerFlight = 2.5;

    /// <summary>
    /// Prints the zoo animals that come at this level, and how many flights bring their cards. Prints nothing if there are none.
    /// </summary>
    void PrintAnimals(int level)
    {
        var animals = data.getAnimals().OfType<ZooAnimalGameData>().Where(a => a.getRequiredLevel() == level).ToArray();
        if (animals.Length == 0)
            return;
        var rescues = tuning.getRescueAlgorithm();
        var cards = animals.Sum(a => a.getRequiredCards().getAmount());
        var flights = cards / CardKindsPerFlight
            / rescues.getLevelAnimalcardsAmount()[level - 1].getAnimalCardAmount().Average(c => c.getAmount());
        PrintLabeled("new",
            $"{string.Join(", ", animals.Select(a => a.getId()))}: {cards} cards from some {Math.Ceiling(flights)} flights of "
                + $"{FormatDuration(rescues.getLevelTimers()[level - 1])}");
    }

    static void PrintLabeled(string label, string text) => Console.WriteLine($"  {label,-6}{text}");

    string FormatMoney(int amount, int currency) => $"{amount} {data.getOneOfCurrencies(currency)!.getName()}";

    /// <summary>Price, materials, visitors and build time, as far as the building needs them.</summary>
    string FormatCost(BuildObjectGameData building) => string.Join(", ", new[]
    {
        FormatMoney(building.getPrice().getAmount(), building.getPrice().getCurrencyId()),
        FormatItems(building.getRequiredMaterials().getRequiredItems()),
        building.getRequiredVisitors() > 0 ? $"{building.getRequiredVisitors()} visitors" : "",
        FormatDuration(building.getBuildTime()),
    }.Where(part => part != ""));

    /// <summary>The ingredients and the time that it takes to make an item. A crop has only a time.</summary>
    static string FormatRecipe(GameItemGameData item) => item switch
    {
        BasicGoodGameData crop => $"grows {FormatDuration(crop.getCraftingTime())}",
        FinishedGoodGameData good => $"{FormatItems(good.getRequiredItems())}, {FormatDuration(good.getCraftingTime())}",
        _ => "",
    };

    static string FormatItems(IEnumerable<RequiredItemGameData> items) =>
        string.Join(" + ", items.Select(t => $"{t.getAmount()} {GetShortName(t.getItemId())}"));

    /// <summary>The last word for a building material, such as "rope"; the whole id for all other items.</summary>
    static string GetShortName(string item) =>
        item.StartsWith("material_", StringComparison.Ordinal) ? item[(item.LastIndexOf('_') + 1)..] : item;

    /// <summary>Hours, minutes or seconds, such as "1.5 h". Empty for 0.</summary>
    static string FormatDuration(long milliseconds)
    {
        var time = TimeSpan.FromMilliseconds(milliseconds);
        return time.TotalHours >= 1 ? $"{time.TotalHours:0.#} h"
            : time.TotalMinutes >= 1 ? $"{time.TotalMinutes:0.#} min" : milliseconds > 0 ? $"{time.TotalSeconds:0} s" : "";
    }

    /// <summary>The coins that the quests of this level bring.</summary>
    double GetQuestCoins(int level) => data.getMainQuests().Where(q => q.getRequiredLevel() == level)
        .SelectMany(q => q.getCurrencyRewards()).Where(r => r.getCurrencyId() == 0).Sum(r => r.getAmount());

    /// <summary>The price of all new buildings, one of each new decoration, and the other animals of each new farm.</summary>
    int GetPriceOfNewContent(int level) => data.getBuildings().Where(b => b.getRequiredLevel() == level).Sum(b => b.getPrice().getAmount()
        + (b is AnimalFarmGameData farm
            ? ((FarmAnimalGameData)data.getOneOfAnimals(farm.getFarmAnimalDataId())!).getPriceRequirements().Skip(1).Sum(p => p.getAmount())
            : 0));
}
