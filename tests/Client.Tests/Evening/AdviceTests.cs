namespace Client.Tests.Evening;

/// <summary>Where the game leads a player who lacks visitors or money, and that something can be done there.</summary>
public class AdviceTests : GameplayTest
{
    protected override string StartingZoo => "level8";

    /// <summary>The habitats and the community buildings that the player could build now.</summary>
    static IEnumerable<BuildOffer> AvailableAttractions =>
        ((PlayerValueType[])[PlayerValueType.BuildsBuildings, PlayerValueType.Builds_Zoo_Animals]).SelectMany(BuildOffer.GetAll)
            .Where(offer => offer.IsAvailable);

    static int LastLevel => AppModel.GameData.getPlayerLevelExp().getRequiredExpLevel().Count;

    static IEnumerable<HabitatGridElement> Habitats => BuildingsController.I.GetBuildings<HabitatGridElement>();

    /// <summary>
    /// What the player lacks (visitors for null), what has happened since the last row, and where the green button then leads.
    /// </summary>
    static readonly (string Situation, PlayerValueType? Currency, Action Prepare, string Destination)[] table =
    [
        ("something can be built",       null,                           () => SetLevel(9),          "can be built"),
        ("tasks are open",               PlayerValueType.CurrenciesCash, () => { },                  "Quests"),
        ("an order is ready",            PlayerValueType.CurrenciesCoin, MakeOrderReady,             "Order_Center"),
        ("a finished task pays coins",   PlayerValueType.CurrenciesCoin, () => SetGoods("wheat"),    "Quests"),
        ("goods are in the barn",        PlayerValueType.CurrenciesCoin, CompleteTasks,              "Barn"),
        ("only animal cards are there",  PlayerValueType.CurrenciesCoin, () => SetGoods("card_fox"), "decoration"),
        ("an animal pays for its care",  PlayerValueType.CurrenciesCash, () => AskForCare("cash"),   "animal that pays"),
        ("all open tasks pay coins",     PlayerValueType.CurrenciesCash, CompleteCashTasks,          "animal that pays"),
        ("no animal pays for its care",  PlayerValueType.CurrenciesCash, () => AskForCare("coins"),  "Lvl_Info"),
        ("everything is built",          null,                           BuildAll,                   "animal is missing"),
        ("cards for an animal are there", null,                          GiveAllCards,               "animal can come"),
        ("no level is left",             PlayerValueType.CurrenciesCash, () => SetLevel(LastLevel),   "Merge_Menu"),
    ];

    [Fact]
    public void Advice_leads_to_where_something_can_be_done()
    {
        CollectPendingRewards();
        Assert.Equal(string.Join('\n', table.Select(row => $"{row.Situation}: {row.Destination}")), string.Join('\n', table.Select(row =>
        {
            StatesController.I.EnableDefaultState();
            FabricUIController.CloseAll();
            row.Prepare();
            if (row.Currency is { } currency) NoMoney.Open(currency);
            else FabricUIController.LoadUI(GameScenes.Visitors_Info);
            Hand.Wait(1);
            FabricUIController.TopScreen!.Confirm();
            Hand.Wait(2);
            return $"{row.Situation}: {DescribeView()}";
        })));
    }

    /// <summary>What the player sees after following the advice.</summary>
    static string DescribeView()
    {
        if (StatesController.I.state is DecorationsSelectedState) return "decoration";
        if (Habitats.FirstOrDefault(habitat => habitat.IsInCloseUp) is { } habitat)
            return habitat.Animals.OfType<ZooAnimal>().Any(animal => animal.OffersBanknotes) ? "animal that pays"
                : habitat.NextAnimal != null ? "animal can come"
                : habitat.MissingAnimal != null ? "animal is missing" : "full habitat";
        if (FabricUIController.TopScreen is not { } screen) return "zoo";
        if (screen.Scene != GameScenes.Build_Menu) return $"{screen.Scene}";
        return AvailableAttractions.Any(offer => WidgetKey.Find($"card {offer.Building.getId()}") is { } card && Finger.IsReachable(card))
            ? "can be built" : "locked";
    }

    static void SetLevel(int level) => PublicSave.getPlayerLevelExp().setCurrentLevel(level);

    /// <summary>Adds everything to the save that the player could build now.</summary>
    static void BuildAll()
    {
        while (AvailableAttractions.FirstOrDefault() is { } offer)
            PublicSave.addElementToBuildings(new BuildObjectPlayerState().setDataId(offer.Building.getId()));
    }

    static void SetGoods(string item)
    {
        PrivateSave.setGameItems([]);
        GameRules.Barn.skipSpacePut(item, 1);
    }

    static void GiveAllCards()
    {
        foreach (var card in AppModel.GameData.getItems().OfType<AnimalCardGameData>()) GameRules.Barn.skipSpacePut(card.getId(), 1000);
    }

    static void MakeOrderReady()
    {
        foreach (var item in PublicSave.getFarmOrders()[0]!.getRequiredItems())
            GameRules.Barn.skipSpacePut(item.getId(), item.getAmount());
    }

    /// <summary>Marks all tasks as done, and their rewards as collected.</summary>
    static void CompleteTasks() => PrivateSave.setMainQuests(
        [.. AppModel.GameData.getMainQuests().Select(quest => new MainQuestPlayerState().setId(quest.getId()))]);

    /// <summary>Leaves only tasks that pay no banknotes.</summary>
    static void CompleteCashTasks() => PrivateSave.getMainQuests().RemoveAll(done => AppModel.GameData.getOneOfMainQuests(done.getId())!
        .getCurrencyRewards().TrueForAll(reward => reward.getCurrencyId() != CurrencyType.CASH));

    /// <summary>Lets the animals ask for care with this reward. Those that never give it ask for nothing.</summary>
    static void AskForCare(string reward)
    {
        foreach (var item in AppModel.GameData.getItems().OfType<CareItemGameData>()) GameRules.Barn.skipSpacePut(item.getId(), 1);
        foreach (var animal in PublicSave.getZooAnimals())
        {
            var requests = AppModel.GameData.getAnimalCare()
                .getOneOfRequestQueues(((ZooAnimalGameData)AppModel.GameData.getOneOfAnimals(animal.getDataId())!).getCareQueue())!
                .getQueueItems();
            var index = requests.FindIndex(request => request.getReward() == reward);
            animal.setCareQueuePos(Math.Max(0, index)).setCareTimer(AppModel.GetTimestamp()).setCareWaitTime(index < 0 ? 1_000_000 : 0);
        }
    }
}
