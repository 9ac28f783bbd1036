using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A text being written: its letters, the caret, and what is marked. Places lie between characters as a reader sees them:
/// an emoji or a letter with its accents is never torn.
/// </summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of what is marked.</summary>
    public int Anchor { get; private set; }

    /// <summary>In UTF-16 units, as strings and servers count; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    public bool IsMultiline { get; set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[Start..End];

    /// <summary>Replaces everything; the caret goes to the end. The program may write what a player can't.</summary>
    public void Reset(string text)
    {
        Text = text.ReplaceLineEndings("\n");
        Caret = Anchor = Text.Length;
    }

    /// <summary>Puts this in place of what is marked; false when not all of it found room.</summary>
    public bool Write(string typed)
    {
        string clean = Clean(typed);
        string fitting = Fit(clean, MaxLength > 0 ? MaxLength - (Text.Length - (End - Start)) : int.MaxValue);
        int start = Start;
        Text = string.Concat(Text.AsSpan(0, start), fitting, Text.AsSpan(End));
        Caret = Anchor = start + fitting.Length;
        return fitting.Length == clean.Length;
    }

    /// <summary>Deletes what is marked, or else the next or last character or word.</summary>
    public void Erase(bool forward, bool byWord)
    {
        if (!HasSelection) Caret = Next(Caret, forward, byWord);
        Write("");
    }

    public void MoveTo(int place, bool marks)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!marks) Anchor = Caret;
    }

    public void Mark(int from, int to)
    {
        Anchor = Math.Clamp(from, 0, Text.Length);
        Caret = Math.Clamp(to, 0, Text.Length);
    }

    public void MarkWord(int place)
    {
        int end = place;
        while (end < Text.Length && IsWord(end)) end++;
        int start = place;
        while (start > 0 && IsWord(start - 1)) start--;
        if (start == end) end = Next(start, forward: true, byWord: false);
        Mark(start, end);
    }

    public int Next(int from, bool forward, bool byWord)
    {
        if (byWord) return forward ? NextWord(from) : PreviousWord(from);
        if (forward) return from + StringInfo.GetNextTextElementLength(Text.AsSpan(from));
        int last = 0;
        for (int at = 0; at < from; at += StringInfo.GetNextTextElementLength(Text.AsSpan(at))) last = at;
        return last;
    }

    private int NextWord(int from)
    {
        while (from < Text.Length && IsWord(from)) from++;
        while (from < Text.Length && !IsWord(from)) from++;
        return from;
    }

    private int PreviousWord(int from)
    {
        while (from > 0 && !IsWord(from - 1)) from--;
        while (from > 0 && IsWord(from - 1)) from--;
        return from;
    }

    private bool IsWord(int index) => !char.IsWhiteSpace(Text[index]) && !char.IsPunctuation(Text[index]);

    private string Clean(string typed)
    {
        var clean = new StringBuilder(typed.Length);
        foreach (var rune in typed.ReplaceLineEndings("\n").EnumerateRunes())
        {
            if (rune.Value == '\n' && IsMultiline) clean.Append('\n');
            else if (rune.Value is '\n' or '\t') clean.Append(' ');
            else if (!Rune.IsControl(rune)) clean.Append(rune);
        }
        return clean.ToString();
    }

    private static string Fit(string text, int room)
    {
        if (text.Length <= room) return text;
        int end = 0;
        while (true)
        {
            int next = end + StringInfo.GetNextTextElementLength(text.AsSpan(end));
            if (next > room) return text[..end];
            end = next;
        }
    }
}
