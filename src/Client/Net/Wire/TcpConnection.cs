using System.Net.Sockets;

namespace Client;

/// <summary>One connection to a server. It lives beside the game, and tells the main thread what comes, one message in a frame.</summary>
sealed class TcpConnection : IDisposable
{
    readonly TcpClient client = new() { NoDelay = true };
    readonly CancellationTokenSource end = new();
    readonly Action<TcpMessage> received;
    readonly Action<Exception> lost;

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

    public void Write(byte[] bytes) => Beside(async () => await client.GetStream().WriteAsync(bytes, end.Token));

    /// <summary>Nothing is told any more.</summary>
    public void Dispose()
    {
        end.Cancel();
        client.Dispose();
    }

    void Beside(Func<Task> work) => Task.Run(async () =>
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
