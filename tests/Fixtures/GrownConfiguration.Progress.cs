namespace Fixtures;

static partial class GrownConfiguration
{
    static PlayerLevelExpGameData PlayerLevels() => new PlayerLevelExpGameData()
        .setRequiredExpLevel([28, 45, 72, .. Many(Levels - 3, n => 110 + 90 * n)])
        .setLevelupRewards(EachLevel(level => new PlayerLevelUpRewardsGameData().setCurrencyRewards(
            [Reward(level < 5 ? 150 : 50 * level, Coins), .. level < 4 ? [] : new[] { Reward(1, Cash) }])));

    static CurrencyRewardGameData Reward(int amount, int currency) =>
        new CurrencyRewardGameData().setAmount(amount).setCurrencyId(currency);

    /// <summary>A rank, from 0. Higher ones ask for more visitors and bring more.</summary>
    static MilestoneGameData Milestone(int rank) => new MilestoneGameData()
        .setRank(rank).setRequiredVisitors(20 * rank * rank).setRewardCash(Reward(5 * rank, Cash)).setRewardCoins(Reward(200 * rank, Coins))
        .setItemsReward([Item(new MilestoneRewardGameData().setAmount(rank), "material_barn_nails", 1)]);

    /// <summary>Quests ordered by level: first the bakery, then each habitat with its animals.</summary>
    static List<MainQuestGameData> MainQuests()
    {
        List<MainQuestGameData> quests = [Finish("bakery", 1)];
        for (var n = 0; n < Species.Length; n++)
        {
            quests.Add(Finish(Species[n].Habitat, HabitatLevel(n)));
            quests.AddRange(Species[n].Animals.Select(id => new GetAnimalMainQuestGameData()
                .setAnimalId(id).setId(id).setRequiredLevel(HabitatLevel(n))));
        }
        for (var i = 0; i < quests.Count; i++)
            quests[i].setExpReward(10 + i).setRequiredQuests(i == 0 ? [] : [quests[i - 1].getId()])
                .setCurrencyRewards([new CurrencyQuestRewardGameData().setAmount(50 + i).setCurrencyId(Coins)]);
        return quests;
    }

    /// <summary>A quest for finishing this building.</summary>
    static FinishBuildingMainQuestGameData Finish(string building, int level) =>
        new FinishBuildingMainQuestGameData().setBuildingId(building).setId($"{building}_end").setRequiredLevel(level);

    static List<AchievementGameData> Achievements() =>
    [
        Achievement(new BuildCommunityAchievementGameData(), "community", 1),
        Achievement(new BuildHabitatsAchievementGameData(), "habitats", 2),
        Achievement(new CoinsDecorationAchievementGameData(), "decorations", 1000),
        Achievement(new EarnCoinsAchievementGameData(), "coins", 10_000),
        Achievement(new FriendsAchievementGameData(), "friends", 2),
        Achievement(new GetAnimalsAchievementGameData(), "animals", 5),
        Achievement(new HarvestFieldAchievementGameData(), "harvest", 100),
        Achievement(new HelicopterAchievementGameData(), "helicopters", 10),
        Achievement(new LoginAchievementGameData(), "login", 1),
        Achievement(new OrdersAchievementGameData(), "orders", 50),
        Achievement(new ProduceAchievementGameData(), "produce", 20),
        Achievement(new VisitorsAchievementGameData(), "visitors", 100),
    ];

    /// <summary>Sets the id and five stages of an achievement.</summary>
    /// <param name="step">The amount for the first stage. Each further stage asks for as much more.</param>
    static AchievementGameData Achievement(AchievementGameData kind, string id, int step) => kind.setId(id).setStages(Many(5, n =>
    {
        AmountAchievementStageGameData stage = kind switch
        {
            ProduceAchievementGameData => new GameItemAchievementStageGameData().setGameItemId("bread"),
            EarnCoinsAchievementGameData or CoinsDecorationAchievementGameData =>
                new CurrencyAchievementStageGameData().setCurrencyId(Coins),
            _ => new(),
        };
        return (AchievementStageGameData)stage.setAmount(step * (n + 1)).setExp(10 * (n + 1)).setReward(Price(n + 1, Cash));
    }));

    /// <summary>A hint of each kind. All can appear from level 4 on.</summary>
    static List<HintGameData> Hints()
    {
        List<HintGameData> hints =
        [
            new BuildHintGameData().setBuildingId("farm_cow"),
            new BuyZooAnimalHintGameData(),
            new ClickBuildingHintGameData().setBuildingId("bakery"),
            new CollectHintGameData().setBuildingId("farm_chicken"),
            new CompleteBuildingHintGameData().setBuildingId("dairy"),
            new FeedHintGameData().setBuildingId("farm_chicken"),
            new HarvestHintGameData().setBuildingId("field"),
            new MergeHintGameData(),
            new MergeItemsHintGameData().setMenuId("Merge_Menu"),
            new MergeStackHintGameData().setMenuId("Merge_Menu"),
            new MergeStorageHintGameData().setMenuId("Merge_Menu"),
            new MergeTasksHintGameData().setMenuId("Merge_Menu"),
            new ProductHintGameData().setItem("bread"),
            new RescuePutItemHintGameData().setItem("wheat"),
            new SowHintGameData().setCrop("wheat"),
            new TasksHintGameData(),
        ];
        foreach (var hint in hints)
            hint.setId(hint.GetType().Name.Replace("HintGameData", "")).setMinLevel(4).setMaxLevel(Levels).setPriority(1).setRetries(2)
                .setRules([new RuleGameData().setDelay(5)]);
        return hints;
    }

    /// <summary>An event that began a day before the time of the save, and ends a day after it.</summary>
    static NeighborEventGameData NeighborEvent(int id, string building, string reward) => new NeighborEventGameData()
        .setId(id).setBuildingId(building).setRewardId(reward).setCoinsAmount(100).setCashAmount(1)
        .setStartDate(GrownZoo.Now - 24 * Hour).setEndDate(GrownZoo.Now + 24 * Hour);

    static PlayerProfileGameData Profile() => new PlayerProfileGameData()
        .setAvatars([.. PlayerAvatarsGameDataUtils.Table.Items
            .Select((a, n) => new PlayerAvatarGameData().setId(a.dataId).setRequiredLevel(1 + n / 2))])
        .setCountries([.. new[] { "UA", "DE", "OTHER" }.Select(id =>
            new CountryPrivacyGameData().setId(id).setAnalytics(1).setTracker(1).setChildAge(16).setGdpr(id == "DE"))]);
}
