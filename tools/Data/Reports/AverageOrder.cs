using com.bcv.qx.shared_session.handlers;
using Tools.Data.Checks;

namespace Tools.Data.Reports;

/// <summary>The average of all orders that are possible at a level: what it asks for, what it pays, and which work it takes.</summary>
sealed class AverageOrder
{
    readonly AllGameData data;
    readonly Availability availability;
    readonly int level;

    /// <summary>How many of each item the order asks for.</summary>
    readonly Dictionary<string, double> amounts = [];

    public AverageOrder(AllGameData data, OrderAlgorithmData orders, Availability availability, int level)
    {
        this.data = data;
        this.availability = availability;
        this.level = level;
        var goodsByClass = orders.getOrderGameItems()[level - 1].getOrderLevelItems().ToLookup(g => g.getItemClass());
        var templates = orders.getOrderTemplatesPriority()[level - 1].getOrderTemplatesPriority();
        foreach (var template in templates)
            foreach (var itemClass in orders.getOneOfOrderTemplates(template.getTemplate())!.getOrderItemClasses())
                foreach (var good in goodsByClass[itemClass])
                    amounts[good.getItem()] = amounts.GetValueOrDefault(good.getItem()) + (good.getMin() + good.getMax()) / 2.0
                        * template.getPriority() / templates.Sum(t => t.getPriority()) * good.getPriority()
                        / goodsByClass[itemClass].Sum(g => g.getPriority());
        var value = amounts.Sum(g => g.Value * data.getOneOfItems(g.Key)!.getSellPrice().getAmount());
        var rewards = orders.getOrderRewards()[level - 1];
        Coins = value * rewards.getMultiplierCoins();
        Experience = value * rewards.getMultiplierExp();
    }

    /// <summary>The coins that the order pays.</summary>
    public double Coins { get; }
    /// <summary>The experience that the order brings.</summary>
    public double Experience { get; }

    /// <summary>The building that needs most time for such an order, and how long.</summary>
    public (string Maker, TimeSpan Time) FindBottleneck() => GetWorkTimes().MaxBy(work => work.Time);

    /// <summary>How long each kind of building works for such an order.</summary>
    public IEnumerable<(string Maker, TimeSpan Time)> GetWorkTimes()
    {
        var workTimes = new Dictionary<string, double>();
        foreach (var (item, amount) in amounts)
            AddWork(item, amount, workTimes);
        return workTimes.Select(work => (work.Key, TimeSpan.FromMilliseconds(work.Value / CountParallelSlots(work.Key))));
    }

    /// <summary>Adds the milliseconds that an item and its ingredients take to the buildings that make them.</summary>
    void AddWork(string item, double amount, Dictionary<string, double> workTimes)
    {
        var maker = availability.FindMaker(item)!;
        var (time, craftedAmount) = data.getOneOfItems(item) switch
        {
            FinishedGoodGameData good => (good.getCraftingTime(), maker is ProductionGameData ? good.getCraftedAmount() : 1),
            BasicGoodGameData crop => (crop.getCraftingTime(), 1),
            _ => (0, 1),
        };
        var name = maker.FamilyOrId();
        workTimes[name] = workTimes.GetValueOrDefault(name) + amount / craftedAmount * time;
        foreach (var input in (data.getOneOfItems(item) as FinishedGoodGameData)?.getRequiredItems() ?? [])
            AddWork(input.getItemId(), amount / craftedAmount * input.getAmount(), workTimes);
    }

    /// <summary>
    /// How many items a kind of building makes at the same time. A shop makes one. For fields, the zoo has half of the visitors that it
    /// could have at this level.
    /// </summary>
    int CountParallelSlots(string maker) => data.getOneOfBuildings(maker) switch
    {
        ProductionGameData => 1,
        FieldGameData field => field.getFieldRequiredVisitors().Count(v => v <= availability.GetMaxVisitors(level) / 2),
        _ => AnimalFarm.MAX_ANIMAL_IN_FARM * data.getBuildings().Count(b => b.getFamily() == maker && b.getRequiredLevel() <= level),
    };
}
