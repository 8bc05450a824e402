using com.bcv.qx.entity.Dto;

namespace Client.Net;

/// <summary>
/// Reports player actions in the workshop and its store to the server, after the rules have carried them out. In local play, nothing is
/// sent. The rules in <see cref="GameRules.Merge"/> and <see cref="GameRules.MergeStore"/> have the same names. An item id names the kind
/// of a piece; an index is a cell of the board, from 0, if nothing else is said.
/// </summary>
public sealed partial class AppNetwork
{
    /// <summary>A piece was taken from a service building, and put on the stack of pieces that wait for a place on the board.</summary>
    /// <param name="buildingId">The id of this one building, not of its kind.</param>
    public void CollectSource(int buildingId) => Send(new CollectSourceRequestDto().setBuildingId(buildingId));

    /// <summary>The oldest piece of the stack of new pieces was moved to the board.</summary>
    /// <param name="index">The cell to which it was moved.</param>
    public void AddItemToBoard(int index) => Send(new AddItemToBoardRequestDto().setIndex(index));

    /// <summary>A piece was moved from a cell of the board to the storage.</summary>
    public void PutItemToStorage(string itemId, int index) => Send(new PutItemToStorageRequestDto().setItemId(itemId).setIndex(index));

    /// <summary>A piece was moved from the storage to the board.</summary>
    /// <param name="index">Its position in the storage.</param>
    /// <param name="itemIndex">The cell to which it was moved.</param>
    public void RemoveItemFromStorage(string itemId, int index, int itemIndex) =>
        Send(new RemoveItemFromStorageRequestDto().setItemId(itemId).setStorageIndex(index).setItemsIndex(itemIndex));

    /// <summary>The player has bought one more place in the storage.</summary>
    public void BuyStorageSlot() => Send(new BuyStorageSlotRequestDto());

    /// <summary>The player has bought two more places in the storage at once.</summary>
    public void BuyStorageDoubleSlot() => Send(new BuyStorageDoubleSlotRequestDto());

    /// <summary>A piece was moved to an empty cell, or has changed places with another one.</summary>
    /// <param name="movingItemId">The moved piece.</param>
    /// <param name="itemId">The piece that was in the new cell; null if that was empty.</param>
    /// <param name="lastIndex">The cell in which the moved piece lay.</param>
    /// <param name="newIndex">The cell in which it lies now.</param>
    public void MoveItem(string movingItemId, string? itemId, int lastIndex, int newIndex) =>
        Send(new MoveItemRequestDto().setMovingItemId(movingItemId).setItemId(itemId).setLastIndex(lastIndex).setNewIndex(newIndex));

    /// <summary>A piece of energy or tokens was taken from the board, and its value was added to the player's balance.</summary>
    public void CollectCurrency(string itemId, int index) => Send(new CollectCurrencyRequestDto().setItemId(itemId).setIndex(index));

    /// <summary>A piece was sold for tokens.</summary>
    public void SellMergeItem(string itemId, int index) => Send(new SellMergeItemRequestDto().setItemId(itemId).setIndex(index));

    /// <summary>Two equal pieces were merged into one.</summary>
    /// <param name="itemId">The kind of both pieces before that.</param>
    /// <param name="firstIndex">The cell from which a piece was dragged.</param>
    /// <param name="secondIndex">The cell in which the new piece lies.</param>
    public void MergeItems(string itemId, int firstIndex, int secondIndex) =>
        Send(new MergeItemsRequestDto().setItemId(itemId).setFirstIndex(firstIndex).setSecondIndex(secondIndex));

    /// <summary>A producer with several taps has made a piece. It cools down when its taps are used up.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    /// <param name="producerIndex">The producer's cell.</param>
    /// <param name="itemIndex">The cell of the new piece.</param>
    public void RechargeableProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new RechargeableProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>A producer with several taps has made a piece. It disappears with its last tap.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    /// <param name="producerIndex">The producer's cell.</param>
    /// <param name="itemIndex">The cell of the new piece.</param>
    public void DisposableProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new DisposableProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>A producer with several taps has made a piece. It turns into another piece with its last tap.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    /// <param name="producerIndex">The producer's cell.</param>
    /// <param name="itemIndex">The cell of the new piece.</param>
    public void LeftoverProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new LeftoverProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>A producer that needs no energy and cools down after each piece has made one.</summary>
    /// <param name="itemId">The id of the producer, not of the new piece.</param>
    /// <param name="producerIndex">The producer's cell.</param>
    /// <param name="itemIndex">The cell of the new piece.</param>
    public void SelfProduceItem(string itemId, int producerIndex, int itemIndex) =>
        Send(new SelfProduceItemRequestDto().setItemId(itemId).setProducerIndex(producerIndex).setItemIndex(itemIndex));

    /// <summary>The player has paid to end a producer's cooldown.</summary>
    /// <param name="itemId">The id of the producer's kind.</param>
    /// <param name="price">The price that the player has seen.</param>
    public void SpeedupProducer(string itemId, int index, int price) =>
        Send(new SpeedupProducerRequestDto().setItemId(itemId).setIndex(index).setExpectedPrice(price));

    /// <summary>The player has delivered the pieces for a task, and the next one of its queue has begun.</summary>
    /// <param name="queueId">The id of the queue to which the task belongs.</param>
    public void CompleteTask(string queueId) => Send(new CompleteTaskRequestDto().setQueueId(queueId));

    /// <summary>The player has paid to replace a task with the next one of its queue, without a reward.</summary>
    public void SkipBuyTask(string queueId) => Send(new SkipBuyTaskRequestDto().setQueueId(queueId));

    /// <summary>The player has watched an advert to replace a task with the next one of its queue, without a reward.</summary>
    public void SkipAdTask(string queueId) => Send(new SkipAdTaskRequestDto().setQueueId(queueId));

    /// <summary>The board was set up for the tutorial of the workshop.</summary>
    public void InitTutorial() => Send(new InitTutorialRequestDto());

    /// <summary>The tutorial of the workshop was completed.</summary>
    public void CompleteTutorial() => Send(new CompleteTutorialRequestDto());

    /// <summary>A piece that produces energy was bought in the workshop's store.</summary>
    /// <param name="index">The index of the offer among the store's fixed offers in the game data.</param>
    public void BuyEnergy(int index) => Send(new BuyEnergyRequestDto().setIndex(index));

    /// <summary>The player has watched an advert, and has then bought the piece that it unlocks, which produces energy.</summary>
    public void BuyEnergyAd() => Send(new BuyEnergyAdRequestDto());

    /// <summary>A piece was bought in the workshop's store.</summary>
    /// <param name="index">The index among the store's changing offers in the save.</param>
    public void BuyItem(int index) => Send(new BuyItemRequestDto().setIndex(index));
}
