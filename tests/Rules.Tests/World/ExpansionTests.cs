namespace Rules.Tests;

public class ExpansionTests
{
    const long ClearingTime = 600_000;
    const string UnreachableMessage = "Expansion you're trying to unlokc is unreachable, unlock sibling expansions first";

    readonly TestZoo zoo = new();

    public ExpansionTests()
    {
        zoo["material_expansion_saw"] = 2;
        PublicState.setBaseVisitorCount(20);
    }

    Expansion Rules => new(zoo.Data, zoo.State);
    PublicStatePlayerState PublicState => zoo.State.getPublicState();

    public static TheoryData<string, Action<ExpansionTests>, Func<Expansion, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown plot", t => { }, e => e.unlock("moon"), WRONG_GAMEDATA, "No such expansion exists" },
        { "plot that the player owns, and no coins",
            t => { t.AddPlot("grove", TestZoo.Now); t.zoo[CurrencyType.COINS] = 0; }, e => e.unlock("grove"),
            WRONG_PLAYERSTATE, "You already discovered this expansion" },
        { "one coin too few", t => t.zoo[CurrencyType.COINS] = 99, e => e.unlock("grove"), LOW_COINS, "Not enough coins" },
        { "no saw", t => t.zoo["material_expansion_saw"] = 0, e => e.unlock("grove"), NOT_ENOUGH_ITEMS_IN_BARN,
            "not enough items to upgrade" },
        { "too few visitors", t => t.PublicState.setBaseVisitorCount(9), e => e.unlock("grove"), LOW_POPULATION, "Low population" },
        { "plot behind a locked one", t => { }, e => e.unlock("marsh"), UNREACHABLE_EXPANSION, UnreachableMessage },
        { "plot behind one that is being cleared", t => t.AddPlot("grove", TestZoo.Now), e => e.unlock("marsh"),
            UNREACHABLE_EXPANSION, UnreachableMessage },
        { "plot behind forest that cannot be cleared", t => t.AddForest(5, 0), e => e.unlock("grove"),
            UNREACHABLE_EXPANSION, UnreachableMessage },
        { "speeding up an unknown plot", t => { }, e => e.speedUp(0), WRONG_PLAYERSTATE, "No such expansion object exists" },
        { "speeding up a cleared plot", t => t.AddPlot("grove", 0), e => e.speedUp(0), WRONG_TIMER,
            "Can't speedup stopped or finished timer" },
        { "speeding up 1 ms after the end", t => t.AddPlot("grove", TestZoo.Now - ClearingTime - 1), e => e.speedUp(0), WRONG_TIMER,
            "Can't speedup stopped or finished timer" },
        { "speeding up with too little cash", t => { t.AddPlot("grove", TestZoo.Now); t.zoo[CurrencyType.CASH] = 5; },
            e => e.speedUp(0), LOW_COINS, "not enough coins to speedup process" },
        { "finishing 1 ms too early", t => t.AddPlot("grove", TestZoo.Now - ClearingTime + 1), e => e.finish(0), WRONG_TIMER,
            "Timer is not finished or you already finished discovering this expansion" },
        { "finishing twice", t => t.AddPlot("grove", 0), e => e.finish(0), WRONG_TIMER,
            "Timer is not finished or you already finished discovering this expansion" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<ExpansionTests> arrange, Func<Expansion, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void Each_cleared_plot_makes_the_next_one_reachable_at_the_next_price()
    {
        zoo.AssertSucceeds(Rules.unlock("grove"));
        Assert.Equal((900, 1), (zoo[CurrencyType.COINS], zoo["material_expansion_saw"]));
        zoo.AssertSucceeds(Rules.speedUp(0));
        Assert.Equal(44, zoo[CurrencyType.CASH]);
        zoo.AssertSucceeds(Rules.finish(0));
        Assert.Equal(5, PublicState.getPlayerLevelExp().getCurrentExp());

        zoo.AssertSucceeds(Rules.unlock("marsh"));
        Assert.Equal(700, zoo[CurrencyType.COINS]);
        Assert.Equal([("grove", 0, 0), ("marsh", 1, TestZoo.Now)],
            PublicState.getExpansions().Select(e => (e.getDataId(), e.getId(), e.getTimer())));
    }

    /// <summary>Adds a wood of 5 × 5 cells, and lets the playable area begin at its left edge.</summary>
    void AddForest(int x, int y)
    {
        zoo.Data.getWorld().setPlayableArea(new AreaGameData().setTopLeftX(x).setBottomRightX(19));
        var wood = new StaticGridObjectGameData().setId("wood").setPosX(x).setPosY(y);
        wood.setSizeWidth(5).setSizeHeight(5);
        zoo.Data.getWorld().addElementToStaticObjects(wood);
    }

    /// <summary>Adds a plot that the player has bought.</summary>
    /// <param name="since">The timestamp at which clearing it began; 0 if it is cleared.</param>
    void AddPlot(string plot, long since) => PublicState.addElementToExpansions(new ExpansionPlayerState().setDataId(plot).setTimer(since));
}
