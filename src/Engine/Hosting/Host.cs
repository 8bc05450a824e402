namespace Engine;

public sealed class HostOptions
{
    /// <summary>The window's title; null runs without a window.</summary>
    public string? Window { get; init; }

    /// <summary>With a window: keep it invisible, for pictures.</summary>
    public bool Hidden { get; init; }

    /// <summary>Smooth edges; off in software drawing.</summary>
    public bool Antialias { get; init; }

    public bool Sound { get; init; }
    public IClock? Clock { get; init; }
    public Rng? Rng { get; init; }

    /// <summary>Where saves and settings live; null is the player's folder.</summary>
    public string? DataFolder { get; init; }

    public (int Width, int Height) Display { get; init; } = (1280, 720);
}

/// <summary>Runs the engine: with a window until it is closed, or step by step for tests. One at a time.</summary>
public sealed class Host : IDisposable
{
    public Host(HostOptions options) => throw new NotImplementedException();

    /// <summary>One frame.</summary>
    public void Step(float seconds = 1 / 60f) => throw new NotImplementedException();

    public void Pause(bool on) => throw new NotImplementedException();

    /// <summary>Frames until the window closes or the program quits.</summary>
    public void Run() => throw new NotImplementedException();

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}

/// <summary>A clock that moves only when told.</summary>
public sealed class TestClock : IClock
{
    public long UtcMs { get; set; }
    public long LocalTicks { get; set; }
    public double Seconds { get; set; }

    /// <summary>Moves the wall clocks, not the frame's.</summary>
    public void Jump(TimeSpan time) => throw new NotImplementedException();
}

/// <summary>A scripted pointer and keyboard.</summary>
public sealed class TestInput(Host host)
{
    public void Touch(int id, Vector2 position, TouchPhase phase) => throw new NotImplementedException();
    public void Click(Node node) => throw new NotImplementedException();
    public void Drag(Node from, Node to) => throw new NotImplementedException();
    public void Type(string text) => throw new NotImplementedException();
}
