namespace Rules.Tests;

public class ExtrasTests
{
    readonly Zoo zoo = new();

    public ExtrasTests()
    {
        zoo.Data.getNotificationCooldown().setLaterNotificationCounter(2);
        zoo.Data.setNeighborEvents(
        [
            Event(1, 0, 1000), Event(2, -1000, 0), Event(3, 1, 1000), Event(4, -1000, -1), Event(5, -1000, 1000),
        ]);
        zoo.State.getPrivateState().addElementToNeighborEvents(new NeighborEventPlayerState().setId(5));
    }

    Extras Rules => new(zoo.Data, zoo.State);
    PrivateStatePlayerState Own => zoo.State.getPrivateState();

    static NeighborEventGameData Event(int id, long from, long to) =>
        new NeighborEventGameData()
            .setId(id).setStartDate(Zoo.Now + from).setEndDate(Zoo.Now + to).setRewardId("bread").setCoinsAmount(10).setCashAmount(id - 1);

    public static TheoryData<string, Action<Zoo>, Func<Extras, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown event", z => { }, e => e.neighborEvent(9), WRONG_GAMEDATA, "such event object not exists" },
        { "collected event", z => { }, e => e.neighborEvent(5), WRONG_PLAYERSTATE, "event was complete before" },
        { "early event", z => { }, e => e.neighborEvent(3), WRONG_TIMER, "event still not started!" },
        { "late event", z => { }, e => e.neighborEvent(4), WRONG_TIMER, "event was finished before!" },
        { "event and a full barn", z => z["wheat"] = 50, e => e.neighborEvent(1), NO_PLACE_IN_BARN, "there is no spare place in barn" },
        { "unknown notification", z => { }, e => e.enableNotification("farms"), NOTIFICATION_TYPE_NOT_EXISTS,
            "there is no such notification type farms" },
        { "compensation after the tutorial", z => new Extras(z.Data, z.State).setCompensationReceived(), e => e.receiveCompensation(),
            WRONG_PLAYERSTATE, "Compensation is received" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<Zoo> arrange, Func<Extras, SessionHandlerResult> command, int code, string message)
    {
        arrange(zoo);
        zoo.Refuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void An_event_pays_once_within_its_time()
    {
        Assert.Equal([1, 2], Rules.getActiveNeighborEvents().Select(e => e.getId()));
        zoo.Accepts(Rules.neighborEvent(2));
        Assert.Equal((1010, 51, 1), (zoo[CurrencyType.COINS], zoo[CurrencyType.CASH], zoo["bread"]));
        Assert.Equal([1], Rules.getActiveNeighborEvents().Select(e => e.getId()));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("card_lion", 1)]
    [InlineData("food", 1)]
    public void A_full_barn_has_room_for_what_takes_none(string thing, int got)
    {
        zoo.Data.getOneOfNeighborEvents(1)!.setRewardId(thing);
        zoo["wheat"] = 50;
        zoo.Accepts(Rules.neighborEvent(1));
        Assert.Equal((1010, got), (zoo[CurrencyType.COINS], Own.getOneOfGameItems(thing)?.getAmount() ?? 0));
    }

    [Fact]
    public void Each_kind_of_notification_keeps_the_last_answer()
    {
        List<int> counts = [];
        for (var i = 0; i < 3; i++)
        {
            zoo.Accepts(Rules.notifyLater("Farms", 5));
            counts.Add(Own.getOneOfNotifications("Farms")!.getCounter());
        }
        Assert.Equal([1, 2, 0], counts);
        zoo.Accepts(Rules.enableNotification("Farms"));
        Assert.Equal((true, 0L), (Own.getNotifications()[0].getEnabled(), Own.getNotifications()[0].getTimestamp()));
        zoo.Accepts(Rules.disableNotification("Farms", 6));
        Assert.Equal((false, 6L), (Own.getNotifications()[0].getEnabled(), Own.getNotifications()[0].getTimestamp()));
        Assert.Single(Own.getNotifications());
    }

    [Fact]
    public void Hints_are_counted_and_compensation_is_paid_once()
    {
        zoo.Accepts(Rules.completeHint("barn"));
        zoo.Accepts(Rules.completeHint("barn"));
        Assert.Equal(2, Own.getOneOfHints("barn")!.getCompletedTimes());
        zoo.Accepts(Rules.receiveCompensation());
        Assert.Equal(150, zoo[CurrencyType.CASH]);
        zoo.Refuses(_ => Rules.receiveCompensation(), WRONG_PLAYERSTATE, "Compensation is received");
    }
}
