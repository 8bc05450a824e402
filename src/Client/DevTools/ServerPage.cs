using System.Collections;
using System.Text;
using BCV.General.Scripts.Networking;
using Client.Net;
using Client.Widgets;

namespace Client.DevTools;

/// <summary>Lists the known servers, and has a form for another one. The next session uses the chosen one.</summary>
static class ServerPage
{
    const int Width = 408;
    const int HalfWidth = Width / 2;
    const int MaxPort = 65_535;

    /// <summary>The network modules that the next session uses. A tap on one changes to the next.</summary>
    static (string Purpose, NetworkChoose Choice)[] Choices =>
    [
        ("sign-in", ServerSession.AuthNetwork), ("gameplay", ServerSession.SessionNetwork), ("session", ServerSession.SystemNetwork),
        ("connection", TCPNetworkController.ModuleChoice),
    ];

    public static void Build(Node page)
    {
        var host = page.DebugField("host, as \"localhost\"", 0, 0, HalfWidth);
        var port = page.DebugField("port", HalfWidth + DebugWidgets.Gap, 0, 80);
        var list = new Node("servers", page);
        page.DebugButton("use it", HalfWidth + 92, 0, 100, UseTypedServer);
        ShowList();

        // Chooses the server in the form, or shows a toast if its address is not valid. An empty port stands for the usual one.
        void UseTypedServer()
        {
            var isPort = port.Value == "" || int.TryParse(port.Value, out var number) && number is > 0 and <= MaxPort;
            if (!isPort || Uri.CheckHostName(host.Value) == UriHostNameType.Unknown) Toast.Show("No server has this address");
            else Choose(new NetworkServer().setHost(host.Value).setPort(port.Value));
        }

        // Stores the server as the one that the next session uses. The running session keeps its own.
        void Choose(NetworkServer server)
        {
            NetworkServers.Choose(server);
            ShowList();
        }

        // Creates everything below the form again: the known servers and the network modules.
        void ShowList()
        {
            list.DestroyChildren();
            var settings = NetworkServers.GetNetworkSettings();
            var toggleText = DebugWidgets.ToggleText(settings.getDebug(), "use the chosen one");
            list.DebugButton(toggleText, 0, DebugWidgets.LineHeight, HalfWidth, () =>
            {
                NetworkServers.SetNetworkSettings(settings.setDebug(!settings.getDebug()));
                ShowList();
            });
            if (Files.IsDefaultFolder)
                list.DebugText("Sessions need --data.", HalfWidth + 2 * DebugWidgets.Gap, DebugWidgets.LineHeight + 3, HalfWidth);
            else
                list.DebugButton("begin anew", HalfWidth + DebugWidgets.Gap, DebugWidgets.LineHeight, HalfWidth - DebugWidgets.Gap,
                    AppModel.Restart);
            var y = 2 * DebugWidgets.LineHeight + DebugWidgets.Gap;
            foreach (var (i, server) in NetworkServers.GetList().Index())
            {
                if (i == settings.getIndex() && FormatAddress(server) == FormatAddress(settings.getLastHost()))
                    list.DebugText($"{FormatAddress(server)} (chosen)", DebugWidgets.Gap, y + 3, Width);
                else list.DebugButton(FormatAddress(server), 0, y, Width, () => Choose(server));
                y += DebugWidgets.LineHeight;
            }
            y += DebugWidgets.Gap;
            foreach (var (purpose, choice) in Choices)
            {
                list.DebugButton($"{purpose}: {choice.Name}", 0, y, Width, () =>
                {
                    choice.SelectNext();
                    ShowList();
                });
                y += DebugWidgets.LineHeight;
            }
            list.DebugButton("try the connection", 0, y, HalfWidth, () => RoutineUtils.Play(TestConnection()));
        }
    }

    /// <summary>
    /// Starts a server on this machine, lets it send a message to the game with the chosen network module, and shows the result in a toast.
    /// </summary>
    static IEnumerator TestConnection()
    {
        const float TimeoutSeconds = 5;
        var (server, result) = (new Node("listener").Add<TCPNetworkServer>(), "Nobody answers");
        using var connection = TCPNetworkController.CreateModule(server, message => result = Encoding.UTF8.GetString(message.data),
            error => result = error.Message);
        var (noAnswer, timeoutTime) = (result, Clock.RealTime + TimeoutSeconds);
        connection.Connect("localhost", server.Port);
        yield return Wait.Until(() => connection.HasConnected && server.Connected || result != noAnswer || Clock.RealTime > timeoutTime);
        server.Send();
        yield return Wait.Until(() => result != noAnswer || Clock.RealTime > timeoutTime);
        Toast.Show(result);
        server.Node.Destroy();
    }

    /// <summary>The address as http://host:port. Without a port, the end is left out.</summary>
    static string FormatAddress(NetworkServer server) => $"{(server.getSecure() ? "https" : "http")}://{server.getHost()}"
        + (string.IsNullOrEmpty(server.getPort()) ? "" : $":{server.getPort()}");
}
