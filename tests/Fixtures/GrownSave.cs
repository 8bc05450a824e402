using static Fixtures.GrownZoo;

namespace Fixtures;

/// <summary>The save of a player at level 40 who has something going on everywhere.</summary>
sealed partial class GrownSave(AllGameData data)
{
    const int Level = 40;
    const long Minute = 60_000, Hour = 60 * Minute, Day = 24 * Hour;

    public static AllPlayerState Build(AllGameData data)
    {
        var save = new GrownSave(data);
        var zoo = save.Zoo();
        return new AllPlayerState().setPublicState(zoo).setPrivateState(save.Player(zoo));
    }

    PrivateStatePlayerState Player(PublicStatePlayerState zoo) => new PrivateStatePlayerState()
        .setAchievementStats(new AchievementStatisticsPlayerState().setCompletedOrders(120).setEarnedCoins(35_000).setHarvestedFields(450)
            .setSentHelicopters(35).setSpentCoinsDecorations(4200).setProducedGameItems([Stack("bread", 70)]))
        .setAchievements([.. data.getAchievements().Select(a =>
            new AchievementPlayerState().setId(a.getId()).setCurrentStage(2).setNotifyState(1))])
        .setAnalyticsStatistics(new AnalyticsStatisticsPlayerState().setBoughtForBarn([Bought("material_barn_nails")])
            .setBoughtForOrder([Bought("wheat")]).setPurchasedCurrency([Money(0, 1000), Money(1, 50)]))
        .setAnimalCare(new AnimalCarePlayerState().setCurrentCraftTime(5 * Minute).setRewardQueuePos(1))
        .setAnimator(new AnimatorPlayerState().setDeals([Deal("local", 0), Deal("visitor", 1)]).setLocalTimer(Now - Day)
            .setLocalTutorial(true).setVisitorTimer(Now - Day).setVisitorTutorial(true))
        .setCurrencies([Money(0, 250_000), Money(1, 5000), Money(2, 3000), Money(3, 60)])
        .setDailyBonuses(Many(400, n => new DailyBonusPlayerState().setDate((int)(Now / Day) - 400 + n)))
        .setDecorationStorage(new DecorationStoragePlayerState().setDecorations(Many(6, n =>
            new DecorationStorageItemPlayerState().setDecorationDataId($"statue{n + 1}").setAmount(n + 1))))
        .setExtraQuests(ExtraQuests())
        .setFertilizerTutorial(true).setGameRated(true).setSowTutorial(true)
        .setFriendsList(Many(40, n => new FriendInfoPlayerState().setId($"friend_{n}").setAdded(Now - n * Day)))
        .setFriendsRequests(Many(3, n => Request($"asking_{n}"))).setFriendsRequestsOut(Many(2, n => Request($"asked_{n}")))
        .setFriendsSuggestions(new FriendsSuggestionsPlayerState().setCurrent(Many(5, n => $"known_{n}"))
            .setNext(Many(5, n => $"known_{n + 5}")).setTime(Now - Hour))
        .setGameItems([.. data.getItems().Select(Stored)])
        .setHints([.. data.getHints().Select(h => new HintPlayerState().setDataId(h.getId()).setCompletedTimes(1))])
        .setIdGenerator(new IDGeneratorPlayerState().setAnimalUniqueId(Animals).setAnimatorId(2).setBuildingUniqueId(buildings.Count)
            .setExpansionUniqueId(zoo.getExpansions().Count).setExtraQuestUniqueId(5).setOrderUniqueId(126).setPurchaseId(20)
            .setRescueUniqueId(37).setRoadUniqueId(zoo.getRoad().Count).setWallUniqueId(zoo.getWalls().Count))
        .setLastHelpers(Many(20, n => new UserHelpPlayerState().setId($"friend_{n}").setHelped(Now - (20 - n) * Hour)))
        .setMainQuests([.. data.getMainQuests().Take(50).Select(q => new MainQuestPlayerState().setId(q.getId()))])
        .setMarketplace(Marketplace())
        .setNotifications([.. GrownConfiguration.NotificationTypes
            .Select(type => new NotificationPlayerState().setNotificationType(type).setEnabled(type != "All").setTimestamp(Now - Day))])
        .setPlayerPurchases(Many(20, n => (BasicPurchasePlayerState)new CashPurchasePlayerState().setDataId("cash_1").setId(n)
            .setTime(Now - (20 - n) * Day).setTransactionId($"transaction_{n}")))
        .setPrivateUserInfo(new PrivateUserInfoPlayerState().setAge(30).setCountry("UA").setUserGroup(63))
        .setSettings(new SettingsPlayerState().setLanguage("English").setMusic(0.5).setSounds(0.75))
        .setZooMerge(Merge());

