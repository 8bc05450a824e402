namespace com.bcv.sdk.core
{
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
        void discard();
        void markLastRequest();
        long getLastRequest();
        long getStartTime();
        void setStartTime(long clientTs);
        long getStartDelta();
        bool isInitialized();
        bool isTuned();
        void setTuned(bool flag);
        string getAccessCode();
        void markSessionStart();
        void setInitialized();
        void setAccessCode(string code);
        void setId(string id);
        bool getDiscardedFlag();
        string getGdVersion();
        string getPsVersion();
        string getStateHash();
        string getGdHash();
        void setStateHash(string state_hash);
        void setGdHash(string state_hash);
        void setPsVersion(string version);
        void setGdVersion(string version);
    }
}
