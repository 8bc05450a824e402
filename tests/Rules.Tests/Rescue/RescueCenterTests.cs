using com.bcv.sdk;

namespace Rules.Tests;

public class RescueCenterTests
{
    const long FlightTime = 3_600_000;

    readonly TestZoo zoo = new();
    readonly RescueHelicopterPlayerState helicopter = CreateHelicopter(("wheat", 2), ("bread", 1), ("wheat", 3)).setUniqueId(7);

    public RescueCenterTests()
    {
        zoo.Data.getRescueCenter()
            .setHelicopters([CreateLineData(3, TestZoo.Coins(0)), CreateLineData(4, TestZoo.Coins(0)), CreateLineData(5, TestZoo.Cash(10)),
                CreateLineData(9, TestZoo.Cash(20))])
            .setAd([new RescueCenterAdGameData().setLevel(5).setMaxPerDay(2).setSkipTime(1200)]);
        zoo.Data.getOneOfItems("wheat")!.setHeliExp(4);
        zoo.Data.getAnimalCare()
            .setLevelCraftTimer([.. Enumerable.Repeat(0, 5).Select(_ => new CareLevelCraftTimerGameData().setTime(60_000))])
            .setCraftRewardsQueue([new CareCraftRewardGameData().setItem("food").setAmount(1)]);
        zoo.State.getPublicState().getRescueCenter().setHelicopters([helicopter, null]);
        (zoo["wheat"], zoo["bread"]) = (10, 10);
    }

    RescueCenter Rules => new(zoo.Data, zoo.State);
    List<RescueHelicopterPlayerState?> HelicopterLines => zoo.State.getPublicState().getRescueCenter().getHelicopters();
    RescueItemRequiredPlayerState Box(int index) => helicopter.getRequireItems()[index];

    void SetLevel(int level) => zoo.State.getPublicState().getPlayerLevelExp().setCurrentLevel(level);

    /// <summary>Fills all boxes and lets the helicopter return after this time, in milliseconds.</summary>
    void StartFlight(long remainingTime)
    {
        helicopter.getRequireItems().ForEach(b => b.setCompleteStatus(true));
        helicopter.setTimer(TestZoo.Now + remainingTime);
    }

