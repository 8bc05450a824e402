using Records;
using com.bcv.qx.entity.GameData;

namespace com.bcv.qx.entity.PlayerState;

/// <summary>What a save needs after it was read, before the player goes on with it.</summary>
public static class LoadedSave
{
    /// <summary>Letters. No game gives longer names, and who wrote one by hand wants to see how it looks.</summary>
    const int MaxZooNameLength = 40;

    /// <summary>Cells from the gate. Farther away is no zoo, and who counts up to such numbers never ends.</summary>
    const int MaxCoordinate = 1000;

    /// <summary>No barn holds so much of a good.</summary>
    const int MaxItemAmount = 1_000_000;

    /// <summary>
    /// Fills what is missing, and opens a balance for each currency of the game. A balance stands at its currency's number.
    /// </summary>
    public static AllPlayerState Complete(this AllPlayerState save, AllGameData data)
    {
        var balances = RecordTools.Complete(save).getPrivateState().getCurrencies();
        for (var id = 0; id < data.getCurrencies().Count; id++)
        {
            if (id == balances.Count)
                balances.Add(null!);
            balances[id] ??= new CurrencyPlayerState().setId(id);
        }
        var publicState = save.getPublicState();
        IEnumerable<GridObjectPlayerState?> gridObjects =
            [.. publicState.getBuildings(), .. publicState.getExpansions(), .. publicState.getRoad(), .. publicState.getWalls()];
        foreach (var gridObject in gridObjects)
            gridObject?.setPosX(ClampCoordinate(gridObject.getPosX())).setPosY(ClampCoordinate(gridObject.getPosY()));
        var profile = publicState.getPlayerProfile();
        if (profile.getZooName() is { Length: > MaxZooNameLength } name) profile.setZooName(name[..MaxZooNameLength]);
        return save;
    }

    /// <summary>A place on one of the axes, brought to where a zoo can be.</summary>
    public static int ClampCoordinate(int coordinate) => Math.Clamp(coordinate, -MaxCoordinate, MaxCoordinate);

    /// <summary>Takes out what this game does not know and could not go on with. True when there was something.</summary>
    public static bool RemoveUnknown(this AllPlayerState save, AllGameData data)
    {
        var (publicState, privateState) = (save.getPublicState(), save.getPrivateState());
        var removedCount = SaveSanitizer.Sanitize(save)
            + publicState.getExpansions().RemoveAll(IsClearingWithoutEnd)
            + publicState.getRoad().RemoveAll(tile => data.getOneOfRoad(tile.getDataId()) == null)
            + publicState.getWalls().RemoveAll(tile => data.getOneOfWalls(tile.getDataId()) == null)
            + privateState.getGameItems().RemoveAll(item => !data.HasItem(item.getId()))
            + publicState.getZooAnimals().RemoveAll(animal => data.getOneOfAnimals(animal.getDataId()) is not ZooAnimalGameData)
            + publicState.getFarmAnimals().RemoveAll(animal => data.getOneOfAnimals(animal.getDataId()) is not FarmAnimalGameData)
            + ClearUnknown(publicState.getFarmOrders(), order =>
                order.getRequiredItems().Concat(order.getSpecialItemsReward()).All(item => data.HasItem(item.getId())))
            + ClearUnknown(publicState.getRescueCenter().getHelicopters(), helicopter =>
                helicopter.getRequireItems().TrueForAll(box => data.HasItem(box.getId())))
            + privateState.getAnimator().getDeals().RemoveAll(deal =>
                deal?.getRewards().TrueForAll(reward => reward.getId() is "coins" or "cash" || data.HasItem(reward.getId())) != true)
            + RemoveUnknownPieces(privateState.getZooMerge(), data.getZooMerge());
        foreach (var item in privateState.getGameItems()) item.setAmount(Math.Min(item.getAmount(), MaxItemAmount));
        removedCount += publicState.getBuildings().Sum(building => RemoveUnknownContents(building, publicState, data));
        var marketplace = privateState.getMarketplace();
        if (marketplace.getMarketplaceItems().Concat(marketplace.getSpareItems()).Any(offer => !data.HasItem(offer?.getId())))
        {
            // New goods come as soon as the player looks.
            marketplace.setMarketplaceItems([]).setSpareItems([]).setTimestamp(0);
            removedCount++;
        }
        var (barn, levelProgress, milestone) =
            (publicState.getBarnCapacity(), publicState.getPlayerLevelExp(), publicState.getPlayerMilestone());
        levelProgress.setCurrentLevel(Math.Max(1, levelProgress.getCurrentLevel()));
        removedCount += LowerToMax(barn.getCurUpgrade(), data.getBarnUpgrades().Count - 1, barn.setCurUpgrade)
            + LowerToMax(levelProgress.getCurrentLevel(), data.getPlayerLevelExp().getRequiredExpLevel().Count,
                levelProgress.setCurrentLevel)
            + LowerToMax(milestone.getCurrentMilestone(), data.getMilestones().Count - 1, milestone.setCurrentMilestone);
        return removedCount > 0;

        // It is being cleared, and nobody here knows how long that takes.
        bool IsClearingWithoutEnd(ExpansionPlayerState plot) =>
            plot.getTimer() != 0 && data.getWorld().getExpansionsRequirements().ElementAtOrDefault(plot.getId()) == null;
    }

