using Client.Catalogues;
using Client.Deeds;
using Client.Widgets;

namespace Client.Screens;

/// <summary>The strip below the bench: what the chosen piece is, what two of them become, and what it brings.</summary>
sealed class PieceStrip : LiveScreen
{
    const int Width = 854, Till = 328;

    /// <summary>What belongs to the chosen piece, and the corner on which one can drop a piece to sell it.</summary>
    Node about = null!, till = null!;

    static MergeItemPlayerState? Piece => PieceLore.Board.ElementAtOrDefault(MergeBoard.I!.Chosen);

    public static void Put(Node screen)
    {
        var plate = screen.Picture(Skin.Counter, 0, -314, Width, 52).Node;
        var strip = plate.Add<PieceStrip>();
        strip.about = new Node("piece", plate);
        strip.till = new Node("till", plate) { LocalPosition = new(Till, 4, 0) };
        var room = strip.till.Add<Widget>();
        (room.Width, room.Height) = (190, 80);
        MergeBoard.I!.Takers[strip.till] = Selling.Sell;
        MergeBoard.I.Full += Selling.MakeRoom;
    }

    protected override string State => Piece is { } piece
        ? $"{MergeBoard.I!.Chosen} {piece.getId()} {piece.getCurrentLevel()} {piece.getIsBlocked()} {PieceLore.WakesAt(piece)} "
            + $"{Selling.Stays(piece)} {PieceLore.Next(piece) is { } next && PieceLore.IsKnown(next.Id, next.Level)}"
        : "nothing";

    protected override void Make()
    {
        about.DestroyChildren();
        till.DestroyChildren();
        if (Piece is not { } piece)
        {
            Say("Merge/SelectToInform", 0, 780);
            return;
        }
        var (next, wakes) = (PieceLore.Next(piece), PieceLore.WakesAt(piece));
        var picture = about.Picture(Pictures.OfPiece(piece.getId(), piece.getCurrentLevel()), -376, 8, 76, 76);
        picture.AsButton().Spot("piece family").Clicks.Add(ShowFamily);
        about.Tag($"{piece.getCurrentLevel()}", Dye.Paper, -346, -18, 44);
        if (next is { } better)
        {
            about.Picture(Marks.Next, -316, 2, 40, 40);
            var later = PieceLore.IsKnown(better.Id, better.Level)
                ? about.Picture(Pictures.OfPiece(better.Id, better.Level), -268, 6, 66, 66)
                : about.Badge(Marks.Question, Dye.Blue, -268, 4, 52).Get<Sprite>()!;
            later.AsButton().Spot("piece later").Clicks.Add(ShowFamily);
        }
        if (wakes > 0) Rest(piece, wakes);
        else if (piece.getIsBlocked()) Say("Merge/BlockedItemInfo", 90, 620);
        else if (MergeProducers.IsProducer(piece) && !MergeProducers.WorksAlone(piece))
            Say(next == null ? "UI/Merge_Menu/BestMakerInfo" : "UI/Merge_Menu/MakerInfo", -4, 440);
        else Say(next == null ? "Merge/MaxLevelItem" : "Merge/ItemInfo", -4, 440);
        if (!Selling.IsForSale(piece) || Selling.Stays(piece)) return;
        till.PriceButton($"{Selling.PriceOf(piece)}", Items.Picture("Token"), 0, 0, Dye.Blue, 190, "UI/Merge_Menu/Sell")
            .Spot("piece sell").Clicks.Add(() => Selling.Sell(MergeBoard.I!.Chosen));

        void ShowFamily() => FamilyPanel.Open(piece.getId());
    }

    void Say(string term, float x, int width) => about.Text(term, x, 2, width, 44, 19).Color = Palette.Cream;

    void Rest(MergeItemPlayerState piece, long wakes)
    {
        about.Picture(Items.Picture("Clock"), -202, 4, 54, 54);
        about.Headline("", -112, 2, 120, 24, Skin.Rim).CountTo(wakes);
        about.SpeedUpButton(wakes, 88, 4, 270, "UI/Merge_Menu/SpeedUp").Clicks.Add(() =>
        {
            var (cell, price) = (PieceLore.Board.IndexOf(piece), OwnRules.Player.getSpeedupCost(wakes).getAmount());
            Deed.SpeedUp(OwnRules.Merge, rule => rule.speedupProducer(piece.getId(), cell, price),
                net => net.SpeedupProducer(piece.getId(), cell, price));
        });
    }
}
