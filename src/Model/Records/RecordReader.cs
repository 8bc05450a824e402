using System.Runtime.InteropServices;
using System.Text.Json;

namespace Records;

/// <summary>Reads a record and everything in it from JSON. It creates only classes that the schema allows in each place.</summary>
sealed class RecordReader : FieldVisitor
{
    readonly ReadOnlyMemory<byte> text;

    /// <summary>The JSON value of the visited field.</summary>
    JsonElement currentElement;

    /// <summary>The first field or class that this version does not know.</summary>
    string? firstUnknown;

    /// <summary>See <see cref="Read(ReadOnlyMemory{byte}, RecordType?, out string?, Action{JsonException}?)"/>.</summary>
    readonly Action<JsonException>? skipWrongValue;

    RecordReader(ReadOnlyMemory<byte> text, Action<JsonException>? skipWrongValue) =>
        (this.text, this.skipWrongValue) = (text, skipWrongValue);

    /// <summary>Reads a whole text. If it is damaged or of another class, the error names the line and column.</summary>
    /// <param name="declared">The expected class. Null for any class, which the text must then name.</param>
    /// <param name="firstUnknown">
    /// The first field or class that was left out because this version does not know it. Null when there is none.
    /// </param>
    /// <param name="skipWrongValue">
    /// Called for each value that does not fit its field, which is then left out. If null, such a value is an error.
    /// </param>
    public static IRecord Read(ReadOnlyMemory<byte> text, RecordType? declared, out string? firstUnknown,
        Action<JsonException>? skipWrongValue = null)
    {
        using var document = Parse(text);
        var root = document.RootElement;
        var reader = new RecordReader(text, skipWrongValue);
        try
        {
            // A nested record of the wrong class is read as the declared one, but a whole text of the wrong class is an error.
            if (FindClassName(root) is { } className ? reader.FindType(className, declared) == null : declared == null)
                throw reader.CreateError(FindClassName(root) ?? root, $"the class name of {declared?.Name ?? "a record"}");
            var record = reader.Read(root, declared, null);
            firstUnknown = reader.firstUnknown;
            return record;
        }
        catch (InvalidOperationException)
        {
            throw reader.CreateError(root, "names of whole characters");
        }
    }

    /// <summary>
    /// Bytes. This is several times the largest text that the game writes, and prevents a damaged file from filling the memory.
    /// </summary>
    const int MaxTextLength = 1 << 24;

    /// <summary>Splits the text into JSON values. Throws an error if it is damaged or too long.</summary>
    static JsonDocument Parse(ReadOnlyMemory<byte> text)
    {
        if (text.Length > MaxTextLength)
            throw CreateErrorAt(0, 0, $"expected at most {MaxTextLength >> 20} MB, not {text.Length >> 20}");
        try
        {
            return JsonDocument.Parse(text);
        }
        catch (JsonException exception)
        {
            throw CreateErrorAt(exception.LineNumber ?? 0, exception.BytePositionInLine ?? 0, exception.Message.Split(" LineNumber:")[0]);
        }
    }

    /// <summary>Reads one record. Fields that this version does not know are left out.</summary>
    /// <param name="declared">The expected class, which is also used if the text names another one that does not fit.</param>
    /// <param name="defaultRecord">The record that the field already has. It is filled if it is of the right class.</param>
    IRecord Read(JsonElement source, RecordType? declared, IRecord? defaultRecord)
    {
        if (source.ValueKind != JsonValueKind.Object)
            throw CreateError(source, "a record");
        var type = (FindClassName(source) is { } className ? FindType(className, declared) : null) ?? declared!;
        var record = defaultRecord?.Kind == type ? defaultRecord : type.New();
        var nextField = 0;
        foreach (var member in source.EnumerateObject())
        {
            // The game writes fields in order, so the next field is nearly always the right one.
            var isNextField = nextField < type.Fields.Length && member.NameEquals(type.Fields[nextField].JsonName.EncodedUtf8Bytes)
                && type.IsInJson(nextField);
            var field = isNextField ? nextField : type.FindField(member.Name);
            if (field < 0)
            {
                if (!member.NameEquals("_t"u8))
                    firstUnknown ??= member.Name;
                continue;
            }
            currentElement = member.Value;
            try { record.Visit(field, this); }
            catch (JsonException error) when (skipWrongValue != null) { skipWrongValue(error); }
            nextField = field + 1;
        }
        return record;
    }

    /// <summary>The value of "_t" in a JSON object. Null if it has none.</summary>
    static JsonElement? FindClassName(JsonElement source) =>
        source.ValueKind == JsonValueKind.Object && source.TryGetProperty("_t"u8, out var className)
            && className.ValueKind == JsonValueKind.String
            ? className : null;

