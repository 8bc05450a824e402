namespace Rules.Tests;

public class AnimatorTests
{
    const long Pause = 600_000;

    readonly TestZoo zoo = new();
    readonly AnimatorPlayerState animatorState;

    public AnimatorTests()
    {
        zoo.Data.setAnimatorRequest(
            [.. Enumerable.Repeat(new AnimatorRequestGameData().setLocalTimer(Pause).setVisitorTimer(2 * Pause), 5)]);
        animatorState = zoo.State.getPrivateState().getAnimator().setLocalTutorial(true);
    }

    Animator Rules => new(zoo.Data, zoo.State);

    public static TheoryData<string, Action<AnimatorTests>, Func<Animator, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "accepting without a deal", t => { }, a => a.acceptLocalDealCheck(), ELEMENT_NOT_EXISTS, "deal is not set" },
        { "accepting a local deal during the pause", t => t.SetPauseStart(t.AddDeal("local"), Pause - 1),
            a => a.acceptLocalDealCheck(), WRONG_TIMER, "accept local deal is not available yet by timer" },
        { "accepting a visitor deal during the pause", t => t.SetPauseStart(t.AddDeal("visitor"), 2 * Pause - 1),
            a => a.acceptVisitorDealCheck(), WRONG_TIMER, "accept visitor deal is not available yet by timer" },
        { "too little money for a local deal", t => t.AddDeal("local").getPrice().setAmount(1001), a => a.acceptLocalDealCheck(), LOW_COINS,
            "not enough currency (could be coins or cash)" },
        { "no reward was chosen", t => t.AddDeal("visitor"), a => a.acceptVisitorDealAction(null), ELEMENT_NOT_EXISTS,
            "reward object is null" },
        { "only the other type has a deal", t => t.AddDeal("local"), a => a.acceptVisitorDealAction(new()),
            ELEMENT_NOT_EXISTS, "deal is not set" },
        { "giving the reward during the pause", t => t.SetPauseStart(t.AddDeal("local"), Pause - 1),
            a => a.acceptLocalDealAction(new()), WRONG_TIMER, "accept local deal is not available yet by timer" },
        { "too little money for a visitor deal", t => t.AddDeal("visitor").getPrice().setAmount(1001),
            a => a.acceptVisitorDealAction(new()), LOW_COINS, "not enough currency (could be coins or cash)" },
        { "requesting a deal while one is open", t => t.AddDeal("local"), a => a.requestNewLocalDealCheck(),
            OBJECT_NOT_NULL, "deal is not null" },
        { "requesting a local deal before the tutorial", t => t.animatorState.setLocalTutorial(false), a => a.requestNewLocalDealCheck(),
            FEATURE_TUTORIAL_NOT_COMPLETED, "deal tutorial is not completed yet" },
        { "requesting a visitor deal before the local tutorial", t => t.animatorState.setLocalTutorial(false).setVisitorTutorial(true),
            a => a.requestNewVisitorDealCheck(), FEATURE_TUTORIAL_NOT_COMPLETED, "local deal tutorial is not completed yet" },
        { "requesting a local deal during the pause", t => t.animatorState.setLocalTimer(TestZoo.Now - Pause + 1),
            a => a.requestNewLocalDealCheck(), WRONG_TIMER, "request new local deal is not available yet by timer" },
        { "requesting a visitor deal during the pause", t => t.animatorState.setVisitorTimer(TestZoo.Now - Pause),
            a => a.requestNewVisitorDealCheck(), WRONG_TIMER, "request new visitor deal is not available yet by timer" },
        { "setting no deal", t => { }, a => a.setNewVisitorDeal(null), ELEMENT_NOT_EXISTS, "deal object is null" },
        { "completing the tutorial twice", t => { }, a => a.completeLocalDealTutorial(), FEATURE_TUTORIAL_ALREADY_COMPLETED,
            "deal tutorial is already completed" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<AnimatorTests> arrange, Func<Animator, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Theory]
    [InlineData("coins", 5, 905, 50, 0)]
    [InlineData("cash", 5, 900, 55, 0)]
    [InlineData("milk", 5, 900, 50, 5)]
    public void An_accepted_deal_is_paid_and_the_next_one_comes_after_a_pause(string reward, int amount, int coins, int cash, int milk)
    {
        zoo["wheat"] = 50;
        zoo.AssertSucceeds(Rules.setNewLocalDeal(CreateDeal("local")));
        zoo.AssertSucceeds(Rules.acceptLocalDealCheck());
        zoo.AssertSucceeds(Rules.acceptLocalDealAction(new AnimatorSpecificRewardPlayerState().setId(reward).setAmount(amount)));
        Assert.Equal((coins, cash, milk), (zoo[CurrencyType.COINS], zoo[CurrencyType.CASH], zoo["milk"]));
        Assert.Empty(animatorState.getDeals());

        SessionTools.setTimestampBase(TestZoo.Now + Pause - 1);
        Assert.False(Rules.requestNewLocalDealCheck().getState());
        SessionTools.setTimestampBase(TestZoo.Now + Pause);
        zoo.AssertSucceeds(Rules.requestNewLocalDealCheck());
    }

    [Fact]
    public void A_new_deal_replaces_the_one_of_its_type_and_gets_the_next_id()
    {
        AddDeal("visitor");
        AddDeal("local");
        zoo.AssertSucceeds(Rules.setNewVisitorDeal(CreateDeal("visitor")));
        zoo.AssertSucceeds(Rules.setNewVisitorDeal(CreateDeal("visitor")));
        Assert.Equal([("visitor", 1), ("local", 0)], animatorState.getDeals().Select(d => (d.getType(), d.getUniqueId())));
        Assert.True(animatorState.getVisitorTutorial());
        zoo.AssertSucceeds(Rules.cancelVisitorAnimator());
        Assert.Equal("local", Assert.Single(animatorState.getDeals()).getType());
    }

    [Fact]
    public void The_tutorial_gives_milk_and_uses_up_an_id()
    {
        animatorState.setLocalTutorial(false).setVisitorTimer(1);
        AddDeal("visitor");
        zoo.AssertSucceeds(Rules.completeLocalDealTutorial());
        Assert.Equal((3, TestZoo.Now, 0, 1),
            (zoo["milk"], animatorState.getLocalTimer(), animatorState.getVisitorTimer(),
                zoo.State.getPrivateState().getIdGenerator().getAnimatorId()));
        Assert.Empty(animatorState.getDeals());
    }

    AnimatorDealPlayerState AddDeal(string type)
    {
        var deal = CreateDeal(type);
        animatorState.addElementToDeals(deal);
        return deal;
    }

    /// <summary>Sets how long ago the pause after the last deal of this type began.</summary>
    void SetPauseStart(AnimatorDealPlayerState deal, long millisecondsAgo) =>
        _ = deal.getType() == "local" ? animatorState.setLocalTimer(TestZoo.Now - millisecondsAgo)
            : animatorState.setVisitorTimer(TestZoo.Now - millisecondsAgo);

    static AnimatorDealPlayerState CreateDeal(string type) => new AnimatorDealPlayerState()
        .setType(type).setPrice(new CurrencyPlayerState().setAmount(100));
}
