namespace Client;

/// <summary>What servers were asked last, and how long each request waited, was under way and took in all.</summary>
static class RequestPage
{
    /// <summary>So many of each kind.</summary>
    const int Most = 10;

    static readonly string[] kinds = ["AUTH", "SESSION", "SYSTEM"];

    /// <summary>The moments are Unix milliseconds, 0 as long as it has not come to that.</summary>
    sealed class Asked(NetworkRequest request, long made)
    {
        public NetworkRequest Request => request;
        public long Sent { get; set; }
        public long Answered { get; set; }

        public string Kind { get; } = request.Route switch
        {
            "/Session/Start" or "/Session/Reconnect" or "/Session/KeepAlive" => "SYSTEM",
            var route => route.StartsWith("/Auth/", StringComparison.Ordinal) ? "AUTH" : "SESSION",
        };

        public string State => Answered != 0 ? "COMPLETED" : Sent != 0 ? "ACTIVE" : "QUEUE";

        public override string ToString() => ConvertTime(Sent - made) + ConvertTime(Answered - Sent) + ConvertTime(Answered - made)
            + request.Route[(request.Route.LastIndexOf('/') + 1)..];
    }

    static readonly List<Asked> all = [];

    internal static void Listen()
    {
        all.Clear();
        AppNetwork.Asked += record => Add(NetworkRequest.Of(record));
        EngineLog.Line += (line, _, _) => Follow(line);
    }

    public static void Build(Node page)
    {
        var label = page.Say("", 0, 0, 408, 600);
        page.EachFrame(() => label.Text = (AppNetwork.I.isSession ? "" : "No server listens. It would hear:\n\n")
            + string.Join("\n\n", kinds.Select(Describe).Where(text => text != "")));
    }

    internal static string ConvertTime(long milliseconds) => milliseconds switch
    {
        < 0 => "-----|",
        < 1_000 => $"{milliseconds,-3}ms|",
        < 60_000 => $"{milliseconds / 1_000f,-4:N2}s|",
        < 3_600_000 => $"{milliseconds / 60_000f,-4:N2}m|",
        < 86_400_000 => $"{milliseconds / 3_600_000f,-4:N2}h|",
        _ => ">DAYS|",
    };

    static string Describe(string kind)
    {
        var asked = all.FindAll(one => one.Kind == kind);
        return asked.Count == 0 ? "" : string.Join('\n', asked.GroupBy(one => one.State)
            .Select(alike => $"---{alike.Key}---\n{string.Join('\n', alike)}").Prepend($"{kind} REQUESTS"));
    }

    static Asked Add(NetworkRequest request)
    {
        var asked = new Asked(request, Clock.UtcMs);
        all.Add(asked);
        if (all.Count(one => one.Kind == asked.Kind) > Most) all.Remove(all.First(one => one.Kind == asked.Kind));
        return asked;
    }

    /// <summary>The log tells when a request leaves, and when its answer is there.</summary>
    static void Follow(string line)
    {
        if (!line.StartsWith('/')) return;
        var route = line.Split(' ', 2)[0];
        if (NetworkRequest.All.FirstOrDefault(one => one.Route == route) is not { } request) return;
        var isAnswer = line.Contains($"({request.Answer.Name})") || line.Contains(nameof(ConnectionError));
        var asked = all.Find(one => one.Request == request && one.State == (isAnswer ? "ACTIVE" : "QUEUE"));
        if (isAnswer && asked != null) asked.Answered = Clock.UtcMs;
        if (isAnswer) return;
        asked ??= Add(request);
        // One of a kind is under way at a time, and a login begins anew.
        all.RemoveAll(one =>
            one.State == "ACTIVE" && one.Kind == asked.Kind || one.State == "QUEUE" && one != asked && asked.Kind == "AUTH");
        asked.Sent = Clock.UtcMs;
    }
}
