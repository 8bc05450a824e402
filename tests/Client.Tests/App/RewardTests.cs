namespace Client.Tests.App;

/// <summary>What a rule gives becomes icons, one after another, and counters move when they arrive.</summary>
public class RewardTests : ClientTest
{
    readonly List<string> told = [];

    public RewardTests()
    {
        On<CollectCoinsEventMessage>(message => Fly($"{message.amount} coins", message));
        On<CollectItemEventMessage>(message => Fly($"{message.amount} {message.itemId}", message));
        On<AmountValueChangeEventMessage>(message => told.Add($"{message.valueType} {message.change}"));
    }

    [Fact]
    public void Icons_follow_one_another()
    {
        var (data, state) = (AppModel.GameData, AppModel.mainPlayerState);
        var given = ParticlesUtils.Particle(Vector3.One, () =>
        {
            new Balance(data, state).addAmount(0, 25);
            new Balance(data, state).addAmount(0, 7);
            new Balance(data, state).minusAmount(1, 2);
            return new Barn(data, state).put(new GameItemPlayerState().setId("wheat").setAmount(3));
        }, ParticlesUtils.CollectCoinsUI, ParticlesUtils.CollectItemUI, ParticlesUtils.CollectCashUI, ParticlesUtils.SpentCurrency);
        Assert.True(given.getState());
        Assert.Equal(["25 coins", "CurrenciesCoin 25", "CurrenciesCash -2"], told);
        Wait(0.5);
        Assert.Equal(["3 wheat", "BarnItemAmount 3"], told[3..]);

        new Balance(data, state).addAmount(0, 25);
        Wait(2);
        Assert.Equal(5, told.Count);
    }

    void Fly(string what, GainParticleEventMessage message)
    {
        told.Add(what);
        message.onComplete!();
    }
}
