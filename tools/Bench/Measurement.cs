using System.Diagnostics;

namespace Bench;

/// <summary>Measures something that has a limit. The program finds every class that derives from this one.</summary>
abstract class Measurement
{
    /// <summary>How often work is repeated to find its median time.</summary>
    const int Rounds = 60;

    /// <summary>Runs the measurement, and returns each result with its limit.</summary>
    public abstract IEnumerable<MeasuredValue> Measure();

    /// <summary>The middle value. Sorts the list.</summary>
    protected static double Median(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }

    /// <summary>The median time that the work takes, in milliseconds.</summary>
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

/// <summary>A measured value and its limit.</summary>
/// <param name="LimitIsMinimum">True if the value must not be below the limit. Otherwise it must not be above.</param>
sealed record MeasuredValue(string Name, double Value, string Unit, double Limit, bool LimitIsMinimum = false)
{
    public bool IsWithinLimit => LimitIsMinimum ? Value >= Limit : Value <= Limit;

    public override string ToString() =>
        $"  {Name,-44} {Value,9:0.##} {Unit,-6} {(LimitIsMinimum ? "at least" : "at most"),8} {Limit:0.##}"
            + (IsWithinLimit ? "" : "   OVER");
}
