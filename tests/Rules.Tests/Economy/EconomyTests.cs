namespace Rules.Tests;

public class EconomyTests
{
    readonly TestZoo zoo = new();

    public static TheoryData<string, Func<TestZoo, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "adding an unknown currency", z => new Balance(z.Data, z.State).addAmount(9, 1), WRONG_GAMEDATA, "such currency not exists" },
        { "adding a negative amount", z => new Balance(z.Data, z.State).addAmount(0, -1), WRONG_INPUT,
            "amount to add should be positive integer" },
        { "taking one coin too many", z => new Balance(z.Data, z.State).minusAmount(0, 1001), LOW_COINS,
            "amount to minus is more than actual balance value" },
        { "taking a currency that the save lacks",
            z => { z.State.getPrivateState().removeElementFromCurrencies(3); return new Balance(z.Data, z.State).minusAmount(3, 0); },
            WRONG_PLAYERSTATE, "player satte doesn't contain such currency info" },
        { "gaining negative experience", z => new Player(z.Data, z.State).gainExperience(-1), WRONG_INPUT,
            "Amount of experience point should be positive number" },
        { "reward of a level that is not reached", z => new Player(z.Data, z.State).collectLevelUpReward(6), LEVEL_UP_DID_NOT_HAPPEN,
            "Such level up did not happen 6" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Func<TestZoo, SessionHandlerResult> command, int code, string message)
    {
        if (code == WRONG_PLAYERSTATE)
            Assert.Equal(code, command(zoo).getErrorCode());
        else
            zoo.AssertRefuses(command, code, message);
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
        var price = new Player(zoo.Data, zoo.State).getSpeedupCost(TestZoo.Now + (long)(seconds * 1000));
        Assert.Equal((cash, CurrencyType.CASH), (price.getAmount(), price.getCurrencyId()));
    }

    [Theory]
    [InlineData(5, 0, 99, 5, 99)]
    [InlineData(5, 0, 100, 6, 0)]
    [InlineData(5, 50, 260, 8, 10)]
    [InlineData(10, 95, 100, 10, 100)]
    [InlineData(12, 0, 70, 12, 70)]
    public void Experience_carries_over_to_the_next_levels_and_stops_at_the_last(int level, int oldExperience, int gainedExperience,
        int newLevel, int newAmount)
    {
        var progress = zoo.State.getPublicState().getPlayerLevelExp().setCurrentLevel(level).setCurrentExp(oldExperience);
        var reported = TestZoo.CollectEvents("Player.gainExperience", "amount", () =>
            zoo.AssertSucceeds(new Player(zoo.Data, zoo.State).gainExperience(gainedExperience)));
        Assert.Equal((newLevel, newAmount), (progress.getCurrentLevel(), progress.getCurrentExp()));
        Assert.Equal(Enumerable.Range(level + 1, newLevel - level), progress.getLevelUpRewards().getLevelUpsToCollect());
        Assert.Equal([gainedExperience], reported);
    }

    [Theory, InlineData(0, 0), InlineData(10, 5), InlineData(12, 5)]
    public void Levels_outside_the_game_data_use_the_nearest_entry(int level, int tenths)
    {
        zoo.State.getPublicState().getPlayerLevelExp().setCurrentLevel(level).setCurrentExp(level == 0 ? 0 : 55);
        Assert.Equal(tenths, new Player(zoo.Data, zoo.State).getExpGroup());
    }

    [Theory, InlineData(int.MaxValue - 10, 9, int.MaxValue - 1), InlineData(int.MaxValue - 10, 11, int.MaxValue),
        InlineData(int.MaxValue, int.MaxValue, int.MaxValue)]
    public void A_balance_stops_at_the_largest_amount(int oldAmount, int addedAmount, int newAmount)
    {
        zoo[CurrencyType.COINS] = oldAmount;
        zoo.AssertSucceeds(new Balance(zoo.Data, zoo.State).addAmount(CurrencyType.COINS, addedAmount));
        Assert.Equal(newAmount, zoo[CurrencyType.COINS]);
    }

    [Fact]
    public void Several_prices_must_be_affordable_together()
    {
        var balance = new Balance(zoo.Data, zoo.State);
        Assert.True(balance.enough([TestZoo.Coins(1000), TestZoo.Cash(50)]));
        Assert.False(balance.enough([TestZoo.Coins(600), TestZoo.Coins(600)]));
        zoo.AssertSucceeds(balance.minusAmount(TestZoo.Coins(1000)));
        Assert.Equal(0, zoo[CurrencyType.COINS]);
    }
}
