using com.bcv.sdk.events;
using EventArgs = com.bcv.sdk.events.EventArgs;

namespace Rules.Tests.Played;

/// <summary>Books all that a player gains and spends, by what the rules say on the event bus alone.</summary>
sealed class Ledger : IDisposable
{
    static readonly (string Event, int Sign)[] entries =
        [(Balance.KEY_ADD_AMOUNT, 1), (Balance.KEY_MINUS_AMOUNT, -1), (Barn.KEY_PUT, 1), (Barn.KEY_USE, -1), (Player.KEY_GAIN_EXP, 1)];

    readonly Dictionary<string, int> booked;
    readonly List<(string Event, string Id)> subscriptions;

    public Ledger(Keeper keeper)
    {
        booked = keeper.Belongings().ToDictionary();
        subscriptions = [.. entries.Select(entry => (entry.Event, Event.subscribe(entry.Event, told => Book(told, entry.Sign))))];
    }

    /// <summary>Nothing is left out and nothing is told that did not happen.</summary>
    public void AddsUpTo(IEnumerable<KeyValuePair<string, int>> belongings) =>
        Assert.Equal(belongings.OrderBy(b => b.Key), booked.Where(b => b.Value != 0).OrderBy(b => b.Key));

    public void Dispose() => subscriptions.ForEach(s => Event.unsubscribe(s.Event, s.Id));

    void Book(EventArgs told, int sign)
    {
        foreach (var entry in told.All)
            booked[entry.getName()] = booked.GetValueOrDefault(entry.getName()) + sign * entry.getAs<int>();
    }
}
