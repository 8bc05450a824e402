namespace Rules.Tests;

public class FieldTests
{
    const long GrowingTime = 60_000;

    readonly TestZoo zoo = new();
    readonly FieldPlayerState field;

    public FieldTests()
    {
        field = zoo.AddBuilding(new FieldPlayerState(), "field");
        zoo.AddBuilding(new HabitatPlayerState(), "lion_rock", id: 2);
    }

    Field Rules => new(zoo.Data, zoo.State);
    BasicGoodGameData Wheat => (BasicGoodGameData)zoo.Data.getOneOfItems("wheat")!;

    public static TheoryData<string, Action<FieldTests>, Func<Field, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "a habitat", t => { }, f => f.sowField(2, "wheat"), WRONG_PLAYERSTATE, "No such field object exists" },
        { "a ripe field", t => t.Sow(GrowingTime), f => f.sowField(1, "wheat"), WRONG_TIMER, "Field is busy right now" },
        { "unknown crop", t => { }, f => f.sowField(1, "rice"), WRONG_GAMEDATA, "No such corn exists" },
        { "a crop for other fields", t => t.zoo.Data.getOneOfBuildings("field")!.setId("garden"), f => f.sowField(1, "wheat"),
            ITEM_CANNOT_BE_CRAFTED_HERE, "Such crop cannot bu used here" },
        { "no coins", t => t.zoo[CurrencyType.COINS] = 0, f => f.sowField(1, "wheat"), LOW_COINS, "Not enough coins to buy a crop" },
        { "beginner", t => t.Wheat.setRequiredLevel(6), f => f.sowField(1, "wheat"), LOW_EXP, "Not enough experience to buy crop" },
        { "harvest of a habitat", t => { }, f => f.harvestField(2), WRONG_PLAYERSTATE, "No such field object exists" },
        { "empty field", t => { }, f => f.harvestField(1), WRONG_PLAYERSTATE, "Field is not cropped at all" },
        { "green crop", t => t.Sow(GrowingTime - 1), f => f.harvestField(1), WRONG_TIMER,
            "No corn on fields or corn is growing, nothing to harvest" },
        { "full barn", t => { t.Sow(GrowingTime); t.zoo["bread"] = 50; }, f => f.harvestField(1), NO_PLACE_IN_BARN, "Barn is full" },
        { "hurried habitat", t => { }, f => f.speedUpHarvest(2, 0), WRONG_PLAYERSTATE, "No such field object exists" },
        { "hurried empty field", t => { }, f => f.speedUpHarvest(1, 0), WRONG_TIMER, "Field is not busy right now" },
        { "hurried when ripe", t => t.Sow(GrowingTime + 1), f => f.speedUpHarvest(1, 0), WRONG_TIMER, "Field is not busy right now" },
        { "outdated price", t => t.Sow(0), f => f.speedUpHarvest(1, 5), WRONG_SPEEDUP_PRICE,
            "wrong expected_price provided. got 5. need 3" },
        { "price shown out of reach", t => { t.Sow(0); t.zoo[CurrencyType.CASH] = 3; }, f => f.speedUpHarvest(1, 4), LOW_COINS,
            "not enough coins to speedup process" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<FieldTests> arrange, Func<Field, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Theory]
    [InlineData(120_000, 120_000)]
    [InlineData(600_000, 300_000)]
    public void A_crop_is_paid_and_harvested_and_counts_as_at_most_5_minutes_of_work(long growingTime, long countedWork)
    {
        Wheat.setCraftingTime(growingTime).setBonusExp(4);
        zoo.AssertSucceeds(Rules.sowField(1, "wheat"));
        Assert.Equal((999, TestZoo.Now, "wheat"), (zoo[CurrencyType.COINS], field.getGrowTimer(), field.getCurrentCrop()));

        SessionTools.setTimestampBase(TestZoo.Now + growingTime);
        zoo.AssertSucceeds(Rules.harvestField(1));
        Assert.Equal((1, 0, ""), (zoo["wheat"], field.getGrowTimer(), field.getCurrentCrop()));
        Assert.Equal((countedWork, 1, 4), (zoo.State.getPrivateState().getAnimalCare().getCurrentCraftTime(),
            zoo.State.getPrivateState().getAchievementStats().getHarvestedFields(),
            zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp()));
    }

    [Theory]
    [InlineData("fertilizer comes first", 1, 99, 50)]
    [InlineData("the price shown is charged", 0, 4, 46)]
    public void Speeding_up_a_crop_uses_fertilizer_before_cash(string _, int fertilizer, int price, int cash)
    {
        zoo["fertilizer"] = fertilizer;
        Sow(0);
        zoo.AssertSucceeds(Rules.speedUpHarvest(1, price));
        Assert.Equal((0, cash), (zoo["fertilizer"], zoo[CurrencyType.CASH]));
        zoo.AssertSucceeds(Rules.harvestField(1));
    }

    /// <summary>Lets wheat have been sown some time ago. It takes <see cref="GrowingTime"/>.</summary>
    void Sow(long millisecondsAgo) => field.setCurrentCrop("wheat").setGrowTimer(TestZoo.Now - millisecondsAgo);
}
