/*
 * Tests the rules that bring pieces from service buildings, move them between stack, board and
 * storage, and sell storage slots. xUnit makes a new instance of the class for each case, so the
 * constructor prepares a fresh zoo before a test starts. Commands go through zoo.Rules, and the
 * tests then read the outcome from the player state of the same zoo. Refused commands are rows of
 * a table that pair a change of that state with a command and its expected error, while the other
 * tests follow commands that succeed.
 */
using static Rules.Tests.MergeZoo;

namespace Rules.Tests;

public class MergeStorageTests
{
    readonly MergeZoo zoo = new();

    public MergeStorageTests()
    {
        // Slot n costs 10 + n tokens or 20 + n cash, so a charged amount also tells which slot it
        // was for. The numbers run from 0 to 49 and one slot is owned from the start, so the first
        // slot for sale is number 1, at 11 tokens.
        zoo.MergeData.setMergeStorage(new MergeStorageGameData().setInitialSlots(1).setStorageSlots([.. Enumerable.Range(0, 50).Select(n =>
                new MergeStorageSlotGameData()
                    .setSlotNumber(n).setTokenPrice(new PriceGameData().setCurrencyId(CurrencyType.TOKEN).setAmount(10 + n))
                    .setCashPrice(TestZoo.Cash(20 + n)))]))
            .setSourceQueues([new FacilitiesMergeQueuesGameData().setId("cafe")
                .setQueueItems([new MergeItemGameData().setId("box_1").setLevel(1), new MergeItemGameData().setId("eggs").setLevel(2)])]);
        zoo.Zoo.Data.addElementToBuildings(new CommunityBuildingGameData().setMergeQueue("cafe").setRechargeTime(Minute).setId("cafe"));
    }

    MergeStoragePlayerState StorageState => zoo.MergeState.getMergeStorage();
    List<MergeItemPlayerState> Stack => zoo.MergeState.getMergeItemsStack();

