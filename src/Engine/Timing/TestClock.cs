namespace Engine;

/// <summary>A clock for tests. It moves only when it is told to.</summary>
public sealed class TestClock : IClock
{
    long utcTicks = new DateTime(2026, 1, 1, 12, 0, 0).Ticks - DateTime.UnixEpoch.Ticks;

    public long UtcMs
    {
        get => utcTicks / TimeSpan.TicksPerMillisecond;
        set => utcTicks = value * TimeSpan.TicksPerMillisecond;
    }

    public long LocalTicks { get; set; } = new DateTime(2026, 1, 1, 12, 0, 0).Ticks;
    public double Seconds { get; set; }

    /// <summary>Moves date and time, as if the player came back later. The frames do not notice.</summary>
    public void Jump(TimeSpan time)
    {
        utcTicks += time.Ticks;
        LocalTicks += time.Ticks;
    }

    internal void Advance(float seconds)
    {
        Seconds += seconds;
        Jump(TimeSpan.FromSeconds(seconds));
    }
}
