using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Records;

/// <summary>Generates the record classes from a project's schema files, and reports mistakes in them as compile errors.</summary>
[Generator]
public sealed class RecordGenerator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor schemaError = new("REC001", "Schema", "{0}", "Records", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider
            .Where(f => f.Path.EndsWith(".schema", StringComparison.Ordinal))
            .Select((f, stop) => (f.Path, Text: f.GetText(stop)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(files, (output, all) => WriteSources(output, Schema.Read(all)));
    }

    /// <summary>Adds a source file for each schema file, and the registry. If there are mistakes, it only reports them.</summary>
    static void WriteSources(SourceProductionContext output, Schema schema)
    {
        foreach (var error in schema.Errors)
        {
            var place = new LinePositionSpan(new(error.Line, 0), new(error.Line, 1));
            output.ReportDiagnostic(Diagnostic.Create(schemaError, Location.Create(error.File, default, place), error.Message));
        }
        if (schema.Errors.Count > 0)
            return;
        foreach (var file in schema.Classes.GroupBy(c => (c.Dialect, c.File)))
            output.AddSource($"{file.Key.Dialect}.{Path.GetFileNameWithoutExtension(file.Key.File)}.g.cs", Emitter.WriteClasses([.. file]));
        output.AddSource("Registry.g.cs", Emitter.WriteRegistry(schema.Classes));
    }
}
