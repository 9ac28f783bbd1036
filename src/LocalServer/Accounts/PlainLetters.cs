using System.Text;

namespace LocalServer;

/// <summary>What is left of a text for whoever types it in a hurry: no capitals, accents, gaps or emoji.</summary>
public static class PlainLetters
{
    /// <summary>Letters with a stroke, and two that are written as one, have no accent that could be taken off.</summary>
    private static readonly Dictionary<Rune, string> Whole = new()
    {
        [new('ı')] = "i", [new('ł')] = "l", [new('Ł')] = "l", [new('ø')] = "o", [new('Ø')] = "o", [new('đ')] = "d", [new('Đ')] = "d",
        [new('ß')] = "ss", [new('æ')] = "ae", [new('Æ')] = "ae", [new('œ')] = "oe", [new('Œ')] = "oe",
    };

    public static string Of(string text) => string.Concat(
        text.Normalize(NormalizationForm.FormKD).EnumerateRunes().Where(Rune.IsLetterOrDigit)
            .Select(static letter => Whole.GetValueOrDefault(letter) ?? letter.ToString())).ToUpperInvariant();
}