    public static TheoryData<string, Action<RescueCenterTests>, Func<RescueCenter, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "filling a box at too low a level", t => t.SetLevel(2), r => r.putItemToBox(0, 0), LOW_EXP,
            "You need level 3 to open rescue center" },
        { "filling a box on an unknown line", t => { }, r => r.putItemToBox(2, 0), ELEMENT_NOT_EXISTS, "Helicopter is unreachable" },
        { "filling a box on an empty line", t => { }, r => r.putItemToBox(1, 0), HELICOPTER_NOT_SET, "Helicopter is not set yet" },
        { "filling an unknown box", t => { }, r => r.putItemToBox(0, -1), ELEMENT_NOT_EXISTS, "Box is unreachable" },
        { "filling a box of a returned helicopter", t => t.StartFlight(0), r => r.putItemToBox(0, 0), WRONG_TIMER,
            "This helicopter on the way or done." },
        { "filling a full box without items", t => { t.Box(0).setCompleteStatus(true); t.zoo["wheat"] = 1; }, r => r.putItemToBox(0, 0),
            NOT_ENOUGH_ITEMS_IN_BARN, "Not enough item wheat in the barn." },
        { "filling a full box", t => t.Box(0).setCompleteStatus(true), r => r.putItemToBox(0, 0), HELI_BOX_COMPLETED_ALREADY,
            "The box is already filled." },
        { "sending from an empty line", t => { }, r => r.sendHelicopter(1), GlobalErrorCodes.FAILED_TO_VALIDATE, "Helicopter isn't exist" },
        { "sending a helicopter that flies", t => t.StartFlight(1), r => r.sendHelicopter(0), GlobalErrorCodes.FAILED_TO_VALIDATE,
            "Helicopter isn't ready" },
        { "sending with empty boxes", t => { }, r => r.sendHelicopter(0), GlobalErrorCodes.FAILED_TO_VALIDATE, "Boxes isn't complete" },
        { "helping without items", t => { }, r => r.helpUser("milk", 1), NOT_ENOUGH_ITEMS_IN_BARN, "Not enough item milk in the barn." },
        { "helping with a negative amount", t => { }, r => r.helpUser("wheat", -5), WRONG_INPUT, "amount should be positive" },
        { "buying a line at too low a level", t => t.HelicopterLines.Add(null), r => r.buyHelicopter(), LOW_EXP,
            "You need level 9 to open this helicopter" },
        { "too little cash for a line", t => t.zoo[CurrencyType.CASH] = 9, r => r.buyHelicopter(), LOW_COINS,
            "You need 10 1 to open this helicopter" },
        { "buying more lines than there are", t => t.HelicopterLines.AddRange([null, null]), r => r.buyHelicopter(),
            MAX_NUMBER_OF_SLOTS_REACHED, "Max helicopters was reached" },
        { "checking the reward during the flight", t => t.StartFlight(1), r => r.getRewardsCheck(0), WRONG_TIMER,
            "This helicopter isn't done work or didn't start." },
        { "checking the reward before the flight", t => { }, r => r.getRewardsCheck(0), WRONG_TIMER,
            "This helicopter isn't done work or didn't start." },
        { "checking the reward with an empty box", t => { t.StartFlight(0); t.Box(1).setCompleteStatus(false); }, r => r.getRewardsCheck(0),
            HELI_BOXES_NOT_COMPLETED, "Not all boxes are filled-in yet." },
        { "reward on an unknown line", t => { }, r => r.getRewardsAction(5, []), ELEMENT_NOT_EXISTS, "Line is unreachable" },
        { "reward during the flight", t => t.StartFlight(1), r => r.getRewardsAction(0, []), WRONG_TIMER,
            "This helicopter isn't done work or didn't start." },
        { "second reward", t => { t.StartFlight(0); t.Rules.getRewardsAction(0, []); },
            r => r.getRewardsAction(0, []), HELICOPTER_NOT_SET, "Helicopter is not set yet" },
        { "reward for the next helicopter before its flight",
            t => { t.StartFlight(0); t.Rules.getRewardsAction(0, []); t.Rules.setupHelicopter(0, CreateHelicopter(("milk", 1))); },
            r => r.getRewardsAction(0, []), WRONG_TIMER, "This helicopter isn't done work or didn't start." },
        { "speeding up a returned helicopter", t => t.StartFlight(0), r => r.speedUpHelicopter(0), WRONG_TIMER,
            "Line isn't started or was returned" },
        { "speeding up with too little cash", t => { t.StartFlight(FlightTime); t.zoo[CurrencyType.CASH] = 19; },
            r => r.speedUpHelicopter(0), LOW_COINS, "Not enough currency to speed up, need 20 1" },
        { "advert at a level without adverts", t => { t.StartFlight(1); t.SetLevel(6); }, r => r.speedUpHelicopterAd(0), ELEMENT_NOT_EXISTS,
            "Can't find Ad for this level!" },
        { "asking for help with an unknown box", t => { }, r => r.requestHelp(0, 3),
            GlobalErrorCodes.FAILED_TO_VALIDATE, "No such box found" },
        { "asking for help with a full box", t => t.Box(0).setCompleteStatus(true), r => r.requestHelp(0, 0),
            GlobalErrorCodes.FAILED_TO_VALIDATE, "Box already filled" },
        { "asking for help twice", t => t.Box(0).setHelpRequested(true), r => r.requestHelp(0, 0), GlobalErrorCodes.ALREADY_SENT_REQUEST,
            "Already requested a help for this box" },
        { "asking for help with a second box after the first was filled", t => t.Box(0).setHelpRequested(true).setCompleteStatus(true),
            r => r.requestHelp(0, 1), GlobalErrorCodes.ALREADY_SENT_REQUEST, "Can't sent more than one request for help for one heli" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<RescueCenterTests> arrange, Func<RescueCenter, SessionHandlerResult> command, int code,
        string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void The_last_box_sends_the_helicopter_which_returns_with_cards()
    {
        helicopter.setTimeToWait(FlightTime);
        (zoo["wheat"], zoo["bread"]) = (5, 1); // exactly what the boxes need
        var bought = new BuyItemInfoPlayerState().setId("wheat").setAmount(4).setSpentPurchasedCash(5);
        zoo.State.getPrivateState().getAnalyticsStatistics().addElementToBoughtForRescue1(bought);

        zoo.AssertSucceeds(Rules.putItemToBox(0, 0));
        zoo.AssertSucceeds(Rules.putItemToBox(0, 1));
        Assert.Equal(0, helicopter.getTimer());
        var amounts = TestZoo.CollectEvents("completeHeliItem", "item_amount", () =>
            Assert.Equal([5],
                TestZoo.CollectEvents("completeHeli", "spent_bought_cash", () => zoo.AssertSucceeds(Rules.putItemToBox(0, 2)))));

        Assert.Equal([5, 1], amounts);
        Assert.Equal((TestZoo.Now + FlightTime, 1),
            (helicopter.getTimer(), zoo.State.getPrivateState().getAchievementStats().getSentHelicopters()));
        Assert.Equal((0, 0, 20, 0),
            (zoo["wheat"], zoo["bread"], zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp(), bought.getAmount()));

        helicopter.setTimer(TestZoo.Now);
        zoo.AssertSucceeds(Rules.getRewardsCheck(0));
        zoo.AssertSucceeds(Rules.getRewardsAction(0, [new RescueItemRewardPlayerState().setGameItemDataId("card_lion").setAmount(3)]));
        Assert.Equal((3, 1000), (zoo["card_lion"], zoo[CurrencyType.COINS]));
        Assert.Equal([null, null], HelicopterLines);
    }

    [Fact]
    public void A_helicopter_without_cards_brings_coins()
    {
        StartFlight(0);
        zoo.AssertSucceeds(Rules.getRewardsAction(0, []));
        Assert.Equal(1100, zoo[CurrencyType.COINS]);
    }

    [Fact]
    public void A_new_line_is_paid_and_stays_empty_until_a_helicopter_is_set_up()
    {
        zoo.State.getPrivateState().getIdGenerator().setRescueUniqueId(8);
        Assert.Equal(["3"], TestZoo.CollectEvents("purchase", "purchase_id", () => zoo.AssertSucceeds(Rules.buyHelicopter())));
        Assert.Equal(40, zoo[CurrencyType.CASH]);

        Rules.setupHelicopter(2, CreateHelicopter(("milk", 1)));
        Rules.setupHelicopter(3, CreateHelicopter());
        Rules.setupHelicopter(0, null);
        Assert.Equal([7, null, 8], HelicopterLines.Select(h => h?.getUniqueId()));
        Assert.Equal((8, -1, 9), (Rules.getUniqueHelicopterIdByIndex(2), Rules.getUniqueHelicopterIdByIndex(9),
            zoo.State.getPrivateState().getIdGenerator().getRescueUniqueId()));
    }

    [Fact]
    public void Cash_ends_a_flight_at_once()
    {
        StartFlight(FlightTime);
        zoo.AssertSucceeds(Rules.speedUpHelicopter(0));
        Assert.Equal((TestZoo.Now, 30), (helicopter.getTimer(), zoo[CurrencyType.CASH]));
    }

    [Fact]
    public void Adverts_shorten_flights_a_limited_number_of_times_a_day()
    {
        StartFlight(1_500_000);
        zoo.AssertSucceeds(Rules.speedUpHelicopterAd(0));
        Assert.Equal(TestZoo.Now + 300_000, helicopter.getTimer());
        zoo.AssertSucceeds(Rules.speedUpHelicopterAd(0));
        Assert.Equal(TestZoo.Now, helicopter.getTimer());

        StartFlight(2 * 86_400_000);
        zoo.AssertRefuses(_ => Rules.isAdPossible(0), MAX_AD_IN_RESCUE_FOR_TODAY, "You reach max ad times for today!");
        var rulesTomorrow = Rules;
        rulesTomorrow.setCurrentTimestamp(TestZoo.Now + 86_400_000);
        zoo.AssertSucceeds(rulesTomorrow.speedUpHelicopterAd(0));
        Assert.Equal(1, zoo.State.getPublicState().getRescueCenter().getAd().getUsageTimes());
    }

    [Fact]
    public void Helping_a_friend_earns_a_tenth_more_than_selling_and_a_care_item()
    {
        SetLevel(3); // the lowest level with a rescue center
        zoo.AssertSucceeds(Rules.helpUser("wheat", 5));
        Assert.Equal((5, 1016, 1), (zoo["wheat"], zoo[CurrencyType.COINS], zoo["food"]));
        Assert.Equal(20, zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp());
        zoo.AssertSucceeds(Rules.helpUser("wheat", 5)); // all that is left
        Assert.Equal(0, zoo["wheat"]);
    }

    [Fact]
    public void A_request_for_help_ends_when_the_box_is_filled_or_the_helicopter_leaves()
    {
        Assert.False(Rules.isHelpRequested());
        zoo.AssertSucceeds(Rules.requestHelp(0, 1));
        Assert.True(Rules.isHelpRequested() && Rules.isHelpRequested(0) && Rules.isHelpRequested(0, 1));
        Assert.False(Rules.isHelpRequested(0, 0) || Rules.isHelpRequested(1) || Rules.isHelpRequested(-1) || Rules.isHelpRequested(0, 8));
        Assert.Equal(["UID_{7}_heli_request"], Rules.getHelpRequestList());

        helicopter.setTimer(1);
        Assert.False(Rules.isHelpRequested(0) || Rules.isHelpRequested(0, 1));
        helicopter.setTimer(0);
        Box(1).setCompleteStatus(true);
        Assert.Empty(Rules.getHelpRequestList());
    }

    [Theory, InlineData("UID_{42}_heli_request", 42), InlineData("UID_42", -1), InlineData("42}_heli_request", -1)]
    public void Request_keys_contain_the_id_of_the_helicopter(string key, int id) => Assert.Equal(id, QxHelper.getHeliRequestUID(key));

    static RescueHelicopterGameData CreateLineData(int level, PriceGameData price) => new RescueHelicopterGameData()
        .setRequiredLevel(level).setPrice(price);

    static RescueHelicopterPlayerState CreateHelicopter(params (string Item, int Amount)[] boxes) =>
        new RescueHelicopterPlayerState()
            .setRequireItems([.. boxes.Select(b => new RescueItemRequiredPlayerState().setId(b.Item).setAmount(b.Amount))]);
}
