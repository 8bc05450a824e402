using System.Collections;
using Client.Catalogues;

namespace Client.World;

/// <summary>
/// An animal that one sees in its home or on its farm. It walks about, rests and plays while nobody wants anything of it.
/// </summary>
public abstract class Animal : Walker
{
    /// <summary>The actions that last until they are ended, as the models number them.</summary>
    protected enum Deeds { Proud, Eat, Washed, Treated }

    /// <summary>From an animal to the player.</summary>
    protected static readonly Vector3 Viewer = new(1, 0, -1);

    /// <summary>
    /// From above a body is a row of so many rounds, a little narrower than its ears, and one more for the head, which may lie anywhere.
    /// </summary>
    const int Rounds = 4;
    const float Slim = 0.4f;

    /// <summary>Beside their length, how near others may be before it lies down, and how far away they are in nobody's way.</summary>
    const float Close = 0.95f, Apart = 1.5f;

    /// <summary>How often it looks for a place where nobody stands.</summary>
    const int Looks = 20;

    /// <summary>Degrees off the long side of a room that is too narrow to turn around.</summary>
    const float Askew = 20;

    /// <summary>
    /// What it does when it does anything, and how it turns for it, so that the player sees its face; a sleeper's head lies at its side.
    /// </summary>
    static readonly (string State, Vector3? Toward)[] deeds = [("Greet", Viewer), ("Sleep", new(1, 0, 1)), ("Play", null)];

    readonly List<object> blockers = [];
    Bounds room, reach, body;
    float length, feed;
    bool cramped;
    Routine? living;

    public int id { get; private set; }
    public string type { get; private set; } = "";
    public string ViewId { get; private set; } = "";
    public AnimalsGridElement Home { get; private set; } = null!;

    /// <summary>What its home shows from afar; null while it is content.</summary>
    public abstract Picture? Call { get; }

    /// <summary>The height of its head.</summary>
    public float Tall { get; private set; }

    /// <summary>Where its bowl stands: under its mouth, but not on its feet.</summary>
    public Vector3 FeedPlace => Node.Position + Node.Forward * feed;

    /// <summary>From its middle to the side that the player sees.</summary>
    protected Vector3 Flank
    {
        get
        {
            var side = Vector3.Cross(Vector3.UnitY, Node.Forward);
            return side * MathF.CopySign(Slim * Sizes.Animal * body.Size.X, Vector3.Dot(side, Viewer));
        }
    }

    /// <summary>How large a bowl fits it, beside the one on the pictures.</summary>
    protected float Bowl { get; private set; }

    internal void Settle(AnimalsGridElement home, int number, string kind, Bounds place)
    {
        (Home, id, type, room, ViewId) = (home, number, kind, place, Pictures.ViewOfAnimal(kind));
        Embody(ViewId, Sizes.Animal);
        var model = Models.Find(ViewId)!;
        body = model.Far.Bounds;
        Tall = body.Max.Y * Sizes.Animal;
        length = Math.Max(body.Max.Z, -body.Min.Z) * Sizes.Animal;
        Bowl = Math.Clamp(Tall * Sizes.Bowl, 0.5f, 1.4f);
        var rim = Models.Find("Water")!.Far.Bounds.Max.Z * Bowl;
        feed = Math.Max(model.Marks.First(mark => mark.Name == "FeedPlace").At.Z * Sizes.Animal, model.Toes * Sizes.Animal + rim);
        // Its bowl has room before it, wherever it stands.
        reach = new(model.Reach.Min, Vector3.Max(model.Reach.Max, new(0, 0, (feed + rim) / Sizes.Animal)));
        var box = Node.Add<Box>();
        (box.Center, box.Size) = (new(0, body.Size.Y / 2 * Sizes.Animal, 0), body.Size * Sizes.Animal);
        Node.Layer = Layers.Number("Farmable");
        Moves.SetFloat(AnimPlayer.Id("ActionSpeed"), Rng.Shared.Float(0.9f, 1.1f)); // each has its own temper
        cramped = Math.Min(room.Size.X, room.Size.Z) < 1.5f * length;
        var along = room.Size.X > room.Size.Z ? 90 : 0;
        for (var looks = 0; looks == 0 || looks < Looks && Pressed > 0; looks++)
        {
            Node.Euler = new(0, cramped ? along + 180 * Rng.Shared.Range(0, 2) + Rng.Shared.Float(-Askew, Askew) : FirstHeading(), 0);
            Node.Position = Free(Somewhere());
        }
        Resume();
    }

    /// <summary>How it is turned when one first sees it, if it has room, in whole degrees.</summary>
    protected abstract int FirstHeading();

    /// <summary>The player tapped it from nearby.</summary>
    public virtual void Tapped() => Greet();

    /// <summary>Says what its kind says.</summary>
    public void Greet() => SoundsUtils.PlaySound(Sounds.Names.Contains(ViewId + "_Hi") ? ViewId + "_Hi" : "");

    /// <summary>It stays where it is until whoever holds it lets it go.</summary>
    protected void Block(object who)
    {
        blockers.Add(who);
        living?.Stop();
        BreakOff();
    }

