namespace Engine.Tests;

/// <summary>A host without a window, on a clock that the test owns. Derive a test class from it: each test gets a new one.</summary>
/// <remarks>A test fails when an error was logged that it did not take out of <see cref="Errors"/>.</remarks>
public abstract class EngineTest : IDisposable
{
    protected EngineTest()
    {
        Folder = Directory.CreateTempSubdirectory("tallowmere").FullName;
        Host = NewHost();
        Player = new TestInput(Host);
    }

    protected string Folder { get; }
    protected Host Host { get; private set; }
    protected TestClock TestClock { get; } = new();
    protected TestInput Player { get; }

    /// <summary>What happened, for tests that compare an order.</summary>
    protected List<string> Events { get; } = [];

    protected List<string> Errors { get; } = [];

    protected void Step(int frames = 1, float seconds = 1 / 60f)
    {
        for (var i = 0; i < frames; i++) Host.Step(seconds);
    }

    /// <summary>The player quits and starts again: statics are new, files stay.</summary>
    protected void Restart()
    {
        Host.Quit();
        Step();
        Host.Dispose();
        Host = NewHost();
    }

    public virtual void Dispose()
    {
        Host.Dispose();
        Directory.Delete(Folder, recursive: true);
        Assert.Empty(Errors);
        GC.SuppressFinalize(this);
    }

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
