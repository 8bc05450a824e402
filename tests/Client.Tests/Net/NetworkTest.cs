using System.Diagnostics;
using BCV.General.Scripts.Networking;
using com.bcv.sdk.dto.generated;
using Fixtures;
using Records;

namespace Client.Tests.Net;

/// <summary>
/// A test with a server on this machine and an engine without a game. The test controls the engine's clock; the server runs in real time.
/// </summary>
public abstract class NetworkTest : IDisposable
{
    protected NetworkTest()
    {
        Folder = Directory.CreateTempSubdirectory("tallowmere").FullName;
        Host = new Host(new HostOptions { DataFolder = Folder });
        EngineLog.LineWritten += (text, _, kind) =>
        {
            Log.Add(text);
            if (kind is LogKind.Error or LogKind.Exception) Errors.Add(EngineLog.RemoveRichText(text));
        };
        EventUtils.Reset();
        NetworkData.SetAuthServer(new NetworkServer().setHost("localhost").setPort($"{Server.HttpPort}"));
        NetworkData.SetSessionServer(new AuthGetSessionServerResponseDto().setServerTcpPort(Server.TcpPort));
    }

    protected string Folder { get; }
    protected Host Host { get; }
    protected LoopbackServer Server { get; } = new();
    protected List<string> Log { get; } = [];
    protected List<string> Errors { get; } = [];

    /// <summary>Runs frames until the condition is true. By default, the engine's clock runs a few times as fast as real time.</summary>
    /// <param name="frameSeconds">The length of a frame. With 0, the engine's clock stands still, however long it takes.</param>
    protected void Until(Func<bool> condition, float frameSeconds = 0.005f)
    {
        for (var stopwatch = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(stopwatch.Elapsed.TotalSeconds < 20, $"It never happened. The log: {string.Join('\n', Log.TakeLast(20))}");
            Host.Step(frameSeconds);
        }
    }

    /// <summary>Waits for the answer. Returns the name of its type, or the error's code and message.</summary>
    protected string WaitForAnswer(PendingRequest pending)
    {
        Until(() => pending.IsDone);
        return pending.Error is { } error ? $"{error.Code} {error.Message}" : pending.Result!.Kind.Name;
    }

    protected static PendingRequest SendRequest(ANetwork network, IRecord record) => network.Send(NetworkRequest.ForRecord(record), record);

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Host.Quit();
        Host.Step();
        Host.Dispose();
        Server.Dispose();
        NetworkData.Clear();
        Directory.Delete(Folder, recursive: true);
        ClientTest.ClearStaticState(Folder);
        Assert.Empty(Errors);
    }
}
