using Client.Widgets;
using com.bcv.qx.shared_session.realtime;
using static com.bcv.sdk.GlobalErrorCodes;

namespace Client.Net;

/// <summary>Explains errors from the server to the player.</summary>
static class ServerErrors
{
    /// <summary>
    /// Tells the player about an error, if that is useful: with a short message, or with the screen about maintenance of the server. Some
    /// errors are ignored. Does not end the session.
    /// </summary>
    /// <param name="code">The <see cref="ConnectionError.Code"/> of the error.</param>
    /// <param name="requestTime">
    /// When the request was made, in seconds of the game's clock. If that was only a moment ago, the message waits, so that the player can
    /// read the one before.
    /// </param>
    /// <returns>False if the session cannot go on after this error. Nothing was shown then, and the caller must end it.</returns>
    public static bool Handle(long code, double requestTime)
    {
        switch (code)
        {
            case NO_REQUEST_FOUND or (> RpcErrors.NONE and <= RpcErrors.LAST):
                return true;
            case USER_HAVE_ANOTHER_GAME_VERSION or VERSION_TOO_OLD:
                TechnicalWorks.Open(isGameClosed: code == VERSION_TOO_OLD);
                return true;
        }
        var term = code switch
        {
            ALREADY_SENT_REQUEST => "Social/Request Alredy Sent",
            RPC_BLOCK_BY_OTHER_SIDE => "Social/User Perform Action To You",
            RPC_MAX_INBOUND_REQUESTS => "Social/User Reached Max Inbound Requests",
            RPC_MAX_OUTBOUND_REQUESTS => "Social/Max Friend Request Sent",
            RPC_MAX_FRIENDS_REACHED => "Social/Max Friends Reached",
            _ => null,
        };
        if (term != null) Toast.ShowAfter(requestTime, term);
        return term != null;
    }
}
