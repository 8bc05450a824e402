using System.Collections;
using System.Net.Sockets;

namespace Client.Net;

/// <summary>Lives on the main thread: whatever it reads or writes begins there, and is looked after once in each frame.</summary>
/// <param name="routineOwner">Runs its routines.</param>
sealed class RoutineTcpNetworkModule(Component routineOwner, Action<TcpMessage> onReceived, Action<Exception> onFailure)
    : ATcpNetworkModule(onReceived, onFailure)
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(RoutineTcpNetworkModule));

    /// <summary>Bytes that are written in one frame.</summary>
    const int MaxChunkBytes = 1024;

    /// <summary>Counts the connections.</summary>
    static int connectionCount;

    readonly int connectionNumber = ++connectionCount;
    readonly Queue<byte[]> unsentMessages = new();

    /// <summary>What is left of the message that is being written.</summary>
    readonly Queue<byte[]> unsentChunks = new();

    Task lastWrite = Task.CompletedTask;

    /// <summary>It waits as long as the system does, and tries again soon.</summary>
    public override (float TimeoutSeconds, float IntervalSeconds) ConnectTiming => (float.PositiveInfinity, 1);

    public override void Connect(string host, int port) => routineOwner.StartRoutine(ConnectAndReceive(host, port));

    public override void Write(byte[] message) => unsentMessages.Enqueue(message);

    protected override IEnumerable<byte[]> TakeUnsentMessages() =>
        lastWrite.Wait(DisconnectTimeoutMilliseconds) ? [.. unsentChunks, .. unsentMessages]
            : throw new TimeoutException("It is still busy.");

    public override void Dispose()
    {
        if (IsOpen && !Cancellation.IsCancellationRequested) log.Info(LogPrefix + "Socket aborted");
        base.Dispose();
    }

    string LogPrefix => $"Launch ID {connectionNumber}, current launch ID {connectionCount}";

    public override string DescribeFailure(Exception reason) => LogPrefix + reason switch
    {
        IOException or InvalidOperationException => ", Socket exception / Send can't get stream : ",
        SocketException => "Socket exception / Send main : ",
        _ => "Socket exception / Unknown : ",
    } + reason.Message;

    IEnumerator ConnectAndReceive(string host, int port)
    {
        var connecting = Client.ConnectAsync(host, port, Cancellation.Token).AsTask();
        yield return Wait.Until(() => connecting.IsCompleted);
        if (StopOnFailure(connecting)) yield break;
        MarkOpen();
        var stream = Client.GetStream();
        routineOwner.StartRoutine(WriteMessages(stream));
        log.Info("Start listen the network stream");
        while (!Cancellation.IsCancellationRequested)
        {
            var reading = TcpMessage.Read(stream, Cancellation.Token);
            yield return Wait.Until(() => reading.IsCompleted);
            if (StopOnFailure(reading)) yield break;
            ReportMessage(reading.Result);
            yield return null;
        }
    }

    IEnumerator WriteMessages(NetworkStream stream)
    {
        while (!Cancellation.IsCancellationRequested)
        {
            if (unsentMessages.TryDequeue(out var message))
            {
                foreach (var chunk in message.Chunk(MaxChunkBytes)) unsentChunks.Enqueue(chunk);
                while (unsentChunks.TryDequeue(out var chunk))
                {
                    lastWrite = stream.WriteAsync(chunk, Cancellation.Token).AsTask();
                    yield return Wait.Until(() => lastWrite.IsCompleted);
                    if (!Cancellation.IsCancellationRequested && lastWrite.Exception is { } exception)
                        LogSendFailure(exception.GetBaseException());
                    if (StopOnFailure(lastWrite)) yield break;
                }
                LogSent(message);
            }
            yield return null;
        }
    }

    bool StopOnFailure(Task task)
    {
        if (Cancellation.IsCancellationRequested) return true;
        if (task.IsCompletedSuccessfully) return false;
        Cancellation.Cancel();
        ReportFailure(task.Exception!.GetBaseException());
        return true;
    }
}
