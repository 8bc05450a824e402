using com.bcv.qx.shared_session.analytics;
using Records;

namespace Rules.Tests.Played;

/// <summary>A new player in the game as it is shipped. Whatever he does has to be allowed.</summary>
sealed partial class Keeper
{
    const int Pavement = 1;

    readonly AllGameData data = Packaged<AllGameData>("gameData");
    readonly AllPlayerState save = new();
    long now = Zoo.Now;

    public Keeper()
    {
        SessionTools.setTimestampBase(now);
        Ground.getPlayerLevelExp().setCurrentLevel(1);
        Own.setCurrencies(FirstVisit.getPrivateState().getCurrencies());
    }

    /// <summary>The zoo after the game's own introduction, with the first orders and a helicopter that waits for its load.</summary>
    AllPlayerState FirstVisit { get; } = Packaged<AllPlayerState>("playerState");

    PublicStatePlayerState Ground => save.getPublicState();
    PrivateStatePlayerState Own => save.getPrivateState();
    PlayerLevelExpPlayerState Progress => Ground.getPlayerLevelExp();

    public Reports Reports() => new(data);

    public int Level => Progress.getCurrentLevel();

    /// <summary>All balances, under the names by which events tell of them.</summary>
    public IEnumerable<KeyValuePair<string, int>> Belongings() =>
        Own.getCurrencies().Select(c => KeyValuePair.Create($"currency_{c.getId()}", c.getAmount()))
            .Concat(Own.getGameItems().Select(i => KeyValuePair.Create(i.getId(), i.getAmount())))
            .Append(
                new(Player.PARAM_AMOUNT, data.getPlayerLevelExp().getRequiredExpLevel().Take(Level - 1).Sum() + Progress.getCurrentExp()))
            .Where(b => b.Value != 0);

    public void Waits(TimeSpan time) => SessionTools.setTimestampBase(now += (long)time.TotalMilliseconds);

    public void Names(string zoo) => Does(new Profile(data, save).setZooName(zoo));

    public void Paves(int x, int from, int to)
    {
        for (var y = from; y <= to; y++)
            Does(new Road(data, save).buildRoad(Pavement, x, y));
    }

    /// <summary>Buys a building, waits for the builders and opens it.</summary>
    public void Builds(string kind, int x, int y)
    {
        Does(new Buildings(data, save).buyBuilding(kind, x, y, 0));
        var building = Ground.getBuildings()[^1];
        if (building.getTimer() == 0)
            return;
        Waits(TimeSpan.FromMilliseconds(data.getOneOfBuildings(kind)!.getBuildTime()));
        Does(new Buildings(data, save).finishBuilding(building.getId()));
    }

    /// <summary>Unlocks a plot of wood, and waits until it is cleared.</summary>
    public void Clears(string plot)
    {
        Does(new Expansion(data, save).unlock(plot));
        Waits(TimeSpan.FromHours(1));
        Does(new Expansion(data, save).finish(Ground.getExpansions()[^1].getId()));
    }

    /// <summary>Sows all fields, and harvests them.</summary>
    public void Grows(string crop)
    {
        var fields = Ground.getBuildings().FindAll(b => b is FieldPlayerState);
        fields.ForEach(f => Does(new Field(data, save).sowField(f.getId(), crop)));
        WaitsFor(crop);
        fields.ForEach(f => Does(new Field(data, save).harvestField(f.getId())));
    }

    public void Makes(string good, string at)
    {
        var shop = Ground.getBuildings().Find(b => b.getDataId() == at)!.getId();
        Does(new Production(data, save).wantProduction(shop, good));
        WaitsFor(good);
        Does(new Production(data, save).finishProduction(shop, 0));
    }

    /// <summary>Feeds all farm animals, and collects what they make.</summary>
    public void Feeds()
    {
        var animals = Ground.getFarmAnimals();
        animals.ForEach(a => Does(new AnimalFarm(data, save).feedFarmAnimals(a.getId())));
        Waits(TimeSpan.FromHours(1));
        animals.ForEach(a => Does(new AnimalFarm(data, save).finishFeedFarmAnimals(a.getId())));
    }

