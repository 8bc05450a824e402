using System.Globalization;
using com.bcv.sdk.core.session;

namespace com.bcv.qx.shared_session;

/// <summary>
/// A player as calls see one. The game itself sets only the state and the data; everything else is for a server, and is empty or 0 in the
/// game.
/// </summary>
public class QxUserInfo : UserInfo
{
    /// <summary>When the player last sent a request, in Unix milliseconds; 0 before the first one.</summary>
    long lastRequest;
    /// <summary>When the session started by the player's clock, in Unix milliseconds; 0 before it is set.</summary>
    long startTime;
    /// <summary>Milliseconds by which the player's clock was behind when the session started.</summary>
    long startDelta;

    // Flags for servers.
    bool discardFlag;
    bool initialized;
    bool tuned;

    string id = "";
    /// <summary>The beginning of the id: its first digit and as many characters as that says.</summary>
    string shortId = "";
    /// <summary>The secret code with which the player logs in.</summary>
    string code = "";
    /// <summary>The version of the game data.</summary>
    string gdVersion = "";
    /// <summary>The version of the save.</summary>
    string psVersion = "";
    /// <summary>The hash of the game data.</summary>
    string gamed_hash = "";
    /// <summary>The hash of the save.</summary>
    string state_hash = "";

    AllPlayerState? state;
    AllGameData? data;
    SystemPlayerState? system_data;

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public string getId() => id;

    /// <summary>
    /// Sets the id, and the short id with it. The first digit of an id is the length of the short id that follows it; 0 is invalid.
    /// </summary>
    public void setId(string id)
    {
        var length = int.Parse(id[..1], NumberStyles.None, CultureInfo.InvariantCulture);
        if (length == 0)
            throw new ArgumentException("Unable to detect short id");
        (this.id, shortId) = (id, id[..(length + 1)]);
    }

    /// <summary>The beginning of the id: its first digit and as many characters as that says.</summary>
    public string getShortId() => shortId;

    /// <summary>
    /// Sets when the session started by the player's clock, and calculates how far that clock is behind. A second call throws.
    /// </summary>
    public void setStartTime(long clientTs)
    {
        if (startTime > 0)
            throw new InvalidOperationException("Setting start time more than once on one user. is this an error?");
        (startTime, startDelta) = (clientTs, Now - clientTs);
    }

    /// <summary>When the session started by the player's clock, in Unix milliseconds; 0 before it is set.</summary>
    public long getStartTime() => startTime;
    /// <summary>Milliseconds by which the player's clock was behind when the session started.</summary>
    public long getStartDelta() => startDelta;
    /// <summary>When the player last sent a request, in Unix milliseconds; 0 before the first one.</summary>
    public long getLastRequest() => lastRequest;
    /// <summary>Stores the present as the time of the last request.</summary>
    public void markLastRequest() => lastRequest = Now;
    /// <summary>Stores the present as the time of the last request. The start time stays.</summary>
    public void markSessionStart() => lastRequest = Now;

    /// <summary>Sets a flag for servers, which cannot be taken back. The game does not use it.</summary>
    public void discard() => discardFlag = true;
    /// <summary>A flag for servers. The game does not use it.</summary>
    public bool getDiscardedFlag() => discardFlag;
    /// <summary>Sets a flag for servers, which cannot be taken back. The game does not use it.</summary>
    public void setInitialized() => initialized = true;
    /// <summary>A flag for servers. The game does not use it.</summary>
    public bool isInitialized() => initialized;
    /// <summary>Sets or clears a flag for servers. The game does not use it.</summary>
    public void setTuned(bool flag) => tuned = flag;
    /// <summary>A flag for servers. The game does not use it.</summary>
    public bool isTuned() => tuned;

    /// <summary>The secret code with which the player logs in.</summary>
    public string getAccessCode() => code;
    public void setAccessCode(string code) => this.code = code;
    /// <summary>The version of the game data, as a server has set it. Empty in the game.</summary>
    public string getGdVersion() => gdVersion;
    public void setGdVersion(string version) => gdVersion = version;
    /// <summary>The version of the save, as a server has set it. Empty in the game.</summary>
    public string getPsVersion() => psVersion;
    public void setPsVersion(string version) => psVersion = version;
    /// <summary>The hash of the game data, as a server has set it. Not calculated here, and empty in the game.</summary>
    public string getGdHash() => gamed_hash;
    public void setGdHash(string hash) => gamed_hash = hash;
    /// <summary>The hash of the save, as a server has set it. Not calculated here, and empty in the game.</summary>
    public string getStateHash() => state_hash;
    public void setStateHash(string hash) => state_hash = hash;

    /// <summary>
    /// The player's save itself, not a copy. Null, although the type says otherwise, until <see cref="setState"/> was called.
    /// </summary>
    public AllPlayerState getState() => state!;
    public void setState(AllPlayerState state) => this.state = state;
    /// <summary>The game data. Null, although the type says otherwise, until <see cref="setData"/> was called.</summary>
    public AllGameData getData() => data!;
    public void setData(AllGameData data) => this.data = data;
    /// <summary>Data about the player that only a server has; null in the game.</summary>
    public SystemPlayerState? getSystemData() => system_data;
    public void setSystemData(SystemPlayerState? system_data) => this.system_data = system_data;
}
