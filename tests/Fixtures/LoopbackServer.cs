using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Fixtures;

/// <summary>What becomes of an answer on its way.</summary>
public enum Fate
{
    Sent, MarkedLast, InSingleBytes, AmongOthers, Swallowed, Held, ForNobody, CutInHeader, CutInText, WithoutLength, TooLong,
    Refused, NoText,
}

/// <summary>A message that the server has heard.</summary>
/// <param name="Connection">Counts them from 1.</param>
/// <param name="Record">The class of the request.</param>
public sealed record Heard(int Connection, int Id, short Command, string Record, JsonNode Data, string Whole);

/// <summary>
/// A server on this machine, for one player. It shares no line with the game, so that one mistake in both cannot hide.
/// It takes each command once, however often it comes.
/// </summary>
public sealed class LoopbackServer : IDisposable
{
    const byte Request = 0, Response = 1, Failed = 0, Fine = 1, Last = 2;
    const short Calls = 14;

    sealed record Refusal(int Code, string Message);

    readonly HttpListener http = new();
    readonly ConcurrentQueue<Heard> heard = new();
    readonly Queue<Action> held = new();
    readonly Dictionary<int, object?> answers = [];
    readonly string token = Guid.NewGuid().ToString(), sid = Guid.NewGuid().ToString();
    Socket door = Bound(0);
    Socket? player;
    Exception? mistake;
    int connections;

    public LoopbackServer()
    {
        TcpPort = PortOf(door);
        Open();
        using (var free = Bound(0)) HttpPort = PortOf(free);
        http.Prefixes.Add($"http://localhost:{HttpPort}/");
        http.Start();
        Beside(Listen);
    }

    public int HttpPort { get; }
    public int TcpPort { get; }

    /// <summary>Everything that came over TCP, repeated messages too.</summary>
    public IReadOnlyCollection<Heard> Heard => heard;

    /// <summary>The session's commands, each once.</summary>
    public IEnumerable<Heard> Taken => heard.Where(message => message.Id > 0).DistinctBy(message => message.Id);

    /// <summary>Decides about each answer over TCP.</summary>
    public Func<Heard, Fate> Play { get; set; } = _ => Fate.Sent;

    /// <summary>Replaces each answer over HTTP.</summary>
    public (int Status, string Text)? Page { get; set; }

    /// <summary>Sessions that began are not remembered.</summary>
    public bool Forgetful { get; set; }

    /// <summary>Milliseconds by which its clock runs ahead.</summary>
    public long Ahead { get; set; }

    /// <summary>The game's data and the player's zoo as JSON, with their hashes. Without one, the player's own is right.</summary>
    public (string Text, string Hash)? GameData { get; set; }
    public (string Text, string Hash)? PlayerState { get; set; }

    /// <summary>Who else plays, by id.</summary>
    public Dictionary<string, object> Profiles { get; } = [];

    /// <summary>The zoos of some of them, as JSON of the part that everybody may see.</summary>
    public Dictionary<string, string> Zoos { get; } = [];

    /// <summary>Sessions live where one logs in: nothing comes over TCP.</summary>
    public bool IsWeb { get; set; }

    /// <summary>Refuses commands on a connection on which no session has begun or gone on.</summary>
    public bool IsStrict { get; set; }

    /// <summary>Answers that were held go out.</summary>
    public void Release()
    {
        lock (answers)
            while (held.TryDequeue(out var send)) send();
    }

    /// <summary>Breaks the connection.</summary>
    public void Drop() => player?.Dispose();

    /// <summary>Refuses connections, or takes them again.</summary>
    public void Close(bool closed)
    {
        if (!closed)
        {
            Open();
            return;
        }
        door.Dispose();
        door = Bound(TcpPort); // nobody else may move in
        Drop();
    }

    /// <summary>Says something unasked. Calls of other players have the number 14.</summary>
    public void Push(object data, short command = Calls, bool state = true) =>
        player!.Send(Message(0, Fine, Request, command, JsonSerializer.Serialize(new { state, data })));

    public void Dispose()
    {
        door.Dispose();
        Drop();
        http.Close();
        if (mistake != null) throw new InvalidOperationException("The test's server has a mistake.", mistake);
    }

    /// <summary>
    /// Ends with the connection; whatever else ends it is a mistake here. It may wait, so it takes no thread from the game.
    /// </summary>
    void Beside(Func<Task> work) => Task.Factory.StartNew(async () =>
    {
        try { await work(); }
        catch (Exception e) when (e is not (IOException or SocketException or ObjectDisposedException or HttpListenerException))
        {
            mistake = e;
        }
    }, TaskCreationOptions.LongRunning);

