namespace Rules.Tests;

/// <summary>The small zoo with an empty merge board, one producer of each kind, and five of ten energy grown back.</summary>
public sealed class MergeZoo
{
    public const long Minute = 60_000;

    public MergeZoo()
    {
        Zoo.Data.setZooMerge(Configuration());
        Game.setMergeItemsBoard([.. new MergeItemPlayerState?[VerOrozo.MAX_BOARD_ITEMS]]).setEnergyTimestampNew(Zoo.Now - 5 * Minute);
        MakeNext("box_1", 1, 0, 1, 0);
    }

    public Zoo Zoo { get; } = new();
    public VerOrozo Rules => new(Zoo.Data, Zoo.State);
    public VerOrozoStore Store => new(Zoo.Data, Zoo.State);
    public VerOrozoPlayerState Game => Zoo.State.getPrivateState().getZooMerge();
    public VerOrozoGameData Plan => Zoo.Data.getZooMerge();

    public MergeItemPlayerState? this[int cell]
    {
        get => Game.getMergeItemsBoard()[cell];
        set => Game.getMergeItemsBoard()[cell] = value;
    }

    /// <summary>What lies on a cell, in short: "eggs 3".</summary>
    public string At(int cell) => Short(this[cell]);

    public static string Short(MergeItemPlayerState? item) =>
        item == null ? "" : $"{item.getId()} {item.getCurrentLevel()}{(item.getIsBlocked() ? " blocked" : "")}";

    public MergeProducerPlayerState Producer(int cell) => (MergeProducerPlayerState)this[cell]!;

    public static MergeItemPlayerState Piece(string id, int level, bool blocked = false) =>
        new MergeItemPlayerState().setId(id).setCurrentLevel(level).setIsBlocked(blocked);

    public static MergeProducerPlayerState Producer(string id, int taps, long since = 0) =>
        new MergeProducerPlayerState().setId(id).setCurrentLevel(1).setCurrentTap(taps).setTimestamp(since);

    public void Fill()
    {
        for (var cell = 0; cell < VerOrozo.MAX_BOARD_ITEMS; cell++)
            this[cell] ??= Piece("light", 1, blocked: true);
    }

    public void MakeNext(string producer, params byte[] places) => Zoo.Accepts(Rules.setMergeItemsList(producer, [.. places]));

    static VerOrozoGameData Configuration() => new VerOrozoGameData()
        .setMaxEnergy(10).setEnergyRechargeTime(Minute)
        .setMergeQueues([Chain("eggs", 4), Chain("light", 3), Chain("energy", 2), Chain("token", 2)])
        .setItemsPrice([Worth(1, 0), Worth(2, 4), Worth(3, -1)]).setEnergyValue([Worth(1, 5), Worth(2, 20)]).setTokenValue([Worth(1, 2)])
        .setMergeProducers(
        [
            Makes(new RechargeableMergeProducerGameData(), "box_1", 2, Made("eggs", 1), Made("eggs", 2)).setMergeId("box_2"),
            Makes(new RechargeableMergeProducerGameData(), "box_2", 3, Made("eggs", 3)).setLevel(2),
            Makes(new SelfMergeProducerGameData(), "well_1", 1, Made("box_2", 1)),
            Makes(new DisposableMergeProducerGameData(), "battery_1", 2, Made("energy", 1)),
            Makes(new DisposableMergeProducerGameData(), "win_1", 2, Made("cash", 3)),
            Makes(new LeftoverMergeProducerGameData().setLeftoverId("light"), "desk_1", 2, Made("eggs", 1)).setIsBlocked(true),
            Makes(new MergeSelfProducerGameData(), "shut_1", 1).setCanProduce(false),
        ]);

    static MergeProducerGameData Makes(MergeProducerGameData kind, string id, int taps, params MergeItemGameData[] products)
    {
        kind.setId(id).setLevel(1);
        return kind.setCanProduce(true).setTapAmount(taps).setCooldown(10 * Minute).setProducedItems([.. products]);
    }

    static MergeItemGameData Made(string id, int level) => new MergeItemGameData().setId(id).setLevel(level);
    static MergeQueueGameData Chain(string id, int levels) => new MergeQueueGameData().setId(id).setMaxLevel(levels);
    static MergeItemValueGameData Worth(int level, int price) => new MergeItemValueGameData().setLevel(level).setPrice(price);
}
