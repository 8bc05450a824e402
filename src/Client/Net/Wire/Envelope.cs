using System.Buffers;
using System.Text.Json;
using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto.generated;
using Records;

namespace Client.Net;

/// <summary>The JSON object around each record: {"_t", "data"} in requests and {"state", "data"} in answers.</summary>
static class Envelope
{
    /// <summary>Writes a request as JSON in UTF-8: the full name of the record's type, and the record. Does not send it.</summary>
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

    /// <summary>Reads an answer.</summary>
    /// <param name="text">The answer as JSON in UTF-8.</param>
    /// <param name="expected">The type that the answer must have if it is no error.</param>
    /// <param name="isError">True if the answer is known to be an error, whatever its "state" says.</param>
    /// <returns>Either a result or an error; the other one is null.</returns>
    /// <exception cref="JsonException">The text is invalid, or contains another type.</exception>
    public static (IRecord? Result, ConnectionError? Error) Read(ReadOnlyMemory<byte> text, RecordType expected, bool isError)
    {
        var (state, data) = Unwrap(text);
        if (isError || !state)
            return (null, data.IsEmpty ? UnknownError : ToConnectionError((ErrorDto)JsonUtils.Read(data, ErrorDto.Kind)));
        if (!data.IsEmpty) return (JsonUtils.Read(data, expected).Complete(), null);
        // These answers may be empty. An empty zoo means that it cannot be visited.
        return expected == SuccessDto.Kind || expected == SocialViewZooResponseDto.Kind ? (expected.New(), null) : (null, UnknownError);
    }

    /// <summary>The error for an answer that says nothing about its reason.</summary>
    static ConnectionError UnknownError => new(0, "Unknown error");

    /// <summary>The error that the server has reported, with its code and message. The message is empty if the server gives none.</summary>
    static ConnectionError ToConnectionError(ErrorDto error) => new(error.getCode(), error.getMessage() ?? "");

    /// <summary>
    /// Splits an answer into its two parts, without reading the data. "state" is true if it is missing; "data" is empty if it is missing or
    /// null. Throws if the text is not a JSON object.
    /// </summary>
    public static (bool State, ReadOnlyMemory<byte> Data) Unwrap(ReadOnlyMemory<byte> text)
    {
        var (state, data) = (true, ReadOnlyMemory<byte>.Empty);
        var json = new Utf8JsonReader(text.Span);
        if (!json.Read() || json.TokenType != JsonTokenType.StartObject) throw new JsonException("An answer must be a JSON object.");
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
