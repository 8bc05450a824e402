using Records;
using com.bcv.qx.entity.GameData;

namespace com.bcv.qx.entity.PlayerState;

/// <summary>Prepares a save for the game after it was read.</summary>
public static class LoadedSave
{
    /// <summary>Characters. The game itself does not allow longer names, but a save can be edited by hand.</summary>
    const int MaxZooNameLength = 40;

    /// <summary>Cells from the zoo's entrance. Larger numbers would make loops over cells endless.</summary>
    const int MaxCoordinate = 1000;

    /// <summary>More than any barn holds.</summary>
    const int MaxItemAmount = 1_000_000;

    /// <summary>
    /// Adds missing records, and a balance for each currency of the game. The index of a balance is the currency's id. Also limits
    /// coordinates and the length of the zoo's name. Returns the same save.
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

    /// <summary>Limits a coordinate to the range in which a zoo can lie.</summary>
    public static int ClampCoordinate(int coordinate) => Math.Clamp(coordinate, -MaxCoordinate, MaxCoordinate);

    /// <summary>
    /// Removes everything that is missing in this version's game data and would cause errors. Also limits all numbers, levels and upgrades
    /// to valid values.
    /// </summary>
    /// <returns>True if anything was removed, or a level or upgrade was lowered.</returns>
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
            // The timestamp makes the stand offer new items as soon as the player looks at it.
            marketplace.setMarketplaceItems([]).setSpareItems([]).setTimestamp(0);
            removedCount++;
        }
        var barn = publicState.getBarnCapacity();
        var levelProgress = publicState.getPlayerLevelExp();
        var milestone = publicState.getPlayerMilestone();
        levelProgress.setCurrentLevel(Math.Max(1, levelProgress.getCurrentLevel()));
        removedCount += LowerToMax(barn.getCurUpgrade(), data.getBarnUpgrades().Count - 1, barn.setCurUpgrade)
            + LowerToMax(levelProgress.getCurrentLevel(), data.getPlayerLevelExp().getRequiredExpLevel().Count,
                levelProgress.setCurrentLevel)
            + LowerToMax(milestone.getCurrentMilestone(), data.getMilestones().Count - 1, milestone.setCurrentMilestone);
        return removedCount > 0;

        // The plot is being cleared, but the game data does not say how long that takes.
        bool IsClearingWithoutEnd(ExpansionPlayerState plot) =>
            plot.getTimer() != 0 && data.getWorld().getExpansionsRequirements().ElementAtOrDefault(plot.getId()) == null;
    }

    /// <summary>True if the game data has an item with this id. False for null.</summary>
    static bool HasItem(this AllGameData data, string? id) => id != null && data.getOneOfItems(id) != null;

    /// <summary>Removes unknown items and animals from a building, and lowers a fertilizer building's level if it is too high.</summary>
    /// <returns>The number of changes.</returns>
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
            case FertilizerBuildingPlayerState fertilizer
                when data.getOneOfFertilizerUpgrades(fertilizer.getDataId()) is { } fertilizerData:
                return LowerToMax(fertilizer.getLevel(), fertilizerData.getFertilizer().Count - 1, fertilizer.setLevel);
            case FieldPlayerState field when field.getCurrentCrop() != "" && !data.HasItem(field.getCurrentCrop()):
                field.setCurrentCrop("").setGrowTimer(0);
                return 1;
            default:
                return 0;
        }
    }

    /// <summary>Removes items that the building does not produce, and starts the first of the others if all of them wait.</summary>
    /// <returns>How many were removed.</returns>
    static int RemoveUnknownItems(List<ProductionItemPlayerState> queue, BuildObjectGameData? productionData, AllGameData data)
    {
        var recipes = (productionData as ProductionGameData)?.getCraftItems();
        var removedCount =
            queue.RemoveAll(item => !data.HasItem(item?.getItemDataId()) || recipes?.Contains(item!.getItemDataId()) == false);
        // A waiting item starts when an earlier one is collected. If only waiting items are left, the first must start now.
        if (queue.TrueForAll(item => item.getBusy())) queue.FirstOrDefault()?.setBusy(false);
        return removedCount;
    }

    /// <summary>Calls <paramref name="setValue"/> with the maximum if the value is above it.</summary>
    /// <returns>1 if the value was too high, else 0.</returns>
    static int LowerToMax(int value, int max, Func<int, object> setValue)
    {
        if (value <= max) return 0;
        setValue(max);
        return 1;
    }

    /// <summary>
    /// Removes unknown pieces from the merge board, its stack, storage and store. If a task asks for an unknown piece, all tasks are
    /// removed; new ones follow.
    /// </summary>
    /// <returns>How many pieces were removed. All tasks together count as one.</returns>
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

    /// <summary>Sets entries with unknown items to null. The game creates new orders and flights for them.</summary>
    /// <returns>How many.</returns>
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
