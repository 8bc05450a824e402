using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>Where pieces wait: the stack that brings them to the board, and the shelf for those that are in the way.</summary>
public partial class VerOrozo
{
    const byte MAX_STACK_SIZE = 99, MAX_STORAGE_SIZE = 50;

    MergeStoragePlayerState Shelf => Game.getMergeStorage();
    int Slots => Plan.getMergeStorage().getInitialSlots() + Shelf.getUpgradedSlots();

    public bool isReadyToCollectItem(string id, int buildingId) =>
        state.getPublicState().getOneOfBuildings(buildingId) is CommunityBuildingPlayerState building
        && data.getOneOfBuildings(id) is CommunityBuildingGameData plan
        && building.getCollectingTimestamp() + plan.getRechargeTime() < diffedTimestamp;

    /// <summary>Brings the next piece of a community building to the stack. Screens ask first whether it is ready.</summary>
    public SessionHandlerResult collectSource(int building_id)
    {
        if (state.getPublicState().getOneOfBuildings(building_id) is not CommunityBuildingPlayerState building)
            return Refused(WRONG_PLAYERSTATE, "No such building exist.");
        var source = (data.getOneOfBuildings(building.getDataId()) as CommunityBuildingGameData)?.getMergeQueue();
        if (source == null || Plan.getOneOfSourceQueues(source)?.getQueueItems() is not { Count: > 0 } queue)
            return Refused(WRONG_GAMEDATA, "No such merge queue exist.");

        var turn = building.getMergeQueuePos() < queue.Count ? building.getMergeQueuePos() : 0;
        tryPutToStack(Piece(queue[turn].getId(), queue[turn].getLevel(), false));
        building.setMergeQueuePos((turn + 1) % queue.Count).setCollectingTimestamp(diffedTimestamp);
        return Done;
    }

    public bool isStackFull() => Game.getMergeItemsStack().Count >= MAX_STACK_SIZE;

    /// <summary>A full stack loses the piece: screens ask first.</summary>
    public void tryPutToStack(MergeItemPlayerState item)
    {
        if (!isStackFull())
            PutToStack(item);
    }

    /// <summary>What was paid for is kept, however full the stack is.</summary>
    internal void PutToStack(MergeItemPlayerState item)
    {
        Game.addElementToMergeItemsStack(item);
        updateCreatedItemsList(item.getId(), item.getCurrentLevel());
    }

    public SessionHandlerResult addItemToBoard(int index)
    {
        if (checkCell(index) is { } refusal)
            return refusal;
        if (Game.getMergeItemsStack() is not [var next, ..])
            return Refused(WRONG_INPUT, "No items in merge item stack.");
        if (isBoardFull())
            return Refused(MAX_NUMBER_OF_SLOTS_REACHED, "Merge board if full.");
        if (!IsFree(index))
            return Occupied(index);

        Game.removeElementFromMergeItemsStack(0);
        Board[index] = next;
        return Done;
    }

    public bool isStorageFull() => Shelf.getMergeItemsStorage().Count >= Slots;

    public SessionHandlerResult putItemToStorage(string item_id, int index)
    {
        if (checkInput(item_id, index) is { } refusal)
            return refusal;
        if (getBoardItem(index) is not { } item)
            return Refused(ELEMENT_NOT_EXISTS, "There is no such item on merge board.");
        if (isStorageFull())
            return Refused(NO_SPARE_SLOT, "There is no free space in storage.");

        Board[index] = null;
        Shelf.addElementToMergeItemsStorage(item);
        return Done;
    }

    public SessionHandlerResult removeItemFromStorage(string item_id, int storage_index, int item_index)
    {
        if (checkInput(item_id, item_index) is { } refusal)
            return refusal;
        if (Shelf.getMergeItemsStorage().ElementAtOrDefault(storage_index) is not { } item)
            return Refused(WRONG_INPUT, "Item coordinates are incorrect.");
        if (item.getId() != item_id)
            return Refused(ELEMENT_NOT_EXISTS, "There is different item in storage.");
        if (!IsFree(item_index))
            return Occupied(item_index);

        Shelf.removeElementFromMergeItemsStorage(storage_index);
        Board[item_index] = item;
        return Done;
    }

    public SessionHandlerResult buyStorageSlot() =>
        BuySlots(1, slot => slot.getTokenPrice(), "buy_merge_storage_slot", "Not enough tokens to buy merge storage slot.");

    public SessionHandlerResult buyStorageDoubleSlot() =>
        BuySlots(2, slot => slot.getCashPrice(), "buy_merge_storage_double_slot", "Not enough cashs to buy double merge storage slots.");

    /// <summary>The row of the last of these slots has the price for all of them together.</summary>
    SessionHandlerResult BuySlots(int count, Func<MergeStorageSlotGameData, PriceGameData> priceOf, string type, string tooDear)
    {
        if (Slots + count > MAX_STORAGE_SIZE)
            return Refused(WRONG_INPUT, "Max storage slots amount reached.");
        var price = priceOf(Plan.getMergeStorage().getStorageSlots()[Slots + count - 1]);
        if (!balance.enough(price))
            return Refused(LOW_COINS, tooDear);

        var bought = Shelf.getUpgradedSlots() + count;
        balance.Pay(price, $"merge_storage_{bought}", type);
        Shelf.setUpgradedSlots(bought);
        return Done;
    }
}
