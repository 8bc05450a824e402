using System.Collections;

namespace Client;

/// <summary>Comes through the gate, walks the roads to what he wants to see, stops there, and goes home when he has seen enough.</summary>
public sealed class Visitor : Walker
{
    static readonly string[] people = [.. Models.Families.Values.SelectMany(family => family).Select(model => model.Name).Where(name => name.StartsWith("Visitor_"))];

    /// <summary>How far from the middle of the road one walks, at the right side.</summary>
    const float Lane = 1.1f;

    const int Fewest = 3, Most = 7;

    readonly List<int> way = [];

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
        for (var left = Rng.Shared.Range(Fewest, Most); left >= 0; left--)
        {
            if (!RoadController.I.IsLaid(cell)) cell = Paths.Nearest(Node.Position);
            var (sight, goal) = left > 0 ? Choose(cell) : default;
            if (sight == null) (left, goal) = (0, Paths.Entrance);
            Paths.Route(cell, goal, way);
            foreach (var next in way)
            {
                if (!RoadController.I.IsLaid(next)) break;
                var (here, there) = (Grid.GetCellPosCenter(cell), Grid.GetCellPosCenter(next));
                yield return WalkTo(there + Vector3.Normalize(Vector3.Cross(there - here, Vector3.UnitY)) * Lane, near: 1, on: true);
                cell = next;
            }
            if (!sight.Exists() || cell != goal) continue;
            yield return Face(sight!.RealCenter - Node.Position);
            yield return Rest(1, 3);
            if (Rng.Shared.Range(0, 2) == 0) yield return Act(Rng.Shared.Range(0, 3) == 0 ? "Selfie" : "Wave");
            yield return Rest(1, 4);
        }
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

    /// <summary>Something that stands beside the roads on which he is, and from where one sees it. Flowers are nice, but he came for the animals.</summary>
    static (BuildingGridElement?, int) Choose(int cell)
    {
        var sights = BuildingsController.I.Buildings;
        for (var tries = 0; tries < 12 && sights.Count > 0; tries++)
        {
            var sight = sights[Rng.Shared.Range(0, sights.Count)];
            if (sight is FieldGridElement || sight is DecorationGridElement && Rng.Shared.Range(0, 5) > 0) continue;
            if (Paths.Beside(sight.Place, cell) is >= 0 and var beside) return (sight, beside);
        }
        return default;
    }
}
