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
    const string KeySetting = "SAVE_KEY";

    /// <param name="unknownContent">What this version does not know, and has left out.</param>
    public static AllPlayerState Decode(string text, out string? unknownContent)
    {
        JsonException? firstError = null;
        var (decryptedText, unknownInForm) = ("", (string?)null);
        var save = TryParse(text)
            ?? TryParse(decryptedText = Crypto.Decrypt(text, SavedValues.GetText(KeySetting)))
            ?? TryParse(Compress.Unzip(decryptedText));
        unknownContent = unknownInForm;
        return save ?? throw firstError!;

        AllPlayerState? TryParse(string? candidate)
        {
            try { return candidate == null ? null : Parse(candidate, out unknownInForm); }
            catch (JsonException error)
            {
                firstError ??= error;
                return null;
            }
        }
    }

    /// <summary>What has no zoo is no save, though it could be read as one.</summary>
    static AllPlayerState Parse(string text, out string? unknownContent)
    {
        using var document = JsonDocument.Parse(text);
        var save = document.RootElement;
        if (GetObject(save, "public_state") == null && GetObject(save, "data") is { } envelopeData) save = envelopeData;
        if (GetObject(save, "public_state") == null) throw new JsonException("There is no zoo in it.");
        return JsonUtils.DeserializeJson<AllPlayerState>(save.GetRawText(), out unknownContent);

        static JsonElement? GetObject(JsonElement parent, string name) =>
            parent.ValueKind == JsonValueKind.Object && parent.TryGetProperty(name, out var property)
            && property.ValueKind == JsonValueKind.Object ? property : null;
    }
}

/// <summary>Older saves were scrambled: in each block of as many letters as the key has, they changed places.</summary>
static class Crypto
{
    public static string Decrypt(string message, string key)
    {
        if (key == "") return message;
        // The letters of the key in alphabetical order say where each column of a block belongs.
        int[] columns = [.. Enumerable.Range(0, key.Length).OrderBy(column => key[column])];
        var decrypted = new char[(message.Length + key.Length - 1) / key.Length * key.Length];
        for (var i = 0; i < decrypted.Length; i++)
            decrypted[i - i % key.Length + columns[i % key.Length]] = i < message.Length ? message[i] : ' ';
        return new(decrypted);
    }
}

static class Compress
{
    /// <summary>In bytes, several times what a save takes: a damaged one must not fill the memory.</summary>
    const int MaxBytes = 1 << 24;

    /// <summary>Null for what was never zipped.</summary>
    public static string? Unzip(string text)
    {
        try
        {
            using var unzippingStream = new GZipStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
            var bytes = new byte[MaxBytes];
            return Encoding.UTF8.GetString(bytes, 0, unzippingStream.ReadAtLeast(bytes, MaxBytes, throwOnEndOfStream: false));
        }
        catch (Exception e) when (e is FormatException or InvalidDataException) { return null; }
    }
}
