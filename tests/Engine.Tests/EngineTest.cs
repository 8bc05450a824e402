namespace Engine.Tests;

/// <summary>
/// The base of test classes that need a host. Each test gets a new one, without a window and with a clock that the test sets.
/// </summary>
/// <remarks>A test fails if errors were logged that it has not removed from <see cref="Errors"/>.</remarks>
public abstract class EngineTest : IDisposable
{
    protected EngineTest()
    {
        Folder = Directory.CreateTempSubdirectory("tallowmere").FullName;
        Host = NewHost();
        Player = new TestInput(Host);
    }

    /// <summary>For saves and settings. It is deleted after the test.</summary>
    protected string Folder { get; }
    /// <summary>The running program. <see cref="Restart"/> replaces it.</summary>
    protected Host Host { get; private set; }
    /// <summary>The clock of all hosts of this test. Only <see cref="Step"/> and the test itself move it.</summary>
    protected TestClock TestClock { get; } = new();
    /// <summary>Acts like a player with touches, keys and text. Most of its methods also run frames.</summary>
    protected TestInput Player { get; }

    /// <summary>Notes of a test, to compare them at its end.</summary>
    protected List<string> Events { get; } = [];

    /// <summary>The errors and exceptions in the log.</summary>
    protected List<string> Errors { get; } = [];

    /// <summary>Runs some frames.</summary>
    /// <param name="seconds">The duration of each frame.</param>
    protected void Step(int frames = 1, float seconds = 1 / 60f)
    {
        for (var i = 0; i < frames; i++) Host.Step(seconds);
    }

    /// <summary>Ends the program and starts it again with a new <see cref="Host"/>. Static fields are reset, files stay.</summary>
    protected void Restart()
    {
        Host.Quit();
        Step();
        Host.Dispose();
        Host = NewHost();
    }

    /// <summary>Ends the program and deletes its files. The test fails if <see cref="Errors"/> is not empty.</summary>
    public virtual void Dispose()
    {
        Host.Dispose();
        Directory.Delete(Folder, recursive: true);
        Assert.Empty(Errors);
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the program, and collects its errors from then on.</summary>
    Host NewHost()
    {
        var host = new Host(new HostOptions { Clock = TestClock, Rng = new Rng(1), DataFolder = Folder });
        EngineLog.LineWritten += (text, _, kind) =>
        {
            if (kind is LogKind.Error or LogKind.Exception) Errors.Add(text);
        };
        return host;
    }
}
