namespace Client.DevTools;

/// <summary>A small configuration that shows what one consists of. The game itself cannot run with it.</summary>
sealed partial class InitGameData
{
    /// <summary>Ids of the materials that clear a plot of land.</summary>
    static readonly string[] plotMaterials = ["material_expansion_axe", "material_expansion_showel", "material_expansion_saw"];

    /// <summary>Ids of the materials that enlarge the barn.</summary>
    static readonly string[] barnMaterials = ["material_barn_board", "material_barn_hammer", "material_barn_nails"];

    /// <summary>The requirements and the gained experience for the first plot that is cleared, the second one and so on.</summary>
    static readonly (int Visitors, int Price, int Experience)[] plotRequirements =
    [
        (50, 20, 5), (65, 30, 7), (80, 40, 9), (95, 50, 11), (110, 60, 13), (125, 70, 15), (140, 80, 17), (155, 90, 19), (170, 100, 21),
        (185, 115, 23), (200, 130, 25), (220, 145, 27), (240, 160, 29), (260, 175, 29),
    ];

    /// <summary>Number of items in the barn, from the smallest barn to the largest.</summary>
    static readonly int[] barnCapacities = [40, 60, 80, 100, 125, 150, 175, 200, 225, 250];

    /// <summary>The amounts to reach in the stages of most achievements.</summary>
    static readonly int[] commonAmounts = [1, 5, 50, 200];

    /// <summary>Experience that leads from each level to the next.</summary>
    static readonly int[] levelExperience =
    [
        10, 20, 50, 200, 350, 600, 700, 800, 900, 1000, 1250, 1500, 1900, 2400, 2900, 3500, 4200, 5000, 5800, 6800, 7800,
        9000, 10400, 11800, 13500, 15200, 17200, 19200, 21500, 24000, 26700, 29600,
    ];

    public static InitGameData I => new();

    /// <summary>Creates the whole configuration. Nothing is written or loaded.</summary>
    public AllGameData Init()
    {
        var rescueCenter = CreateRescueCenter();
        var data = new AllGameData().setAchievements(CreateAchievements()).setAnimals(CreateAnimals())
            .setRescueCenter(rescueCenter).setItems(CreateItems())
            .setBuildFamilies([.. families.Select(family => new BuildFamilyGameData().setId(family.Id)
                .setBuildings([.. family.Suffixes.Select(suffix => family.Id + suffix)]))])
            .setBuildings(CreateBuildings(rescueCenter))
            .setCurrencies([.. ((string[])["coins", "cash"]).Select((name, id) =>
                new CurrencyGameData().setId(id).setMaxAmount(99_999).setName(name))])
            .setPlayerLevelExp(new PlayerLevelExpGameData().setRequiredExpLevel([.. levelExperience]))
            .setSpeedUpTimer(new SpeedUpTimerGameData().setCost([.. ((int[])[1, 1, 5, 30, 100]).Select(amount => CreatePrice(amount, 2))]))
            .setBarnUpgrades([.. barnCapacities.Select((capacity, level) => new BarnUpgradeGameData().setMaxItemsAmount(capacity)
                .setRequiredMaterials(CreateRequiredMaterials(level == 0 ? [] : barnMaterials, level)))]);
        foreach (var (id, level) in ((int, int)[])[(-1, 0), (-2, 0), (1, 0), (2, 1), (3, 2), (4, 3)])
            data.addElementToRoad(WithSize(new RoadGameData().setId(id).setRequiredLevel(level), 1, 1));
        data.getWorld().setExpansions(CreateExpansions())
            .setExpansionsRequirements([.. plotRequirements.Select((row, i) => new ExpansionNthInfoGameData().setVisitors(row.Visitors)
                .setPrice(CreatePrice(row.Price, 0)).setExperience(row.Experience).setDiscoverTime(Math.Min(i + 2, 14) * 300_000)
                .setRequiredMaterials(CreateRequiredMaterials(plotMaterials, 0)))])
            .setPlayableArea(new AreaGameData().setTopLeftX(-75).setTopLeftY(69).setBottomRightX(75).setBottomRightY(0));
        return data;
    }

