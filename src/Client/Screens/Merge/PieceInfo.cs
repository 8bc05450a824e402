namespace Client.Screens;

/// <summary>What one wants to know about the pieces of the workshop.</summary>
static class PieceInfo
{
    public static VerOrozoGameData Plan => AppModel.GameData.getZooMerge();
    public static VerOrozoPlayerState Save => AppModel.mainPlayerState.getPrivateState().getZooMerge();
    public static List<MergeItemPlayerState?> Board => Save.getMergeItemsBoard();

    public static string NameOf(string id) => $"Merge/{VerOrozo.GetFamily(id)}";

    /// <summary>The plan of a piece that makes others; null for all else.</summary>
    public static MergeProducerGameData? Maker(string id) =>
        Plan.getOneOfMergeProducers(id) is { } maker && maker.getCanProduce() ? maker : null;

    /// <summary>When a maker that rests goes on; 0 when it is awake.</summary>
    public static long WakesAt(MergeItemPlayerState piece) =>
        piece is MergeProducerPlayerState maker && maker.getTimestamp() != 0 && Maker(piece.getId()) is { } plan
        && maker.getTimestamp() + plan.getCooldown() is var end && end > AppModel.GetOwnTimestamp() ? end : 0;

    /// <summary>What two of them become; null for the best of a family.</summary>
    public static (string Id, int Level)? Next(MergeItemPlayerState piece)
    {
        var (id, level) = (piece.getId(), piece.getCurrentLevel());
        if (Plan.getOneOfMergeProducers(id) is { } producer)
            return producer.getMergeId() == "" ? null : (producer.getMergeId(), level + 1);
        return level < Plan.getOneOfMergeQueues(id)?.getMaxLevel() ? (id, level + 1) : null;
    }

    /// <summary>Two of these become something better.</summary>
    public static bool CanGrow(this MergeItemPlayerState piece) => Next(piece) != null;

    /// <summary>It is energy or tokens, which the player gets when he taps it.</summary>
    public static bool IsCurrency(this MergeItemPlayerState piece) => piece.getId() is "energy" or "token";

    /// <summary>Of the same kind and level: the one will do as well as the other.</summary>
    public static bool IsLike(this MergeItemPlayerState one, MergeItemPlayerState other) =>
        one.getId() == other.getId() && one.getCurrentLevel() == other.getCurrentLevel();

    /// <summary>A customer asks for one like this.</summary>
    public static bool IsWanted(this MergeItemPlayerState piece) =>
        Save.getCurrentTasks().Exists(task => task.getRequiredItems().Exists(piece.IsLike));

    /// <summary>The player has had one, or somebody has asked for it.</summary>
    public static bool IsKnown(string id, int level) =>
        Save.getOneOfCreatedMergeItems(VerOrozo.GetFamily(id))?.getCreatedList().ElementAtOrDefault(level - 1) == 1;

    /// <summary>Those that make pieces of this family: the lowest of each of two families.</summary>
    public static List<MergeProducerGameData> MakersOf(string family) =>
        [.. Plan.getMergeProducers().Where(maker => maker.getProducedItems().Exists(made => VerOrozo.GetFamily(made.getId()) == family))
            .DistinctBy(maker => VerOrozo.GetFamily(maker.getId())).Take(2)];

    /// <summary>Those that the player has of a maker's kind on his bench, and that work.</summary>
    public static IEnumerable<MergeItemPlayerState> Own(MergeProducerGameData maker) => Board.OfType<MergeItemPlayerState>()
        .Where(piece => !piece.getIsBlocked() && VerOrozo.GetFamily(piece.getId()) == VerOrozo.GetFamily(maker.getId())
            && Maker(piece.getId()) != null);

    /// <summary>An empty cell, any of them; -1 when the bench is full.</summary>
    public static int FreeCell()
    {
        var free = Board.Index().Where(cell => cell.Item == null).Select(cell => cell.Index).ToList();
        return free.Count == 0 ? -1 : free[Rng.Shared.Next(free.Count)];
    }
}