    /// <summary>Brings the next animal into its home.</summary>
    public void Welcomes(string animal) =>
        Does(new Habitat(data, save).buyZooAnimal(new Habitat(data, save).getHabitatForAnimalType(animal)!.getId()));

    public void CaresForAnimals() => Ground.getZooAnimals().ForEach(a => Does(new AnimalCare(data, save).animalCare(a.getId())));

    public void HearsOfOrders() =>
        Does(new FarmOrder(data, save).setupNewOrders([.. FirstVisit.getPublicState().getFarmOrders().OfType<FarmOrderPlayerState>()]));
    public void RefusesOrder(int slot) => Does(new FarmOrder(data, save).removeOrder(slot));
    public void SendsOrder(int slot) => Does(new FarmOrder(data, save).sendOrder(slot));

    /// <summary>Loads the first helicopter, and waits until it is back with its cards.</summary>
    public void FliesToTheRescue(string card, int cards)
    {
        var center = new RescueCenter(data, save);
        Does(center.buyHelicopter());
        var helicopter = FirstVisit.getPublicState().getRescueCenter().getHelicopters()[0]!;
        center.setupHelicopter(0, helicopter);
        for (var box = 0; box < helicopter.getRequireItems().Count; box++)
            Does(center.putItemToBox(0, box));
        Waits(TimeSpan.FromMilliseconds(helicopter.getTimeToWait()));
        Does(new RescueCenter(data, save).getRewardsCheck(0));
        Does(new RescueCenter(data, save)
            .getRewardsAction(0, [new RescueItemRewardPlayerState().setGameItemDataId(card).setAmount(cards)]));
    }

    public void Completes(params string[] quests) => Array.ForEach(quests, q => Does(new Quests(data, save).completeMainQuest(q)));

    public void ReachesRank(int rank) => Does(new Milestone(data, save).collectMilestoneReward(rank));

    public void EnlargesTheBarn() => Does(new Barn(data, save).upgradeBarn());

    public void CollectsLevelUps()
    {
        foreach (var level in Progress.getLevelUpRewards().getLevelUpsToCollect().ToList())
            Does(new Player(data, save).collectLevelUpReward(level));
    }

    public void Sells(string item, int amount) => Does(new Barn(data, save).sell(item, amount));

    /// <summary>Takes an animator's first deal, and sends him away with his second.</summary>
    public void DealsWithAnAnimator(int coins, string reward, int amount)
    {
        var deal = new AnimatorDealPlayerState().setType(Animator.LOCAL).setPrice(new CurrencyPlayerState().setAmount(coins));
        Does(new Animator(data, save).setNewLocalDeal(deal));
        Does(new Animator(data, save).acceptLocalDealCheck());
        Does(new Animator(data, save).acceptLocalDealAction(new AnimatorSpecificRewardPlayerState().setId(reward).setAmount(amount)));
        Does(new Animator(data, save).setNewLocalDeal(deal));
        AnalyticTools.TrackCancelAnimator(data, save, Animator.LOCAL);
        Does(new Animator(data, save).cancelLocalAnimator());
    }

    public void BuysInTheStore(string product) => Does(new Purchase(data, save).purchase(product, "receipt"));

    public void Buys(string item, int amount) => Does(new Barn(data, save).buyItem(item, amount));

    public void ComesBackTomorrow()
    {
        Waits(TimeSpan.FromDays(1));
        Does(new DailyBonus(data, save).collectDailyBonus());
    }

    static void Does(SessionHandlerResult result) => Assert.True(result.getState(), result.getErrorMessage());

    void WaitsFor(string item) => Waits(TimeSpan.FromMilliseconds(data.getOneOfItems(item) switch
    {
        BasicGoodGameData crop => crop.getCraftingTime(),
        FinishedGoodGameData good => good.getCraftingTime(),
        _ => 0,
    }));

    static T Packaged<T>(string name) where T : class, IRecord =>
        JsonUtils.DeserializeJson<T>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "data", "Session", name + ".json")));
}
