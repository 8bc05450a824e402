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
        { "sowing in a habitat", t => { }, f => f.sowField(2, "wheat"), WRONG_PLAYERSTATE, "No such field object exists" },
        { "sowing in a field that is not empty", t => t.Sow(GrowingTime), f => f.sowField(1, "wheat"), WRONG_TIMER,
            "Field is busy right now" },
        { "sowing an unknown crop", t => { }, f => f.sowField(1, "rice"), WRONG_GAMEDATA, "No such corn exists" },
        { "sowing a crop that only other fields take", t => t.zoo.Data.getOneOfBuildings("field")!.setId("garden"),
            f => f.sowField(1, "wheat"), ITEM_CANNOT_BE_CRAFTED_HERE, "Such crop cannot bu used here" },
        { "sowing without coins", t => t.zoo[CurrencyType.COINS] = 0, f => f.sowField(1, "wheat"), LOW_COINS,
            "Not enough coins to buy a crop" },
        { "sowing at too low a level", t => t.Wheat.setRequiredLevel(6), f => f.sowField(1, "wheat"), LOW_EXP,
            "Not enough experience to buy crop" },
        { "harvesting a habitat", t => { }, f => f.harvestField(2), WRONG_PLAYERSTATE, "No such field object exists" },
        { "harvesting an empty field", t => { }, f => f.harvestField(1), WRONG_PLAYERSTATE, "Field is not cropped at all" },
        { "harvesting 1 ms too early", t => t.Sow(GrowingTime - 1), f => f.harvestField(1), WRONG_TIMER,
            "No corn on fields or corn is growing, nothing to harvest" },
        { "harvesting into a full barn", t => { t.Sow(GrowingTime); t.zoo["bread"] = 50; }, f => f.harvestField(1),
            NO_PLACE_IN_BARN, "Barn is full" },
        { "speeding up a habitat", t => { }, f => f.speedUpHarvest(2, 0), WRONG_PLAYERSTATE, "No such field object exists" },
        { "speeding up an empty field", t => { }, f => f.speedUpHarvest(1, 0), WRONG_TIMER, "Field is not busy right now" },
        { "speeding up a ripe crop", t => t.Sow(GrowingTime + 1), f => f.speedUpHarvest(1, 0), WRONG_TIMER, "Field is not busy right now" },
        { "speeding up at an outdated price", t => t.Sow(0), f => f.speedUpHarvest(1, 5), WRONG_SPEEDUP_PRICE,
            "wrong expected_price provided. got 5. need 3" },
        { "speeding up with too little cash for the price shown", t => { t.Sow(0); t.zoo[CurrencyType.CASH] = 3; },
            f => f.speedUpHarvest(1, 4), LOW_COINS, "not enough coins to speedup process" },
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
