namespace Client.Screens;

/// <summary>Questions about the pieces of the workshop. An id names a family of pieces, or a producer with its level, as "box_5".</summary>
static class PieceInfo
{
    /// <summary>All data and rules of the workshop that are the same for each player.</summary>
    public static VerOrozoGameData GameData => AppModel.GameData.getZooMerge();

    /// <summary>The player's own workshop.</summary>
    public static VerOrozoPlayerState Save => AppModel.mainPlayerState.getPrivateState().getZooMerge();

    /// <summary>The piece in each cell of the merge board; null for an empty cell.</summary>
    public static List<MergeItemPlayerState?> Board => Save.getMergeItemsBoard();

    /// <summary>The term of a piece's name.</summary>
    public static string GetNameTerm(string id) => $"Merge/{VerOrozo.GetFamily(id)}";

    /// <summary>The game data of a producer. Null for all other pieces, and for producers of a level that makes nothing yet.</summary>
    public static MergeProducerGameData? FindProducer(string id) =>
        GameData.getOneOfMergeProducers(id) is { } producer && producer.getCanProduce() ? producer : null;

    /// <summary>
    /// When the producer's cooldown ends, in Unix milliseconds. It is 0 if the cooldown is over, and for all other pieces.
    /// </summary>
    public static long GetCooldownEnd(MergeItemPlayerState piece) =>
        piece is MergeProducerPlayerState producer && producer.getTimestamp() != 0 && FindProducer(piece.getId()) is { } data
        && producer.getTimestamp() + data.getCooldown() is var end && end > AppModel.GetOwnTimestamp() ? end : 0;

    /// <summary>The piece that two of these become when they are merged. Null at the highest level.</summary>
    public static (string Id, int Level)? GetMergeResult(MergeItemPlayerState piece)
    {
        var (id, level) = (piece.getId(), piece.getCurrentLevel());
        if (GameData.getOneOfMergeProducers(id) is { } producer)
            return producer.getMergeId() == "" ? null : (producer.getMergeId(), level + 1);
        return level < GameData.getOneOfMergeQueues(id)?.getMaxLevel() ? (id, level + 1) : null;
    }

    /// <summary>True if two of these pieces can be merged.</summary>
    public static bool CanMerge(this MergeItemPlayerState piece) => GetMergeResult(piece) != null;

    /// <summary>True for energy and tokens, which a tap collects.</summary>
    public static bool IsCurrency(this MergeItemPlayerState piece) => VerOrozo.IsCurrency(piece);

    /// <summary>True if both are of the same kind and level.</summary>
    public static bool IsSameAs(this MergeItemPlayerState piece, MergeItemPlayerState other) => VerOrozo.IsSamePiece(piece, other);

    /// <summary>True if a customer of the workshop asks for a piece of this kind and level.</summary>
    public static bool IsWantedByCustomer(this MergeItemPlayerState piece) =>
        Save.getCurrentTasks().Exists(task => task.getRequiredItems().Exists(piece.IsSameAs));

    /// <summary>True if the player has had such a piece, or a customer has asked for it.</summary>
    /// <param name="id">The id of a family or of a producer.</param>
    /// <param name="level">Counted from 1.</param>
    public static bool IsKnownToPlayer(string id, int level) =>
        Save.getOneOfCreatedMergeItems(VerOrozo.GetFamily(id))?.getCreatedList().ElementAtOrDefault(level - 1) == 1;

    /// <summary>The producers that make pieces of this family. Of each family of producers only the first one, and two at most.</summary>
    public static List<MergeProducerGameData> FindProducersOf(string family) =>
        [.. GameData.getMergeProducers().Where(producer =>
            producer.getProducedItems().Exists(piece => VerOrozo.GetFamily(piece.getId()) == family))
            .DistinctBy(producer => VerOrozo.GetFamily(producer.getId())).Take(2)];

    /// <summary>
    /// The player's pieces on the board from the family of this producer, of any level that makes something. Those in cobwebs are left out.
    /// </summary>
    public static IEnumerable<MergeItemPlayerState> FindOwnedProducers(MergeProducerGameData producer) =>
        Board.OfType<MergeItemPlayerState>()
        .Where(piece => !piece.getIsBlocked() && VerOrozo.GetFamily(piece.getId()) == VerOrozo.GetFamily(producer.getId())
            && FindProducer(piece.getId()) != null);

    /// <summary>A random free cell; null when the board is full.</summary>
    public static int? FindRandomFreeCell()
    {
        var freeCells = Board.Index().Where(cell => cell.Item == null).Select(cell => cell.Index).ToList();
        return freeCells.Count == 0 ? null : freeCells[Rng.Shared.Next(freeCells.Count)];
    }
}
