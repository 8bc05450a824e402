using System.Diagnostics;

namespace Engine;

/// <summary>The source of all times: the machine's clocks, or those of a test.</summary>
public interface IClock
{
    /// <summary>The date and time as Unix milliseconds.</summary>
    long UtcMs { get; }

    /// <summary>The local date and time, in ticks of 100 ns.</summary>
    long LocalTicks { get; }

    /// <summary>Seconds since the start. They never go back, whatever happens to the date.</summary>
    double Seconds { get; }
}

sealed class SystemClock : IClock
{
    readonly long start = Stopwatch.GetTimestamp();

    public long UtcMs => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    public long LocalTicks => DateTime.Now.Ticks;
    public double Seconds => Stopwatch.GetElapsedTime(start).TotalSeconds;
}

/// <summary>The time of the present frame.</summary>
public static class Clock
{
    /// <summary>In seconds. A longer frame counts as this long, so that nothing jumps.</summary>
    const double MaxDelta = 0.25;

    /// <summary>The source of all times. <see cref="Host"/> sets it.</summary>
    public static IClock Source { get; set; } = new SystemClock();

    /// <summary>The number of the present frame, counted from the host's start.</summary>
    public static long Frame { get; internal set; }

    /// <summary>Seconds since the last frame, at most 0.25.</summary>
    public static float Delta { get; internal set; }

    /// <summary>The sum of all <see cref="Delta"/>s. It stands still while the game is paused.</summary>
    public static double Time { get; internal set; }

    /// <summary>Seconds since the start, pauses included.</summary>
    public static double RealTime { get; internal set; }

    /// <summary>The date and time now, as Unix milliseconds.</summary>
    public static long UtcMs => Source.UtcMs;

    /// <summary>The local date and time now, in ticks of 100 ns.</summary>
    public static long LocalTicks => Source.LocalTicks;

    /// <summary>Converts a time in Unix milliseconds to the local date and time, as if summer time never began or ended.</summary>
    public static DateTime ToLocalTime(long timestamp) => new DateTime(LocalTicks).AddMilliseconds(timestamp - UtcMs);

    /// <summary>Starts a frame: counts it, and takes its times from the source.</summary>
    internal static void Tick()
    {
        var now = Source.Seconds;
        Delta = (float)Math.Clamp(now - RealTime, 0, MaxDelta);
        Time += Delta;
        RealTime = now;
        Frame++;
    }

    /// <summary>Ends a pause: its time does not count for the next <see cref="Delta"/>.</summary>
    internal static void Resume() => RealTime = Source.Seconds;

    /// <summary>Called when a host starts: sets the source, and counts frames and time from 0 again.</summary>
    internal static void Reset(IClock source)
    {
        Source = source;
        (Frame, Delta, Time) = (0, 0, 0);
        Resume();
    }
}