    /// <summary>Creates the plots of land, in columns of 14.</summary>
    static List<ExpansionGameData> CreateExpansions()
    {
        const int Side = 5;
        const int Left = -45;
        const int Columns = 25;
        const int Rows = 14;
        return [.. Enumerable.Range(0, Columns * Rows).Select(i =>
        {
            var plot = WithSize(new ExpansionGameData(), Side, Side);
            plot.setId($"Exp_{i + 1}").setPosX(Left + i / Rows * Side).setPosY(i % Rows * Side);
            return plot;
        })];
    }

    static List<AchievementGameData> CreateAchievements() =>
    [
        CreateAchievement(new FriendsAchievementGameData(), "FriendsAchievement", 10, 25, 50),
        new LoginAchievementGameData().setId("Login").setStages([FillStage(new AchievementStageGameData(), 0)]),
        CreateAchievement(new HarvestFieldAchievementGameData(), "Harvest", 100, 1000, 5000),
        CreateAchievement(new GetAnimalsAchievementGameData(), "GetAnimals", 1, 8, 16),
        CreateAchievement(new HelicopterAchievementGameData(), "Helicopters", commonAmounts),
        CreateAchievement(new OrdersAchievementGameData(), "Orders", commonAmounts),
        CreateAchievement(new ProduceAchievementGameData(), "Produce", () =>
            new GameItemAchievementStageGameData().setGameItemId("Banana"), commonAmounts),
        CreateAchievement(new VisitorsAchievementGameData(), "Visitors", commonAmounts),
        CreateAchievement(new BuildCommunityAchievementGameData(), "CommunityBuildings", commonAmounts),
        CreateAchievement(new BuildHabitatsAchievementGameData(), "Habitats", commonAmounts),
        CreateAchievement(new CoinsDecorationAchievementGameData(), "CoinsDecor", CreateCashStage, commonAmounts),
        CreateAchievement(new EarnCoinsAchievementGameData(), "EarnCoins", CreateCashStage, 1_000, 10_000, 50_000, 100_000),
    ];

    /// <summary>Creates a stage in which an amount of cash has to be reached.</summary>
    static AmountAchievementStageGameData CreateCashStage() => new CurrencyAchievementStageGameData().setCurrencyId(1);

    /// <summary>Fills in an achievement with one stage for each amount.</summary>
    static AchievementGameData CreateAchievement(AchievementGameData achievement, string id, params int[] amounts) =>
        CreateAchievement(achievement, id, () => new AmountAchievementStageGameData(), amounts);

    /// <summary>Fills in an achievement with one stage for each amount. The stages can be of any class.</summary>
    /// <param name="createStage">Creates an empty stage.</param>
    static AchievementGameData CreateAchievement(AchievementGameData achievement, string id,
        Func<AmountAchievementStageGameData> createStage, params int[] amounts) =>
        achievement.setId(id).setStages([.. amounts.Select((amount, i) => FillStage(createStage().setAmount(amount), i))]);

    /// <summary>Sets the rewards of a stage.</summary>
    /// <param name="index">Later stages give more, from 0 to 3.</param>
    static AchievementStageGameData FillStage(AchievementStageGameData stage, int index) =>
        stage.setExp(((int[])[100, 200, 400, 400])[index]).setReward(CreatePrice(((int[])[1, 3, 5, 5])[index], 2));

    /// <param name="currency">0 for coins, 1 for cash, 2 for tokens.</param>
    static PriceGameData CreatePrice(int amount, int currency) => new PriceGameData().setAmount(amount).setCurrencyId(currency);

    static RequiredItemGameData CreateRequiredItem(string id, int amount) => new RequiredItemGameData().setItemId(id).setAmount(amount);

    /// <summary>Creates a requirement for the same amount of each item.</summary>
    static RequiredMaterialsGameData CreateRequiredMaterials(IEnumerable<string> items, int amount) =>
        new RequiredMaterialsGameData().setRequiredItems([.. items.Select(item => CreateRequiredItem(item, amount))]);

    /// <summary>Sets the size, in cells.</summary>
    static T WithSize<T>(T gridObject, int height, int width) where T : GridObjectGameData
    {
        gridObject.setSizeHeight(height).setSizeWidth(width);
        return gridObject;
    }
}
