using static Rules.Tests.MergeZoo;

namespace Rules.Tests;

public class MergeStorageTests
{
    readonly MergeZoo zoo = new();

    public MergeStorageTests()
    {
        zoo.Plan.setMergeStorage(new MergeStorageGameData().setInitialSlots(1).setStorageSlots([.. Enumerable.Range(0, 50).Select(n =>
                new MergeStorageSlotGameData()
                    .setSlotNumber(n).setTokenPrice(new PriceGameData().setCurrencyId(CurrencyType.TOKEN).setAmount(10 + n))
                    .setCashPrice(Zoo.Cash(20 + n)))]))
            .setSourceQueues([new FacilitiesMergeQueuesGameData().setId("cafe")
                .setQueueItems([new MergeItemGameData().setId("box_1").setLevel(1), new MergeItemGameData().setId("eggs").setLevel(2)])]);
        zoo.Zoo.Data.addElementToBuildings(new CommunityBuildingGameData().setMergeQueue("cafe").setRechargeTime(Minute).setId("cafe"));
    }

    MergeStoragePlayerState Shelf => zoo.Game.getMergeStorage();
    List<MergeItemPlayerState> Stack => zoo.Game.getMergeItemsStack();

    public static TheoryData<string, Action<MergeStorageTests>, Func<VerOrozo, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "no building", t => { }, r => r.collectSource(1), WRONG_PLAYERSTATE, "No such building exist." },
        { "not a source", t => t.zoo.Zoo.Place(new HabitatPlayerState(), "lion_rock"), r => r.collectSource(1), WRONG_PLAYERSTATE,
            "No such building exist." },
        { "above the board", t => { }, r => r.addItemToBoard(-1), WRONG_INPUT, "Item coordinates are incorrect." },
        { "empty stack", t => t.zoo.Fill(), r => r.addItemToBoard(0), WRONG_INPUT, "No items in merge item stack." },
        { "full board", t => { t.Stack.Add(Piece("eggs", 1)); t.zoo.Fill(); }, r => r.addItemToBoard(0), MAX_NUMBER_OF_SLOTS_REACHED,
            "Merge board if full." },
        { "from the stack onto a piece", t => { t.Stack.Add(Piece("eggs", 1)); t.zoo[0] = Piece("eggs", 1); }, r => r.addItemToBoard(0),
            BOARD_CELL_OCCUPIED, "Provided cell with coordinates x = 1 and y = 1 occupied." },
        { "nothing to store", t => { }, r => r.putItemToStorage("eggs", 0), ELEMENT_NOT_EXISTS, "There is no such item on merge board." },
        { "full storage", t => { t.Shelf.addElementToMergeItemsStorage(Piece("eggs", 1)); t.zoo[0] = Piece("eggs", 1); },
            r => r.putItemToStorage("eggs", 0), NO_SPARE_SLOT, "There is no free space in storage." },
        { "empty slot", t => { }, r => r.removeItemFromStorage("eggs", 0, 0), WRONG_INPUT, "Item coordinates are incorrect." },
        { "other piece in the slot", t => t.Shelf.addElementToMergeItemsStorage(Piece("light", 1)),
            r => r.removeItemFromStorage("eggs", 0, 0), ELEMENT_NOT_EXISTS, "There is different item in storage." },
        { "from the shelf onto a piece", t => { t.Shelf.addElementToMergeItemsStorage(Piece("eggs", 1)); t.zoo[0] = Piece("eggs", 1); },
            r => r.removeItemFromStorage("eggs", 0, 0), BOARD_CELL_OCCUPIED, "Provided cell with coordinates x = 1 and y = 1 occupied." },
        { "too few tokens", t => t.zoo.Zoo[CurrencyType.TOKEN] = 10, r => r.buyStorageSlot(), LOW_COINS,
            "Not enough tokens to buy merge storage slot." },
        { "too little cash", t => t.zoo.Zoo[CurrencyType.CASH] = 21, r => r.buyStorageDoubleSlot(), LOW_COINS,
            "Not enough cashs to buy double merge storage slots." },
        { "last slot", t => t.Shelf.setUpgradedSlots(49), r => r.buyStorageSlot(), WRONG_INPUT, "Max storage slots amount reached." },
        { "one slot left of two", t => t.Shelf.setUpgradedSlots(48), r => r.buyStorageDoubleSlot(), WRONG_INPUT,
            "Max storage slots amount reached." },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MergeStorageTests> arrange, Func<VerOrozo, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.Zoo.Refuses(_ => command(zoo.Rules), code, message);
    }

    [Theory]
    [InlineData(0, 0, "box_1 1", 1)]
    [InlineData(1, 0, "eggs 2", 0)]
    [InlineData(2, 98, "box_1 1", 1)]
    [InlineData(0, 99, null, 1)]
    public void A_building_brings_its_pieces_by_turns_while_the_stack_has_room(int turn, int waiting, string? brought, int next)
    {
        var cafe = zoo.Zoo.Place(new CommunityBuildingPlayerState(), "cafe").setMergeQueuePos(turn)
            .setCollectingTimestamp(Zoo.Now - Minute - 1);
        Stack.AddRange(Enumerable.Repeat(Piece("light", 1), waiting));
        Assert.True(zoo.Rules.isReadyToCollectItem("cafe", 1));

        zoo.Zoo.Accepts(zoo.Rules.collectSource(1));

        Assert.Equal(brought == null ? [] : [brought], Stack.Skip(waiting).Select(Short));
        Assert.Equal((next, Zoo.Now), (cafe.getMergeQueuePos(), cafe.getCollectingTimestamp()));
        Assert.False(zoo.Rules.isReadyToCollectItem("cafe", 1));
    }

    [Fact]
    public void Pieces_go_from_the_stack_to_the_board_to_the_shelf_and_back()
    {
        Stack.AddRange([Piece("eggs", 1), Piece("light", 2)]);
        zoo.Zoo.Accepts(zoo.Rules.addItemToBoard(3));
        zoo.Zoo.Accepts(zoo.Rules.putItemToStorage("eggs", 3));
        Assert.Equal(("", "light 2", "eggs 1"),
            (zoo.At(3), Short(Assert.Single(Stack)), Short(Assert.Single(Shelf.getMergeItemsStorage()))));
        zoo.Zoo.Accepts(zoo.Rules.removeItemFromStorage("eggs", 0, 5));
        Assert.Equal("eggs 1", zoo.At(5));
        Assert.Empty(Shelf.getMergeItemsStorage());
    }

    [Fact]
    public void Slots_are_bought_one_for_tokens_or_two_for_cash()
    {
        var bought = Zoo.Heard("purchase", "purchase_id", () =>
        {
            zoo.Zoo.Accepts(zoo.Rules.buyStorageSlot());
            zoo.Zoo.Accepts(zoo.Rules.buyStorageDoubleSlot());
        });
        Assert.Equal(["merge_storage_1", "merge_storage_3"], bought);
        Assert.Equal((3, 20 - 11, 50 - 23), (Shelf.getUpgradedSlots(), zoo.Zoo[CurrencyType.TOKEN], zoo.Zoo[CurrencyType.CASH]));
    }
}
