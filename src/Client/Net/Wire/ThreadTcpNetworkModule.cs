using System.Collections.Concurrent;
using System.Net.Sockets;

namespace Client.Net;

/// <summary>One thread listens, one speaks for the session, and one for the system.</summary>
sealed class ThreadTcpNetworkModule(Action<TcpMessage> received, Action<Exception> lost) : ATcpNetworkModule(received, lost)
{
    /// <summary>Milliseconds that each part of a message may take, once it has begun.</summary>
    const int Stuck = 1500;

    readonly ConcurrentQueue<byte[]> session = new(), system = new();

    /// <summary>Held by the one who speaks. The main thread never waits for it.</summary>
    readonly Lock speaking = new();

    public override void Connect(string host, int port) => Begin(() =>
    {
        Client.Connect(host, port);
        Tell(Opened);
        Begin(() => Speak(session));
        Begin(() => Speak(system));
        while (true) Hand(TcpMessage.Read(Fill).GetAwaiter().GetResult()).GetAwaiter().GetResult();
    });

    public override void Write(byte[] message) => (TcpHeader.Read(message).id < 0 ? system : session).Enqueue(message);

    protected override IEnumerable<byte[]> Unsaid()
    {
        if (!speaking.TryEnter(Farewell)) throw new TimeoutException("It is still busy.");
        try { return [.. Drain(system), .. Drain(session)]; }
        finally { speaking.Exit(); }
    }

    static IEnumerable<byte[]> Drain(ConcurrentQueue<byte[]> queue)
    {
        while (queue.TryDequeue(out var message)) yield return message;
    }

    void Begin(Action work) => new Thread(() =>
    {
        try { work(); }
        catch (Exception e) { Tell(() => Lose(e)); }
    })
    { IsBackground = true }.Start();

    void Speak(ConcurrentQueue<byte[]> own)
    {
        while (!End.IsCancellationRequested)
        {
            var speaks = false;
            // After a reconnection the server must hear first who speaks. A message leaves its queue only under the lock, so the session's
            // thread cannot overtake one of the system that is on its way from there to the wire.
            lock (speaking)
            {
                speaks = (own == system || system.IsEmpty) && own.TryDequeue(out var message) && Say(message);
            }
            if (!speaks) Thread.Sleep(1);
        }
    }

    bool Say(byte[] message)
    {
        try { Client.GetStream().Write(message); }
        catch (Exception e) when (!End.IsCancellationRequested)
        {
            Crash(e);
            throw;
        }
        Said(message);
        return true;
    }

    /// <summary>A server may be silent for long, but not in the middle of a message.</summary>
    ValueTask Fill(Memory<byte> room, string step)
    {
        var stream = Client.GetStream();
        if (step == TcpMessage.Beginning)
        {
            stream.ReadTimeout = Timeout.Infinite;
            stream.ReadExactly(room.Span[..1]);
            room = room[1..];
        }
        stream.ReadTimeout = Stuck;
        try { stream.ReadExactly(room.Span); }
        catch (IOException e) when (e.InnerException is SocketException { SocketErrorCode: SocketError.TimedOut or SocketError.WouldBlock })
        {
            throw new InvalidDataException($"Can't read message. Stuck. {step}");
        }
        return default;
    }
}
