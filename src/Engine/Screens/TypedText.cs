using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The text of a <see cref="TextField"/>, with its caret and what is marked. It shows the part around the caret.</summary>
public sealed class TypedText : Graphic
{
    private const float CaretWidth = 2;

    private readonly TextPainter painter = new();
    private readonly List<SKRect> boxes = [];
    private string text = "", composed = "";
    private int caret, markStart, markEnd, composedCaret;
    private bool isPassword, isMultiline, isEdited, showsCaret;
    private Vector2 scroll;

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

    public SKColor CaretColor { get; set; } = SKColors.Black;

    public SKColor SelectionColor { get; set; } = new(0x10, 0xA5, 0xAE, 0x55);

    protected override bool IsCached => false;

    internal bool ShowsCaret { get => showsCaret; set => ChangeContent(ref showsCaret, value); }

    internal void Show(TextEditor editor, bool edited, bool asPassword, string composition = "", int compositionCaret = 0)
    {
        isEdited = edited;
        (text, caret, markStart, markEnd) = (editor.Text, editor.Caret, editor.Start, editor.End);
        (isPassword, isMultiline) = (asPassword, editor.IsMultiline);
        (composed, composedCaret) = (composition, Math.Clamp(compositionCaret, 0, composition.Length));
        string shown = isPassword ? Dots(text) : text.Insert(caret, composed);
        painter.Text = isMultiline ? shown : shown.Replace('\n', ' ');
        Repaint();
    }

    /// <summary>The place in the text that is nearest to a point, from the upper left corner, y down.</summary>
    internal int PlaceAt(Vector2 point)
    {
        LayOut(Rect.Size);
        int shown = painter.PlaceAt(point + scroll);
        if (!isPassword) return shown <= caret ? shown : Math.Max(caret, shown - composed.Length);
        int place = 0;
        for (int i = 0; i < shown && place < text.Length; i++) place += StringInfo.GetNextTextElementLength(text.AsSpan(place));
        return place;
    }

    /// <summary>The place one line up or down, at this distance from the left.</summary>
    internal int PlaceBeside(int place, int lines, float x)
    {
        LayOut(Rect.Size);
        var now = painter.CaretAt(Shown(place));
        float y = now.MidY + (lines * now.Height);
        if (y < 0) return 0;
        return y > painter.Size.Y ? text.Length : painter.PlaceAt(new Vector2(x, y));
    }

    /// <summary>The first or last place of the line in which a place lies.</summary>
    internal int EndOfLine(int place, bool last)
    {
        LayOut(Rect.Size);
        var now = painter.CaretAt(Shown(place));
        int first = place, end = place;
        while (first > 0 && text[first - 1] != '\n' && IsOnLine(first - 1, now)) first--;
        while (end < text.Length && text[end] != '\n' && IsOnLine(end + 1, now)) end++;
        return last ? end : first;
    }

    /// <summary>Where the caret stands, from the upper left corner, y down.</summary>
    public SKRect Caret
    {
        get
        {
            LayOut(Rect.Size);
            var place = painter.CaretAt(Shown(caret) + composedCaret);
            place.Offset(-scroll.X, -scroll.Y);
            return place;
        }
    }

    internal float CaretX => Caret.Left + scroll.X;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        LayOut(new Vector2(size.Width, size.Height));
        canvas.ClipRect(new SKRect(-CaretWidth, 0, size.Width + CaretWidth, size.Height));
        canvas.Translate(-scroll.X, -scroll.Y);
        using var paint = new SKPaint { IsAntialias = true, Color = SelectionColor };
        if (markStart < markEnd) PaintBoxes(canvas, Shown(markStart), Shown(markEnd), paint, isLine: false);
        painter.Paint(canvas, 0, 0);
        paint.Color = CaretColor;
        if (composed.Length > 0) PaintBoxes(canvas, caret, caret + composed.Length, paint, isLine: true);
        if (!showsCaret) return;
        var place = painter.CaretAt(Shown(caret) + composedCaret);
        canvas.DrawRect(place.Left - (CaretWidth / 2), place.Top, CaretWidth, place.Height, paint);
    }

    private void PaintBoxes(SKCanvas canvas, int start, int end, SKPaint paint, bool isLine)
    {
        boxes.Clear();
        painter.AddBoxes(start, end - start, boxes);
        foreach (var box in boxes) canvas.DrawRect(isLine ? new SKRect(box.Left, box.Bottom - 2, box.Right, box.Bottom - 1) : box, paint);
    }

    /// <summary>
    /// Lines of writings that run from right to left begin at the right. While the text is edited its caret is always
    /// within the view, otherwise its beginning.
    /// </summary>
    private void LayOut(Vector2 size)
    {
        bool fromRight = WritingDirection.IsFromRight(painter.Text, withoutLetters: World.Input.ReadsFromRight);
        painter.MaxWidth = isMultiline ? size.X : null;
        painter.Alignment = fromRight ? 1 : 0;
        var taken = painter.Size;
        var place = painter.CaretAt(isEdited ? Shown(caret) + composedCaret : 0);
        float free = size.X - taken.X;
        scroll.X = isMultiline ? 0 : free >= 0
            ? (fromRight ? -free : 0)
            : Math.Clamp(Math.Clamp(scroll.X, place.Left - size.X, place.Left), 0, -free);
        // Nothing takes no room, but its caret does.
        free = size.Y - MathF.Max(taken.Y, place.Height);
        scroll.Y = free >= 0
            ? (isMultiline ? 0 : -free / 2)
            : Math.Clamp(Math.Clamp(scroll.Y, place.Bottom - size.Y, place.Top), 0, -free);
    }

    private bool IsOnLine(int place, in SKRect line) => painter.CaretAt(Shown(place)).Top == line.Top;

    private int Shown(int place)
    {
        if (!isPassword) return place <= caret ? place : place + composed.Length;
        return new StringInfo(text[..place]).LengthInTextElements;
    }

    private static string Dots(string text) => new('•', new StringInfo(text).LengthInTextElements);
}
