using System.Diagnostics;

namespace Bench;

/// <summary>Something that has a budget. Each measurement is a class in a file of its own; the program finds it there.</summary>
abstract class Measurement
{
    const int Rounds = 60;

    public abstract IEnumerable<MeasuredValue> Measure();

    protected static double Median(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }

    /// <summary>Milliseconds that the work takes.</summary>
    protected static double MeasureTime(Action work)
    {
        List<double> times = [];
        for (var i = 0; i < Rounds; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return Median(times);
    }
}

/// <param name="LimitIsMinimum">The limit is the least that will do, not the most.</param>
sealed record MeasuredValue(string Name, double Value, string Unit, double Limit, bool LimitIsMinimum = false)
{
    public bool IsWithinLimit => LimitIsMinimum ? Value >= Limit : Value <= Limit;

    public override string ToString() =>
        $"  {Name,-44} {Value,9:0.##} {Unit,-6} {(LimitIsMinimum ? "at least" : "at most"),8} {Limit:0.##}"
            + (IsWithinLimit ? "" : "   OVER");
}
