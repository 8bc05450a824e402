namespace Client.Tests.DevTools;

/// <summary>Developers choose a server by its address.</summary>
public class ServerTests : ClientTest
{
    [Theory]
    [InlineData("192.168.0.7", "8080", "192.168.0.7:8080")]
    [InlineData("localhost", "", "localhost:")]
    [InlineData("a b", "80", "auth.tallowmere.example:")]
    [InlineData("localhost", "70000", "auth.tallowmere.example:")]
    public void The_typed_server_is_taken_from_then_on(string host, string port, string taken)
    {
        DebugScreen.Open("servers");
        Wait(1);
        foreach (var (i, text) in ((string[])[host, port]).Index())
        {
            Player.Click(Ui.Root.AllDown<TextField>()[i].Node);
            Player.Type(text);
        }
        Player.Click(Ui.Root.AllDown<Label>().Find(label => label.Text == "use it")!.Node.Parent!);
        Restart();
        var server = NetworkServers.GetServer(false);
        Assert.Equal(taken, $"{server.getHost()}:{server.getPort()}");
    }
}
