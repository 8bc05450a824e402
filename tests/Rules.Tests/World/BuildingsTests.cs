namespace Rules.Tests;

public class BuildingsTests
{
    const long BuildTime = 600_000;

    readonly TestZoo zoo = new();
    readonly CommunityBuildingPlayerState clinic;

    public BuildingsTests()
    {
        clinic = zoo.AddBuilding(new CommunityBuildingPlayerState(), "clinic");
        clinic.setTimer(TestZoo.Now).setPosX(5).setPosY(5);
        zoo["material_support_bricks"] = 3;
    }

    Buildings Rules => new(zoo.Data, zoo.State);
    PublicStatePlayerState PublicState => zoo.State.getPublicState();

    public static TheoryData<string, Action<BuildingsTests>, Func<Buildings, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "buying an unknown building", t => { }, b => b.buyBuilding("moon", 0, 0, 0), WRONG_GAMEDATA, "such object type not exists" },
        { "one coin too few", t => t.zoo[CurrencyType.COINS] = 299, b => b.buyBuilding("clinic", 0, 0, 0), LOW_COINS, "not enough coins" },
        { "level too low", t => t.PublicState.getPlayerLevelExp().setCurrentLevel(2), b => b.buyBuilding("clinic", 0, 0, 0), LOW_EXP,
            "this action require more experience to execute" },
        { "one field too many", t => t.AddFields(2), b => b.buyBuilding("field", 0, 0, 0), MAX_FIELDS_BUILT,
            "maximum amount of fields built" },
        { "too few visitors for a second field", t => t.AddFields(1).setBaseVisitorCount(49), b => b.buyBuilding("field", 0, 0, 0),
            LOW_POPULATION, "this action require more population to execute" },
        { "buying where another building stands", t => { }, b => b.buyBuilding("clinic", 4, 3, 0), POS_NOT_AVAIL,
            "position is not available to build at" },
        { "finishing an unknown building", t => { }, b => b.finishBuilding(9), WRONG_PLAYERSTATE, "such object not exists" },
        { "finishing 1 ms too early", t => t.clinic.setTimer(TestZoo.Now - BuildTime + 1), b => b.finishBuilding(1), WRONG_TIMER,
            "this object is still in building progress" },
        { "finishing twice", t => t.clinic.setTimer(0), b => b.finishBuilding(1), WRONG_TIMER, "object is already finished" },
        { "finishing with one brick too few", t => { t.clinic.setTimer(1); t.zoo["material_support_bricks"] = 1; },
            b => b.finishBuilding(1), NOT_ENOUGH_ITEMS_IN_BARN, "not enough items to upgrade" },
        { "moving an unknown building", t => { }, b => b.moveBuilding(9, 0, 0, 0), WRONG_PLAYERSTATE, "such object not exists" },
        { "moving onto a locked plot", t => { }, b => b.moveBuilding(1, 9, 0, 0), POS_NOT_AVAIL, "position is not available to move at" },
        { "speeding up an unknown building", t => { }, b => b.speedUpBuilding(9, 6), WRONG_PLAYERSTATE, "such object not exists" },
        { "speeding up a construction that is over", t => t.clinic.setTimer(TestZoo.Now - BuildTime),
            b => b.speedUpBuilding(1, 0), WRONG_TIMER, "Timer is not started or finished already" },
        { "speeding up at a price that is 2 too low", t => { }, b => b.speedUpBuilding(1, 4), WRONG_SPEEDUP_PRICE,
            "price from user differ from real price for more than 1 coin" },
        { "speeding up for nothing", t => t.clinic.setTimer(TestZoo.Now - BuildTime + 1000),
            b => b.speedUpBuilding(1, 0), WRONG_SPEEDUP_PRICE, "price from user should not be zero" },
        { "speeding up with too little cash", t => t.zoo[CurrencyType.CASH] = 6, b => b.speedUpBuilding(1, 7), LOW_COINS,
            "not enough coins to speedup process" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<BuildingsTests> arrange, Func<Buildings, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void A_building_is_paid_constructed_and_finished()
    {
        zoo.State.getPrivateState().getIdGenerator().setBuildingUniqueId(7);
        zoo.State.getPrivateState().getAnalyticsStatistics()
            .addElementToBoughtForCommunity(new BuyItemInfoPlayerState().setId("material_support_bricks").setAmount(1));

        zoo.AssertSucceeds(Rules.buyBuilding("clinic", 0, 2, 1));
        var built = Assert.IsType<CommunityBuildingPlayerState>(PublicState.getOneOfBuildings(7));
        Assert.Equal((0, 2, 1, TestZoo.Now, 700),
            (built.getPosX(), built.getPosY(), built.getRotation(), built.getTimer(), zoo[CurrencyType.COINS]));

        var rulesAfterConstruction = Rules;
        rulesAfterConstruction.setCurrentTimestamp(TestZoo.Now + BuildTime);
        Assert.Equal([1], TestZoo.CollectEvents("finishCommunity", "bricks_bought_amount",
            () => zoo.AssertSucceeds(rulesAfterConstruction.finishBuilding(7))));
        Assert.Equal((0, 1, 20), (built.getTimer(), zoo["material_support_bricks"], PublicState.getPlayerLevelExp().getCurrentExp()));
        Assert.Equal(30, new Player(zoo.Data, zoo.State).getVisitorsCount());
    }

    [Fact]
    public void A_decoration_is_finished_at_once_and_counts_for_quests_and_achievements()
    {
        zoo.Data.addElementToAchievements(
            new CoinsDecorationAchievementGameData().setId("style").setStages([new CurrencyAchievementStageGameData().setAmount(50)]));
        var quest = new BuyDecorationsExtraQuestPlayerState().setDecorationId("bench");
        zoo.State.getPrivateState().addElementToExtraQuests(quest);

        zoo.AssertSucceeds(Rules.buyBuilding("bench", 0, 0, 0));
        Assert.Equal((0, 1, 50), (PublicState.getBuildings()[^1].getTimer(), quest.getCurAmount(),
            zoo.State.getPrivateState().getAchievementStats().getSpentCoinsDecorations()));
        Assert.Equal(2, zoo.State.getPrivateState().getOneOfAchievements("style")!.getNotifyState());
    }

    [Fact]
    public void A_new_farm_has_its_first_animals()
    {
        ((AnimalFarmGameData)zoo.Data.getOneOfBuildings("cow_farm")!).setInitAnimalsCount(2);
        zoo.State.getPrivateState().getIdGenerator().setAnimalUniqueId(4);

        var reportedAnimals = TestZoo.CollectEvents("AnimalFarm.buyFarmAnimal", "newFarmAnimal", () =>
            zoo.AssertSucceeds(Rules.buyBuilding("cow_farm", 0, 0, 0)));
        Assert.Equal([4, 5], ((AnimalFarmPlayerState)PublicState.getBuildings()[^1]).getAnimals());
        Assert.Equal(reportedAnimals, PublicState.getFarmAnimals());
        Assert.All(PublicState.getFarmAnimals(), a => Assert.Equal("cow", a.getDataId()));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void Speeding_up_costs_the_displayed_price(int displayedPrice)
    {
        zoo[CurrencyType.CASH] = displayedPrice;
        zoo.AssertSucceeds(Rules.speedUpBuilding(1, displayedPrice));
        Assert.Equal(0, zoo[CurrencyType.CASH]);
        zoo.AssertSucceeds(Rules.finishBuilding(1));
    }

    [Fact]
    public void A_building_can_rotate_on_its_own_cells()
    {
        zoo.AssertSucceeds(Rules.moveBuilding(1, 5, 6, 1));
        Assert.Equal((5, 6, 1), (clinic.getPosX(), clinic.getPosY(), clinic.getRotation()));
    }

    /// <summary>Adds fields with ids from 2. Returns the part of the save that holds them.</summary>
    PublicStatePlayerState AddFields(int count)
    {
        for (var id = 2; id < 2 + count; id++)
            zoo.AddBuilding(new FieldPlayerState(), "field", id);
        return PublicState;
    }
}
