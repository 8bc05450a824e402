using Gallery;

namespace Client.Tests.Screens;

/// <summary>The mouse moves to everything on every screen, and holds it for a moment.</summary>
public class HoverTests : ClientTest
{
    /// <summary>Within a frame of this length, a button changes its size.</summary>
    const float FrameSeconds = 0.1f;

    /// <summary>Wider buttons are backgrounds, which do not react to the mouse.</summary>
    const float MaxButtonWidth = 700;

    /// <summary>A position of the mouse outside of the window.</summary>
    static readonly Vector2 outside = new(-10_000);

    /// <summary>A zoo with every kind of shop.</summary>
    protected override string StartingZoo => "level22";

    [Fact]
    public void All_that_can_be_used_shows_the_hand_and_looks_pressed_and_nothing_else_does()
    {
        var (faults, testedNodes) = (new List<string>(), new HashSet<Node>());
        foreach (var scene in Scene.All.Concat(PrepareShops()))
        {
            Scene.Reset();
            scene.Open();
            Wait(3, FrameSeconds);
            foreach (var node in Ui.Root.GetAllInChildren<HitBox>().ConvertAll(box => box.Node))
            {
                if (!node.Exists() || FindFreePoint(node) is not { } point || !testedNodes.Add(node)) continue;
                var normalSize = GetShownSize(node);
                Player.TurnWheel(point, 0);
                Host.Step(FrameSeconds);
                if (Ui.FindNodeAt(point) != node) continue; // it has moved on, like the sign of an animal that walks
                var (hasHand, hoveredSize) = (Ui.IsOverUsableNode, GetShownSize(node));
                Player.Touch(0, point, TouchPhase.Began);
                Host.Step(FrameSeconds);
                var pressedSize = GetShownSize(node);
                // A press that is cancelled clicks nothing, so nothing is bought.
                Player.Touch(0, point, TouchPhase.Cancelled);
                Player.TurnWheel(outside, 0);
                Wait(0.2, FrameSeconds);
                if (!node.Exists()) continue; // the screen was built again meanwhile

                var isUsable = IsUsable(node);
                var changesSize = isUsable && node.Get<TextField>() == null;
                var reaction = (hasHand, hoveredSize != normalSize, pressedSize != hoveredSize);
                if (reaction != (isUsable, changesSize, changesSize))
                    faults.Add($"{scene.Name}: {node.Parent?.Name}/{node.Name} \"{node.GetInChildren<Label>()?.Text}\" {reaction}");
            }
        }
        Assert.True(faults.Count == 0, "Wrong reactions (hand, to the mouse, to a press):\n" + string.Join('\n', faults));
    }

    /// <summary>It goes on counting, even when the finger trembles.</summary>
    [Fact]
    public void A_button_that_counts_while_it_is_held_also_looks_pressed()
    {
        Scene.Reset();
        FabricUIController.LoadUI(GameScenes.Barn);
        Wait(1, FrameSeconds);
        var finger = new Finger(Host, Player);
        finger.Tap(Finger.Middle(Ui.Root.GetInChildren<ScrollView>()!.Node.GetInChildren<Button>()!.Node));
        var moreButton = Ui.Root.GetAllInChildren<RepeatButton>()[^1].Node;
        var (amount, position) = (moreButton.Parent!.GetInChildren<Label>()!, Finger.Middle(moreButton));
        Player.Touch(0, position, TouchPhase.Began);
        for (var i = 0; i < 8; i++)
        {
            Wait(0.2, FrameSeconds);
            Player.Touch(0, position + new Vector2(i % 2 * 15, 0), TouchPhase.Moved);
            var oldAmount = amount.Text;
            Wait(0.2, FrameSeconds);
            Assert.True(moreButton.Get<Button>()!.IsPressed || amount.Text == oldAmount, $"{i}: {oldAmount} to {amount.Text}");
        }
        Assert.NotEqual("1", amount.Text);
        Player.Touch(0, position, TouchPhase.Ended);
        Host.Step();
        Assert.False(moreButton.Get<Button>()!.IsPressed);
    }

    /// <summary>Puts a finished good on the shelf of every kind of shop, and returns scenes in which these shops are open.</summary>
    static IEnumerable<Scene> PrepareShops()
    {
        foreach (var shop in BuildingsController.I.GetBuildings<ProductionGridElement>().DistinctBy(shop => shop.type))
        {
            var good = ((ProductionGameData)AppModel.GameData.getOneOfBuildings(shop.type)!).getCraftItems()[0];
            shop.Shop.setProductionItems([new ProductionItemPlayerState().setItemDataId(good).setTimer(1)]);
            yield return new(shop.type, () => StatesController.I.state!.Activate(shop));
        }
    }

    /// <summary>True if a tap or a drag does something, if only to explain why it does nothing else.</summary>
    static bool IsUsable(Node node) => node.Components.Any(component => component.IsActiveAndEnabled && component switch
    {
        Button button => button.Clicked.Any || node.Get<Tooltip>() != null || node.Get<AnimalCloseUp>() != null,
        ScrollDragArea or ShadeClickHandler => false,
        _ => component is IClickHandler or IDragHandler,
    });

    /// <summary>Returns a pixel at which the node gets the mouse. Null if it is covered, outside of the window or a background.</summary>
    Vector2? FindFreePoint(Node node)
    {
        var box = node.Get<HitBox>()!;
        if (box.Size.X > MaxButtonWidth) return null;
        var points = node.Get<MergeBoard>() != null ? [Finger.Middle(node.GetInChildren<MergeItemView>()!.Node)]
            : ((Vector2[])[new(0, 0), new(-0.3f, 0.3f), new(0.3f, 0.3f), new(-0.3f, -0.3f), new(0.3f, -0.3f)])
                .Select(part => Ui.Camera.ToScreen(node.ToWorld(new(box.Offset + part * box.Size, 0))).AsVector2());
        return points.Where(point => new Rect(0, 0, Window.Width, Window.Height).Contains(point) && Ui.FindNodeAt(point) == node)
            .Cast<Vector2?>().FirstOrDefault();
    }

    /// <summary>
    /// Changes with the size of what the player sees of a button, tool or piece, even if that is a model behind an invisible button. 0 for
    /// anything else.
    /// </summary>
    static float GetShownSize(Node node)
    {
        if ((node.Get<Touchable>()?.VisibleNode ?? node.Get<MergeBoard>()?.Node) is not { } visibleNode) return 0;
        return visibleNode.GetAllInChildren<Widget>().Where(widget => widget is Sprite or Label or ModelViewport)
            .Sum(widget => widget.Bounds.Width) + (visibleNode.GetInChildren<MeshView>() != null ? visibleNode.ScaleFactor : 0);
    }
}
