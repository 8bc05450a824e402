using System.Collections;

namespace Client;

/// <summary>Comes through the gate, walks the roads to what he wants to see, stops there, and goes home when he has seen enough.</summary>
public sealed class Visitor : Walker
{
    static readonly string[] people = [.. Models.Families.Values.SelectMany(family => family).Select(model => model.Name).Where(name => name.StartsWith("Visitor_"))];

    /// <summary>How far from the middle of the road one walks, at the right side.</summary>
    const float Lane = 1.1f;

    const int Fewest = 3, Most = 7;

    /// <summary>He stands at the street and waits for a car.</summary>
    public bool WantsHome { get; private set; }

    /// <param name="cell">Where he is already; −1 for somebody who has just got out of a car.</param>
    public static Visitor Arrive(Node parent, Vector3 place, int cell = -1)
    {
        var visitor = new Node("visitor", parent) { Position = place }.Add<Visitor>();
        visitor.Embody(people[Rng.Shared.Range(0, people.Length)], Sizes.Person);
        visitor.Run(visitor.Live(cell));
        return visitor;
    }

    IEnumerator Live(int cell)
    {
        if (cell < 0)
        {
            yield return WalkTo(ZooGround.Gate);
            cell = Paths.Entrance;
        }
        for (var left = Rng.Shared.Range(Fewest, Most); left > 0; left--)
        {
            var (sight, beside) = Choose();
            if (sight == null) break;
            yield return Go(cell, beside);
            cell = Paths.Nearest(Node.Position);
            if (sight.Exists() && cell == beside) yield return Look(sight);
        }
        yield return Go(cell, Paths.Entrance);
        yield return WalkTo(ZooGround.Gate);
        yield return WalkTo(ZooGround.Stop + new Vector3(-1, 0, Rng.Shared.Float(-3, 3)));
        yield return Face(Vector3.UnitX);
        WantsHome = true;
    }

    /// <summary>On the paving, or on the lawn beside it.</summary>
    protected override Vector3 Free(Vector3 place)
    {
        var ground = Grid.GetGridIndex(place) is >= 0 and var cell && RoadController.I.IsLaid(cell) ? Sizes.Paving : 0;
        return place with { Y = place.Y + Math.Clamp(ground - place.Y, -Clock.Delta, Clock.Delta) };
    }

    /// <summary>Something that stands beside a road, and from where one sees it.</summary>
    static (BuildingGridElement?, int) Choose()
    {
        var sights = BuildingsController.I.Buildings;
        for (var tries = 0; tries < 12 && sights.Count > 0; tries++)
        {
            var sight = sights[Rng.Shared.Range(0, sights.Count)];
            if (sight is FieldGridElement || !sight.Exists()) continue;
            var places = Paths.Beside(sight.Place).ToList();
            if (places.Count > 0) return (sight, places[Rng.Shared.Range(0, places.Count)]);
        }
        return (null, -1);
    }

    IEnumerator Go(int from, int to)
    {
        var here = Grid.GetCellPosCenter(from);
        foreach (var cell in Paths.Route(from, to))
        {
            if (!RoadController.I.IsLaid(cell)) break;
            var next = Grid.GetCellPosCenter(cell);
            yield return WalkTo(next + Vector3.Normalize(Vector3.Cross(next - here, Vector3.UnitY)) * Lane, near: 1, on: true);
            here = next;
        }
        Halt();
    }

    IEnumerator Look(BuildingGridElement sight)
    {
        yield return Face(sight.RealCenter - Node.Position);
        yield return Wait.Seconds(Rng.Shared.Float(1, 3));
        if (Rng.Shared.Range(0, 2) == 0) yield return Act(Rng.Shared.Range(0, 3) == 0 ? "Selfie" : "Wave");
        yield return Wait.Seconds(Rng.Shared.Float(1, 4));
    }
}
