using System.Diagnostics;

namespace Bench;

/// <summary>Measures how long the built program takes from its start to the first frame that accepts a tap.</summary>
sealed class StartUp : Measurement
{
    const int Runs = 5;

    public override IEnumerable<MeasuredValue> Measure()
    {
        using var data = new TemporaryFolder();
        List<double> seconds = [], memory = [];
        for (var run = 0; run <= Runs; run++)
        {
            var start = Stopwatch.GetTimestamp();
            using var game = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Tallowmere"),
                ["--dev", "--data", data.Path])
            { RedirectStandardOutput = true })!;
            while (game.StandardOutput.ReadLine() is { } line && !line.StartsWith("Ready", StringComparison.Ordinal)) { }
            if (run > 0) seconds.Add(Stopwatch.GetElapsedTime(start).TotalSeconds); // the first run fills the disk's cache
            Thread.Sleep(2000);
            game.Refresh();
            memory.Add(game.WorkingSet64 / (double)(1 << 20));
            game.Kill();
            game.WaitForExit();
        }
        return [new("from the start to the first tap", Median(seconds), "s", 4), new("memory", memory.Max(), "MiB", 500)];
    }
}
