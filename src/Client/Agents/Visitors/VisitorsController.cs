using System.Collections;

namespace Client;

/// <summary>The more animals there are, the more people come to see them: by car, as many at once as fit into one.</summary>
public sealed class VisitorsController : Component
{
    const int Fewest = 5, Most = 30, Seats = 4;

    /// <summary>How near they come to each other.</summary>
    const float Space = 1.2f;

    readonly List<Visitor> visitors = [];

    static int Wanted => Math.Clamp(Fewest + Own.Player.getVisitorsCount() / 4, Fewest, Most);

    protected override void OnStart() => Run(Live());

    /// <summary>They make way for each other.</summary>
    protected override void OnUpdate()
    {
        for (var i = 0; i < visitors.Count; i++)
            for (var j = i + 1; j < visitors.Count; j++)
            {
                var apart = visitors[i].Node.Position - visitors[j].Node.Position;
                if (apart.Length() is not (> 0 and < Space) || visitors[i].WantsHome) continue;
                var step = apart / apart.Length() * (Space - apart.Length()) * Math.Min(0.5f, 2 * Clock.Delta);
                visitors[i].Node.Position += step;
                visitors[j].Node.Position -= step;
            }
    }

    IEnumerator Live()
    {
        yield return Wait.Until(() => AppMain.Instance is { preloaderComplete: true } || BuildingsController.I.isLoadingFinished && BuildingsController.I.Buildings.Count > 0);
        // Some are here already.
        var roads = Paths.Reach(Paths.Entrance);
        for (var i = 0; i < Wanted && roads.Count > 1; i++)
        {
            var cell = roads[Rng.Shared.Range(0, roads.Count)];
            visitors.Add(Visitor.Arrive(Node, Grid.GetCellPosCenter(cell), cell));
        }
        while (true)
        {
            yield return Wait.Seconds(Rng.Shared.Float(2, 7));
            var car = Car.Come(Node);
            if (visitors.Count >= Wanted && !visitors.Exists(visitor => visitor.WantsHome))
            {
                yield return car.Pass();
                continue;
            }
            yield return car.Stop();
            foreach (var tired in visitors.Where(visitor => visitor.WantsHome).Take(Seats).ToList())
            {
                visitors.Remove(tired);
                tired.Node.Destroy();
                yield return Wait.Seconds(0.5f);
            }
            for (var seats = Seats; seats > 0 && visitors.Count < Wanted; seats--)
            {
                visitors.Add(Visitor.Arrive(Node, ZooGround.Stop));
                yield return Wait.Seconds(0.9f);
            }
            car.Leave();
        }
    }
}
