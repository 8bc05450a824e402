using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace Model;

/// <summary>The one-line text of a record, the same on every machine. Client and server compare its hash.</summary>
public static class CanonicalText
{
    /// <exception cref="InvalidOperationException">A record or list in the tree is missing.</exception>
    public static string Of(IRecord record)
    {
        var writer = new Writer();
        writer.Write(record);
        return writer.Text.ToString();
    }

    /// <summary>The MD5 of the text in 32 small hex digits; empty when the text cannot be made.</summary>
    public static string Hash(IRecord record)
    {
        try
        {
            return HashOf(Of(record));
        }
        catch (InvalidOperationException)
        {
            return "";
        }
    }

    public static string HashOf(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Exactly five decimals of a number that is first rounded to the digits its type holds.</summary>
    static string Fixed(double value, bool single)
    {
        if (!double.IsFinite(value))
            return value.ToString(CultureInfo.InvariantCulture);
        if (Math.Abs(value) >= 1e28)
            return BigInteger.Parse(value.ToString(single ? "E6" : "E14", CultureInfo.InvariantCulture), NumberStyles.Float, CultureInfo.InvariantCulture) + ".00000";
        var digits = single ? new decimal((float)value) : new decimal(value);
        return Math.Round(digits, 5, MidpointRounding.AwayFromZero).ToString("F5", CultureInfo.InvariantCulture);
    }

    sealed class Writer : Visitor
    {
        int depth;
        bool tuning;

        public StringBuilder Text { get; } = new();

        public void Write(IRecord record)
        {
            var kind = record.Kind;
            tuning = kind.Dialect == Dialect.Tuning;
            if (tuning && kind.Fields.Count == 0)
            {
                Text.Append(record);
                return;
            }
            Text.Append("object(").Append(kind.Name).Append("){");
            for (var i = 0; i < kind.Fields.Count; i++)
            {
                Text.Append(kind.Fields[i].Name).Append(':');
                record.Visit(i, this);
                Text.Append(',');
            }
            Text.Append('}');
        }

        public override void Value(ref string value) => Plain(value);
        public override void Value(ref int value) => Text.Append(value);
        public override void Value(ref long value) => Text.Append(value);
        public override void Value(ref bool value) => Text.Append(value ? '1' : '0');
        public override void Value(ref float value) => Text.Append(tuning ? Plain(value) : Fixed(value, single: true));
        public override void Value(ref double value) => Text.Append(tuning ? Plain(value) : Fixed(value, single: false));

        public override void Values<T>(ref List<T> values) => List(values, value =>
        {
            if (value is string text)
                Plain(text);
            else if (value is float number && !tuning)
                Text.Append(number.ToString("G7", CultureInfo.InvariantCulture));
            else
                Text.Append(CultureInfo.InvariantCulture, $"{value}");
        });

        public override void Record<T>(ref T record, RecordType declared)
        {
            depth++;
            Write(record ?? throw new InvalidOperationException($"A {declared.Name} is missing."));
            depth--;
        }

        public override void Records<T>(ref List<T> records, RecordType declared) =>
            List(records, record => Write(record ?? throw new InvalidOperationException($"A {declared.Name} is missing in a list.")));

        void List<T>(List<T>? elements, Action<T> write)
        {
            if (elements is null)
                throw new InvalidOperationException("A list is missing.");
            depth++;
            Text.Append('[');
            for (var i = 0; i < elements.Count; i++)
            {
                if (i > 0)
                    Text.Append(", ");
                write(elements[i]);
            }
            Text.Append(']');
            depth--;
        }

        /// <summary>Whatever stands inside a record or list loses its line feeds.</summary>
        void Plain(string? text) => Text.Append(depth > 0 ? text?.Replace("\n", "", StringComparison.Ordinal) : text);

        static string Plain(double value) => value.ToString(CultureInfo.InvariantCulture);
        static string Plain(float value) => value.ToString(CultureInfo.InvariantCulture);
    }
}
