namespace Client.Screens;

/// <summary>What one wants to know about the pieces of the workshop.</summary>
static class PieceInfo
{
    public static VerOrozoGameData GameData => AppModel.GameData.getZooMerge();
    public static VerOrozoPlayerState Save => AppModel.mainPlayerState.getPrivateState().getZooMerge();
    public static List<MergeItemPlayerState?> Board => Save.getMergeItemsBoard();

    public static string GetNameTerm(string id) => $"Merge/{VerOrozo.GetFamily(id)}";

    /// <summary>The plan of a piece that makes others; null for all else.</summary>
    public static MergeProducerGameData? FindProducer(string id) =>
        GameData.getOneOfMergeProducers(id) is { } producer && producer.getCanProduce() ? producer : null;

    /// <summary>When a maker that rests goes on; 0 when it is awake.</summary>
    public static long GetCooldownEnd(MergeItemPlayerState piece) =>
        piece is MergeProducerPlayerState producer && producer.getTimestamp() != 0 && FindProducer(piece.getId()) is { } data
        && producer.getTimestamp() + data.getCooldown() is var end && end > AppModel.GetOwnTimestamp() ? end : 0;

    /// <summary>What two of them become; null for the best of a family.</summary>
    public static (string Id, int Level)? GetMergeResult(MergeItemPlayerState piece)
    {
        var (id, level) = (piece.getId(), piece.getCurrentLevel());
        if (GameData.getOneOfMergeProducers(id) is { } producer)
            return producer.getMergeId() == "" ? null : (producer.getMergeId(), level + 1);
        return level < GameData.getOneOfMergeQueues(id)?.getMaxLevel() ? (id, level + 1) : null;
    }

    /// <summary>Two of these become something better.</summary>
    public static bool CanMerge(this MergeItemPlayerState piece) => GetMergeResult(piece) != null;

    /// <summary>It is energy or tokens, which the player gets when he taps it.</summary>
    public static bool IsCurrency(this MergeItemPlayerState piece) => piece.getId() is "energy" or "token";

    /// <summary>Of the same kind and level: the one will do as well as the other.</summary>
    public static bool IsSameAs(this MergeItemPlayerState piece, MergeItemPlayerState other) =>
        piece.getId() == other.getId() && piece.getCurrentLevel() == other.getCurrentLevel();

    /// <summary>A customer asks for one like this.</summary>
    public static bool IsWantedByCustomer(this MergeItemPlayerState piece) =>
        Save.getCurrentTasks().Exists(task => task.getRequiredItems().Exists(piece.IsSameAs));

    /// <summary>The player has had one, or somebody has asked for it.</summary>
    public static bool IsKnownToPlayer(string id, int level) =>
        Save.getOneOfCreatedMergeItems(VerOrozo.GetFamily(id))?.getCreatedList().ElementAtOrDefault(level - 1) == 1;

    /// <summary>Those that make pieces of this family: the lowest of each of two families.</summary>
    public static List<MergeProducerGameData> FindProducersOf(string family) =>
        [.. GameData.getMergeProducers().Where(producer =>
            producer.getProducedItems().Exists(piece => VerOrozo.GetFamily(piece.getId()) == family))
            .DistinctBy(producer => VerOrozo.GetFamily(producer.getId())).Take(2)];

    /// <summary>Those that the player has of a maker's kind on his bench, and that work.</summary>
    public static IEnumerable<MergeItemPlayerState> FindOwnedProducers(MergeProducerGameData producer) =>
        Board.OfType<MergeItemPlayerState>()
        .Where(piece => !piece.getIsBlocked() && VerOrozo.GetFamily(piece.getId()) == VerOrozo.GetFamily(producer.getId())
            && FindProducer(piece.getId()) != null);

    /// <summary>An empty cell, any of them; -1 when the bench is full.</summary>
    public static int FindRandomFreeCell()
    {
        var freeCells = Board.Index().Where(cell => cell.Item == null).Select(cell => cell.Index).ToList();
        return freeCells.Count == 0 ? -1 : freeCells[Rng.Shared.Next(freeCells.Count)];
    }
}
