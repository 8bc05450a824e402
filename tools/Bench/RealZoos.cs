using Client;

namespace Bench;

/// <summary>The game itself, as it stands when the daily present is collected.</summary>
abstract class RealZoo(string zoo) : Frame
{
    protected override IEnumerable<(int Width, int Height)> Windows => [(1280, 720), (1920, 1080)];

    protected override IEnumerable<Figure> Judge(double frame, double floor) =>
        [.. base.Judge(frame, floor), Fluent(frame)];

    protected override void Build(Host host) => Enter(host, zoo);

    public static void Enter(Host host, string zoo)
    {
        Jump.Into(host, new(zoo));
        for (var i = 0; i < 100; i++)
        {
            FabricUIController.Top?.Escape();
            host.Step(0.1f);
        }
    }
}

/// <summary>The first one that a new player sees.</summary>
sealed class StartingZoo() : RealZoo("playerState");

/// <summary>One at level 45.</summary>
sealed class LargeZoo() : RealZoo("1A");
