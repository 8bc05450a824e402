namespace Bench;

/// <summary>Measures the game itself, in a packaged zoo.</summary>
abstract class RealZoo(string zoo) : FrameMeasurement
{
    protected override IEnumerable<(int Width, int Height)> WindowSizes => [(1280, 720), (1920, 1080)];

    protected override IEnumerable<MeasuredValue> Evaluate(double frameTime, double drawingTime, long allocatedBytes) =>
        [.. base.Evaluate(frameTime, drawingTime, allocatedBytes), GetFrameRate(frameTime)];

    protected override void PrepareScene(Host host) => Views.EnterZoo(host, zoo);
}

/// <summary>The zoo of a new player.</summary>
sealed class StartingZoo() : RealZoo("playerState");

/// <summary>A zoo at level 45.</summary>
sealed class LargeZoo() : RealZoo("1A");

/// <summary>A zoo in which the player chooses a position for something new.</summary>
sealed class Placing() : RealZoo("1C")
{
    protected override IEnumerable<MeasuredValue> Evaluate(double frameTime, double drawingTime, long allocatedBytes) =>
        [GetFrameRate(frameTime)];

    protected override void PrepareScene(Host host)
    {
        base.PrepareScene(host);
        Scene.All.First(scene => scene.Name == "placing").Open();
    }
}
