/*
 * Turns records into indented JSON text and back. Both directions are visitors: a record's Visit
 * hands a field by reference to the overload for its type, where JsonWriting reads it and
 * JsonReading assigns it. Nested records and lists lead back into Write or Read, so the call depth
 * follows the nesting of the data. A visitor carries state during a run, such as the current
 * element and path, so the entry points create a new one per call. Damaged JSON and values of the
 * wrong kind both surface as RecordFormatException.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Model;

/// <summary>Text that is no record. The message says what is wrong, and where.</summary>
public sealed class RecordFormatException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>The JSON of records: each object opens with "_t", the full name of its class.</summary>
public static class RecordJson
{
    /// <summary>
    /// Encoded once, for the writer and for the byte comparison in KindOf. ReadAny spells the same
    /// name out, so the two must change together.
    /// </summary>
    internal static readonly JsonEncodedText TypeMember = JsonEncodedText.Encode("_t");

    /// <summary>
    /// With SkipValidation the writer does not check nesting, so JsonWriting itself has to pair
    /// each start with its end. The fixed line break keeps the text the same on all platforms.
    /// </summary>
    static readonly JsonWriterOptions Form = new() { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true, NewLine = "\n" };

    public static string Write(IRecord record)
    {
        var buffer = new ArrayBufferWriter<byte>(1 << 16);
        // Disposing the writer flushes its last bytes into the buffer, so the text can be taken
        // only after this block.
        using (var json = new Utf8JsonWriter(buffer, Form))
            Write(record, json);
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <summary>Adds a record to a larger JSON text.</summary>
    public static void Write(IRecord record, Utf8JsonWriter json) => new JsonWriting(json).Write(record);

    /// <exception cref="RecordFormatException">The text is damaged or holds something else.</exception>
    public static T Read<T>(string text) where T : class, IRecord, new() => (T)Read(text, new T().Kind);

    /// <summary>Reads a record of the class that its "_t" names, if that is a <paramref name="declared"/>.</summary>
    public static IRecord Read(string text, RecordType declared)
    {
        try
        {
            // Elements point into this document, so the record must be complete before it is
            // disposed.
            using var json = JsonDocument.Parse(text);
            return new JsonReading().Read(json.RootElement, declared);
        }
        catch (JsonException broken)
        {
            // The parser counts from 0, hence the + 1. The position is in UTF-8 bytes, so an "é"
            // earlier in the line counts as two.
            throw new RecordFormatException($"Damaged text in line {broken.LineNumber + 1}, byte {broken.BytePositionInLine + 1}.", broken);
        }
    }

    /// <summary>The class that a whole file names, for tools that open any record.</summary>
    /// <exception cref="RecordFormatException">It names none that is known.</exception>
    public static IRecord ReadAny(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            // The kind is checked first because TryGetProperty throws on anything but an object.
            // ToString also accepts a "_t" that is no text: 5 gives the name "5", which the error
            // can then show.
            var name = json.RootElement.ValueKind == JsonValueKind.Object && json.RootElement.TryGetProperty("_t", out var type) ? type.ToString() : "";
            // The error thrown here is no JsonException, so it passes the catch below unchanged.
            return new JsonReading().Read(json.RootElement, Registry.Find(name) ?? throw new RecordFormatException($"The file names no known record (\"{name}\")."));
        }
        catch (JsonException broken)
        {
            throw new RecordFormatException($"Damaged text in line {broken.LineNumber + 1}, byte {broken.BytePositionInLine + 1}.", broken);
        }
    }
}

/// <summary>
/// Null records, lists and texts are written as null, not left out, so that reading restores null
/// instead of keeping a default.
/// </summary>
sealed class JsonWriting(Utf8JsonWriter json) : Visitor
{
    public void Write(IRecord? record)
    {
        if (record is null)
        {
            json.WriteNullValue();
            return;
        }
        var kind = record.Kind;
        json.WriteStartObject();
        json.WriteString(RecordJson.TypeMember, kind.Json);
        // Fields go out in the order of kind.Fields, which lets Fill match them one after another
        // without a lookup.
        for (var i = 0; i < kind.Fields.Count; i++)
            if (kind.InJson(i))
            {
                json.WritePropertyName(kind.Fields[i].Json);
                record.Visit(i, this);
            }
        json.WriteEndObject();
    }

    public override void Value(ref string value) => json.WriteStringValue(value);
    public override void Value(ref int value) => json.WriteNumberValue(value);
    public override void Value(ref long value) => json.WriteNumberValue(value);
    public override void Value(ref bool value) => json.WriteBooleanValue(value);
    public override void Value(ref float value) => json.WriteNumberValue(value);
    public override void Value(ref double value) => json.WriteNumberValue(value);

    public override void Values<T>(ref List<T> values)
    {
        if (values is null)
        {
            json.WriteNullValue();
            return;
        }
        json.WriteStartArray();
        // T is open here, so the run-time type of each entry picks the overload.
        foreach (var value in values)
            switch (value)
            {
                case int number: json.WriteNumberValue(number); break;
                case long number: json.WriteNumberValue(number); break;
                case byte number: json.WriteNumberValue(number); break;
                case float number: json.WriteNumberValue(number); break;
                default: json.WriteStringValue(value as string); break;
            }
        json.WriteEndArray();
    }

    public override void Record<T>(ref T record, RecordType declared) => Write(record);

    public override void Records<T>(ref List<T> records, RecordType declared)
    {
        if (records is null)
        {
            json.WriteNullValue();
            return;
        }
        json.WriteStartArray();
        foreach (var record in records)
            Write(record);
        json.WriteEndArray();
    }
}

/// <summary>Fills records from parsed JSON. Unknown members are passed over, missing ones keep their default.</summary>
sealed class JsonReading : Visitor
{
    /// <summary>
    /// The path to the current element, as field names and indexes like "[2]". Only error messages
    /// use it.
    /// </summary>
    readonly List<string> place = [];
    JsonElement json;

    public IRecord Read(JsonElement from, RecordType declared)
    {
        if (from.ValueKind != JsonValueKind.Object)
            throw Wrong(from, "an object");
        var record = KindOf(from, declared).New();
        Fill(record, from);
        return record;
    }

    void Fill(IRecord record, JsonElement from)
    {
        var kind = record.Kind;
        // The field expected next. With fields A, B and C, a leading "_t" matches none and leaves
        // this at 0, then A matches directly. If B is missing, C is compared with B, fails and is
        // found by name.
        var next = 0;
        foreach (var member in from.EnumerateObject())
        {
            // The range check comes first because next equals the field count after the last
            // field.
            if (next >= kind.Fields.Count || !member.NameEquals(kind.Fields[next].Json.EncodedUtf8Bytes))
                next = kind.FieldOf(member.Name);
            if (next < 0)
            {
                // "_t" ends up here too. A negative index must not reach the comparison in the
                // next round.
                next = 0;
                continue;
            }
            place.Add(kind.Fields[next].Name);
            // The visitor methods take their input from this field, so it must be set before
            // Visit. Nested values overwrite it.
            json = member.Value;
            record.Visit(next++, this);
            // An error skips this step, but Wrong has used the path by then and the reader is not
            // used again.
            place.RemoveAt(place.Count - 1);
        }
    }

    /// <summary>The class that "_t" names, by full name or within the declared one's namespace, if it fits here.</summary>
    static RecordType KindOf(JsonElement from, RecordType declared)
    {
        if (!from.TryGetProperty(RecordJson.TypeMember.EncodedUtf8Bytes, out var type) || type.ValueKind != JsonValueKind.String ||
            type.ValueEquals(declared.Json.EncodedUtf8Bytes))
            return declared;
        var name = type.GetString()!;
        var named = Registry.Find(name) ?? (name.Contains('.') ? null : Registry.FindSimple(declared.Namespace, name));
        // A name that is unknown or does not fit is no error: the record is read as the declared
        // class. This is what makes the casts to T in Record and Records work.
        return named?.Is(declared) == true ? named : declared;
    }

    public override void Value(ref string value) => value = json.ValueKind switch
    {
        JsonValueKind.String => json.GetString()!,
        JsonValueKind.Null => null!,
        _ => throw Wrong(json, "a text"),
    };

    public override void Value(ref int value)
    {
        // TryGetInt32 throws on anything but a number, so the kind is checked first. Null, 1.5 and
        // 3000000000 are refused; the last would pass as a long.
        if (json.ValueKind != JsonValueKind.Number || !json.TryGetInt32(out value))
            throw Wrong(json, "a number that fits");
    }

    public override void Value(ref long value)
    {
        if (json.ValueKind != JsonValueKind.Number || !json.TryGetInt64(out value))
            throw Wrong(json, "a number that fits");
    }

    public override void Value(ref float value)
    {
        if (json.ValueKind != JsonValueKind.Number || !json.TryGetSingle(out value))
            throw Wrong(json, "a number that fits");
    }

    public override void Value(ref double value)
    {
        if (json.ValueKind != JsonValueKind.Number || !json.TryGetDouble(out value))
            throw Wrong(json, "a number that fits");
    }


    public override void Value(ref bool value) => value = json.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw Wrong(json, "true or false"),
    };

    public override void Values<T>(ref List<T> values) => List(ref values, Element<T>);

    /// <summary>
    /// Reads the entry that List has just put into json. The casts go through object because C# has
    /// no direct conversion to an open T.
    /// </summary>
    T Element<T>()
    {
        if (typeof(T) == typeof(string))
        {
            var text = "";
            Value(ref text);
            return (T)(object)text;
        }
        if (typeof(T) == typeof(float))
        {
            var real = 0f;
            Value(ref real);
            return (T)(object)real;
        }
        // Other types go through long. For bytes, 200 converts, while 300 overflows in ChangeType
        // and is reported as a number that does not fit.
        var whole = 0L;
        Value(ref whole);
        try
        {
            return (T)Convert.ChangeType(whole, typeof(T));
        }
        catch (OverflowException)
        {
            throw Wrong(json, "a number that fits");
        }
    }

    /// <summary>
    /// A record already in the field is filled in place if its class matches, so members absent
    /// from the JSON keep their values. Otherwise Read makes a new one, or raises the error if the
    /// value is no object.
    /// </summary>
    public override void Record<T>(ref T record, RecordType declared)
    {
        if (json.ValueKind == JsonValueKind.Null)
            record = null!;
        else if (record != null && json.ValueKind == JsonValueKind.Object && KindOf(json, declared) == record.Kind)
            Fill(record, json);
        else
            record = (T)Read(json, declared);
    }

    /// <summary>
    /// Entries become new records, whatever the old list held, and null stays as an entry.
    /// </summary>
    public override void Records<T>(ref List<T> records, RecordType declared) =>
        List(ref records, () => json.ValueKind == JsonValueKind.Null ? null! : (T)Read(json, declared));

    void List<T>(ref List<T> list, Func<T> element)
    {
        if (json.ValueKind == JsonValueKind.Null)
        {
            list = null!;
            return;
        }
        if (json.ValueKind != JsonValueKind.Array)
            throw Wrong(json, "a list");
        // The list is built aside and assigned at the end, so an error halfway leaves the field's
        // old list in place.
        var made = new List<T>(json.GetArrayLength());
        foreach (var item in json.EnumerateArray())
        {
            // The count before adding is the index of this item, starting at 0.
            place.Add($"[{made.Count}]");
            json = item;
            made.Add(element());
            place.RemoveAt(place.Count - 1);
        }
        list = made;
    }

    /// <summary>
    /// Returns the error instead of throwing it, so that callers can use it in a throw expression.
    /// </summary>
    RecordFormatException Wrong(JsonElement found, string wanted)
    {
        var text = found.GetRawText();
        // Items, [2] and Name give ".Items[2].Name", then "Items[2].Name" without the leading dot.
        // An empty path means the root value.
        var where = string.Concat(place.Select(p => p[0] == '[' ? p : "." + p)).TrimStart('.');
        return new($"{(where == "" ? "The file" : where)} should be {wanted}, not {(text.Length > 40 ? text[..40] + "…" : text)}.");
    }
}
