namespace Client.World;

/// <summary>Leads somebody along a way of points. He goes where his nose points: turning is what steers him.</summary>
public sealed class PathFollower
{
    /// <summary>So near one has passed a point.</summary>
    public const float pickNextWaypointDist = 2;

    /// <summary>How far ahead one looks on the way to the next.</summary>
    const float forwardLook = 1;

    /// <summary>How far from the end one slows down, and how far from it one is there.</summary>
    const float slowdownDistance = 0.6f, endReachedDistance = 0.2f;

    /// <summary>The part of his speed with which one goes on who has to turn first.</summary>
    const float minMoveScale = 0.05f;

    readonly List<Vector3> path = [];
    int next;

    /// <summary>The point to which he walks; null without a way.</summary>
    public Vector3? Next => path.Count > 0 ? path[next] : null;

    /// <summary>Where he has to turn, and how far he can go there before he looks again.</summary>
    public Vector3 TargetDirection { get; private set; }

    /// <summary>How far it is to the end; infinitely far while other points come first.</summary>
    public float Left { get; private set; }

    public bool TargetReached => Left <= endReachedDistance;

    /// <summary>Nothing leads him any more.</summary>
    public void Forget()
    {
        path.Clear();
        Left = float.PositiveInfinity;
    }

    /// <summary>Leads him on a new way from now on. One point is enough: he walks straight to it.</summary>
    public void Take(Vector3 feet, List<Vector3> points)
    {
        Forget();
        path.Add(feet);
        path.AddRange(points);
        // Nobody turns back for the first point when he is already on his way from there to the next.
        next = points.Count > 1 && Vector3.Dot(points[0] - feet, points[1] - points[0]) < 0 ? 2 : 1;
    }

    /// <summary>How fast he goes on from a place.</summary>
    /// <param name="forward">Where his nose points.</param>
    /// <param name="speed">How fast he can go.</param>
    public float CalculateVelocity(Vector3 position, Vector3 forward, float speed)
    {
        if (path.Count == 0) return 0;
        while (next < path.Count - 1 && Flat(path[next] - position).Length() < pickNextWaypointDist) next++;
        TargetDirection = Flat(CalculateTargetPoint(position, path[next - 1], path[next]) - position);
        Left = next == path.Count - 1 ? Flat(path[next] - position).Length() : float.PositiveInfinity;
        if (TargetReached) return 0;
        var way = TargetDirection.Length();
        return speed * Math.Max(Vector3.Dot(forward, TargetDirection) / way, minMoveScale) * Math.Min(1, way / slowdownDistance);
    }

    /// <summary>A little ahead on the way from one point to another. Who is off that way comes back to it first.</summary>
    public static Vector3 CalculateTargetPoint(Vector3 position, Vector3 a, Vector3 b)
    {
        (a, b) = (a with { Y = position.Y }, b with { Y = position.Y });
        var (way, length) = (b - a, Vector3.Distance(a, b));
        if (length == 0) return a;
        var part = Math.Clamp(Vector3.Dot(position - a, way) / (length * length), 0, 1);
        var ahead = Math.Max(0, forwardLook - Vector3.Distance(a + way * part, position));
        return a + way * Math.Min(1, part + ahead / length);
    }

    static Vector3 Flat(Vector3 way) => way with { Y = 0 };
}
