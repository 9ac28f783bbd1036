using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows a text in its rectangle.</summary>
public sealed class Label : Graphic, ILayoutSource
{
    /// <summary>Letters narrower than this look like another font.</summary>
    private const float Narrowest = 0.84f, NarrowingStep = 0.04f;

    private readonly TextPainter painter = new();
    private Vector2 alignment = At.TopLeft;
    private bool wrap = true, bestFit;
    private float smallestSize = 15, overflow, narrowing = 1;
    private Vector2 arrangedRoom, corner;
    private bool isArranged;
    private Vector2? natural;
    private float wrappedAt = float.NaN, wrappedHeight;

    public string Text
    {
        get => painter.Text;
        set
        {
            painter.Text = value;
            if (painter.IsStale) Repaint();
        }
    }

    /// <summary>What is read: the text without its markup.</summary>
    public string Shown => painter.Shown;

    public TextStyle Style
    {
        get => painter.Style;
        set
        {
            painter.Style = value;
            if (painter.IsStale) Repaint();
        }
    }

    /// <summary>The font family; languages may ask for one of their own.</summary>
    public string Font { get => Style.Family; set => Style = Style with { Family = value }; }

    /// <summary>The text holds markup. Off by default: what players wrote is shown as they wrote it.</summary>
    public bool Markup
    {
        get => painter.Markup;
        set
        {
            painter.Markup = value;
            if (painter.IsStale) Repaint();
        }
    }

    /// <summary>Where the text stands in the rectangle, as in <c>At.Center</c>. The middle is that of the capitals, as the eye sees it.</summary>
    public Vector2 Alignment { get => alignment; set => ChangeContent(ref alignment, value); }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    public bool Wrap { get => wrap; set => ChangeContent(ref wrap, value); }

    /// <summary>What does not fit into as many lines is replaced by an ellipsis.</summary>
    public int? MaxLines
    {
        get => painter.MaxLines;
        set
        {
            painter.MaxLines = value;
            if (painter.IsStale) Repaint();
        }
    }

    /// <summary>Writes smaller until everything fits, down to <see cref="SmallestSize"/>; then a little narrower, if that helps.</summary>
    public bool BestFit { get => bestFit; set => ChangeContent(ref bestFit, value); }

    public float SmallestSize { get => smallestSize; set => ChangeContent(ref smallestSize, value); }

    /// <summary>The size in which the text is written, once <see cref="BestFit"/> has had its say.</summary>
    public float ShownSize
    {
        get
        {
            Arrange();
            return Style.Size * painter.Scale;
        }
    }

    /// <summary>There was no room for all of it.</summary>
    public bool IsCut
    {
        get
        {
            Arrange();
            return painter.IsCut;
        }
    }

    /// <inheritdoc cref="TextPainter.TearsWords"/>
    public bool TearsWords
    {
        get
        {
            Arrange();
            return painter.TearsWords;
        }
    }

    /// <summary>How far the text reaches beyond the rectangle.</summary>
    public float Overflow
    {
        get
        {
            Arrange();
            return overflow;
        }
    }

    public Vector2 PreferredSize => new(PreferredWidth, PreferredHeight);

    public float PreferredWidth => Natural.X;

    public float PreferredHeight
    {
        get
        {
            float room = HasOwner ? Rect.Size.X : float.MaxValue;
            if (!wrap || room >= Natural.X) return Natural.Y;
            if (wrappedAt != room) (wrappedAt, wrappedHeight) = (room, Measure(room).Y);
            return wrappedHeight;
        }
    }

    protected override float Overhang
    {
        get
        {
            Arrange();
            return overflow + AroundLetters;
        }
    }

    /// <summary>So many lines can't be higher, whatever is written there; how wide they are is left open.</summary>
    internal override SKRect? WidestArea
    {
        get
        {
            const float anyWidth = 10_000;
            if (painter.MaxLines is not { } lines || painter.Markup) return null;
            var size = Rect.Size;
            float height = (lines * Style.Size * 3 * MathF.Max(1, Style.LineHeight)) + AroundLetters;
            return new SKRect(-anyWidth, -height, size.X + anyWidth, size.Y + height);
        }
    }

