namespace com.bcv.qx.shared_session;

/// <summary>The versions of the shared rules and records. The game sends them to the server when it logs in.</summary>
public static class GameVersion
{
    public const int VER_CONTROLLER = 25, VER_HANDLER = 35, VER_GDPS = 18, VER_SD = 8;

    public static string getVersionString() => $"{VER_CONTROLLER}.{VER_HANDLER}.{VER_GDPS}";
}
