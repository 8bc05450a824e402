using System.Globalization;
using System.Text;
using Records;

namespace Client.Tests.Net;

/// <summary>Whatever arrives, the game goes on.</summary>
public class BrokenTests
{
    static readonly int rounds = int.Parse(Environment.GetEnvironmentVariable("BROKEN") ?? "100000", CultureInfo.InvariantCulture);

    static readonly string[] scraps =
    [
        "\"", "{", "}", "[", "]", ",", ":", "null", "1e999", "-1", "99999999999", "\\ud800", "\\", "\0", "\uFEFF",
        "\"_t\":\"System.IO.File\",",
        "\"_t\":\"com.bcv.qx.entity.PlayerState.AllPlayerState\",", "\"data\":", "\"\\u0064ata\":", "\"state\":0", new('[', 3000),
    ];

    readonly Random random = new(7);

    /// <summary>Cut, torn, sewn up wrongly and written over answers to all requests.</summary>
    [Fact]
    public void No_answer_is_broken_enough_to_do_harm()
    {
        var whole = NetworkRequest.All.Select(request => (request,
            Text: $$"""{"state":true,"data":{{JsonUtils.SerializeJson(request.Answer.New())}}}""")).ToArray();
        var (read, refused) = (0, 0);
        for (var i = 0; i < rounds; i++)
        {
            var (request, text) = whole[random.Next(whole.Length)];
            for (var cuts = random.Next(4); cuts >= 0; cuts--) text = Break(text);
            var bytes = Encoding.UTF8.GetBytes(text);
            if (bytes.Length > 0 && random.Next(3) == 0) bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            try
            {
                var (result, _) = Envelope.Read(bytes, request.Answer, false);
                Assert.True(result == null || result.Kind.Is(request.Answer));
                read++;
            }
            catch (System.Text.Json.JsonException) { refused++; }
        }
        Assert.True(read > rounds / 100 && refused > rounds / 2, $"{read} of {rounds} could be read.");
    }

    /// <summary>Every stream ends with an end, not with a wait or a full memory.</summary>
    [Fact]
    public async Task No_frame_is_broken_enough_to_do_harm()
    {
        var whole = TcpMessage.Request(3, 5, Encoding.UTF8.GetBytes("""{"state":true}""")).ToByte();
        for (var i = 0; i < rounds; i++)
        {
            var bytes = Enumerable.Repeat(whole, 3).SelectMany(frame => frame).Take(random.Next(3 * whole.Length)).ToArray();
            for (var spots = bytes.Length == 0 ? 0 : random.Next(3); spots > 0; spots--)
                bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
            using var stream = new MemoryStream(bytes);
            var error = await Record.ExceptionAsync(async () =>
            {
                while (true) await TcpMessage.Read(stream, CancellationToken.None);
            });
            Assert.True(error is EndOfStreamException or InvalidDataException, $"{error}");
        }
    }

    string Break(string text)
    {
        var (from, to) = (random.Next(text.Length + 1), random.Next(text.Length + 1));
        if (from > to) (from, to) = (to, from);
        return random.Next(5) switch
        {
            0 => text[..to],
            1 => text[..from] + text[to..],
            2 => text[..from] + text[from..to] + text[from..],
            _ => text[..from] + scraps[random.Next(scraps.Length)] + text[from..],
        };
    }
}