    /// <summary>
    /// Amounts sit right at the limits. With one initial slot, the next slot costs 11 tokens, so 10
    /// are too few, and two slots cost the 22 cash of slot 2, so 21 are too little. After 49
    /// upgrades the next number would be 50, which does not exist; after 48 only number 49 is left.
    /// Some rows also fix the order of checks: an empty stack is reported before a full board, and
    /// a full board before an occupied cell. Cell 0 appears in messages as x = 1 and y = 1.
    /// </summary>
    public static TheoryData<string, Action<MergeStorageTests>, Func<VerOrozo, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "collecting from an unknown building", t => { }, r => r.collectSource(1), WRONG_PLAYERSTATE, "No such building exist." },
        { "collecting from a habitat", t => t.zoo.Zoo.AddBuilding(new HabitatPlayerState(), "lion_rock"),
            r => r.collectSource(1), WRONG_PLAYERSTATE, "No such building exist." },
        { "placing a piece outside the board", t => { }, r => r.addItemToBoard(-1), WRONG_INPUT, "Item coordinates are incorrect." },
        { "placing a piece from an empty stack", t => t.zoo.FillBoard(), r => r.addItemToBoard(0), WRONG_INPUT,
            "No items in merge item stack." },
        { "placing a piece on a full board", t => { t.Stack.Add(Piece("eggs", 1)); t.zoo.FillBoard(); }, r => r.addItemToBoard(0),
            MAX_NUMBER_OF_SLOTS_REACHED, "Merge board if full." },
        { "placing a piece from the stack on another one", t => { t.Stack.Add(Piece("eggs", 1)); t.zoo[0] = Piece("eggs", 1); },
            r => r.addItemToBoard(0), BOARD_CELL_OCCUPIED, "Provided cell with coordinates x = 1 and y = 1 occupied." },
        { "storing an empty cell", t => { }, r => r.putItemToStorage("eggs", 0), ELEMENT_NOT_EXISTS,
            "There is no such item on merge board." },
        { "storing a piece in a full storage",
            t => { t.StorageState.addElementToMergeItemsStorage(Piece("eggs", 1)); t.zoo[0] = Piece("eggs", 1); },
            r => r.putItemToStorage("eggs", 0), NO_SPARE_SLOT, "There is no free space in storage." },
        { "taking a piece from an empty storage slot", t => { }, r => r.removeItemFromStorage("eggs", 0, 0), WRONG_INPUT,
            "Item coordinates are incorrect." },
        { "taking another piece than the one stored", t => t.StorageState.addElementToMergeItemsStorage(Piece("light", 1)),
            r => r.removeItemFromStorage("eggs", 0, 0), ELEMENT_NOT_EXISTS, "There is different item in storage." },
        { "placing a piece from the storage on another one",
            t => { t.StorageState.addElementToMergeItemsStorage(Piece("eggs", 1)); t.zoo[0] = Piece("eggs", 1); },
            r => r.removeItemFromStorage("eggs", 0, 0), BOARD_CELL_OCCUPIED, "Provided cell with coordinates x = 1 and y = 1 occupied." },
        { "too few tokens for a slot", t => t.zoo.Zoo[CurrencyType.TOKEN] = 10, r => r.buyStorageSlot(), LOW_COINS,
            "Not enough tokens to buy merge storage slot." },
        { "too little cash for two slots", t => t.zoo.Zoo[CurrencyType.CASH] = 21, r => r.buyStorageDoubleSlot(), LOW_COINS,
            "Not enough cashs to buy double merge storage slots." },
        { "buying more slots than there are", t => t.StorageState.setUpgradedSlots(49), r => r.buyStorageSlot(), WRONG_INPUT,
            "Max storage slots amount reached." },
        { "buying two slots when only one is left", t => t.StorageState.setUpgradedSlots(48), r => r.buyStorageDoubleSlot(), WRONG_INPUT,
            "Max storage slots amount reached." },
    };

    /// <summary>
    /// The rows are static and have no zoo of their own, so their delegates receive this instance
    /// and its rules. The first argument only names the case in the test results.
    /// </summary>
    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MergeStorageTests> arrange, Func<VerOrozo, SessionHandlerResult> command, int code, string message)
    {
        arrange(this);
        zoo.Zoo.AssertRefuses(_ => command(zoo.Rules), code, message);
    }

    /// <summary>
    /// The queue has two pieces, so turn 1 leads back to 0, and turn 2 counts as turn 0 again. With
    /// 98 pieces waiting there is room for one more. With 99 nothing is added, yet the turn still
    /// moves on and the recharge starts again.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "box_1 1", 1)]
    [InlineData(1, 0, "eggs 2", 0)]
    [InlineData(2, 98, "box_1 1", 1)]
    [InlineData(0, 99, null, 1)]
    public void A_service_building_gives_its_pieces_in_order_while_the_stack_has_room(int turn, int waiting, string? brought, int next)
    {
        // The recharge time is one minute, and this start lies 1 ms further back, so the building
        // is ready. The id 1 in the calls below belongs to this building.
        var cafe = zoo.Zoo.AddBuilding(new CommunityBuildingPlayerState(), "cafe").setMergeQueuePos(turn)
            .setCollectingTimestamp(TestZoo.Now - Minute - 1);
        Stack.AddRange(Enumerable.Repeat(Piece("light", 1), waiting));
        Assert.True(zoo.Rules.isReadyToCollectItem("cafe", 1));

        zoo.Zoo.AssertSucceeds(zoo.Rules.collectSource(1));

        // Skipping the waiting pieces leaves only what the building added, which must be at the
        // end of the stack.
        Assert.Equal(brought == null ? [] : [brought], Stack.Skip(waiting).Select(Describe));
        Assert.Equal((next, TestZoo.Now), (cafe.getMergeQueuePos(), cafe.getCollectingTimestamp()));
        Assert.False(zoo.Rules.isReadyToCollectItem("cafe", 1));
    }

    [Fact]
    public void Pieces_move_from_the_stack_to_the_board_and_to_the_storage_and_back()
    {
        // The board takes the first piece of the stack, so the order matters here: "eggs" goes to
        // cell 3 and "light" stays behind.
        Stack.AddRange([Piece("eggs", 1), Piece("light", 2)]);
        zoo.Zoo.AssertSucceeds(zoo.Rules.addItemToBoard(3));
        zoo.Zoo.AssertSucceeds(zoo.Rules.putItemToStorage("eggs", 3));
        Assert.Equal(("", "light 2", "eggs 1"),
            (zoo.DescribeCell(3), Describe(Assert.Single(Stack)), Describe(Assert.Single(StorageState.getMergeItemsStorage()))));
        // The first number is the position in the storage and the second is the target cell. Cell
        // 5 differs from the earlier cell 3, which shows that the piece goes where the call says.
        zoo.Zoo.AssertSucceeds(zoo.Rules.removeItemFromStorage("eggs", 0, 5));
        Assert.Equal("eggs 1", zoo.DescribeCell(5));
        Assert.Empty(StorageState.getMergeItemsStorage());
    }

    [Fact]
    public void One_slot_costs_tokens_and_two_slots_cost_cash()
    {
        var bought = TestZoo.CollectEvents("purchase", "purchase_id", () =>
        {
            zoo.Zoo.AssertSucceeds(zoo.Rules.buyStorageSlot());
            zoo.Zoo.AssertSucceeds(zoo.Rules.buyStorageDoubleSlot());
        });
        // A double purchase is named and priced after the second of its slots. Slot 1 costs 10 + 1
        // = 11 tokens; slots 2 and 3 together cost the 20 + 3 = 23 cash of slot 3.
        Assert.Equal(["merge_storage_1", "merge_storage_3"], bought);
        Assert.Equal((3, 20 - 11, 50 - 23), (StorageState.getUpgradedSlots(), zoo.Zoo[CurrencyType.TOKEN], zoo.Zoo[CurrencyType.CASH]));
    }
}
