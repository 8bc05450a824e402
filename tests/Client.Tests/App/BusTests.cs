namespace Client.Tests.App;

/// <summary>Which handlers get a message, and in which order, also when handlers are added or removed or send messages meanwhile.</summary>
public sealed class BusTests : IDisposable
{
    sealed record CachedMessage(int Number) : CachableEventMessage;
    sealed record ValueMessage(PlayerValueType Kind, int Number) : ValueTypeEventMessage(Kind);

    sealed class LoggingHandler(string name, List<string> log) : IHandler<CachedMessage>, IHandler<ValueMessage>
    {
        /// <summary>Called after each message was logged.</summary>
        public Action<LoggingHandler>? Then { get; init; }

        public void Handle(CachedMessage message)
        {
            log.Add($"{name}{message.Number}");
            Then?.Invoke(this);
        }

        public void Handle(ValueMessage message) => log.Add($"{name}:{message.Kind}={message.Number}");
    }

    readonly List<string> log = [];

    public BusTests() => EventUtils.Reset();

    public void Dispose() => EventUtils.Reset();

    public static TheoryData<string, Action<BusTests>, string> Cases => new()
    {
        {
            "in the order of registration, each once",
            t =>
            {
                t.AddHandler("a");
                var b = t.AddHandler("b");
                Register(b);
                EventUtils.Send(new CachedMessage(1));
            },
            "a1 b1"
        },
        {
            "only the first",
            t =>
            {
                t.AddHandler("a");
                t.AddHandler("b");
                EventUtils.SendFirst(new CachedMessage(1));
            },
            "a1"
        },
        {
            "the latest one is kept for later handlers",
            t =>
            {
                EventUtils.SendCachable(new CachedMessage(1));
                EventUtils.SendCachable(new CachedMessage(2));
                t.AddHandler("a");
            },
            "a2"
        },
        {
            "a repeated registration gets the kept message again",
            t =>
            {
                EventUtils.SendCachable(new CachedMessage(1));
                Register(t.AddHandler("a"));
            },
            "a1 a1"
        },
        {
            "a plain message is not kept",
            t =>
            {
                EventUtils.Send(new CachedMessage(1));
                t.AddHandler("a");
            },
            ""
        },
        {
            "forgotten on restart, handlers stay",
            t =>
            {
                t.AddHandler("a");
                EventUtils.SendCachable(new CachedMessage(1));
                EventUtils.ClearCachedMessages();
                t.AddHandler("b");
                EventUtils.Send(new CachedMessage(2));
            },
            "a1 a2 b2"
        },
        {
            "the latest for each value, in the order of the values",
            t =>
            {
                foreach (var (type, number) in ((PlayerValueType, int)[])[(PlayerValueType.CurrenciesCoin, 1),
                    (PlayerValueType.CurrenciesCash, 2), (PlayerValueType.CurrenciesCoin, 3), (PlayerValueType.None, 4)])
                    EventUtils.SendModelUpdate(new ValueMessage(type, number));
                EventRegistrator.I.AddHandler<ValueMessage>(new LoggingHandler("a", t.log));
            },
            "a:CurrenciesCoin=3 a:CurrenciesCash=2"
        },
        {
            "a handler that is removed meanwhile still gets the message",
            t =>
            {
                LoggingHandler? b = null;
                t.AddHandler("a", _ => EventRegistrator.I.RemoveHandler<CachedMessage>(b!));
                b = t.AddHandler("b");
                EventUtils.Send(new CachedMessage(1));
                EventUtils.Send(new CachedMessage(2));
            },
            "a1 b1 a2"
        },
        {
            "a handler that is added meanwhile gets only the kept message, once",
            t =>
            {
                t.AddHandler("a", _ =>
                {
                    if (t.log.Count == 1) t.AddHandler("b");
                });
                EventUtils.SendCachable(new CachedMessage(1));
            },
            "a1 b1"
        },
        {
            "a message that a handler sends arrives before the other handlers are called",
            t =>
            {
                t.AddHandler("a", _ =>
                {
                    if (t.log.Count == 1) EventUtils.Send(new CachedMessage(2));
                });
                t.AddHandler("b");
                EventUtils.Send(new CachedMessage(1));
            },
            "a1 a2 b2 b1"
        },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Messages_reach_their_handlers(string scenario, Action<BusTests> act, string expected)
    {
        act(this);
        Assert.True(expected == string.Join(' ', log), $"{scenario}: {string.Join(' ', log)}");
    }

    LoggingHandler AddHandler(string name, Action<LoggingHandler>? then = null)
    {
        var handler = new LoggingHandler(name, log) { Then = then };
        Register(handler);
        return handler;
    }

    static void Register(LoggingHandler handler) => EventRegistrator.I.AddHandler<CachedMessage>(handler);
}
