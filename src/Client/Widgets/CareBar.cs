using Client.Catalogues;

namespace Client.Widgets;

/// <summary>The counter of a care item that the player has just received, with the amount and its limit.</summary>
sealed class CareBar : ItemBar
{
    const int RowHeight = 64;

    CareItemGameData item = null!;

    protected override PlayerValueType ValueType => ItemsGameDataUtils.Table.GetItemByData(item.getId()).playerValueType;

    protected override (int Amount, int Limit) Stock => (GameRules.GetItemCount(item.getId()), item.getMaxAmount());

    /// <summary>Returns the node of an item's counter. Creates the counter, below the others, when it is needed first.</summary>
    public static Node Show(Node parent, CareItemGameData item)
    {
        var counters = parent.GetAllInChildren<CareBar>();
        if (counters.Find(counter => counter.item == item) is { } existingCounter) return existingCounter.Node;
        var newCounter =
            Create<CareBar>(parent, Pictures.OfItem(item.getId()), -82, Build.HeaderY - RowHeight * (counters.Count + 1), 140);
        newCounter.item = item;
        return newCounter.Node;
    }
}
