namespace Engine.Tests;

/// <summary>One movement from 0 to 10 in a second, played in steps of a quarter. The log holds what it writes and tells.</summary>
public class TweenTests : EngineTest
{
    public static TheoryData<string, Action<Movement>, string> Movements => new()
    {
        { "to the end", _ => { }, "2.5 5 7.5 10 done" },
        { "after a delay that ends within a step", m => m.Tween.Delay = 0.3f, "2 4.5 7 9.5 10 done" },
        { "of no length", m => m.Tween.Duration = 0, "10 done" },
        { "of negative length, made by code", m => m.Tween.Duration = -1, "10 done" },
        { "two passes", m => m.Repeat(2), "2.5 5 7.5 0 cycle 2.5 5 7.5 10 cycle done" },
        { "there and back", m => { m.Repeat(2); m.Tween.PingPong = true; }, "2.5 5 7.5 10 cycle 7.5 5 2.5 0 cycle done" },
        { "endless, killed after a pass", m => { m.Repeat(-1); m.Tween.Cycle += m.Tween.Kill; }, "2.5 5 7.5 0 cycle" },
        { "jumped into", m => m.Tween.Goto(0.5f), "5 | 7.5 10 done" },
        { "jumped to its end", m => m.Tween.Goto(1), "10 done |" },
        { "jumped past its end with repeats", m => { m.Repeat(3); m.Tween.Goto(99); }, "10 done |" },
        { "jumped into the second pass", m => { m.Repeat(2); m.Tween.Goto(1.5f); }, "5 | 7.5 10 cycle done" },
        { "back from where it stands", m => { m.Tween.Goto(0.5f); m.Tween.Play(false); }, "5 | 2.5 0 done" },
        { "back from the start", m => m.Tween.Play(false), "0 done" },
        { "back to the start of its direction", m => { m.Tween.Play(false); m.Tween.ToStart(); }, "10 | 7.5 5 2.5 0 done" },
        { "replayed by its own end", m => m.Tween.Done.Add(() => m.Tween.Play(false), once: true),
            "2.5 5 7.5 10 done 10 7.5 5 2.5 0 done" },
        { "aimed anew on the way", m => m.At("5", () => m.Tween.To = 20), "2.5 5 15 20 done" },
        { "that cannot be written at its end", m => m.At("10", () => throw new InvalidOperationException("oh")), "2.5 5 7.5 10 done" },
        { "killed on the way", m => m.At("5", m.Tween.Kill), "2.5 5" },
        { "whose owner ends on the way", m => m.At("5", () => m.Owner.Destroy()), "2.5 5" },
        { "whose owner hides on the way", m => m.At("5", () => m.Owner.Active = false), "2.5 5" },
    };

    [Theory, MemberData(nameof(Movements))]
    public void A_movement_writes_and_tells(string _, Action<Movement> change, string log)
    {
        var movement = new Movement(Events);
        change(movement);
        if (Events.Count > 0) Events.Add("|");
        Step(frames: 12, seconds: 0.25f);
        Assert.Equal(log, string.Join(' ', Events));
        Errors.Remove("InvalidOperationException: oh");
    }

    [Fact]
    public void The_end_tells_everybody_even_when_the_first_destroys_the_owner()
    {
        var screen = new Node("screen");
        var fade = screen.Add<ScaleTween>();
        fade.Tween.Duration = -0.5f;
        fade.Tween.Done.Add(() => screen.Destroy());
        fade.Tween.Done.Add(() => Events.Add("open the next"));
        var bystander = new Node("other").Add<ScaleTween>();
        bystander.Tween.Duration = 0.5f;
        bystander.Tween.Done.Add(() => Events.Add("other"));
        Step(frames: 4, seconds: 0.25f);
        Assert.Equal(["open the next", "other"], Events);
    }

    [Fact]
    public void What_starts_late_in_a_frame_shows_its_beginning_before_it_is_drawn()
    {
        var screen = new Node("screen", Ui.Root);
        var sprite = screen.Add<Sprite>();
        var fade = screen.Add<AlphaTween>();
        (fade.Enabled, fade.To, fade.Tween.Duration) = (false, 1, 1);
        Tweens.To(() => 0f, _ => { }, 1, 0.1f).Done.Add(() =>
        {
            fade.Tween.Play();
            sprite.Alpha = 1;
        });
        Step(seconds: 0.2f);
        Assert.Equal(0, sprite.Alpha);
        Step(seconds: 0.2f);
        Assert.Equal(0.2f, sprite.Alpha, 3);
    }

    public static TheoryData<string, Action<TweenGroup>, int> Groups => new()
    {
        { "waits for the longest", _ => { }, 4 },
        { "without children", g => g.Children = false, 2 },
        { "finishes in the next step when it has nothing to play", g => g.Group = 7, 1 },
        { "leaves out what is hidden", g => g.Node.Child("slow")!.Active = false, 2 },
        { "counts what is destroyed in mid-run as ended",
            g => Tweens.To(() => 0f, _ => { }, 1, 0.75f).Done.Add(() => g.Node.Child("slow")!.Destroy()), 3 },
        { "is forgotten when its screen is destroyed in mid-run",
            g => Tweens.To(() => 0f, _ => { }, 1, 0.75f).Done.Add(() => g.Node.Destroy()), 0 },
        { "ends although its last tween destroys the screen",
            g => g.Node.Child("slow")!.Get<MoveTween>()!.Tween.Done.Add(() => g.Node.Destroy()), 4 },
        { "does nothing for a hidden target",
            g => { g.SkipDisabled = true; g.Target = g.Node.Child("slow"); g.Target!.Active = false; }, 0 },
    };

    [Theory, MemberData(nameof(Groups))]
    public void A_group_ends_with_its_last_tween(string _, Action<TweenGroup> change, int steps)
    {
        var node = new Node("screen");
        var group = node.Add<TweenGroup>();
        group.Children = true;
        node.Add<MoveTween>().Tween.Duration = 0.5f;
        new Node("slow", node).Add<MoveTween>().Tween.Duration = 1;
        var ended = 0;
        change(group);
        group.Play();
        group.Done.Add(() => ended = Events.Count);
        for (var i = 0; i < 6; i++)
        {
            Events.Add("step");
            Step(seconds: 0.25f);
        }
        Assert.Equal(steps, ended);
    }

    public class Movement
    {
        readonly Dictionary<string, Action> reactions = [];
        readonly List<string> log;
        float value;

        public Movement(List<string> log)
        {
            Tween = Tweens.To(() => value, next =>
            {
                value = next;
                log.Add($"{next:0.##}");
                if (reactions.Remove(log[^1], out var react)) react();
            }, 10, 1, Owner);
            Tween.Curve = Curve.Linear;
            Tween.Done.Add(() => log.Add("done"));
            this.log = log;
        }

        public Node Owner { get; } = new("owner");
        public Tween<float> Tween { get; }
        public void At(string written, Action react) => reactions[written] = react;
        public void Repeat(int loops) => (Tween.Loops, Tween.Cycle) = (loops, () => log.Add("cycle"));
    }
}
