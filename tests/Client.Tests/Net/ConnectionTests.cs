using System.Text;
using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;
using Fixtures;
using Records;

namespace Client.Tests.Net;

public sealed class AdvancedConnectionTests() : ConnectionTests(1, waitsForAnswers: true, intervalSeconds: 10);

public sealed class RoutineConnectionTests() : ConnectionTests(2, waitsForAnswers: false, intervalSeconds: 1);

public sealed class ThreadConnectionTests() : ConnectionTests(3, waitsForAnswers: false, intervalSeconds: 10)
{
    /// <summary>The two writing threads share one connection.</summary>
    [Fact]
    public void Session_messages_never_overtake_system_messages()
    {
        using var module = new ThreadTcpNetworkModule(_ => { }, _ => { });
        module.Connect("localhost", Server.TcpPort);
        Until(() => module.HasConnected);
        var text = Encoding.UTF8.GetBytes("""{"_t":"Nothing","data":{}}""");
        for (var i = 1; i <= 300; i++)
        {
            module.Write(TcpMessage.CreateRequest(-1, 6, text).ToByte());
            module.Write(TcpMessage.CreateRequest(i, 6, text).ToByte());
            Until(() => Server.ReceivedMessages.Count == 2 * i);
            Assert.Equal([-1, i], Server.ReceivedMessages.TakeLast(2).Select(message => message.Id));
        }
    }
}

/// <summary>The behavior of a TCP connection, tested with each module.</summary>
public abstract class ConnectionTests : NetworkTest
{
    readonly TcpNetwork session = new();
    readonly TcpSystemNetwork system = new();
    readonly bool waitsForAnswers;
    readonly int intervalSeconds;
    int reconnectionCount;

    /// <param name="module">The number of the module in the settings.</param>
    /// <param name="waitsForAnswers">True if the module sends a request only after the one before is answered.</param>
    /// <param name="intervalSeconds">The least time from one attempt to connect to the next.</param>
    protected ConnectionTests(int module, bool waitsForAnswers, int intervalSeconds)
    {
        (this.waitsForAnswers, this.intervalSeconds) = (waitsForAnswers, intervalSeconds);
        SavedValues.Set("TCP_MODULE", module);
        // After each reconnection a real session sends a system request first.
        EventRegistrator.I.AddHandler(new ReconnectionHandler(() =>
        {
            reconnectionCount++;
            SendRequest(system, new SessionKeepAliveRequestDto());
        }));
        // On a busy machine the first attempt may time out.
        while (!TCPNetworkController.I.Connected)
        {
            Log.Clear();
            session.Connect();
            Until(() => TCPNetworkController.I.Connected || Log.Exists(line => line.Contains("timeout")));
        }
    }

    sealed class ReconnectionHandler(Action onReconnection) : IHandler<SendReconnectionEventMessage>
    {
        public void Handle(SendReconnectionEventMessage message) => onReconnection();
    }

