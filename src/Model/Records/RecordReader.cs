using System.Runtime.InteropServices;
using System.Text.Json;

namespace Records;

/// <summary>Reads a record tree from JSON. Only record classes that fit their place are ever made.</summary>
sealed class RecordReader : Visitor
{
    readonly ReadOnlyMemory<byte> text;

    /// <summary>The value of the field being visited.</summary>
    JsonElement json;

    /// <summary>The first member or class that this version does not know.</summary>
    string? unknown;

    RecordReader(ReadOnlyMemory<byte> text) => this.text = text;

    /// <param name="declared">Null for a record of any class, which the text must then name.</param>
    /// <param name="unknown">What was left out first, as it is the work of another version.</param>
    public static IRecord Read(ReadOnlyMemory<byte> text, RecordType? declared, out string? unknown)
    {
        using var document = Parse(text);
        var root = document.RootElement;
        var reader = new RecordReader(text);
        try
        {
            // Deeper in the tree a class that does not fit gives way to the declared one, but a whole text of another class is a mistake.
            if (Tag(root) is { } tag ? reader.Named(tag, declared) == null : declared == null)
                throw reader.Wrong(Tag(root) ?? root, $"the class name of {declared?.Name ?? "a record"}");
            var record = reader.Read(root, declared, null);
            unknown = reader.unknown;
            return record;
        }
        catch (InvalidOperationException)
        {
            throw reader.Wrong(root, "names of whole characters");
        }
    }

    /// <summary>Bytes of a text, several times the largest that the game writes: a damaged one must not fill the memory.</summary>
    const int Longest = 1 << 24;

    static JsonDocument Parse(ReadOnlyMemory<byte> text)
    {
        if (text.Length > Longest)
            throw At(0, 0, $"expected at most {Longest >> 20} MB, not {text.Length >> 20}");
        try
        {
            return JsonDocument.Parse(text);
        }
        catch (JsonException damage)
        {
            throw At(damage.LineNumber ?? 0, damage.BytePositionInLine ?? 0, damage.Message.Split(" LineNumber:")[0]);
        }
    }

    /// <param name="fresh">The default that stands in the record's place, to be filled if it is of the right class.</param>
    IRecord Read(JsonElement source, RecordType? declared, IRecord? fresh)
    {
        if (source.ValueKind != JsonValueKind.Object)
            throw Wrong(source, "a record");
        var type = (Tag(source) is { } tag ? Named(tag, declared) : null) ?? declared!;
        var record = fresh?.Kind == type ? fresh : type.New();
        var next = 0;
        foreach (var member in source.EnumerateObject())
        {
            // Our own texts hold the fields in order, so that the next one is nearly always the right one.
            var inOrder = next < type.Fields.Length && member.NameEquals(type.Fields[next].Json.EncodedUtf8Bytes) && type.InJson(next);
            var field = inOrder ? next : type.FieldOf(member.Name);
            if (field < 0)
            {
                if (!member.NameEquals("_t"u8))
                    unknown ??= member.Name;
                continue;
            }
            json = member.Value;
            record.Visit(field, this);
            next = field + 1;
        }
        return record;
    }

    static JsonElement? Tag(JsonElement source) =>
        source.ValueKind == JsonValueKind.Object && source.TryGetProperty("_t"u8, out var tag) && tag.ValueKind == JsonValueKind.String
            ? tag : null;

    /// <summary>The class of that name, in full or within the declared one's namespace; null when none fits.</summary>
    RecordType? Named(JsonElement tag, RecordType? declared)
    {
        if (declared != null && tag.ValueEquals(declared.Json.EncodedUtf8Bytes))
            return declared;
        var name = Text(tag)!;
        var named = Registry.Find(name) ?? Registry.FindAnyCase($"{declared?.Namespace}.{name}");
        if (declared == null || named?.Is(declared) == true)
            return named;
        unknown ??= name;
        return null;
    }

    public override void Value(ref string? value) => value = Text(json);
    public override void Value(ref int value) => value = IsNull ? value : Int();
    public override void Value(ref long value) => value = IsNull ? value : Long();
    public override void Value(ref bool value) => value = IsNull ? value : Bool();
    public override void Value(ref float value) => value = IsNull ? value : Float();
    public override void Value(ref double value) => value = IsNull ? value : Double();

    public override void Values<T>(ref List<T>? values)
    {
        Func<object?> element =
            typeof(T) == typeof(string) ? () => Text(json) :
            typeof(T) == typeof(int) ? () => Int() :
            typeof(T) == typeof(long) ? () => Long() :
            typeof(T) == typeof(byte) ? () => Byte() :
            typeof(T) == typeof(float) ? () => Float() :
            typeof(T) == typeof(double) ? () => Double() : () => Bool();
        values = List(() => (T)element()!);
    }

    public override void Record<T>(ref T? record, RecordType declared) where T : class =>
        record = IsNull ? null : (T)Read(json, declared, record);

    public override void Records<T>(ref List<T?>? records, RecordType declared) where T : class =>
        records = List(() => IsNull ? null : (T)Read(json, declared, null));

    List<T>? List<T>(Func<T> element)
    {
        if (IsNull)
            return null;
        if (json.ValueKind != JsonValueKind.Array)
            throw Wrong(json, "a list");
        var source = json;
        var list = new List<T>(source.GetArrayLength());
        foreach (var item in source.EnumerateArray())
        {
            json = item;
            if (!IsNull || default(T) is null) list.Add(element()); // there is no missing number
        }
        return list;
    }

    bool IsNull => json.ValueKind == JsonValueKind.Null;
    bool IsNumber => json.ValueKind == JsonValueKind.Number;

    string? Text(JsonElement value)
    {
        if (value.ValueKind is not (JsonValueKind.String or JsonValueKind.Null))
            throw Wrong(value, "a text");
        try
        {
            return value.GetString();
        }
        catch (InvalidOperationException)
        {
            throw Wrong(value, "a text of whole characters");
        }
    }

    int Int() => IsNumber && json.TryGetInt32(out var value) ? value : throw Wrong(json, "a whole number of 32 bits");
    long Long() => IsNumber && json.TryGetInt64(out var value) ? value : throw Wrong(json, "a whole number of 64 bits");
    byte Byte() => IsNumber && json.TryGetByte(out var value) ? value : throw Wrong(json, "a whole number from 0 to 255");
    float Float() => IsNumber && json.TryGetSingle(out var value) && float.IsFinite(value) ? value : throw Wrong(json, "a number");
    double Double() => IsNumber && json.TryGetDouble(out var value) && double.IsFinite(value) ? value : throw Wrong(json, "a number");
    bool Bool() => json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : throw Wrong(json, "true or false");

    JsonException Wrong(JsonElement found, string expected)
    {
        text.Span.Overlaps(JsonMarshal.GetRawUtf8Value(found), out var offset);
        var before = text.Span[..offset];
        return At(before.Count((byte)'\n'), offset - 1 - before.LastIndexOf((byte)'\n'), $"expected {expected}");
    }

    static JsonException At(long line, long column, string message) =>
        new($"Line {line + 1}, column {column + 1}: {message}", null, line, column);
}
