namespace com.bcv.sdk.core
{
    /// <summary>Something that has an id.</summary>
    public interface Identifiable<out T>
    {
        T getId();
    }
}

namespace com.bcv.sdk.core.session
{
    /// <summary>A player as calls and a server's sessions see one.</summary>
    public interface UserInfo : Identifiable<string>
    {
        /// <summary>Sets a flag for servers, which cannot be taken back. The game does not use it.</summary>
        void discard();
        /// <summary>Stores the present as the time of the last request.</summary>
        void markLastRequest();
        /// <summary>When the player last sent a request, in Unix milliseconds.</summary>
        long getLastRequest();
        /// <summary>When the session started by the player's clock, in Unix milliseconds.</summary>
        long getStartTime();
        /// <summary>Sets when the session started by the player's clock. A second call throws.</summary>
        void setStartTime(long clientTs);
        /// <summary>Milliseconds by which the player's clock was behind when the session started.</summary>
        long getStartDelta();
        /// <summary>A flag for servers. The game does not use it.</summary>
        bool isInitialized();
        /// <summary>A flag for servers. The game does not use it.</summary>
        bool isTuned();
        /// <summary>Sets or clears a flag for servers. The game does not use it.</summary>
        void setTuned(bool flag);
        /// <summary>The secret code with which the player logs in.</summary>
        string getAccessCode();
        /// <summary>Stores the present as the time of the last request. The start time stays.</summary>
        void markSessionStart();
        /// <summary>Sets a flag for servers, which cannot be taken back. The game does not use it.</summary>
        void setInitialized();
        /// <summary>Sets the secret code with which the player logs in.</summary>
        void setAccessCode(string code);
        /// <summary>Sets the id. Its first digit is the length of the short id that follows it; 0 is invalid.</summary>
        void setId(string id);
        /// <summary>A flag for servers. The game does not use it.</summary>
        bool getDiscardedFlag();
        /// <summary>The version of the game data, as it was set.</summary>
        string getGdVersion();
        /// <summary>The version of the save, as it was set.</summary>
        string getPsVersion();
        /// <summary>The hash of the save, as it was set. It is not calculated.</summary>
        string getStateHash();
        /// <summary>The hash of the game data, as it was set. It is not calculated.</summary>
        string getGdHash();
        void setStateHash(string state_hash);
        void setGdHash(string gd_hash);
        void setPsVersion(string version);
        void setGdVersion(string version);
    }
}
