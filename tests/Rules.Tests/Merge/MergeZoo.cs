namespace Rules.Tests;

/// <summary>The small test zoo with an empty merge board, one producer of each kind, and 5 of 10 energy.</summary>
public sealed class MergeZoo
{
    /// <summary>In milliseconds, like all times of the rules.</summary>
    public const long Minute = 60_000;

    public MergeZoo()
    {
        Zoo.Data.setZooMerge(CreateMergeData());
        MergeState.setMergeItemsBoard([.. new MergeItemPlayerState?[VerOrozo.MAX_BOARD_ITEMS]])
            .setEnergyTimestampNew(TestZoo.Now - 5 * Minute);
        SetNextProducts("box_1", 1, 0, 1, 0);
    }

    public TestZoo Zoo { get; } = new();
    public VerOrozo Rules => new(Zoo.Data, Zoo.State);
    public VerOrozoStore Store => new(Zoo.Data, Zoo.State);
    public VerOrozoPlayerState MergeState => Zoo.State.getPrivateState().getZooMerge();
    public VerOrozoGameData MergeData => Zoo.Data.getZooMerge();

    /// <summary>The piece in a cell of the board, or null.</summary>
    public MergeItemPlayerState? this[int cell]
    {
        get => MergeState.getMergeItemsBoard()[cell];
        set => MergeState.getMergeItemsBoard()[cell] = value;
    }

    /// <summary>The piece in a cell as text, such as "eggs 3".</summary>
    public string DescribeCell(int cell) => Describe(this[cell]);

    public static string Describe(MergeItemPlayerState? item) =>
        item == null ? "" : $"{item.getId()} {item.getCurrentLevel()}{(item.getIsBlocked() ? " blocked" : "")}";

    public MergeProducerPlayerState Producer(int cell) => (MergeProducerPlayerState)this[cell]!;

    public static MergeItemPlayerState Piece(string id, int level, bool blocked = false) =>
        new MergeItemPlayerState().setId(id).setCurrentLevel(level).setIsBlocked(blocked);

    /// <summary>A producer of level 1, which is not on the board yet.</summary>
    /// <param name="taps">How often it can be tapped before it must recharge.</param>
    /// <param name="cooldownStart">A timestamp in milliseconds; 0 if it is ready.</param>
    public static MergeProducerPlayerState Producer(string id, int taps, long cooldownStart = 0) =>
        new MergeProducerPlayerState().setId(id).setCurrentLevel(1).setCurrentTap(taps).setTimestamp(cooldownStart);

    /// <summary>Puts blocked pieces into all empty cells.</summary>
    public void FillBoard()
    {
        for (var cell = 0; cell < VerOrozo.MAX_BOARD_ITEMS; cell++)
            this[cell] ??= Piece("light", 1, blocked: true);
    }

    /// <summary>Decides what a producer makes next: indexes in its list of products, in their order.</summary>
    public void SetNextProducts(string producer, params byte[] productIndexes) =>
        Zoo.AssertSucceeds(Rules.setMergeItemsList(producer, [.. productIndexes]));

    static VerOrozoGameData CreateMergeData() => new VerOrozoGameData()
        .setMaxEnergy(10).setEnergyRechargeTime(Minute)
        .setMergeQueues([Chain("eggs", 4), Chain("light", 3), Chain("energy", 2), Chain("token", 2)])
        .setItemsPrice([ValueOfLevel(1, 0), ValueOfLevel(2, 4), ValueOfLevel(3, -1)])
        .setEnergyValue([ValueOfLevel(1, 5), ValueOfLevel(2, 20)]).setTokenValue([ValueOfLevel(1, 2)])
        .setMergeProducers(
        [
            CreateProducerData(new RechargeableMergeProducerGameData(), "box_1", 2, Product("eggs", 1), Product("eggs", 2))
                .setMergeId("box_2"),
            CreateProducerData(new RechargeableMergeProducerGameData(), "box_2", 3, Product("eggs", 3)).setLevel(2),
            CreateProducerData(new SelfMergeProducerGameData(), "well_1", 1, Product("box_2", 1)),
            CreateProducerData(new DisposableMergeProducerGameData(), "battery_1", 2, Product("energy", 1)),
            CreateProducerData(new DisposableMergeProducerGameData(), "win_1", 2, Product("cash", 3)),
            CreateProducerData(new LeftoverMergeProducerGameData().setLeftoverId("light"), "desk_1", 2, Product("eggs", 1))
                .setIsBlocked(true),
            CreateProducerData(new MergeSelfProducerGameData(), "shut_1", 1).setCanProduce(false),
        ]);

    static MergeProducerGameData CreateProducerData(MergeProducerGameData kind, string id, int taps, params MergeItemGameData[] products)
    {
        kind.setId(id).setLevel(1);
        return kind.setCanProduce(true).setTapAmount(taps).setCooldown(10 * Minute).setProducedItems([.. products]);
    }

    static MergeItemGameData Product(string id, int level) => new MergeItemGameData().setId(id).setLevel(level);
    /// <summary>A chain of pieces with this number of levels.</summary>
    static MergeQueueGameData Chain(string id, int levels) => new MergeQueueGameData().setId(id).setMaxLevel(levels);
    /// <summary>The value of a piece of this level.</summary>
    static MergeItemValueGameData ValueOfLevel(int level, int price) => new MergeItemValueGameData().setLevel(level).setPrice(price);
}
