using Client.Catalogues;
using Client.Deeds;
using Client.Widgets;

namespace Client.Screens;

/// <summary>What waits for a place on the bench: the first piece of the stack, and how many there are.</summary>
sealed class StackItemView : LiveScreen
{
    Sprite tray = null!;
    Node first = null!;

    static List<MergeItemPlayerState> Stack => PieceLore.Save.getMergeItemsStack();

    public static void Put(Node screen)
    {
        var button = Workshop.Tray(screen, -1, 1, "", "");
        button.Spot("stack");
        FlyingRewards.Land(PlayerValueType.MergeItemView, button.Node);
        var view = button.Node.Add<StackItemView>();
        view.tray = button.Node.Get<Sprite>()!;
        view.first = new Node("first", button.Node);
        button.Clicks.Add(view.AddToBoard);
        view.OnUpdate();
    }

    protected override string State => Stack is [var next, ..] ? $"{next.getId()} {next.getCurrentLevel()} {Stack.Count}" : "";

    protected override void Make()
    {
        first.DestroyChildren();
        tray.Alpha = Stack.Count > 0 ? 1 : 0.45f;
        if (Stack is not [var next, ..]) return;
        first.Picture(Pictures.OfPiece(next.getId(), next.getCurrentLevel()), 0, 20, 104, 104);
        if (Stack.Count > 1) first.Headline($"×{Stack.Count}", 0, -42, 116, 24, Skin.Rim);
        first.Badge(Marks.Next, Dye.Green, 56, 54, 46);
        first.LocalScale = new(0.7f);
        first.ScaleTo(Vector3.One, 0.25f).Curve = MergeItemView.Pop;
    }

    /// <summary>It takes any free cell.</summary>
    void AddToBoard()
    {
        if (Stack.Count == 0 || MergeBoard.I is not { } board) return;
        var cell = PieceLore.FreeCell();
        if (cell < 0)
        {
            board.TellFull();
            return;
        }
        board.Bring(cell, first.Position);
        Deed.Do(OwnRules.Merge, rule => rule.addItemToBoard(cell), net => net.AddItemToBoard(cell), sound: "new_items");
    }
}
