/*
 * Draws a centred row of dots, the open page's larger and in another colour, and mirrors it where
 * reading runs from the right. Page counts from 0 and is not clamped: outside the range no dot
 * stands out.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Which of several pages is open.</summary>
public sealed class PageDots : Graphic, ILayoutSource
{
    private const float Step = 22;
    private int pages = 3, page;

    public int Pages
    {
        get => pages;
        set
        {
            if (pages == value) return;
            ChangeContent(ref pages, value);
            // The preferred width grows with the number of pages, so the layout must hear of it; a
            // new Page changes only the picture.
            if (IsActive) Layouts.Changed(Rect);
        }
    }

    public int Page { get => page; set => ChangeContent(ref page, value); }

    public Vector2 PreferredSize => new(pages * Step, Step);

    protected override object? Likeness => (pages, page, Reading.IsFromRight);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // Three pages in a width of 100 give (100 - 44) / 2 = 28, so the dots stand at 28, 50 and
        // 72.
        float first = (size.Width - ((pages - 1) * Step)) / 2;
        for (int i = 0; i < pages; i++)
        {
            int place = Reading.IsFromRight ? pages - 1 - i : i;
            using var dot = Shape.Circle(first + (place * Step), size.Height / 2, i == page ? 6.5f : 4.5f);
            canvas.Fill(dot, i == page ? Theme.Sea : Theme.Shadow.Alpha(0.35f));
        }
    }
}
