namespace Fixtures;

static partial class GrownConfiguration
{
    /// <summary>The families of producers, each with the chain of pieces that it makes. All other families are chains.</summary>
    public static readonly Dictionary<string, string> ProducedChains = new()
    {
        ["box"] = "sweets", ["chicken"] = "eggs", ["cleaning"] = "detergent", ["circusvan"] = "balloon", ["well"] = "water",
        ["baskets"] = "fruits", ["pump"] = "swim", ["ambulance"] = "cure", ["instruments"] = "paint", ["cabinet"] = "office",
        ["blankets"] = "pillow", ["battery"] = "energy", ["win"] = "token",
    };

    /// <summary>The families that are no producers, with their number of levels.</summary>
    public static IEnumerable<(string Family, int Levels)> Chains =>
        MergeItemsGameDataUtils.Families.Where(f => !ProducedChains.ContainsKey(f.Family));

    static VerOrozoGameData Merge() => new VerOrozoGameData()
        .setEnergyRechargeTime(2 * Minute).setMaxEnergy(100)
        .setEnergyValue(CreateValues(level => 5 * level)).setTokenValue(CreateValues(level => 2 * level))
        .setItemsPrice(CreateValues(level => level))
        .setMergeProducers([.. MergeItemsGameDataUtils.Families.Where(f => ProducedChains.ContainsKey(f.Family))
            .SelectMany(f => Many(f.Levels, n => CreateProducer(f.Family, n + 1, f.Levels)))])
        .setMergeQueues([.. Chains.Select(c => new MergeQueueGameData().setId(c.Family).setMaxLevel(c.Levels))])
        .setMergeStorage(new MergeStorageGameData().setInitialSlots(5).setStorageSlots(Many(50, n =>
            new MergeStorageSlotGameData().setSlotNumber(n).setCashPrice(Price(10 + n, Cash)).setTokenPrice(Price(20 + 2 * n, Tokens)))))
        .setMergeStore(MergeStore())
        .setMergeTaskRewards(EachLevel(level => new MergeRewardQueueGameData().setLevel(level).setMergeRewards(
        [
            CreateReward("token", 0, 40), CreateReward("coin", 10 * level, 30), CreateReward("cash", 1, 10),
            CreateReward("exp", 5 * level, 10), CreateReward("care", 1, 5), CreateReward("win_2", 1, 5),
        ])))
        .setPriceSkipTask(10).setTimeAdSkipTask(Hour).setTimeCashSkipTask(Minute).setTokenPriceCoef(1.5f)
        .setSourceQueues([.. Community.Select((id, n) => new FacilitiesMergeQueuesGameData().setId(id).setQueueItems(
            [CreatePiece(ProducedChains.Keys.ElementAt(n) + "_1", 1), CreatePiece(ProducedChains.Values.ElementAt(n), 1)]))]);

    /// <summary>A value for each of the levels 1 to 11.</summary>
    static List<MergeItemValueGameData> CreateValues(Func<int, int> price) =>
        Many(11, n => new MergeItemValueGameData().setLevel(n + 1).setPrice(price(n + 1)));

    /// <summary>A reward for a task.</summary>
    /// <param name="chance">Percent.</param>
    static MergeRewardItemGameData CreateReward(string id, int amount, int chance) =>
        new MergeRewardItemGameData().setId(id).setAmount(amount).setChance(chance);

    /// <summary>A piece that a producer or a community building makes.</summary>
    /// <param name="chance">Percent.</param>
    static MergeItemGameData CreatePiece(string id, int level, int chance = 100) =>
        new MergeItemGameData().setId(id).setLevel(level).setChance(chance);

    /// <summary>A producer of this level. Its family decides of which kind it is.</summary>
    /// <param name="levels">How many levels the family has.</param>
    static MergeProducerGameData CreateProducer(string family, int level, int levels)
    {
        MergeProducerGameData kind = family switch
        {
            "box" or "battery" or "win" => new DisposableMergeProducerGameData(),
            "cabinet" => new LeftoverMergeProducerGameData().setLeftoverId("office").setLeftoverLevel(1),
            "well" => new SelfMergeProducerGameData(),
            _ => new RechargeableMergeProducerGameData(),
        };
        kind.setId($"{family}_{level}").setLevel(level);
        return kind.setCanProduce(true).setCooldown(30 * Minute).setTapAmount(4 + level)
            .setMergeId(level < levels ? $"{family}_{level + 1}" : "")
            .setProducedItems([CreatePiece(ProducedChains[family], 1, 70), CreatePiece(ProducedChains[family], 2, 30)]);
    }

    static VerOrozoStoreGameData MergeStore() => new VerOrozoStoreGameData()
        .setBuyableItems(Many(4, n => CreateOffer($"battery_{n + 1}", n + 1)))
        .setItemPrices([.. MergeItemsGameDataUtils.Families.SelectMany(f =>
            Many(f.Levels, n => CreateOffer($"{f.Family}_{n + 1}", n + 1)))])
        .setMaxAmount(5).setRefreshPrice(Price(10, Cash)).setRefreshTimer(8 * Hour)
        .setRewardedItem(new RewardedMergeStoreItemGameData().setId("battery_1").setMaxAds(3));

    /// <summary>An offer of the merge store, for tokens.</summary>
    static BuyableMergeStoreItemGameData CreateOffer(string id, int level) =>
        new BuyableMergeStoreItemGameData().setId(id).setLevel(level).setPrice(Price(5 * level, Tokens));
}
