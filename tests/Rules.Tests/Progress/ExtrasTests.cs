namespace Rules.Tests;

public class ExtrasTests
{
    readonly TestZoo zoo = new();

    public ExtrasTests()
    {
        zoo.Data.getNotificationCooldown().setLaterNotificationCounter(2);
        zoo.Data.setNeighborEvents(
        [
            CreateEvent(1, 0, 1000), CreateEvent(2, -1000, 0), CreateEvent(3, 1, 1000), CreateEvent(4, -1000, -1),
            CreateEvent(5, -1000, 1000),
        ]);
        zoo.State.getPrivateState().addElementToNeighborEvents(new NeighborEventPlayerState().setId(5));
    }

    Extras Rules => new(zoo.Data, zoo.State);
    PrivateStatePlayerState PrivateState => zoo.State.getPrivateState();

    /// <summary>An event whose start and end are given in milliseconds from now.</summary>
    static NeighborEventGameData CreateEvent(int id, long startOffset, long endOffset) =>
        new NeighborEventGameData()
            .setId(id).setStartDate(TestZoo.Now + startOffset).setEndDate(TestZoo.Now + endOffset).setRewardId("bread")
            .setCoinsAmount(10).setCashAmount(id - 1);

    public static TheoryData<string, Action<TestZoo>, Func<Extras, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown event", z => { }, e => e.neighborEvent(9), WRONG_GAMEDATA, "such event object not exists" },
        { "event whose reward was collected", z => { }, e => e.neighborEvent(5), WRONG_PLAYERSTATE, "event was complete before" },
        { "event that has not started", z => { }, e => e.neighborEvent(3), WRONG_TIMER, "event still not started!" },
        { "event that is over", z => { }, e => e.neighborEvent(4), WRONG_TIMER, "event was finished before!" },
        { "event with a full barn", z => z["wheat"] = 50, e => e.neighborEvent(1), NO_PLACE_IN_BARN, "there is no spare place in barn" },
        { "unknown kind of notification", z => { }, e => e.enableNotification("farms"), NOTIFICATION_TYPE_NOT_EXISTS,
            "there is no such notification type farms" },
        { "compensation for a new player", z => new Extras(z.Data, z.State).setCompensationReceived(), e => e.receiveCompensation(),
            WRONG_PLAYERSTATE, "Compensation is received" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<TestZoo> arrange, Func<Extras, SessionHandlerResult> command, int code, string message)
    {
        arrange(zoo);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void An_event_gives_its_reward_once_and_only_while_it_lasts()
    {
        Assert.Equal([1, 2], Rules.getActiveNeighborEvents().Select(e => e.getId()));
        zoo.AssertSucceeds(Rules.neighborEvent(2));
        Assert.Equal((1010, 51, 1), (zoo[CurrencyType.COINS], zoo[CurrencyType.CASH], zoo["bread"]));
        Assert.Equal([1], Rules.getActiveNeighborEvents().Select(e => e.getId()));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("card_lion", 1)]
    [InlineData("food", 1)]
    public void Rewards_that_take_no_space_fit_into_a_full_barn(string itemId, int expectedAmount)
    {
        zoo.Data.getOneOfNeighborEvents(1)!.setRewardId(itemId);
        zoo["wheat"] = 50;
        zoo.AssertSucceeds(Rules.neighborEvent(1));
        Assert.Equal((1010, expectedAmount), (zoo[CurrencyType.COINS], PrivateState.getOneOfGameItems(itemId)?.getAmount() ?? 0));
    }

    [Fact]
    public void Each_kind_of_notification_stores_the_last_answer()
    {
        List<int> counts = [];
        for (var i = 0; i < 3; i++)
        {
            zoo.AssertSucceeds(Rules.notifyLater("Farms", 5));
            counts.Add(PrivateState.getOneOfNotifications("Farms")!.getCounter());
        }
        Assert.Equal([1, 2, 0], counts);
        zoo.AssertSucceeds(Rules.enableNotification("Farms"));
        Assert.Equal((true, 0L), (PrivateState.getNotifications()[0].getEnabled(), PrivateState.getNotifications()[0].getTimestamp()));
        zoo.AssertSucceeds(Rules.disableNotification("Farms", 6));
        Assert.Equal((false, 6L), (PrivateState.getNotifications()[0].getEnabled(), PrivateState.getNotifications()[0].getTimestamp()));
        Assert.Single(PrivateState.getNotifications());
    }

    [Fact]
    public void Hints_are_counted_and_compensation_is_paid_once()
    {
        zoo.AssertSucceeds(Rules.completeHint("barn"));
        zoo.AssertSucceeds(Rules.completeHint("barn"));
        Assert.Equal(2, PrivateState.getOneOfHints("barn")!.getCompletedTimes());
        zoo.AssertSucceeds(Rules.receiveCompensation());
        Assert.Equal(150, zoo[CurrencyType.CASH]);
        zoo.AssertRefuses(_ => Rules.receiveCompensation(), WRONG_PLAYERSTATE, "Compensation is received");
    }
}
