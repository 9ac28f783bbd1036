using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Parts a text into stretches of emoji and of other letters, so that no sequence of emoji is torn between two fonts.</summary>
public static class EmojiRuns
{
    private const int ColorSelector = 0xFE0F, KeyCap = 0x20E3, FirstPictograph = 0x1F000;

    /// <summary>The length of the stretch that begins here, and whether it is emoji.</summary>
    public static (int Length, bool IsEmoji) Next(ReadOnlySpan<char> text)
    {
        if (!MayHoldEmoji(text)) return (text.Length, false);
        int length = StringInfo.GetNextTextElementLength(text);
        bool isEmoji = IsEmoji(text[..length]);
        while (length < text.Length)
        {
            int next = StringInfo.GetNextTextElementLength(text[length..]);
            if (IsEmoji(text.Slice(length, next)) != isEmoji) break;
            length += next;
        }
        return (length, isEmoji);
    }

    private static bool MayHoldEmoji(ReadOnlySpan<char> text) => text.IndexOfAnyInRange('\u20E3', '\uFFFF') >= 0;

    public static bool IsEmoji(ReadOnlySpan<char> grapheme)
    {
        Rune.DecodeFromUtf16(grapheme, out var first, out int used);
        if (first.Value >= FirstPictograph) return Fonts.HasEmoji(first.Value);
        foreach (var rune in grapheme[used..].EnumerateRunes())
        {
            if (rune.Value is ColorSelector or KeyCap) return Fonts.HasEmoji(first.Value);
        }
        return false;
    }
}
