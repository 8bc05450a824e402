using System.Collections;

namespace Client;

/// <summary>The more animals there are, the more people come to see them: by car, as many at once as fit into one.</summary>
public sealed class VisitorsController : Component
{
    const int Fewest = 5, Most = 30, Seats = 4;

    /// <summary>How near they come to each other.</summary>
    const float Space = 1.5f;

    readonly List<Visitor> visitors = [];

    /// <summary>So many more would like to come. Nobody does while the road from the gate leads to nothing.</summary>
    int Missing => BuildingsController.I.Buildings.Any(sight => sight is not DecorationGridElement && Paths.Beside(sight.Place, Paths.Entrance) >= 0)
        ? Math.Clamp(Fewest + Own.Player.getVisitorsCount() / 4, Fewest, Most) - visitors.Count : 0;

    protected override void OnStart()
    {
        RoadController.I.Changed += Leave;
        Run(Live());
    }

    /// <summary>Those who walk make way for others.</summary>
    protected override void OnUpdate()
    {
        for (var i = 0; i < visitors.Count; i++)
            for (var j = i + 1; j < visitors.Count; j++)
            {
                var apart = visitors[i].Node.Position - visitors[j].Node.Position;
                if (apart.Length() is not (> 0 and < Space) || visitors[i].WantsHome) continue;
                var step = apart / apart.Length() * (Space - apart.Length()) * Math.Min(0.5f, 2 * Clock.Delta);
                if (visitors[i].IsWalking) visitors[i].Node.Position += step;
                if (visitors[j].IsWalking) visitors[j].Node.Position -= step;
            }
    }

    /// <summary>Those from whom no road leads to the gate any more.</summary>
    void Leave()
    {
        var reach = Paths.Reach(Paths.Entrance);
        foreach (var lost in visitors.Where(visitor => visitor.Cell >= 0 && !reach.Contains(visitor.Cell)).ToList()) Dismiss(lost);
    }

    void Dismiss(Visitor visitor)
    {
        visitors.Remove(visitor);
        visitor.Node.Destroy();
    }

    IEnumerator Live()
    {
        yield return Wait.Until(() => AppMain.Instance is { preloaderComplete: true } || BuildingsController.I.isLoadingFinished && BuildingsController.I.Buildings.Count > 0);
        // Some are here already.
        var roads = Paths.Reach(Paths.Entrance);
        for (var left = Missing; left > 0; left--)
        {
            var cell = roads[Rng.Shared.Range(0, roads.Count)];
            visitors.Add(Visitor.Arrive(Node, Grid.GetCellPosCenter(cell), cell));
        }
        while (true)
        {
            yield return Wait.Seconds(Rng.Shared.Float(2, 7));
            var car = Car.Come(Node);
            if (Missing <= 0 && !visitors.Exists(visitor => visitor.WantsHome))
            {
                yield return car.Pass();
                continue;
            }
            yield return car.Stop();
            foreach (var tired in visitors.Where(visitor => visitor.WantsHome).Take(Seats).ToList())
            {
                Dismiss(tired);
                yield return Wait.Seconds(0.5f);
            }
            for (var seats = Seats; seats > 0 && Missing > 0; seats--)
            {
                visitors.Add(Visitor.Arrive(Node, ZooGround.Stop));
                yield return Wait.Seconds(0.9f);
            }
            car.Leave();
        }
    }
}
