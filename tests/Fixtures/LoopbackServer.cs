using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Fixtures;

/// <summary>How the server sends an answer. All values but <see cref="Sent"/> simulate an unusual or faulty connection.</summary>
public enum AnswerDelivery
{
    Sent,

    /// <summary>The state and the type of the message are Last, which makes no difference to the game.</summary>
    MarkedLast,

    InSingleBytes,
    BetweenOtherMessages,
    NeverSent,

    /// <summary>Sent only after <see cref="LoopbackServer.SendHeldAnswers"/>.</summary>
    Held,

    WithUnknownId,

    /// <summary>The connection closes within the header.</summary>
    CutInHeader,

    /// <summary>The connection closes within the text.</summary>
    CutInText,

    /// <summary>The header gives 0 as the length of the text.</summary>
    WithoutLength,

    /// <summary>The header gives 100 MB as the length of the text.</summary>
    TooLong,

    /// <summary>The answer is an error instead.</summary>
    Refused,

    InvalidJson,
}

/// <summary>A message that the server received.</summary>
/// <param name="Connection">The number of the connection, from 1. 0 for a request over HTTP.</param>
/// <param name="Id">Above 0 for the session's commands. A command that is sent again has the same id.</param>
/// <param name="Record">The class of the request.</param>
/// <param name="Data">The fields of the request.</param>
/// <param name="Whole">Id, command and text together, to compare repeated messages.</param>
public sealed record ReceivedMessage(int Connection, int Id, short Command, string Record, JsonNode Data, string Whole);

/// <summary>
/// A server on this computer for one player. It shares no code with the game, so that the same error cannot be in both and stay hidden. A
/// command that is sent again is not executed again.
/// </summary>
public sealed class LoopbackServer : IDisposable
{
    // Types of messages. Last is also a state.
    const byte Request = 0;
    const byte Response = 1;
    const byte Last = 2;

    // States of answers.
    const byte Failed = 0;
    const byte Succeeded = 1;

    /// <summary>The command number of calls from other players.</summary>
    const short Calls = 14;

    /// <summary>An answer that refuses a request. The code tells the game why.</summary>
    sealed record ServerError(int Code, string Message);

    readonly HttpListener http = new();
    readonly ConcurrentQueue<ReceivedMessage> receivedMessages = new();
    /// <summary>Functions that send the answers that are held back.</summary>
    readonly Queue<Action> heldAnswers = new();
    /// <summary>The answers of the session by the id of their command, for commands that are sent again.</summary>
    readonly Dictionary<int, object?> answers = [];
    readonly string accessToken = Guid.NewGuid().ToString(), sid = Guid.NewGuid().ToString();
    Socket listener = BindSocket(0);
    /// <summary>The newest connection. Null before the first one.</summary>
    Socket? playerSocket;
    /// <summary>A mistake in this class. It is thrown at the end of the test.</summary>
    Exception? serverException;
    int connectionCount;

    public LoopbackServer()
    {
        TcpPort = GetPort(listener);
        StartListening();
        using (var free = BindSocket(0)) HttpPort = GetPort(free);
        http.Prefixes.Add($"http://localhost:{HttpPort}/");
        http.Start();
        RunOnThread(Listen);
    }

    public int HttpPort { get; }
    public int TcpPort { get; }

    /// <summary>All messages over TCP, including repeated ones. With <see cref="IsWeb"/>, the requests over HTTP instead.</summary>
    public IReadOnlyCollection<ReceivedMessage> ReceivedMessages => receivedMessages;

    /// <summary>The session's commands. Repeated ones are listed once.</summary>
    public IEnumerable<ReceivedMessage> Commands => receivedMessages.Where(message => message.Id > 0).DistinctBy(message => message.Id);

    /// <summary>Decides how each answer over TCP is sent.</summary>
    public Func<ReceivedMessage, AnswerDelivery> ChooseDelivery { get; set; } = _ => AnswerDelivery.Sent;

    /// <summary>If set, replaces all answers over HTTP.</summary>
    public (int Status, string Text)? HttpAnswer { get; set; }

    /// <summary>While true, the server does not remember earlier sessions, so the game cannot reconnect to them.</summary>
    public bool ForgetsSessions { get; set; }

    /// <summary>Milliseconds by which the server's clock is ahead.</summary>
    public long ClockOffset { get; set; }

    /// <summary>The game data that the server has, as JSON, with its hash. Null means that it is the same as the game's.</summary>
    public (string Text, string Hash)? GameData { get; set; }
    /// <summary>The save that the server has, as JSON, with its hash. Null means that it is the same as the game's.</summary>
    public (string Text, string Hash)? PlayerState { get; set; }

    /// <summary>The id that a player without an account gets.</summary>
    public string NewPlayerId { get; set; } = "4ABCDE";

    /// <summary>The profiles of other players, by id.</summary>
    public Dictionary<string, object> Profiles { get; } = [];

    /// <summary>The zoos of other players, by id: the public part of their saves, as JSON.</summary>
    public Dictionary<string, string> Zoos { get; } = [];

    /// <summary>True when the session runs over HTTP and nothing is sent over TCP.</summary>
    public bool IsWeb { get; set; }

