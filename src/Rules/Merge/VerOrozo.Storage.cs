using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>
/// Pieces that are not on the board: the stack holds new pieces until there is room for them, and in the storage the player keeps pieces
/// for later.
/// </summary>
public partial class VerOrozo
{
    /// <summary>How many pieces the stack takes. Pieces that the player paid for are added even beyond that.</summary>
    const byte MAX_STACK_SIZE = 99;

    /// <summary>How many slots the storage can have.</summary>
    const byte MAX_STORAGE_SIZE = 50;

    /// <summary>The storage in the player's save: its pieces, and how many slots were bought.</summary>
    MergeStoragePlayerState StorageState => MergeState.getMergeStorage();
    /// <summary>How many slots the player's storage has, with those that were bought.</summary>
    int StorageSlots => MergeData.getMergeStorage().getInitialSlots() + StorageState.getUpgradedSlots();

    /// <summary>
    /// Whether it is time for the next merge piece of a service building. Only the time is checked, so this can be true during
    /// construction. False when there is no such service building.
    /// </summary>
    /// <param name="id">The building's id in the game data.</param>
    /// <param name="buildingId">Its id in the save.</param>
    public bool isReadyToCollectItem(string id, int buildingId) =>
        state.getPublicState().getOneOfBuildings(buildingId) is CommunityBuildingPlayerState building
        && data.getOneOfBuildings(id) is CommunityBuildingGameData buildingData
        && building.getCollectingTimestamp() + buildingData.getRechargeTime() < diffedTimestamp;

    /// <summary>
    /// Brings the next merge piece of a service building to the stack, and starts the wait for the one after it. When the stack is full,
    /// the piece is lost. It does not check whether the piece is ready: call <see cref="isReadyToCollectItem"/> first.
    /// </summary>
    /// <param name="building_id">The building's id in the save.</param>
    public SessionHandlerResult collectSource(int building_id)
    {
        if (state.getPublicState().getOneOfBuildings(building_id) is not CommunityBuildingPlayerState building)
            return Refused(WRONG_PLAYERSTATE, "No such building exist.");
        var queueId = (data.getOneOfBuildings(building.getDataId()) as CommunityBuildingGameData)?.getMergeQueue();
        if (queueId == null || MergeData.getOneOfSourceQueues(queueId)?.getQueueItems() is not { Count: > 0 } queue)
            return Refused(WRONG_GAMEDATA, "No such merge queue exist.");

        var queuePosition = building.getMergeQueuePos() < queue.Count ? building.getMergeQueuePos() : 0;
        tryPutToStack(CreatePiece(queue[queuePosition].getId(), queue[queuePosition].getLevel(), false));
        building.setMergeQueuePos((queuePosition + 1) % queue.Count).setCollectingTimestamp(diffedTimestamp);
        return Done;
    }

    /// <summary>Whether <see cref="tryPutToStack"/> would lose a piece.</summary>
    public bool isStackFull() => MergeState.getMergeItemsStack().Count >= MAX_STACK_SIZE;

    /// <summary>
    /// Adds a piece to the stack; its level then counts as seen by the player. When the stack is full, the piece is lost: call
    /// <see cref="isStackFull"/> first.
    /// </summary>
    public void tryPutToStack(MergeItemPlayerState item)
    {
        if (!isStackFull())
            PutToStack(item);
    }

    /// <summary>
    /// Adds a piece to the stack even when it is full, so that nothing the player paid for is lost. Its level then counts as seen by the
    /// player.
    /// </summary>
    internal void PutToStack(MergeItemPlayerState item)
    {
        MergeState.addElementToMergeItemsStack(item);
        updateCreatedItemsList(item.getId(), item.getCurrentLevel());
    }

