namespace Client;

/// <summary>Something that the player does: a rule decides, icons fly for what it gives, and the server hears of it.</summary>
public static class Deed
{
    /// <param name="from">Where the icons come from.</param>
    /// <returns>Whether the rule allowed it.</returns>
    public static bool Do<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell, Action<SessionHandlerResult>? refused = null,
        string sound = "", Vector3 from = default, params ParticlesUtils.Spawner[] fly) where T : SessionHandler
    {
        var done = ParticlesUtils.Particle(from, () => act(rule), fly);
        if (!done.getState())
        {
            (refused ?? Refusals.Log)(done);
            return false;
        }
        AppModel.Changes++;
        SoundsUtils.PlaySoundForce(sound);
        tell(AppNetwork.Session(rule));
        return true;
    }

    /// <summary>The same, announced to whoever wants to hear of it.</summary>
    /// <param name="says">Made after the deed: a new house has no number before.</param>
    public static bool Do<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell, Func<EventMessage> says, Action<SessionHandlerResult>? refused = null,
        string sound = "", Vector3 from = default, params ParticlesUtils.Spawner[] fly) where T : SessionHandler
    {
        if (!Do(rule, act, tell, refused, sound, from, fly)) return false;
        EventUtils.Send(says());
        return true;
    }

    /// <summary>Ends something at once, for money.</summary>
    public static bool SpeedUp<T>(T rule, Func<T, SessionHandlerResult> act, Action<AppNetwork> tell) where T : SessionHandler =>
        Do(rule, act, tell, done => Refusals.Show(done, PlayerValueType.CurrenciesCash), "buy_things", default, ParticlesUtils.SpentCurrency);
}
