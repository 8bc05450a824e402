namespace Client.Tests.App;

/// <summary>Who hears what, in which order, also when handlers come, go and send while a message is on its way.</summary>
public sealed class BusTests : IDisposable
{
    sealed record Kept(int Number) : CachableEventMessage;
    sealed record Value(PlayerValueType Kind, int Number) : ValueTypeEventMessage(Kind);

    sealed class Ear(string name, List<string> log) : IHandler<Kept>, IHandler<Value>
    {
        public Action<Ear>? Then { get; init; }

        public void Handle(Kept message)
        {
            log.Add($"{name}{message.Number}");
            Then?.Invoke(this);
        }

        public void Handle(Value message) => log.Add($"{name}:{message.Kind}={message.Number}");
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
                t.Add("a");
                var b = t.Add("b");
                On(b);
                EventUtils.Send(new Kept(1));
            },
            "a1 b1"
        },
        {
            "only the first",
            t =>
            {
                t.Add("a");
                t.Add("b");
                EventUtils.SendFirst(new Kept(1));
            },
            "a1"
        },
        {
            "kept for those who come later",
            t =>
            {
                EventUtils.SendCachable(new Kept(1));
                EventUtils.SendCachable(new Kept(2));
                t.Add("a");
            },
            "a2"
        },
        {
            "a repeated registration hears it again",
            t =>
            {
                EventUtils.SendCachable(new Kept(1));
                On(t.Add("a"));
            },
            "a1 a1"
        },
        {
            "a plain message is not kept",
            t =>
            {
                EventUtils.Send(new Kept(1));
                t.Add("a");
            },
            ""
        },
        {
            "forgotten on restart, handlers stay",
            t =>
            {
                t.Add("a");
                EventUtils.SendCachable(new Kept(1));
                EventUtils.UnloadAgregators();
                t.Add("b");
                EventUtils.Send(new Kept(2));
            },
            "a1 a2 b2"
        },
        {
            "the latest for each value, in the order of the values",
            t =>
            {
                foreach (var (type, number) in ((PlayerValueType, int)[])[(PlayerValueType.CurrenciesCoin, 1),
                    (PlayerValueType.CurrenciesCash, 2), (PlayerValueType.CurrenciesCoin, 3), (PlayerValueType.None, 4)])
                    EventUtils.SendModelUpdate(new Value(type, number));
                EventRegistrator.I.AddHandler<Value>(new Ear("a", t.log));
            },
            "a:CurrenciesCoin=3 a:CurrenciesCash=2"
        },
        {
            "who leaves meanwhile still hears it",
            t =>
            {
                Ear? b = null;
                t.Add("a", _ => EventRegistrator.I.RemoveHandler<Kept>(b!));
                b = t.Add("b");
                EventUtils.Send(new Kept(1));
                EventUtils.Send(new Kept(2));
            },
            "a1 b1 a2"
        },
        {
            "who comes meanwhile hears only what is kept, once",
            t =>
            {
                t.Add("a", _ =>
                {
                    if (t.log.Count == 1) t.Add("b");
                });
                EventUtils.SendCachable(new Kept(1));
            },
            "a1 b1"
        },
        {
            "answers go first",
            t =>
            {
                t.Add("a", _ =>
                {
                    if (t.log.Count == 1) EventUtils.Send(new Kept(2));
                });
                t.Add("b");
                EventUtils.Send(new Kept(1));
            },
            "a1 a2 b2 b1"
        },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Messages_arrive(string what, Action<BusTests> act, string expected)
    {
        act(this);
        Assert.True(expected == string.Join(' ', log), $"{what}: {string.Join(' ', log)}");
    }

    Ear Add(string name, Action<Ear>? then = null)
    {
        var ear = new Ear(name, log) { Then = then };
        On(ear);
        return ear;
    }

    static void On(Ear ear) => EventRegistrator.I.AddHandler<Kept>(ear);
}
