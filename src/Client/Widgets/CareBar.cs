using Client.Catalogues;

namespace Client.Widgets;

/// <summary>Counters for the care items that the player has just received, each with the amount and its limit.</summary>
sealed class CareBar : Component
{
    const int RowHeight = 64;

    readonly List<(CareItemGameData Item, Label Amount)> counters = [];

    /// <summary>Returns the node of an item's counter. Creates the counter when it is needed first.</summary>
    public Node GetCounter(CareItemGameData item)
    {
        if (counters.Find(counter => counter.Item == item).Amount is { } existingLabel) return existingLabel.Node;
        counters.Add((item, Node.Counter(Pictures.OfItem(item.getId()), "", -82, Build.HeaderY - RowHeight * (counters.Count + 1), 140)));
        OnUpdate();
        return counters[^1].Amount.Node;
    }

    protected override void OnUpdate()
    {
        foreach (var (item, label) in counters) label.Text = $"{GameRules.Barn.amountOf(item.getId())}/{item.getMaxAmount()}";
    }
}
