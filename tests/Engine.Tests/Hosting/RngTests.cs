namespace Engine.Tests;

public class RngTests : EngineTest
{
    [Fact]
    public void A_seed_gives_the_same_numbers_in_every_version()
    {
        var rng = new Rng(7);
        Assert.Equal([389, 16, 900, 582, 452], Enumerable.Range(0, 5).Select(_ => rng.Next(1000)));
    }

    [Theory]
    [InlineData(3, 6, 3, 5), InlineData(6, 3, 3, 5), InlineData(4, 4, 4, 4), InlineData(-2, 0, -2, -1)]
    public void A_range_leaves_out_its_upper_end(int a, int b, int low, int high)
    {
        var numbers = Enumerable.Range(0, 200).Select(_ => Rng.Shared.Range(a, b)).ToList();
        Assert.Equal((low, high), (numbers.Min(), numbers.Max()));
    }

    [Fact]
    public void Wide_ranges_do_not_overflow()
    {
        var numbers = Enumerable.Range(0, 200).Select(_ => Rng.Shared.Range(int.MinValue, int.MaxValue)).ToList();
        Assert.True(numbers.Min() < -1_900_000_000 && numbers.Max() > 1_900_000_000);
        Assert.Equal(0, Rng.Shared.Next(0));
        Assert.All(Enumerable.Range(0, 200), _ => Assert.InRange(Rng.Shared.Float(5, 2), 2, 5));
    }
}
