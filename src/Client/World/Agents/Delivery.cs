using System.Collections;

namespace Client.World;

/// <summary>A helicopter brings a new animal in a box, lets it down where the animal will live, and flies back.</summary>
public sealed class Delivery : Component
{
    /// <summary>From where it comes and how far it flies back, and its speeds.</summary>
    const float From = 50, To = 350, Arriving = 25, Leaving = 12;

    /// <summary>How high the rope's end hangs, how high the box under it while they fly, and how short the rope is then.</summary>
    const float RopeHeight = 10.7f, HelicopterHeight = 12.25f, Carried = 4.15f, Coiled = 0.19417475f;

    /// <summary>Seconds in which the box comes down, and in which its lid goes up.</summary>
    public const float Lowering = 3;

    const float Opening = 1.8f, Turning = 1;

    /// <summary>So long the player looks at who came, from when the box has opened.</summary>
    const float Admiring = 8;

    static readonly string[] giants = ["Elephant", "Giraffe", "Hippo", "Rhino", "Bison"];

    static Delivery? awaited;

    readonly List<AnimPlayer> parts = [];
    GridElement home = null!;
    Node rope = null!, lid = null!, box = null!;

    /// <summary>The player waits for the box to open, or looks at who came out of it.</summary>
    public static bool IsWatched => awaited.Exists();

    /// <param name="home">When that goes, so does all this.</param>
    /// <param name="arrived">The box opens: the animal is there.</param>
    /// <param name="admired">The player has seen enough of it.</param>
    public static void Bring(GridElement home, string animal, Vector3 place, Action arrived, Action admired)
    {
        var delivery = new Node("delivery") { Position = place - new Vector3(From, 0, 0) }.Add<Delivery>();
        (awaited, delivery.home) = (delivery, home);
        var kind = giants.Any(animal.StartsWith) ? "LargeBox" : "Box";
        delivery.Part("CargoHelicopter_Animations", HelicopterHeight);
        delivery.rope = delivery.Part("Roap", RopeHeight);
        delivery.rope.LocalScale = new(1, Coiled, 1);
        delivery.lid = delivery.Part(kind + "_Top_part", Carried);
        delivery.box = delivery.Part(kind + "_Bottom_part", Carried);
        delivery.Run(delivery.Fly(place, arrived, admired));
    }

    protected override void OnUpdate()
    {
        if (!home.Exists()) Node.Destroy();
    }

    Node Part(string name, float height)
    {
        var part = new Node(name, Node) { LocalPosition = new(0, height, 0) };
        Models.Find(name)!.Show(part);
        if (part.Get<AnimPlayer>() is { } moves) parts.Add(moves);
        return part;
    }

    IEnumerator Fly(Vector3 place, Action arrived, Action admired)
    {
        SoundsUtils.PlaySoundForce("animal_helicopter");
        yield return Tweens.To(() => Node.Position, at => Node.Position = at, place, From / Arriving, this);
        Tell("Stop");
        yield return Wait.Seconds(1.2f);
        yield return Lower();
        arrived();
        Tell("Open");
        // Who is tall lifts his head with the lid.
        var lift = Lift(Coiled, Carried);
        yield return Wait.Seconds(Opening);
        Run(Admire(admired));
        box.Destroy();
        yield return lift;
        Tweens.To(() => Node.LocalEuler, turn => Node.LocalEuler = turn, new(0, 180, 0), Turning, this);
        Tweens.To(() => Node.Position, at => Node.Position = at, place - new Vector3(To, 0, 0), To / Leaving, this).Curve = Curve.InQuad;
        yield return Wait.Seconds(To / Leaving);
        Node.Destroy();
    }

    IEnumerator Admire(Action admired)
    {
        yield return Wait.Seconds(Admiring);
        if (awaited == this) awaited = null;
        admired();
    }

    Tween Lower()
    {
        box.MoveTo(Vector3.Zero, Lowering, this);
        return Lift(1, 0);
    }

    Tween Lift(float length, float height)
    {
        rope.ScaleTo(new(1, length, 1), Lowering, this);
        return lid.MoveTo(new(0, height, 0), Lowering, this);
    }

    void Tell(string step)
    {
        foreach (var part in parts)
            if (part.Exists()) part.Trigger(AnimPlayer.Id(step));
    }
}
