/*
 * Turns the .strings files of a project into the classes LocText and LocKey and reports faults in
 * them as compile errors. Produce first gathers the English texts with their placeholders, then
 * holds each other language against them, and at last emits both classes from the English list.
 * TextsFile does the reading and calls back into Report, so faults are counted while the lazy
 * sequences are being walked.
 */
using System.Security;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Generators;

/// <summary>
/// Writes `LocText` and `LocKey` from the English texts, whose order they keep. Where it is used, a text is shown by the
/// editor; a key that English lacks doesn't compile. Every language's file is checked on the way.
/// </summary>
[Generator]
public sealed class TextsGenerator : IIncrementalGenerator
{
    /// <summary>
    /// The whole message is passed in for {0}, so all faults share this one descriptor.
    /// </summary>
    private static readonly DiagnosticDescriptor fault = new("TEXT001", "Fault in the texts", "{0}", "Texts", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Collect brings all files into one call, since a translation can only be judged beside
        // the English texts.
        var files = context.AdditionalTextsProvider.Where(text => text.Path.EndsWith(".strings", StringComparison.Ordinal)).Collect();
        context.RegisterSourceOutput(files, static (production, files) => Produce(production, files));
    }

    private static void Produce(SourceProductionContext context, IReadOnlyCollection<AdditionalText> files)
    {
        // A project without texts gets no classes at all, not empty ones.
        if (files.Count == 0) return;
        int faults = 0;
        var texts = new List<TextEntry>();
        var english = new Dictionary<string, string>();
        // The main file's path is the shorter one; notifications come after it.
        foreach (var text in files.Where(IsEnglish).OrderBy(file => file.Path.Length).SelectMany(Read))
        {
            // The key becomes the name of a property and of a constant, so it has to be an
            // identifier. TextsFile finds duplicates within one file; the check below finds those
            // between the English files, where the first one read wins.
            if (!SyntaxFacts.IsValidIdentifier(text.Key)) Report(text.File, text.Line, $"\"{text.Key}\" is no name for a key");
            else if (english.ContainsKey(text.Key)) Report(text.File, text.Line, $"{text.Key} has a text already");
            else
            {
                // Placeholders are kept as a sorted list without repeats, so a translation may
                // reorder them: "{count} of {max}" and "{max}: {count}" both give "{count} {max}".
                english.Add(text.Key, TextsFile.PlaceholdersOf(text.Text));
                texts.Add(text);
            }
        }
        // Files of the same name in different folders count as one language, so a key may stand in
        // any of them.
        foreach (var language in files.Where(static file => !IsEnglish(file)).GroupBy(static file => Path.GetFileName(file.Path)))
        {
            var translated = new HashSet<string>();
            // Taken after the English pass, so faults in English don't keep a language from being
            // checked for missing texts.
            int faultsBefore = faults;
            foreach (var text in language.SelectMany(Read))
            {
                translated.Add(text.Key);
                if (!english.TryGetValue(text.Key, out string placeholders)) Report(text.File, text.Line, $"English has no {text.Key}");
                else if (TextsFile.PlaceholdersOf(text.Text) != placeholders)
                    Report(text.File, text.Line, $"{text.Key} needs {(placeholders.Length > 0 ? placeholders : "no placeholders")}, as in English");
            }
            // A line that can't be read is told once, and not as a missing text too.
            if (faults > faultsBefore) continue;
            // A missing text has no line in the translation, so the fault is shown at the English
            // one.
            foreach (var text in texts.Where(text => !translated.Contains(text.Key))) Report(text.File, text.Line, $"{language.Key} has no {text.Key}");
        }
        // Both classes are written even after faults, from the texts that were accepted, so code
        // that uses those keys doesn't fail as well.
        context.AddSource("LocText.g.cs", SourceText.From(EmitTexts(texts), Encoding.UTF8));
        context.AddSource("LocKey.g.cs", SourceText.From(EmitKeys(texts), Encoding.UTF8));

        IEnumerable<TextEntry> Read(AdditionalText file) => TextsFile.Read(file, Report);

        void Report(AdditionalText file, int line, string message)
        {
            faults++;
            var place = new LinePosition(line - 1, 0);
            context.ReportDiagnostic(Diagnostic.Create(fault, Location.Create(file.Path, default, new LinePositionSpan(place, place)), message));
        }
    }

    private static bool IsEnglish(AdditionalText file) => Path.GetFileName(file.Path) == "en.strings";

    private static string EmitTexts(IEnumerable<TextEntry> texts)
    {
        var code = new CodeWriter();
        code.Line("namespace Zuvo.Localization;");
        code.Line();
        code.Line("/// <summary>The game's texts, each in the language that is current when it is read.</summary>");
        code.Block("public static class LocText", () =>
        {
            foreach (var text in texts)
            {
                EmitSummary(code, text);
                // A property and not a field, so that the text is looked up again at each read and
                // follows a change of language.
                code.Line($"public static string {text.Key} => Translator.T(\"{text.Key}\");");
            }
        });
        return code.ToString();
    }

    private static string EmitKeys(IEnumerable<TextEntry> texts)
    {
        var code = new CodeWriter();
        code.Line("namespace Zuvo.Localization;");
        code.Line();
        code.Line("/// <summary>The keys of the game's texts, for those who translate later or fill in values.</summary>");
        code.Block("public static class LocKey", () =>
        {
            foreach (var text in texts)
            {
                EmitSummary(code, text);
                code.Line($"public const string {text.Key} = \"{text.Key}\";");
            }
        });
        return code.ToString();
    }

    /// <summary>
    /// Escapes what XML would take for markup, such as &amp; and angle brackets. A line break
    /// written as a backslash and an n becomes a space.
    /// </summary>
    private static void EmitSummary(CodeWriter code, TextEntry text) =>
        code.Line($"/// <summary>{SecurityElement.Escape(text.Text.Replace("\\n", " "))}</summary>");
}
