using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>
/// Lays out a text and paints it. The text is kept in logical order; direction, shaping, fonts for missing letters and
/// line breaks are found here. Lengths are units, y runs down, and places in the text count as in the string itself.
/// </summary>
public sealed class TextPainter
{
    private readonly TextBlock block = new() { FontMapper = Fonts.Instance };
    private string text = "";
    private TextStyle style = TextStyle.Default;
    private float? maxWidth;
    private int? maxLines;
    private bool isStale = true;

    static TextPainter() => FontFallback.CharacterMatcher = Fonts.Instance;

    public string Text { get => text; set => Change(ref text, value); }

    public TextStyle Style { get => style; set => Change(ref style, value); }

    /// <summary>Lines are wrapped at this width; null keeps them whole.</summary>
    public float? MaxWidth { get => maxWidth; set => Change(ref maxWidth, value); }

    public int? MaxLines { get => maxLines; set => Change(ref maxLines, value); }

    public Vector2 Size
    {
        get
        {
            Update();
            return new Vector2(block.MeasuredWidth, block.MeasuredHeight);
        }
    }

    /// <summary>From the top of the text to the line on which its first letters stand.</summary>
    public float Baseline
    {
        get
        {
            Update();
            return block.Lines.Count == 0 ? 0 : block.Lines[0].BaseLine;
        }
    }

    public int LineCount
    {
        get
        {
            Update();
            return block.Lines.Count;
        }
    }

    /// <summary>Not all of the text found its place.</summary>
    public bool IsCut
    {
        get
        {
            Update();
            return block.Truncated;
        }
    }

    /// <summary>Paints with the upper left corner of the text at this point.</summary>
    public void Paint(SKCanvas canvas, float x, float y)
    {
        Update();
        block.Paint(canvas, new SKPoint(x, y));
    }

    private void Update()
    {
        if (!isStale) return;
        isStale = false;
        block.Clear();
        block.MaxWidth = maxWidth;
        block.MaxLines = maxLines;
        block.AddText(text, new Style
        {
            FontFamily = style.Family, FontSize = style.Size, FontWeight = style.Weight, FontItalic = style.Italic,
            TextColor = style.Color, LetterSpacing = style.Tracking * style.Size, LineHeight = style.LineHeight,
        });
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isStale = true;
    }
}
