using com.bcv.sdk.events;

namespace Client.Widgets;

/// <summary>
/// Turns what a rule gives into icons that fly to their counters. Rules know nothing of it: they say on the event bus what they do.
/// </summary>
public static class ParticlesUtils
{
    /// <summary>Waits for one event of a rule, and makes an icon of it.</summary>
    /// <param name="Event">Its name.</param>
    /// <param name="Accepts">Which of the things that it tells.</param>
    /// <param name="Launch">From where, what, how much, after how many seconds.</param>
    public sealed record Spawner(string Event, Func<string, bool> Accepts, Action<Vector3, string, int, float> Launch)
    {
        /// <summary>The same, so many seconds later.</summary>
        public Spawner Delayed(float seconds) =>
            this with { Launch = (position, what, amount, delay) => Launch(position, what, amount, delay + seconds) };
    }

    /// <summary>In seconds, so that several icons leave one after another.</summary>
    public static readonly float[] DELAYS = [0, 0.4f, 0.7f, 1.1f];

    /// <summary>The delay in seconds of all icons after those in <see cref="DELAYS"/>.</summary>
    const float LastDelay = 1.5f;

    /// <summary>A shorter delay than one frame is none.</summary>
    const float FrameSeconds = 0.016f;

    public static readonly Spawner
        GainExp = new(Player.KEY_GAIN_EXP, _ => true, (position, _, amount, delay) => FlyExp(position, amount, delay, isWorld: true)),
        GainExpUI = new(Player.KEY_GAIN_EXP, _ => true, (position, _, amount, delay) => FlyExp(position, amount, delay, isWorld: false)),
        CollectCoins = new(Balance.KEY_ADD_AMOUNT, name => name == "currency_0",
            (position, _, amount, delay) => FlyCoins(position, amount, delay, isWorld: true)),
        CollectCash = new(Balance.KEY_ADD_AMOUNT, name => name == "currency_1",
            (position, _, amount, delay) => FlyCash(position, amount, delay, isWorld: true)),
        CollectCoinsUI = new(Balance.KEY_ADD_AMOUNT, name => name == "currency_0",
            (position, _, amount, delay) => FlyCoins(position, amount, delay, isWorld: false)),
        CollectCashUI = new(Balance.KEY_ADD_AMOUNT, name => name == "currency_1",
            (position, _, amount, delay) => FlyCash(position, amount, delay, isWorld: false)),
        CollectTokenUI = new(Balance.KEY_ADD_AMOUNT, name => name == "currency_2", (position, _, amount, delay) =>
            Send(new CollectTokenEventMessage(position, amount, CompleteAction(amount, PlayerValueType.CurrenciesToken)), delay)),
        CollectEnergyUI = new(Balance.KEY_ADD_AMOUNT, name => name == "currency_3", (position, _, amount, delay) =>
            Send(new CollectEnergyEventMessage(position, amount, CompleteAction(amount, PlayerValueType.CurrenciesEnergy)), delay)),
        CollectItem = new(Barn.KEY_PUT, item => !IsCareItem(item),
            (position, item, amount, delay) => FlyItem(position, item, amount, delay, isWorld: true)),
        CollectItemUI = new(Barn.KEY_PUT, item => !IsCareItem(item),
            (position, item, amount, delay) => FlyItem(position, item, amount, delay, isWorld: false)),
        CollectCare =
            new(Barn.KEY_PUT, IsCareItem, (position, item, amount, delay) => FlyItem(position, item, amount, delay, isWorld: true)),
        CollectCareUI =
            new(Barn.KEY_PUT, IsCareItem, (position, item, amount, delay) => FlyItem(position, item, amount, delay, isWorld: false)),
        SpentCurrency = new(Balance.KEY_MINUS_AMOUNT, _ => true, (_, currency, amount, _) => LowerCounter(currency[^1] - '0', amount));

