using System.Collections;

namespace Tallowmere;

/// <summary>Lives in its room of the home: walks about, eats, drinks, sleeps, plays and greets.</summary>
sealed class Animal : Walker
{
    /// <summary>From an animal to the player.</summary>
    static readonly Vector3 viewer = new(1, 0, -1);

    static readonly int stopEating = AnimPlayer.Id("EndAction");

    public Bounds Room { get; set; }

    /// <summary>The term of its name.</summary>
    public string Name { get; set; } = "";

    protected override void OnCreated()
    {
        var tappable = Node.Add<Tappable>();
        tappable.Sound = Node.Name + "_Hi";
        tappable.Deed = () =>
        {
            NameTag.Show(Node.Children[0].Child("Head")!, Name);
            StopAll();
            Run(Answer());
        };
    }

    protected override IEnumerator Live()
    {
        while (true)
        {
            yield return Do(Rng.Shared.Range(0, 6));
            yield return WalkTo(Somewhere());
        }
    }

    IEnumerator Answer()
    {
        yield return WalkTo(Node.Position);
        yield return Greet();
        yield return Live();
    }

    IEnumerator Greet()
    {
        yield return Face(viewer);
        yield return Act("Greet");
    }

    IEnumerator Do(int wish) => wish switch
    {
        0 => Eat("Food"),
        1 => Eat("Water"),
        2 => Act("Sleep"),
        3 => Act("Play"),
        4 => Greet(),
        _ => Rest(),
    };

    static IEnumerator Rest()
    {
        yield return Wait.Seconds(Rng.Shared.Float(2, 5));
    }

    IEnumerator Act(string state)
    {
        yield return Wait.Seconds(0.3f);
        Moves.Play(AnimPlayer.Id(state));
        yield return Wait.Seconds(Moves.StateLength);
    }

    /// <summary>A bowl comes up before its mouth, is filled and emptied.</summary>
    IEnumerator Eat(string what)
    {
        yield return WalkTo(Room.Center with { Y = 0 } - viewer);
        yield return Face(Vector3.Transform(viewer, Quaternion.CreateFromYawPitchRoll(Rng.Shared.Float(-0.8f, 0.8f), 0, 0)));
        var place = Node.Children[0].Child("FeedPlace")!.Position;
        var bowl = new Node(what, Node.Parent) { Position = place, LocalScale = new(0.7f) };
        Models.Find(what)!.Show(bowl);
        bowl.GetDown<AnimPlayer>()!.Trigger(AnimPlayer.Id(what));
        yield return Wait.Seconds(2.3f);
        yield return Act("Eat");
        Moves.Trigger(stopEating);
        bowl.Destroy();
    }

    /// <summary>A place in the room where it can turn around.</summary>
    Vector3 Somewhere()
    {
        var reach = Models.Find(Node.Name)!.Far.Bounds.Size.Z / 2 * Node.LocalScale.Z;
        var free = Vector3.Max(Vector3.Zero, Room.Size / 2 - new Vector3(reach));
        return Room.Center with { Y = 0 } + new Vector3(Rng.Shared.Float(-free.X, free.X), 0, Rng.Shared.Float(-free.Z, free.Z));
    }
}
