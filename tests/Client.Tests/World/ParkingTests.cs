namespace Client.Tests.World;

public class ParkingTests
{
    /// <summary>
    /// Where a car's middle is, and its heading, for where it left the street and how far its hind wheels have rolled since.
    /// </summary>
    [Theory]
    [InlineData("on the street", 0, 18.25f, -1.75f, 90)]
    [InlineData("halfway through the turn", 3.1416f, 18.32f, 1.59f, 45)]
    [InlineData("before the bay", 6.2832f, 16, 4, 0)]
    [InlineData("in the bay", 10.8832f, 11.4f, 4, 0)]
    public void Cars_back_into_bays(string where, float inside, float x, float z, float turn)
    {
        var stance = Car.Stance(0, inside);
        Assert.True(Vector3.Distance(new(x, 0, z), stance.Place) < 0.02f && MathF.Abs(turn - stance.Turn) < 0.1f, $"{where}: {stance}");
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
    public void Cars_come_as_the_zoo_grows(int visitors, int cars, int seats) =>
        Assert.Equal((cars, seats), (ParkingController.CalcCarsCount(visitors), ParkingController.CalcSeats(visitors)));
}
