using System.Diagnostics;

namespace Engine;

/// <summary>Where time comes from: the machine's clocks, or a test's.</summary>
public interface IClock
{
    /// <summary>Unix milliseconds.</summary>
    long UtcMs { get; }

    /// <summary>Ticks of 100 ns, read anew at each call.</summary>
    long LocalTicks { get; }

    /// <summary>Monotonic seconds since the start.</summary>
    double Seconds { get; }
}

sealed class SystemClock : IClock
{
    readonly long start = Stopwatch.GetTimestamp();

    public long UtcMs => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    public long LocalTicks => DateTime.Now.Ticks;
    public double Seconds => Stopwatch.GetElapsedTime(start).TotalSeconds;
}

/// <summary>The clocks of the running frame.</summary>
public static class Clock
{
    const double MaxDelta = 0.25;

    public static IClock Source { get; set; } = new SystemClock();
    public static long Frame { get; internal set; }

    /// <summary>Seconds since the last frame, at most 0.25.</summary>
    public static float Delta { get; internal set; }

    /// <summary>The sum of all deltas: stands still in a pause.</summary>
    public static double Time { get; internal set; }

    public static double RealTime { get; internal set; }
    public static long UtcMs => Source.UtcMs;
    public static long LocalTicks => Source.LocalTicks;

    internal static void Tick()
    {
        var now = Source.Seconds;
        Delta = (float)Math.Clamp(now - RealTime, 0, MaxDelta);
        Time += Delta;
        RealTime = now;
        Frame++;
    }

    /// <summary>Leaves out the time since the last frame: a pause has ended.</summary>
    internal static void Resume() => RealTime = Source.Seconds;

    internal static void Reset(IClock source)
    {
        (Source, Frame, Delta, Time) = (source, 0, 0, 0);
        Resume();
    }
}
