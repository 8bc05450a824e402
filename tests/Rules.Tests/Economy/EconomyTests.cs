namespace Rules.Tests;

public class EconomyTests
{
    readonly Zoo zoo = new();

    public static TheoryData<string, Func<Zoo, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "credit of no currency", z => new Balance(z.Data, z.State).addAmount(9, 1), WRONG_GAMEDATA, "such currency not exists" },
        { "negative credit", z => new Balance(z.Data, z.State).addAmount(0, -1), WRONG_INPUT, "amount to add should be positive integer" },
        { "one coin short", z => new Balance(z.Data, z.State).minusAmount(0, 1001), LOW_COINS,
            "amount to minus is more than actual balance value" },
        { "no record",
            z => { z.State.getPrivateState().removeElementFromCurrencies(3); return new Balance(z.Data, z.State).minusAmount(3, 0); },
            WRONG_PLAYERSTATE, "player satte doesn't contain such currency info" },
        { "lost experience", z => new Player(z.Data, z.State).gainExperience(-1), WRONG_INPUT,
            "Amount of experience point should be positive number" },
        { "reward of a level not reached", z => new Player(z.Data, z.State).collectLevelUpReward(6), LEVEL_UP_DID_NOT_HAPPEN,
            "Such level up did not happen 6" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<Zoo, SessionHandlerResult> command, int code, string message)
    {
        if (code == WRONG_PLAYERSTATE)
            Assert.Equal(code, command(zoo).getErrorCode());
        else
            zoo.Refuses(command, code, message);
    }

    [Theory]
    [InlineData(0.999, 0)]
    [InlineData(-50, 0)]
    [InlineData(30, 2)]
    [InlineData(59, 3)]
    [InlineData(2 * 3600, 23)]
    [InlineData(2 * 86400, 150)]
    [InlineData(14 * 86400, 750)]
    public void Speeding_up_costs_more_the_longer_it_would_take(double seconds, int cash)
    {
        var price = new Player(zoo.Data, zoo.State).getSpeedupCost(Zoo.Now + (long)(seconds * 1000));
        Assert.Equal((cash, CurrencyType.CASH), (price.getAmount(), price.getCurrencyId()));
    }

    [Theory]
    [InlineData(5, 0, 99, 5, 99)]
    [InlineData(5, 0, 100, 6, 0)]
    [InlineData(5, 50, 260, 8, 10)]
    [InlineData(10, 95, 100, 10, 100)]
    [InlineData(12, 0, 70, 12, 70)]
    public void Experience_carries_over_levels_and_stops_at_the_last(int level, int had, int gained, int newLevel, int has)
    {
        var progress = zoo.State.getPublicState().getPlayerLevelExp().setCurrentLevel(level).setCurrentExp(had);
        var heard = Zoo.Heard("Player.gainExperience", "amount", () => zoo.Accepts(new Player(zoo.Data, zoo.State).gainExperience(gained)));
        Assert.Equal((newLevel, has), (progress.getCurrentLevel(), progress.getCurrentExp()));
        Assert.Equal(Enumerable.Range(level + 1, newLevel - level), progress.getLevelUpRewards().getLevelUpsToCollect());
        Assert.Equal([gained], heard);
    }

    [Theory, InlineData(0, 0), InlineData(10, 5), InlineData(12, 5)]
    public void Outside_the_levels_the_nearest_one_counts(int level, int tenths)
    {
        zoo.State.getPublicState().getPlayerLevelExp().setCurrentLevel(level).setCurrentExp(level == 0 ? 0 : 55);
        Assert.Equal(tenths, new Player(zoo.Data, zoo.State).getExpGroup());
    }

    [Theory, InlineData(int.MaxValue - 10, 9, int.MaxValue - 1), InlineData(int.MaxValue - 10, 11, int.MaxValue),
        InlineData(int.MaxValue, int.MaxValue, int.MaxValue)]
    public void A_purse_fills_up_and_never_runs_over(int held, int credit, int has)
    {
        zoo[CurrencyType.COINS] = held;
        zoo.Accepts(new Balance(zoo.Data, zoo.State).addAmount(CurrencyType.COINS, credit));
        Assert.Equal(has, zoo[CurrencyType.COINS]);
    }

    [Fact]
    public void A_purse_pays_prices_together_or_not_at_all()
    {
        var balance = new Balance(zoo.Data, zoo.State);
        Assert.True(balance.enough([Zoo.Coins(1000), Zoo.Cash(50)]));
        Assert.False(balance.enough([Zoo.Coins(600), Zoo.Coins(600)]));
        zoo.Accepts(balance.minusAmount(Zoo.Coins(1000)));
        Assert.Equal(0, zoo[CurrencyType.COINS]);
    }
}
