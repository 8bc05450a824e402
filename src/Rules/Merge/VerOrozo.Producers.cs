using static com.bcv.qx.shared_session.SessionErrors;

namespace com.bcv.qx.shared_session.handlers;

/// <summary>
/// Producers, which make a new piece with each tap. Some continue after a cooldown, others are used up. A producer with several products
/// makes nothing until <see cref="setMergeItemsList"/> has stored which ones come next.
/// </summary>
public partial class VerOrozo
{
    /// <summary>
    /// Adds to the list of pieces that a producer will make next. A producer with several products can make nothing while the list is
    /// empty.
    /// </summary>
    /// <param name="producer_id">The producer's id in the game data. All producers with this id share the list.</param>
    /// <param name="items_list">Indexes into its products, counted from 0.</param>
    public SessionHandlerResult setMergeItemsList(string producer_id, List<byte>? items_list)
    {
        if (items_list == null)
            return Refused(ELEMENT_NOT_EXISTS, "Items list is null");

        if (MergeState.getOneOfProducedItems(producer_id) is { } queue)
            queue.getIndexesList().AddRange(items_list);
        else
            MergeState.addElementToProducedItems(new MergeItemsListPlayerState().setId(producer_id).setIndexesList(items_list));
        return Done;
    }

    /// <summary>
    /// Makes a piece for one energy and uses up a tap. After its last tap, the producer cools down and then has all its taps again. One
    /// with several products is refused until <see cref="setMergeItemsList"/> has stored what it makes next.
    /// </summary>
    /// <param name="item_id">
    /// The producer's id. It decides which product is made, and is not compared with the producer in the cell.
    /// </param>
    /// <param name="producer_index">The producer's cell.</param>
    /// <param name="item_index">The empty cell for the new piece.</param>
    public SessionHandlerResult rechargeableProduceItem(string item_id, int producer_index, int item_index) =>
        ProduceWithCooldown(item_id, producer_index, item_index, coolsDownEachTime: false);

    /// <summary>
    /// Makes a piece without energy. The producer cools down after each one. All else is as in <see cref="rechargeableProduceItem"/>.
    /// </summary>
    public SessionHandlerResult selfProduceItem(string item_id, int producer_index, int item_index) =>
        ProduceWithCooldown(item_id, producer_index, item_index, coolsDownEachTime: true);

    /// <summary>
    /// Like <see cref="rechargeableProduceItem"/>, but after its last tap the producer disappears, and the piece may take its cell. A
    /// product that is cash goes to the player's balance instead of the board.
    /// </summary>
    public SessionHandlerResult disposableProduceItem(string item_id, int producer_index, int item_index) =>
        ProduceAndUseUp(item_id, producer_index, item_index, leavesLeftover: false);

    /// <summary>Like <see cref="rechargeableProduceItem"/>, but after its last tap the producer turns into another piece.</summary>
    public SessionHandlerResult leftoverProduceItem(string item_id, int producer_index, int item_index) =>
        ProduceAndUseUp(item_id, producer_index, item_index, leavesLeftover: true);

    /// <summary>Ends a producer's cooldown for money, and gives it all its taps. Refused if it does not cool down.</summary>
    /// <param name="item_id">
    /// The producer's id. It decides how long the cooldown is and how many taps there are, and is not compared with the producer in the
    /// cell.
    /// </param>
    /// <param name="index">The producer's cell.</param>
    /// <param name="expected_price">
    /// The price that the player saw, and pays if it is at most 1 off. Otherwise the command is refused, also for 0 when the real price is
    /// 1.
    /// </param>
    public SessionHandlerResult speedupProducer(string item_id, int index, int expected_price)
    {
        if (checkInput(item_id, index) is { } refusal)
            return refusal;
        if (getBoardItem(index) is not MergeProducerPlayerState producer)
            return Refused(WRONG_PLAYERSTATE, "No such merge producer state exist.");
        if (producer.getTimestamp() == 0)
            return Refused(WRONG_TIMER, "Merge producer is already charged.");
        if (FindProducerData(item_id) is not { } producerData)
            return Refused(WRONG_GAMEDATA, "No such merge producer data exist.");
        var readyTime = producerData.getCooldown() + producer.getTimestamp();
        if (readyTime < diffedTimestamp)
            return Refused(QUEUE_IS_NOT_READY, "Can't speed up producer because it is already charged.");
        var price = speedUp.GetPrice(readyTime, expected_price);
        if (!balance.enough(price))
            return Refused(LOW_COINS, $"Not enough cash. needs {balance.DescribePriceAndBalance(price)}");
        if (expected_price == 0 && player.getSpeedupCost(readyTime).getAmount() != 0)
            return Refused(WRONG_SPEEDUP_PRICE, "Price from user should not be zero.");
        if (price.getAmount() != expected_price)
            return Refused(WRONG_SPEEDUP_PRICE,
                $"Speedup expected_price is wrong (should be +-{price.getAmount()}). Check your client time.");

        balance.Pay(price, producer.getId(), "speed_up_merge_producer");
        producer.setCurrentTap(producerData.getTapAmount()).setTimestamp(0);
        return Done;
    }

