namespace com.bcv.qx.shared_session;

/// <summary>A command as an object, which can be checked before it runs. The game itself has no such commands.</summary>
public abstract class SessionAction(AllGameData gd, AllPlayerState ps)
{
    /// <summary>The player's save itself, not a copy.</summary>
    protected readonly AllPlayerState state = ps;
    protected readonly AllGameData data = gd;
    /// <summary>
    /// The time at which the command counts as done, in Unix milliseconds: when the object was created, unless it was set.
    /// </summary>
    protected long timestamp = SessionTools.getUnixtimestamp();

    /// <summary>Checks whether the command can run now. Changes nothing.</summary>
    public abstract SessionHandlerResult validate();
    /// <summary>Runs the command without checking it, and returns its result.</summary>
    public abstract SessionHandlerResult rawExecute();

    /// <summary>The player's save itself, not a copy.</summary>
    public AllPlayerState getState() => state;
    public AllGameData getData() => data;
    /// <summary>The time at which the command counts as done, in Unix milliseconds.</summary>
    public long getCurrentTimestamp() => timestamp;
    /// <summary>Sets the time at which the command counts as done. Today's time in Unix milliseconds is too large for an int.</summary>
    public void setCurrentTimestamp(int ts) => timestamp = ts;

    /// <summary>Checks the command, unless that is skipped, and runs it.</summary>
    /// <returns>The refusal when the check failed, else the command's own result.</returns>
    public SessionHandlerResult execute(bool skipValidation) =>
        !skipValidation && validate() is var valid && !valid.getState() ? valid : rawExecute();
}
