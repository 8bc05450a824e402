namespace Engine.Tests;

public class FluencyTests
{
    const int Window = 2560 * 1440;

    static readonly Level smallest = Level.All[^1];

    /// <summary>Milliseconds for everything but the world's picture, and for a million of its points.</summary>
    public static TheoryData<string, double, double, string> Machines => new()
    {
        { "a quick processor", 4, 8, "Software" },
        { "a slow one", 8, 32, "next" },
        { "one that nothing helps", 60, 10, "smallest" },
        { "one that has room for a sharp picture", 2, 1, "Large" },
    };

    [Theory]
    [MemberData(nameof(Machines))]
    public void Settles_at_the_best_level_that_is_fluent(string machine, double rest, double million, string best)
    {
        var fluency = new Fluency(Level.Software);
        var (changes, level) = (0, fluency.Level);
        for (var frame = 0; frame < 3000; frame++)
        {
            // Every tenth frame has something else to do.
            var (width, height) = fluency.Level.Fit(2560, 1440);
            fluency.Listen(rest + million * width * height / 1e6 + (frame % 10 == 0 ? 40 : 0), moving: true, Window);
            if (fluency.Level == level) continue;
            (changes, level) = (changes + 1, fluency.Level);
        }
        Assert.Equal(best switch { "Software" => Level.Software, "Large" => Level.Large, "next" => Level.All[3], _ => smallest }, level);
        Assert.True(changes <= 2, $"The picture of {machine} changed {changes} times");
    }

    /// <summary>Slow frames at first, quick ones after them, and whether the camera moves.</summary>
    public static TheoryData<string, int, int, bool, bool> Moments => new()
    {
        { "a quick machine", 0, 500, false, true },
        { "a zoo that has just been loaded", 140, 100, true, true },
        { "somebody else at work for some seconds", 300, 100, false, true },
        { "a machine that is too slow", 400, 0, false, false },
    };

    [Theory]
    [MemberData(nameof(Moments))]
    public void A_still_or_new_picture_stays_as_sharp_as_it_is_unless_it_stutters_for_long(string moment, int slow, int quick,
        bool moving, bool stays)
    {
        var fluency = new Fluency(Level.Software);
        for (var frame = 0; frame < slow + quick; frame++) fluency.Listen(frame < slow ? 60 : 14, moving, Window);
        Assert.True(fluency.Level == Level.Software == stays, $"With {moment} the level is {fluency.Level}");
    }

    [Fact]
    public void What_another_program_took_comes_back_soon()
    {
        const int Busy = 200, Seconds = 20;
        var fluency = new Fluency(Level.Software);
        for (var frame = 0; frame < Busy + 30 * Seconds; frame++) fluency.Listen(frame < Busy ? 60 : 11, moving: true, Window);
        Assert.Equal(Level.Software, fluency.Level);
    }
}
