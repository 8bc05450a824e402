using Client.Catalogues;
using Client.Widgets;

namespace Client.Screens;

/// <summary>A row of materials with what is there of each, and the button that uses them.</summary>
static class Needs
{
    const int Step = 156;

    /// <summary>A plus buys what is missing of one.</summary>
    /// <param name="more">So many places on the right stay free for something else.</param>
    public static void Show(Popup popup, float y, string button, Shortage shortage, int more = 0)
    {
        var row = new Node("needs", popup.Node) { LocalPosition = new(-more * Step / 2f, y, 0) };
        var rest = false;
        Fill();
        // Who has got the money meanwhile is told what the things cost before he pays for them.
        row.EachFrame(() =>
        {
            if (!rest && shortage.IsRestThere()) Fill();
        });

        void Fill()
        {
            if (!row.Exists()) return;
            rest = shortage.IsRestThere();
            row.DestroyChildren();
            popup.Main?.Node.Destroy();
            for (var i = 0; i < shortage.Needs.Count; i++)
            {
                var need = shortage.Needs[i];
                var cell = row.Need(Pictures.OfItem(need.getItemId()), OwnRules.Barn.amountOf(need.getItemId()), need.getAmount(),
                    (i - (shortage.Needs.Count - 1) / 2f) * Step, 0);
                cell.Get<Sprite>()!.TellItem(need.getItemId());
                cell.GetDown<Button>()?.Clicks.Add(() => MissingItems.Open(new(shortage.Kind, [need], Fill)));
            }
            popup.MainButton(button, shortage);
        }
    }

    /// <summary>
    /// As long as something is missing, the button names what that costs. Where money can't help it is grey, and tells why.
    /// </summary>
    public static void MainButton(this Popup popup, string text, Shortage shortage) =>
        (!shortage.IsRestThere() ? popup.MainButton(text, Dye.Grey)
            : shortage.Missing.Count == 0 ? popup.MainButton(text, Dye.Green)
            : popup.MainButton(text, Dye.Orange, $"{shortage.Price.getAmount()}", Pictures.OfCurrency(shortage.Price.getCurrencyId())))
            .Spot("yes").Clicks.Add(() => MissingItems.Settle(shortage));
}
