namespace Tallowmere;

/// <summary>A bubble that tells an animal's name above its head for a moment.</summary>
sealed class NameTag : Component
{
    const float Seconds = 3.5f;

    static readonly Curve bounce = new((0, 0), (0.5f, 1.15f), (1, 1));

    Node head = null!;
    double end;

    public static void Show(Node head, string name)
    {
        foreach (var other in Ui.Root.AllDown<NameTag>()) other.Node.Destroy();
        var screen = new Node("NameTag", Ui.Root) { LocalScale = Vector3.Zero };
        screen.Add<Panel>();
        screen.Bubble(name, 0, 0, 270, 64);
        var tag = screen.Add<NameTag>();
        (tag.head, tag.end) = (head, Clock.Time + Seconds);
        Tweens.To(() => screen.LocalScale, scale => screen.LocalScale = scale, Vector3.One, 0.35f, tag).Curve = bounce;
        tag.Follow();
    }

    protected override void OnUpdate()
    {
        Follow();
        if (Clock.Time > end) Node.Destroy();
    }

    void Follow() => Node.LocalPosition = Ui.FromWorld(head.Position + new Vector3(0, 1.3f, 0), Node.Parent);
}
