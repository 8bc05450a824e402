namespace Art.Tests;

public class ConfettiTests
{
    [Theory, InlineData(1024, 768), InlineData(1280, 720), InlineData(2560, 1080)]
    public void Confetti_fills_the_window_and_comes_and_goes_outside_of_it(int width, int height)
    {
        const float FrameSeconds = 1 / 30f;
        const float BurstSeconds = 1.5f;
        const float FastestFall = 10;
        using var host = new Host(new HostOptions { DataFolder = Path.GetTempPath(), WindowSize = (width, height) });
        new Node("celebration", Ui.Root).CelebrationBackground(100);
        var pieces = Ui.Root.GetInChildren<Confetti>()!.Node.Children;
        for (var time = 0f; time < BurstSeconds; time += FrameSeconds) host.Step(FrameSeconds);
        var positions = GetPositions();
        Assert.InRange(positions.Min(position => position.X), -Build.WindowWidth / 2, -0.45f * Build.WindowWidth);
        Assert.InRange(positions.Max(position => position.X), 0.45f * Build.WindowWidth, Build.WindowWidth / 2);

        for (var time = 0f; time < 5; time += FrameSeconds)
        {
            var oldPositions = positions;
            host.Step(FrameSeconds);
            positions = GetPositions();
            Assert.All(oldPositions.Zip(positions), step => Assert.True(Vector3.Distance(step.First, step.Second) < FastestFall
                || Math.Min(Math.Abs(step.First.Y), Math.Abs(step.Second.Y)) > Build.WindowHeight / 2, $"{step}"));
        }

        List<Vector3> GetPositions() => [.. pieces.Select(piece => Ui.Root.ToLocal(piece.Position))];
    }
}
