using System.Text.Json.Nodes;
using Fixtures;
using Records;

namespace Client.Tests.Evening;

/// <summary>The first hour with a server that has the save. One answer in ten breaks off.</summary>
public class BadConnectionTests : FirstHourTests
{
    readonly LoopbackServer server = new() { IsStrict = true };
    readonly List<IRecord> sentRecords = [];
    readonly Random random = new(4);
    readonly int countBefore;

    public BadConnectionTests()
    {
        Join(server);
        countBefore = ReceivedCommands.Count();
        AppNetwork.Requested += sentRecords.Add;
        server.ChooseDelivery = _ =>
            random.Next(20) switch { 0 => AnswerDelivery.CutInHeader, 1 => AnswerDelivery.CutInText, _ => AnswerDelivery.Sent };
        PlayAtServerSpeed();
    }

    protected override bool Guided => false;
    protected override int GoalLevel => 7;
    protected override bool AnswersAtOnce => false;

    /// <summary>The clock of the server cannot jump.</summary>
    protected override void SleepUntilMorning() { }

    public override void Dispose()
    {
        Until(() => ReceivedCommands.Count() - countBefore >= sentRecords.Count);
        Assert.Equal(sentRecords.Select(record => JsonNode.Parse(JsonUtils.SerializeJson(record))!.ToJsonString()),
            ReceivedCommands.Skip(countBefore).Select(message => message.Data.ToJsonString()));
        Assert.InRange(server.ReceivedMessages.Max(message => message.Connection), sentRecords.Count / 20, sentRecords.Count);
        Assert.True(AppNetwork.I.isSession);
        base.Dispose();
        server.Dispose();
    }

    /// <summary>The player's commands that the server has received, in order.</summary>
    IEnumerable<ReceivedMessage> ReceivedCommands =>
        server.Commands.Where(message => message.Command > 250 && message.Record != "SocialFriendsSuggestionsRequestDto");
}
