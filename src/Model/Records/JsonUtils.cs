using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Records;

/// <summary>Records as JSON text and back. Each object begins with "_t", its record's full class name.</summary>
public static class JsonUtils
{
    /// <summary>How all records are written.</summary>
    public static readonly JsonWriterOptions WriterOptions = new()
    {
        Indented = true, NewLine = "\n", SkipValidation = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static string SerializeJson(IRecord? data)
    {
        if (data == null)
            throw new NullReferenceException("Data can't be empty");
        var bytes = new ArrayBufferWriter<byte>(1 << 16);
        using (var json = new Utf8JsonWriter(bytes, WriterOptions))
            Write(json, data);
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    /// <summary>Writes the record as one value of a larger document.</summary>
    public static void Write(Utf8JsonWriter json, IRecord record) => new RecordWriter(json).Write(record);

    /// <summary>Reads a record of class <typeparamref name="T"/> or one derived from it; of any class for <see cref="IRecord"/>.</summary>
    /// <exception cref="JsonException">The text is damaged or no such record; the message names line and column.</exception>
    public static T DeserializeJson<T>(string json) where T : class, IRecord => DeserializeJson<T>(json, out _);

    /// <param name="unknown">The first member or class that was left out since this version does not know it.</param>
    public static T DeserializeJson<T>(string json, out string? unknown) where T : class, IRecord =>
        (T)RecordReader.Read(Encoding.UTF8.GetBytes(json), Registry.Find(typeof(T).FullName!), out unknown);

    /// <summary>Reads a record of the declared class, or one derived from it, out of a larger document.</summary>
    /// <exception cref="JsonException">As above.</exception>
    public static IRecord Read(ReadOnlyMemory<byte> json, RecordType declared) => RecordReader.Read(json, declared, out _);

    /// <summary>The MD5 digest of the text in 32 small hex digits.</summary>
    public static string Md5Sum(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
