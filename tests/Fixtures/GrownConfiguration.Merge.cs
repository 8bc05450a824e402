namespace Fixtures;

static partial class GrownConfiguration
{
    /// <summary>The families of producers with the chain that each makes; all other families are chains.</summary>
    public static readonly Dictionary<string, string> Makes = new()
    {
        ["box"] = "sweets", ["chicken"] = "eggs", ["cleaning"] = "detergent", ["circusvan"] = "balloon", ["well"] = "water",
        ["baskets"] = "fruits", ["pump"] = "swim", ["ambulance"] = "cure", ["instruments"] = "paint", ["cabinet"] = "office",
        ["blankets"] = "pillow", ["battery"] = "energy", ["win"] = "token",
    };

    public static IEnumerable<(string Family, int Levels)> Chains =>
        MergeItemsGameDataUtils.Families.Where(f => !Makes.ContainsKey(f.Family));

    static VerOrozoGameData Merge() => new VerOrozoGameData()
        .setEnergyRechargeTime(2 * Minute).setMaxEnergy(100)
        .setEnergyValue(Values(level => 5 * level)).setTokenValue(Values(level => 2 * level)).setItemsPrice(Values(level => level))
        .setMergeProducers([.. MergeItemsGameDataUtils.Families.Where(f => Makes.ContainsKey(f.Family))
            .SelectMany(f => Many(f.Levels, n => Producer(f.Family, n + 1, f.Levels)))])
        .setMergeQueues([.. Chains.Select(c => new MergeQueueGameData().setId(c.Family).setMaxLevel(c.Levels))])
        .setMergeStorage(new MergeStorageGameData().setInitialSlots(5).setStorageSlots(Many(50, n =>
            new MergeStorageSlotGameData().setSlotNumber(n).setCashPrice(Price(10 + n, Cash)).setTokenPrice(Price(20 + 2 * n, Tokens)))))
        .setMergeStore(MergeStore())
        .setMergeTaskRewards(EachLevel(level => new MergeRewardQueueGameData().setLevel(level).setMergeRewards(
        [
            Reward("token", 0, 40), Reward("coin", 10 * level, 30), Reward("cash", 1, 10),
            Reward("exp", 5 * level, 10), Reward("care", 1, 5), Reward("win_2", 1, 5),
        ])))
        .setPriceSkipTask(10).setTimeAdSkipTask(Hour).setTimeCashSkipTask(Minute).setTokenPriceCoef(1.5f)
        .setSourceQueues([.. Community.Select((id, n) => new FacilitiesMergeQueuesGameData().setId(id).setQueueItems(
            [Piece(Makes.Keys.ElementAt(n) + "_1", 1), Piece(Makes.Values.ElementAt(n), 1)]))]);

    static List<MergeItemValueGameData> Values(Func<int, int> price) =>
        Many(11, n => new MergeItemValueGameData().setLevel(n + 1).setPrice(price(n + 1)));

    static MergeRewardItemGameData Reward(string id, int amount, int chance) =>
        new MergeRewardItemGameData().setId(id).setAmount(amount).setChance(chance);

    static MergeItemGameData Piece(string id, int level, int chance = 100) =>
        new MergeItemGameData().setId(id).setLevel(level).setChance(chance);

    static MergeProducerGameData Producer(string family, int level, int levels)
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
            .setProducedItems([Piece(Makes[family], 1, 70), Piece(Makes[family], 2, 30)]);
    }

    static VerOrozoStoreGameData MergeStore() => new VerOrozoStoreGameData()
        .setBuyableItems(Many(4, n => Offer($"battery_{n + 1}", n + 1)))
        .setItemPrices([.. MergeItemsGameDataUtils.Families.SelectMany(f => Many(f.Levels, n => Offer($"{f.Family}_{n + 1}", n + 1)))])
        .setMaxAmount(5).setRefreshPrice(Price(10, Cash)).setRefreshTimer(8 * Hour)
        .setRewardedItem(new RewardedMergeStoreItemGameData().setId("battery_1").setMaxAds(3));

    static BuyableMergeStoreItemGameData Offer(string id, int level) =>
        new BuyableMergeStoreItemGameData().setId(id).setLevel(level).setPrice(Price(5 * level, Tokens));
}
