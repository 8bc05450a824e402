using static com.bcv.qx.shared_session.handlers.VerOrozo;

namespace Tools.Data.Checks;

sealed partial class Checker
{
    /// <summary>The game data of the merge board.</summary>
    VerOrozoGameData Merge => data.getZooMerge();

    /// <summary>
    /// True if the merge board has such a piece. The id of a producer contains its level, as in "box_5"; that of a chain does not.
    /// </summary>
    bool HasPiece(string id, int level) => Merge.getOneOfMergeProducers(id) is { } producer ? producer.getLevel() == level
        : Merge.getOneOfMergeQueues(id) is { } chain && level >= 1 && level <= chain.getMaxLevel();

    /// <summary>Producers that the game's code names, for the first boards and on screens.</summary>
    static readonly string[] requiredProducers =
    [
        "cleaning_3", "chicken_5", "chicken_6", "circusvan_1", "well_4", "baskets_4", "box_1", "box_5", "box_6", "pump_1", "ambulance_2",
        "instruments_1", "instruments_2", "instruments_5", "instruments_6", "cabinet_2", "blankets_2", "blankets_4",
    ];

    /// <summary>Chains that the game's code names, with the highest level that it needs.</summary>
    static readonly (string Chain, int Level)[] requiredChains =
        [("eggs", 7), ("paint", 3), ("pillow", 2), ("light", 4), ("items", 4), ("energy", 1), ("token", 1)];

    /// <summary>How many pictures the game has for each family: one for each level.</summary>
    static readonly Dictionary<string, int> pictureCounts = MergeItemsGameDataUtils.Families.ToDictionary(f => f.Family, f => f.Levels);

    /// <summary>Each family needs as many levels as the game has pictures for it.</summary>
    void CheckMergeFamilies()
    {
        foreach (var family in pictureCounts.Keys.Except([.. Merge.getMergeQueues().Select(q => q.getId()),
            .. Merge.getMergeProducers().Select(p => GetFamily(p.getId()))]))
            Require(false, "merge/chains", $"\"{family}\" is missing");
        foreach (var chain in Merge.getMergeQueues())
            Require(pictureCounts.GetValueOrDefault(chain.getId()) == chain.getMaxLevel(), chain,
                "its number of levels differs from the number of its pictures");
        foreach (var family in Merge.getMergeProducers().GroupBy(p => GetFamily(p.getId())))
            Require(family.Select(p => p.getId())
                .SequenceEqual(Enumerable.Range(1, pictureCounts.GetValueOrDefault(family.Key)).Select(n => $"{family.Key}_{n}")),
                family.First(), "the levels of its family must follow each other, one for each picture");
    }

    /// <summary>Checks all producers, the values of pieces, the pieces from community buildings, and the rewards of merge tasks.</summary>
    public void CheckMergePieces()
    {
        foreach (var id in requiredProducers)
            Require(Merge.getOneOfMergeProducers(id) != null, "merge/producers", $"\"{id}\" is missing");
        foreach (var (chain, level) in requiredChains)
            Require(Merge.getOneOfMergeQueues(chain)?.getMaxLevel() >= level, "merge/chains",
                $"\"{chain}\" must have at least {level} levels");
        Require(Merge.getOneOfMergeProducers("instruments_1") is RechargeableMergeProducerGameData
            && Merge.getOneOfMergeProducers("box_6")?.getCanProduce() == true,
            "merge/producers", "\"instruments_1\" must be rechargeable, and \"box_6\" must produce something");

        foreach (var producer in Merge.getMergeProducers())
            CheckProducer(producer, pictureCounts[GetFamily(producer.getId())]);

        foreach (var level in Enumerable.Range(1, pictureCounts.Values.Max()))
            Require(Merge.getOneOfItemsPrice(level) != null && Merge.getOneOfEnergyValue(level) != null
                && Merge.getOneOfTokenValue(level) != null, "merge/values", $"level {level} is missing");
        foreach (var value in Merge.getItemsPrice())
            Require(Merge.getTokenPriceCoef() * value.getPrice() > Merge.getItemsPrice()[0].getPrice() * Math.Pow(2, value.getLevel() - 1),
                "merge/values", $"a task pays less for a piece of level {value.getLevel()} than its parts bring unmerged");
        foreach (var queue in Merge.getSourceQueues())
        {
            Require(queue.getQueueItems().Count > 0, queue, "it brings nothing");
            foreach (var item in queue.getQueueItems())
                Require(HasPiece(item.getId(), item.getLevel()), queue, $"there is no piece \"{item.getId()}\" {item.getLevel()}");
        }
        foreach (var (rewards, level) in Merge.getMergeTaskRewards().Select(r => (r.getMergeRewards(), r.getLevel())))
        {
            Require(rewards.Sum(r => r.getChance()) == 100, "levels", $"the merge_rewards of level {level} do not add up to 100%");
            foreach (var reward in rewards.Select(r => r.getId()))
                Require(reward is "token" or "cash" or "coin" or "exp" or "care" || Merge.getOneOfMergeProducers(reward) != null
                    || data.getOneOfBuildings(reward) is DecorationGameData || data.getOneOfItems(reward) != null, "levels",
                    $"there is no reward \"{reward}\"");
        }
    }

