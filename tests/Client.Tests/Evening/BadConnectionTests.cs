using System.Text.Json.Nodes;
using Fixtures;
using Records;

namespace Client.Tests.Evening;

/// <summary>The first hour with a server that knows the zoo. One answer in ten breaks the connection off.</summary>
public class BadConnectionTests : FirstHourTests
{
    readonly LoopbackServer server = new() { IsStrict = true };
    readonly List<IRecord> told = [];
    readonly Random luck = new(4);
    readonly int before;

    public BadConnectionTests()
    {
        Join(server);
        before = Taken.Count();
        AppNetwork.Asked += told.Add;
        server.ChooseDelivery = _ =>
            luck.Next(20) switch { 0 => AnswerDelivery.CutInHeader, 1 => AnswerDelivery.CutInText, _ => AnswerDelivery.Sent };
        HasPatience();
    }

    protected override bool Guided => false;
    protected override int Goal => 7;
    protected override bool IsPunctual => false;

    /// <summary>The server keeps its own time.</summary>
    protected override void Sleeps() { }

    public override void Dispose()
    {
        Until(() => Taken.Count() - before >= told.Count);
        Assert.Equal(told.Select(record => JsonNode.Parse(JsonUtils.SerializeJson(record))!.ToJsonString()),
            Taken.Skip(before).Select(one => one.Data.ToJsonString()));
        Assert.InRange(server.ReceivedMessages.Max(one => one.Connection), told.Count / 20, told.Count);
        Assert.True(AppNetwork.I.isSession);
        base.Dispose();
        server.Dispose();
    }

    /// <summary>What the server did for the player, in order.</summary>
    IEnumerable<ReceivedMessage> Taken =>
        server.Commands.Where(one => one.Command > 250 && one.Record != "SocialFriendsSuggestionsRequestDto");
}
