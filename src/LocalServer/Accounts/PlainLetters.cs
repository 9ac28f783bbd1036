using System.Text;

namespace LocalServer;

/// <summary>Makes texts comparable for a search: without capitals, accents, gaps and emoji.</summary>
public static class PlainLetters
{
    /// <summary>Letters which Unicode doesn't take apart into a plain letter and its accent.</summary>
    private static readonly Dictionary<Rune, string> Whole = new()
    {
        [new('ı')] = "i", [new('ł')] = "l", [new('Ł')] = "l", [new('ø')] = "o", [new('Ø')] = "o", [new('đ')] = "d", [new('Đ')] = "d",
        [new('ß')] = "ss", [new('æ')] = "ae", [new('Æ')] = "ae", [new('œ')] = "oe", [new('Œ')] = "oe",
    };

    public static string Of(string text) => string.Concat(
        text.Normalize(NormalizationForm.FormKD).EnumerateRunes().Where(Rune.IsLetterOrDigit)
            .Select(static letter => Whole.GetValueOrDefault(letter) ?? letter.ToString())).ToUpperInvariant();
}
