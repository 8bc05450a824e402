using System.Globalization;
using System.Text;

namespace Model;

/// <summary>The indented text of requests and answers in the log. Secrets are masked.</summary>
public static class LogText
{
    public const string Mask = "***";

    public static string Of(IRecord record)
    {
        var text = new StringBuilder("\n  object(").Append(record.Kind.Name).Append("){");
        var values = new FieldText();
        for (var i = 0; i < record.Kind.Fields.Count; i++)
        {
            var field = record.Kind.Fields[i];
            record.Visit(i, values);
            text.Append("\n    ").Append(field.Name).Append(" : ").Append(Indented(field.Secret && values.Text != "" ? Mask : values.Text));
        }
        return text.Append("\n  }").ToString();
    }

    static string Indented(string text) => "    " + text.Replace("\n", "\n    ", StringComparison.Ordinal);

    /// <summary>The text of the field visited last.</summary>
    sealed class FieldText : Visitor
    {
        public string Text { get; private set; } = "";

        public override void Value(ref string value) => Text = value ?? "";
        public override void Value(ref int value) => Set(value);
        public override void Value(ref long value) => Set(value);
        public override void Value(ref bool value) => Set(value);
        public override void Value(ref float value) => Set(value);
        public override void Value(ref double value) => Set(value);
        public override void Values<T>(ref List<T> values) => Text = Joined(values);
        public override void Record<T>(ref T record, RecordType declared) => Text = record?.ToString() ?? "";
        public override void Records<T>(ref List<T> records, RecordType declared) => Text = Joined(records);

        void Set<T>(T value) => Text = string.Create(CultureInfo.InvariantCulture, $"{value}");

        static string Joined<T>(List<T>? elements) =>
            string.Join(",", (elements ?? []).Select(e => string.Create(CultureInfo.InvariantCulture, $"{e}")));
    }
}
