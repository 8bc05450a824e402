using System.Net;
using System.Net.Sockets;
using BCV.General.Scripts.Networking;
using com.bcv.sdk.dto.generated;

namespace Client.Tests.Net;

/// <summary>The choice of the server, and answers over HTTP.</summary>
public class ServerTests : NetworkTest
{
    static NetworkServer DefaultServer => NetworkServers.SERVERS_GLOBAL[0];
    static readonly NetworkServer customServer = new NetworkServer().setHost("zoo.test").setPort("81");

    public static TheoryData<string, Func<NetworkSettings>, Func<NetworkServer>> Choices => new()
    {
        { "nothing chosen", () => new(), () => DefaultServer },
        { "the second server", () => CreateSettings(1, DefaultServer), () => DefaultServer },
        { "a custom server", () => CreateSettings(3, customServer), () => customServer },
        { "another server at this index", () => CreateSettings(2, DefaultServer), () => DefaultServer },
        { "index after the list", () => CreateSettings(4, customServer), () => DefaultServer },
        { "negative index", () => CreateSettings(-1, customServer), () => DefaultServer },
        { "switched off", () => CreateSettings(3, customServer).setDebug(false), () => DefaultServer },
    };

    static NetworkSettings CreateSettings(int index, NetworkServer server) =>
        new NetworkSettings().setDebug(true).setIndex(index).setLastHost(server).setAdditiveHosts([customServer]);

    [Theory, MemberData(nameof(Choices))]
    public void The_chosen_server_is_used_while_it_is_still_listed(string choice, Func<NetworkSettings> settings,
        Func<NetworkServer> expected)
    {
        NetworkServers.SetNetworkSettings(settings());
        Assert.True(expected().getHost() == NetworkServers.GetServer(false).getHost(), choice);
        Assert.Equal("localhost", new NetworkServer().setHost("localhost").getHost());
    }

    [Theory]
    [InlineData("127.0.0.1", "localhost")]
    [InlineData("", "localhost")]
    [InlineData("evil.test/?", "localhost")]
    [InlineData("10.0.0.7", "10.0.0.7")]
    public void The_login_answer_names_the_session_server(string answeredHost, string expectedHost)
    {
        NetworkData.SetSessionServer(new AuthGetSessionServerResponseDto().setServerIp(answeredHost).setServerPort(80)
            .setServerTcpPort(5000));
        Assert.Equal((expectedHost, 5000, $"http://{expectedHost}:5000"),
            (NetworkData.SESSION_SERVER_IP, NetworkData.SESSION_SERVER_PORT, NetworkData.SESSION_SERVER));
    }

    [Fact]
    public void Logins_use_http_and_the_log_contains_no_secret()
    {
        var login = new AuthGetSessionServerRequestDto().setId("4ÄBC&+").setAccessCode("top secret").setPlatformVersion(1);
        foreach (var network in (ANetwork[])[new FormHttpNetwork(), new WebRequestNetwork()])
        {
            var pending = SendRequest(network, login);
            Assert.Equal("AuthGetSessionServerResponseDto", WaitForAnswer(pending));
            var answer = (AuthGetSessionServerResponseDto)pending.Result!;
            Assert.Equal(Server.TcpPort, answer.getServerTcpPort());
            Assert.DoesNotContain(Log, line => line.Contains(answer.getAccessToken()) || line.Contains("top secret"));
        }
    }

    /// <summary>The request's own timeout is longer than a minute.</summary>
    [Fact]
    public void Disconnecting_does_not_wait_for_a_silent_server()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        NetworkData.SetSessionServer(new AuthGetSessionServerResponseDto().setServerTcpPort(((IPEndPoint)silent.LocalEndpoint).Port));
        var network = new FormHttpNetwork();
        var pending = SendRequest(network, new SessionStopRequestDto());
        network.DisconnectGracefully();
        Assert.EndsWith("canceled.", WaitForAnswer(pending));
    }

    const string ErrorAnswer = """{"state": false, "data": {"code": 11, "message": "x"}}""";

    [Theory]
    [InlineData(200, ErrorAnswer, "11 x", "11 x")]
    [InlineData(500, ErrorAnswer, "11 x", "500 Internal Server Error")]
    [InlineData(302, ErrorAnswer, "11 x", "302 Found")]
    [InlineData(200, """{"state": true}""", "0 Unknown error", "0 Unknown error")]
    [InlineData(200, """{"state": true, "data": null}""", "0 Unknown error", "0 Unknown error")]
    [InlineData(200, """{"state": true, "data": {"_t": "com.bcv.sdk.dto.generated.SuccessDto"}}""", "0 Line 1", "0 Line 1")]
    [InlineData(200, "<html>", "0 '<'", "0 '<'")]
    [InlineData(200, "", "0 The input", "0 The input")]
    public void An_invalid_http_answer_is_an_error(int status, string text, string expectedFormError, string expectedWebError)
    {
        Server.HttpAnswer = (status, text);
        Assert.StartsWith(expectedFormError, WaitForAnswer(SendRequest(new FormHttpNetwork(), new AuthSignupRequestDto())));
        Assert.StartsWith(expectedWebError, WaitForAnswer(SendRequest(new WebRequestNetwork(), new AuthSignupRequestDto())));
    }

    [Fact]
    public void Success_needs_no_data()
    {
        var pending = new PendingRequest(NetworkRequest.ForRecord(new SessionStopRequestDto()), new SessionStopRequestDto());
        pending.Complete("""{"state": true}"""u8.ToArray(), false);
        Assert.IsType<SuccessDto>(pending.Result);
    }
}