    static List<T> Many<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];

    static CurrencyPlayerState Money(int currency, int amount) => new CurrencyPlayerState().setId(currency).setAmount(amount);

    static GameItemPlayerState Stack(string id, int amount) => new GameItemPlayerState().setId(id).setAmount(amount);

    static BuyItemInfoPlayerState Bought(string id) => new BuyItemInfoPlayerState().setId(id).setAmount(3).setSpentPurchasedCash(2);

    static FriendRequestPlayerState Request(string id) => new FriendRequestPlayerState().setId(id).setCreated(Now - Hour);

    /// <summary>Enough of everything for any one command, in the kind of entry that the item's own deliveries make.</summary>
    static GameItemPlayerState Stored(GameItemGameData item) => ((GameItemPlayerState)item.NewPlayerState()!)
        .setId(item.getId()).setAmount(item is BasicGoodGameData or FinishedGoodGameData ? 10 : 40);

    static AnimatorDealPlayerState Deal(string type, int id) => new AnimatorDealPlayerState()
        .setType(type).setUniqueId(id).setAlgorithmVersion("animator_algorithm_v1.1.1_default").setPrice(Money(0, 100))
        .setRewards([Prize("cash", 1, 0.2), Prize("milk", 3, 0.5), Prize("material_barn_nails", 2, 0.3)]);

    static AnimatorRewardItemPlayerState Prize(string id, int most, double chance) =>
        new AnimatorRewardItemPlayerState().setId(id).setMin(1).setMax(most).setChance(chance);

    static List<ExtraQuestPlayerState> ExtraQuests()
    {
        AmountExtraQuestPlayerState[] quests =
        [
            new StartCreatingItemsExtraQuestPlayerState().setItemId("wheat"),
            new FinishCreatingItemsExtraQuestPlayerState().setItemId("bread"),
            new BuyDecorationsExtraQuestPlayerState().setDecorationId("bench1"),
            new CompleteOrdersExtraQuestPlayerState(),
            new SendHelicoptersExtraQuestPlayerState(),
        ];
        return [.. quests.Select((quest, n) => quest.setAmount(5).setCurAmount(n).setId(n).setExpReward(50).setCurrencyRewards(
            [new CurrencyQuestRewardPlayerState().setAmount(100)]))];
    }

    MarketplacePlayerState Marketplace()
    {
        var offers = Many(20, n => Offer(GrownConfiguration.Crops[n]));
        return new MarketplacePlayerState().setUpgradedSlots(3).setMarketplaceTutorial(true).setTimestamp(Now - Hour)
            .setIndexes(["3", "1", "4", "15", "9"]).setMarketplaceItems(offers.GetRange(0, 7)).setSpareItems(offers);
    }

    MarketplaceItemPlayerState Offer(string id) => new MarketplaceItemPlayerState().setId(id).setAmount(1).setAvailable(true)
        .setPrice((int)MathF.Round(data.getMarketplace().getItemsPriceCoef() * data.getOneOfItems(id)!.getBonusExp(),
            MidpointRounding.AwayFromZero));
}
