using com.bcv.qx.shared_session.analytics;
using Records;

namespace Rules.Tests.Played;

/// <summary>A new player in the game with its real game data. Every action must succeed.</summary>
sealed partial class SimulatedPlayer
{
    const int PavementId = 1;

    readonly AllGameData data = LoadPackaged<AllGameData>("gameData");
    readonly AllPlayerState save = new();
    long now = TestZoo.Now;

    public SimulatedPlayer()
    {
        SessionTools.setTimestampBase(now);
        PublicState.getPlayerLevelExp().setCurrentLevel(1);
        PrivateState.setCurrencies(PackagedSave.getPrivateState().getCurrencies());
    }

    /// <summary>The save with which the game is delivered. It has the first orders and a helicopter to load.</summary>
    AllPlayerState PackagedSave { get; } = LoadPackaged<AllPlayerState>("playerState");

    PublicStatePlayerState PublicState => save.getPublicState();
    PrivateStatePlayerState PrivateState => save.getPrivateState();
    PlayerLevelExpPlayerState LevelProgress => PublicState.getPlayerLevelExp();

    /// <summary>Starts to record the levels that analytics reports name, until the result is disposed.</summary>
    public LevelReports CreateReports() => new(data);

    public int Level => LevelProgress.getCurrentLevel();

    /// <summary>All amounts that the player owns, with the names that events use for them.</summary>
    public IEnumerable<KeyValuePair<string, int>> GetAmounts() =>
        PrivateState.getCurrencies().Select(c => KeyValuePair.Create($"currency_{c.getId()}", c.getAmount()))
            .Concat(PrivateState.getGameItems().Select(i => KeyValuePair.Create(i.getId(), i.getAmount())))
            .Append(
                new(Player.PARAM_AMOUNT,
                    data.getPlayerLevelExp().getRequiredExpLevel().Take(Level - 1).Sum() + LevelProgress.getCurrentExp()))
            .Where(b => b.Value != 0);

    /// <summary>Moves the clock of the rules forward.</summary>
    public void Wait(TimeSpan time) => SessionTools.setTimestampBase(now += (long)time.TotalMilliseconds);

    public void SetZooName(string zoo) => AssertSucceeds(new Profile(data, save).setZooName(zoo));

    /// <summary>Builds a road along a column of cells. Both ends are included.</summary>
    public void BuildRoad(int x, int from, int to)
    {
        for (var y = from; y <= to; y++)
            AssertSucceeds(new Road(data, save).buildRoad(PavementId, x, y));
    }

    /// <summary>Buys a building, waits until it is constructed, and finishes it.</summary>
    public void Build(string kind, int x, int y)
    {
        AssertSucceeds(new Buildings(data, save).buyBuilding(kind, x, y, 0));
        var building = PublicState.getBuildings()[^1];
        if (building.getTimer() == 0)
            return;
        Wait(TimeSpan.FromMilliseconds(data.getOneOfBuildings(kind)!.getBuildTime()));
        AssertSucceeds(new Buildings(data, save).finishBuilding(building.getId()));
    }

    /// <summary>Unlocks a plot, waits until it is cleared, and opens it.</summary>
    public void ClearPlot(string plot)
    {
        AssertSucceeds(new Expansion(data, save).unlock(plot));
        Wait(TimeSpan.FromHours(1));
        AssertSucceeds(new Expansion(data, save).finish(PublicState.getExpansions()[^1].getId()));
    }

    /// <summary>Sows this crop on all fields, waits until it has grown, and harvests it.</summary>
    public void GrowOnAllFields(string cropId)
    {
        var fields = PublicState.getBuildings().FindAll(b => b is FieldPlayerState);
        fields.ForEach(f => AssertSucceeds(new Field(data, save).sowField(f.getId(), cropId)));
        WaitForItem(cropId);
        fields.ForEach(f => AssertSucceeds(new Field(data, save).harvestField(f.getId())));
    }

    /// <summary>Orders a good in a building, waits until it is finished, and collects it.</summary>
    public void Produce(string good, string at)
    {
        var building = PublicState.getBuildings().Find(b => b.getDataId() == at)!.getId();
        AssertSucceeds(new Production(data, save).wantProduction(building, good));
        WaitForItem(good);
        AssertSucceeds(new Production(data, save).finishProduction(building, 0));
    }

    /// <summary>Feeds all farm animals, waits an hour, and collects their products.</summary>
    public void FeedFarmAnimals()
    {
        var animals = PublicState.getFarmAnimals();
        animals.ForEach(a => AssertSucceeds(new AnimalFarm(data, save).feedFarmAnimals(a.getId())));
        Wait(TimeSpan.FromHours(1));
        animals.ForEach(a => AssertSucceeds(new AnimalFarm(data, save).finishFeedFarmAnimals(a.getId())));
    }

