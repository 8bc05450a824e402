namespace Fixtures;

static partial class GrownConfiguration
{
    public static readonly string[] CareItems = ["food", "water", "medicine", "clean"];

    /// <summary>
    /// The habitat, the card and the four animals of each species. All three tables of ids have the species in the same order.
    /// </summary>
    public static readonly (string Habitat, string Card, string[] Animals)[] Species =
    [
        .. BuildingIds("habitat_").Zip(ItemIds("card_"),
            AnimalsGameDataUtils.Table.Items.Select(a => a.dataId).SkipWhile(id => id != "lion1").Chunk(4)),
    ];

    static List<AnimalGameData> Animals() =>
    [
        .. Species.SelectMany((species, s) => species.Animals.Select((id, n) => new ZooAnimalGameData()
            .setId(id).setExpBonus(10 * (s + 1)).setCareQueue("zoo").setRequiredCards(Need(species.Card, 3 + 2 * n))
            .setRequiredLevel(HabitatLevel(s)).setVisitors(7 + s + n))),
        .. Farms.SelectMany(farm => Many(farm.Tiers, tier => new FarmAnimalGameData()
            .setId($"{farm.Breed}{tier + 1}").setCraftedItem(farm.Product)
            .setPriceRequirements(Many(4, n => Price(100 * n * (tier + 1)))))),
    ];

    static AnimalCareGameData AnimalCare() => new AnimalCareGameData()
        .setCoinsMaxInventory(100)
        .setCraftRewardsQueue([.. CareItems.Select(id => new CareCraftRewardGameData().setItem(id).setAmount(1))])
        .setLevelCraftTimer(EachLevel(level => new CareLevelCraftTimerGameData().setTime(level * 10 * Minute)))
        .setLevelTimerMultiplier(EachLevel(level => new CareLevelTimerMultiplierGameData().setMultiplier(1 + level / 100f)))
        .setRequestQueues([new CareRequestQueueGameData().setId("zoo").setQueueItems(
            [Request("food", "coins", 50), Request("water", "cash", 1), Request("medicine", "clean", 2), Request("clean", "eggs", 2)])]);

    /// <summary>An animal asks for a care item every two hours, and gives this reward for it.</summary>
    static CareRequestQueueItemGameData Request(string care, string reward, int amount) => new CareRequestQueueItemGameData()
        .setCareId(care).setReward(reward).setRewardAmount(amount).setTimer(2 * Hour);

    static RescueCenterGameData RescueCenter() => Building(new RescueCenterGameData(), "rescue_center", 5, 4)
        .setAd(EachLevel(level => new RescueCenterAdGameData().setLevel(level).setMaxPerDay(5).setSkipTime(1800)))
        .setHelicopters(Many(3, n => new RescueHelicopterGameData().setPrice(Price(500 * n, Cash)).setRequiredLevel(4 + 10 * n)));
}
