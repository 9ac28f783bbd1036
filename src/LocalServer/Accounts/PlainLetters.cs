using System.Text;

namespace LocalServer;

/// <summary>What is left of a text for whoever types it in a hurry: no capitals, accents, dots, gaps or emoji.</summary>
public static class PlainLetters
{
    /// <summary>Some letters with a stroke have no accent that could be taken off.</summary>
    private static readonly Dictionary<char, string> Stroked =
        new() { ['ı'] = "i", ['ł'] = "l", ['Ł'] = "l", ['ø'] = "o", ['Ø'] = "o", ['đ'] = "d", ['Đ'] = "d", ['ß'] = "ss", ['æ'] = "ae", ['Æ'] = "ae" };

    public static string Of(string text) => string.Concat(
        string.Concat(text.Where(char.IsLetterOrDigit)).Normalize(NormalizationForm.FormD).Where(char.IsLetterOrDigit)
            .Select(static letter => Stroked.GetValueOrDefault(letter) ?? $"{letter}")).ToUpperInvariant();
}
