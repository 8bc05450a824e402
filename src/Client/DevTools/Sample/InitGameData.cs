namespace Client.DevTools;

/// <summary>
/// A small configuration, to see on one page what one consists of. It is only looked at: the game needs the packaged one.
/// </summary>
sealed partial class InitGameData
{
    static readonly string[] axes = ["material_expansion_axe", "material_expansion_showel", "material_expansion_saw"];
    static readonly string[] nails = ["material_barn_board", "material_barn_hammer", "material_barn_nails"];

    static readonly (int Visitors, int Price, int Experience)[] land =
    [
        (50, 20, 5), (65, 30, 7), (80, 40, 9), (95, 50, 11), (110, 60, 13), (125, 70, 15), (140, 80, 17), (155, 90, 19), (170, 100, 21),
        (185, 115, 23), (200, 130, 25), (220, 145, 27), (240, 160, 29), (260, 175, 29),
    ];

    static readonly int[] barn = [40, 60, 80, 100, 125, 150, 175, 200, 225, 250], often = [1, 5, 50, 200];

    static readonly int[] levels =
    [
        10, 20, 50, 200, 350, 600, 700, 800, 900, 1000, 1250, 1500, 1900, 2400, 2900, 3500, 4200, 5000, 5800, 6800, 7800,
        9000, 10400, 11800, 13500, 15200, 17200, 19200, 21500, 24000, 26700, 29600,
    ];

    public static InitGameData I => new();

    public AllGameData Init()
    {
        var center = RescueCenter();
        var data = new AllGameData().setAchievements(Achievements()).setAnimals(Animals()).setRescueCenter(center).setItems(Items())
            .setBuildFamilies([.. families.Select(family => new BuildFamilyGameData().setId(family.Id)
                .setBuildings([.. family.Last.Select(last => family.Id + last)]))])
            .setBuildings(Buildings(center))
            .setCurrencies([.. ((string[])["coins", "cash"]).Select((name, id) =>
                new CurrencyGameData().setId(id).setMaxAmount(99_999).setName(name))])
            .setPlayerLevelExp(new PlayerLevelExpGameData().setRequiredExpLevel([.. levels]))
            .setSpeedUpTimer(new SpeedUpTimerGameData().setCost([.. ((int[])[1, 1, 5, 30, 100]).Select(amount => Price(amount, 2))]))
            .setBarnUpgrades([.. barn.Select((room, level) => new BarnUpgradeGameData().setMaxItemsAmount(room)
                .setRequiredMaterials(Materials(level == 0 ? [] : nails, level)))]);
        foreach (var (id, level) in ((int, int)[])[(-1, 0), (-2, 0), (1, 0), (2, 1), (3, 2), (4, 3)])
            data.addElementToRoad(Sized(new RoadGameData().setId(id).setRequiredLevel(level), 1, 1));
        data.getWorld().setExpansions(Expansions())
            .setExpansionsRequirements([.. land.Select((row, i) => new ExpansionNthInfoGameData().setVisitors(row.Visitors)
                .setPrice(Price(row.Price, 0)).setExperience(row.Experience).setDiscoverTime(Math.Min(i + 2, 14) * 300_000)
                .setRequiredMaterials(Materials(axes, 0)))])
            .setPlayableArea(new AreaGameData().setTopLeftX(-75).setTopLeftY(69).setBottomRightX(75).setBottomRightY(0));
        return data;
    }

    static List<ExpansionGameData> Expansions()
    {
        const int Side = 5, Left = -45, Columns = 25, Rows = 14;
        return [.. Enumerable.Range(0, Columns * Rows).Select(i =>
        {
            var plot = Sized(new ExpansionGameData(), Side, Side);
            plot.setId($"Exp_{i + 1}").setPosX(Left + i / Rows * Side).setPosY(i % Rows * Side);
            return plot;
        })];
    }

    static List<AchievementGameData> Achievements() =>
    [
        Goal(new FriendsAchievementGameData(), "FriendsAchievement", 10, 25, 50),
        new LoginAchievementGameData().setId("Login").setStages([Stage(new AchievementStageGameData(), 0)]),
        Goal(new HarvestFieldAchievementGameData(), "Harvest", 100, 1000, 5000),
        Goal(new GetAnimalsAchievementGameData(), "GetAnimals", 1, 8, 16),
        Goal(new HelicopterAchievementGameData(), "Helicopters", often), Goal(new OrdersAchievementGameData(), "Orders", often),
        Goal(new ProduceAchievementGameData(), "Produce", () => new GameItemAchievementStageGameData().setGameItemId("Banana"), often),
        Goal(new VisitorsAchievementGameData(), "Visitors", often),
        Goal(new BuildCommunityAchievementGameData(), "CommunityBuildings", often),
        Goal(new BuildHabitatsAchievementGameData(), "Habitats", often),
        Goal(new CoinsDecorationAchievementGameData(), "CoinsDecor", InCash, often),
        Goal(new EarnCoinsAchievementGameData(), "EarnCoins", InCash, 1_000, 10_000, 50_000, 100_000),
    ];

    static AmountAchievementStageGameData InCash() => new CurrencyAchievementStageGameData().setCurrencyId(1);

    static AchievementGameData Goal(AchievementGameData goal, string id, params int[] amounts) =>
        Goal(goal, id, () => new AmountAchievementStageGameData(), amounts);

    static AchievementGameData Goal(AchievementGameData goal, string id, Func<AmountAchievementStageGameData> make, params int[] amounts) =>
        goal.setId(id).setStages([.. amounts.Select((amount, i) => Stage(make().setAmount(amount), i))]);

    static AchievementStageGameData Stage(AchievementStageGameData stage, int number) =>
        stage.setExp(((int[])[100, 200, 400, 400])[number]).setReward(Price(((int[])[1, 3, 5, 5])[number], 2));

    static PriceGameData Price(int amount, int currency) => new PriceGameData().setAmount(amount).setCurrencyId(currency);

    static RequiredItemGameData Required(string id, int amount) => new RequiredItemGameData().setItemId(id).setAmount(amount);

    static RequiredMaterialsGameData Materials(IEnumerable<string> items, int amount) =>
        new RequiredMaterialsGameData().setRequiredItems([.. items.Select(item => Required(item, amount))]);

    static T Sized<T>(T thing, int height, int width) where T : GridObjectGameData
    {
        thing.setSizeHeight(height).setSizeWidth(width);
        return thing;
    }
}
