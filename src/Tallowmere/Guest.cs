using System.Collections;

namespace Tallowmere;

/// <summary>Strolls along the paths, stops to look at what is beside them, waves and takes pictures.</summary>
sealed class Guest : Walker
{
    /// <summary>Places on the paths, each with those to which one can go on.</summary>
    static readonly (Vector3 At, int[] Next)[] places =
    [
        (new(-5, 0, 2.5f), [1, 3, 4]), (new(2.5f, 0, 10), [0, 2, 5]), (new(10, 0, 2.5f), [1, 3, 6]), (new(2.5f, 0, -5), [0, 2, 7]),
        (new(-50, 0, 2.5f), [0]), (new(2.5f, 0, 60), [1]), (new(48, 0, 2.5f), [2]), (new(2.5f, 0, -30), [3]),
    ];

    /// <summary>How near guests come to each other.</summary>
    const float Space = 1.3f;

    static readonly List<Guest> all = [];

    float lane;

    protected override void OnEnabled() => all.Add(this);
    protected override void OnDisabled() => all.Remove(this);

    /// <summary>Makes way for the others.</summary>
    protected override void OnUpdate()
    {
        foreach (var other in all)
            if (Node.Position - other.Node.Position is var apart && apart.Length() is > 0 and < Space and var distance)
                Node.Position += apart / distance * (Space - distance) * Math.Min(1, 4 * Clock.Delta);
    }

    protected override IEnumerator Live()
    {
        lane = Rng.Shared.Float(0.5f, 1.4f);
        var (from, to) = (0, 0);
        for (Start(); ; (from, to) = (to, Further(from, to)))
        {
            var (start, end) = (places[from].At, places[to].At);
            if (Rng.Shared.Range(0, 3) > 0) yield return Look(start, end, Rng.Shared.Float(0.2f, 0.8f));
            yield return WalkTo(end + Right(start, end) * lane);
        }

        void Start()
        {
            from = Rng.Shared.Range(0, places.Length);
            to = places[from].Next[0];
            Node.Position = Vector3.Lerp(places[from].At, places[to].At, Rng.Shared.Float(0, 1)) + Right(places[from].At, places[to].At) * lane;
        }
    }

    /// <summary>Steps to the edge of the path.</summary>
    IEnumerator Look(Vector3 start, Vector3 end, float along)
    {
        var aside = Right(start, end);
        yield return WalkTo(Vector3.Lerp(start, end, along) + aside * 2);
        yield return Face(aside);
        yield return Wait.Seconds(Rng.Shared.Float(1, 3));
        Moves.Play(AnimPlayer.Id(Rng.Shared.Range(0, 3) == 0 ? "Selfie" : "Wave"));
        yield return Wait.Seconds(Moves.StateLength * 2);
        Moves.Trigger(AnimPlayer.Id("EndAction"));
        yield return Wait.Seconds(Rng.Shared.Float(1, 4));
    }

    static int Further(int from, int to) =>
        places[to].Next.Where(next => next != from).DefaultIfEmpty(from).ElementAt(Rng.Shared.Range(0, Math.Max(1, places[to].Next.Length - 1)));

    static Vector3 Right(Vector3 from, Vector3 to) => Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - from));
}
