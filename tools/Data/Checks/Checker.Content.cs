namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>The ids of the characters who give orders.</summary>
    static readonly string[] customers = ["old_lady", "pink_girl", "footballer", "farmer", "girl_books", "young_man"];

    /// <summary>Every material must exist and have a priority. The first level stands for all, as they are alike.</summary>
    void CheckOrderMaterials()
    {
        foreach (var material in tuning.getOrderAlgorithm().getOrderMaterialsPriority()[0].getOrderMaterialsPriority())
        {
            RequireItem("content/materials", material.getMaterialId());
            Require(material.getPriority() > 0, "content/materials",
                $"{material.getMaterialId()} is never given: its priority must be above 0");
        }
    }

    /// <summary>Each level needs 1 to 6 orders that pay something, and enough goods for all its order templates.</summary>
    public void CheckOrders()
    {
        var orders = tuning.getOrderAlgorithm();
        RequireUnique(orders.getOrderTemplates(), t => t.getId());
        foreach (var template in orders.getOrderTemplates())
            Require(template.getOrderItemClasses().Count is >= 1 and <= 6, template, "it must ask for 1 to 6 items");
        for (var level = 1; level <= levelCount; level++)
        {
            var board = orders.getOrderAmountChars()[level - 1];
            Require(board.getAmount() is >= 1 and <= 6 && board.getCharacters().Distinct().Count() >= board.getAmount()
                && !board.getCharacters().Except(customers).Any(),
                "content/levels", $"level {level} must have 1 to 6 orders, each from a different customer");

            var rewards = orders.getOrderRewards()[level - 1];
            Require(rewards.getMultiplierCoins() > 0 && rewards.getMultiplierExp() > 0, "content/levels",
                $"orders of level {level} pay nothing");
            var goods = orders.getOrderGameItems()[level - 1].getOrderLevelItems();
            foreach (var good in goods)
            {
                RequireAvailable(good, good.getItem(), level);
                Require(orders.getItemClasses().Contains(good.getItemClass()), good, $"there is no class \"{good.getItemClass()}\"");
                Require(good.getMin() * tuning.getRescueAlgorithm().getRescueSettings().getItemsAmountMultiplier() >= 1, good,
                    "a helicopter would ask for less than one of it");
                Require(IsRange(good.getMin(), good.getMax()) && good.getPriority() > 0, good,
                    $"{good.getItem()} needs a min of 1 or more, a max that is not below it, and a priority");
                Require(MathF.Round(data.getMarketplace().getItemsPriceCoef() * (data.getOneOfItems(good.getItem())?.getBonusExp() ?? 0),
                    MidpointRounding.AwayFromZero) >= 1,
                    good, $"{good.getItem()} would cost nothing at the market stand");
            }
            var goodsPerClass = goods.CountBy(g => g.getItemClass()).ToDictionary();
            var templates = orders.getOrderTemplatesPriority()[level - 1].getOrderTemplatesPriority();
            Require(templates.Count > 0, "content/orders", $"no order template is for level {level}");
            foreach (var template in templates.Select(t => orders.getOneOfOrderTemplates(t.getTemplate())!))
                foreach (var (itemClass, count) in template.getOrderItemClasses().Take(template.getAmount()).CountBy(c => c))
                    Require(goodsPerClass.GetValueOrDefault(itemClass) >= count, template,
                        $"level {level} has only {goodsPerClass.GetValueOrDefault(itemClass)} goods of the class \"{itemClass}\"");
        }
    }

    /// <summary>Every good must be asked for by an order, except the feed of farm animals.</summary>
    public void CheckDemand()
    {
        var requestedItems =
            tuning.getOrderAlgorithm().getOrderGameItems()[levelCount - 1].getOrderLevelItems().Select(good => good.getItem());
        var feed = data.getAnimals().OfType<FarmAnimalGameData>()
            .SelectMany(animal => Availability.GetIngredients(data.getOneOfItems(animal.getCraftedItem())!));
        foreach (var good in data.getItems().Where(item => item is BasicGoodGameData or FinishedGoodGameData)
            .ExceptBy(requestedItems.Concat(feed), item => item.getId()))
            Require(false, good, "no order asks for it: it needs a row in content/goods.csv");
    }

    /// <summary>Checks the fixed orders with which every zoo begins.</summary>
    public void CheckFirstOrders()
    {
        var orders = tuning.getOrderAlgorithm();
        var rewardAmounts = orders.getFirstOrders().Take(files.Saves["playerState"].getPublicState().getFarmOrders().Count)
            .SelectMany(o => o.getRewards()).ToLookup(r => r.getItem(), r => r.getAmount());
        foreach (var material in data.getBuildings().OfType<CommunityBuildingGameData>()
            .MinBy(b => b.getRequiredLevel())!.getRequiredMaterials().getRequiredItems())
            Require(rewardAmounts[material.getItemId()].Sum() >= material.getAmount(), "content/first_orders",
                $"the orders of a new zoo must bring {material.getAmount()} {material.getItemId()} for the first community building");
        foreach (var order in orders.getFirstOrders())
        {
            Require(customers.Contains(order.getCharacter()) && order.getCoins() > 0, order,
                "it needs a known customer, and a price in coins");
            Require(order.getRewards().Count <= 3 && order.getRewards().TrueForAll(r => r.getAmount() <= 9), order,
                "it can have 3 rewards at most, and 9 of each");
            foreach (var item in order.getRequestedItems())
                RequireAvailable(order, item.getItem(), StartLevel);
            foreach (var item in order.getRewards())
                RequireItem(order, item.getItem());
        }
    }

    /// <summary>
    /// Checks the helicopters and their first flights. Each level needs a duration, cards, and goods for all its helicopter templates.
    /// </summary>
    public void CheckRescues()
    {
        var rescues = tuning.getRescueAlgorithm();
        Require(data.getRescueCenter().getHelicopters().Count is >= 1 and <= 3, "helicopters", "there must be 1 to 3 rows");
        Require(rescues.getRescueCardsPriority().getLevelDiffPriorities().Count > 0, "content/settings", "level_diff_priorities is empty");
        Require(rescues.getRescueFirstHelicopters().Count >= 3, "content/first_helicopters",
            "there must be 3 rows or more: one that never flies, the first flight and the next");
        RequireUnique(rescues.getTemplates(), t => t.getName());
        foreach (var template in rescues.getTemplates())
        {
            Require(template.getItemClassesAmount().Count is >= 1 and <= 5, template, "a helicopter must have 1 to 5 boxes");
            Require(template.getItemClassesAmount().TrueForAll(c => c.getAmount() == 1), template,
                "it asks for two of the same item: write \"1 crop + 1 crop\" for two different ones");
        }
        foreach (var flight in rescues.getRescueFirstHelicopters())
        {
            Require(flight.getItemsRequest().Count <= 5, flight, "a helicopter can have 5 boxes at most");
            foreach (var item in flight.getItemsRequest())
                RequireAvailable(flight, item.getItem(), StartLevel);
            foreach (var card in flight.getRewards())
                Require(data.getOneOfItems(card.getItem()) is AnimalCardGameData, flight, $"\"{card.getItem()}\" is no card");
        }
        for (var level = 1; level <= levelCount; level++)
        {
            Require(rescues.getLevelTimers()[level - 1] * (1 - rescues.getRescueSettings().getTimerRandom()) >= 60_000, "content/levels",
                $"a flight at level {level} must last a minute at least");
            Require(rescues.getLevelAnimalcardsAmount()[level - 1].getAnimalCardAmount().TrueForAll(c => c.getAmount() > 0),
                "content/levels", $"helicopters bring no cards at level {level}");
            var goodsPerClass = tuning.getOrderAlgorithm().getOrderGameItems()[level - 1].getOrderLevelItems()
                .CountBy(g => g.getItemClass()).ToDictionary();
            var templates = rescues.getLevelTemplatesPriority()[level - 1].getTemplatesPriority();
            Require(templates.Count > 0, "content/rescues", $"no helicopter template is for level {level}");
            foreach (var template in templates.Select(t => rescues.getTemplates().Find(r => r.getName() == t.getTemplate())!))
                foreach (var (itemClass, count) in template.getItemClassesAmount().CountBy(c => c.getClassName()))
                    Require(goodsPerClass.GetValueOrDefault(itemClass) >= count, template,
                        $"level {level} has no goods of the class \"{itemClass}\"");
        }
    }

    /// <summary>From this level on, the entertainer gives nothing that is made from feed.</summary>
    const int FirstLevelWithoutFeedGoods = 15;

    /// <summary>True if both are above 0, and the minimum is not above the maximum.</summary>
    static bool IsRange(int min, int max) => min > 0 && min <= max;

    /// <summary>The entertainer's deals need a price and rewards at each level, and a good that may be in the box.</summary>
    public void CheckDeals()
    {
        var orders = tuning.getOrderAlgorithm();
        var animator = tuning.getAnimatorAlgorithm();
        for (var level = 1; level <= levelCount; level++)
        {
            AnimatorRewards[] rewards = [animator.getCoinsDealRewards()[level - 1], animator.getCashDealRewards()[level - 1]];
            var price = animator.getPrices()[level - 1];
            Require(price.getCoinsPrice() > 0 && price.getCashPrice() > 0, "content/deals", $"a deal of level {level} has no price");
            Require(Array.TrueForAll(rewards, r => IsRange(r.getCoinsMin(), r.getCoinsMax()) && IsRange(r.getCashMin(), r.getCashMax())),
                "content/deals", $"the rewards of level {level} need a min of 1 or more, and a max that is not below it");
            Require(orders.getOrderGameItems()[level - 1].getOrderLevelItems().Exists(g =>
                data.getOneOfItems(g.getItem()) is FinishedGoodGameData good && !good.getId().Contains("_feed", StringComparison.Ordinal)
                        && (level < FirstLevelWithoutFeedGoods
                            || !good.getRequiredItems()[0].getItemId().Contains("_feed", StringComparison.Ordinal))),
                "content/goods", $"the entertainer has nothing to give at level {level}");
        }
        Require(orders.getOrderMaterialsPriority().TrueForAll(l => l.getOrderMaterialsPriority()
            .Exists(m => !m.getMaterialId().Contains("_expansion_", StringComparison.Ordinal) && m.getPriority() > 0)),
            "content/materials", "at each level, some material must be for something else than clearing land");
    }
}
