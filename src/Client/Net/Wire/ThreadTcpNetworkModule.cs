using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Client.Net;

/// <summary>One thread listens, one speaks for the session, and one for the system.</summary>
sealed class ThreadTcpNetworkModule(Action<TcpMessage> onReceived, Action<Exception> onFailure) : ATcpNetworkModule(onReceived, onFailure)
{
    /// <summary>Milliseconds that each part of a message may take, once it has begun.</summary>
    const int ReadTimeoutMilliseconds = 1500;

    readonly ConcurrentQueue<byte[]> sessionMessages = new(), systemMessages = new();

    /// <summary>Held by the one who speaks. The main thread never waits for it.</summary>
    readonly Lock writeLock = new();

    public override void Connect(string host, int port) => StartThread(() =>
    {
        Client.Connect(host, port);
        PostToMainThread(MarkOpen);
        StartThread(() => WriteMessages(sessionMessages));
        StartThread(() => WriteMessages(systemMessages));
        while (true) DeliverToGame(TcpMessage.Read(FillBuffer).GetAwaiter().GetResult()).GetAwaiter().GetResult();
    });

    public override void Write(byte[] message) => (TcpHeader.Read(message).id < 0 ? systemMessages : sessionMessages).Enqueue(message);

    protected override IEnumerable<byte[]> TakeUnsentMessages()
    {
        if (!writeLock.TryEnter(DisconnectTimeoutMilliseconds)) throw new TimeoutException("It is still busy.");
        try { return [.. Drain(systemMessages), .. Drain(sessionMessages)]; }
        finally { writeLock.Exit(); }
    }

    static IEnumerable<byte[]> Drain(ConcurrentQueue<byte[]> queue)
    {
        while (queue.TryDequeue(out var message)) yield return message;
    }

    void StartThread(Action work) => new Thread(() =>
    {
        try { work(); }
        catch (Exception e) { PostToMainThread(() => ReportFailure(e)); }
    })
    { IsBackground = true }.Start();

    void WriteMessages(ConcurrentQueue<byte[]> messages)
    {
        while (!Cancellation.IsCancellationRequested)
        {
            var hasWritten = false;
            // After a reconnection the server must hear first who speaks. A message leaves its queue only under the lock, so the session's
            // thread cannot overtake one of the system that is on its way from there to the wire.
            lock (writeLock)
            {
                hasWritten = (messages == systemMessages || systemMessages.IsEmpty) && messages.TryDequeue(out var message)
                    && WriteToStream(message);
            }
            if (!hasWritten) Thread.Sleep(1);
        }
    }

    bool WriteToStream(byte[] message)
    {
        try { Client.GetStream().Write(message); }
        catch (Exception e) when (!Cancellation.IsCancellationRequested)
        {
            LogSendFailure(e);
            throw;
        }
        LogSent(message);
        return true;
    }

    /// <summary>A server may be silent for long, but not in the middle of a message.</summary>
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
