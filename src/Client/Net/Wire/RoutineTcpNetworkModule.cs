using System.Collections;
using System.Net.Sockets;

namespace Client.Net;

/// <summary>Reads and writes in routines on the main thread, which check once per frame whether an operation has finished.</summary>
/// <param name="routineOwner">Runs the routines.</param>
sealed class RoutineTcpNetworkModule(Component routineOwner, Action<TcpMessage> onReceived, Action<Exception> onFailure)
    : ATcpNetworkModule(onReceived, onFailure)
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(RoutineTcpNetworkModule));

    /// <summary>Large messages are written in chunks, at most one per frame.</summary>
    const int MaxChunkBytes = 1024;

    /// <summary>How many connections of this module were created since the program started, failed ones included.</summary>
    static int connectionCount;

    /// <summary>The number of this connection, from 1, for the log.</summary>
    readonly int connectionNumber = ++connectionCount;

    /// <summary>Whole messages that wait to be written.</summary>
    readonly Queue<byte[]> unsentMessages = new();

    /// <summary>The chunks of the current message that are not written yet.</summary>
    readonly Queue<byte[]> unsentChunks = new();

    /// <summary>Finished when the last chunk was written, or could not be written.</summary>
    Task lastWrite = Task.CompletedTask;

    /// <summary>There is no timeout of our own: the operating system ends an attempt.</summary>
    public override (float TimeoutSeconds, float IntervalSeconds) ConnectTiming => (float.PositiveInfinity, 1);

    /// <summary>Starts the routine that connects and then reads. Returns at once.</summary>
    public override void Connect(string host, int port) => routineOwner.StartRoutine(ConnectAndReceive(host, port));

    /// <summary>Queues a whole message. <see cref="WriteMessages"/> writes it in later frames.</summary>
    public override void Write(byte[] message) => unsentMessages.Enqueue(message);

    /// <summary>
    /// Blocks until the last chunk is written, and returns the chunks and messages that are left. Throws if that takes longer than a
    /// second.
    /// </summary>
    protected override IEnumerable<byte[]> TakeUnsentMessages() =>
        lastWrite.Wait(DisconnectTimeoutMilliseconds) ? [.. unsentChunks, .. unsentMessages]
            : throw new TimeoutException("A message is still being written.");

    /// <summary>Closes the connection, and logs that if it was open.</summary>
    public override void Dispose()
    {
        if (HasConnected && !Cancellation.IsCancellationRequested) log.Info(LogPrefix + "Socket aborted");
        base.Dispose();
    }

    /// <summary>The beginning of log lines: the numbers of this connection and of the newest one.</summary>
    string LogPrefix => $"Launch ID {connectionNumber}, current launch ID {connectionCount}";

    /// <summary>The text about a lost connection for the log, with the numbers of the connections and the kind of error.</summary>
    public override string DescribeFailure(Exception reason) => LogPrefix + reason switch
    {
        IOException or InvalidOperationException => ", Socket exception / Send can't get stream : ",
        SocketException => "Socket exception / Send main : ",
        _ => "Socket exception / Unknown : ",
    } + reason.Message;

    /// <summary>Connects, starts to write, and passes each received message to the game until the connection is closed.</summary>
    IEnumerator ConnectAndReceive(string host, int port)
    {
        var connecting = Client.ConnectAsync(host, port, Cancellation.Token).AsTask();
        yield return Wait.Until(() => connecting.IsCompleted);
        if (StopOnFailure(connecting)) yield break;
        MarkConnected();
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

    /// <summary>Writes all queued messages in order, at most one chunk per frame, until the connection is closed.</summary>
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

    /// <summary>Checks a task that has ended. If it has failed, stops the connection and reports the failure.</summary>
    /// <returns>True if the routine must end, since the connection is closed.</returns>
    bool StopOnFailure(Task task)
    {
        if (Cancellation.IsCancellationRequested) return true;
        if (task.IsCompletedSuccessfully) return false;
        Cancellation.Cancel();
        ReportFailure(task.Exception!.GetBaseException());
        return true;
    }
}
