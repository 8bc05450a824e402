using System.Globalization;
using System.Text;

namespace Records;

/// <summary>The text of a record in one line. It is the same on every computer, so that client and server can compare its hash.</summary>
public static class CanonicalText
{
    /// <summary>Writes the class and all fields of a record, and everything in it.</summary>
    /// <exception cref="InvalidOperationException">A record or a list is null.</exception>
    public static string Of(IRecord record)
    {
        var writer = new Writer(record.Kind.Dialect);
        writer.Write(record);
        return writer.Text.ToString();
    }

    /// <summary>The MD5 hash of the text. Empty when a record or a list is null.</summary>
    public static string Hash(IRecord record)
    {
        try
        {
            return JsonUtils.Md5Sum(Of(record));
        }
        catch (InvalidOperationException)
        {
            return "";
        }
    }

    /// <summary>The text between the braces: the fields of one class and its base classes.</summary>
    internal static string Fields(IRecord record, RecordType kind)
    {
        var writer = new Writer(kind.Dialect);
        writer.WriteFields(record, kind);
        return writer.Text.ToString();
    }

    /// <summary>Formats a number with five decimals.</summary>
    /// <param name="scientificText">The number, already rounded to its significant digits, such as "1.234568E+004".</param>
    static string FormatFiveDecimals(string scientificText)
    {
        if (!scientificText.Contains('E'))
            return scientificText;
        var parts = scientificText.Split('E');
        var exponent = int.Parse(parts[1], CultureInfo.InvariantCulture);
        if (exponent < 20)
            return Math.Round(decimal.Parse(scientificText, NumberStyles.Float, CultureInfo.InvariantCulture), 5,
                MidpointRounding.AwayFromZero)
                .ToString("F5", CultureInfo.InvariantCulture);
        var length = exponent + (scientificText[0] == '-' ? 2 : 1);
        return parts[0].Replace(".", "").PadRight(length, '0') + ".00000";
    }

    sealed class Writer(Dialect dialect) : FieldVisitor
    {
        /// <summary>True inside a nested record. There, line breaks are removed from texts.</summary>
        bool isNested;

        /// <summary>The text until now.</summary>
        public StringBuilder Text { get; } = new();

        /// <summary>Appends the class name and the fields in braces. Of a mute record, only the name is appended.</summary>
        public void Write(IRecord record)
        {
            if (record.Kind.Mute)
            {
                Text.Append(record.Kind.FullName);
                return;
            }
            Text.Append("object(").Append(record.Kind.Name).Append("){");
            WriteFields(record, record.Kind);
            Text.Append('}');
        }

        /// <summary>Appends the names and values of all fields that this class or one of its base classes has.</summary>
        public void WriteFields(IRecord record, RecordType kind)
        {
            for (var i = 0; i < kind.Fields.Length; i++)
            {
                Text.Append(kind.Fields[i].Name).Append(':');
                record.Visit(i, this);
                Text.Append(',');
            }
        }

        public override void VisitValue(ref string? value) => Text.Append(isNested ? value?.Replace("\n", "") : value);
        public override void VisitValue(ref int value) => Text.Append(CultureInfo.InvariantCulture, $"{value}");
        public override void VisitValue(ref long value) => Text.Append(CultureInfo.InvariantCulture, $"{value}");
        public override void VisitValue(ref bool value) => Text.Append(value ? '1' : '0');
        public override void VisitValue(ref float value) => Text.Append(FormatNumber(value, "E6"));
        public override void VisitValue(ref double value) => Text.Append(FormatNumber(value, "E14"));

        /// <summary>Formats a number with five decimals. Tuning records keep all digits.</summary>
        string FormatNumber(IFormattable value, string scientificFormat) => dialect == Dialect.Tuning
            ? value.ToString(null, CultureInfo.InvariantCulture)
            : FormatFiveDecimals(value.ToString(scientificFormat, CultureInfo.InvariantCulture));

        public override void VisitValues<T>(ref List<T>? values) => WriteList(values, value => Text.Append(value switch
        {
            string text => text.Replace("\n", ""),
            float number when dialect != Dialect.Tuning => number.ToString("G7", CultureInfo.InvariantCulture),
            _ => string.Create(CultureInfo.InvariantCulture, $"{value}"),
        }));

        public override void VisitRecord<T>(ref T? record, RecordType declared) where T : class => WriteNested(record);

        public override void VisitRecords<T>(ref List<T?>? records, RecordType declared) where T : class => WriteList(records, WriteNested);

        /// <summary>Appends a record that is a part of another. Null throws an exception.</summary>
        void WriteNested(IRecord? record)
        {
            var wasNested = isNested;
            isNested = true;
            Write(record ?? throw new InvalidOperationException($"A record is missing behind \"{GetTextEnd()}\""));
            isNested = wasNested;
        }

        /// <summary>Appends a list in brackets. Null throws an exception.</summary>
        /// <param name="write">Appends one element.</param>
        void WriteList<T>(List<T>? list, Action<T> write)
        {
            Text.Append('[');
            for (var i = 0; i < (list ?? throw new InvalidOperationException($"A list is missing behind \"{GetTextEnd()}\"")).Count; i++)
            {
                if (i > 0)
                    Text.Append(", ");
                write(list[i]);
            }
            Text.Append(']');
        }

        /// <summary>The last 60 characters of the text until now. Errors show them, as they tell where something is missing.</summary>
        string GetTextEnd() => Text.ToString(Math.Max(0, Text.Length - 60), Math.Min(60, Text.Length));
    }
}
