using Client.Net;
using Client.Widgets;

namespace Client.Deeds;

/// <summary>Something that the player does: a rule decides, icons fly for what it gives, and the server hears of it.</summary>
public static class Deed
{
    /// <summary>Grows with each. What a server tells counts only in <see cref="AppModel.Changes"/>.</summary>
    public static int Count { get; private set; }

    static Deed() => Host.Begins += () => Count = 0;

    /// <param name="from">Where the icons come from.</param>
    /// <returns>Whether the rule allowed it.</returns>
    public static bool Do<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell,
        Action<SessionHandlerResult>? refused = null, string sound = "", Vector3 from = default, params ParticlesUtils.Spawner[] fly)
        where T : SessionHandler
    {
        var done = ParticlesUtils.Particle(from, () => act(rule), fly);
        if (!done.getState())
        {
            (refused ?? Refusals.Log)(done);
            return false;
        }
        AppModel.Changes++;
        Count++;
        SoundsUtils.PlaySoundForce(sound);
        tell(AppNetwork.Session(rule));
        return true;
    }

    /// <summary>The same, announced to whoever wants to hear of it.</summary>
    /// <param name="says">Asked after the deed, which may have sent a helicopter off.</param>
    public static bool Do<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell, Func<IEnumerable<EventMessage>> says,
        Action<SessionHandlerResult>? refused = null, string sound = "", Vector3 from = default, params ParticlesUtils.Spawner[] fly)
        where T : SessionHandler
    {
        if (!Do(rule, act, tell, refused, sound, from, fly)) return false;
        foreach (var message in says()) EventUtils.Send(message);
        return true;
    }

    /// <summary>Ends something at once, for money.</summary>
    public static bool SpeedUp<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell) where T : SessionHandler =>
        Do(rule, act, tell, refusal => Refusals.Show(refusal, PlayerValueType.CurrenciesCash),
            "buy_things", default, ParticlesUtils.SpentCurrency);
}
