using System.Diagnostics;

namespace Bench;

/// <summary>Measures a frame of a large zoo without its drawing: lifecycle hooks, movements, tweens and layout.</summary>
sealed class Scripts : Measurement
{
    public override IEnumerable<MeasuredValue> Measure()
    {
        using var host = new Host(new HostOptions());
        ArtificialZoo.Build();
        for (var i = 0; i < 100; i++) host.Step();
        List<double> frames = [];
        for (var i = 0; i < 300; i++)
        {
            var start = Stopwatch.GetTimestamp();
            host.Step();
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return [new("a frame without its drawing", Median(frames), "ms", 4)];
    }
}
