namespace Bench;

/// <summary>The game itself.</summary>
abstract class RealZoo(string zoo) : FrameMeasurement
{
    protected override IEnumerable<(int Width, int Height)> WindowSizes => [(1280, 720), (1920, 1080)];

    protected override IEnumerable<MeasuredValue> Evaluate(double frameTime, double drawingTime, long allocatedBytes) =>
        [.. base.Evaluate(frameTime, drawingTime, allocatedBytes), GetFrameRate(frameTime)];

    protected override void PrepareScene(Host host) => Views.EnterZoo(host, zoo);
}

/// <summary>The first one that a new player sees.</summary>
sealed class StartingZoo() : RealZoo("playerState");

/// <summary>One at level 45.</summary>
sealed class LargeZoo() : RealZoo("1A");

/// <summary>While the player looks for a place for something new.</summary>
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
