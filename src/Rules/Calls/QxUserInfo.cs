using System.Globalization;
using com.bcv.sdk.core.session;

namespace com.bcv.qx.shared_session;

/// <summary>A player as calls see one. The game itself sets only the state and the data; everything else is for a server.</summary>
public class QxUserInfo : UserInfo
{
    long lastRequest, startDelta, startTime;
    bool discardFlag, initialized, tuned;
    string id = "", code = "", shortId = "", gdVersion = "", psVersion = "", gamed_hash = "", state_hash = "";
    AllPlayerState? state;
    AllGameData? data;
    SystemPlayerState? system_data;

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public string getId() => id;

    /// <summary>The first digit of an id is the length of the short id that follows it.</summary>
    public void setId(string id)
    {
        var length = int.Parse(id[..1], NumberStyles.None, CultureInfo.InvariantCulture);
        if (length == 0)
            throw new ArgumentException("Unable to detect short id");
        (this.id, shortId) = (id, id[..(length + 1)]);
    }

    public string getShortId() => shortId;

    public void setStartTime(long clientTs)
    {
        if (startTime > 0)
            throw new InvalidOperationException("Setting start time more than once on one user. is this an error?");
        (startTime, startDelta) = (clientTs, Now - clientTs);
    }

    public long getStartTime() => startTime;
    public long getStartDelta() => startDelta;
    public long getLastRequest() => lastRequest;
    public void markLastRequest() => lastRequest = Now;
    public void markSessionStart() => lastRequest = Now;

    public void discard() => discardFlag = true;
    public bool getDiscardedFlag() => discardFlag;
    public void setInitialized() => initialized = true;
    public bool isInitialized() => initialized;
    public void setTuned(bool flag) => tuned = flag;
    public bool isTuned() => tuned;

    public string getAccessCode() => code;
    public void setAccessCode(string code) => this.code = code;
    public string getGdVersion() => gdVersion;
    public void setGdVersion(string version) => gdVersion = version;
    public string getPsVersion() => psVersion;
    public void setPsVersion(string version) => psVersion = version;
    public string getGdHash() => gamed_hash;
    public void setGdHash(string hash) => gamed_hash = hash;
    public string getStateHash() => state_hash;
    public void setStateHash(string hash) => state_hash = hash;

    public AllPlayerState getState() => state!;
    public void setState(AllPlayerState state) => this.state = state;
    public AllGameData getData() => data!;
    public void setData(AllGameData data) => this.data = data;
    public SystemPlayerState? getSystemData() => system_data;
    public void setSystemData(SystemPlayerState? system_data) => this.system_data = system_data;
}
