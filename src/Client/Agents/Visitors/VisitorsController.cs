namespace Client;

/// <summary>Everybody who visits the zoo.</summary>
public sealed class VisitorsController : Component
{
    const int Most = 30;

    /// <summary>How near they come to each other.</summary>
    const float Space = 1.5f;

    readonly List<Visitor> visitors = [];

    public static VisitorsController I { get; private set; } = null!;

    /// <summary>So many more find something to see.</summary>
    public int Missing => Math.Min(Most, Paths.Targets) - visitors.Count(visitor => visitor is not Farmer);

    protected override void OnCreated() => I = this;

    protected override void OnStart() => RoadController.I.Changed += Leave;

    /// <param name="isHere">He has been in the zoo for a while.</param>
    public Visitor Arrive(Car car, bool isHere = false)
    {
        var roads = isHere ? Paths.Reach(Paths.Entrance) : [-1];
        var visitor = Visitor.Arrive(Node, car, roads[Rng.Shared.Range(0, roads.Count)]);
        visitors.Add(visitor);
        return visitor;
    }

    /// <summary>Another zoo is on display.</summary>
    public void Clear()
    {
        foreach (var visitor in visitors)
            if (visitor.Exists()) visitor.Node.Destroy();
        visitors.Clear();
    }

    /// <summary>Those who walk make way for others.</summary>
    protected override void OnUpdate()
    {
        visitors.RemoveAll(visitor => !visitor.Exists());
        for (var i = 0; i < visitors.Count; i++)
            for (var j = i + 1; j < visitors.Count; j++)
            {
                var apart = visitors[i].Node.Position - visitors[j].Node.Position;
                if (apart.Length() is not (> 0 and < Space) || visitors[i].IsAtCar || visitors[j].IsAtCar) continue;
                var step = apart / apart.Length() * (Space - apart.Length()) * Math.Min(0.5f, 2 * Clock.Delta);
                if (visitors[i].IsWalking) visitors[i].Node.Position += step;
                if (visitors[j].IsWalking) visitors[j].Node.Position -= step;
            }
    }

    /// <summary>Those from whom no road leads to the gate any more.</summary>
    void Leave()
    {
        var reach = Paths.Reach(Paths.Entrance);
        foreach (var lost in visitors)
            if (lost.Cell >= 0 && !reach.Contains(lost.Cell)) lost.Vanish();
    }
}
