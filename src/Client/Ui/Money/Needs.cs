namespace Client;

/// <summary>A row of materials with what is there of each. A plus buys what is missing.</summary>
static class Needs
{
    const int Step = 156;

    /// <param name="more">So many places on the right stay free for something else.</param>
    public static Node Show(Node window, float y, int kind, List<RequiredItemGameData> needs, int more = 0)
    {
        var row = new Node("needs", window) { LocalPosition = new(-more * Step / 2f, y, 0) };
        Fill(row, kind, needs);
        return row;
    }

    static void Fill(Node row, int kind, List<RequiredItemGameData> needs)
    {
        row.DestroyChildren();
        for (var i = 0; i < needs.Count; i++)
        {
            var need = needs[i];
            var cell = row.Need(Pictures.OfItem(need.getItemId()), Own.Barn.amountOf(need.getItemId()), need.getAmount(), (i - (needs.Count - 1) / 2f) * Step, 0);
            cell.GetDown<Button>()?.Clicks.Add(() => MissingItems.Open(new(kind, [need], () =>
            {
                if (row.Exists()) Fill(row, kind, needs);
            })));
        }
    }
}
