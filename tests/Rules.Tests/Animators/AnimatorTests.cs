namespace Rules.Tests;

public class AnimatorTests
{
    const long Pause = 600_000;

    readonly Zoo zoo = new();
    readonly AnimatorPlayerState deals;

    public AnimatorTests()
    {
        zoo.Data.setAnimatorRequest(
            [.. Enumerable.Repeat(new AnimatorRequestGameData().setLocalTimer(Pause).setVisitorTimer(2 * Pause), 5)]);
        deals = zoo.State.getPrivateState().getAnimator().setLocalTutorial(true);
    }

    Animator Rules => new(zoo.Data, zoo.State);

    public static TheoryData<string, Action<AnimatorTests>, Func<Animator, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "no deal", t => { }, a => a.acceptLocalDealCheck(), ELEMENT_NOT_EXISTS, "deal is not set" },
        { "local deal too early", t => t.Waits(t.Offer("local"), Pause - 1), a => a.acceptLocalDealCheck(), WRONG_TIMER,
            "accept local deal is not available yet by timer" },
        { "visitor deal too early", t => t.Waits(t.Offer("visitor"), 2 * Pause - 1), a => a.acceptVisitorDealCheck(), WRONG_TIMER,
            "accept visitor deal is not available yet by timer" },
        { "too dear", t => t.Offer("local").getPrice().setAmount(1001), a => a.acceptLocalDealCheck(), LOW_COINS,
            "not enough currency (could be coins or cash)" },
        { "no reward", t => t.Offer("visitor"), a => a.acceptVisitorDealAction(null), ELEMENT_NOT_EXISTS, "reward object is null" },
        { "reward of the other deal", t => t.Offer("local"), a => a.acceptVisitorDealAction(new()), ELEMENT_NOT_EXISTS, "deal is not set" },
        { "reward too early", t => t.Waits(t.Offer("local"), Pause - 1), a => a.acceptLocalDealAction(new()), WRONG_TIMER,
            "accept local deal is not available yet by timer" },
        { "reward that is not paid", t => t.Offer("visitor").getPrice().setAmount(1001), a => a.acceptVisitorDealAction(new()), LOW_COINS,
            "not enough currency (could be coins or cash)" },
        { "a deal is there", t => t.Offer("local"), a => a.requestNewLocalDealCheck(), OBJECT_NOT_NULL, "deal is not null" },
        { "before the tutorial", t => t.deals.setLocalTutorial(false), a => a.requestNewLocalDealCheck(), FEATURE_TUTORIAL_NOT_COMPLETED,
            "deal tutorial is not completed yet" },
        { "visitor before the local tutorial", t => t.deals.setLocalTutorial(false).setVisitorTutorial(true),
            a => a.requestNewVisitorDealCheck(), FEATURE_TUTORIAL_NOT_COMPLETED, "local deal tutorial is not completed yet" },
        { "local request too early", t => t.deals.setLocalTimer(Zoo.Now - Pause + 1), a => a.requestNewLocalDealCheck(), WRONG_TIMER,
            "request new local deal is not available yet by timer" },
        { "visitor request too early", t => t.deals.setVisitorTimer(Zoo.Now - Pause), a => a.requestNewVisitorDealCheck(), WRONG_TIMER,
            "request new visitor deal is not available yet by timer" },
        { "no new deal", t => { }, a => a.setNewVisitorDeal(null), ELEMENT_NOT_EXISTS, "deal object is null" },
        { "second tutorial", t => { }, a => a.completeLocalDealTutorial(), FEATURE_TUTORIAL_ALREADY_COMPLETED,
            "deal tutorial is already completed" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<AnimatorTests> arrange, Func<Animator, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.Refuses(_ => command(Rules), code, message);
    }

    [Theory]
    [InlineData("coins", 5, 905, 50, 0)]
    [InlineData("cash", 5, 900, 55, 0)]
    [InlineData("milk", 5, 900, 50, 5)]
    public void A_deal_is_paid_rewarded_and_gone_until_the_pause_is_over(string reward, int amount, int coins, int cash, int milk)
    {
        zoo["wheat"] = 50;
        zoo.Accepts(Rules.setNewLocalDeal(Deal("local")));
        zoo.Accepts(Rules.acceptLocalDealCheck());
        zoo.Accepts(Rules.acceptLocalDealAction(new AnimatorSpecificRewardPlayerState().setId(reward).setAmount(amount)));
        Assert.Equal((coins, cash, milk), (zoo[CurrencyType.COINS], zoo[CurrencyType.CASH], zoo["milk"]));
        Assert.Empty(deals.getDeals());

        SessionTools.setTimestampBase(Zoo.Now + Pause - 1);
        Assert.False(Rules.requestNewLocalDealCheck().getState());
        SessionTools.setTimestampBase(Zoo.Now + Pause);
        zoo.Accepts(Rules.requestNewLocalDealCheck());
    }

    [Fact]
    public void A_new_deal_takes_the_place_of_its_kind_and_the_next_id()
    {
        Offer("visitor");
        Offer("local");
        zoo.Accepts(Rules.setNewVisitorDeal(Deal("visitor")));
        zoo.Accepts(Rules.setNewVisitorDeal(Deal("visitor")));
        Assert.Equal([("visitor", 1), ("local", 0)], deals.getDeals().Select(d => (d.getType(), d.getUniqueId())));
        Assert.True(deals.getVisitorTutorial());
        zoo.Accepts(Rules.cancelVisitorAnimator());
        Assert.Equal("local", Assert.Single(deals.getDeals()).getType());
    }

    [Fact]
    public void The_tutorial_gives_milk_and_uses_up_an_id()
    {
        deals.setLocalTutorial(false).setVisitorTimer(1);
        Offer("visitor");
        zoo.Accepts(Rules.completeLocalDealTutorial());
        Assert.Equal((3, Zoo.Now, 0, 1),
            (zoo["milk"], deals.getLocalTimer(), deals.getVisitorTimer(), zoo.State.getPrivateState().getIdGenerator().getAnimatorId()));
        Assert.Empty(deals.getDeals());
    }

    AnimatorDealPlayerState Offer(string type)
    {
        var deal = Deal(type);
        deals.addElementToDeals(deal);
        return deal;
    }

    void Waits(AnimatorDealPlayerState deal, long since) =>
        _ = deal.getType() == "local" ? deals.setLocalTimer(Zoo.Now - since) : deals.setVisitorTimer(Zoo.Now - since);

    static AnimatorDealPlayerState Deal(string type) => new AnimatorDealPlayerState()
        .setType(type).setPrice(new CurrencyPlayerState().setAmount(100));
}
