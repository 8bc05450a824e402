using System.Net.Sockets;

namespace Client.Net;

/// <summary>One connection to a server, by whatever means it reads and writes. The main thread hears of all that becomes of it.</summary>
abstract class ATcpNetworkModule(Action<TcpMessage> onReceived, Action<Exception> onFailure) : IDisposable
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(ATcpNetworkModule));

    /// <summary>Milliseconds that a server has to hear the last words.</summary>
    internal const int DisconnectTimeoutMilliseconds = 1000;

    protected TcpClient Client { get; } = new() { NoDelay = true };

    /// <summary>Set when nobody listens any more.</summary>
    protected CancellationTokenSource Cancellation { get; } = new();

    /// <summary>The other side has answered.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>A request waits for the answer to the one before.</summary>
    public virtual bool WaitsForEachAnswer => false;

    /// <summary>Seconds for an attempt, and from its beginning to the next one.</summary>
    public virtual (float TimeoutSeconds, float IntervalSeconds) ConnectTiming => (10, 10);

    public abstract void Connect(string host, int port);

    /// <summary>Takes the bytes of a whole message, and returns at once.</summary>
    public abstract void Write(byte[] message);

    /// <summary>Ends what is being written, and gives the messages that have not been begun.</summary>
    protected abstract IEnumerable<byte[]> TakeUnsentMessages();

    /// <summary>Says the rest, and waits until the server has heard it and closes the door. What it answers is for nobody.</summary>
    public void SendAndClose(IEnumerable<byte[]> lastMessages)
    {
        var (startTime, socket) = (Environment.TickCount64, Client.Client);
        try
        {
            byte[][] messages = [.. TakeUnsentMessages(), .. lastMessages];
            Cancellation.Cancel();
            (socket.SendTimeout, socket.ReceiveTimeout) = (DisconnectTimeoutMilliseconds, DisconnectTimeoutMilliseconds);
            foreach (var message in messages) socket.Send(message);
            socket.Shutdown(SocketShutdown.Send);
            var buffer = new byte[1 << 12];
            while (socket.Receive(buffer) > 0 && Environment.TickCount64 - startTime < DisconnectTimeoutMilliseconds) { }
        }
        catch (Exception e) when (e is SocketException or TimeoutException)
        {
            log.Warn($"The server did not hear everything : {e.Message}");
        }
        finally { Dispose(); }
    }

    /// <summary>Nothing is told any more.</summary>
    public virtual void Dispose()
    {
        Cancellation.Cancel();
        Client.Dispose();
    }

    /// <summary>How the log tells of a connection that has ended.</summary>
    public virtual string DescribeFailure(Exception reason) => $"Socket exception : {reason.Message}";

    protected void MarkOpen()
    {
        log.InfoF("Connected to {0}", Client.Client.RemoteEndPoint!);
        IsOpen = true;
    }

    protected void ReportMessage(TcpMessage message) => onReceived(message);
    protected void ReportFailure(Exception reason) => onFailure(reason);

    /// <summary>Waits until the game has taken the message: a server cannot bring more than it bears.</summary>
    protected Task DeliverToGame(TcpMessage message)
    {
        var delivered = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        PostToMainThread(() =>
        {
            delivered.SetResult();
            onReceived(message);
        });
        return delivered.Task.WaitAsync(Cancellation.Token);
    }

    protected void PostToMainThread(Action action) => App.RunOnMainThread(() =>
    {
        if (!Cancellation.IsCancellationRequested) action();
    });

    protected static void LogSent(byte[] message)
    {
        var header = TcpHeader.Read(message);
        log.InfoF(header.id < 0 ? "Sent system message with header {0}" : "Sent message with header {0}", header);
    }

    protected static void LogSendFailure(Exception reason) => log.Warn($"Async send crash :{reason.Message}");
}
