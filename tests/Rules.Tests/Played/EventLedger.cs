using com.bcv.sdk.events;
using EventArgs = com.bcv.sdk.events.EventArgs;

namespace Rules.Tests.Played;

/// <summary>Adds up everything that a player gains and spends, using only the events that rules send.</summary>
sealed class EventLedger : IDisposable
{
    /// <summary>The events that report amounts: 1 for those that the player gains, −1 for those that the player spends.</summary>
    static readonly (string Event, int Sign)[] trackedEvents =
        [(Balance.KEY_ADD_AMOUNT, 1), (Balance.KEY_MINUS_AMOUNT, -1), (Barn.KEY_PUT, 1), (Barn.KEY_USE, -1), (Player.KEY_GAIN_EXP, 1)];

    /// <summary>The amounts that the player should own now, by the names that events use for them.</summary>
    readonly Dictionary<string, int> amounts;
    readonly List<(string Event, string Id)> subscriptions;

    /// <summary>Starts with everything that the player owns now, and counts events until <see cref="Dispose"/>.</summary>
    public EventLedger(SimulatedPlayer player)
    {
        amounts = player.GetAmounts().ToDictionary();
        subscriptions = [.. trackedEvents.Select(entry => (entry.Event, Event.subscribe(entry.Event, args => AddEvent(args, entry.Sign))))];
    }

    /// <summary>Checks that the events account for exactly these amounts.</summary>
    public void AssertEquals(IEnumerable<KeyValuePair<string, int>> expectedAmounts) =>
        Assert.Equal(expectedAmounts.OrderBy(b => b.Key), amounts.Where(b => b.Value != 0).OrderBy(b => b.Key));

    public void Dispose() => subscriptions.ForEach(s => Event.unsubscribe(s.Event, s.Id));

    /// <summary>Adds the amounts that an event reports, or subtracts them if the sign is −1.</summary>
    void AddEvent(EventArgs args, int sign)
    {
        foreach (var entry in args.All)
            amounts[entry.getName()] = amounts.GetValueOrDefault(entry.getName()) + sign * entry.getAs<int>();
    }
}
