using System.Numerics;

namespace Engine.Tests;

/// <summary>A badge of 20 × 20 units is on a card of 200 × 100, which is 30 units to the right of the middle.</summary>
public class LayoutTests : EngineTest
{
    readonly Node card;
    readonly Node badge;

    public LayoutTests()
    {
        card = AddWidget("card", Ui.Root, 200, 100);
        card.LocalPosition = new(30, 0, 0);
        badge = AddWidget("badge", card, 20, 20);
    }

    /// <summary>The badge's left and lower edge, width and height after the change, measured from the card's center.</summary>
    public static TheoryData<string, Action<LayoutTests>, string> Ties => new()
    {
        { "free", _ => { }, "-10 -10 20 20" },
        { "one edge tied, the other stays", t => Tie(t.Badge.Right, t.card, 1, -5), "-10 -10 105 20" },
        { "spread over the card", t => t.TieToAllEdges(t.card), "-95 -45 190 90" },
        { "spread over the screen", t => t.TieToAllEdges(Ui.Root), "-665 -355 1270 710" },
        { "spread over a screen that changes", t => { t.TieToAllEdges(Ui.Root); t.Step(); Display.Width = 1440; }, "-745 -355 1430 710" },
        { "spread over a narrow screen, which is as wide and higher", t => { t.TieToAllEdges(Ui.Root); t.Step(); Display.Width = 960; },
            "-665 -475 1270 950" },
        { "tied to another card that has moved as often",
            t => { t.TieToAllEdges(t.card); t.Step(); var other =
                AddWidget("other", t.card, 60, 40); t.TieToAllEdges(other); }, "-25 -15 50 30" },
        { "tied to a card that is tied itself later", t => { t.TieToAllEdges(t.card); t.TieToWidth(t.card, 300); }, "-145 -45 290 90" },
        { "tied to a sibling further down the tree",
            t => { var late = AddWidget("late", t.card, 40, 40); t.TieToAllEdges(late); t.TieToWidth(late, 60); }, "-25 -15 50 30" },
        { "tied while the screen grows from nothing", t => { t.card.LocalScale = default; t.TieToAllEdges(t.card); }, "-95 -45 190 90" },
        { "tied to a target that becomes a widget while both are hidden", t => { t.card.Active = false; var late = new Node("late", t.card);
            t.TieToAllEdges(late); t.Badge.UpdateAnchors(); late.Add<Sprite>(); t.Badge.UpdateAnchors(); }, "-45 -45 90 90" },
        { "moved by a tween", t => { t.TieToAllEdges(t.card); t.badge.MoveTo(new(7, 5, 0), 0.01f); }, "-88 -40 190 90" },
        { "moved by a tween along its free axis",
            t => { Tie(t.Badge.Left, t.card, 0, 5); Tie(t.Badge.Right, t.card, 1, -5); t.badge.MoveTo(new(0, 6, 0), 0.01f); },
            "-95 -4 190 20" },
        { "untied again", t => { t.TieToAllEdges(t.card); t.Step(); t.Untie(); t.Badge.Width = 50; }, "-25 -45 50 90" },
        { "tied to a target that has been destroyed", t =>
            { var gone = AddWidget("gone", t.card, 40, 40); t.TieToAllEdges(gone); gone.Destroy(); },
            "-10 -10 20 20" },
    };

    Widget Badge => badge.Get<Widget>()!;

    [Theory, MemberData(nameof(Ties))]
    public void Edges_follow_their_anchors(string _, Action<LayoutTests> tie, string edges)
    {
        tie(this);
        Step(2);
        var local = Badge.LocalRect;
        Assert.Equal(edges, $"{local.X + badge.LocalPosition.X:0} {local.Y + badge.LocalPosition.Y:0} {local.Width:0} {local.Height:0}");
    }

    [Fact]
    public void The_screen_is_720_units_high_and_2_in_UI_space()
    {
        card.Position += new Vector3(1, 0.5f, 0);
        Assert.Equal(new Vector3(390, 180, 0), card.LocalPosition);
        Assert.Equal(1, Ui.UnitsPerPixel);
    }

    [Fact]
    public void A_point_of_the_world_is_found_on_the_screen()
    {
        var camera = new Node("camera") { Position = new(0, 0, -10) }.Add<Camera>();
        (camera.Fov, camera.Near) = (90, 1);
        Assert.Same(camera, Camera.Main);
        AssertNear(new(0.5f, 0.25f, 10), Ui.FromWorld(new(5, 2.5f, 0), null));
        AssertNear(new(180 - 30, 90, 0), Ui.FromWorld(new(5, 2.5f, 0), card));

        static void AssertNear(Vector3 expected, Vector3 actual) => Assert.InRange(Vector3.Distance(expected, actual), 0, 0.001f);
    }

    [Fact]
    public void A_large_unchanged_screen_allocates_nothing()
    {
        for (var i = 0; i < 1000; i++)
        {
            var widget = AddWidget("widget", card, 10, 10);
            widget.Add<HitBox>();
            Tie(widget.Get<Widget>()!.Left, card, 0, i);
        }
        RawInput.QueueCursorMove(new(640, 360));
        Step(frames: 200);
        Assert.Equal(0, Allocations.CountBytes(() => Step(frames: 100)));
    }

    static Node AddWidget(string name, Node parent, int width, int height)
    {
        var node = new Node(name, parent);
        var sprite = node.Add<Sprite>();
        (sprite.Width, sprite.Height) = (width, height);
        return node;
    }

    static void Tie(Anchor edge, Node to, float relative, int offset) => edge.Set(to, relative, offset);

    /// <summary>Ties all edges of the badge to those of the target, 5 units inside.</summary>
    void TieToAllEdges(Node target)
    {
        foreach (var edge in (Anchor[])[Badge.Left, Badge.Bottom]) Tie(edge, target, 0, 5);
        foreach (var edge in (Anchor[])[Badge.Right, Badge.Top]) Tie(edge, target, 1, -5);
    }

    void Untie() => Badge.Left.Target = Badge.Right.Target = Badge.Bottom.Target = Badge.Top.Target = null;

    /// <summary>Ties the left and right edges of a node, so that it has the given width around its parent's origin.</summary>
    void TieToWidth(Node node, int width)
    {
        var widget = node.Get<Widget>()!;
        Tie(widget.Left, node.Parent!, 0.5f, -width / 2);
        Tie(widget.Right, node.Parent!, 0.5f, width / 2);
    }
}
