using System.Net.Sockets;

namespace Client.Net;

/// <summary>One connection to a server. It lives beside the game, and tells the main thread what comes, one message in a frame.</summary>
sealed class TcpConnection : IDisposable
{
    /// <summary>Milliseconds that a server has to hear the last words.</summary>
    const int Farewell = 1000;

    readonly TcpClient client = new() { NoDelay = true };
    readonly CancellationTokenSource end = new();
    readonly Action<TcpMessage> received;
    readonly Action<Exception> lost;
    Task written = Task.CompletedTask;

    public TcpConnection(string host, int port, Action<TcpMessage> received, Action<Exception> lost)
    {
        (this.received, this.lost) = (received, lost);
        Beside(async () =>
        {
            await client.ConnectAsync(host, port, end.Token);
            Tell(() => Open = true);
            while (true) await Hand(await TcpMessage.Read(client.GetStream(), end.Token));
        });
    }

    /// <summary>The other side has answered.</summary>
    public bool Open { get; private set; }

    public void Write(byte[] bytes) => written = Beside(async () => await client.GetStream().WriteAsync(bytes, end.Token));

    /// <summary>Says the rest, and waits until the server has heard it and closes the door. What it answers is for nobody.</summary>
    public void Leave(IEnumerable<byte[]> words)
    {
        var (began, socket) = (Environment.TickCount64, client.Client);
        try
        {
            if (!written.Wait(Farewell)) return;
            end.Cancel();
            (socket.SendTimeout, socket.ReceiveTimeout) = (Farewell, Farewell);
            foreach (var word in words) socket.Send(word);
            socket.Shutdown(SocketShutdown.Send);
            var answers = new byte[1 << 12];
            while (socket.Receive(answers) > 0 && Environment.TickCount64 - began < Farewell) { }
        }
        catch (SocketException gone)
        {
            EngineLog.Format(LogKind.Warning, "The server did not hear everything : {0}", gone.Message);
        }
        finally { Dispose(); }
    }

    /// <summary>Nothing is told any more.</summary>
    public void Dispose()
    {
        end.Cancel();
        client.Dispose();
    }

    Task Beside(Func<Task> work) => Task.Run(async () =>
    {
        try { await work(); }
        catch (Exception e) { Tell(() => lost(e)); }
    });

    /// <summary>Waits until the game has taken the message: a server cannot bring more than it bears.</summary>
    Task Hand(TcpMessage message)
    {
        var taken = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Tell(() =>
        {
            taken.SetResult();
            received(message);
        });
        return taken.Task.WaitAsync(end.Token);
    }

    void Tell(Action news) => App.Post(() =>
    {
        if (!end.IsCancellationRequested) news();
    });
}
