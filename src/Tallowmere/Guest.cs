using System.Collections;

namespace Tallowmere;

/// <summary>Strolls along the paths, stops to look at what is beside them, waves and takes pictures.</summary>
sealed class Guest : Walker
{
    /// <summary>Places on the paths, each with those to which one can go on.</summary>
    static readonly (Vector3 At, int[] Next)[] places =
    [
        (new(-5, 0, 2.5f), [1, 3, 4]), (new(2.5f, 0, 10), [0, 2, 5]), (new(10, 0, 2.5f), [1, 3, 6]), (new(2.5f, 0, -5), [0, 2, 7]),
        (new(-50, 0, 2.5f), [0]), (new(2.5f, 0, 60), [1]), (new(31, 0, 2.5f), [2]), (new(2.5f, 0, -30), [3]),
    ];

    /// <summary>How near guests come to each other.</summary>
    const float Space = 1.3f;

    static readonly List<Guest> all = [];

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
        var from = Rng.Shared.Range(4, places.Length);
        var to = places[from].Next[0];
        var lane = Rng.Shared.Float(0.5f, 1.4f);
        Node.Position = Between(from, to, Rng.Shared.Float(0, 1), lane);
        while (true)
        {
            if (Rng.Shared.Range(0, 3) > 0) yield return Look(from, to);
            yield return WalkTo(Between(from, to, 1, lane), near: 1.6f);
            (from, to) = (to, Further(from, to));
        }
    }

    /// <summary>Steps to the edge of the path, to see what is there.</summary>
    IEnumerator Look(int from, int to)
    {
        var along = Rng.Shared.Float(0.2f, 0.8f);
        var edge = Between(from, to, along, 2);
        yield return WalkTo(edge);
        yield return Face(edge - Between(from, to, along, 0));
        yield return Wait.Seconds(Rng.Shared.Float(1, 3));
        Moves.Play(AnimPlayer.Id(Rng.Shared.Range(0, 3) == 0 ? "Selfie" : "Wave"));
        yield return Wait.Seconds(Moves.StateLength * 2);
        Moves.Trigger(AnimPlayer.Id("EndAction"));
        yield return Wait.Seconds(Rng.Shared.Float(1, 4));
    }

    /// <summary>Anywhere but back, unless the path ends here.</summary>
    static int Further(int from, int to)
    {
        var ways = places[to].Next.Where(next => next != from).DefaultIfEmpty(from).ToArray();
        return ways[Rng.Shared.Range(0, ways.Length)];
    }

    /// <param name="aside">How far to the right of the path's middle.</param>
    static Vector3 Between(int from, int to, float along, float aside)
    {
        var (start, end) = (places[from].At, places[to].At);
        return Vector3.Lerp(start, end, along) + aside * Vector3.Normalize(Vector3.Cross(Vector3.UnitY, end - start));
    }
}