    static bool HasItem(this AllGameData data, string? id) => id != null && data.getOneOfItems(id) != null;

    /// <summary>Takes unknown goods and animals out of a house.</summary>
    static int RemoveUnknownContents(BuildObjectPlayerState building, PublicStatePlayerState publicState, AllGameData data)
    {
        switch (building)
        {
            case HabitatPlayerState habitat:
                return habitat.getAnimals().RemoveAll(id => publicState.getOneOfZooAnimals(id) == null);
            case AnimalFarmPlayerState farm:
                return farm.getAnimals().RemoveAll(id => publicState.getOneOfFarmAnimals(id) == null);
            case ProductionPlayerState production:
                return RemoveUnknownItems(production.getProductionItems(), data.getOneOfBuildings(production.getDataId()), data);
            case FertilizerBuildingPlayerState fertilizer when data.getOneOfFertilizerUpgrades(fertilizer.getDataId())
                is { } fertilizerData:
                return LowerToMax(fertilizer.getLevel(), fertilizerData.getFertilizer().Count - 1, fertilizer.setLevel);
            case FieldPlayerState field when field.getCurrentCrop() != "" && !data.HasItem(field.getCurrentCrop()):
                field.setCurrentCrop("").setGrowTimer(0);
                return 1;
            default:
                return 0;
        }
    }

    /// <summary>Takes out what the shop does not make.</summary>
    static int RemoveUnknownItems(List<ProductionItemPlayerState> queue, BuildObjectGameData? productionData, AllGameData data)
    {
        var recipes = (productionData as ProductionGameData)?.getCraftItems();
        var removedCount =
            queue.RemoveAll(item => !data.HasItem(item?.getItemDataId()) || recipes?.Contains(item!.getItemDataId()) == false);
        // A busy one begins when one before it is collected. Without any, the queue would stand still.
        if (removedCount > 0 && queue.TrueForAll(item => item.getBusy())) queue.FirstOrDefault()?.setBusy(false);
        return removedCount;
    }

    static int LowerToMax(int value, int max, Func<int, object> setValue)
    {
        if (value <= max) return 0;
        setValue(max);
        return 1;
    }

    /// <summary>Takes unknown pieces out of the workshop. Who wishes for one makes room for others.</summary>
    static int RemoveUnknownPieces(VerOrozoPlayerState mergeState, VerOrozoGameData mergeData)
    {
        var removedCount = ClearUnknown(mergeState.getMergeItemsBoard(), IsKnown)
            + mergeState.getMergeItemsStack().RemoveAll(piece => !IsKnown(piece))
            + mergeState.getMergeStorage().getMergeItemsStorage().RemoveAll(piece => !IsKnown(piece))
            + mergeState.getMergeStore().getBuyableItems().RemoveAll(offer =>
                offer?.getId() is not { } id || mergeData.getMergeStore().getOneOfItemPrices(id) == null);
        var tasks = mergeState.getCurrentTasks().Concat(mergeState.getNextTasks());
        if (tasks.All(task => task.getId() != "" && task.getCharacterId() != "" && task.getRequiredItems().TrueForAll(IsKnown)))
            return removedCount;
        mergeState.setCurrentTasks([]).setNextTasks([]);
        return removedCount + 1;

        bool IsKnown(MergeItemPlayerState? piece) => piece?.getId() is { } id && (mergeData.getOneOfMergeProducers(id) != null
            || piece.getCurrentLevel() >= 1 && piece.getCurrentLevel() <= mergeData.getOneOfMergeQueues(id)?.getMaxLevel());
    }

    /// <summary>Empties the places that hold unknown things: the content fills those of orders and flights again.</summary>
    static int ClearUnknown<T>(List<T?> slots, Func<T, bool> isKnown) where T : class
    {
        var clearedCount = 0;
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i] is not { } entry || isKnown(entry)) continue;
            slots[i] = null;
            clearedCount++;
        }
        return clearedCount;
    }
}
