namespace Rules.Tests;

public class HabitatTests
{
    readonly TestZoo zoo = new();
    readonly HabitatPlayerState habitat;

    public HabitatTests()
    {
        habitat = zoo.AddBuilding(new HabitatPlayerState(), "lion_rock");
        zoo.Data.getAnimalCare().setRequestQueues(
            [new CareRequestQueueGameData().setId("hungry").setQueueItems([new CareRequestQueueItemGameData().setTimer(60_000)])]);
        zoo["card_lion"] = 7;
    }

    public static TheoryData<string, Action<HabitatTests>, int, string> Refusals => new()
    {
        { "unknown habitat", t => t.habitat.setId(2), WRONG_PLAYERSTATE, "No such object exist" },
        { "habitat without game data", t => t.habitat.setDataId("moon"), WRONG_GAMEDATA, "No such object exist in game data" },
        { "full habitat", t => t.habitat.setAnimals([1, 2, 3]), NO_SUCH_ZOO_ANIMAL, "No more place here" },
        { "animal without game data", t => t.zoo.Data.getAnimals().Clear(), WRONG_GAMEDATA, "Wrong data, this animal isn't exist" },
        { "one card too few", t => t.zoo["card_lion"] = 4, NOT_ENOUGH_ITEMS_IN_BARN, "Not enough animal cards to buy zoo animal" },
        { "level too low", t => ((ZooAnimalGameData)t.zoo.Data.getOneOfAnimals("lion")!).setRequiredLevel(6), ANIMAL_LOW_EXP,
            "You need to be higher level to get this animal" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<HabitatTests> arrange, int code, string message)
    {
        arrange(this);
        zoo.AssertRefuses(z => new Habitat(z.Data, z.State).buyZooAnimal(1), code, message);
    }

    /// <summary>The player has exactly enough cards, or more.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(7, 2)]
    public void The_next_animal_costs_its_cards_and_waits_for_its_first_request(int cards, int remainingCards)
    {
        zoo["card_lion"] = cards;
        habitat.setAnimals([3, 5]);
        zoo.State.getPrivateState().getIdGenerator().setAnimalUniqueId(9);
        var bought = new BuyItemInfoPlayerState().setId("card_lion").setAmount(3);
        zoo.State.getPrivateState().getAnalyticsStatistics().addElementToBoughtForAnimal(bought);

        var reported = TestZoo.CollectEvents("getAnimal", "bought_card_amount", () =>
            zoo.AssertSucceeds(new Habitat(zoo.Data, zoo.State).buyZooAnimal(1)));

        Assert.Equal([3, 5, 9], habitat.getAnimals());
        var lion = Assert.Single(zoo.State.getPublicState().getZooAnimals());
        Assert.Equal((9, "lion", TestZoo.Now, 60_000), (lion.getId(), lion.getDataId(), lion.getCareTimer(), lion.getCareWaitTime()));
        Assert.Equal((remainingCards, 0, 10),
            (zoo["card_lion"], bought.getAmount(), zoo.State.getPublicState().getPlayerLevelExp().getCurrentExp()));
        Assert.Equal([3], reported);
    }
}
