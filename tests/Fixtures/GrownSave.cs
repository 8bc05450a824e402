/*
 * Calculates a whole save from the game data, with all times relative to the fixed Now. Build is
 * the way in: it creates one instance, lets CreatePublicState place the buildings and animals, and
 * then lets CreatePrivateState add what belongs to the player alone. The two steps share the
 * instance's lists of buildings and animals, whose lengths become the next free ids. Ids that the
 * save names, such as those of items and buildings, have to exist in the game data wherever they
 * are looked up.
 */
using static Fixtures.GrownZoo;

namespace Fixtures;

/// <summary>The save of a player at level 40, with something in progress in every part of the game.</summary>
sealed partial class GrownSave(AllGameData data)
{
    /// <summary>
    /// Must stay within the levels of the game data, which end at 50. The merge tasks and the
    /// level-up reward that waits to be collected use it too.
    /// </summary>
    const int Level = 40;

    // Milliseconds.
    const long Minute = 60_000;
    const long Hour = 60 * Minute;
    /// <summary>
    /// Also turns a time into a day number: Now / Day is 21,915, counted from 1970. The 400 daily
    /// bonuses therefore have the dates 21,515 to 21,914 and end on the day before Now.
    /// </summary>
    const long Day = 24 * Hour;

    /// <summary>
    /// Gives equal content for equal game data, since neither the clock nor chance plays a part.
    /// </summary>
    public static AllPlayerState Build(AllGameData data)
    {
        // Each call needs its own instance, because the lists of buildings and animals only grow.
        // A second CreatePublicState on the same one would add the habitats and farms again.
        var save = new GrownSave(data);
        // This has to come first, because it fills the lists that the id generator counts. With
        // empty lists, the next building and animal would get id 0, which is already taken.
        var zoo = save.CreatePublicState();
        // Some next ids are counted, such as 60 after the plots 0 to 59, but others are plain
        // numbers that must follow the records: 126 after the orders 120 to 125, 37 after the
        // helicopters 35 and 36, 2 after the entertainer's deals 0 and 1, and 20 after the
        // purchases 0 to 19. Whoever adds such a record must raise its number as well, or an id
        // can occur twice.
        return new AllPlayerState().setPublicState(zoo).setPrivateState(save.CreatePrivateState(zoo));
    }

    /// <summary>Creates the part of the save that only the player sees. It needs the finished zoo, for the next free ids.</summary>
    PrivateStatePlayerState CreatePrivateState(PublicStatePlayerState zoo) => new PrivateStatePlayerState()
        .setAchievementStats(new AchievementStatisticsPlayerState().setCompletedOrders(120).setEarnedCoins(35_000).setHarvestedFields(450)
            .setSentHelicopters(35).setSpentCoinsDecorations(4200).setProducedGameItems([CreateItem("bread", 70)]))
        .setAchievements([.. data.getAchievements().Select(a =>
            new AchievementPlayerState().setId(a.getId()).setCurrentStage(2).setNotifyState(1))])
        .setAnalyticsStatistics(new AnalyticsStatisticsPlayerState().setBoughtForBarn([CreateBoughtItem("material_barn_nails")])
            .setBoughtForOrder([CreateBoughtItem("wheat")]).setPurchasedCurrency([CreateCurrency(0, 1000), CreateCurrency(1, 50)]))
        .setAnimalCare(new AnimalCarePlayerState().setCurrentCraftTime(5 * Minute).setRewardQueuePos(1))
        .setAnimator(new AnimatorPlayerState().setDeals([CreateDeal("local", 0), CreateDeal("visitor", 1)]).setLocalTimer(Now - Day)
            .setLocalTutorial(true).setVisitorTimer(Now - Day).setVisitorTutorial(true))
        .setCurrencies([CreateCurrency(0, 250_000), CreateCurrency(1, 5000), CreateCurrency(2, 3000), CreateCurrency(3, 60)])
        .setDailyBonuses(Many(400, n => new DailyBonusPlayerState().setDate((int)(Now / Day) - 400 + n)))
        .setDecorationStorage(new DecorationStoragePlayerState().setDecorations(Many(6, n =>
            new DecorationStorageItemPlayerState().setDecorationDataId($"statue{n + 1}").setAmount(n + 1))))
        .setExtraQuests(CreateExtraQuests())
        .setFertilizerTutorial(true).setGameRated(true).setSowTutorial(true)
        .setFriendsList(Many(40, n => new FriendInfoPlayerState().setId($"friend_{n}").setAdded(Now - n * Day)))
        .setFriendsRequests(Many(3, n => CreateFriendRequest($"asking_{n}")))
        .setFriendsRequestsOut(Many(2, n => CreateFriendRequest($"asked_{n}")))
        .setFriendsSuggestions(new FriendsSuggestionsPlayerState().setCurrent(Many(5, n => $"known_{n}"))
            .setNext(Many(5, n => $"known_{n + 5}")).setTime(Now - Hour))
        .setGameItems([.. data.getItems().Select(CreateStoredItem)])
        .setHints([.. data.getHints().Select(h => new HintPlayerState().setDataId(h.getId()).setCompletedTimes(1))])
        .setIdGenerator(new IDGeneratorPlayerState().setAnimalUniqueId(AnimalCount).setAnimatorId(2).setBuildingUniqueId(buildings.Count)
            .setExpansionUniqueId(zoo.getExpansions().Count).setExtraQuestUniqueId(5).setOrderUniqueId(126).setPurchaseId(20)
            .setRescueUniqueId(37).setRoadUniqueId(zoo.getRoad().Count).setWallUniqueId(zoo.getWalls().Count))
        .setLastHelpers(Many(20, n => new UserHelpPlayerState().setId($"friend_{n}").setHelped(Now - (20 - n) * Hour)))
        .setMainQuests([.. data.getMainQuests().Take(50).Select(q => new MainQuestPlayerState().setId(q.getId()))])
        .setMarketplace(CreateMarketplace())
        .setNotifications([.. GrownConfiguration.NotificationTypes
            .Select(type => new NotificationPlayerState().setNotificationType(type).setEnabled(type != "All").setTimestamp(Now - Day))])
        .setPlayerPurchases(Many(20, n => (BasicPurchasePlayerState)new CashPurchasePlayerState().setDataId("cash_1").setId(n)
            .setTime(Now - (20 - n) * Day).setTransactionId($"transaction_{n}")))
        .setPrivateUserInfo(new PrivateUserInfoPlayerState().setAge(30).setCountry("UA").setUserGroup(63))
        .setSettings(new SettingsPlayerState().setLanguage("English").setMusic(0.5).setSounds(0.75))
        .setZooMerge(CreateMergeState());

