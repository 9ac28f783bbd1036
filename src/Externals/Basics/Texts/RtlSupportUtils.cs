using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Externals;

/// <summary>
/// Texts written from right to left. They stay in the order in which they are read; shaping and direction are the text
/// painter's business.
/// </summary>
public static class RtlSupportUtils
{
    private const char FirstHebrew = '\u0590', LastArabic = '\u06FF';
    private const char FirstTashkeel = '\u064B', LastTashkeel = '\u0652';
    private const char HinduZero = '\u0660';

    /// <summary>Whether the text has at least one Hebrew or Arabic character.</summary>
    public static bool IsRtl(string text) => IndexOfRtl(text) >= 0;

    /// <summary>Where the first of them stands, or -1.</summary>
    public static int IndexOfRtl(string text) => text.AsSpan().IndexOfAnyInRange(FirstHebrew, LastArabic);

    /// <summary>Makes a text from right to left ready to be shown; others are left alone.</summary>
    /// <param name="showTashkeel">Keeps the marks above and below Arabic letters.</param>
    /// <param name="useHinduNumbers">Writes 0 to 9 as the digits that go with Arabic script.</param>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? FixIfRtl(string? text, bool showTashkeel = false, bool useHinduNumbers = false)
    {
        if (text == null || !IsRtl(text)) return text;
        if ((showTashkeel || !text.AsSpan().ContainsAnyInRange(FirstTashkeel, LastTashkeel)) && !useHinduNumbers) return text;
        var result = new StringBuilder(text.Length);
        foreach (var character in text)
        {
            if (!showTashkeel && character is >= FirstTashkeel and <= LastTashkeel) continue;
            result.Append(useHinduNumbers && char.IsAsciiDigit(character) ? (char)(HinduZero + (character - '0')) : character);
        }
        return result.ToString();
    }
}
