namespace Client.Net;

/// <summary>Reads and writes with asynchronous tasks. This is the default module.</summary>
sealed class AdvancedTcpNetworkModule(Action<TcpMessage> onReceived, Action<Exception> onFailure) : ATcpNetworkModule(onReceived, onFailure)
{
    /// <summary>Finished when the last message was written, or could not be written.</summary>
    Task lastWrite = Task.CompletedTask;

    /// <summary>True: each request is sent only after the one before is answered.</summary>
    public override bool WaitsForEachAnswer => true;

    /// <summary>Connects in the background, and then passes each received message to the game until the connection is closed.</summary>
    public override void Connect(string host, int port) => RunInBackground(async () =>
    {
        await Client.ConnectAsync(host, port, Cancellation.Token);
        PostToMainThread(MarkConnected);
        while (true) await DeliverToGame(await TcpMessage.Read(Client.GetStream(), Cancellation.Token));
    });

    /// <summary>
    /// Begins to write a message in the background. The one before must be written already: the owner sends only one at a time.
    /// </summary>
    public override void Write(byte[] message) => lastWrite = RunInBackground(async () =>
    {
        try { await Client.GetStream().WriteAsync(message, Cancellation.Token); }
        catch (Exception e) when (!Cancellation.IsCancellationRequested)
        {
            LogSendFailure(e);
            throw;
        }
        LogSent(message);
    });

    /// <summary>
    /// Blocks until the last message is written. Returns nothing, since there is no queue. Throws if that takes longer than a second.
    /// </summary>
    protected override IEnumerable<byte[]> TakeUnsentMessages() => lastWrite.Wait(DisconnectTimeoutMilliseconds) ? []
        : throw new TimeoutException("A message is still being written.");

    /// <summary>
    /// Runs a task outside the main thread. An exception is reported as a lost connection, and the returned task still succeeds.
    /// </summary>
    Task RunInBackground(Func<Task> work) => Task.Run(async () =>
    {
        try { await work(); }
        catch (Exception e) { PostToMainThread(() => ReportFailure(e)); }
    });
}