    /// <summary>While true, a connection must start or resume a session before it can send commands.</summary>
    public bool IsStrict { get; set; }

    /// <summary>Sends the answers that were held back.</summary>
    public void SendHeldAnswers()
    {
        lock (answers)
            while (heldAnswers.TryDequeue(out var send)) send();
    }

    /// <summary>Closes the current connection.</summary>
    public void Disconnect() => playerSocket?.Dispose();

    /// <summary>Closes the current connection and refuses new ones, or accepts them again.</summary>
    public void SetClosed(bool closed)
    {
        if (!closed)
        {
            StartListening();
            return;
        }
        listener.Dispose();
        listener = BindSocket(TcpPort); // keeps the port reserved
        Disconnect();
    }

    /// <summary>Sends a message that is no answer.</summary>
    /// <param name="command">14 is a call of another player.</param>
    /// <param name="state">False if the data are an error.</param>
    public void SendUnasked(object data, short command = Calls, bool state = true) =>
        playerSocket!.Send(CreateMessage(0, Succeeded, Request, command, JsonSerializer.Serialize(new { state, data })));

    /// <summary>Closes the server. Throws an error if it has made a mistake of its own.</summary>
    public void Dispose()
    {
        listener.Dispose();
        Disconnect();
        http.Close();
        if (serverException != null) throw new InvalidOperationException("The test's server has a mistake.", serverException);
    }

    /// <summary>
    /// Runs work on a thread of its own until the connection closes. Any other exception is an error of this class and fails the test at
    /// the end.
    /// </summary>
    void RunOnThread(Func<Task> work) => Task.Factory.StartNew(async () =>
    {
        try { await work(); }
        catch (Exception e) when (e is not (IOException or SocketException or ObjectDisposedException or HttpListenerException))
        {
            serverException = e;
        }
    }, TaskCreationOptions.LongRunning);

    /// <summary>The content of the answer to a request. Null when the answer has none.</summary>
    /// <param name="record">The class of the request, without its namespace.</param>
    object? CreateAnswer(string record, JsonNode data) => record switch
    {
        "AuthSignupRequestDto" => new { id = NewPlayerId, access_code = "12345678", country = "UA" },
        "AuthGetSessionServerRequestDto" when (int)data["platform_version"]! <= 0 => new ServerError(105, "Too old"),
        "AuthGetSessionServerRequestDto" =>
            new { access_token = accessToken, server_ip = "127.0.0.1", server_tcp_port = IsWeb ? HttpPort : TcpPort },
        "SessionStartRequestDto" when (string?)data["access_token"] == accessToken => new { sid, time = Now },
        "SessionStartRequestDto" => new ServerError(4, "Who are you?"),
        "SessionReconnectRequestDto" when ForgetsSessions || (string?)data["sid"] != sid =>
            new ServerError(0, "Unable to restore tcp session"),
        "SessionGameDataRequestDto" => CreateDataAnswer(GameData, data),
        "SessionPlayerStateRequestDto" => CreateDataAnswer(PlayerState, data),
        "UserGetUserIdRequestDto" =>
            new { fullIds = Profiles.Keys.Where(id => ReadTexts(data["shortIds"]).Any(part => IsShort(part, id))) },
        "PublicProfileGetProfilesRequestDto" =>
            new { data = ReadTexts(data["ids"]).Where(Profiles.ContainsKey).Select(id => Profiles[id]) },
        "SocialViewZooRequestDto" when Zoos.TryGetValue((string)data["player_id"]!, out var zoo) => new { state = JsonNode.Parse(zoo) },
        "SocialFriendsSuggestionsRequestDto" => new { this_level = Profiles.Values, next_level = Array.Empty<object>() },
        _ => null,
    };

    long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + ClockOffset;

    /// <summary>True if this is the short code of an id, without its first digit. That digit says how long the code is.</summary>
    static bool IsShort(string code, string id) => code.Equals(id[1..(id[0] - '0' + 1)], StringComparison.OrdinalIgnoreCase);

    /// <summary>The texts in a JSON list.</summary>
    static IEnumerable<string> ReadTexts(JsonNode? list) => list!.AsArray().Select(id => (string)id!);

    /// <summary>The answer to a request for game data or a save. It says whether the server's differ from the game's.</summary>
    /// <param name="stored">The server's data. Null if they are the same as the game's.</param>
    static object CreateDataAnswer((string Text, string Hash)? stored, JsonNode data) =>
        new { changed = stored != null && stored.Value.Hash != (string?)data["data_hash"], data = stored?.Text ?? "" };

    /// <summary>The JSON text of an answer, with whether the request has succeeded.</summary>
    static string CreateEnvelope(object? data) => JsonSerializer.Serialize(data is ServerError error
        ? new { state = false, data = new { code = error.Code, message = error.Message } } : (object)new { state = true, data });