    /// <summary>Runs the rule and lets what it gives fly from one place, one icon after another.</summary>
    public static SessionHandlerResult Particle(Vector3 position, Func<SessionHandlerResult> rule, params Spawner[] spawners)
    {
        var stopActions =
            spawners.Select((spawner, i) => LaunchOnEvent(position, spawner, i < DELAYS.Length ? DELAYS[i] : LastDelay)).ToArray();
        try { return rule(); }
        finally
        {
            foreach (var stopWaiting in stopActions) stopWaiting();
        }
    }

    public static void FlyExp(Vector3 position, int amount, float delay, bool isWorld) =>
        Send(new GainExpEventMessage(position, amount, isWorld, CompleteAction(amount, PlayerValueType.Experience)), delay);

    public static void FlyCoins(Vector3 position, int amount, float delay, bool isWorld) =>
        Send(new CollectCoinsEventMessage(position, amount, CompleteAction(amount, PlayerValueType.CurrenciesCoin), isWorld), delay);

    public static void FlyCash(Vector3 position, int amount, float delay, bool isWorld) =>
        Send(new CollectCashEventMessage(position, amount, CompleteAction(amount, PlayerValueType.CurrenciesCash), isWorld), delay);

    public static void FlyItem(Vector3 position, string itemId, int amount, float delay, bool isWorld, float speedFactor = 1)
    {
        if (IsCareItem(itemId))
            Send(new CollectCareItemEventMessage(position, itemId, amount, isWorld, speedFactor,
                CompleteAction(amount, ItemsGameDataUtils.Table.GetItemByData(itemId).playerValueType)), delay);
        else
            Send(new CollectItemEventMessage(position, itemId, amount, isWorld, speedFactor,
                CompleteAction(amount, PlayerValueType.BarnItemAmount)), delay);
    }

    public static void FlyPiece(Vector3 position, string itemId, int level, bool isWorld, float delay = 0) =>
        Send(new CollectMergeItemEventMessage(position, itemId, level, isWorld), delay);

    public static void FlyPopulation(Vector3 position, int amount, bool isWorld) =>
        EventUtils.Send(new GainPopulationEventMessage(position, amount, isWorld, CompleteAction(amount, PlayerValueType.Population)));

    /// <summary>What an icon does when it arrives: its counter moves. The reward itself was given when this was made.</summary>
    public static Action CompleteAction(int amount, PlayerValueType type)
    {
        var granted = SessionTools.getUnixtimestamp();
        return () => EventUtils.Send(new AmountValueChangeEventMessage(amount, type, timestamp: granted));
    }

    /// <summary>Work brings care items along now and then.</summary>
    static bool IsCareItem(string item) => AppModel.GameData.getOneOfItems(item) is CareItemGameData;

    /// <summary>The counter falls at once, and nothing flies.</summary>
    static void LowerCounter(int currency, int amount) =>
        EventUtils.Send(new AmountValueChangeEventMessage(-amount, PlayerValueType.CurrenciesCoin + currency));

    public static void Send<T>(T message, float delay) where T : EventMessage
    {
        if (delay < FrameSeconds) EventUtils.Send(message);
        else
        {
            // Who waits until nothing flies any more waits for this, too.
            var placeholder = new Node("soon", FlyingRewards.Overlay);
            RoutineUtils.DelayedCall(() =>
            {
                EventUtils.Send(message);
                if (placeholder.Exists()) placeholder.Destroy();
            }, delay);
        }
    }

    /// <summary>Hears the first event that tells what the spawner waits for. Returns what ends the waiting.</summary>
    static Action LaunchOnEvent(Vector3 position, Spawner spawner, float delay)
    {
        var id = "";
        id = Event.subscribe(spawner.Event, message =>
        {
            if (message.All.FirstOrDefault(value => spawner.Accepts(value.getName())) is not { } acceptedValue) return;
            Event.unsubscribe(spawner.Event, id);
            spawner.Launch(position, acceptedValue.getName(), acceptedValue.getAs<int>(), delay);
        });
        return () => Event.unsubscribe(spawner.Event, id);
    }
}
