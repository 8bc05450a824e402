using System.Collections;

namespace Client;

/// <summary>An animal that one sees in its home or on its farm. It walks about, rests and plays while nobody wants anything of it.</summary>
public abstract class Animal : Walker
{
    /// <summary>The actions that last until they are ended, as the models number them.</summary>
    protected enum Deeds { Proud, Eat, Washed, Treated }

    /// <summary>From an animal to the player.</summary>
    protected static readonly Vector3 Viewer = new(1, 0, -1);

    readonly List<object> blockers = [];
    Bounds room;
    float reach;
    Routine? living;

    public int id { get; private set; }
    public string type { get; private set; } = "";
    public string ViewId { get; private set; } = "";
    public AnimalsGridElement Home { get; private set; } = null!;

    /// <summary>What its home shows from afar; null while it is content.</summary>
    public abstract Picture? Call { get; }

    /// <summary>The height of its head.</summary>
    protected float Tall { get; private set; }

    /// <summary>Where its bowl stands.</summary>
    protected Vector3 FeedPlace => Node.GetDown<MeshView>()!.Node.Child("FeedPlace")?.Position ?? Node.Position;

    internal void Settle(AnimalsGridElement home, int number, string kind, Bounds place)
    {
        (Home, id, type, room, ViewId) = (home, number, kind, place, Pictures.ViewOfAnimal(kind));
        Embody(ViewId, Sizes.Animal);
        var body = Models.Find(ViewId)!.Far.Bounds;
        Tall = body.Max.Y * Sizes.Animal;
        reach = Math.Max(body.Max.Z, -body.Min.Z) * Sizes.Animal;
        var box = Node.Add<Box>();
        (box.Center, box.Size) = (new(0, body.Size.Y / 2 * Sizes.Animal, 0), body.Size * Sizes.Animal);
        Node.Layer = Layers.Number("Farmable");
        Node.Position = Somewhere();
        Node.Euler = new(0, Rng.Shared.Float(0, 360), 0);
        Resume();
    }

    /// <summary>The player tapped it from nearby.</summary>
    public virtual void Tapped() => SoundsUtils.PlaySound(Sounds.Names.Contains(ViewId + "_Hi") ? ViewId + "_Hi" : "");

    /// <summary>It stays where it is until whoever holds it lets it go.</summary>
    protected void Block(object who)
    {
        blockers.Add(who);
        living?.Stop();
        Moves.SetBool(AnimPlayer.Id("IsWalking"), false);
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
        var free = Vector3.Max(Vector3.Zero, room.Size / 2 - new Vector3(reach));
        return room.Center with { Y = room.Min.Y } + new Vector3(Rng.Shared.Float(-free.X, free.X), 0, Rng.Shared.Float(-free.Z, free.Z));
    }

    void Resume() => living = Run(Live());

    IEnumerator Live()
    {
        yield return Wait.Seconds(Rng.Shared.Float(0, 3));
        while (true)
        {
            yield return Rng.Shared.Range(0, 6) switch
            {
                0 => Act("Sleep"),
                1 => Act("Play"),
                2 => Greet(),
                _ => Rest(),
            };
            yield return WalkTo(Somewhere());
        }
    }

    IEnumerator Greet()
    {
        yield return Face(Viewer);
        yield return Act("Greet");
    }

    static IEnumerator Rest()
    {
        yield return Wait.Seconds(Rng.Shared.Float(2, 5));
    }
}
