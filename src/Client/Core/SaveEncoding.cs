using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Records;

namespace Client.Core;

/// <summary>
/// The text of a save, in every form that it has had: plain, scrambled, or zipped and then scrambled; by itself or in a server's envelope.
/// </summary>
static class SaveEncoding
{
    /// <summary>The setting that holds the key of scrambled saves. Without one their letters stay where they are.</summary>
    const string Key = "SAVE_KEY";

    /// <param name="unknown">What this version does not know, and has left out.</param>
    public static AllPlayerState Read(string text, out string? unknown)
    {
        JsonException? damage = null;
        var (plain, strange) = ("", (string?)null);
        var save = Unpack(text) ?? Unpack(plain = Crypto.Decrypt(text, SavedValues.GetText(Key))) ?? Unpack(Compress.Unzip(plain));
        unknown = strange;
        return save ?? throw damage!;

        AllPlayerState? Unpack(string? form)
        {
            try { return form == null ? null : Parse(form, out strange); }
            catch (JsonException problem)
            {
                damage ??= problem;
                return null;
            }
        }
    }

    /// <summary>What has no zoo is no save, though it could be read as one.</summary>
    static AllPlayerState Parse(string text, out string? unknown)
    {
        using var document = JsonDocument.Parse(text);
        var save = document.RootElement;
        if (Part(save, "public_state") == null && Part(save, "data") is { } inner) save = inner;
        if (Part(save, "public_state") == null) throw new JsonException("There is no zoo in it.");
        return JsonUtils.DeserializeJson<AllPlayerState>(save.GetRawText(), out unknown);

        static JsonElement? Part(JsonElement record, string name) =>
            record.ValueKind == JsonValueKind.Object && record.TryGetProperty(name, out var part) && part.ValueKind == JsonValueKind.Object
                ? part : null;
    }
}

/// <summary>Older saves were scrambled: in each block of as many letters as the key has, they changed places.</summary>
static class Crypto
{
    public static string Decrypt(string message, string key)
    {
        if (key == "") return message;
        // The letters of the key in alphabetical order say where each column of a block belongs.
        int[] places = [.. Enumerable.Range(0, key.Length).OrderBy(place => key[place])];
        var plain = new char[(message.Length + key.Length - 1) / key.Length * key.Length];
        for (var i = 0; i < plain.Length; i++)
            plain[i - i % key.Length + places[i % key.Length]] = i < message.Length ? message[i] : ' ';
        return new(plain);
    }
}

static class Compress
{
    /// <summary>In bytes, several times what a save takes: a damaged one must not fill the memory.</summary>
    const int Longest = 1 << 24;

    /// <summary>Null for what was never zipped.</summary>
    public static string? Unzip(string text)
    {
        try
        {
            using var zipped = new GZipStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
            var bytes = new byte[Longest];
            return Encoding.UTF8.GetString(bytes, 0, zipped.ReadAtLeast(bytes, Longest, throwOnEndOfStream: false));
        }
        catch (Exception e) when (e is FormatException or InvalidDataException) { return null; }
    }
}
