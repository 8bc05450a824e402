namespace com.bcv.qx.shared_session;

/// <summary>A command as an object, which can be checked before it runs.</summary>
public abstract class SessionAction(AllGameData gd, AllPlayerState ps)
{
    protected readonly AllPlayerState state = ps;
    protected readonly AllGameData data = gd;
    protected long timestamp = SessionTools.getUnixtimestamp();

    public abstract SessionHandlerResult validate();
    public abstract SessionHandlerResult rawExecute();

    public AllPlayerState getState() => state;
    public AllGameData getData() => data;
    public long getCurrentTimestamp() => timestamp;
    public void setCurrentTimestamp(int ts) => timestamp = ts;

    public SessionHandlerResult execute(bool skipValidation) =>
        !skipValidation && validate() is var valid && !valid.getState() ? valid : rawExecute();
}
