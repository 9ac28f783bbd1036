using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Gives the <see cref="Label"/> beside it three small markups: <c>`predefined`</c> strings, escapes such as <c>\u1F600</c>, and
/// <c>[links](target)</c>. They are for the game's own texts; what another player has written needs <see cref="ShowRawText"/>.
/// </summary>
public sealed partial class ZuvoEmojiText : Component, IPointerClick
{
    private readonly List<PosHerfTuple> hrefReplacements = [];

    /// <summary>At every click, with <see cref="HrefOnClickedEventName"/> and the link's target, which is empty beside all links.</summary>
    public event Action<string, string>? HrefClicked;

    public event Action? TextChanged;

    public string HrefOnClickedEventName { get; init; } = "OnHrefClicked";

    public bool EscapeUnicodeCharacter { get; init; } = true;

    /// <summary>Null leaves predefined strings in the colour of the text.</summary>
    public SKColor? PredefinedStringColor { get; init; }

    /// <summary>Null leaves links in the colour of the text.</summary>
    public SKColor? HrefColor { get; init; } = Theme.SeaDeep;

    public bool ShowRawText { get; init; }

    public Func<string, string> WillInsertBackOnePredefinedString { get; init; } = static content => content;

    /// <summary>As it was set.</summary>
    public string RawText { get; private set; } = "";

    /// <summary>Reads as it is displayed, with the markups worked in.</summary>
    public string Text
    {
        get => ShowRawText ? RawText : Display();
        set
        {
            if (value == RawText) return;
            RawText = value;
            Show();
            TextChanged?.Invoke();
        }
    }

    public string TextWithoutStyle => RemoveRichTextStyleTags(Text);

    public IReadOnlyList<PosHerfTuple> Links => hrefReplacements;

    public static string RemoveRichTextStyleTags(string text)
    {
        while (TagPair().IsMatch(text)) text = TagPair().Replace(text, "$1", count: 1);
        return text;
    }

    public static string EncodeNonAsciiCharacters(string value) =>
        string.Concat(value.Select(unit => unit > 127 ? $"\\u{(int)unit:x4}" : $"{unit}"));

    /// <exception cref="FormatException">An escape holds letters that are no digits.</exception>
    public static string DecodeEncodedNonAsciiCharacters(string value) =>
        UnitEscape().Replace(
            value, match => $"{(char)int.Parse(match.Groups[1].ValueSpan, NumberStyles.HexNumber, CultureInfo.InvariantCulture)}");

    /// <summary>
    /// Hands over each character as a reader would count them, and whether it is an emoji. Halves of characters are dropped.
    /// </summary>
    public static void UpdateEmojiReplacements(string input, Action<string, bool> onEmojiChar)
    {
        for (var pieces = StringInfo.GetTextElementEnumerator(input); pieces.MoveNext();)
        {
            string piece = pieces.GetTextElement();
            if (Rune.TryGetRuneAt(piece, 0, out _)) onEmojiChar(piece, EmojiRuns.IsEmoji(piece));
        }
    }

    /// <summary>The target of the link under a point of the screen; empty where there is none.</summary>
    public string RaycastOnHrefs(Vector2 screenPoint) =>
        Rect.FromScreen(screenPoint) is var local
        && int.TryParse(GetComponent<Label>()!.LinkAt(new(local.X - Rect.Bounds.Min.X, Rect.Bounds.Max.Y - local.Y)), out int index)
        && index >= 0 && index < hrefReplacements.Count
            ? hrefReplacements[index].Href
            : "";

    public void OnPointerClick(PointerEvent e) => HrefClicked?.Invoke(HrefOnClickedEventName, RaycastOnHrefs(e.Position));

    protected override void OnCreated() => Show();

    [GeneratedRegex(@"<[^>]+>(.*)<\s*/[^>]+>")]
    private static partial Regex TagPair();

    [GeneratedRegex("`([^`]*)`")]
    private static partial Regex Predefined();

    [GeneratedRegex(@"\\[uU]([0-9a-fA-F]+)")]
    private static partial Regex PointEscape();

    [GeneratedRegex(@"\\u([a-zA-Z0-9]{4})")]
    private static partial Regex UnitEscape();

    [GeneratedRegex(@"\[([^\]]+)\]\(([^\]]+)\)")]
    private static partial Regex Link();

    private static string Tinted(string text, SKColor? color) =>
        color is { } c ? $"<color=#{c.Red:X2}{c.Green:X2}{c.Blue:X2}{c.Alpha:X2}>{text}</color>" : text;

    /// <summary>The first escape that names no character ends it.</summary>
    private static string Unescape(string text)
    {
        bool hasEnded = false;
        return PointEscape().Replace(text, match =>
        {
            hasEnded |= !int.TryParse(match.Groups[1].ValueSpan, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int point)
                || !Rune.IsValid(point);
            return hasEnded ? match.Value : char.ConvertFromUtf32(point);
        });
    }

    private string Display()
    {
        string text = Predefined().Replace(
            RawText, match => Tinted(WillInsertBackOnePredefinedString(match.Groups[1].Value), PredefinedStringColor));
        if (EscapeUnicodeCharacter) text = Unescape(text);
        hrefReplacements.Clear();
        int removed = 0;
        return Link().Replace(text, match =>
        {
            string words = match.Groups[1].Value;
            hrefReplacements.Add(new(match.Index - removed, match.Index - removed + words.Length, match.Groups[2].Value));
            removed += match.Length - words.Length;
            return words;
        });
    }

    private void Show()
    {
        if (GetComponent<Label>() is not { } label) return;
        string text = Text;
        foreach (var (index, (start, end, _)) in hrefReplacements.Index().Reverse())
            text = $"{text[..start]}<link={index}>{Tinted(text[start..end], HrefColor)}</link>{text[end..]}";
        (label.Markup, label.Text) = (!ShowRawText, text);
    }

    /// <summary>A link: where it stands in the displayed text, and where it leads.</summary>
    public readonly record struct PosHerfTuple(int Start, int End, string Href);
}
