using System.Numerics;

namespace Engine.Tests;

/// <summary>A badge of 20 × 20 units on a card of 200 × 100, which stands 30 units right of the middle.</summary>
public class LayoutTests : EngineTest
{
    readonly Node card, badge;

    public LayoutTests()
    {
        card = Widget("card", Ui.Root, 200, 100);
        card.LocalPosition = new(30, 0, 0);
        badge = Widget("badge", card, 20, 20);
    }

    public static TheoryData<string, Action<LayoutTests>, string> Ties => new()
    {
        { "free", _ => { }, "-10 -10 20 20" },
        { "one edge tied, the other stays", t => Tie(t.Edges.Right, t.card, 1, -5), "-10 -10 105 20" },
        { "spread over the card", t => t.Spread(t.card), "-95 -45 190 90" },
        { "spread over the screen", t => t.Spread(Ui.Root), "-665 -355 1270 710" },
        { "spread over a screen that changes", t => { t.Spread(Ui.Root); t.Step(); Display.Width = 1440; }, "-745 -355 1430 710" },
        { "spread over a narrow screen, which is as wide and higher", t => { t.Spread(Ui.Root); t.Step(); Display.Width = 960; },
            "-665 -475 1270 950" },
        { "tied to another card that has moved as often",
            t => { t.Spread(t.card); t.Step(); var other = Widget("other", t.card, 60, 40); t.Spread(other); }, "-25 -15 50 30" },
        { "tied to a card that is tied itself later", t => { t.Spread(t.card); t.Stretch(t.card, 300); }, "-145 -45 290 90" },
        { "tied to a sibling further down the tree",
            t => { var late = Widget("late", t.card, 40, 40); t.Spread(late); t.Stretch(late, 60); }, "-25 -15 50 30" },
        { "while the screen grows from nothing", t => { t.card.LocalScale = default; t.Spread(t.card); }, "-95 -45 190 90" },
        { "to a target that becomes a widget while both are hidden", t => { t.card.Active = false; var late = new Node("late", t.card);
            t.Spread(late); t.Edges.UpdateAnchors(); late.Add<Sprite>(); t.Edges.UpdateAnchors(); }, "-45 -45 90 90" },
        { "moved by a tween", t => { t.Spread(t.card); t.badge.MoveTo(new(7, 5, 0), 0.01f); }, "-88 -40 190 90" },
        { "moved by a tween along its free axis",
            t => { Tie(t.Edges.Left, t.card, 0, 5); Tie(t.Edges.Right, t.card, 1, -5); t.badge.MoveTo(new(0, 6, 0), 0.01f); },
            "-95 -4 190 20" },
        { "set free again", t => { t.Spread(t.card); t.Step(); t.Untie(); t.Edges.Width = 50; }, "-25 -45 50 90" },
        { "to a target that is gone", t => { var gone = Widget("gone", t.card, 40, 40); t.Spread(gone); gone.Destroy(); },
            "-10 -10 20 20" },
    };

    Widget Edges => badge.Get<Widget>()!;

    [Theory, MemberData(nameof(Ties))]
    public void Edges_follow_what_they_are_tied_to(string _, Action<LayoutTests> tie, string edges)
    {
        tie(this);
        Step(2);
        var local = Edges.LocalRect;
        Assert.Equal(edges, $"{local.X + badge.LocalPosition.X:0} {local.Y + badge.LocalPosition.Y:0} {local.Width:0} {local.Height:0}");
    }

    [Fact]
    public void The_screen_is_720_units_high_and_its_world_2()
    {
        card.Position += new Vector3(1, 0.5f, 0);
        Assert.Equal(new Vector3(390, 180, 0), card.LocalPosition);
        Assert.Equal(1, Ui.PixelSize);
    }

    [Fact]
    public void A_place_in_the_world_is_found_on_the_screen()
    {
        var eye = new Node("eye") { Position = new(0, 0, -10) }.Add<Camera>();
        (eye.Fov, eye.Near) = (90, 1);
        Assert.Same(eye, Camera.Main);
        Near(new(0.5f, 0.25f, 10), Ui.FromWorld(new(5, 2.5f, 0), null));
        Near(new(180 - 30, 90, 0), Ui.FromWorld(new(5, 2.5f, 0), card));

        static void Near(Vector3 wanted, Vector3 found) => Assert.InRange(Vector3.Distance(wanted, found), 0, 0.001f);
    }

    [Fact]
    public void A_large_screen_at_rest_costs_no_memory()
    {
        for (var i = 0; i < 1000; i++)
        {
            var widget = Widget("widget", card, 10, 10);
            widget.Add<HitBox>();
            Tie(widget.Get<Widget>()!.Left, card, 0, i);
        }
        RawInput.QueueCursorMove(new(640, 360));
        Step(frames: 200);
        Assert.Equal(0, Garbage.Of(() => Step(frames: 100)));
    }

    static Node Widget(string name, Node parent, int width, int height)
    {
        var node = new Node(name, parent);
        var sprite = node.Add<Sprite>();
        (sprite.Width, sprite.Height) = (width, height);
        return node;
    }

    static void Tie(Anchor edge, Node to, float relative, int offset) => edge.Set(to, relative, offset);

    void Spread(Node over)
    {
        foreach (var edge in (Anchor[])[Edges.Left, Edges.Bottom]) Tie(edge, over, 0, 5);
        foreach (var edge in (Anchor[])[Edges.Right, Edges.Top]) Tie(edge, over, 1, -5);
    }

    void Untie() => Edges.Left.Target = Edges.Right.Target = Edges.Bottom.Target = Edges.Top.Target = null;

    /// <summary>Ties a node to a wide frame around its parent's origin.</summary>
    void Stretch(Node node, int width)
    {
        var rect = node.Get<Widget>()!;
        Tie(rect.Left, node.Parent!, 0.5f, -width / 2);
        Tie(rect.Right, node.Parent!, 0.5f, width / 2);
    }
}
