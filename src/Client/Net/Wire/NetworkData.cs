using BCV.General.Scripts.Networking;
using com.bcv.sdk.dto.generated;

namespace Client.Net;

/// <summary>The addresses of the two servers: the authentication server, and the session server that it names at login.</summary>
public static class NetworkData
{
    /// <summary>The host of the authentication server, without protocol and port.</summary>
    static string authHost = "";

    static NetworkData() => SetAuthServer(NetworkServers.SERVERS_GLOBAL[0]);

    /// <summary>The base URL of the authentication server, with protocol and port, without a slash at the end.</summary>
    public static string AUTH_SERVER { get; private set; } = "";

    /// <summary>
    /// The base URL of the session server. Null without a session: before the login, and again after the session has ended.
    /// </summary>
    public static string? SESSION_SERVER { get; private set; }

    /// <summary>The host of the session server: an address or a name. Null before the login and after the session.</summary>
    public static string? SESSION_SERVER_IP { get; private set; }

    /// <summary>The port of the session server, for both TCP and HTTP. 0 before the login and after the session.</summary>
    public static int SESSION_SERVER_PORT { get; private set; }

    /// <summary>Sets the authentication server for the next login. Does not connect.</summary>
    public static void SetAuthServer(NetworkServer server)
    {
        authHost = server.getHost();
        AUTH_SERVER = $"{(server.getSecure() ? "https" : "http")}://{authHost}:{server.getPort()}";
    }

    /// <summary>Takes the address of the session server from the answer to a login. Does not connect.</summary>
    public static void SetSessionServer(AuthGetSessionServerResponseDto answer)
    {
        SESSION_SERVER_IP = GetIp(answer.getServerIp());
        SESSION_SERVER_PORT = answer.getServerTcpPort();
        SESSION_SERVER = $"http://{SESSION_SERVER_IP}:{SESSION_SERVER_PORT}";
    }

    /// <summary>Forgets the session server. The authentication server stays. Closes no connection.</summary>
    public static void Clear()
    {
        SESSION_SERVER = null;
        SESSION_SERVER_IP = null;
        SESSION_SERVER_PORT = 0;
    }

    /// <summary>
    /// The full URL of a request: on the authentication server for requests that sign up or log in, else on the session server.
    /// </summary>
    internal static string GetUrl(NetworkRequest request) =>
        (request.Route.StartsWith("/Auth/", StringComparison.Ordinal) ? AUTH_SERVER : SESSION_SERVER) + request.Route;

    /// <summary>
    /// Returns the host of the session server. If the login's answer names no valid host, or only "127.0.0.1", it is the host of the
    /// authentication server.
    /// </summary>
    /// <param name="host">The host that the answer names.</param>
    static string GetIp(string? host) =>
        host is null or "127.0.0.1" || Uri.CheckHostName(host) == UriHostNameType.Unknown ? authHost : host;
}
