using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>A <see cref="TextStyle"/> as the text layout wants to see it.</summary>
internal sealed class LetterStyle(TextStyle look, float scale, bool isEmoji, TextDirection direction = TextDirection.Auto) : IStyle
{
    /// <summary>Emoji fill their whole square; at full size they would look larger than the letters beside them.</summary>
    private const float EmojiSize = 0.9f;

    public TextStyle Look { get; } = look;

    public bool IsEmoji { get; } = isEmoji;

    /// <summary>In units, after fitting.</summary>
    public float Size { get; } = look.Size * scale;

    public string FontFamily => IsEmoji ? Fonts.EmojiFamily : Look.Family;

    public float FontSize => IsEmoji ? Size * EmojiSize : Size;

    public int FontWeight => IsEmoji ? 400 : Look.Weight;

    public SKFontStyleWidth FontWidth => SKFontStyleWidth.Normal;

    public bool FontItalic => Look.Italic && !IsEmoji;

    public UnderlineStyle Underline => UnderlineStyle.None;

    public StrikeThroughStyle StrikeThrough => StrikeThroughStyle.None;

    public float LineHeight => 1;

    public SKColor TextColor => Look.Color;

    public SKColor BackgroundColor => SKColor.Empty;

    public SKColor HaloColor => SKColor.Empty;

    public float HaloWidth => 0;

    public float HaloBlur => 0;

    public float LetterSpacing => Look.Tracking * Size;

    public FontVariant FontVariant => FontVariant.Normal;

    public TextDirection TextDirection => direction;

    public char ReplacementCharacter => '\0';
}
