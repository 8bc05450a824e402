using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Records;

/// <summary>Writes records as JSON and reads them. Each JSON object begins with "_t", the full class name of its record.</summary>
public static class JsonUtils
{
    /// <summary>The format in which all records are written.</summary>
    public static readonly JsonWriterOptions WriterOptions = new()
    {
        Indented = true, NewLine = "\n", SkipValidation = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>Writes a record and everything in it. Null is an error.</summary>
    public static string SerializeJson(IRecord? data)
    {
        if (data == null)
            throw new NullReferenceException("Data can't be empty");
        var bytes = new ArrayBufferWriter<byte>(1 << 16);
        using (var json = new Utf8JsonWriter(bytes, WriterOptions))
            Write(json, data);
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    /// <summary>Writes a record as one value of a larger document.</summary>
    public static void Write(Utf8JsonWriter json, IRecord record) => new RecordWriter(json).Write(record);

    /// <summary>
    /// Reads a record of class <typeparamref name="T"/> or a derived one. With <see cref="IRecord"/>, it can be of any class.
    /// </summary>
    /// <exception cref="JsonException">The text is damaged or contains another class. The message names the line and column.</exception>
    public static T DeserializeJson<T>(string json) where T : class, IRecord => DeserializeJson<T>(json, out _);

    /// <summary>The same for a text in UTF-8, which saves a copy of it.</summary>
    public static T DeserializeJson<T>(ReadOnlyMemory<byte> json) where T : class, IRecord =>
        (T)RecordReader.Read(json, Registry.Find(typeof(T).FullName!), out _);

    /// <summary>Reads a record, and tells whether something had to be left out.</summary>
    /// <param name="unknown">The first field or class that this version does not know and has left out. Null when there is none.</param>
    /// <param name="skipWrongValue">
    /// Called for each value that does not fit its field, such as a text in place of a number. It is then left out. If null, such a value
    /// is an error.
    /// </param>
    public static T DeserializeJson<T>(string json, out string? unknown, Action<JsonException>? skipWrongValue = null)
        where T : class, IRecord =>
        (T)RecordReader.Read(Encoding.UTF8.GetBytes(json), Registry.Find(typeof(T).FullName!), out unknown, skipWrongValue);

    /// <summary>Reads a record of the declared class, or a derived one, from a part of a larger document.</summary>
    /// <exception cref="JsonException">The text is damaged or contains another class.</exception>
    public static IRecord Read(ReadOnlyMemory<byte> json, RecordType declared) => RecordReader.Read(json, declared, out _);

    /// <summary>The MD5 hash of a text: 32 hexadecimal digits in lower case.</summary>
    public static string Md5Sum(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
