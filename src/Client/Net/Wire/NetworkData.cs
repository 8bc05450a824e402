using BCV.General.Scripts.Networking;
using com.bcv.sdk.dto.generated;

namespace Client.Net;

/// <summary>Where requests go: one server knows who plays, and names the other, which knows his zoo.</summary>
public static class NetworkData
{
    static string authHost = "";

    static NetworkData() => SetAuthServer(NetworkServers.SERVERS_GLOBAL[0]);

    public static string AUTH_SERVER { get; private set; } = "";

    /// <summary>Null until a login has named it.</summary>
    public static string? SESSION_SERVER { get; private set; }

    public static string? SESSION_SERVER_IP { get; private set; }
    public static int SESSION_SERVER_PORT { get; private set; }

    public static void SetAuthServer(NetworkServer server)
    {
        authHost = server.getHost();
        AUTH_SERVER = $"{(server.getSecure() ? "https" : "http")}://{authHost}:{server.getPort()}";
    }

    public static void SetSessionServer(AuthGetSessionServerResponseDto answer)
    {
        SESSION_SERVER_IP = GetIp(answer.getServerIp());
        SESSION_SERVER_PORT = answer.getServerTcpPort();
        SESSION_SERVER = $"http://{SESSION_SERVER_IP}:{SESSION_SERVER_PORT}";
    }

    public static void Clear() => (SESSION_SERVER, SESSION_SERVER_IP, SESSION_SERVER_PORT) = (null, null, 0);

    internal static string GetUrl(NetworkRequest request) =>
        (request.Route.StartsWith("/Auth/", StringComparison.Ordinal) ? AUTH_SERVER : SESSION_SERVER) + request.Route;

    /// <summary>A server that names no other place is itself meant.</summary>
    static string GetIp(string? host) =>
        host is null or "127.0.0.1" || Uri.CheckHostName(host) == UriHostNameType.Unknown ? authHost : host;
}
