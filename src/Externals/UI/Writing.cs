using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Words: as labels of one line, which most texts of a screen are, and on things that are painted as a whole.</summary>
public static class Writing
{
    /// <summary>Words that don't fit are first written this much smaller, then cut.</summary>
    private const float Smallest = 0.78f;

    // Pictures are painted on several threads, but letters are shaped by one at a time.
    private static readonly Lock Pen = new();
    private static readonly TextPainter Painter = new();

    /// <summary>A label of one line. What is too long for its rectangle is written smaller, then cut.</summary>
    public static Label Line(string text, TextStyle style, Vector2? alignment = null) => new()
    {
        Text = text,
        Style = style,
        Alignment = alignment ?? At.Left,
        MaxLines = 1,
        BestFit = true,
        SmallestSize = MathF.Max(Theme.SmallestLetters, style.Size * 0.7f),
    };

    /// <summary>A label of as many close lines. What is too long for its rectangle is written smaller, then cut.</summary>
    public static Label Lines(int most, string text, TextStyle style, Vector2? alignment = null)
    {
        var label = Line(text, style with { LineHeight = 0.85f }, alignment);
        label.MaxLines = most;
        return label;
    }

    /// <summary>Writes one line on a thing: a badge, a seal.</summary>
    /// <param name="canvas">Where to write.</param>
    /// <param name="text">Any language.</param>
    /// <param name="x">The left end, middle or right end of the line, as aligned.</param>
    /// <param name="middle">The middle of its capital letters.</param>
    /// <param name="style">How the letters look.</param>
    /// <param name="align">What stands at x.</param>
    /// <param name="max">The room it has.</param>
    public static void Write(this SKCanvas canvas, string text, float x, float middle, TextStyle style,
        SKTextAlign align = SKTextAlign.Center, float max = float.MaxValue)
    {
        if (text.Length == 0) return;
        using var turn = Pen.EnterScope();
        var words = Prepare(text, style, max);
        float width = words.Size.X;
        float left = align switch { SKTextAlign.Left => x, SKTextAlign.Right => x - width, _ => x - (width / 2) };
        words.Paint(canvas, left, middle - words.Middle);
    }

    /// <summary>The width it takes when it is written.</summary>
    public static float WidthOf(string text, TextStyle style, float max = float.MaxValue)
    {
        if (text.Length == 0) return 0;
        using var turn = Pen.EnterScope();
        return Prepare(text, style, max).Size.X;
    }

    private static TextPainter Prepare(string text, TextStyle style, float max)
    {
        (Painter.Text, Painter.Style, Painter.MaxWidth, Painter.MaxLines) = (text, style, null, 1);
        float width = Painter.Size.X;
        if (width <= max) return Painter;
        Painter.Style = style with { Size = style.Size * MathF.Max(Smallest, max / width) };
        if (Painter.Size.X > max) Painter.MaxWidth = max;
        return Painter;
    }
}
