/*
 * Tests the animals of a farm: buying them, feeding them, collecting their product, and finishing
 * it early for cash. The timer of an animal carries the state between these steps: 0 means hungry,
 * any other value is the time of feeding, from which the product needs MilkingTime. The
 * constructor prepares a farm with one hungry cow and enough wheat for one meal. Refusals are
 * listed in a table and must leave a code and a message; the other tests follow the successful
 * path.
 */
namespace Rules.Tests;

public class AnimalFarmTests
{
    /// <summary>
    /// In milliseconds. It has to equal the time that the data of the test zoo sets for milk, or
    /// the cases 1 ms around it lose their meaning.
    /// </summary>
    const long MilkingTime = 600_000;

    readonly TestZoo zoo = new();
    readonly AnimalFarmPlayerState farm;
    readonly FarmAnimalPlayerState cow = new FarmAnimalPlayerState().setId(0).setDataId("cow");

    public AnimalFarmTests()
    {
        farm = zoo.AddBuilding(new AnimalFarmPlayerState(), "cow_farm").setAnimals([0]);
        zoo.State.getPublicState().addElementToFarmAnimals(cow);
        // The cow already has id 0, so the next animal must get 1.
        zoo.State.getPrivateState().getIdGenerator().setAnimalUniqueId(1);
        zoo["wheat"] = 3;
    }

    AnimalFarm Rules => new(zoo.Data, zoo.State);

