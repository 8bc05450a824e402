namespace com.bcv.qx.shared_session.realtime;

/// <summary>Why a call between players is refused.</summary>
public static class RpcErrors
{
    public const int
        NONE = 1000,
        OP_ALREADY_EXECUTED = 1001,
        PRECONDITIONS_NOT_MET = 1002,
        SELF_EXECUTING = 1003,
        SENDING_MORE_REQUESTS_THAN_ALLOWED = 1004,
        // The highest of these codes.
        LAST = 1004;
}
