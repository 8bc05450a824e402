using com.bcv.qx.shared_session.handlers;
using Tools.Data.Reports;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>
    /// For each of the first levels: the range in which all experience up to its end must lie. The first hour shows fixed amounts of
    /// experience, and at these, the player must have the right level.
    /// </summary>
    static readonly (int Above, int UpTo)[] tutorialExperience = [(0, 28), (64, 73), (77, 145), (171, int.MaxValue)];

    /// <summary>Checks the experience that levels ask for, and all lists that need an entry for each level.</summary>
    void CheckLevels()
    {
        var requiredExperience = data.getPlayerLevelExp().getRequiredExpLevel();
        Require(levelCount >= 40, "levels", "there must be 40 levels or more");
        Require(tuning.getId() == "default", "content/settings", "the id must be \"default\"");
        Require(requiredExperience.All(exp => exp > 0), "levels", "every level must ask for experience");
        for (var n = 0; n < tutorialExperience.Length && n < levelCount; n++)
        {
            var (sum, (above, upTo)) = (requiredExperience.Take(n + 1).Sum(), tutorialExperience[n]);
            Require(sum > above && sum <= upTo, "levels",
                $"the first {n + 1} levels ask for {sum} experience, which must be above {above} and at most {upTo}");
        }

        var firstRewards = data.getPlayerLevelExp().getLevelupRewards().Skip(1).Take(3).SelectMany(r => r.getCurrencyRewards())
            .ToLookup(r => r.getCurrencyId(), r => r.getAmount());
        Require(firstRewards[0].Sum() == 450 && firstRewards[1].Sum() == 1, "levels",
            "levels 2 to 4 together must give 450 coins and 1 cash");

        var orders = tuning.getOrderAlgorithm();
        var animator = tuning.getAnimatorAlgorithm();
        (string Table, string List, int Count)[] lists =
        [
            ("levels", "levelup_rewards", data.getPlayerLevelExp().getLevelupRewards().Count),
            ("levels", "order_wait_time", data.getFarmOrders().getOrderWaitTime().Count),
            ("levels", "animator_request", data.getAnimatorRequest().Count),
            ("levels", "level_craft_timer", data.getAnimalCare().getLevelCraftTimer().Count),
            ("levels", "level_timer_multiplier", data.getAnimalCare().getLevelTimerMultiplier().Count),
            ("levels", "daily_bonuses", data.getDailyBonuses().Count),
            ("levels", "rescue_center.ad", data.getRescueCenter().getAd().Count),
            ("levels", "merge_task_rewards", data.getZooMerge().getMergeTaskRewards().Count),
            ("content/levels", "order_amount_chars", orders.getOrderAmountChars().Count),
            ("content/levels", "order_rewards", orders.getOrderRewards().Count),
            ("content/levels", "level_timers", tuning.getRescueAlgorithm().getLevelTimers().Count),
            ("content/deals", "request_chances", animator.getRequestChances().Count),
            ("content/deals", "price_chances", animator.getPriceChances().Count),
            ("content/deals", "prices", animator.getPrices().Count),
            ("content/deals", "coins_deal_reward_chances", animator.getCoinsDealRewardChances().Count),
            ("content/deals", "cash_deal_reward_chances", animator.getCashDealRewardChances().Count),
            ("content/deals", "coins_deal_rewards", animator.getCoinsDealRewards().Count),
            ("content/deals", "cash_deal_rewards", animator.getCashDealRewards().Count),
        ];
        foreach (var (table, list, count) in lists)
            Require(count == levelCount, table, $"{list} has {count} entries for {levelCount} levels");
        for (var level = 1; level <= levelCount; level++)
            Require(new NewContent(data).GetAll(level).Any(), "levels", $"level {level} brings nothing new");
    }

    /// <summary>Checks the currencies, the prices for speeding up timers and for new offers, and the limit for friend requests.</summary>
    public void CheckMoney()
    {
        Require(data.getCurrencies().Select(c => $"{c.getId()} {c.getName()}").SequenceEqual(["0 coins", "1 cash", "2 tokens", "3 energy"]),
            "currencies", "they must be 0 coins, 1 cash, 2 tokens, 3 energy");
        Require(data.getSpeedUpTimer().getCost().Count == 5, "settings",
            "speed_up_timer.cost must have a price for each of 1 second, 1 minute, 1 hour, 1 day and 1 week");
        Require(data.getMarketplace().getRefreshPrice().getAmount() >= 1, "settings", "marketplace.refresh_price must be at least 1");
        Require(data.getZooMerge().getMergeStore().getRefreshPrice().getAmount() >= 1, "settings",
            "merge_store.refresh_price must be at least 1");
        Require(data.getMaxFriendsRequests() > 0, "settings", "max_friends_requests must be at least 1");
    }

    /// <summary>Checks all numbers of a record and its parts: currencies must exist, and only positions and ids may be below 0.</summary>
    void CheckNumbers(IRecord root) => new NumberChecker(this).Visit(root);

    /// <summary>Checks the numbers of each record that it visits.</summary>
    sealed class NumberChecker(Checker checker) : FieldVisitor
    {
        /// <summary>The innermost record around the visited number that comes from a row of a table.</summary>
        IRecord location = null!;
        /// <summary>The name of the visited field, for messages.</summary>
        string fieldName = "";

        /// <summary>Checks the record's own numbers and all its parts.</summary>
        public void Visit(IRecord record)
        {
            for (var i = 0; i < record.Kind.Fields.Length; i++)
            {
                location = checker.files.Tables.FindOrigin(record) != null ? record : location ?? record;
                fieldName = record.Kind.Fields[i].Name;
                record.Visit(i, this);
            }
        }

        public override void VisitValue(ref int value)
        {
            checker.Require(fieldName != "currency_id" || value is >= 0 and <= 3, location, $"there is no currency {value}");
            checker.Require(value >= 0 || fieldName is "id" or "pos_x" or "top_left_x", location, $"{fieldName} is below 0");
        }

        public override void VisitValue(ref float value) => checker.Require(value >= 0, location, $"{fieldName} is below 0");
        public override void VisitValue(ref double value) => checker.Require(value >= 0, location, $"{fieldName} is below 0");
        public override void VisitValues<T>(ref List<T>? values) { }
        public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class => VisitPart(record!);
        public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class =>
            records!.ForEach(r => VisitPart(r!));

        /// <summary>Checks a part. After it, faults are reported at the outer record again.</summary>
        void VisitPart(IRecord record)
        {
            var outerLocation = location;
            Visit(record);
            location = outerLocation;
        }
    }

    /// <summary>A quest must ask for a building or animal that exists at its level, and its rewards must fit on its card.</summary>
    public void CheckQuests()
    {
        var quests = data.getMainQuests();
        Require(quests.Select(q => q.getId()).Take(3).SequenceEqual(["bakery_end", "habitat_lion_end", "lion1"]), "quests",
            "the first three must be bakery_end, habitat_lion_end and lion1");
        foreach (var (previous, quest) in quests.Zip(quests.Skip(1)))
            Require(previous.getRequiredLevel() <= quest.getRequiredLevel(), quest, "quests must be in the order of their levels");
        foreach (var quest in quests)
        {
            var level = quest switch
            {
                FinishBuildingMainQuestGameData build => data.getOneOfBuildings(build.getBuildingId())?.getRequiredLevel(),
                GetAnimalMainQuestGameData get => (data.getOneOfAnimals(get.getAnimalId()) as ZooAnimalGameData)?.getRequiredLevel(),
                _ => null,
            };
            Require(level != null, quest, "it must ask for a building or a zoo animal that exists");
            Require(level == null || level <= quest.getRequiredLevel(), quest, $"the player gets what it asks for only at level {level}");
            Require(quest is not GetAnimalMainQuestGameData animal || animal.getAnimalId() == quest.getId(), quest,
                "the quest for an animal must have the animal's id");
            Require(
                quest.getCurrencyRewards().Count <= 1 && quest.getItemRewards().Count <= (quest is FinishBuildingMainQuestGameData ? 1 : 0),
                quest, "its card has no room for so many rewards");
            foreach (var item in quest.getItemRewards())
                RequireItem(quest, item.getItemId());
            foreach (var id in quest.getRequiredQuests())
                Require(data.getOneOfMainQuests(id) != null, quest, $"there is no quest \"{id}\"");
        }
    }

    /// <summary>No rank may ask for fewer visitors than the one before, or for more than a zoo can have. Also checks the rewards.</summary>
    public void CheckMilestones()
    {
        var ranks = data.getMilestones();
        Require(ranks.Count is >= 2 and <= 12, "milestones", "there must be 2 to 12 ranks");
        Require(ranks.Count < 2 || ranks[1].getRequiredVisitors() == 20, "milestones", "the second rank must ask for 20 visitors");
        Require(ranks.Select(r => r.getRank()).SequenceEqual(Enumerable.Range(0, ranks.Count)), "milestones",
            "ranks must be numbered from 0");
        Require(ranks.Zip(ranks.Skip(1)).All(r => r.First.getRequiredVisitors() <= r.Second.getRequiredVisitors()), "milestones",
            "no rank may ask for fewer visitors than the one before");
        foreach (var rank in ranks)
        {
            Require(rank.getRequiredVisitors() <= availability.GetMaxVisitors(levelCount), rank,
                $"no zoo has more than {availability.GetMaxVisitors(levelCount)} visitors");
            Require(rank.getRewardCoins().getCurrencyId() == 0 && rank.getRewardCash().getCurrencyId() == 1, rank,
                "reward_coins must be in coins, and reward_cash in cash");
            Require(rank.getItemsReward().Count <= 3, rank, "its screen shows 3 items at most");
            foreach (var item in rank.getItemsReward())
                RequireItem(rank, item.getId());
        }
    }

    /// <summary>There must be one achievement of each kind, and its stages must count what this kind counts.</summary>
    public void CheckAchievements()
    {
        Require(data.getAchievements().Select(a => a.GetType()).Distinct().Count() == 12
            && data.getAchievements().Count == 12, "achievements", "there must be one achievement of each of the 12 kinds");
        foreach (var achievement in data.getAchievements())
        {
            var stageClass = achievement switch
            {
                _ when achievement.GetType() == typeof(AchievementGameData) => null,
                ProduceAchievementGameData => typeof(GameItemAchievementStageGameData),
                EarnCoinsAchievementGameData or CoinsDecorationAchievementGameData => typeof(CurrencyAchievementStageGameData),
                _ => typeof(AmountAchievementStageGameData),
            };
            Require(achievement.getStages().Count > 0 && achievement.getStages().All(s => s.GetType() == stageClass), achievement,
                $"its stages must be of the kind {stageClass?.Name}");
            foreach (var stage in achievement.getStages().OfType<GameItemAchievementStageGameData>())
                Require(data.getOneOfItems(stage.getGameItemId()) is FinishedGoodGameData, stage,
                    $"nobody makes \"{stage.getGameItemId()}\"");
        }
    }

    /// <summary>Each hint needs a kind and levels at which it appears, and must show a building or item that exists.</summary>
    public void CheckHints()
    {
        foreach (var hint in data.getHints())
        {
            Require(hint.GetType() != typeof(HintGameData) && hint.GetType() != typeof(MenuHintGameData), hint, "it needs a kind");
            Require(hint.getRetries() >= 1 && hint.getMaxLevel() >= Math.Max(1, hint.getMinLevel()), hint,
                "it needs retries, and a max_level that is not below min_level");
            var buildingId = hint switch
            {
                BuildHintGameData h => h.getBuildingId(),
                ClickBuildingHintGameData h => h.getBuildingId(),
                CollectHintGameData h => h.getBuildingId(),
                CompleteBuildingHintGameData h => h.getBuildingId(),
                FeedHintGameData h => h.getBuildingId(),
                HarvestHintGameData h => h.getBuildingId(),
                _ => null,
            };
            var buildings = buildingId is null or "" ? []
                : data.getBuildings().FindAll(b => b.getId() == buildingId || b.getFamily() == buildingId);
            Require(buildingId == null || buildings.Count > 0, hint, $"there is no building \"{buildingId}\"");
            Require(hint is not FeedHintGameData || buildings.Exists(b => b is AnimalFarmGameData or HabitatGameData), hint,
                $"nobody lives in \"{buildingId}\"");
            Require(hint is not CollectHintGameData || buildings.Exists(b => b is AnimalFarmGameData or ProductionGameData), hint,
                $"nothing is made in \"{buildingId}\"");
            Require(hint is not ProductHintGameData product || availability.FindMaker(product.getItem()) is ProductionGameData, hint,
                "no shop makes what it shows");
            Require(hint is not SowHintGameData sow || data.getOneOfItems(sow.getCrop()) is BasicGoodGameData, hint, "it shows no crop");
            Require(hint is not MenuHintGameData menu || menu.getMenuId() == "Merge_Menu", hint, "its menu_id must be \"Merge_Menu\"");
            foreach (var order in hint.getRules().OfType<OrderClosedWithRuleGameData>())
                RequireItem(hint, order.getItem());
            if (hint is RescuePutItemHintGameData box)
                RequireItem(hint, box.getItem());
        }
    }

    /// <summary>Checks avatars, countries, purchases, notifications, neighbors' events and the market stand.</summary>
    public void CheckOtherTables()
    {
        var avatars = data.getProfile().getAvatars();
        Require(avatars.Zip(avatars.Skip(1)).All(a => a.First.getRequiredLevel() <= a.Second.getRequiredLevel()), "avatars",
            "they must be in the order of their levels");
        Require(data.getProfile().getOneOfCountries("OTHER") != null, "countries",
            "\"OTHER\" is missing, which stands for all countries without a row");
        foreach (var currency in new[] { "cash", "coins" })
            Require(data.getPurchases().Select(p => p.getId()).Where(id => id.StartsWith(currency, StringComparison.Ordinal))
                .SequenceEqual(Enumerable.Range(1, 6).Select(n => currency + n)),
                "purchases", $"{currency} must be sold as {currency}1 to {currency}6");
        foreach (var purchase in data.getPurchases())
        {
            Require(purchase is CashPurchaseGameData cash && cash.getCashAmount() > 0
                || purchase is CoinsPurchaseGameData coins && coins.getCoinsAmount() > 0,
                purchase, "it gives neither cash nor coins");
            string[] storeIds = [purchase.getGoogleId(), purchase.getAppstoreId(), purchase.getAmazonId()];
            Require(purchase.getPrice() > 0 && !storeIds.Contains(""), purchase, "it needs a price, and an id in each store");
        }
        foreach (var notification in data.getNotifications())
            Require(Enum.GetNames<NotificationEnum>().Contains(notification.getNotificationType()), notification,
                "there is no such notification");
        foreach (var neighborEvent in data.getNeighborEvents())
        {
            RequireItem(neighborEvent, neighborEvent.getRewardId());
            Require(neighborEvent.getStartDate() < neighborEvent.getEndDate(), neighborEvent, "it ends before it begins");
            Require(files.Saves[NeighborId].getPublicState().getBuildings().Any(b => b.getDataId() == neighborEvent.getBuildingId()),
                neighborEvent, $"the neighbor has no \"{neighborEvent.getBuildingId()}\"");
        }

        var stand = data.getMarketplace();
        Require(stand.getMaxSlots() > stand.getInitialSlots(), "settings", "marketplace.max_slots must be above initial_slots");
        foreach (var slot in stand.getAddSlotsPrice())
            Require(HasPriceIn(slot.getPrice(), CurrencyType.TOKEN), slot, "it needs a price in tokens, or players have no use for them");
        Require(stand.getAddSlotsPrice().Select(s => s.getSlotNumber())
            .SequenceEqual(Enumerable.Range(0, stand.getMaxSlots()).Skip(stand.getInitialSlots())),
            "stand_slots", $"there must be a row for each slot number from {stand.getInitialSlots()} to {stand.getMaxSlots() - 1}");
    }
}
