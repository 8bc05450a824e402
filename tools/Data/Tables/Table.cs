namespace Tools.Data.Tables;

/// <summary>A table of the game's data as it stands in its file: the first row names the columns.</summary>
sealed class Table
{
    readonly Dictionary<string, int> columnIndexes = new(StringComparer.Ordinal);

    public Table(string name, string text)
    {
        Name = name;
        var lines = Csv.Read(name, text).ToArray();
        Columns = lines.Length > 0 ? lines[0].Cells : [];
        for (var i = 0; i < Columns.Length; i++)
            columnIndexes[Columns[i]] = i;
        Rows = [.. lines.Skip(1).Where(l => l.Cells.Any(c => c != "")).Select(l => new Row(this, l.Line, l.Cells))];
    }

    public string Name { get; }
    public string[] Columns { get; }
    public Row[] Rows { get; }

    public static Table Read(string folder, string name) => new(name, File.ReadAllText(Path.Combine(folder, name + ".csv")));

    /// <summary>−1 for a column that the table does not have.</summary>
    public int IndexOf(string column) => columnIndexes.GetValueOrDefault(column, -1);
}

/// <param name="Line">In the file, counted from 1.</param>
sealed record Row(Table Table, int Line, string[] Cells)
{
    /// <summary>Empty where the row or the table ends before the column.</summary>
    public string this[string column] => Table.IndexOf(column) is >= 0 and var index && index < Cells.Length ? Cells[index] : "";

    public int Number(string column, int defaultValue = 0)
    {
        try
        {
            return this[column] is not "" and var text ? CellFormat.ParseInteger(text) : defaultValue;
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{this}, {column}: {fault.Message}");
        }
    }

    public override string ToString() =>
        $"{Table.Name}.csv, line {Line} ({(this["id"] is not "" and var id ? id : Cells.FirstOrDefault(c => c != ""))})";
}