    protected void Unblock(object who)
    {
        if (blockers.Remove(who) && blockers.Count == 0) Resume();
    }

    /// <summary>Begins one of the actions that last until they are ended.</summary>
    protected void StartAction(int kind)
    {
        Moves.SetInt(AnimPlayer.Id("ActionType"), kind);
        Moves.Trigger(AnimPlayer.Id("StartAction"));
    }

    protected void StopAction() => Moves.Trigger(AnimPlayer.Id("EndAction"));

    /// <summary>A place in its room where it can turn around.</summary>
    protected Vector3 Somewhere()
    {
        var free = Vector3.Max(cramped ? Vector3.Zero : room.Size / 8, room.Size / 2 - new Vector3(length));
        return room.Center with { Y = room.Min.Y } + new Vector3(Rng.Shared.Float(-free.X, free.X), 0, Rng.Shared.Float(-free.Z, free.Z));
    }

    /// <summary>Trunk, horns and tail stay inside the fence, and nobody stands in others.</summary>
    protected override Vector3 Free(Vector3 place)
    {
        place = Aside(place);
        var ground = Home.Ground;
        var (sin, cos) = (Nose.X, Nose.Z);
        var (x, z) = (Span(cos, sin), Span(-sin, cos));
        return new(Within(place.X, ground.Min.X - x.Low, ground.Max.X - x.High), place.Y,
            Within(place.Z, ground.Min.Z - z.Low, ground.Max.Z - z.High));

        // How far it reaches along an axis of the world, given what its own x and z mean there.
        (float Low, float High) Span(float side, float ahead) => (
            (Math.Min(side * reach.Min.X, side * reach.Max.X) + Math.Min(ahead * reach.Min.Z, ahead * reach.Max.Z)) * Sizes.Animal,
            (Math.Max(side * reach.Min.X, side * reach.Max.X) + Math.Max(ahead * reach.Min.Z, ahead * reach.Max.Z)) * Sizes.Animal);
        static float Within(float at, float low, float high) => low < high ? Math.Clamp(at, low, high) : (low + high) / 2;
    }

    /// <summary>The nearest place beside all others.</summary>
    Vector3 Aside(Vector3 place)
    {
        Span<Vector3> own = stackalloc Vector3[Rounds], others = stackalloc Vector3[Rounds];
        Outline(own);
        for (var number = 0; number < Home.Animals.Count; number++)
        {
            if (Home.Animals[number] is var other && other == this
                || Vector3.Distance(place, other.Node.Position) > Apart * (length + other.length)) continue;
            other.Outline(others);
            var (wide, deepest) = (Slim * Sizes.Animal * (body.Size.X + other.body.Size.X), Vector3.Zero);
            foreach (var mine in own)
                foreach (var its in others)
                {
                    var gap = place + mine - other.Node.Position - its;
                    var depth = wide - gap.Length();
                    if (depth > deepest.Length() && depth < wide) deepest = depth * Vector3.Normalize(gap);
                }
            place += deepest;
        }
        return place;
    }

    /// <summary>Fills in the middles of its rounds, from where it stands.</summary>
    void Outline(Span<Vector3> rounds)
    {
        var (ahead, low, high) = (Sizes.Animal * Node.Forward, body.Min.Z + Slim * body.Size.X, body.Max.Z - Slim * body.Size.X);
        for (var i = 0; i < Rounds - 1; i++) rounds[i] = float.Lerp(low, high, i / (Rounds - 2f)) * ahead;
        rounds[^1] = (Head - Node.Position) with { Y = 0 };
    }

    protected override float Pressed => Vector3.Distance(Aside(Node.Position), Node.Position);

    /// <summary>No fence is so near that it could not turn around.</summary>
    bool IsFree
    {
        get
        {
            var (around, at, ground) = (reach.Max.Z * Sizes.Animal, Node.Position, Home.Ground);
            return Math.Min(Math.Min(at.X - ground.Min.X, ground.Max.X - at.X), Math.Min(at.Z - ground.Min.Z, ground.Max.Z - at.Z))
                > around;
        }
    }

    /// <summary>Somebody stands where it would lay its head.</summary>
    bool IsCrowded
    {
        get
        {
            var wide = Math.Max(length, reach.Max.X * Sizes.Animal);
            return Home.Animals.Any(other =>
                other != this && Vector3.Distance(Node.Position, other.Node.Position) < Close * (wide + other.length));
        }
    }

    /// <summary>Who plays turns around, and who sleeps lays its head aside.</summary>
    bool HasRoomFor(string state) => state switch { "Play" => IsFree && !IsCrowded, "Sleep" => !IsCrowded, _ => true };

    void Resume() => living = Run(Live());

    IEnumerator Live()
    {
        yield return Rest(0, 3);
        while (true)
        {
            var (state, toward) = deeds.ElementAtOrDefault(Rng.Shared.Range(0, 2 * deeds.Length));
            if (toward is { } way && !cramped) yield return Face(way);
            yield return state != null && HasRoomFor(state) ? Act(state) : Rest(2, 5);
            yield return WalkTo(Somewhere());
        }
    }
}
