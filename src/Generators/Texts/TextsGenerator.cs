using System.Security;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using Zuvo.Localization;

namespace Generators;

/// <summary>
/// Writes `LocText` and `LocKey` from the English texts, whose order they keep. Where it is used, a text is shown by the
/// editor; a key that English lacks doesn't compile.
/// </summary>
[Generator]
public sealed class TextsGenerator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor fault = new("TEXT001", "Fault in the English texts", "{0}", "Texts", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider.Where(text => text.Path.EndsWith("en.strings", StringComparison.Ordinal)).Collect();
        context.RegisterSourceOutput(files, static (production, files) => Produce(production, files));
    }

    private static void Produce(SourceProductionContext context, IReadOnlyCollection<AdditionalText> files)
    {
        if (files.Count == 0) return;
        var texts = new List<(string Key, string Text)>();
        var known = new HashSet<string>();
        foreach (var file in files)
        {
            try
            {
                foreach (var (key, text, line) in StringsFile.Read(file.GetText(context.CancellationToken)?.ToString() ?? ""))
                {
                    if (!SyntaxFacts.IsValidIdentifier(key)) Report(context, file, line, $"\"{key}\" is no name for a key");
                    else if (!known.Add(key)) Report(context, file, line, $"{key} has a text already");
                    else texts.Add((key, text));
                }
            }
            catch (FormatException exception)
            {
                Report(context, file, 1, exception.Message);
            }
        }
        context.AddSource("LocText.g.cs", SourceText.From(EmitTexts(texts), Encoding.UTF8));
        context.AddSource("LocKey.g.cs", SourceText.From(EmitKeys(texts), Encoding.UTF8));
    }

    private static string EmitTexts(IEnumerable<(string Key, string Text)> texts)
    {
        var code = new CodeWriter();
        code.Line("namespace Zuvo.Localization;");
        code.Line();
        code.Line("/// <summary>The game's texts, each in the language that is current when it is read.</summary>");
        code.Block("public static class LocText", () =>
        {
            foreach (var (key, text) in texts)
            {
                code.Line($"/// <summary>{SecurityElement.Escape(text.Replace('\n', ' '))}</summary>");
                code.Line($"public static string {key} => Translator.T(\"{key}\");");
            }
        });
        return code.ToString();
    }

    private static string EmitKeys(IEnumerable<(string Key, string Text)> texts)
    {
        var code = new CodeWriter();
        code.Line("namespace Zuvo.Localization;");
        code.Line();
        code.Line("/// <summary>The keys of the game's texts, for those who translate later or fill in values.</summary>");
        code.Block("public static class LocKey", () =>
        {
            foreach (var (key, text) in texts)
            {
                code.Line($"/// <summary>{SecurityElement.Escape(text.Replace('\n', ' '))}</summary>");
                code.Line($"public const string {key} = \"{key}\";");
            }
        });
        return code.ToString();
    }

    private static void Report(SourceProductionContext context, AdditionalText file, int line, string message)
    {
        var place = new LinePosition(line - 1, 0);
        context.ReportDiagnostic(Diagnostic.Create(fault, Location.Create(file.Path, default, new LinePositionSpan(place, place)), message));
    }
}
