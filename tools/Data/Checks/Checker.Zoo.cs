using com.bcv.qx.shared_session.handlers;
using com.bcv.qx.shared_session.validator;
using Tools.Data.Generation;
using Tools.Data.Reports;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>Reports a fault at the location if there is no such item.</summary>
    void RequireItem(object location, string item) => Require(data.getOneOfItems(item) != null, location, $"there is no item \"{item}\"");

    /// <summary>Reports a fault at the location if there is no such item, or if a player of this level cannot get it yet.</summary>
    void RequireAvailable(object location, string item, int level)
    {
        RequireItem(location, item);
        var firstLevel = availability.GetFirstLevel(item);
        Require(firstLevel <= level, location,
            firstLevel == Availability.Never ? ExplainUnavailable(item)
                : $"{item} comes at level {firstLevel}, but is asked for at {level}");
    }

    /// <summary>The message for an item that players can never get.</summary>
    string ExplainUnavailable(string item) => data.getOneOfItems(item) is FinishedGoodGameData && availability.FindMaker(item) == null
        ? $"nothing makes {item}: add it to craft_items in shops.csv or crafted_item in animals.csv"
        : $"{item} can be neither made nor won";

    /// <summary>Each building, item, road and wall needs a view: the name by which its model and texts are found.</summary>
    void CheckViews()
    {
        foreach (var record in (IRecord[])[.. data.getBuildings(), .. data.getItems(), .. data.getRoad(), .. data.getWalls()])
            Require(files.Tables.FindOrigin(record)!["view"] != "", record, "it needs a view: the name of its model");
    }

    /// <summary>Each item needs a class that fits its id, prices, and the experience for putting it into a helicopter.</summary>
    public void CheckItems()
    {
        foreach (var item in data.getItems())
        {
            var id = item.getId();
            var fits = id switch
            {
                _ when id.StartsWith("card_", StringComparison.Ordinal) => item is AnimalCardGameData,
                "food" or "water" or "clean" or "medicine" => item is CareItemGameData careItem && careItem.getMaxAmount() > 0,
                "fertilizer" => item.GetType() == typeof(GameItemGameData),
                _ when id.StartsWith("material_", StringComparison.Ordinal) => item.GetType() == typeof(GameItemGameData),
                _ => item is BasicGoodGameData or FinishedGoodGameData,
            };
            Require(fits, item, $"it cannot be a {((IRecord)item).Kind.Name}");
            Require(HasPriceIn(item.getBuynowPrice(), CurrencyType.CASH), item, "it has no buynow_price in cash");
            Require(HasPriceIn(item.getSellPrice(), CurrencyType.COINS), item, "it has no sell_price in coins");
            Require(item.getHeliExp() > 0, item, "it has no heli_exp");
        }
    }

    /// <summary>All ingredients must exist, and no item may be needed to make itself.</summary>
    void CheckIngredients()
    {
        foreach (var shop in data.getBuildings().OfType<ProductionGameData>())
            foreach (var id in shop.getCraftItems())
                RequireItem(GetDetailLocation(shop), id);
        foreach (var item in data.getItems())
        {
            Require(item.getRequiredLevel() <= levelCount, item, $"there are only {levelCount} levels");
            var ingredients = Availability.GetIngredients(item).ToHashSet();
            foreach (var input in ingredients)
                RequireItem(item, input);
            for (var previousCount = 0; previousCount < ingredients.Count;)
            {
                previousCount = ingredients.Count;
                ingredients.UnionWith([.. ingredients.Select(data.getOneOfItems).OfType<GameItemGameData>()
                    .SelectMany(Availability.GetIngredients)]);
            }
            Require(!ingredients.Contains(item.getId()), item, "it is needed to make itself");
        }
    }

    /// <summary>Ingredients must be available at the level of their product. Recipes and crops need a time.</summary>
    void CheckRecipes()
    {
        foreach (var item in data.getItems().Where(i => i is BasicGoodGameData or FinishedGoodGameData))
        {
            foreach (var input in Availability.GetIngredients(item).Append(item.getId()))
                RequireAvailable(item, input, item.getRequiredLevel());
            Require(item is not FinishedGoodGameData good
                || good.getCraftedAmount() > 0 && good.getRequiredItems().Count > 0 && good.getCraftingTime() > 0,
                item, "a recipe needs ingredients, an amount and a time");
            Require(item is not BasicGoodGameData crop || crop.getCraftingTime() > 0, item, "a crop needs time to grow");
        }
        var bread = data.getOneOfItems("bread")!;
        Require(bread is FinishedGoodGameData recipe && recipe.getRequiredItems().Sum(i => i.getAmount()) == 2, bread,
            "it must be made of 2 items, as the first hour shows");
    }

    /// <summary>Making a product must take longer than the shopkeeper, who fetches a bag, starts the work and finishes it.</summary>
    const long MinCraftingMilliseconds = 5000;

    /// <summary>A shop's screen has room for this many slots in the queue, and as many on the shelf.</summary>
    const int MaxShopSlots = 6;

    /// <summary>Each building needs a price, a footprint, the view of its family, and requirements that can be met at its level.</summary>
    public void CheckBuildings()
    {
        foreach (var building in data.getBuildings())
        {
            Require(building.getPrice().getAmount() > 0, building, "it has no price");
            Require(building.getSizeHeight() > 0 && building.getSizeWidth() > 0, building, "it has no footprint");
            Require(files.Tables.FindOrigin(building)!["view"] == BuildingsGameDataUtils.Table.GetItemByData(building.FamilyOrId()).viewId,
                building, "its view differs from that of its family");
            Require(building is DecorationGameData == BuildingsGameDataUtils.DecorationTabs.Contains(
                BuildingsGameDataUtils.GetDecorationTab(building.getId())), building, building is DecorationGameData
                ? $"its tab is none of {string.Join(", ", BuildingsGameDataUtils.DecorationTabs)}" : "only decorations have a tab");
            Require(building.getRequiredLevel() <= levelCount, building, $"there are only {levelCount} levels");
            var maxVisitors = availability.GetMaxVisitors(building.getRequiredLevel());
            Require(building.getRequiredVisitors() <= maxVisitors, building,
                $"a zoo of level {building.getRequiredLevel()} has at most {maxVisitors} visitors");
            CheckRequiredMaterials(building, building.getRequiredMaterials().getRequiredItems(), building.getRequiredLevel(), 6);
        }
    }

    /// <summary>Checks the upgrades of the barn and of the fertilizer building, and their materials.</summary>
    public void CheckUpgrades()
    {
        foreach (var (previousBarn, barn) in data.getBarnUpgrades().Zip(data.getBarnUpgrades().Skip(1)))
        {
            Require(barn.getMaxItemsAmount() > previousBarn.getMaxItemsAmount(), barn, "it must have more space than the barn before");
            CheckRequiredMaterials(barn, barn.getRequiredMaterials().getRequiredItems(), 1, 6);
        }
        Require(data.getFertilizerUpgrades().Select(u => u.getId()).SequenceEqual(["fertilizer"]), "fertilizer",
            "there must be one list of levels, for \"fertilizer\"");
        foreach (var upgrade in data.getFertilizerUpgrades().SelectMany(u => u.getFertilizer()))
        {
            Require(upgrade.getMaxAmount() > 0 && upgrade.getRechargeTime() > 0, upgrade, "it needs a max_amount and a recharge_time");
            CheckRequiredMaterials(upgrade, upgrade.getRequiredMaterials(), upgrade.getPlayerLevel(), 5);
        }
    }

    /// <summary>Reports too many materials, and materials that a player of this level cannot get yet.</summary>
    /// <param name="maxCount">How many different materials the screen has room for.</param>
    void CheckRequiredMaterials(IRecord location, List<RequiredItemGameData> materials, int level, int maxCount)
    {
        Require(materials.Count <= maxCount, location, $"its screen shows {maxCount} materials at most");
        foreach (var material in materials)
            RequireAvailable(location, material.getItemId(), level);
    }

    /// <summary>Buildings that the game's code names, with their classes.</summary>
    static readonly (string Id, Type Kind)[] requiredBuildings =
    [
        ("field", typeof(FieldGameData)), ("habitat_lion", typeof(HabitatGameData)), ("bakery", typeof(ProductionGameData)),
        ("barn", typeof(BuildObjectGameData)), ("order_center", typeof(BuildObjectGameData)),
        ("rescue_center", typeof(RescueCenterGameData)), ("stand", typeof(MarketplaceBuildingGameData)),
        ("fertilizer", typeof(FertilizerBuildingGameData)),
    ];

    /// <summary>Checks the values that only some kinds of buildings have: fields, shops, farms, habitats and community buildings.</summary>
    public void CheckBuildingKinds()
    {
        foreach (var (id, kind) in requiredBuildings)
            Require(data.getOneOfBuildings(id)?.GetType() == kind, "buildings", $"\"{id}\" must be a {kind.Name}");

        foreach (var building in data.getBuildings())
        {
            var location = GetDetailLocation(building);
            switch (building)
            {
                case FieldGameData field:
                    Require(field.getFieldRequiredVisitors().Count >= 4, location,
                        "it needs 4 entries or more, as a new zoo has 4 fields already");
                    Require(IsAscending(field.getFieldRequiredVisitors()), location,
                        "no field may ask for fewer visitors than the one before");
                    Require(field.getFieldRequiredVisitors().TrueForAll(v => v <= availability.GetMaxVisitors(levelCount)), location,
                        "it asks for more visitors than any zoo has");
                    break;
                case ProductionGameData shop:
                    Require(shop.getInitialSlots() >= 1 && shop.getFinishedSlots() is >= 1 and <= MaxShopSlots, location,
                        $"it needs initial_slots for its queue, and 1 to {MaxShopSlots} finished_slots");
                    Require(shop.getInitialSlots() + shop.getAddSlotsPrice().Count <= MaxShopSlots, location,
                        $"its screen has room for {MaxShopSlots} slots: add_slots_price can sell "
                            + $"{MaxShopSlots - shop.getInitialSlots()} at most");
                    foreach (var id in shop.getCraftItems())
                        Require(data.getOneOfItems(id) is FinishedGoodGameData good
                            && good.getCraftingTime() > MinCraftingMilliseconds, location,
                            $"\"{id}\" is no product, or is made faster than the shopkeeper moves");
                    break;
                case AnimalFarmGameData farm:
                    Require(data.getOneOfAnimals(farm.getFarmAnimalDataId()) is FarmAnimalGameData, location,
                        $"there is no farm animal \"{farm.getFarmAnimalDataId()}\"");
                    Require(farm.getInitAnimalsCount() is >= 0 and <= AnimalFarm.MAX_ANIMAL_IN_FARM, location,
                        $"a farm has room for {AnimalFarm.MAX_ANIMAL_IN_FARM} animals");
                    break;
                case HabitatGameData habitat:
                    Require(data.getOneOfItems(habitat.getAnimalCard()) is AnimalCardGameData, location,
                        $"\"{habitat.getAnimalCard()}\" is no card");
                    Require(
                        habitat.getAnimalIds().Count == 4
                            && habitat.getAnimalIds().TrueForAll(a => data.getOneOfAnimals(a) is ZooAnimalGameData),
                        location, "it must have 4 zoo animals");
                    Require(habitat.getId() != "habitat_lion" || habitat.getAnimalIds().FirstOrDefault() == "lion1", location,
                        "\"lion1\" must be its first animal");
                    break;
                case CommunityBuildingGameData communityBuilding:
                    Require(communityBuilding.getVisitors() > 0 && communityBuilding.getRechargeTime() > 0, location,
                        "it needs visitors and a recharge_time");
                    Require(data.getZooMerge().getOneOfSourceQueues(communityBuilding.getMergeQueue()) != null, location,
                        $"\"merge/sources\" has no row \"{communityBuilding.getMergeQueue()}\"");
                    break;
            }
        }
    }

    /// <summary>
    /// Where to report faults in what only some buildings have: at their row in "shops", "farms" or a similar table, or else at the
    /// building.
    /// </summary>
    object GetDetailLocation(BuildObjectGameData building) => files.Tables.FindAddition(building) ?? (object)building;

    /// <summary>Roads and walls must cover one cell, and players must be able to buy one of each.</summary>
    public void CheckTiles()
    {
        Require(data.getRoad().TrueForAll(IsOneCell) && data.getWalls().TrueForAll(IsOneCell), "roads", "roads and walls must be 1 by 1");
        Require(data.getRoad().Any(r => r.getId() >= 0), "roads", "there must be one that players can buy, with an id of 0 or more");
        Require(data.getWalls().Any(w => w.getId() == 2), "walls", "there must be one that players can buy, with the id 2");
    }

    /// <summary>True if the road or wall is 1 by 1 in size.</summary>
    static bool IsOneCell(GridObjectGameData piece) => piece.getSizeHeight() == 1 && piece.getSizeWidth() == 1;

    /// <summary>True if no number is below the one before it.</summary>
    static bool IsAscending(IReadOnlyList<int> numbers) => numbers.Zip(numbers.Skip(1)).All(pair => pair.First <= pair.Second);

    /// <summary>The edges of the land with scenery, in cells. The playable area must lie between them. The land begins at y 0.</summary>
    static readonly (int Left, int Right, int Top) worldEdges = (-50, 50, 100);

    /// <summary>Checks the playable area, its forests, and the plots with their prices.</summary>
    void CheckLand()
    {
        foreach (var error in new Validator(data, new AllPlayerState()).validateGameData().getErrors())
            Require(false, "settings", error.getExplanation());
        var area = data.getWorld().getPlayableArea();
        Require(area.getBottomRightY() == 0 && area.getTopLeftX() >= worldEdges.Left && area.getBottomRightX() <= worldEdges.Right
            && area.getTopLeftY() <= worldEdges.Top
            && area.getTopLeftX() < area.getBottomRightX() && area.getTopLeftY() > 0, "settings",
            "the playable area must begin at y 0 and lie within the world");
        var plots = data.getWorld().getExpansions();
        foreach (var plot in plots)
            Require(plot.getPosX() >= area.getTopLeftX()
                && plot.getPosX() + Land.PlotSize - 1 <= area.getBottomRightX() && plot.getPosY() >= 0
                && plot.getPosY() + Land.PlotSize - 1 <= area.getTopLeftY(), "settings",
                $"the plot {plot.getId()} lies outside of the playable area");
        var forests = data.getWorld().getStaticObjects();
        foreach (var forest in forests)
            Require(!plots.Exists(plot => Footprint.Create(plot).Overlaps(Footprint.Create(forest)))
                && forest.getPosX() >= area.getTopLeftX()
                && forest.getPosY() >= 0, forest, "it stands outside of the open land");
        Require(FindReachablePlots(plots, area).Count == plots.Count, "settings", "some plots can never be reached");

        var costs = data.getWorld().getExpansionsRequirements();
        Require(costs.Count > plots.Count, "land", $"there must be a row for each of {plots.Count} plots, and one more");
        Require(IsAscending([.. costs.Select(c => c.getVisitors())]), "land", "no plot may ask for fewer visitors than the one before");
        foreach (var cost in costs)
        {
            Require(cost.getPrice().getAmount() > 0 && cost.getDiscoverTime() > 0, cost, "it needs a price and a discover_time");
            Require(cost.getVisitors() <= availability.GetMaxVisitors(levelCount), cost,
                $"no zoo has more than {availability.GetMaxVisitors(levelCount)} visitors");
            CheckRequiredMaterials(cost, cost.getRequiredMaterials().getRequiredItems(), 1, 4);
        }
    }

    /// <summary>Opens plot after plot from the open land outwards, and returns the corners of all that can be reached.</summary>
    HashSet<(int, int)> FindReachablePlots(List<ExpansionGameData> plots, AreaGameData area)
    {
        var closedPlots = plots.Select(p => (X: p.getPosX(), Y: p.getPosY())).ToHashSet();
        var openPlots = new HashSet<(int, int)>();
        bool IsOpen(int x, int y) => openPlots.Contains((x, y)) || !closedPlots.Contains((x, y))
            && x >= area.getTopLeftX() && x <= area.getBottomRightX() && y >= 0 && y <= area.getTopLeftY()
            && !data.getWorld().getStaticObjects().Exists(forest => Footprint.Create(forest).Covers(x, y));
        while (closedPlots.Where(p => !openPlots.Contains(p) && (IsOpen(p.X - Land.PlotSize, p.Y) || IsOpen(p.X + Land.PlotSize, p.Y)
            || IsOpen(p.X, p.Y - Land.PlotSize) || IsOpen(p.X, p.Y + Land.PlotSize))).ToList() is { Count: > 0 } nextPlots)
            openPlots.UnionWith(nextPlots);
        return openPlots;
    }

    /// <summary>Checks the animals of zoo and farms, and the queues of care items that they ask for.</summary>
    public void CheckAnimals()
    {
        var lion = data.getOneOfAnimals("lion1") as ZooAnimalGameData;
        Require(lion?.getVisitors() == 7 && lion.getRequiredCards() is { } cards && cards.getItemId() == "card_lion"
            && cards.getAmount() == 3, "animals", "\"lion1\" must bring 7 visitors for 3 card_lion");
        foreach (var animal in data.getAnimals())
            switch (animal)
            {
                case ZooAnimalGameData zooAnimal:
                    Require(zooAnimal.getVisitors() > 0, zooAnimal, "it brings no visitors");
                    Require(data.getAnimalCare().getOneOfRequestQueues(zooAnimal.getCareQueue())?.getQueueItems().Count > 0, zooAnimal,
                        $"\"care\" has no row \"{zooAnimal.getCareQueue()}\"");
                    Require(data.getBuildings().OfType<HabitatGameData>()
                        .Any(h => h.getAnimalIds()
                            .Contains(zooAnimal.getId()) && h.getAnimalCard() == zooAnimal.getRequiredCards().getItemId()),
                        zooAnimal, "no habitat takes it for these cards");
                    RequireAvailable(zooAnimal, zooAnimal.getRequiredCards().getItemId(), zooAnimal.getRequiredLevel());
                    break;
                case FarmAnimalGameData farmAnimal:
                    Require(farmAnimal.getPriceRequirements().Count == AnimalFarm.MAX_ANIMAL_IN_FARM, farmAnimal,
                        $"price_requirements must have a price for each of {AnimalFarm.MAX_ANIMAL_IN_FARM} animals");
                    Require(data.getOneOfItems(farmAnimal.getCraftedItem()) is FinishedGoodGameData good
                        && good.getRequiredItems() is [var feed, ..]
                        && feed.getItemId().Contains("_feed", StringComparison.Ordinal), farmAnimal,
                        "it must make an item from feed");
                    break;
            }
        foreach (var reward in data.getAnimalCare().getCraftRewardsQueue())
            Require(data.getOneOfItems(reward.getItem()) is CareItemGameData, "settings", $"\"{reward.getItem()}\" is no care item");
        Require(data.getAnimalCare().getCraftRewardsQueue().Count > 0, "settings", "craft_rewards_queue is empty");
        foreach (var queue in data.getAnimalCare().getRequestQueues())
        {
            Require(data.getAnimals().OfType<ZooAnimalGameData>().Any(a => a.getCareQueue() == queue.getId()), queue,
                "no animal uses it");
            // Otherwise all animals end up waiting for the same care item.
            Require(data.getAnimalCare().getCraftRewardsQueue().GroupBy(reward => reward.getItem(), reward => reward.getAmount())
                .Select(careItem => GetConsumption(queue, careItem.Key) / (double)careItem.Sum()).Distinct().Count() <= 1, queue,
                "it does not use up care items as craft_rewards_queue brings them");
        }
        foreach (var request in data.getAnimalCare().getRequestQueues().SelectMany(q => q.getQueueItems()))
        {
            Require(request.getTimer() > 0, request, "it needs a timer");
            Require(data.getOneOfItems(request.getCareId()) is CareItemGameData, request, $"\"{request.getCareId()}\" is no care item");
            Require(request.getReward() is "cash" or "coins" || data.getOneOfItems(request.getReward()) is CareItemGameData
                || HasPiece(request.getReward(), request.getRewardAmount()), request,
                $"there is no reward \"{request.getReward()}\" {request.getRewardAmount()}");
        }
    }

    /// <summary>How many of a care item one round of a queue uses up: those requested, less those given as a reward.</summary>
    static int GetConsumption(CareRequestQueueGameData queue, string item) => queue.getQueueItems().Sum(request =>
        (request.getCareId() == item ? 1 : 0) - (request.getReward() == item ? request.getRewardAmount() : 0));

    /// <summary>The coins that an animal gives for care must keep up with what orders pay at its level.</summary>
    void CheckCareRewards()
    {
        var orderCoins = Enumerable.Range(1, levelCount)
            .Select(level => new AverageOrder(data, tuning.getOrderAlgorithm(), availability, level).Coins).ToArray();
        foreach (var animal in data.getAnimals().OfType<ZooAnimalGameData>())
            if (data.getAnimalCare().getOneOfRequestQueues(animal.getCareQueue())?.getQueueItems()
                .Where(request => request.getReward() == "coins").Select(request => request.getRewardAmount())
                .ToArray() is { Length: > 0 } coins)
                Require(coins.Max() >= orderCoins[animal.getRequiredLevel() - 1] / 4, animal,
                    $"its largest reward is {coins.Max()} coins, but an order of its level pays "
                        + $"{orderCoins[animal.getRequiredLevel() - 1]:0}");
    }
}
