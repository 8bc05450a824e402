using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Records;

/// <summary>
/// Copies some columns of the game's data tables into C# lists at build time, so that a new item needs only its row in the table.
/// </summary>
[Generator]
public sealed class CatalogueGenerator : IIncrementalGenerator
{
    /// <summary>The columns to copy from each table.</summary>
    static readonly Dictionary<string, string[]> tables = new()
    {
        ["items"] = ["id", "view", "number"],
        ["buildings"] = ["id", "family", "view", "kind", "tab"],
        ["roads"] = ["id", "view"],
        ["walls"] = ["id", "view"],
    };

    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.AdditionalTextsProvider
            .Where(file => tables.ContainsKey(GetTableName(file.Path)) && file.Path.EndsWith(".csv", StringComparison.Ordinal))
            .Select((file, stop) => (Name: GetTableName(file.Path), Text: file.GetText(stop)?.ToString() ?? "")),
            (output, table) => output.AddSource($"Catalogue.{table.Name}.g.cs", WriteCatalogue(table.Name, table.Text)));

    /// <summary>The name of a file without folder and ending.</summary>
    static string GetTableName(string path) => Path.GetFileNameWithoutExtension(path);

    /// <summary>Writes the C# list with the rows of one table.</summary>
    /// <param name="text">The table's CSV text.</param>
    static string WriteCatalogue(string name, string text)
    {
        var lines = Csv.Read(name, text).Select(line => line.Cells).ToList();
        var columnIndexes = tables[name].Select(column => Array.IndexOf(lines[0], column)).ToList();
        // A row with an empty first cell belongs to the row above. Rows that are too short are left out here; packing the data reports
        // them.
        var rows = lines.Skip(1).Where(cells => cells[0] != "" && cells.Length > columnIndexes.Max()).Select(cells =>
            $"        ({string.Join(", ", columnIndexes.Select(index => SymbolDisplay.FormatLiteral(cells[index], quote: true)))}),");
        var columns = string.Join(", ", tables[name].Select(column => $"string {column}"));
        return $$"""
            namespace BCV.General.Scripts.Helpers;

            static partial class Catalogue
            {
                public static readonly ({{columns}})[] {{char.ToUpperInvariant(name[0]) + name.Substring(1)}} =
                [
            {{string.Join("\n", rows)}}
                ];
            }
            """;
    }
}
