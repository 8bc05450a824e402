using System.Diagnostics;
using BCV.General.Scripts.Networking;
using Fixtures;
using Records;

namespace Client.Tests.Net;

/// <summary>The whole game with a server at the other end. The clock is the test's; only the server takes real time.</summary>
public class SessionTests : ClientTest
{
    readonly LoopbackServer server = new() { Ahead = 0 };

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    /// <summary>Begins anew with a developer's setting.</summary>
    void Join(bool answers = true)
    {
        var own = new NetworkServer().setHost("localhost").setPort($"{server.HttpPort}");
        Pace = 0.002f;
        Restart(() =>
        {
            File.WriteAllText(Path.Combine(Folder, "serverSettings.json"), JsonUtils.SerializeJson(
                new NetworkSettings().setDebug(true).setIndex(3).setLastHost(own).setAdditiveHosts([own])));
        });
        if (answers) Until(() => AppNetwork.I.isSession && server.Heard.Any(one => one.Record == "RpcRequestUpcomingRequestDto"));
        Until(() => AppMain.Instance is { preloaderComplete: true });
        // What the game asks for by itself has its answers before the test begins.
        var settled = Stopwatch.StartNew();
        Until(() => settled.ElapsedMilliseconds > 100);
    }

    /// <summary>The game's clock stands almost still while the server works.</summary>
    void Until(Func<bool> happened)
    {
        for (var patience = Stopwatch.StartNew(); !happened(); Thread.Sleep(1))
        {
            Assert.True(patience.Elapsed.TotalSeconds < 20, "It never happened.");
            Host.Step(Pace);
        }
    }

    /// <summary>What the player did.</summary>
    string[] Commands => [.. server.Taken.Where(one => one.Command > 250
        && one.Record is not ("PublicProfileGetProfilesRequestDto" or "SocialFriendsSuggestionsRequestDto"))
        .Select(one => one.Record)];

    int Count(string record) => server.Heard.Count(one => one.Record == record);

    [Fact]
    public void Who_logs_in_plays_the_zoo_that_the_server_knows()
    {
        var zoo = JsonUtils.DeserializeJson<AllPlayerState>(JsonUtils.SerializeJson(AppModel.Saved));
        zoo.getPublicState().getPlayerProfile().setZooName("From afar");
        server.PlayerState = (JsonUtils.SerializeJson(zoo), "another");
        server.Ahead = 90_000;
        Join();
        Assert.Equal("From afar", AppModel.Saved.getPublicState().getPlayerProfile().getZooName());
        Assert.Equal(
            ["SessionStartRequestDto", "SessionGameDataRequestDto", "SessionPlayerStateRequestDto", "RpcRequestUpcomingRequestDto"],
            server.Heard.Take(4).Select(one => one.Record));
        Assert.InRange(SessionTools.getUnixtimestamp() - DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), 60_000, 120_000);

        var before = Count("SessionKeepAliveRequestDto");
        Wait(4.5);
        Assert.Equal(before, Count("SessionKeepAliveRequestDto"));
        Wait(1);
        Until(() => Count("SessionKeepAliveRequestDto") == before + 1);
    }

    [Fact]
    public void A_swallowed_answer_costs_a_reconnection_and_no_command()
    {
        Join();
        server.Play = asked => asked.Connection == 1 && asked.Record == "SetZooNameRequestDto" ? Fate.Swallowed : Fate.Sent;
        for (var i = 0; i < 3; i++) AppNetwork.Session().SetZooName($"Zoo {i}");
        Until(() => Count("SetZooNameRequestDto") == 1);
        Wait(16);
        Until(() => Commands.Length == 3);
        Assert.Equal(1, Count("SessionReconnectRequestDto"));
        Assert.Equal(["Zoo 0", "Zoo 1", "Zoo 2"],
            server.Taken.Where(one => one.Record == "SetZooNameRequestDto").Select(one => (string)one.Data["name"]!));
        Assert.True(AppNetwork.I.isSession);
    }

    [Fact]
    public void A_server_that_has_forgotten_the_session_begins_another()
    {
        Join();
        server.Forgetful = true;
        server.Drop();
        Until(() => Count("SessionReconnectRequestDto") == 1 || !AppNetwork.I.isSession || Step());
        Until(() => Count("SessionStartRequestDto") == 2 || Step());
        AppNetwork.Session().RateGame();
        Until(() => Commands.Length == 1);
        Assert.True(AppNetwork.I.isSession);
    }

    bool Step()
    {
        Host.Step(0.05f);
        return false;
    }

    [Fact]
    public void A_server_that_falls_silent_ends_the_session_after_a_minute_without_pauses()
    {
        Join();
        server.Play = _ => Fate.Swallowed;
        AppNetwork.Session().RateGame();
        Wait(30, 0.1f);
        Host.Pause(true);
        Watch.Jump(TimeSpan.FromSeconds(100));
        Host.Pause(false);
        Wait(28, 0.1f);
        Assert.True(AppNetwork.I.isSession);
        Wait(4, 0.1f);
        Assert.False(AppNetwork.I.isSession);
        Assert.Contains(Ui.Root.AllDown<Label>(), label => label.Text == Texts.Get("Misc/lost connection"));
        Assert.NotNull(AppModel.Saved);
    }

    const string Friend = "4ABCD_friend";

    [Theory]
    [InlineData(13, "", true)]
    [InlineData(1002, "", true)]
    [InlineData(21, "Social/Max Friend Request Sent", true)]
    [InlineData(22, "Misc/Technical info", true)]
    [InlineData(23, "UI/Technical_Works/Title", true)]
    [InlineData(206, "Misc/connect from other device", false)]
    [InlineData(4, "Misc/lost connection", false)]
    public void What_a_server_refuses_is_told_and_the_zoo_stays(int code, string told, bool goesOn)
    {
        Join();
        var heard = false;
        EngineLog.Line += (text, _, _) => heard |= text == $"Crash code = {code}, msg = No.";
        server.Push(new { code, message = "No." }, command: 15, state: false);
        Until(() => heard);
        Assert.Equal(goesOn, AppNetwork.I.isSession);
        Wait(1.6);
        if (told != "") Assert.Contains(Ui.Root.AllDown<Label>(), label => label.Text == Texts.Get(told));
        Assert.True(AppMain.Instance is { preloaderComplete: true });
    }

    [Fact]
    public void Who_knows_a_code_finds_a_friend()
    {
        server.Profiles[Friend] = new { id = Friend, nick = "Anna", level = 9, accessible = true, avatar = "Lion" };
        Join();
        var own = AppModel.Saved.getPrivateState();
        FriendRequests.Find("4abcd");
        Until(() => own.getFriendsRequestsOut().Exists(one => one.getId() == Friend));
        Until(() => AppNetwork.I.GetFriendPublicProfileCachedOrTemp(Friend).getNick() == "Anna");
        FriendRequests.Remove(new(Friend, FriendModel.Type.RequestOutbound, 9, 0, false, "Anna", "Lion"));
        Assert.True(FriendRequests.IsInProgress(Friend));
        Until(() => own.getFriendsRequestsOut().Count == 0);
        Assert.False(FriendRequests.IsInProgress(Friend));
    }
}