    [Theory]
    [InlineData(AnswerDelivery.Sent, 0)]
    [InlineData(AnswerDelivery.MarkedLast, 0)]
    [InlineData(AnswerDelivery.InSingleBytes, 0)]
    [InlineData(AnswerDelivery.BetweenOtherMessages, 0)]
    [InlineData(AnswerDelivery.NeverSent, 1)]
    [InlineData(AnswerDelivery.WithUnknownId, 1)]
    [InlineData(AnswerDelivery.CutInHeader, 1)]
    [InlineData(AnswerDelivery.CutInText, 1)]
    [InlineData(AnswerDelivery.WithoutLength, 1)]
    [InlineData(AnswerDelivery.TooLong, 1)]
    public void Each_command_is_executed_once_and_in_order_whatever_happens_to_an_answer(AnswerDelivery delivery, int expectedReconnections)
    {
        var isDisturbed = false;
        Server.ChooseDelivery = request => request.Id == 2 && !isDisturbed && (isDisturbed = true) ? delivery : AnswerDelivery.Sent;
        var pending = Enumerable.Range(1, 4).Select(i => SendRequest(session, new SetZooNameRequestDto().setName($"Zoo «{i}»"))).ToList();
        Until(() => pending[0].IsDone && isDisturbed);
        // A module that sends several requests notices by itself that an answer is missing. The others wait for a reconnection.
        if (waitsForAnswers && delivery is AnswerDelivery.NeverSent or AnswerDelivery.WithUnknownId) session.Reconnect();
        Assert.All(pending, request => Assert.Equal("SuccessDto", WaitForAnswer(request)));

        Assert.Equal(expectedReconnections, reconnectionCount);
        Assert.Equal([1, 2, 3, 4], Server.Commands.Select(message => message.Id));
        Assert.Equal(Enumerable.Range(1, 4).Select(i => $"Zoo «{i}»"), Server.Commands.Select(message => (string)message.Data["name"]!));
        // The answer to the first request may have been lost with the connection. It is then sent again, and not compared here.
        Assert.Equal(expectedReconnections == 0 ? [] : [-1, 2, 3, 4],
            Server.ReceivedMessages.Where(message => message.Connection > 1 && message.Id != 1).Select(message => message.Id));
        Assert.Single(Server.ReceivedMessages.Where(message => message.Id == 2).Select(message => message.Whole).Distinct());
        Assert.Equal(delivery == AnswerDelivery.BetweenOtherMessages ? 2 : 0, TCPNetworkController.I.inboundMessages.Count);
    }

    [Theory]
    [InlineData(AnswerDelivery.Refused, "11 No.")]
    [InlineData(AnswerDelivery.InvalidJson, "0 ")]
    public void An_error_answer_gives_its_reason_and_the_next_request_succeeds(AnswerDelivery delivery, string expectedStart)
    {
        Server.ChooseDelivery = request => request.Id == 1 ? delivery : AnswerDelivery.Sent;
        var (first, second) = (SendRequest(session, new RateGameRequestDto()), SendRequest(session, new RateGameRequestDto()));
        Assert.StartsWith(expectedStart, WaitForAnswer(first));
        Assert.Equal("SuccessDto", WaitForAnswer(second));
    }

    [Fact]
    public void Requests_wait_for_answers_if_the_module_does_and_system_requests_go_first()
    {
        Server.ChooseDelivery = _ => AnswerDelivery.Held;
        List<PendingRequest> pending = [SendRequest(session, new RateGameRequestDto()), SendRequest(session, new RateGameRequestDto())];
        Until(() => Server.ReceivedMessages.Count == (waitsForAnswers ? 1 : 2));
        pending.Add(SendRequest(system, new SessionKeepAliveRequestDto()));
        pending.Add(SendRequest(session, new RateGameRequestDto()));
        for (var i = 0; i < 20; i++) Host.Step();
        Until(() => Server.ReceivedMessages.Count == (waitsForAnswers ? 1 : 4));
        Until(() =>
        {
            Server.SendHeldAnswers();
            return pending.TrueForAll(request => request.IsDone);
        });
        Assert.Equal(waitsForAnswers ? [1, -1, 2, 3] : [1, 2, -1, 3], Server.ReceivedMessages.Select(message => message.Id));
        Assert.All(pending, request => Assert.Null(request.Error));
    }

    [Fact]
    public void A_pause_closes_the_connection_and_pending_requests_are_sent_again()
    {
        Server.ChooseDelivery = request => request.Connection == 1 ? AnswerDelivery.NeverSent : AnswerDelivery.Sent;
        var pending = SendRequest(session, new RateGameRequestDto());
        Until(() => Server.ReceivedMessages.Count == 1);
        Host.SetPaused(true);
        Assert.False(TCPNetworkController.I.Connected);
        Host.SetPaused(false);
        Assert.Equal("SuccessDto", WaitForAnswer(pending));
        Assert.Equal([(1, 1), (2, -1), (2, 1)], Server.ReceivedMessages.Select(message => (message.Connection, message.Id)));
    }