    /// <summary>Answers requests over HTTP until the server closes.</summary>
    async Task Listen()
    {
        while (http.IsListening)
        {
            var call = await http.GetContextAsync();
            using var form = new StreamReader(call.Request.InputStream);
            var request = JsonNode.Parse(WebUtility.UrlDecode((await form.ReadToEndAsync())["data=".Length..]))!;
            if (IsWeb) receivedMessages.Enqueue(new(0, receivedMessages.Count + 1, 0, GetRecordName(request), request["data"]!, ""));
            var (status, text) = HttpAnswer ?? (200, CreateEnvelope(CreateAnswer(GetRecordName(request), request["data"]!)));
            call.Response.StatusCode = status;
            call.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
        }
    }

    /// <summary>Accepts connections over TCP from now on.</summary>
    void StartListening()
    {
        listener.Listen();
        var open = listener;
        RunOnThread(() => Accept(open));
    }

    /// <summary>Accepts one connection after the other. The newest is the current one.</summary>
    async Task Accept(Socket open)
    {
        while (true)
        {
            playerSocket = await open.AcceptAsync();
            playerSocket.NoDelay = true;
            var (client, number) = (playerSocket, ++connectionCount);
            RunOnThread(() => Serve(client, number));
        }
    }

    /// <summary>Answers all messages of a connection until it closes.</summary>
    Task Serve(Socket client, int number)
    {
        using var reader = new BinaryReader(new NetworkStream(client, ownsSocket: true));
        var needsSession = true;
        while (true)
        {
            var (length, id, _, _, command) =
                (reader.ReadInt32(), reader.ReadInt32(), reader.ReadByte(), reader.ReadByte(), reader.ReadInt16());
            var text = Encoding.UTF8.GetString(reader.ReadBytes(length));
            var request = JsonNode.Parse(text)!;
            var message = new ReceivedMessage(number, id, command, GetRecordName(request), request["data"]!, $"{id} {command} {text}");
            lock (answers)
            {
                receivedMessages.Enqueue(message);
                if (message.Record == "SessionStartRequestDto") answers.Clear();
                if (id > 0 && needsSession && IsStrict)
                {
                    Send(client, message, new ServerError(204, "No session has begun here."), AnswerDelivery.Sent);
                    continue;
                }
                if (id < 0 || !answers.TryGetValue(id, out var answer)) answer = answers[id] = CreateAnswer(message.Record, message.Data);
                if (message.Record is "SessionStartRequestDto" or "SessionReconnectRequestDto") needsSession = answer is ServerError;
                Send(client, message, answer, ChooseDelivery(message));
            }
        }
    }

    /// <summary>Sends an answer in the given way, which can also be a faulty one.</summary>
    void Send(Socket client, ReceivedMessage request, object? answer, AnswerDelivery delivery)
    {
        if (delivery == AnswerDelivery.Refused) answer = new ServerError(11, "No.");
        var text = delivery == AnswerDelivery.InvalidJson ? "Good evening!" : CreateEnvelope(answer);
        var message = CreateMessage(request.Id, answer is ServerError ? Failed : Succeeded, Response, request.Command, text);
        switch (delivery)
        {
            case AnswerDelivery.NeverSent: break;
            case AnswerDelivery.MarkedLast: client.Send(CreateMessage(request.Id, Last, Last, request.Command, text)); break;
            case AnswerDelivery.Held: heldAnswers.Enqueue(() => client.Send(message)); break;
            case AnswerDelivery.InSingleBytes: Array.ForEach(message, one => client.Send([one])); break;
            case AnswerDelivery.BetweenOtherMessages: client.Send([.. UnaskedMessage, .. message, .. UnaskedMessage]); break;
            case AnswerDelivery.WithUnknownId: client.Send(CreateMessage(12345, Succeeded, Response, request.Command, text)); break;
            case AnswerDelivery.CutInHeader: client.Send(message[..7]); client.Dispose(); break;
            case AnswerDelivery.CutInText: client.Send(message[..^3]); client.Dispose(); break;
            case AnswerDelivery.WithoutLength: client.Send([0, 0, 0, 0, .. message[4..]]); break;
            case AnswerDelivery.TooLong: client.Send([.. BitConverter.GetBytes(100_000_000), .. message[4..]]); break;
            default: client.Send(message); break;
        }
    }

    /// <summary>A call of another player, without content.</summary>
    static byte[] UnaskedMessage => CreateMessage(0, Succeeded, Request, Calls, CreateEnvelope(null));

    /// <summary>The bytes of a message: its header, then its text.</summary>
    static byte[] CreateMessage(int id, byte state, byte type, short command, string text)
    {
        var (bytes, body) = (new MemoryStream(), Encoding.UTF8.GetBytes(text));
        var writer = new BinaryWriter(bytes);
        writer.Write(body.Length);
        writer.Write(id);
        writer.Write(state);
        writer.Write(type);
        writer.Write(command);
        writer.Write(body);
        return bytes.ToArray();
    }

    /// <summary>The class of a request, without its namespace.</summary>
    static string GetRecordName(JsonNode request) => ((string)request["_t"]!).Split('.')[^1];

    /// <summary>Reserves a port of this computer. 0 chooses a free one.</summary>
    static Socket BindSocket(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        return socket;
    }

    static int GetPort(Socket socket) => ((IPEndPoint)socket.LocalEndPoint!).Port;
}
