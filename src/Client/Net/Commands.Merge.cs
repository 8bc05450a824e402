using com.bcv.qx.entity.Dto;

namespace Client.Net;

/// <summary>Player actions in the workshop and its store. The rules in <see cref="GameRules.Merge"/> have the same names.</summary>
public sealed partial class AppNetwork
{
    /// <summary>A merge piece was taken from a service building.</summary>
    public void CollectSource(int buildingId) => Send(new CollectSourceRequestDto().setBuildingId(buildingId));

    /// <summary>The oldest piece of the stack was moved to the board.</summary>
    public void AddItemToBoard(int index) => Send(new AddItemToBoardRequestDto().setIndex(index));
    public void PutItemToStorage(string itemId, int index) => Send(new PutItemToStorageRequestDto().setItemId(itemId).setIndex(index));
    public void RemoveItemFromStorage(string itemId, int index, int itemIndex) =>
        Send(new RemoveItemFromStorageRequestDto().setItemId(itemId).setStorageIndex(index).setItemsIndex(itemIndex));
    public void BuyStorageSlot() => Send(new BuyStorageSlotRequestDto());
    public void BuyStorageDoubleSlot() => Send(new BuyStorageDoubleSlotRequestDto());
    public void MoveItem(string movingItemId, string? itemId, int lastIndex, int newIndex) =>
        Send(new MoveItemRequestDto().setMovingItemId(movingItemId).setItemId(itemId).setLastIndex(lastIndex).setNewIndex(newIndex));
    public void CollectCurrency(string itemId, int index) => Send(new CollectCurrencyRequestDto().setItemId(itemId).setIndex(index));
    public void SellMergeItem(string itemId, int index) => Send(new SellMergeItemRequestDto().setItemId(itemId).setIndex(index));
    public void MergeItems(string itemId, int firstIndex, int secondIndex) =>
        Send(new MergeItemsRequestDto().setItemId(itemId).setFirstIndex(firstIndex).setSecondIndex(secondIndex));

    /// <summary>A producer that cools down after its last tap has made a piece.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    public void RechargeableProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new RechargeableProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>A producer that disappears with its last tap has made a piece.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    public void DisposableProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new DisposableProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>A producer that turns into another piece with its last tap has made a piece.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    public void LeftoverProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new LeftoverProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>A producer that cools down after each piece has made a piece.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    public void SelfProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new SelfProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));
    public void SpeedupProducer(string itemId, int index, int price) =>
        Send(new SpeedupProducerRequestDto().setItemId(itemId).setIndex(index).setExpectedPrice(price));
    public void CompleteTask(string queueId) => Send(new CompleteTaskRequestDto().setQueueId(queueId));

    /// <summary>The player has paid for another task.</summary>
    public void SkipBuyTask(string queueId) => Send(new SkipBuyTaskRequestDto().setQueueId(queueId));

    /// <summary>The player has watched an advert for another task.</summary>
    public void SkipAdTask(string queueId) => Send(new SkipAdTaskRequestDto().setQueueId(queueId));

    /// <summary>The board was set up for the tutorial of the workshop.</summary>
    public void InitTutorial() => Send(new InitTutorialRequestDto());

    /// <summary>The tutorial of the workshop was completed.</summary>
    public void CompleteTutorial() => Send(new CompleteTutorialRequestDto());

    public void BuyEnergy(int index) => Send(new BuyEnergyRequestDto().setIndex(index));
    public void BuyEnergyAd() => Send(new BuyEnergyAdRequestDto());

    /// <summary>A piece was bought in the workshop's store.</summary>
    public void BuyItem(int index) => Send(new BuyItemRequestDto().setIndex(index));
}