    /// <summary>A list of this length. The function gets the index of each entry, from 0.</summary>
    static List<T> Many<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];

    /// <summary>
    /// The ids follow the order of the currencies in the game data: 0 is coins, 1 cash, 2 tokens
    /// and 3 energy.
    /// </summary>
    static CurrencyPlayerState CreateCurrency(int currency, int amount) => new CurrencyPlayerState().setId(currency).setAmount(amount);

    /// <summary>
    /// For items within other records, such as orders and statistics, where the plain class is
    /// enough. The player's stock uses CreateStoredItem, which lets the game data choose the class.
    /// </summary>
    static GameItemPlayerState CreateItem(string id, int amount) => new GameItemPlayerState().setId(id).setAmount(amount);

    static BuyItemInfoPlayerState CreateBoughtItem(string id) =>
        new BuyItemInfoPlayerState().setId(id).setAmount(3).setSpentPurchasedCash(2);

    /// <summary>
    /// Serves both directions: requests that the player received and requests that the player sent
    /// differ only in their ids.
    /// </summary>
    static FriendRequestPlayerState CreateFriendRequest(string id) => new FriendRequestPlayerState().setId(id).setCreated(Now - Hour);

    /// <summary>Enough of an item for any single command. The record has the class that the game itself would use.</summary>
    static GameItemPlayerState CreateStoredItem(GameItemGameData item) => ((GameItemPlayerState)item.CreatePlayerState()!)
        .setId(item.getId()).setAmount(item is BasicGoodGameData or FinishedGoodGameData ? 10 : 40);

    /// <summary>An entertainer's deal.</summary>
    /// <param name="type">"local" for the player's own zoo, "visitor" for a friend's.</param>
    static AnimatorDealPlayerState CreateDeal(string type, int id) => new AnimatorDealPlayerState()
        .setType(type).setUniqueId(id).setAlgorithmVersion("animator_algorithm_v1.1.1_default").setPrice(CreateCurrency(0, 100))
        .setRewards([CreateReward("cash", 1, 0.2), CreateReward("milk", 3, 0.5), CreateReward("material_barn_nails", 2, 0.3)]);

    /// <summary>A reward that may be in the entertainer's box, in an amount from 1 to the maximum.</summary>
    static AnimatorRewardItemPlayerState CreateReward(string id, int max, double chance) =>
        new AnimatorRewardItemPlayerState().setId(id).setMin(1).setMax(max).setChance(chance);

    static List<ExtraQuestPlayerState> CreateExtraQuests()
    {
        // The array has the common base class as its type, so that the shared amounts and rewards
        // can be set below in one place for all kinds of quests.
        AmountExtraQuestPlayerState[] quests =
        [
            new StartCreatingItemsExtraQuestPlayerState().setItemId("wheat"),
            new FinishCreatingItemsExtraQuestPlayerState().setItemId("bread"),
            new BuyDecorationsExtraQuestPlayerState().setDecorationId("bench1"),
            new CompleteOrdersExtraQuestPlayerState(),
            new SendHelicoptersExtraQuestPlayerState(),
        ];
        // The index is both the id and the progress: quest 0 stands at 0 of 5 and quest 4 at 4 of
        // 5, so none has reached its amount. A sixth quest would stand at 5 of 5 and take id 5,
        // which the id generator gives as the next free one.
        return [.. quests.Select((quest, n) => quest.setAmount(5).setCurAmount(n).setId(n).setExpReward(50).setCurrencyRewards(
            [new CurrencyQuestRewardPlayerState().setAmount(100)]))];
    }

    MarketplacePlayerState CreateMarketplace()
    {
        // Needs at least 20 crops, as the index does not wrap here. All 20 offers become spare
        // items, and the first seven of them are also on display.
        var offers = Many(20, n => CreateMarketplaceOffer(GrownConfiguration.Crops[n]));
        return new MarketplacePlayerState().setUpgradedSlots(3).setMarketplaceTutorial(true).setTimestamp(Now - Hour)
            .setIndexes(["3", "1", "4", "15", "9"]).setMarketplaceItems(offers.GetRange(0, 7)).setSpareItems(offers);
    }

    /// <summary>
    /// The price is for a single piece: the marketplace's coefficient times the item's experience,
    /// rounded to a whole number. Halves go away from zero, so 2.5 becomes 3, while the default
    /// rounding would give the even 2.
    /// </summary>
    MarketplaceItemPlayerState CreateMarketplaceOffer(string id) =>
        new MarketplaceItemPlayerState().setId(id).setAmount(1).setAvailable(true)
        .setPrice((int)MathF.Round(data.getMarketplace().getItemsPriceCoef() * data.getOneOfItems(id)!.getBonusExp(),
            MidpointRounding.AwayFromZero));
}
