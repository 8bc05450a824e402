namespace Client.Tests.World;

public class ParkingTests
{
    /// <summary>Each path ends on its lane, in the direction of the lane, and always at the same point of the bay.</summary>
    [Theory]
    [InlineData("visitors drive in", 1, -1, false, true)]
    [InlineData("visitors back in", 1, 1, false, false)]
    [InlineData("farmers back in, and cars that have backed in drive out", -1, -1, false, false)]
    [InlineData("visitors back out over the lane and turn", -1, -1, true, true)]
    [InlineData("the entertainer backs out", -1, 1, false, true)]
    public void Parking_paths_connect_the_lane_with_the_bay(string description, int lane, int side, bool crossesLane, bool noseFirst)
    {
        var path = new ParkingPath(lane > 0 ? Lane.Far : Lane.Near, side, crossesLane);
        var (streetPose, bayPose) =
            (path.GetPose(side * ParkingPath.TurnRadius, 0), path.GetPose(side * ParkingPath.TurnRadius, path.Length));
        Assert.True(Vector3.Distance(new(0, 0, lane), streetPose.Direction) < 0.001f, $"{description}: {streetPose} on the street");
        Assert.True(Vector3.Distance(new(noseFirst ? -1 : 1, 0, 0), bayPose.Direction) < 0.001f, $"{description}: {bayPose} in the bay");
        Assert.True(Vector3.Distance(new(11.5f, 0, 0), bayPose.Position) < 0.001f, $"{description}: {bayPose} in the bay");
        // A car moves steadily, without jumps.
        for (var position = 0f; position < path.Length; position += 0.1f)
            Assert.InRange(Vector3.Distance(path.GetPose(0, position).Position, path.GetPose(0, position + 0.1f).Position), 0.05f, 0.15f);
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(3, 2, 1)]
    [InlineData(8, 3, 1)]
    [InlineData(9, 4, 2)]
    [InlineData(73, 7, 4)]
    [InlineData(129, 8, 4)]
    [InlineData(5000, 8, 4)]
    public void More_visitors_bring_more_cars_with_more_passengers(int visitors, int cars, int passengers) =>
        Assert.Equal((cars, passengers), (ParkingController.CalcCarsCount(visitors), ParkingController.CalcMaxPassengers(visitors)));
}