    /// <summary>What the link under a point (from the upper left corner, y down) stands for.</summary>
    public string? LinkAt(Vector2 point)
    {
        Arrange();
        return painter.LinkAt(point with { X = point.X / narrowing } - corner);
    }

    /// <summary>The rectangles that a part of the shown text covers, from the upper left corner, y down.</summary>
    public List<SKRect> BoxesOf(int start, int length)
    {
        Arrange();
        var boxes = new List<SKRect>();
        painter.AddBoxes(start, length, boxes);
        return boxes.ConvertAll(box =>
            SKRect.Create((box.Left + corner.X) * narrowing, box.Top + corner.Y, box.Width * narrowing, box.Height));
    }

    public override void Repaint()
    {
        isArranged = false;
        natural = null;
        wrappedAt = float.NaN;
        if (HasOwner) Layouts.Changed(Rect);
        base.Repaint();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        Arrange();
        canvas.Save();
        canvas.Scale(narrowing, 1);
        painter.Paint(canvas, corner.X, corner.Y);
        canvas.Restore();
    }

    /// <summary>What shadows, outlines and the letters' own tails take.</summary>
    private float AroundLetters
    {
        get
        {
            float reach = Style.Size * 0.3f;
            if (Style.Outline is { } outline) reach += outline.Width;
            if (Style.Shadow is { } shadow) reach += MathF.Max(MathF.Abs(shadow.X), MathF.Abs(shadow.Y)) + (shadow.Blur * 3);
            return reach;
        }
    }

    /// <summary>The size of the text when no line is broken.</summary>
    private Vector2 Natural
    {
        get
        {
            if (natural is { } known) return known;
            var size = Measure(null);
            natural = size = size with { X = MathF.Ceiling(size.X) };
            return size;
        }
    }

    private Vector2 Measure(float? width)
    {
        isArranged = false;
        painter.Scale = 1;
        painter.MaxWidth = width;
        return painter.Size;
    }

    /// <summary>Fits the text into the rectangle, unless it was done for this text and size.</summary>
    private void Arrange()
    {
        var room = Rect.Size;
        if (isArranged && room == arrangedRoom) return;
        isArranged = true;
        arrangedRoom = room;
        painter.Alignment = alignment.X;
        painter.Scale = 1;
        Narrow(1);
        if (bestFit) Fit(room);
        room.X /= narrowing;
        var taken = painter.Size;
        float width = painter.MaxWidth ?? taken.X;
        float top = (room.Y - taken.Y) * (1 - alignment.Y);
        float toEye = (taken.Y / 2) - painter.Middle;
        corner = new Vector2((room.X - width) * alignment.X, top + (toEye * (1 - MathF.Abs((2 * alignment.Y) - 1))));
        overflow = MathF.Max(0, MathF.Max(taken.X - room.X, taken.Y - room.Y));
        if (alignment.X == 0.5f) painter.EvenOut();
    }

    private void Fit(Vector2 room)
    {
        if (Fits(room)) return;
        float fits = MathF.Min(1, smallestSize / Style.Size), tooLarge = 1;
        while ((tooLarge - fits) * Style.Size > 0.25f)
        {
            painter.Scale = (fits + tooLarge) / 2;
            if (Fits(room)) fits = painter.Scale;
            else tooLarge = painter.Scale;
        }
        painter.Scale = fits;
        if (IsWhole) return;
        Narrow(Narrowest);
        bool helps = IsWhole;
        Narrow(1);
        while (helps && !IsWhole && narrowing > Narrowest) Narrow(MathF.Max(Narrowest, narrowing - NarrowingStep));
    }

    /// <summary>Narrow letters are laid out in a wider room, and pressed together when they are painted.</summary>
    private void Narrow(float share)
    {
        narrowing = share;
        painter.MaxWidth = wrap || painter.MaxLines is not null ? arrangedRoom.X / share : null;
    }

    /// <summary>A single line that is too tall gains nothing by narrow letters.</summary>
    private bool IsWhole => Fits(new Vector2(arrangedRoom.X / narrowing, painter.LineCount > 1 ? arrangedRoom.Y : float.MaxValue));

    private bool Fits(Vector2 room) => painter.Size.X <= room.X + 0.01f && painter.Size.Y <= room.Y + 0.01f && !painter.IsCut && !painter.TearsWords;
}
