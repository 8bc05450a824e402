using com.bcv.qx.shared_session;

namespace Content;

/// <summary>Something is asked for: by whose state, from which data and tuning, and by which chance.</summary>
public sealed record ContentRequest(AllGameData Data, AllPlayerState State, AlgorithmVariant Tuning, IRandomSource Random)
{
    internal PublicStatePlayerState PublicState => State.getPublicState();
    internal PrivateStatePlayerState PrivateState => State.getPrivateState();
    internal OrderAlgorithmData OrderTuning => Tuning.getOrderAlgorithm();

    internal int Level => PublicState.getPlayerLevelExp().getCurrentLevel();

    /// <summary>What the tuning holds for the player's level.</summary>
    internal T ForPlayerLevel<T>(IReadOnlyList<T> levels) => levels.ForLevel(Level)!;

    internal int GetHeldAmount(string item) => PrivateState.getOneOfGameItems(item)?.getAmount() ?? 0;

    /// <summary>Goods that orders and boxes of the player's level may ask for.</summary>
    internal IReadOnlyList<OrderItem> AvailableGoods => ForPlayerLevel(OrderTuning.getOrderGameItems()).getOrderLevelItems();

    /// <summary>Materials that may be won now. Those for land only when the next plot needs them.</summary>
    internal List<OrderMaterialPriority> SelectUsefulMaterials(IEnumerable<OrderMaterialPriority> materials)
    {
        var nextPlot = Data.getWorld().getExpansionsRequirements().ElementAtOrDefault(PrivateState.getIdGenerator().getExpansionUniqueId());
        var neededForPlot = nextPlot?.getRequiredMaterials().getRequiredItems().Select(item => item.getItemId()).ToHashSet() ?? [];
        return [.. materials.Where(material => !material.getMaterialId().Contains("_expansion_")
            || neededForPlot.Contains(material.getMaterialId()))];
    }

    /// <summary>Tells by which algorithm and tuning something was made.</summary>
    internal string FormatVersion(string algorithm, int number)
    {
        var settings = OrderTuning.getOrderSettings();
        return $"{algorithm}_algorithm_v{number}.{settings.getGameItemsVer()}.{settings.getMaterialsVer()}"
            + $"_{Tuning.getId()}{Tuning.getLabel()}";
    }
}
