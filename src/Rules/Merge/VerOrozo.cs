namespace com.bcv.qx.shared_session.handlers;

/// <summary>The merge board with its stack, storage and tasks.</summary>
public class VerOrozo : SessionHandler
{
    public const byte WIDTH = 10, HEIGHT = 5;
    public const int MAX_BOARD_ITEMS = WIDTH * HEIGHT;

    public VerOrozo(AllGameData gd, AllPlayerState ps, string? uid = null) : base(gd, ps, uid) { }
    public VerOrozo(SessionHandler parent) : base(parent) { }

    public static int coordinatesToIndex(int x, int y) => throw new NotImplementedException();
    public static (int x, int y) indexToCoordinates(int index) => throw new NotImplementedException();

    public SessionHandlerResult moveItem(string moving_item_id, string? item_id, int last_index, int new_index) => throw new NotImplementedException();
    public SessionHandlerResult collectCurrency(string item_id, int index) => throw new NotImplementedException();
    public SessionHandlerResult sellMergeItem(string item_id, int index) => throw new NotImplementedException();
    public SessionHandlerResult mergeItems(string item_id, int first_index, int second_index) => throw new NotImplementedException();
    public void updateCreatedItemsList(string item_id, int level) => throw new NotImplementedException();

    public SessionHandlerResult setMergeItemsList(string producer_id, List<byte>? items_list) => throw new NotImplementedException();
    public SessionHandlerResult rechargeableProduceItem(string item_id, int producer_index, int item_index) => throw new NotImplementedException();
    public SessionHandlerResult disposableProduceItem(string item_id, int producer_index, int item_index) => throw new NotImplementedException();
    public SessionHandlerResult leftoverProduceItem(string item_id, int producer_index, int item_index) => throw new NotImplementedException();
    public SessionHandlerResult selfProduceItem(string item_id, int producer_index, int item_index) => throw new NotImplementedException();
    public SessionHandlerResult speedupProducer(string item_id, int index, int expected_price) => throw new NotImplementedException();

    public bool enoughEnergy(int energyPrice) => throw new NotImplementedException();
    public int getEnergyAmount() => throw new NotImplementedException();

    public SessionHandlerResult collectSource(int building_id) => throw new NotImplementedException();
    public bool isReadyToCollectItem(string id, int buildingId) => throw new NotImplementedException();
    public void tryPutToStack(MergeItemPlayerState item) => throw new NotImplementedException();
    public SessionHandlerResult addItemToBoard(int index) => throw new NotImplementedException();

    public bool isStorageFull() => throw new NotImplementedException();
    public SessionHandlerResult putItemToStorage(string item_id, int index) => throw new NotImplementedException();
    public SessionHandlerResult removeItemFromStorage(string item_id, int storage_index, int item_index) => throw new NotImplementedException();
    public SessionHandlerResult buyStorageSlot() => throw new NotImplementedException();
    public SessionHandlerResult buyStorageDoubleSlot() => throw new NotImplementedException();

    public SessionHandlerResult setMergeTasks(List<MergeTaskPlayerState>? tasks_list) => throw new NotImplementedException();
    public SessionHandlerResult setNextMergeTasks(List<MergeTaskPlayerState>? tasks_list) => throw new NotImplementedException();
    public SessionHandlerResult completeTask(string queue_id) => throw new NotImplementedException();
    public SessionHandlerResult skipBuyTask(string queue_id) => throw new NotImplementedException();
    public SessionHandlerResult skipAdTask(string queue_id) => throw new NotImplementedException();

    public SessionHandlerResult initTutorial() => throw new NotImplementedException();
    public SessionHandlerResult completeTutorial() => throw new NotImplementedException();
}
