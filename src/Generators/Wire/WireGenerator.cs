/*
 * Turns the project's .thrift files into C# while the compiler runs. Initialize parses each file,
 * joins all of them with the WireOutput property and hands both to Produce. Produce builds one
 * Schema, reports what SchemaChecker finds, and only without errors adds the sources that Sources
 * gets from the emitters.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Generators;

/// <summary>
/// Turns the schema into C#. The project says with `WireOutput` what it wants: `Records`, `Clients` or `Server`.
/// A fault in the schema is an ordinary build error at its line.
/// </summary>
[Generator]
public sealed class WireGenerator : IIncrementalGenerator
{
    /// <summary>
    /// The whole text is the argument for {0}, so braces in a message are not read as a format.
    /// </summary>
    private static readonly DiagnosticDescriptor fault = new("WIRE001", "Fault in the schema", "{0}", "Schema", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Each file is parsed on its own, so an edit to one doesn't parse the others again.
        // Collect then joins them, as the Schema is built from all.
        var files = context.AdditionalTextsProvider
            .Where(text => text.Path.EndsWith(".thrift", StringComparison.OrdinalIgnoreCase))
            .Select((text, cancel) => IdlParser.Parse(text.Path, text.GetText(cancel)?.ToString() ?? ""))
            .Collect();
        // The compiler passes on a project property only if the project declares it as
        // CompilerVisibleProperty. Without that the value is "", and Produce generates nothing.
        var output = context.AnalyzerConfigOptionsProvider
            .Select((options, _) => options.GlobalOptions.TryGetValue("build_property.WireOutput", out var value) ? value : "");
        context.RegisterSourceOutput(files.Combine(output), (production, input) => Produce(production, input.Left, input.Right));
    }

    private static void Produce(SourceProductionContext context, IReadOnlyCollection<IdlFile> files, string output)
    {
        if (output.Length == 0 || files.Count == 0)
            return;
        var schema = new Schema(files);
        var errors = SchemaChecker.Check(schema);
        foreach (var error in errors)
            context.ReportDiagnostic(Diagnostic.Create(fault, ToLocation(error.Place), error.Message));
        // Emitters rely on this stop: ServiceMethod, for one, uses what Resolve returns without a
        // null check.
        if (errors.Count > 0)
            return;

        foreach (var (name, source) in Sources(schema, output))
        {
            context.CancellationToken.ThrowIfCancellationRequested();
            // AddSource throws on a name used twice, so schema files need distinct names.
            context.AddSource(name + ".g.cs", SourceText.From(source, Encoding.UTF8));
        }
    }

    private static IEnumerable<(string Name, string Source)> Sources(Schema schema, string output)
    {
        var withServices = schema.Files.Where(file => file.Services.Count > 0);
        // The case of the letters counts: "records" throws, before any source is added.
        return output switch
        {
            "Records" => schema.Files.Select(file => (file.Name, RecordEmitter.Emit(schema, file))).Append(("PayloadRecords", PayloadEmitter.Emit(schema))),
            "Clients" => withServices.Select(file => (file.Name, ClientEmitter.Emit(schema, file)))
                .Append(("ConnectionServices", ClientEmitter.EmitConnection(schema))),
            "Server" => withServices.Select(file => (file.Name, ServerEmitter.Emit(schema, file))),
            _ => throw new NotSupportedException($"WireOutput is '{output}': it must be Records, Clients or Server"),
        };
    }

    private static Location ToLocation(IdlPlace place) => Location.Create(
        place.Path,
        new TextSpan(place.Start, place.Length),
        new LinePositionSpan(new LinePosition(place.Line, place.Column), new LinePosition(place.Line, place.Column + place.Length)));
}
