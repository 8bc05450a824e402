namespace Client.Net;

/// <summary>Lives beside the game, and hands over one message in a frame.</summary>
sealed class AdvancedTcpNetworkModule(Action<TcpMessage> received, Action<Exception> lost) : ATcpNetworkModule(received, lost)
{
    Task written = Task.CompletedTask;

    public override bool Waits => true;

    public override void Connect(string host, int port) => Beside(async () =>
    {
        await Client.ConnectAsync(host, port, End.Token);
        Tell(Opened);
        while (true) await Hand(await TcpMessage.Read(Client.GetStream(), End.Token));
    });

    public override void Write(byte[] message) => written = Beside(async () =>
    {
        try { await Client.GetStream().WriteAsync(message, End.Token); }
        catch (Exception e) when (!End.IsCancellationRequested)
        {
            Crash(e);
            throw;
        }
        Said(message);
    });

    protected override IEnumerable<byte[]> Unsaid() => written.Wait(Farewell) ? [] : throw new TimeoutException("It is still busy.");

    Task Beside(Func<Task> work) => Task.Run(async () =>
    {
        try { await work(); }
        catch (Exception e) { Tell(() => Lose(e)); }
    });
}
