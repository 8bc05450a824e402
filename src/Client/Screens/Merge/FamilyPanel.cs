using Client.Catalogues;
using Client.Widgets;

namespace Client.Screens;

/// <summary>All levels of a family side by side, as far as the player knows them, and who makes such pieces.</summary>
static class FamilyPanel
{
    const int PerRow = 6, Step = 156, RowHeight = 158, Sources = 150;

    public static void Open(string id) => FabricUIController.Show(new("family", screen =>
    {
        var family = VerOrozo.Family(id);
        var levels = MergeItemsGameDataUtils.Families.First(one => one.Family == family).Levels;
        var rows = (levels + PerRow - 1) / PerRow;
        var perRow = (levels + rows - 1) / rows;
        var height = rows * RowHeight + Sources + 74;
        var popup = screen.Popup(PieceLore.NameOf(id), Math.Max(640, perRow * Step + 80), height, Dye.Red).Spot("piece levels");
        for (var i = 0; i < levels; i++)
        {
            var inRow = Math.Min(perRow, levels - i / perRow * perRow);
            Level(popup.Node, family, i + 1, (i % perRow - (inRow - 1) / 2f) * Step, height / 2 - 112 - i / perRow * RowHeight);
        }
        var foot = new Node("sources", popup.Node) { LocalPosition = new(0, 90 - height / 2, 0) };
        ShowSources(foot, family);
        popup.CloseButton();
    }));

    static void Level(Node window, string family, int level, float x, float y)
    {
        var known = PieceLore.IsKnown(family, level);
        var (id, name) = ($"{family}_{level}", $"{level}");
        var cell = window.Cell(known ? Pictures.OfPiece(family, level) : null, x, y, size: 126).Node;
        if (!known) cell.Picture(Marks.Question, 0, 2, 70, 70);
        cell.Headline(name, 0, -56, 60, 28, Skin.Rim);
        if (!known) return;
        if (PieceLore.Save.getMergeStore().getBuyableItems().Exists(offer => offer.getId() == id))
            cell.RoundButton(Marks.Plus, 50, 48, Dye.Green, 48).Clicks.Add(() => window.CloseMenu(StorePanel.Open));
        else if (PieceLore.Maker(id) != null) cell.Badge(Marks.Bolt, Dye.Orange, 50, 48, 38);
    }

    /// <summary>Who makes them. One that the player has and that rests tells when it goes on.</summary>
    static void ShowSources(Node foot, string family)
    {
        var makers = PieceLore.MakersOf(family);
        if (makers.Count == 0 || family is "chicken" or "box" or "well" or "baskets")
        {
            foot.Text("UI/Merge_Menu/Found", 0, 0, 560, 70, 24);
            return;
        }
        var line = foot.Add<SideBySide>();
        line.Room = 600;
        var words = foot.Text("UI/Merge_Menu/MadeBy", 0, 0, 0, 60, 26);
        words.Overflow = Overflow.ResizeFreely;
        line.Add(words, 0);
        for (var i = 0; i < makers.Count; i++)
        {
            var (own, id) = (PieceLore.Own(makers[i]).MinBy(PieceLore.WakesAt), makers[i].getId());
            var cell = foot.Cell(Pictures.OfPiece(own?.getId() ?? id, makers[i].getLevel()), 0, 4, size: 116);
            line.Add(cell, 32);
            cell.AsButton().Clicks.Add(() => Open(id));
            if (own == null) cell.Node.AllDown<Sprite>()[^1].Grey();
            else if (PieceLore.WakesAt(own) is > 0 and var end) cell.Node.Tag("", Dye.Paper, 0, -50, 112).GetDown<Label>()!.CountTo(end);
        }
    }
}