    /// <summary>
    /// Makes a piece with a producer that needs a cooldown. When the cooldown is over, the producer first gets all its taps again.
    /// </summary>
    /// <param name="coolsDownEachTime">
    /// True: it cools down after each piece and needs no energy. False: it cools down after its last tap, and each piece uses one energy.
    /// </param>
    SessionHandlerResult ProduceWithCooldown(string item_id, int producer_index, int item_index, bool coolsDownEachTime)
    {
        if (RefuseIfCannotProduce(item_id, producer_index, item_index) is { } refusal)
            return refusal;
        if (isBoardFull())
            return Refused(MAX_NUMBER_OF_SLOTS_REACHED, "Merge board is full.");
        if (getBoardItem(producer_index) is not MergeProducerPlayerState producer)
            return Refused(WRONG_PLAYERSTATE, "No such merge producer state exist.");
        if (!IsEmptyCell(item_index))
            return RefuseOccupiedCell(item_index);
        var producerData = FindProducerData(item_id)!;
        if (producer.getTimestamp() != 0 && diffedTimestamp < producer.getTimestamp() + producerData.getCooldown())
            return Refused(WRONG_TIMER, "Merge producer is charging.");
        if (getProducedItemData(producerData) is not { } product)
            return NothingToProduceRefusal;
        if (producer.getTimestamp() != 0)
            producer.setTimestamp(0).setCurrentTap(producerData.getTapAmount());
        if (!coolsDownEachTime && useEnergy(item_id).Refusal is { } energyRefusal)
            return energyRefusal;

        PlaceProduct(producerData, product, item_index);
        if (!coolsDownEachTime)
            producer.setCurrentTap(Math.Max(producer.getCurrentTap() - 1, 0));
        if (coolsDownEachTime || producer.getCurrentTap() == 0)
            producer.setTimestamp(diffedTimestamp);
        return Done;
    }

    /// <summary>Makes a piece for one energy with a producer that has a limited number of taps and no cooldown.</summary>
    /// <param name="leavesLeftover">
    /// With the last tap, the producer turns into another piece if this is true, else it disappears. Only a producer that disappears adds
    /// cash to the player's balance instead of the board.
    /// </param>
    SessionHandlerResult ProduceAndUseUp(string item_id, int producer_index, int item_index, bool leavesLeftover)
    {
        if (RefuseIfCannotProduce(item_id, producer_index, item_index) is { } refusal)
            return refusal;
        if (getBoardItem(producer_index) is not MergeProducerPlayerState producer)
            return Refused(WRONG_PLAYERSTATE, "No such merge producer state exist.");
        if (producer.getCurrentTap() <= 0)
            return Refused(WRONG_INPUT, "Merge producer exhausted.");
        var isLastTap = producer.getCurrentTap() == 1;
        var freesOwnCell = isLastTap && !leavesLeftover;
        if (!freesOwnCell && isBoardFull())
            return Refused(MAX_NUMBER_OF_SLOTS_REACHED, "Merge board is full.");
        if (!IsEmptyCell(item_index) && !(freesOwnCell && item_index == producer_index))
            return RefuseOccupiedCell(item_index);
        var producerData = FindProducerData(item_id)!;
        if (getProducedItemData(producerData) is not { } product)
            return NothingToProduceRefusal;
        if (useEnergy(item_id).Refusal is { } energyRefusal)
            return energyRefusal;

        producer.setCurrentTap(producer.getCurrentTap() - 1);
        if (isLastTap)
            Board[producer_index] = null;
        PlaceProduct(producerData, product, item_index, paysOutCash: !leavesLeftover);
        if (isLastTap && leavesLeftover && producerData is LeftoverMergeProducerGameData leftover)
            PlacePiece(producer_index, CreateConfiguredPiece(leftover.getLeftoverId(), leftover.getLevel(), leftover.getIsBlocked()));
        return Done;
    }

    /// <summary>
    /// A refusal when a cell lies outside the board, or when the id does not belong to a producer that can make pieces; else null.
    /// </summary>
    SessionHandlerResult? RefuseIfCannotProduce(string item_id, int producer_index, int item_index)
    {
        if (checkInput(item_id, producer_index, item_index) is { } refusal)
            return refusal;
        if (FindProducerData(item_id) is not { } producerData)
            return Refused(WRONG_GAMEDATA, "No such merge producer data exist.");
        if (!producerData.getCanProduce())
            return Refused(WRONG_INPUT, "Merge producer can't produce items.");
        return null;
    }

    /// <summary>The refusal when the list of what a producer makes next is empty.</summary>
    static SessionHandlerResult NothingToProduceRefusal => Refused(ELEMENT_NOT_EXISTS, "No produced items list exist.");

    /// <summary>
    /// The piece that a producer makes next: its only product, or the next one in its list. The entry stays in the list. Null when the list
    /// is empty.
    /// </summary>
    MergeItemGameData? getProducedItemData(MergeProducerGameData producerData)
    {
        var products = producerData.getProducedItems();
        if (products.Count == 1)
            return products[0];
        return MergeState.getOneOfProducedItems(producerData.getId())?.getIndexesList() is [var productIndex, ..]
            ? products.ElementAtOrDefault(productIndex) ?? products.LastOrDefault() : null;
    }

    /// <summary>
    /// Puts a new product on the board, and removes its entry from the producer's list. Its level then counts as seen by the player.
    /// </summary>
    /// <param name="item_index">The cell for the product.</param>
    /// <param name="paysOutCash">Whether a product that is cash goes to the player's balance instead of the board.</param>
    void PlaceProduct(MergeProducerGameData producerData, MergeItemGameData product, int item_index, bool paysOutCash = false)
    {
        if (producerData.getProducedItems().Count > 1)
            MergeState.getOneOfProducedItems(producerData.getId())!.removeElementFromIndexesList(0);
        if (paysOutCash && product.getId() == CASH)
            AddCurrency(CurrencyType.CASH, product.getLevel());
        else
            PlacePiece(item_index, CreateConfiguredPiece(product.getId(), product.getLevel(), product.getIsBlocked()));
    }
}
