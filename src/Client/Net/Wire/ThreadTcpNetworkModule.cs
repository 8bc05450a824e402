using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Client.Net;

/// <summary>Uses three threads: one reads, one writes session messages, and one writes system messages.</summary>
sealed class ThreadTcpNetworkModule(Action<TcpMessage> onReceived, Action<Exception> onFailure) : ATcpNetworkModule(onReceived, onFailure)
{
    /// <summary>How long the connection may be silent in the middle of a message before it counts as lost.</summary>
    const int ReadTimeoutMilliseconds = 1500;

    /// <summary>Session messages that wait to be written, oldest first.</summary>
    readonly ConcurrentQueue<byte[]> sessionMessages = new();

    /// <summary>System messages that wait to be written. They go before session messages.</summary>
    readonly ConcurrentQueue<byte[]> systemMessages = new();

    /// <summary>
    /// Held while a message is taken from its queue and written, so that the two writing threads do not mix their messages.
    /// </summary>
    readonly Lock writeLock = new();

    /// <summary>
    /// Starts the thread that connects and then reads, and returns at once. The threads that write start once it is connected.
    /// </summary>
    public override void Connect(string host, int port) => StartThread(() =>
    {
        Client.Connect(host, port);
        PostToMainThread(MarkConnected);
        StartThread(() => WriteMessages(sessionMessages));
        StartThread(() => WriteMessages(systemMessages));
        while (true) DeliverToGame(TcpMessage.Read(FillBuffer).GetAwaiter().GetResult()).GetAwaiter().GetResult();
    });

    /// <summary>
    /// Queues a whole message, by its id in the queue for system messages or for session messages. A thread writes it soon.
    /// </summary>
    public override void Write(byte[] message) => (TcpHeader.Read(message).id < 0 ? systemMessages : sessionMessages).Enqueue(message);

    /// <summary>
    /// Blocks until the current message is written, and takes all others out of both queues, system messages first. Throws if that takes
    /// longer than a second.
    /// </summary>
    protected override IEnumerable<byte[]> TakeUnsentMessages()
    {
        if (!writeLock.TryEnter(DisconnectTimeoutMilliseconds)) throw new TimeoutException("A message is still being written.");
        try { return [.. Drain(systemMessages), .. Drain(sessionMessages)]; }
        finally { writeLock.Exit(); }
    }

    /// <summary>Takes all messages out of a queue, each one only when the caller reads it.</summary>
    static IEnumerable<byte[]> Drain(ConcurrentQueue<byte[]> queue)
    {
        while (queue.TryDequeue(out var message)) yield return message;
    }

    /// <summary>Runs work on a new thread, and returns at once. An exception is reported as a lost connection.</summary>
    void StartThread(Action work) => new Thread(() =>
    {
        try { work(); }
        catch (Exception e) { PostToMainThread(() => ReportFailure(e)); }
    })
    { IsBackground = true }.Start();

    /// <summary>
    /// Writes the messages of one queue until the connection is closed. Session messages wait while there are system messages. Runs on a
    /// thread of its own.
    /// </summary>
    /// <param name="messages"><see cref="sessionMessages"/> or <see cref="systemMessages"/>.</param>
    void WriteMessages(ConcurrentQueue<byte[]> messages)
    {
        while (!Cancellation.IsCancellationRequested)
        {
            byte[]? message = null;
            // After a reconnection, the first message must be the system request that identifies the session. Messages are taken from their
            // queue under the lock, so a session message cannot overtake a system message that is being written. Each thread looks at its
            // own queue first: a system message that was queued before a session message is then always seen.
            lock (writeLock)
            {
                if (!messages.IsEmpty && (messages == systemMessages || systemMessages.IsEmpty) && messages.TryDequeue(out message))
                    WriteToStream(message);
            }
            if (message == null) Thread.Sleep(1);
        }
    }

    /// <summary>Writes a whole message and logs it. The caller must hold <see cref="writeLock"/>.</summary>
    void WriteToStream(byte[] message)
    {
        try { Client.GetStream().Write(message); }
        catch (Exception e) when (!Cancellation.IsCancellationRequested)
        {
            LogSendFailure(e);
            throw;
        }
        LogSent(message);
    }

    /// <summary>
    /// Fills the buffer from the connection, and blocks the reading thread until then. A message may begin at any time, but its rest must
    /// follow within the timeout, else this throws.
    /// </summary>
    /// <param name="step">The name of the step, for the error. Only the first step may wait without a limit.</param>
    ValueTask FillBuffer(Memory<byte> buffer, string step)
    {
        var stream = Client.GetStream();
        if (step == TcpMessage.HeaderStep)
        {
            stream.ReadTimeout = Timeout.Infinite;
            stream.ReadExactly(buffer.Span[..1]);
            buffer = buffer[1..];
        }
        stream.ReadTimeout = ReadTimeoutMilliseconds;
        try { stream.ReadExactly(buffer.Span); }
        catch (IOException e) when (e.InnerException is SocketException { SocketErrorCode: SocketError.TimedOut or SocketError.WouldBlock })
        {
            throw new InvalidDataException($"Can't read message. Stuck. {step}");
        }
        return default;
    }
}
