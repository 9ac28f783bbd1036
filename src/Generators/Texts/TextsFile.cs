using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Zuvo.Localization;

namespace Generators;

/// <summary>One text, and where it stands.</summary>
internal sealed record TextEntry(AdditionalText File, int Line, string Key, string Text);

/// <summary>
/// Reads a file of texts more strictly than the game does, which skips or crops what it can't make out, and may lose the
/// whole language over one line.
/// </summary>
internal static class TextsFile
{
    private static readonly Regex entry = new(@"^""([^""=]*)""\s*=\s*""(.*)""\s*;$");
    private static readonly Regex placeholder = new(@"\{ ?(\w+)(?:[,:|][^{}]*| )?\}");

    /// <param name="file">Of any language.</param>
    /// <param name="report">Is told what is wrong in which line.</param>
    public static IEnumerable<TextEntry> Read(AdditionalText file, Action<AdditionalText, int, string> report)
    {
        var known = new HashSet<string>();
        foreach (var (content, line) in StringsFile.LinesOutsideComments(file.GetText()?.ToString() ?? ""))
        {
            if (string.IsNullOrWhiteSpace(content)) continue;
            var found = entry.Match(content.Trim());
            var (key, text) = (found.Groups[1].Value, found.Groups[2].Value);
            if (!found.Success) report(file, line, "A text is written as \"KEY\" = \"Text\";");
            else if (!known.Add(key)) report(file, line, $"{key} has a text already");
            else if (HasStrayBrace(text)) report(file, line, $"{key} has a brace without its partner");
            else yield return new TextEntry(file, line, key, text);
        }
    }

    /// <summary>What the game fills in, whatever its order and form.</summary>
    public static string PlaceholdersOf(string text)
    {
        var names = placeholder.Matches(WithoutPlainBraces(text)).Cast<Match>().Select(static found => $"{{{found.Groups[1].Value}}}");
        return string.Join(" ", names.Distinct().OrderBy(static name => name, StringComparer.Ordinal));
    }

    private static bool HasStrayBrace(string text) =>
        placeholder.Replace(WithoutPlainBraces(text), "").IndexOfAny(['{', '}']) >= 0;

    /// <summary>A doubled brace stands for itself.</summary>
    private static string WithoutPlainBraces(string text) => text.Replace("{{", "").Replace("}}", "");
}