    object? Answer(string record, JsonNode data) => record switch
    {
        "AuthSignupRequestDto" => new { id = "4ABCDE", access_code = "12345678", country = "UA" },
        "AuthGetSessionServerRequestDto" when (int)data["platform_version"]! <= 0 => new Refusal(105, "Too old"),
        "AuthGetSessionServerRequestDto" =>
            new { access_token = token, server_ip = "127.0.0.1", server_tcp_port = IsWeb ? HttpPort : TcpPort },
        "SessionStartRequestDto" when (string?)data["access_token"] == token => new { sid, time = Now },
        "SessionStartRequestDto" => new Refusal(4, "Who are you?"),
        "SessionReconnectRequestDto" when Forgetful || (string?)data["sid"] != sid => new Refusal(0, "Unable to restore tcp session"),
        "SessionGameDataRequestDto" => Newer(GameData, data),
        "SessionPlayerStateRequestDto" => Newer(PlayerState, data),
        "UserGetUserIdRequestDto" => new { fullIds = Profiles.Keys.Where(id => Asked(data["shortIds"]).Any(part => IsShort(part, id))) },
        "PublicProfileGetProfilesRequestDto" => new { data = Asked(data["ids"]).Where(Profiles.ContainsKey).Select(id => Profiles[id]) },
        "SocialViewZooRequestDto" when Zoos.TryGetValue((string)data["player_id"]!, out var zoo) => new { state = JsonNode.Parse(zoo) },
        "SocialFriendsSuggestionsRequestDto" => new { this_level = Profiles.Values, next_level = Array.Empty<object>() },
        _ => null,
    };

    long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() + Ahead;

    /// <summary>Players type only the part behind the first digit.</summary>
    static bool IsShort(string part, string id) => id.AsSpan(1).StartsWith(part, StringComparison.OrdinalIgnoreCase);

    static IEnumerable<string> Asked(JsonNode? list) => list!.AsArray().Select(id => (string)id!);

    static object Newer((string Text, string Hash)? own, JsonNode data) =>
        new { changed = own != null && own.Value.Hash != (string?)data["data_hash"], data = own?.Text ?? "" };

    static string Envelope(object? data) => JsonSerializer.Serialize(data is Refusal no
        ? new { state = false, data = new { code = no.Code, message = no.Message } } : (object)new { state = true, data });

    async Task Listen()
    {
        while (http.IsListening)
        {
            var call = await http.GetContextAsync();
            using var form = new StreamReader(call.Request.InputStream);
            var asked = JsonNode.Parse(WebUtility.UrlDecode((await form.ReadToEndAsync())["data=".Length..]))!;
            if (IsWeb) heard.Enqueue(new(0, heard.Count + 1, 0, NameOf(asked), asked["data"]!, ""));
            var (status, text) = Page ?? (200, Envelope(Answer(NameOf(asked), asked["data"]!)));
            call.Response.StatusCode = status;
            call.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
        }
    }

    void Open()
    {
        door.Listen();
        var open = door;
        Beside(() => Accept(open));
    }

    async Task Accept(Socket open)
    {
        while (true)
        {
            player = await open.AcceptAsync();
            player.NoDelay = true;
            var (client, number) = (player, ++connections);
            Beside(() => Serve(client, number));
        }
    }

    Task Serve(Socket client, int number)
    {
        using var reader = new BinaryReader(new NetworkStream(client, ownsSocket: true));
        var isStranger = true;
        while (true)
        {
            var (length, id, _, _, command) =
                (reader.ReadInt32(), reader.ReadInt32(), reader.ReadByte(), reader.ReadByte(), reader.ReadInt16());
            var text = Encoding.UTF8.GetString(reader.ReadBytes(length));
            var asked = JsonNode.Parse(text)!;
            var message = new Heard(number, id, command, NameOf(asked), asked["data"]!, $"{id} {command} {text}");
            lock (answers)
            {
                heard.Enqueue(message);
                if (message.Record == "SessionStartRequestDto") answers.Clear();
                if (id > 0 && isStranger && IsStrict)
                {
                    Send(client, message, new Refusal(204, "No session has begun here."), Fate.Sent);
                    continue;
                }
                if (id < 0 || !answers.TryGetValue(id, out var answer)) answer = answers[id] = Answer(message.Record, message.Data);
                if (message.Record is "SessionStartRequestDto" or "SessionReconnectRequestDto") isStranger = answer is Refusal;
                Send(client, message, answer, Play(message));
            }
        }
    }

    void Send(Socket client, Heard asked, object? answer, Fate fate)
    {
        if (fate == Fate.Refused) answer = new Refusal(11, "No.");
        var text = fate == Fate.NoText ? "Good evening!" : Envelope(answer);
        var message = Message(asked.Id, answer is Refusal ? Failed : Fine, Response, asked.Command, text);
        switch (fate)
        {
            case Fate.Swallowed: break;
            case Fate.MarkedLast: client.Send(Message(asked.Id, Last, Last, asked.Command, text)); break;
            case Fate.Held: held.Enqueue(() => client.Send(message)); break;
            case Fate.InSingleBytes: Array.ForEach(message, one => client.Send([one])); break;
            case Fate.AmongOthers: client.Send([.. Unasked, .. message, .. Unasked]); break;
            case Fate.ForNobody: client.Send(Message(12345, Fine, Response, asked.Command, text)); break;
            case Fate.CutInHeader: client.Send(message[..7]); client.Dispose(); break;
            case Fate.CutInText: client.Send(message[..^3]); client.Dispose(); break;
            case Fate.WithoutLength: client.Send([0, 0, 0, 0, .. message[4..]]); break;
            case Fate.TooLong: client.Send([.. BitConverter.GetBytes(100_000_000), .. message[4..]]); break;
            default: client.Send(message); break;
        }
    }

    static byte[] Unasked => Message(0, Fine, Request, Calls, Envelope(null));

    static byte[] Message(int id, byte state, byte type, short command, string text)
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

    static string NameOf(JsonNode asked) => ((string)asked["_t"]!).Split('.')[^1];

    static Socket Bound(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        return socket;
    }

    static int PortOf(Socket socket) => ((IPEndPoint)socket.LocalEndPoint!).Port;
}