    [Fact]
    public void A_refused_connection_is_retried_only_after_the_interval()
    {
        Server.SetClosed(true);
        FinishAttempt(2);
        for (var i = 0; i < intervalSeconds * 54; i++) Host.Step();
        Assert.Equal(2, AttemptCount);
        Server.SetClosed(false);
        for (var i = 0; i < intervalSeconds * 6; i++) Host.Step();
        FinishAttempt(3);
        Assert.Equal((true, 3, 1), (TCPNetworkController.I.Connected, AttemptCount, reconnectionCount));

        session.Disconnect();
        Server.SetClosed(true);
        session.Connect();
        FinishAttempt(4);
        for (var i = 0; i < 30 * 60; i++) Host.Step();
        Assert.Equal(4, AttemptCount); // the first attempt is not repeated
    }

    /// <summary>
    /// Waits until this attempt to connect has begun, and then until it has succeeded or failed. The second part takes no game time.
    /// </summary>
    void FinishAttempt(int number)
    {
        Until(() => AttemptCount == number);
        Until(() => TCPNetworkController.I.Connected || Log[^1].Contains("Socket exception"), frameSeconds: 0);
    }

    [Fact]
    public void Message_ids_start_again_after_a_disconnect()
    {
        WaitForAnswer(SendRequest(session, new RateGameRequestDto()));
        session.Disconnect();
        session.Connect();
        WaitForAnswer(SendRequest(session, new RateGameRequestDto()));
        Assert.Equal([(1, 1), (2, 1)], Server.ReceivedMessages.Select(message => (message.Connection, message.Id)));
    }

    [Fact]
    public void A_session_starts_reconnects_and_loads_data()
    {
        Server.ClockOffset = 90_000;
        Server.PlayerState = ("a zoo", "its hash");
        Server.Profiles["4ABCDE"] = new { id = "4ABCDE", nick = "Ÿ", level = 7, accessible = true };

        var login = RequestAnswer<AuthGetSessionServerResponseDto>(new FormHttpNetwork(),
            new AuthGetSessionServerRequestDto().setPlatformVersion(1));
        Assert.Equal("4 Who are you?", WaitForAnswer(SendRequest(system, new SessionStartRequestDto())));
        var start = RequestAnswer<SessionStartResponseDto>(system, new SessionStartRequestDto().setAccessToken(login.getAccessToken()));
        Assert.InRange(start.getTime() - DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), 60_000, 90_000);
        RequestAnswer<SuccessDto>(system, new SessionReconnectRequestDto().setSid(start.getSid()));
        Server.ForgetsSessions = true;
        Assert.Equal("0 Unable to restore tcp session",
            WaitForAnswer(SendRequest(system, new SessionReconnectRequestDto().setSid(start.getSid()))));

        Assert.False(RequestAnswer<SessionGameDataResponseDto>(session, new SessionGameDataRequestDto().setDataHash("any")).getChanged());
        var state = new SessionPlayerStateRequestDto();
        Assert.Equal("a zoo", RequestAnswer<SessionPlayerStateResponseDto>(session, state.setDataHash("another")).getData());
        Assert.False(RequestAnswer<SessionPlayerStateResponseDto>(session, state.setDataHash("its hash")).getChanged());
        Assert.Equal(["4ABCDE"],
            RequestAnswer<UserGetUserIdResponseDto>(session, new UserGetUserIdRequestDto().setShortIds(["abcd"])).getFullIds());
        var profiles =
            RequestAnswer<PublicProfileGetProfilesResponseDto>(session, new PublicProfileGetProfilesRequestDto().setIds(["4ABCDE", "?"]));
        Assert.Equal("Ÿ", Assert.Single(profiles.getData()).getNick());
        Assert.Single(RequestAnswer<SocialFriendsSuggestionsResponseDto>(session, new SocialFriendsSuggestionsRequestDto()).getThisLevel());
        Assert.DoesNotContain(Log, line => line.Contains(login.getAccessToken()) || line.Contains(start.getSid()));
    }

    T RequestAnswer<T>(ANetwork network, IRecord record) where T : IRecord
    {
        var pending = SendRequest(network, record);
        Assert.Equal(typeof(T).Name, WaitForAnswer(pending));
        return (T)pending.Result!;
    }

    int AttemptCount => Log.Count(line => line.Contains("Start connecting"));
}