    /// <summary>Moves the oldest piece of the stack to the board. Refused when the stack is empty or the cell is not.</summary>
    /// <param name="index">An empty cell.</param>
    public SessionHandlerResult addItemToBoard(int index)
    {
        if (RefuseIfOutsideBoard(index) is { } refusal)
            return refusal;
        if (MergeState.getMergeItemsStack() is not [var piece, ..])
            return Refused(WRONG_INPUT, "No items in merge item stack.");
        if (isBoardFull())
            return Refused(MAX_NUMBER_OF_SLOTS_REACHED, "Merge board if full.");
        if (!IsEmptyCell(index))
            return RefuseOccupiedCell(index);

        MergeState.removeElementFromMergeItemsStack(0);
        Board[index] = piece;
        return Done;
    }

    /// <summary>Whether all storage slots that the player has are in use.</summary>
    public bool isStorageFull() => StorageState.getMergeItemsStorage().Count >= StorageSlots;

    /// <summary>Moves a piece from the board to the storage. Refused when the storage is full.</summary>
    /// <param name="item_id">Refused when empty, but not compared with the piece in the cell.</param>
    /// <param name="index">The piece's cell.</param>
    public SessionHandlerResult putItemToStorage(string item_id, int index)
    {
        if (checkInput(item_id, index) is { } refusal)
            return refusal;
        if (getBoardItem(index) is not { } piece)
            return Refused(ELEMENT_NOT_EXISTS, "There is no such item on merge board.");
        if (isStorageFull())
            return Refused(NO_SPARE_SLOT, "There is no free space in storage.");

        Board[index] = null;
        StorageState.addElementToMergeItemsStorage(piece);
        return Done;
    }

    /// <summary>Moves a piece from the storage to the board.</summary>
    /// <param name="item_id">The piece's id. It must match the piece in the storage.</param>
    /// <param name="storage_index">The piece's place in the storage, counted from 0.</param>
    /// <param name="item_index">An empty cell.</param>
    public SessionHandlerResult removeItemFromStorage(string item_id, int storage_index, int item_index)
    {
        if (checkInput(item_id, item_index) is { } refusal)
            return refusal;
        if (StorageState.getMergeItemsStorage().ElementAtOrDefault(storage_index) is not { } piece)
            return Refused(WRONG_INPUT, "Item coordinates are incorrect.");
        if (piece.getId() != item_id)
            return Refused(ELEMENT_NOT_EXISTS, "There is different item in storage.");
        if (!IsEmptyCell(item_index))
            return RefuseOccupiedCell(item_index);

        StorageState.removeElementFromMergeItemsStorage(storage_index);
        Board[item_index] = piece;
        return Done;
    }

    /// <summary>Buys one storage slot for tokens. Refused when the storage has 50 already.</summary>
    public SessionHandlerResult buyStorageSlot() =>
        BuySlots(1, slot => slot.getTokenPrice(), "buy_merge_storage_slot", "Not enough tokens to buy merge storage slot.");

    /// <summary>Buys two storage slots at once, for cash. Refused when the storage would have more than 50.</summary>
    public SessionHandlerResult buyStorageDoubleSlot() =>
        BuySlots(2, slot => slot.getCashPrice(), "buy_merge_storage_double_slot", "Not enough cashs to buy double merge storage slots.");

    /// <summary>Buys several slots at once. The game data has the price for all of them in the row of the last slot.</summary>
    /// <param name="getPrice">Picks the price in tokens or in cash from that row.</param>
    /// <param name="type">The name of the purchase in analytics reports.</param>
    /// <param name="lowCoinsMessage">The error message when the player has too little money.</param>
    SessionHandlerResult BuySlots(int count, Func<MergeStorageSlotGameData, PriceGameData> getPrice, string type, string lowCoinsMessage)
    {
        if (StorageSlots + count > MAX_STORAGE_SIZE)
            return Refused(WRONG_INPUT, "Max storage slots amount reached.");
        var price = getPrice(MergeData.getMergeStorage().getStorageSlots()[StorageSlots + count - 1]);
        if (!balance.enough(price))
            return Refused(LOW_COINS, lowCoinsMessage);

        var upgradedSlots = StorageState.getUpgradedSlots() + count;
        balance.Pay(price, $"merge_storage_{upgradedSlots}", type);
        StorageState.setUpgradedSlots(upgradedSlots);
        return Done;
    }
}
