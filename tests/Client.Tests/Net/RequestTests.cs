using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Tests.Net;

/// <summary>The requests that are sent to the server.</summary>
public sealed class RequestTests : IDisposable
{
    readonly List<(NetworkRequest Request, IRecord Record)> sent = [];

    /// <summary>Its start clears what the game of an earlier test remembers, such as the tutorial zoo, for which little is sent.</summary>
    readonly Host host = new(new HostOptions());

    public void Dispose()
    {
        AppNetwork.Reset();
        host.Dispose();
    }

    /// <summary>The names of all records that end in the suffix.</summary>
    static IEnumerable<string> GetRecordNames(string suffix) => typeof(BuyBuildingRequestDto).Assembly.GetTypes().Select(type => type.Name)
        .Where(name => name.EndsWith(suffix, StringComparison.Ordinal));

    /// <summary>Requests between servers, which the game never sends.</summary>
    static IEnumerable<NetworkRequest> ServerToServerRequests => Enumerable.Range(1, 600).Select(command => (short)command)
        .Select(command => new NetworkRequest(NetworkRequest.GetRoute(command), command)).Where(request => request.Route[0] == '/')
        .Except(NetworkRequest.All);

    [Fact]
    public void Each_request_has_a_record_and_its_own_command_id()
    {
        Assert.Empty(NetworkRequest.All.Select(request => request.RecordName).Except(GetRecordNames("RequestDto")));
        Assert.Equal(2, NetworkRequest.All.GroupBy(request => request.Command).Max(requests => requests.Count()));
    }

    /// <summary>Two records are no longer used.</summary>
    [Fact]
    public void Each_request_record_has_a_route() => Assert.Equal(["UseEnergyRequestDto", "UsertoolsRequestDto"],
        GetRecordNames("RequestDto").Except(NetworkRequest.All.Concat(ServerToServerRequests).Select(request =>
            request.RecordName)).Order());

    [Fact]
    public void Each_answer_record_belongs_to_a_request()
    {
        Assert.Empty(GetRecordNames("ResponseDto").Except(NetworkRequest.All.Select(request => request.AnswerType.Name))
            .Except(ServerToServerRequests.Select(request => request.RecordName.Replace("RequestDto", "ResponseDto"))));
        Assert.Equal(SendOrderResponseDto.Kind, NetworkRequest.ForRecord(new SendOrderRequestDto()).AnswerType);
    }

    [Fact]
    public void Each_command_id_has_a_route_for_the_log()
    {
        Assert.Equal(41, ServerToServerRequests.Count());
        Assert.Equal(["/Session/Reconnect", "/Internal/Reconnect", "/session/gameplay/buildings/buyBuilding", "Unknown command 999"],
            new short[] { -1, 143, 265, 999 }.Select(NetworkRequest.GetRoute));
    }

    [Fact]
    public void In_local_play_nothing_is_sent()
    {
        AppNetwork.Session(5).BuyBuilding(1, 2, 3, "bakery");
        AppNetwork.Session(5).AddToSowCrop(1, "wheat");
        BeginSession(0);
        AppNetwork.Session(5).SendSowCrop();
        Assert.Empty(sent);
    }

    [Fact]
    public void A_command_contains_the_time_of_the_action()
    {
        BeginSession(1000);
        AppNetwork.Session(1500).BuyBuilding(1, 2, 3, "bakery");
        var (request, record) = Assert.Single(sent);
        Assert.Equal(("/session/gameplay/buildings/buyBuilding", 265), (request.Route, request.Command));
        Assert.Equal((500, 1, 2, 3, "bakery"), record is BuyBuildingRequestDto buy
            ? (buy.getSessionDelta(), buy.getPosX(), buy.getPosY(), buy.getAngle(), buy.getTypeId()) : default);
    }

    [Fact]
    public void The_choices_of_a_new_player_are_sent()
    {
        BeginSession(0);
        AppNetwork.Session(5).FinishTutorial(new InitialZooTuningGameData().setZooName("Mine").setAge(7));
        var (request, record) = Assert.Single(sent);
        var choice = JsonUtils.DeserializeJson<InitialZooTuningGameData>(((TutorialFinishRequestDto)record).getParameters());
        Assert.Equal(("/Tutorial/Finish", 13, "Mine", 7), (request.Route, request.Command, choice.getZooName(), choice.getAge()));
    }

    [Fact]
    public void A_batch_is_one_request_with_the_time_of_each_command()
    {
        BeginSession(1000);
        AppNetwork.Session(1500).AddToSowCrop(1, "wheat");
        AppNetwork.Session(1600).AddToHarvestField(9);
        AppNetwork.Session(1700).AddToSowCrop(2, "wheat");
        AppNetwork.Session(2000).SendSowCrop();
        AppNetwork.Session(2100).SendSowCrop();
        var batch = Assert.IsType<BatchedDto<SowFieldRequestDto>>(Assert.Single(sent).Record);
        Assert.Equal([(1, 0), (2, 200)], batch.commands.Select(item => (item.dto!.getInstanceId(), item.offset)));
        Assert.Equal((500, 1000), (batch.final_offset, batch.getSessionDelta()));
    }

    void BeginSession(long startTime) =>
        AppNetwork.I.BeginSession((record, _, _) => sent.Add((NetworkRequest.ForRecord(record), record)), startTime);
}
