using System.Text.Json;

namespace Records;

/// <summary>Writes a record and everything in it as JSON.</summary>
sealed class RecordWriter(Utf8JsonWriter json) : FieldVisitor
{
    static readonly JsonEncodedText ClassNameMember = JsonEncodedText.Encode("_t");

    /// <summary>Writes the record as a JSON object that begins with its class name, or null.</summary>
    public void Write(IRecord? record)
    {
        if (record == null)
        {
            json.WriteNullValue();
            return;
        }
        var kind = record.Kind;
        json.WriteStartObject();
        json.WriteString(ClassNameMember, kind.JsonName);
        for (var i = 0; i < kind.Fields.Length; i++)
            if (kind.IsInJson(i))
            {
                json.WritePropertyName(kind.Fields[i].JsonName);
                record.Visit(i, this);
            }
        json.WriteEndObject();
    }

    public override void VisitValue(ref string? value) => json.WriteStringValue(value);
    public override void VisitValue(ref int value) => json.WriteNumberValue(value);
    public override void VisitValue(ref long value) => json.WriteNumberValue(value);
    public override void VisitValue(ref bool value) => json.WriteBooleanValue(value);
    public override void VisitValue(ref float value) => json.WriteNumberValue(value);
    public override void VisitValue(ref double value) => json.WriteNumberValue(value);

    public override void VisitValues<T>(ref List<T>? values) => WriteList(values, value =>
    {
        switch (value)
        {
            case null: json.WriteNullValue(); break;
            case string text: json.WriteStringValue(text); break;
            case int number: json.WriteNumberValue(number); break;
            case long number: json.WriteNumberValue(number); break;
            case byte number: json.WriteNumberValue(number); break;
            case float number: json.WriteNumberValue(number); break;
            case double number: json.WriteNumberValue(number); break;
            case bool flag: json.WriteBooleanValue(flag); break;
        }
    });

    public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class => Write(record);

    public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class => WriteList(records, Write);

    void WriteList<T>(List<T>? list, Action<T> write)
    {
        if (list == null)
        {
            json.WriteNullValue();
            return;
        }
        json.WriteStartArray();
        foreach (var element in list)
            write(element);
        json.WriteEndArray();
    }
}
