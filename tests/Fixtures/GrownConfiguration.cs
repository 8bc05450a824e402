namespace Fixtures;

/// <summary>Game data with every id of the game. All numbers are calculated with simple formulas.</summary>
static partial class GrownConfiguration
{
    /// <summary>How many levels players can reach.</summary>
    public const int Levels = 50;

    // Ids of currencies.
    const int Coins = 0;
    const int Cash = 1;
    const int Tokens = 2;

    // Milliseconds.
    const long Minute = 60_000;
    const long Hour = 60 * Minute;

    public static AllGameData Build() => new AllGameData()
        .setAchievements(Achievements())
        .setAnimalCare(AnimalCare())
        .setAnimals(Animals())
        .setAnimatorRequest(EachLevel(_ =>
            new AnimatorRequestGameData().setLocalRequestTimer(Minute).setLocalTimer(2 * Hour).setVisitorTimer(Hour)))
        .setBarnUpgrades(Many(40, n =>
            new BarnUpgradeGameData().setMaxItemsAmount(100 + 50 * n).setRequiredMaterials(Materials("barn", 1 + n))))
        .setBuildFamilies(BuildFamilies())
        .setBuildings(Buildings())
        .setCurrencies([.. new[] { "coins", "cash", "tokens", "energy" }
            .Select((name, id) => new CurrencyGameData().setId(id).setMaxAmount(int.MaxValue).setName(name))])
        .setDailyBonuses(EachLevel(level => new DailyBonusGameData().setCoins(50 * level).setLevel(level)))
        .setFarmOrders(new FarmOrderGameData().setOrderWaitTime(EachLevel(level => level * Minute)))
        .setFertilizerUpgrades([new FertilizerUpgradesGameData().setId("fertilizer").setFertilizer(Many(5, FertilizerLevel))])
        .setHints(Hints())
        .setItems(Items())
        .setMainQuests(MainQuests())
        .setMarketplace(Marketplace())
        .setMaxFriendsRequests(20)
        .setMilestones(Many(12, Milestone))
        .setNeighborEvents([NeighborEvent(0, "bakery", "bread"), NeighborEvent(1, "barn", "milk")])
        .setNotificationCooldown(new NotificationCooldownGameData().setCooldownAfterDisablingPush(7).setCooldownDoNotAskPush(30)
            .setCooldownLaterPush(1).setLaterNotificationCounter(3).setMultiplePushesTimer(10))
        .setNotifications([.. NotificationTypes.Select((type, n) =>
            new NotificationGameData().setMinTimer(20).setNotificationType(type).setPriority(n))])
        .setPlayerLevelExp(PlayerLevels())
        .setProfile(Profile())
        .setPurchases([
            .. Many(5, n => new CashPurchaseGameData().setId($"cash_{n + 1}").setPrice(199 * (n + 1)).setCashAmount(50 * (n + 1))),
            .. Many(5, n => new CoinsPurchaseGameData().setId($"coins_{n + 1}").setPrice(199 * (n + 1)).setCoinsAmount(1000 * (n + 1)))])
        .setRescueCenter(RescueCenter())
        .setRoad([.. new[] { 0, -1, -2 }.Select(id => Sized(new RoadGameData().setId(id), 1))])
        .setSpeedUpTimer(new SpeedUpTimerGameData().setCost([.. new[] { 1, 1, 20, 200, 1000 }.Select(cash => Price(cash, Cash))]))
        .setVersion(new VersionGameData().setGameDataVersion(1).setGdpsVersion(1))
        .setWalls([Sized(new WallGameData().setId(2), 1)])
        .setWorld(World())
        .setZooMerge(Merge());

    public static string[] NotificationTypes { get; } =
        ["All", "AnimalRescueCenter", "Production", "Farms", "Buildings", "Harvest", "FriendHelp", "Fertilizer"];

    /// <summary>A list of this length. The function gets the index of each entry, from 0.</summary>
    static List<T> Many<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];

    /// <summary>A list with an entry for each player level. The function gets the level, from 1.</summary>
    static List<T> EachLevel<T>(Func<int, T> make) => Many(Levels, n => make(n + 1));

    static PriceGameData Price(int amount, int currency = Coins) => new PriceGameData().setAmount(amount).setCurrencyId(currency);

    /// <summary>An item that something costs, with its amount.</summary>
    static RequiredItemGameData Need(string item, int amount) => new RequiredItemGameData().setItemId(item).setAmount(amount);

    /// <summary>This amount of each of the three materials for a purpose, such as "barn".</summary>
    static RequiredMaterialsGameData Materials(string purpose, int amount) => new RequiredMaterialsGameData()
        .setRequiredItems([.. ItemIds($"material_{purpose}_").Select(id => Need(id, amount))]);

    /// <summary>The ids of all items that begin with this text.</summary>
    static IEnumerable<string> ItemIds(string start) =>
        ItemsGameDataUtils.Table.Items.Select(i => i.dataId).Where(id => id.StartsWith(start, StringComparison.Ordinal));
}
