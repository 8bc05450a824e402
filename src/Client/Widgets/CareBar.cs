using Client.Catalogues;

namespace Client.Widgets;

/// <summary>Care items that the player has just been given, each with how many he has of how many he can have.</summary>
sealed class CareBar : Component
{
    const int RowHeight = 64;

    readonly List<(CareItemGameData Item, Label Amount)> counters = [];

    /// <summary>Where this one is counted.</summary>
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
