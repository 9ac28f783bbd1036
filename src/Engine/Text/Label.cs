using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a text in its rectangle.</summary>
public sealed class Label : Graphic
{
    private readonly TextPainter painter = new();
    private Vector2 alignment = At.TopLeft;
    private bool wrap = true;

    public string Text
    {
        get => painter.Text;
        set
        {
            if (painter.Text == value) return;
            painter.Text = value;
            Repaint();
        }
    }

    public TextStyle Style
    {
        get => painter.Style;
        set
        {
            if (painter.Style == value) return;
            painter.Style = value;
            Repaint();
        }
    }

    /// <summary>Where the text stands in the rectangle, as in <c>At.Center</c>.</summary>
    public Vector2 Alignment { get => alignment; set => ChangeContent(ref alignment, value); }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    public bool Wrap { get => wrap; set => ChangeContent(ref wrap, value); }

    public int? MaxLines
    {
        get => painter.MaxLines;
        set
        {
            if (painter.MaxLines == value) return;
            painter.MaxLines = value;
            Repaint();
        }
    }

    /// <summary>The size at which all of the text stands in one line, or in lines as wide as the rectangle.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            painter.MaxWidth = wrap ? Rect.Size.X : null;
            return painter.Size;
        }
    }

    protected override float Overhang => Style.Size * 0.3f;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        painter.MaxWidth = wrap ? size.Width : null;
        var taken = painter.Size;
        painter.Paint(canvas, (size.Width - taken.X) * alignment.X, (size.Height - taken.Y) * (1 - alignment.Y));
    }
}