    /// <summary>
    /// Finds a class by its full name, or by its name in the declared class's namespace. Null when it does not fit the declared class.
    /// </summary>
    RecordType? FindType(JsonElement className, RecordType? declared)
    {
        if (declared != null && className.ValueEquals(declared.JsonName.EncodedUtf8Bytes))
            return declared;
        var name = ReadText(className)!;
        var named = Registry.Find(name) ?? Registry.FindAnyCase($"{declared?.Namespace}.{name}");
        if (declared == null || named?.IsOrDerivesFrom(declared) == true)
            return named;
        firstUnknown ??= name;
        return null;
    }

    public override void VisitValue(ref string? value) => value = ReadText(currentElement);
    public override void VisitValue(ref int value) => value = IsNull ? value : ReadInt();
    public override void VisitValue(ref long value) => value = IsNull ? value : ReadLong();
    public override void VisitValue(ref bool value) => value = IsNull ? value : ReadBool();
    public override void VisitValue(ref float value) => value = IsNull ? value : ReadFloat();
    public override void VisitValue(ref double value) => value = IsNull ? value : ReadDouble();

    public override void VisitValues<T>(ref List<T>? values)
    {
        Func<object?> readElement =
            typeof(T) == typeof(string) ? () => ReadText(currentElement) :
            typeof(T) == typeof(int) ? () => ReadInt() :
            typeof(T) == typeof(long) ? () => ReadLong() :
            typeof(T) == typeof(byte) ? () => ReadByte() :
            typeof(T) == typeof(float) ? () => ReadFloat() :
            typeof(T) == typeof(double) ? () => ReadDouble() : () => ReadBool();
        values = ReadList(() => (T)readElement()!);
    }

    public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class =>
        record = IsNull ? null : (T)Read(currentElement, declared, record);

    public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class =>
        records = ReadList(() => IsNull ? null : (T)Read(currentElement, declared, null));

    /// <summary>Reads the current element as a list. Null if it is null. A list of numbers leaves out entries that are null.</summary>
    /// <param name="readElement">Reads one entry, which is then the current element.</param>
    List<T>? ReadList<T>(Func<T> readElement)
    {
        if (IsNull)
            return null;
        if (currentElement.ValueKind != JsonValueKind.Array)
            throw CreateError(currentElement, "a list");
        var source = currentElement;
        var list = new List<T>(source.GetArrayLength());
        foreach (var item in source.EnumerateArray())
        {
            currentElement = item;
            try
            {
                if (!IsNull || default(T) is null) list.Add(readElement());
            }
            catch (JsonException error) when (skipWrongValue != null)
            {
                skipWrongValue(error);
                if (default(T) is null) list.Add(default!); // some lists are in the order of ids
            }
        }
        return list;
    }

    /// <summary>True if the current element is JSON's null.</summary>
    bool IsNull => currentElement.ValueKind == JsonValueKind.Null;
    bool IsNumber => currentElement.ValueKind == JsonValueKind.Number;

    /// <summary>The text of a JSON value. Null for JSON's null; everything else is an error.</summary>
    string? ReadText(JsonElement value)
    {
        if (value.ValueKind is not (JsonValueKind.String or JsonValueKind.Null))
            throw CreateError(value, "a text");
        try
        {
            return value.GetString();
        }
        catch (InvalidOperationException)
        {
            throw CreateError(value, "a text of whole characters");
        }
    }

    // Each of these methods returns the value of the current element, or throws an error if it is of another kind.
    int ReadInt() => IsNumber && currentElement.TryGetInt32(out var value) ? value
        : throw CreateError(currentElement, "a whole number of 32 bits");
    long ReadLong() => IsNumber && currentElement.TryGetInt64(out var value) ? value
        : throw CreateError(currentElement, "a whole number of 64 bits");
    byte ReadByte() => IsNumber && currentElement.TryGetByte(out var value) ? value
        : throw CreateError(currentElement, "a whole number from 0 to 255");
    float ReadFloat() => IsNumber && currentElement.TryGetSingle(out var value) && float.IsFinite(value) ? value
        : throw CreateError(currentElement, "a number");
    double ReadDouble() => IsNumber && currentElement.TryGetDouble(out var value) && double.IsFinite(value) ? value
        : throw CreateError(currentElement, "a number");
    bool ReadBool() => currentElement.ValueKind is JsonValueKind.True or JsonValueKind.False ? currentElement.GetBoolean()
        : throw CreateError(currentElement, "true or false");

    /// <summary>An error with the line and column of a value.</summary>
    /// <param name="expected">The text that says which value would be right there.</param>
    JsonException CreateError(JsonElement found, string expected)
    {
        text.Span.Overlaps(JsonMarshal.GetRawUtf8Value(found), out var offset);
        var textBefore = text.Span[..offset];
        return CreateErrorAt(textBefore.Count((byte)'\n'), offset - 1 - textBefore.LastIndexOf((byte)'\n'), $"expected {expected}");
    }

    /// <summary>An error with its place in the text.</summary>
    /// <param name="line">Counted from 0, as the column. The message counts both from 1.</param>
    static JsonException CreateErrorAt(long line, long column, string message) =>
        new($"Line {line + 1}, column {column + 1}: {message}", null, line, column);
}
