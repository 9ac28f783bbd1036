using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// Names, and whatever else people have written, stand in a sentence of the game between two marks. There they run their own way, and
/// give way to the game's words: they are what is shortened when the room is too small for both.
/// </summary>
public static class GuestWords
{
    /// <summary>The share of their room that leaves all but signs of absurd width whole: some are as wide as ten letters.</summary>
    public const float Whole = 1.75f;

    private const char Start = '\u2068', End = '\u2069';

    /// <summary>What ordinary letters take, and a name of twenty of them, as a multiple of their size.</summary>
    private const float Letter = 0.7f, LongName = 14;

    /// <summary>Below it, no letter is much wider than high.</summary>
    private const char FirstWide = '\u0590';

    public static string Mark(string words) => words.Length == 0 ? words : Start + words + End;

    public static bool AreIn(string text) => text.Contains(Start);

    /// <summary>The text as it is to be written, with its marks only where some letters run from the right.</summary>
    /// <param name="text">With marks.</param>
    /// <param name="style">The letters'.</param>
    /// <param name="share">Of the room that as many ordinary letters take, or a long name. Short names stay whole for long.</param>
    public static string Shorten(string text, TextStyle style, float share = Whole)
    {
        var kept = new StringBuilder(text.Length);
        int done = 0;
        for (int start = text.IndexOf(Start); start >= 0; start = text.IndexOf(Start, done))
        {
            int length = text.AsSpan(start + 1).IndexOfAny(Start, End), end = start + 1 + length;
            if (length < 0) break;
            kept.Append(text, done, start + 1 - done);
            // A sentence among marks of its own may hold a name. Its words are the game's.
            if (text[end] == End) Append(kept, text.AsSpan(start + 1, length), style, share);
            else kept.Append(text, start + 1, length);
            done = end;
        }
        string whole = kept.Append(text, done, text.Length - done).ToString();
        return WritingDirection.HasLettersFromRight(whole) ? whole : kept.Replace($"{Start}", "").Replace($"{End}", "").ToString();
    }

    private static void Append(StringBuilder kept, ReadOnlySpan<char> words, TextStyle style, float share)
    {
        const char cut = '…';
        if (share >= Whole && !words.ContainsAnyInRange(FirstWide, char.MaxValue))
        {
            kept.Append(words);
            return;
        }
        float room = share * MathF.Max(LongName, words.Length * Letter), roomBeforeCut = room - Fonts.WidthOf(style, new Rune(cut)), width = 0;
        int fits = 0;
        for (int at = 0; at < words.Length && width <= room;)
        {
            // Many signs can count as one letter, and stand beside each other all the same.
            int length = StringInfo.GetNextTextElementLength(words[at..]);
            foreach (var sign in words.Slice(at, length).EnumerateRunes()) width += Fonts.WidthOf(style, sign);
            at += length;
            if (width <= roomBeforeCut) fits = at;
        }
        if (width <= room) kept.Append(words);
        else kept.Append(words[..fits].TrimEnd()).Append(cut);
    }
}
