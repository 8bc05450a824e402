namespace com.bcv.qx.shared_session;

/// <summary>The versions of the shared rules and records. The game sends them to the server when it logs in.</summary>
public static class GameVersion
{
    /// <summary>The version of the server's commands.</summary>
    public const int VER_CONTROLLER = 25;

    /// <summary>The version of the rules.</summary>
    public const int VER_HANDLER = 35;

    /// <summary>The version of the records of game data and save.</summary>
    public const int VER_GDPS = 18;

    /// <summary>The version of the server's tuning records. The game does not send it.</summary>
    public const int VER_SD = 8;

    /// <summary>The versions that the game sends to the server: commands, rules and records, with dots between them.</summary>
    public static string getVersionString() => $"{VER_CONTROLLER}.{VER_HANDLER}.{VER_GDPS}";
}
