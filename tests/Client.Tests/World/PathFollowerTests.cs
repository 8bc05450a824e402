namespace Client.Tests.World;

public class PathFollowerTests
{
    /// <summary>Around corners, and with frames of all lengths.</summary>
    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    public void Stays_near_the_path_and_stops_at_its_end(float frameSeconds)
    {
        const float Speed = 2.5f;
        List<Vector3> points = [new(0, 0, 10), new(10, 0, 10), new(10, 0, 0)];
        var (follower, position, direction) = (new PathFollower(), Vector3.Zero, -Vector3.UnitX);
        follower.SetPath(position, points);
        for (var time = 0f; !follower.TargetReached; time += frameSeconds)
        {
            Assert.True(time < 20, $"The follower is still at {position}.");
            var speed = follower.CalculateVelocity(position, direction, Speed);
            var distance = follower.TargetDirection.Length();
            if (distance > 0)
                direction = Vector3.Normalize(Vector3.Lerp(direction, follower.TargetDirection / distance, Math.Min(1, 5 * frameSeconds)));
            position += direction * Math.Min(speed * frameSeconds, distance / 2);
            var deviation = new[] { (Vector3.Zero, points[0]), (points[0], points[1]), (points[1], points[2]) }
                .Min(segment => Vector3.Distance(position,
                    Vector3.Clamp(position, Vector3.Min(segment.Item1, segment.Item2), Vector3.Max(segment.Item1, segment.Item2))));
            Assert.True(deviation < 1, $"The follower is {deviation} beside the path at {position}.");
        }
        Assert.InRange(Vector3.Distance(position, points[^1]), 0, 0.2f);
        follower.SetPath(position, [new(10, 0, -5)]);
        Assert.False(follower.TargetReached);
    }

    [Theory]
    [InlineData("ahead", 5, 1, 1)]
    [InlineData("behind: moves slowly while it turns", 5, -1, 0.05f)]
    [InlineData("near: slows down", 0.3f, 1, 0.5f)]
    [InlineData("reached", 0.19f, 1, 0)]
    public void Speed_depends_on_distance_and_direction_of_the_target(string description, float distance, float direction, float speed)
    {
        var follower = new PathFollower();
        follower.SetPath(default, [new(0, 0, distance)]);
        Assert.True(MathF.Abs(speed - follower.CalculateVelocity(default, direction * Vector3.UnitZ, 1)) < 0.001f, description);
    }

    /// <summary>A new path begins in the middle of the road cell. The follower may have passed that already.</summary>
    [Theory]
    [InlineData(-2.4f, 0)]
    [InlineData(0, 0)]
    [InlineData(2.4f, 0.5f)]
    public void Does_not_turn_back_to_the_beginning_of_a_new_path(float along, float aside)
    {
        var (follower, position) = (new PathFollower(), new Vector3(aside, 0, along));
        follower.SetPath(position, [default, new(0, 0, 5), new(0, 0, 10)]);
        Assert.InRange(follower.CalculateVelocity(position, Vector3.UnitZ, 1), 0.5f, 1);
    }
}
