using static Rules.Tests.MergeZoo;

namespace Rules.Tests;

public class MergeProducerTests
{
    const long Now = TestZoo.Now;

    readonly MergeZoo zoo = new();

    public static TheoryData<string, Action<MergeZoo>, Func<VerOrozo, SessionHandlerResult>, int, string> Refusals => new()
    {
        { "id of a piece that is no producer", z => z[0] = Producer("box_1", 2), r => r.selfProduceItem("eggs", 0, 1), WRONG_GAMEDATA,
            "No such merge producer data exist." },
        { "producer that makes nothing", z => z[0] = Producer("shut_1", 2), r => r.selfProduceItem("shut_1", 0, 1), WRONG_INPUT,
            "Merge producer can't produce items." },
        { "full board", z => { z[0] = Producer("box_1", 2); z.FillBoard(); }, r => r.rechargeableProduceItem("box_1", 0, 1),
            MAX_NUMBER_OF_SLOTS_REACHED, "Merge board is full." },
        { "cell with a piece that is no producer", z => z[0] = Piece("eggs", 1),
            r => r.disposableProduceItem("win_1", 0, 1), WRONG_PLAYERSTATE, "No such merge producer state exist." },
        { "producer that cools down", z => z[0] = Producer("box_1", 0, Now - 1), r => r.rechargeableProduceItem("box_1", 0, 1), WRONG_TIMER,
            "Merge producer is charging." },
        { "cell for the product is not empty", z => (z[0], z[1]) = (Producer("box_1", 2), Piece("eggs", 1)),
            r => r.rechargeableProduceItem("box_1", 0, 1), BOARD_CELL_OCCUPIED,
            "Provided cell with coordinates x = 2 and y = 1 occupied." },
        { "producer without taps", z => z[0] = Producer("win_1", 0), r => r.disposableProduceItem("win_1", 0, 1), WRONG_INPUT,
            "Merge producer exhausted." },
        { "full board, and the producer keeps a tap", z => { z[0] = Producer("win_1", 2); z.FillBoard(); },
            r => r.disposableProduceItem("win_1", 0, 0), MAX_NUMBER_OF_SLOTS_REACHED, "Merge board is full." },
        { "full board, and the producer leaves a piece", z => { z[0] = Producer("desk_1", 1); z.FillBoard(); },
            r => r.leftoverProduceItem("desk_1", 0, 0), MAX_NUMBER_OF_SLOTS_REACHED, "Merge board is full." },
        { "product in the cell where the producer leaves a piece", z => z[0] = Producer("desk_1", 1),
            r => r.leftoverProduceItem("desk_1", 0, 0), BOARD_CELL_OCCUPIED, "Provided cell with coordinates x = 1 and y = 1 occupied." },
        { "no energy", z => { z[0] = Producer("box_1", 2); z.MergeState.setEnergyTimestampNew(Now); },
            r => r.rechargeableProduceItem("box_1", 0, 1), LOW_COINS, "Not enough energy to perform action." },
        { "list of next products is empty", z => { z[0] = Producer("box_1", 2); z.MergeState.getProducedItems().Clear(); },
            r => r.rechargeableProduceItem("box_1", 0, 1), ELEMENT_NOT_EXISTS, "No produced items list exist." },
        { "speeding up a producer that does not cool down", z => z[0] = Producer("box_1", 2),
            r => r.speedupProducer("box_1", 0, 1), WRONG_TIMER, "Merge producer is already charged." },
        { "speeding up a cooldown that is over", z => z[0] = Producer("box_1", 0, Now - 10 * Minute - 1),
            r => r.speedupProducer("box_1", 0, 1), QUEUE_IS_NOT_READY, "Can't speed up producer because it is already charged." },
        { "speeding up for nothing", z => z[0] = Producer("box_1", 0, Now), r => r.speedupProducer("box_1", 0, 0), WRONG_SPEEDUP_PRICE,
            "Price from user should not be zero." },
        { "speeding up at an outdated price", z => z[0] = Producer("box_1", 0, Now),
            r => r.speedupProducer("box_1", 0, 8), WRONG_SPEEDUP_PRICE,
            "Speedup expected_price is wrong (should be +-6). Check your client time." },
        { "speeding up with too little cash for the price shown", z => { z[0] = Producer("box_1", 0, Now); z.Zoo[CurrencyType.CASH] = 6; },
            r => r.speedupProducer("box_1", 0, 7), LOW_COINS, "Not enough cash. needs 7[1] but have 6" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses(string _, Action<MergeZoo> arrange, Func<VerOrozo, SessionHandlerResult> command, int code, string message)
    {
        arrange(zoo);
        zoo.Zoo.AssertRefuses(_ => command(zoo.Rules), code, message);
    }

    [Theory]
    [InlineData(2, 5, 7, 1, 0)]
    [InlineData(0, 5, 5, 0, 1)]
    [InlineData(0, 30, 10, 0, 30 - 9)]
    public void Stored_energy_is_used_first(int stored, int minutes, int energy, int storedAfter, int startMoves)
    {
        var start = Now - minutes * Minute;
        zoo.Zoo[CurrencyType.ENERGY] = stored;
        zoo.MergeState.setEnergyTimestampNew(start);
        Assert.Equal(energy, zoo.Rules.getEnergyAmount());

        zoo[0] = Producer("box_1", 2);
        zoo.Zoo.AssertSucceeds(zoo.Rules.rechargeableProduceItem("box_1", 0, 1));

        Assert.Equal((energy - 1, storedAfter), (zoo.Rules.getEnergyAmount(), zoo.Zoo[CurrencyType.ENERGY]));
        Assert.Equal(start + startMoves * Minute, zoo.MergeState.getEnergyTimestampNew());
    }

    [Fact]
    public void Collected_energy_is_stored_once_the_regenerating_part_is_full()
    {
        zoo.MergeState.setEnergyTimestampNew(Now - 8 * Minute);
        zoo[0] = Piece("energy", 1);
        zoo.Zoo.AssertSucceeds(zoo.Rules.collectCurrency("energy", 0));
        Assert.Equal((3, Now - 10 * Minute), (zoo.Zoo[CurrencyType.ENERGY], zoo.MergeState.getEnergyTimestampNew()));
    }

    [Fact]
    public void A_rechargeable_producer_makes_its_listed_products_and_cools_down_after_its_last_tap()
    {
        zoo[0] = Producer("box_1", 2);
        zoo.Zoo.AssertSucceeds(zoo.Rules.rechargeableProduceItem("box_1", 0, 1));
        zoo.Zoo.AssertSucceeds(zoo.Rules.rechargeableProduceItem("box_1", 0, 2));
        Assert.Equal(("eggs 2", "eggs 1"), (zoo.DescribeCell(1), zoo.DescribeCell(2)));
        Assert.Equal((0, Now), (zoo.Producer(0).getCurrentTap(), zoo.Producer(0).getTimestamp()));

        var later = zoo.Rules;
        later.setCurrentTimestamp(Now + 10 * Minute);
        zoo.Zoo.AssertSucceeds(later.rechargeableProduceItem("box_1", 0, 3));
        Assert.Equal((1, 0), (zoo.Producer(0).getCurrentTap(), zoo.Producer(0).getTimestamp()));
    }

    [Fact]
    public void A_self_producer_cools_down_after_each_piece_and_needs_no_energy()
    {
        zoo[0] = Producer("well_1", 1);
        zoo.Zoo.AssertSucceeds(zoo.Rules.selfProduceItem("well_1", 0, 1));
        Assert.Equal(("box_2 2", 3), (zoo.DescribeCell(1), zoo.Producer(1).getCurrentTap()));
        Assert.Equal((1, Now, 5), (zoo.Producer(0).getCurrentTap(), zoo.Producer(0).getTimestamp(), zoo.Rules.getEnergyAmount()));
    }

    [Fact]
    public void The_last_piece_of_a_disposable_producer_can_take_its_cell()
    {
        zoo[0] = Producer("battery_1", 1);
        zoo.FillBoard();
        zoo.Zoo.AssertSucceeds(zoo.Rules.disposableProduceItem("battery_1", 0, 0));
        Assert.Equal(("energy 1", 5), (zoo.DescribeCell(0), zoo.Rules.getEnergyAmount()));
    }

    [Fact]
    public void Produced_cash_goes_to_the_balance()
    {
        zoo[0] = Producer("win_1", 1);
        zoo.Zoo.AssertSucceeds(zoo.Rules.disposableProduceItem("win_1", 0, 1));
        Assert.Equal((53, "", ""), (zoo.Zoo[CurrencyType.CASH], zoo.DescribeCell(0), zoo.DescribeCell(1)));
    }

    [Fact]
    public void A_leftover_takes_the_cell_of_its_producer()
    {
        zoo[0] = Producer("desk_1", 2);
        zoo.Zoo.AssertSucceeds(zoo.Rules.leftoverProduceItem("desk_1", 0, 1));
        zoo.Zoo.AssertSucceeds(zoo.Rules.leftoverProduceItem("desk_1", 0, 2));
        Assert.Equal(("light 1 blocked", "eggs 1", "eggs 1"), (zoo.DescribeCell(0), zoo.DescribeCell(1), zoo.DescribeCell(2)));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void Ending_a_cooldown_costs_the_displayed_price(int expected)
    {
        zoo[0] = Producer("box_1", 0, Now);
        zoo.Zoo.AssertSucceeds(zoo.Rules.speedupProducer("box_1", 0, expected));
        Assert.Equal((50 - expected, 2, 0), (zoo.Zoo[CurrencyType.CASH], zoo.Producer(0).getCurrentTap(), zoo.Producer(0).getTimestamp()));
    }
}
