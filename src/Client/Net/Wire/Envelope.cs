using System.Buffers;
using System.Text.Json;
using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>What requests and answers travel in: {"_t", "data"} there and {"state", "data"} back.</summary>
static class Envelope
{
    public static byte[] Write(IRecord record)
    {
        var bytes = new ArrayBufferWriter<byte>(1 << 10);
        using (var json = new Utf8JsonWriter(bytes, JsonUtils.WriterOptions))
        {
            json.WriteStartObject();
            json.WriteString("_t", record.Kind.FullName);
            json.WritePropertyName("data");
            JsonUtils.Write(json, record);
            json.WriteEndObject();
        }
        return bytes.WrittenSpan.ToArray();
    }

    /// <summary>Reads an answer of the class that was asked for, or why there is none.</summary>
    /// <exception cref="JsonException">The text is damaged or something else.</exception>
    public static (IRecord? Result, ConnectionError? Error) Read(ReadOnlyMemory<byte> text, RecordType expected, bool isError)
    {
        var (state, data) = Unwrap(text);
        if (isError || !state)
            return (null, data.IsEmpty ? UnknownError : ToConnectionError((ErrorDto)JsonUtils.Read(data, ErrorDto.Kind)));
        if (!data.IsEmpty) return (JsonUtils.Read(data, expected).Complete(), null);
        // A zoo that cannot be shown ends a visit, not the session.
        return expected == SuccessDto.Kind || expected == SocialViewZooResponseDto.Kind ? (expected.New(), null) : (null, UnknownError);
    }

    static ConnectionError UnknownError => new(0, "Unknown error");

    static ConnectionError ToConnectionError(ErrorDto error) => new(error.getCode(), error.getMessage() ?? "");

    /// <summary>An envelope without "state" brings good news; one without "data", or with null there, an empty part of the text.</summary>
    public static (bool State, ReadOnlyMemory<byte> Data) Unwrap(ReadOnlyMemory<byte> text)
    {
        var (state, data) = (true, ReadOnlyMemory<byte>.Empty);
        var json = new Utf8JsonReader(text.Span);
        if (!json.Read() || json.TokenType != JsonTokenType.StartObject) throw new JsonException("An answer is an object.");
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var (isState, isData) = (json.ValueSpan.SequenceEqual("state"u8), json.ValueSpan.SequenceEqual("data"u8));
            json.Read();
            var (tokenType, start) = (json.TokenType, (int)json.TokenStartIndex);
            json.Skip();
            if (isState) state = tokenType != JsonTokenType.False;
            if (isData) data = tokenType == JsonTokenType.Null ? default : text[start..(int)json.BytesConsumed];
        }
        return (state, data);
    }
}
