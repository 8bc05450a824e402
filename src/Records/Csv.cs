using System.Text;

namespace Records;

/// <summary>Reads tables in the CSV forms that spreadsheets save.</summary>
public static class Csv
{
    /// <summary>
    /// Reads all rows, with the number of the line on which each begins (from 1). White space at the ends of a cell is left out.
    /// </summary>
    /// <param name="name">The table's name for error messages.</param>
    /// <remarks>A cell that contains a separator or a line break stands in quotes; a quote inside it is doubled.</remarks>
    /// <exception cref="FormatException">A quote is never closed.</exception>
    public static IEnumerable<(int Line, string[] Cells)> Read(string name, string text)
    {
        text = text.Replace("\r\n", "\n").Replace('\r', '\n');
        var separator = FindSeparator(text);
        var (line, startLine, isQuoted) = (1, 1, false);
        var cell = new StringBuilder();
        var cells = new List<string>();
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (c == '\n')
                line++;
            if (c == '"' && isQuoted && i + 1 < text.Length && text[i + 1] == '"')
                cell.Append(text[++i]);
            else if (c == '"')
                isQuoted = !isQuoted;
            else if (isQuoted || c != separator && c != '\n')
                cell.Append(c);
            else
            {
                cells.Add(cell.ToString().Trim());
                cell.Clear();
                if (c == separator)
                    continue;
                yield return (startLine, [.. cells]);
                cells.Clear();
                startLine = line;
            }
        }
        if (isQuoted)
            throw new FormatException($"{name}.csv, line {startLine}: a quote is opened here and never closed");
        if (cells.Count > 0 || cell.Length > 0)
            yield return (startLine, [.. cells, cell.ToString().Trim()]);
    }

    /// <summary>
    /// Some countries' spreadsheets save semicolons or tabs instead of commas. The most frequent one in the first row is the separator.
    /// </summary>
    static char FindSeparator(string text) => ",;\t".OrderByDescending(separator =>
        text.TakeWhile(c => c != '\n').Count(c => c == separator)).First();
}
