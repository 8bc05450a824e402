using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Tests.Net;

/// <summary>What the server would hear.</summary>
public sealed class RequestTests : IDisposable
{
    readonly List<(NetworkRequest Request, IRecord Record)> sent = [];

    public void Dispose() => AppNetwork.Reset();

    static IEnumerable<string> Records(string end) => typeof(BuyBuildingRequestDto).Assembly.GetTypes().Select(type => type.Name)
        .Where(name => name.EndsWith(end, StringComparison.Ordinal));

    /// <summary>What servers say among themselves.</summary>
    static IEnumerable<NetworkRequest> Foreign => Enumerable.Range(1, 600).Select(number => (short)number)
        .Select(number => new NetworkRequest(NetworkRequest.RouteOf(number), number)).Where(request => request.Route[0] == '/')
        .Except(NetworkRequest.All);

    [Fact]
    public void Each_request_has_its_record_and_a_number_of_its_own()
    {
        Assert.Empty(NetworkRequest.All.Select(request => request.Record).Except(Records("RequestDto")));
        Assert.Equal(2, NetworkRequest.All.GroupBy(request => request.Command).Max(same => same.Count()));
    }

    /// <summary>But for two that nobody sends any more.</summary>
    [Fact]
    public void Each_record_of_a_request_has_its_route() => Assert.Equal(["UseEnergyRequestDto", "UsertoolsRequestDto"],
        Records("RequestDto").Except(NetworkRequest.All.Concat(Foreign).Select(request => request.Record)).Order());

    [Fact]
    public void An_answer_that_brings_something_has_its_record_too()
    {
        Assert.Empty(Records("ResponseDto").Except(NetworkRequest.All.Select(request => request.Answer.Name))
            .Except(Foreign.Select(request => request.Record.Replace("RequestDto", "ResponseDto"))));
        Assert.Equal(SendOrderResponseDto.Kind, NetworkRequest.Of(new SendOrderRequestDto()).Answer);
    }

    [Fact]
    public void The_log_names_whatever_a_server_can_say()
    {
        Assert.Equal(41, Foreign.Count());
        Assert.Equal(["/Session/Reconnect", "/Internal/Reconnect", "/session/gameplay/buildings/buyBuilding", "Unknown command 999"],
            new short[] { -1, 143, 265, 999 }.Select(NetworkRequest.RouteOf));
    }

    [Fact]
    public void In_local_play_nothing_is_sent()
    {
        AppNetwork.Session(5).BuyBuilding(1, 2, 3, "bakery");
        AppNetwork.Session(5).AddToSowCrop(1, "wheat");
        Serve(0);
        AppNetwork.Session(5).SendSowCrop();
        Assert.Empty(sent);
    }

    [Fact]
    public void A_command_tells_when_it_was_given()
    {
        Serve(1000);
        AppNetwork.Session(1500).BuyBuilding(1, 2, 3, "bakery");
        var (request, record) = Assert.Single(sent);
        Assert.Equal(("/session/gameplay/buildings/buyBuilding", 265), (request.Route, request.Command));
        Assert.Equal((500, 1, 2, 3, "bakery"), record is BuyBuildingRequestDto buy
            ? (buy.getSessionDelta(), buy.getPosX(), buy.getPosY(), buy.getAngle(), buy.getTypeId()) : default);
    }

    [Fact]
    public void A_new_player_tells_what_he_chose()
    {
        Serve(0);
        AppNetwork.Session(5).FinishTutorial(new InitialZooTuningGameData().setZooName("Mine").setAge(7));
        var (request, record) = Assert.Single(sent);
        var choice = JsonUtils.DeserializeJson<InitialZooTuningGameData>(((TutorialFinishRequestDto)record).getParameters());
        Assert.Equal(("/Tutorial/Finish", 13, "Mine", 7), (request.Route, request.Command, choice.getZooName(), choice.getAge()));
    }

    [Fact]
    public void A_stroke_is_one_request_with_the_time_of_each_step()
    {
        Serve(1000);
        AppNetwork.Session(1500).AddToSowCrop(1, "wheat");
        AppNetwork.Session(1600).AddToHarvestField(9);
        AppNetwork.Session(1700).AddToSowCrop(2, "wheat");
        AppNetwork.Session(2000).SendSowCrop();
        AppNetwork.Session(2100).SendSowCrop();
        var batch = Assert.IsType<BatchedDto<SowFieldRequestDto>>(Assert.Single(sent).Record);
        Assert.Equal([(1, 0), (2, 200)], batch.commands.Select(item => (item.dto!.getInstanceId(), item.offset)));
        Assert.Equal((500, 1000), (batch.final_offset, batch.getSessionDelta()));
    }

    void Serve(long now) => AppNetwork.I.Begin((request, record, _, _) => sent.Add((request, record)), now);
}