    /// <summary>Buys the next animal of its habitat.</summary>
    public void BuyAnimal(string animal) =>
        AssertSucceeds(new Habitat(data, save).buyZooAnimal(new Habitat(data, save).getHabitatForAnimalType(animal)!.getId()));

    /// <summary>Fulfills the current request of every zoo animal.</summary>
    public void CareForAnimals() =>
        PublicState.getZooAnimals().ForEach(a => AssertSucceeds(new AnimalCare(data, save).animalCare(a.getId())));

    /// <summary>Fills the empty slots with the orders of the packaged save.</summary>
    public void SetUpOrders() =>
        AssertSucceeds(new FarmOrder(data,
            save).setupNewOrders([.. PackagedSave.getPublicState().getFarmOrders().OfType<FarmOrderPlayerState>()]));
    public void RemoveOrder(int slot) => AssertSucceeds(new FarmOrder(data, save).removeOrder(slot));
    public void SendOrder(int slot) => AssertSucceeds(new FarmOrder(data, save).sendOrder(slot));

    /// <summary>Buys the first helicopter line, fills all boxes, waits for the return, and collects the cards.</summary>
    public void CompleteRescueFlight(string card, int cards)
    {
        var center = new RescueCenter(data, save);
        AssertSucceeds(center.buyHelicopter());
        var helicopter = PackagedSave.getPublicState().getRescueCenter().getHelicopters()[0]!;
        center.setupHelicopter(0, helicopter);
        for (var box = 0; box < helicopter.getRequireItems().Count; box++)
            AssertSucceeds(center.putItemToBox(0, box));
        Wait(TimeSpan.FromMilliseconds(helicopter.getTimeToWait()));
        AssertSucceeds(new RescueCenter(data, save).getRewardsCheck(0));
        AssertSucceeds(new RescueCenter(data, save)
            .getRewardsAction(0, [new RescueItemRewardPlayerState().setGameItemDataId(card).setAmount(cards)]));
    }

    public void CompleteQuests(params string[] quests) =>
        Array.ForEach(quests, q => AssertSucceeds(new Quests(data, save).completeMainQuest(q)));

    public void CollectRankReward(int rank) => AssertSucceeds(new Milestone(data, save).collectMilestoneReward(rank));

    public void UpgradeBarn() => AssertSucceeds(new Barn(data, save).upgradeBarn());

    public void CollectLevelUpRewards()
    {
        foreach (var level in LevelProgress.getLevelUpRewards().getLevelUpsToCollect().ToList())
            AssertSucceeds(new Player(data, save).collectLevelUpReward(level));
    }

    public void Sell(string item, int amount) => AssertSucceeds(new Barn(data, save).sell(item, amount));

    /// <summary>Accepts an entertainer's deal, and cancels the next one.</summary>
    public void AcceptAndCancelDeals(int coins, string reward, int amount)
    {
        var deal = new AnimatorDealPlayerState().setType(Animator.LOCAL).setPrice(new CurrencyPlayerState().setAmount(coins));
        AssertSucceeds(new Animator(data, save).setNewLocalDeal(deal));
        AssertSucceeds(new Animator(data, save).acceptLocalDealCheck());
        AssertSucceeds(new Animator(data,
            save).acceptLocalDealAction(new AnimatorSpecificRewardPlayerState().setId(reward).setAmount(amount)));
        AssertSucceeds(new Animator(data, save).setNewLocalDeal(deal));
        AnalyticTools.TrackCancelAnimator(data, save, Animator.LOCAL);
        AssertSucceeds(new Animator(data, save).cancelLocalAnimator());
    }

    public void BuyInAppStore(string product) => AssertSucceeds(new Purchase(data, save).purchase(product, "receipt"));

    public void Buy(string item, int amount) => AssertSucceeds(new Barn(data, save).buyItem(item, amount));

    public void WaitADayAndCollectBonus()
    {
        Wait(TimeSpan.FromDays(1));
        AssertSucceeds(new DailyBonus(data, save).collectDailyBonus());
    }

    static void AssertSucceeds(SessionHandlerResult result) => Assert.True(result.getState(), result.getErrorMessage());

    /// <summary>Waits as long as it takes to grow or make an item.</summary>
    void WaitForItem(string item) => Wait(TimeSpan.FromMilliseconds(data.getOneOfItems(item) switch
    {
        BasicGoodGameData crop => crop.getCraftingTime(),
        FinishedGoodGameData good => good.getCraftingTime(),
        _ => 0,
    }));

    /// <summary>Reads a file that is delivered with the game.</summary>
    static T LoadPackaged<T>(string name) where T : class, IRecord =>
        JsonUtils.DeserializeJson<T>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "data", "Session", name + ".json")));
}