    /// <summary>A producer needs an id with its level. All that it makes must exist, with chances that add up to 100%.</summary>
    /// <param name="familyLevels">The number of levels in the producer's family.</param>
    void CheckProducer(MergeProducerGameData producer, int familyLevels)
    {
        var nextId = producer.getLevel() < familyLevels ? $"{GetFamily(producer.getId())}_{producer.getLevel() + 1}" : "";
        Require(producer.getId() == $"{GetFamily(producer.getId())}_{producer.getLevel()}" && producer.getMergeId() == nextId, producer,
            $"its id must end with its level, and its merge_id must be \"{nextId}\"");
        Require(producer.getCanProduce() == producer.getProducedItems().Count > 0, producer,
            "can_produce must be \"yes\" if produced_items lists something, and else \"no\"");
        if (!producer.getCanProduce())
            return;
        Require(producer.getCooldown() > 0 || producer is not RechargeableMergeProducerGameData, producer, "it needs a cooldown");
        Require(producer is RechargeableMergeProducerGameData or DisposableMergeProducerGameData or LeftoverMergeProducerGameData
            or SelfMergeProducerGameData, producer, "a producer of this kind produces nothing");
        Require(producer.getTapAmount() > 0, producer, "it needs a tap_amount");
        var producedItems = producer.getProducedItems();
        Require(producedItems.Sum(i => i.getChance()) == 100, producer, "the chances of its produced_items do not add up to 100%");
        foreach (var item in producedItems)
            Require(HasPiece(item.getId(), item.getLevel())
                || item.getId() == "cash" && producer is DisposableMergeProducerGameData, producer,
                $"there is no piece \"{item.getId()}\" {item.getLevel()}");
    }

    /// <summary>The highest price of a piece in the merge store, in cash.</summary>
    const int MaxPiecePrice = 50;

    /// <summary>Checks the slots of the storage, and the prices of slots and of pieces in the merge store.</summary>
    public void CheckMergeStore()
    {
        var store = Merge.getMergeStore();
        Require(Merge.getMergeStorage().getStorageSlots().Select(s => s.getSlotNumber()).SequenceEqual(Enumerable.Range(0, 50)),
            "merge/storage", "it must have 50 rows, with the slot numbers 0 to 49");
        foreach (var slot in Merge.getMergeStorage().getStorageSlots())
            Require(HasPriceIn(slot.getTokenPrice(), CurrencyType.TOKEN) && HasPriceIn(slot.getCashPrice(), CurrencyType.CASH), slot,
                "it needs a price in tokens, and one in cash");
        foreach (var offer in store.getBuyableItems())
            Require(Merge.getOneOfMergeProducers(offer.getId()) is DisposableMergeProducerGameData
                && HasPriceIn(offer.getPrice(), CurrencyType.CASH), offer, "it must offer a disposable producer for cash");
        Require(Merge.getOneOfMergeProducers(store.getRewardedItem().getId()) != null, "settings",
            "merge_store.rewarded_item must be a producer");
        foreach (var price in store.getItemPrices())
            Require(HasPriceIn(price.getPrice(), CurrencyType.CASH) && price.getPrice().getAmount() <= MaxPiecePrice, "merge/values",
                $"\"{price.getId()}\" must cost 1 to {MaxPiecePrice} cash in the store");
    }

    /// <summary>The ids of the characters who give merge tasks.</summary>
    static readonly string[] taskCharacters = ["Cook", "Farmer", "Janitor", "Maria", "Repairer", "Holidayhost", "Tom", "Veterinarian"];

    /// <summary>Each merge task needs a known character, and must ask for pieces that players can make.</summary>
    public void CheckMergeTasks()
    {
        var queues = tuning.getMergeTaskQueues();
        Require(queues.Exists(q => q.getId() == "queue_2") && queues.Count >= 2, "merge/tasks",
            "there must be two queues or more, one of them \"queue_2\"");
        var makeableFamilies = FindMakeableFamilies();
        foreach (var level in queues.SelectMany(q => q.getMergeTasksByLevel()))
        {
            Require(level.getMergeTasksByCharacter().Count > 0, "merge/tasks", $"nobody has a task at level {level.getLevel()}");
            foreach (var character in level.getMergeTasksByCharacter())
            {
                Require(taskCharacters.Contains(character.getId()), character.getMergeTasks()[0], $"there is no \"{character.getId()}\"");
                RequireUnique(character.getMergeTasks(), t => t.getId());
            }
        }
        foreach (var task in queues.SelectMany(q => q.getMergeTasksByLevel()).SelectMany(l => l.getMergeTasksByCharacter())
            .SelectMany(c => c.getMergeTasks()).Distinct())
        {
            Require(task.getRequiredItems().Count is 2 or 4, task, "it must ask for one or two pieces, each with an alternative");
            foreach (var item in task.getRequiredItems())
                Require(HasPiece(item.getId(), item.getLevel()) && makeableFamilies.Contains(GetFamily(item.getId())), task,
                    $"the piece \"{item.getId()}\" {item.getLevel()} cannot be made");
        }
    }

    /// <summary>The families of all pieces that a player can get, beginning with the first boxes and hens.</summary>
    HashSet<string> FindMakeableFamilies()
    {
        var families = new HashSet<string> { "box", "chicken" };
        for (var previousCount = 0; previousCount < families.Count;)
        {
            previousCount = families.Count;
            families.UnionWith([.. Merge.getMergeProducers().Where(p => p.getCanProduce() && families.Contains(GetFamily(p.getId())))
                .SelectMany(p => p.getProducedItems()).Select(i => GetFamily(i.getId()))]);
        }
        return families;
    }
}
