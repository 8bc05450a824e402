/*
 * Builds the merge game's part of the save, which CreatePrivateState puts into the player's
 * private state. CreateMergeState fills the board, stack and storage through CreatePiece, and
 * reads producers and store prices from the game data given to the constructor. It also gives four
 * queues a started task and a later one. These tasks ask for chains by queue index, so CreateTask
 * and CreatePiece must keep numbering the chains alike.
 */
using static Fixtures.GrownConfiguration;
using static Fixtures.GrownZoo;

namespace Fixtures;

sealed partial class GrownSave
{
    /// <summary>The cells of the merge board.</summary>
    const int CellCount = 50;
    /// <summary>
    /// The last cells, 42 to 49, are null, which leaves room for new pieces.
    /// </summary>
    const int EmptyCellCount = 8;
    /// <summary>
    /// The order matters: the task of queue n takes the name at index n, and the queue's remaining
    /// characters start at that same name.
    /// </summary>
    static readonly string[] characters = ["Cook", "Farmer", "Janitor", "Maria", "Repairer", "Holidayhost", "Tom", "Veterinarian"];

    VerOrozoPlayerState CreateMergeState() => new VerOrozoPlayerState()
        .setMergeTutorial(true).setEnergyTimestampNew(Now - Hour)
        .setMergeItemsBoard([.. Many(CellCount, cell => cell < CellCount - EmptyCellCount ? CreatePiece(cell) : null)])
        .setMergeItemsStack(Many(12, CreatePiece))
        .setMergeStorage(new MergeStoragePlayerState().setUpgradedSlots(4).setMergeItemsStorage(Many(7, CreatePiece)))
        .setMergeStore(new VerOrozoStorePlayerState().setAdsWatched(1).setRefreshTimestamp(Now - Hour).setBuyableItems(
            [CreateStoreOffer("box_6", 6), CreateStoreOffer("chicken_6", 6), CreateStoreOffer("eggs_1", 1)]))
        .setCreatedMergeItems([.. MergeItemsGameDataUtils.Families.Select(f =>
            new CreatedMergeItemsListPlayerState().setId(f.Family).setCreatedList(Many(f.Levels, n => n < 3 ? 1 : 0)))])
        .setProducedItems([.. data.getZooMerge().getMergeProducers().Select(p =>
            new MergeItemsListPlayerState().setId(p.getId()).setIndexesList(Many(p.getTapAmount(), n => (byte)(n % 2))))])
        .setCurrentTasks(Many(4, n => CreateTask(n, Now - 2 * Hour))).setNextTasks(Many(4, n => CreateTask(n, 0)))
        .setRemainCharacters(Many(4, n =>
            new MergeCharacterPoolPlayerState().setId($"queue_{n + 1}").setPlayerLevel(Level).setCharactersList([.. characters.Skip(n)])));

    /// <summary>Creates in turn one producer and two equal pieces of a chain.</summary>
    MergeItemPlayerState CreatePiece(int n)
    {
        // Pieces 3k + 1 and 3k + 2 belong to chain k: 7 and 8 both give chain 2, which the task of
        // queue 2 asks for. The index does not wrap, so the board's last piece, 41, needs a chain
        // 13.
        if (n % 3 > 0)
            return new MergeItemPlayerState().setId(Chains.ElementAt(n / 3).Family).setCurrentLevel(1);
        // Producers do wrap around, so a board with more producers than there are kinds repeats
        // them.
        var kind = data.getZooMerge().getOneOfMergeProducers(ProducedChains.Keys.ElementAt(n / 3 % ProducedChains.Count) + "_1")!;
        return new MergeProducerPlayerState().setId(kind.getId()).setCurrentLevel(1).setCurrentTap(kind.getTapAmount());
    }

    /// <summary>
    /// The price comes from the game data, so the id must have an entry among the store's prices
    /// there.
    /// </summary>
    BuyableMergeStoreItemPlayerState CreateStoreOffer(string id, int level) => new BuyableMergeStoreItemPlayerState()
        .setId(id).setLevel(level).setPrice(data.getZooMerge().getMergeStore().getOneOfItemPrices(id)!.getPrice().getAmount());

    /// <summary>Creates a task that asks for a piece on the board.</summary>
    /// <param name="queue">The queue's index, from 0.</param>
    /// <param name="startTime">0 for a task that comes later.</param>
    static MergeTaskPlayerState CreateTask(int queue, long startTime) => new MergeTaskPlayerState()
        .setId($"queue_{queue + 1}").setCharacterId(characters[queue]).setTextId($"task_{queue}").setNextTextId("-")
        .setPlayerLevel(Level).setTimestamp(startTime)
        .setRequiredItems([new MergeItemPlayerState().setId(Chains.ElementAt(queue).Family).setCurrentLevel(1)])
        .setRewardItem(new MergeRewardItemPlayerState().setId("token").setAmount(2));
}
