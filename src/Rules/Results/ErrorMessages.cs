namespace com.bcv.sdk;

/// <summary>The error messages in the game server's answers.</summary>
public static class ErrorMessages
{
    public const string
        INTERNAL_ERROR = "Internal error ocurred. Check your request params or try once more time later",
        WRONG_USER_CODE = "Auth credentials are invalid, can't proceed request",
        CANT_SIGNUP = "Can't signup",
        WRONG_PARAMS = "Wrong params provided",
        ALREADY_STARTED_SESSION = "Already started session",
        NO_SUCH_USER = "No such user",
        USER_WITH_SUCH_CREDS_NOT_EXISTS = "user with such id and/or access_code not exists",
        USER_DATA_IS_OUTDATED = "User data has unsupported format. Please contact support to resolve this problem",
        CANT_GET_USER_PLAYERSTATE = "Cant get user playerstate",
        MALFORMED_MESSAGE = "Can't proceed message cause he's malformed",
        WRONG_RECEPIENT = "Unable to send message to recepient. Try one more time later",
        RESPONSE_TIMEOUT = "We couldn't get a response for your request in a time",
        MESSAGE_DROPPED_AS_NOT_IMPORTANT =
            "Message weren't send as message bus client is down/in process of reconnecting to server and this "
                + "message was marked as not important",
        SESSION_ALREADY_INITIALIZED = "You're already initalized session",
        SESSION_NOT_STARTED = "Can't execute this method before session is started",
        NO_SESSION_SERVER_FOUND = "No session server found for you",
        WRONG_CLIENT_VERSION_PROVIDED = "No client_version provided or its value is not correct",
        YOU_DONT_HAVE_PERMISSIONS = "Yout don't have permissions to access this resource",
        DB_PLAYER_STATE_NOT_INIT = "Default player state was not found in storage",
        DB_GAMEDATA_NOT_INIT = "Game's GameData was not found in storage",
        ENDPOINT_NOT_FOUND = "Endpoint not found",
        FIRST_START_NOT_EXECUTED = "You should run Session/FirstStart before";
}
