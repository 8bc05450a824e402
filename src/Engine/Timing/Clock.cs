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

/// <summary>The clocks of the running frame.</summary>
public static class Clock
{
    public const float FixedStep = 0.02f;

    public static IClock Source { get; set; } = null!;
    public static long Frame { get; internal set; }

    /// <summary>Seconds since the last frame, at most 0.25.</summary>
    public static float Delta { get; internal set; }

    /// <summary>The sum of all deltas: stands still in a pause.</summary>
    public static double Time { get; internal set; }

    public static double RealTime { get; internal set; }
    public static long UtcMs => Source.UtcMs;
    public static long LocalTicks => Source.LocalTicks;
}
