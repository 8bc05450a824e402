using System.Text;
using System.Text.Json;
using com.bcv.qx.shared_session.rpc.friends;
using com.bcv.qx.shared_session.rpc.rescue;
using com.bcv.sdk.core.rpc;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Tests.Net;

/// <summary>Invalid messages from a server cause no other exceptions than the expected ones.</summary>
public class CorruptedMessageTests
{
    internal static readonly int RoundCount = ClientTest.GetTestSize("CORRUPTIONS", 100000);

    static readonly string[] fragments =
    [
        "\"", "{", "}", "[", "]", ",", ":", "null", "1e999", "-1", "99999999999", "\\ud800", "\\", "\0", "\uFEFF",
        "\"_t\":\"System.IO.File\",",
        "\"_t\":\"com.bcv.qx.entity.PlayerState.AllPlayerState\",", "\"data\":", "\"\\u0064ata\":", "\"state\":0", new('[', 3000),
    ];

    static readonly Random random = new(7);

    /// <summary>Answers to all kinds of requests are cut, repeated and overwritten at random.</summary>
    [Fact]
    public void Corrupted_answers_are_read_or_refused()
    {
        var validAnswers = NetworkRequest.All.Select(request => (request,
            Text: $$"""{"state":true,"data":{{JsonUtils.SerializeJson(request.AnswerType.New())}}}""")).ToArray();
        var (readCount, refusedCount) = (0, 0);
        for (var i = 0; i < RoundCount; i++)
        {
            var (request, text) = validAnswers[random.Next(validAnswers.Length)];
            for (var changes = random.Next(4); changes >= 0; changes--) text = Corrupt(text);
            var bytes = Encoding.UTF8.GetBytes(text);
            if (bytes.Length > 0 && random.Next(3) == 0) bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            try
            {
                var (result, _) = Envelope.Read(bytes, request.AnswerType, false);
                Assert.True(result == null || result.Kind.IsOrDerivesFrom(request.AnswerType));
                readCount++;
            }
            catch (JsonException) { refusedCount++; }
        }
        Assert.True(readCount > RoundCount / 100 && refusedCount > RoundCount / 2, $"{readCount} of {RoundCount} could be read.");
    }

    /// <summary>Reading never hangs, and never uses up the memory.</summary>
    [Fact]
    public async Task Corrupted_frames_end_with_a_known_exception()
    {
        var validFrame = TcpMessage.CreateRequest(3, 5, Encoding.UTF8.GetBytes("""{"state":true}""")).ToByte();
        for (var i = 0; i < RoundCount; i++)
        {
            var bytes = Enumerable.Repeat(validFrame, 3).SelectMany(frame => frame).Take(random.Next(3 * validFrame.Length)).ToArray();
            for (var changes = bytes.Length == 0 ? 0 : random.Next(3); changes > 0; changes--)
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            using var stream = new MemoryStream(bytes);
            var error = await Record.ExceptionAsync(async () =>
            {
                while (true) await TcpMessage.Read(stream, CancellationToken.None);
            });
            Assert.True(error is EndOfStreamException or InvalidDataException, $"{error}");
        }
    }

    internal static string Corrupt(string text)
    {
        var (start, end) = (random.Next(text.Length + 1), random.Next(text.Length + 1));
        if (start > end) (start, end) = (end, start);
        return random.Next(5) switch
        {
            0 => text[..end],
            1 => text[..start] + text[end..],
            2 => text[..start] + text[start..end] + text[start..],
            _ => text[..start] + fragments[random.Next(fragments.Length)] + text[start..],
        };
    }
}

/// <summary>Corrupted calls from the server never damage the player's zoo.</summary>
public class CorruptedCallTests : ClientTest
{
    const string FriendId = "4ABCD_friend";

    /// <summary>A call takes ten times as long as an answer.</summary>
    static readonly int roundCount = CorruptedMessageTests.RoundCount / 10;

    [Fact]
    public void Corrupted_calls_do_no_harm()
    {
        var (ownId, privateState, executedCount) = (AppModel.User!.getId(), AppModel.OwnSave.getPrivateState(), 0);
        var call = new RequestFriendshipRpc { performer_id = FriendId }.setUserId(ownId);
        call.setId("first");
        var calls = JsonSerializer.Serialize(new RpcsPlaceholder
        {
            actions = [call, new HelpFulfillHelicopterRpc { owner_id = ownId, performer_id = FriendId }.setBox(1, 0, "egg")],
            exposed_data = [$$"""{"id":"{{FriendId}}","nick":"Anna"}"""],
        }, RpcJson.Default.RpcsPlaceholder);
        string[] validMessages = [$$"""{"state":true,"data":{{calls}}}""", """{"state":false,"data":{"code":206,"message":"No."}}"""];
        AppNetwork.I.BeginSession((record, _, _) => executedCount += record is RpcExecuteRequestDto ? 1 : 0, 0);
        var (errorCount, originalError) = (0, Console.Error);
        Console.SetError(TextWriter.Null); // each corrupted call is logged there
        try
        {
            for (var i = 0; i < roundCount; i++)
            {
                privateState.getFriendsRequests().Clear();
                var text = Encoding.UTF8.GetBytes(CorruptedMessageTests.Corrupt(validMessages[i % 2]));
                InboundCalls.Handle(TcpMessage.CreateRequest(0, (short)(14 + i % 2), text), _ => errorCount++);
                Assert.All(privateState.getFriendsRequests(), friendRequest => Assert.True(AppNetwork.IsValidId(friendRequest.getId())));
            }
        }
        finally { Console.SetError(originalError); }
        Assert.InRange(executedCount, roundCount / 100, roundCount / 2);
        Assert.InRange(errorCount, roundCount / 100, roundCount / 2);
        AppNetwork.I.EndSession();
        FabricUIController.LoadUI(GameScenes.Social_Menu);
        Wait(1);
        Restart();
        Assert.Equal(ownId, AppModel.User!.getId());
    }
}
