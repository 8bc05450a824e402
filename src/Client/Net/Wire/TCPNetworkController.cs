using System.Collections;
using Records;

namespace Client.Net;

/// <summary>A broken connection is made anew as soon as the session asks to go on.</summary>
public sealed record SendReconnectionEventMessage : EventMessage;

/// <summary>
/// The connection to the session server, and what waits for it. One request is under way at a time, those of the system first.
/// What has no answer when a connection breaks is sent again on the next one, in order.
/// </summary>
public sealed class TCPNetworkController : Component
{
    /// <summary>Seconds for an attempt, and from one to the next.</summary>
    const float CONNECTION_TIMEOUT = 10;

    sealed record Waiting(TcpMessage Message, Exchange Exchange);

    static TCPNetworkController? instance;

    readonly Queue<Waiting> session = new(), system = new();

    /// <summary>The queue whose first request is under way.</summary>
    Queue<Waiting>? speaking;

    TcpConnection? connection;
    int messageId = 1;
    bool needReconnect;

    /// <summary>Made when the first session begins.</summary>
    public static TCPNetworkController I
    {
        get
        {
            if (instance.Exists()) return instance!;
            var host = new Node(nameof(TCPNetworkController));
            host.Keep();
            return instance = host.Add<TCPNetworkController>();
        }
    }

    public bool Connected => connection is { Open: true };

    /// <summary>The server does not know yet whose connection this is: only the system speaks.</summary>
    public bool IsStranger { get; set; }

    /// <summary>What the server says unasked, oldest first.</summary>
    public Queue<TcpMessage> inboundMessages { get; } = new();

    public Exchange Send(NetworkRequest request, IRecord record) => Add(session, messageId++, request, record);
    public Exchange SendSystem(NetworkRequest request, IRecord record) => Add(system, -1, request, record);

    /// <summary>Tries once. A connection that stood is then mended for good.</summary>
    public void Connect()
    {
        StopAll();
        Run(Begin());
    }

    /// <summary>Says at once whatever the session has not said yet, and goes.</summary>
    public void Leave()
    {
        var unsaid = session.Skip(speaking == session ? 1 : 0);
        if (Connected && !IsStranger) connection!.Leave(unsaid.Select(waiting => waiting.Message.ToByte()));
        Disconnect();
    }

    /// <summary>Forgets whatever waits.</summary>
    public void Disconnect()
    {
        StopAll();
        Drop();
        session.Clear();
        system.Clear();
        inboundMessages.Clear();
        (needReconnect, IsStranger, messageId) = (false, false, 1);
    }

    /// <summary>Forgets whatever waits, and begins anew.</summary>
    public void Reconnect()
    {
        Disconnect();
        needReconnect = true;
        Run(Watch());
    }

    /// <summary>Keeps what waits.</summary>
    public void SoftReconnect(int seconds = 0)
    {
        Drop();
        if (seconds < 1) needReconnect = true;
        else RoutineUtils.DelayedCall(() => needReconnect = true, seconds);
    }

    protected override void OnUpdate()
    {
        if (!Connected || speaking != null) return;
        speaking = system.Count > 0 ? system : session.Count > 0 && !IsStranger ? session : null;
        if (speaking != null) connection!.Write(speaking.Peek().Message.ToByte());
    }

    protected override void OnPause(bool paused)
    {
        StopAll();
        if (paused) SoftReconnect();
        else Run(Watch());
    }

    protected override void OnQuit() => Disconnect();
    protected override void OnDestroyed() => Disconnect();

    static Exchange Add(Queue<Waiting> queue, int id, NetworkRequest request, IRecord record)
    {
        var exchange = new Exchange(request, record);
        queue.Enqueue(new(TcpMessage.Request(id, request.Command, Envelope.Write(record)), exchange));
        return exchange;
    }

    void Receive(TcpMessage message)
    {
        if (message.header.type == TcpHeader.Type.Request) Hear(message);
        else if (speaking?.Peek().Message.header.id == message.header.id)
        {
            var answered = speaking.Dequeue();
            speaking = null;
            answered.Exchange.Take(message.data, message.header.state == TcpHeader.State.Failed);
        }
    }

    /// <summary>What finds no room is said again: the server waits until it was done.</summary>
    void Hear(TcpMessage message)
    {
        if (inboundMessages.Sum(waiting => (long)waiting.data.Length) < TcpHeader.TooLong) inboundMessages.Enqueue(message);
    }

    IEnumerator Begin()
    {
        needReconnect = false;
        yield return Attempt();
        if (Connected) yield return Watch();
    }

    IEnumerator Watch()
    {
        while (true)
        {
            if (needReconnect && NetworkData.SESSION_SERVER_IP != null) yield return Mend();
            yield return Wait.Seconds(1);
        }
    }

    IEnumerator Mend()
    {
        needReconnect = false;
        Drop();
        system.Clear();
        EventUtils.Send<SendReconnectionEventMessage>();
        yield return Wait.Until(() => system.Count > 0);
        while (true)
        {
            var begun = Clock.RealTime;
            yield return Attempt();
            if (Connected) yield break;
            yield return Wait.Seconds(CONNECTION_TIMEOUT - (float)(Clock.RealTime - begun));
        }
    }

    IEnumerator Attempt()
    {
        Drop();
        var (host, port, begun) = (NetworkData.SESSION_SERVER_IP, NetworkData.SESSION_SERVER_PORT, Clock.RealTime);
        if (host == null) yield break;
        EngineLog.Format(LogKind.Log, "Start connecting to {0}:{1}", host, port);
        connection = new(host, port, Receive, Lose);
        while (connection is { Open: false })
        {
            if (Clock.RealTime - begun > CONNECTION_TIMEOUT) Lose(new TimeoutException("Connection timeout"));
            else yield return null;
        }
        needReconnect &= !Connected;
    }

    void Lose(Exception reason)
    {
        EngineLog.Format(LogKind.Warning, "Socket exception : {0}", reason.Message);
        needReconnect |= Connected;
        Drop();
    }

    void Drop()
    {
        connection?.Dispose();
        (connection, speaking) = (null, null);
    }
}