    /// <summary>
    /// Rows with two faults fix the order of the checks: a busy cow with 2 wheat is refused for the
    /// feed, not for the timer. The speed-up with 3 cash fixes which price counts: 60,000 ms are
    /// worth 3, but the price shown, 4, is near enough to be accepted and is the one that must be
    /// paid.
    /// </summary>
    public static TheoryData<string, Action<AnimalFarmTests>, Func<AnimalFarm, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "unknown farm", t => { }, f => f.buyFarmAnimal(2), WRONG_PLAYERSTATE, "no such farm animal exist" },
        { "farm is full", t => t.farm.setAnimals([0, 1, 2, 3]), f => f.buyFarmAnimal(1), MAX_FARM_ANIMALS,
            "you exceeded maximum amount of animals at farm" },
        { "too few coins", t => t.zoo[CurrencyType.COINS] = 19, f => f.buyFarmAnimal(1), LOW_COINS, "Not enough coins to buy this item" },
        { "feeding an unknown animal", t => { }, f => f.feedFarmAnimals(1), WRONG_PLAYERSTATE, "no such farm animal exist" },
        { "no feed for a busy animal", t => { t.zoo["wheat"] = 2; t.cow.setTimer(1); }, f => f.feedFarmAnimals(0), NO_FEED,
            "no feed for animal" },
        { "feeding a busy animal", t => t.cow.setTimer(1), f => f.feedFarmAnimals(0), WRONG_TIMER,
            "the item is not yet ready. wait some time" },
        { "collecting from an unknown animal", t => { }, f => f.finishFeedFarmAnimals(1), WRONG_PLAYERSTATE, "no such farm animal exist" },
        { "collecting from a hungry animal", t => { }, f => f.finishFeedFarmAnimals(0), WRONG_TIMER,
            "the item is not yet ready. wait some time" },
        { "collecting 1 ms too early", t => t.SetFeedTime(MilkingTime - 1), f => f.finishFeedFarmAnimals(0), WRONG_TIMER,
            "the item is not yet ready. wait some time" },
        { "collecting into a full barn", t => { t.SetFeedTime(MilkingTime); t.zoo["wheat"] = 50; },
            f => f.finishFeedFarmAnimals(0), NO_PLACE_IN_BARN, "there is no spare place in barn" },
        { "speeding up an unknown animal", t => { }, f => f.speedUpFeedFarmAnimals(1, 0), WRONG_PLAYERSTATE, "no such farm animal exist" },
        { "speeding up a hungry animal", t => { }, f => f.speedUpFeedFarmAnimals(0, 0), WRONG_TIMER,
            "timer should not be completed to perform speedup" },
        { "speeding up a finished product", t => t.SetFeedTime(MilkingTime + 1), f => f.speedUpFeedFarmAnimals(0, 0), WRONG_TIMER,
            "timer should not be completed to perform speedup" },
        { "speeding up at an outdated price", t => t.SetFeedTime(MilkingTime - 60_000),
            f => f.speedUpFeedFarmAnimals(0, 1), WRONG_SPEEDUP_PRICE, "wrong expected_price provided. got 1. need 3" },
        { "speeding up with too little cash for the price shown",
            t => { t.SetFeedTime(MilkingTime - 60_000); t.zoo[CurrencyType.CASH] = 3; },
            f => f.speedUpFeedFarmAnimals(0, 4), LOW_COINS, "not enough coins to speedup process" },
        { "completing the tutorial twice", t => t.Rules.completeFarmTutorial(), f => f.completeFarmTutorial(),
            SOW_TUTORIAL_ALREADY_COMPLETED, "Sow tutorial is already completed" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<AnimalFarmTests> arrange, Func<AnimalFarm, SessionHandlerResult> command, int code, string message)
    {
        // Must come before the command, because some rows replace the animals or run a command of
        // their own first.
        arrange(this);
        zoo.AssertRefuses(_ => command(Rules), code, message);
    }

    [Fact]
    public void Each_further_animal_of_a_farm_costs_more()
    {
        // The price depends on the animals already there: the second costs 20 and the third 30.
        // The events are collected to compare the reported animals with the stored ones.
        var reportedAnimals = TestZoo.CollectEvents("AnimalFarm.buyFarmAnimal", "newFarmAnimal", () =>
        {
            zoo.AssertSucceeds(Rules.buyFarmAnimal(1));
            zoo.AssertSucceeds(Rules.buyFarmAnimal(1));
        });
        Assert.Equal(1000 - 20 - 30, zoo[CurrencyType.COINS]);
        Assert.Equal([0, 1, 2], farm.getAnimals());
        Assert.Equal([cow, .. reportedAnimals], zoo.State.getPublicState().getFarmAnimals());
    }

    [Fact]
    public void A_fed_animal_gives_its_product_once()
    {
        zoo.AssertSucceeds(Rules.feedFarmAnimals(0));
        Assert.Equal((0, TestZoo.Now), (zoo["wheat"], cow.getTimer()));

        // Moves the clock instead of the feeding time, so the timer set by the feeding itself is
        // tested. Exactly MilkingTime is enough.
        SessionTools.setTimestampBase(TestZoo.Now + MilkingTime);
        zoo.AssertSucceeds(Rules.finishFeedFarmAnimals(0));
        // Collecting sets the timer back to 0, which makes the cow hungry and a second collection
        // impossible. The time of the product also counts in full as work for animal care.
        Assert.Equal((1, 0, MilkingTime, 3), (zoo["milk"], cow.getTimer(),
            zoo.State.getPrivateState().getAnimalCare().getCurrentCraftTime(),
            zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp()));
    }

    /// <summary>
    /// The computed price for 60,000 ms is 3, yet 2 is accepted and 2 is what is paid, 50 - 2 = 48.
    /// A product that is ready at this very moment can still be sped up, for nothing.
    /// </summary>
    [Theory]
    [InlineData(60_000, 2, 48)]
    [InlineData(0, 0, 50)]
    public void A_product_can_be_finished_for_cash(long missingTime, int price, int cash)
    {
        SetFeedTime(MilkingTime - missingTime);
        zoo.AssertSucceeds(Rules.speedUpFeedFarmAnimals(0, price));
        // The feeding time moves to 1 ms before the latest possible one, so the product is ready
        // and a further speed-up is refused.
        Assert.Equal((cash, TestZoo.Now - MilkingTime - 1), (zoo[CurrencyType.CASH], cow.getTimer()));
    }

    /// <summary>Lets the cow have been fed some time ago. Its milk takes <see cref="MilkingTime"/>.</summary>
    void SetFeedTime(long millisecondsAgo) => cow.setTimer(TestZoo.Now - millisecondsAgo);
}
