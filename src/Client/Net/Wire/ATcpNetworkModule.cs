using System.Net.Sockets;

namespace Client.Net;

/// <summary>
/// One TCP connection to a server, which can be opened only once. The modules differ in how they read and write. Callbacks come on the main
/// thread.
/// </summary>
/// <param name="onReceived">Called with each message from the server.</param>
/// <param name="onFailure">Called when the connection cannot be opened or is lost. It must dispose of the module.</param>
abstract class ATcpNetworkModule(Action<TcpMessage> onReceived, Action<Exception> onFailure) : IDisposable
{
    static readonly DefaultLogger log = LogManager.GetLogger(nameof(ATcpNetworkModule));

    const int DefaultDisconnectTimeoutMilliseconds = 1000;

    static ATcpNetworkModule() => Host.Starting += () => DisconnectTimeoutMilliseconds = DefaultDisconnectTimeoutMilliseconds;

    /// <summary>
    /// How long closing a connection waits for the server to receive the last messages. Tests make it longer, until the next host starts.
    /// </summary>
    internal static int DisconnectTimeoutMilliseconds { get; set; } = DefaultDisconnectTimeoutMilliseconds;

    /// <summary>The socket, which is closed with the module.</summary>
    protected TcpClient Client { get; } = new() { NoDelay = true };

    /// <summary>Cancelled when the connection is closed. After that there are no more callbacks.</summary>
    protected CancellationTokenSource Cancellation { get; } = new();

    /// <summary>True once the connection is established. It stays true after the connection is closed.</summary>
    public bool HasConnected { get; private set; }

    /// <summary>True if each request is sent only after the one before is answered.</summary>
    public virtual bool WaitsForEachAnswer => false;

    /// <summary>
    /// How long an attempt to connect may take, and the least time from the start of one attempt to the next. The owner of the module
    /// watches both.
    /// </summary>
    public virtual (float TimeoutSeconds, float IntervalSeconds) ConnectTiming => (10, 10);

    /// <summary>
    /// Begins to connect, and returns at once. Later, <see cref="HasConnected"/> becomes true, or the failure is reported.
    /// </summary>
    public abstract void Connect(string host, int port);

    /// <summary>Queues one whole message, including its header, and returns at once. The connection must be open.</summary>
    public abstract void Write(byte[] message);

    /// <summary>
    /// Blocks until the current message is written, and takes out the messages that are still in the queue. Throws a
    /// <see cref="TimeoutException"/> if that takes longer than a second.
    /// </summary>
    protected abstract IEnumerable<byte[]> TakeUnsentMessages();

    /// <summary>
    /// Sends the messages in the queue and then these, and blocks until the server closes the connection, for about a second at most.
    /// Answers are ignored, and there are no more callbacks. An error is only logged.
    /// </summary>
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
            log.Warn($"The last messages may not have reached the server: {e.Message}");
        }
        finally { Dispose(); }
    }

    /// <summary>Closes the connection without any further callback. Messages in the queue are not sent.</summary>
    public virtual void Dispose()
    {
        Cancellation.Cancel();
        Client.Dispose();
    }

    /// <summary>The text about a lost connection, or one that took too long to open, for the log.</summary>
    public virtual string DescribeFailure(Exception reason) => $"Socket exception : {reason.Message}";

    /// <summary>
    /// Logs the new connection and sets <see cref="HasConnected"/>. To be called on the main thread once the connection is established.
    /// </summary>
    protected void MarkConnected()
    {
        log.InfoF("Connected to {0}", Client.Client.RemoteEndPoint!);
        HasConnected = true;
    }

    /// <summary>Passes a message to the game at once. To be called on the main thread.</summary>
    protected void ReportMessage(TcpMessage message) => onReceived(message);

    /// <summary>Tells the game that the connection has failed. To be called on the main thread. Does not close the connection.</summary>
    protected void ReportFailure(Exception reason) => onFailure(reason);

    /// <summary>
    /// Passes a message to the game from another thread. The task ends when the main thread takes the message, so that a server cannot send
    /// faster than the game can read. It is cancelled if the connection is closed before.
    /// </summary>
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

    /// <summary>
    /// Runs an action on the main thread in a later frame, unless the connection has been closed by then. Returns at once.
    /// </summary>
    protected void PostToMainThread(Action action) => App.RunOnMainThread(() =>
    {
        if (!Cancellation.IsCancellationRequested) action();
    });

    /// <summary>Logs the header of a message that was sent, but not its text.</summary>
    protected static void LogSent(byte[] message)
    {
        var header = TcpHeader.Read(message);
        log.InfoF(header.id < 0 ? "Sent system message with header {0}" : "Sent message with header {0}", header);
    }

    /// <summary>Only logs that a message could not be written. The connection stays as it is.</summary>
    protected static void LogSendFailure(Exception reason) => log.Warn($"Async send crash :{reason.Message}");
}
