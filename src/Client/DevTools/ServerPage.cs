using BCV.General.Scripts.Networking;
using Client.Net;
using Client.Widgets;

namespace Client.DevTools;

/// <summary>The servers that the game knows, and a form for another one. A session begins with the chosen one.</summary>
static class ServerPage
{
    const int Width = 408, Half = Width / 2, MostPort = 65_535;

    public static void Build(Node page)
    {
        var (host, port) = (page.Write("host, as \"localhost\"", 0, 0, Half), page.Write("port", Half + Plain.Gap, 0, 80));
        var list = new Node("servers", page);
        page.Press("use it", Half + 92, 0, 100, Add);
        List();

        void Add()
        {
            var isPort = port.Value == "" || int.TryParse(port.Value, out var number) && number is > 0 and <= MostPort;
            if (!isPort || Uri.CheckHostName(host.Value) == UriHostNameType.Unknown) Toast.Show("No server has this address");
            else Choose(new NetworkServer().setHost(host.Value).setPort(port.Value));
        }

        void Choose(NetworkServer server)
        {
            NetworkServers.Choose(server);
            List();
        }

        void List()
        {
            list.DestroyChildren();
            var settings = NetworkServers.GetNetworkSettings();
            list.Press(Plain.Tick(settings.getDebug(), "use the chosen one"), 0, Plain.Line, Half, () =>
            {
                NetworkServers.SetNetworkSettings(settings.setDebug(!settings.getDebug()));
                List();
            });
            if (Files.IsOwn) list.Say("Sessions need --data.", Half + 2 * Plain.Gap, Plain.Line + 3, Half);
            else list.Press("begin anew", Half + Plain.Gap, Plain.Line, Half - Plain.Gap, AppModel.Restart);
            foreach (var (i, server) in NetworkServers.GetList().Index())
            {
                var y = (i + 2) * Plain.Line + Plain.Gap;
                if (i == settings.getIndex() && Name(server) == Name(settings.getLastHost()))
                    list.Say($"{Name(server)} (chosen)", Plain.Gap, y + 3, Width);
                else list.Press(Name(server), 0, y, Width, () => Choose(server));
            }
        }
    }

    static string Name(NetworkServer server) => $"{(server.getSecure() ? "https" : "http")}://{server.getHost()}:{server.getPort()}";
}
