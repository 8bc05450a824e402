using System.Globalization;
using System.Text;

namespace Records;

/// <summary>The text of requests and answers in logs, with one line for each field. Secrets are masked.</summary>
public static class LogText
{
    /// <summary>The class and all fields of a record. The text begins with a line break.</summary>
    public static string Of(IRecord record) => $"\n  object({record.Kind.Name}){{{Fields(record, record.Kind)}\n  }}";

    /// <summary>One line for each field of a class and its base classes.</summary>
    internal static string Fields(IRecord record, RecordType kind)
    {
        var text = new StringBuilder();
        var valueWriter = new Writer();
        for (var i = 0; i < kind.Fields.Length; i++)
        {
            record.Visit(i, valueWriter);
            var shownValue = kind.Fields[i].IsSecret && valueWriter.Text != "" ? "***" : valueWriter.Text;
            text.Append($"\n    {kind.Fields[i].Name} :     {shownValue.Replace("\n", "\n    ")}");
        }
        return text.ToString();
    }

    sealed class Writer : FieldVisitor
    {
        /// <summary>The text of the field that was visited last.</summary>
        public string Text { get; private set; } = "";

        public override void VisitValue(ref string? value) => Text = value ?? "";
        public override void VisitValue(ref int value) => Text = ToInvariantText(value);
        public override void VisitValue(ref long value) => Text = ToInvariantText(value);
        public override void VisitValue(ref bool value) => Text = ToInvariantText(value);
        public override void VisitValue(ref float value) => Text = ToInvariantText(value);
        public override void VisitValue(ref double value) => Text = ToInvariantText(value);
        public override void VisitValues<T>(ref List<T>? values) => Text = string.Join(',', (values ?? []).Select(v => ToInvariantText(v)));
        public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class => Text = ToInvariantText(record);
        public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class =>
            Text = string.Join(',', (records ?? []).Select(ToInvariantText));

        static string ToInvariantText(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }
}
