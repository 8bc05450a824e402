using BCV.General.Scripts.Networking;
using com.bcv.sdk.dto.generated;

namespace Client.Net;

/// <summary>The addresses of the two servers: the authentication server, and the session server that it names at login.</summary>
public static class NetworkData
{
    static string authHost = "";

    static NetworkData() => SetAuthServer(NetworkServers.SERVERS_GLOBAL[0]);

    public static string AUTH_SERVER { get; private set; } = "";

    /// <summary>Null until the player has logged in.</summary>
    public static string? SESSION_SERVER { get; private set; }

    public static string? SESSION_SERVER_IP { get; private set; }
    public static int SESSION_SERVER_PORT { get; private set; }

    public static void SetAuthServer(NetworkServer server)
    {
        authHost = server.getHost();
        AUTH_SERVER = $"{(server.getSecure() ? "https" : "http")}://{authHost}:{server.getPort()}";
    }

    /// <summary>Takes the address of the session server from the answer to a login.</summary>
    public static void SetSessionServer(AuthGetSessionServerResponseDto answer)
    {
        SESSION_SERVER_IP = GetIp(answer.getServerIp());
        SESSION_SERVER_PORT = answer.getServerTcpPort();
        SESSION_SERVER = $"http://{SESSION_SERVER_IP}:{SESSION_SERVER_PORT}";
    }

    /// <summary>Forgets the session server.</summary>
    public static void Clear()
    {
        SESSION_SERVER = null;
        SESSION_SERVER_IP = null;
        SESSION_SERVER_PORT = 0;
    }

    internal static string GetUrl(NetworkRequest request) =>
        (request.Route.StartsWith("/Auth/", StringComparison.Ordinal) ? AUTH_SERVER : SESSION_SERVER) + request.Route;

    /// <summary>
    /// If the answer names no valid host, or only "127.0.0.1", the session server runs on the same host as the authentication server.
    /// </summary>
    static string GetIp(string? host) =>
        host is null or "127.0.0.1" || Uri.CheckHostName(host) == UriHostNameType.Unknown ? authHost : host;
}
