namespace Engine;

/// <summary>A clock for tests. It moves only when it is told to.</summary>
public sealed class TestClock : IClock
{
    /// <summary>Ticks of 100 ns since 1970.</summary>
    long utcTicks = new DateTime(2026, 1, 1, 12, 0, 0).Ticks - DateTime.UnixEpoch.Ticks;

    /// <summary>The date and time as Unix milliseconds. Setting it does not change <see cref="LocalTicks"/>.</summary>
    public long UtcMs
    {
        get => utcTicks / TimeSpan.TicksPerMillisecond;
        set => utcTicks = value * TimeSpan.TicksPerMillisecond;
    }

    public long LocalTicks { get; set; } = new DateTime(2026, 1, 1, 12, 0, 0).Ticks;

    /// <summary>Seconds since the start. Setting it does not change the date and time.</summary>
    public double Seconds { get; set; }

    /// <summary>Moves date and time, as if the player came back later. The frames do not notice.</summary>
    public void Jump(TimeSpan time)
    {
        utcTicks += time.Ticks;
        LocalTicks += time.Ticks;
    }

    /// <summary>Moves seconds, date and time.</summary>
    internal void Advance(float seconds)
    {
        Seconds += seconds;
        Jump(TimeSpan.FromSeconds(seconds));
    }
}
