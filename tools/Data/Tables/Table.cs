namespace Tools.Data.Tables;

/// <summary>A table of the game's data, as it is in its file. The first row names the columns.</summary>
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

    /// <summary>The file's path within the data folder, without ".csv", such as "content/levels".</summary>
    public string Name { get; }
    public string[] Columns { get; }
    /// <summary>All rows below the first one, without empty ones.</summary>
    public Row[] Rows { get; }

    /// <summary>Reads a CSV file.</summary>
    /// <param name="name">The file's name without ".csv".</param>
    public static Table Read(string folder, string name) => new(name, File.ReadAllText(Path.Combine(folder, name + ".csv")));

    /// <summary>The index of a column. −1 if the table has no such column.</summary>
    public int IndexOf(string column) => columnIndexes.GetValueOrDefault(column, -1);
}

/// <summary>One row of a table.</summary>
/// <param name="Line">The line in the file, counted from 1.</param>
sealed record Row(Table Table, int Line, string[] Cells)
{
    /// <summary>The text of a cell; empty if the row or the table has no such column.</summary>
    public string this[string column] => Table.IndexOf(column) is >= 0 and var index && index < Cells.Length ? Cells[index] : "";

    /// <summary>A whole number; the default value if the cell is empty.</summary>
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
