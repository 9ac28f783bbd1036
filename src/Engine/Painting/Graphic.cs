using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something that can be seen in the rectangle of its object.</summary>
public abstract class Graphic : Component
{
    private SKColor color = SKColors.White;
    private SKColorFilter? tint;
    private float alpha = 1;
    private KeptPicture? kept;
    private Effect? effect;
    private float fill = 1, hitThreshold;
    private FillWay fillWay;
    private bool hasFailed;
    private long version;

    /// <summary>Multiplies every colour; white leaves all as it is.</summary>
    public SKColor Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            tint?.Dispose();
            tint = value.WithAlpha(255) == SKColors.White ? null : SKColorFilter.CreateBlendMode(value.WithAlpha(255), SKBlendMode.Modulate);
            Invalidate();
        }
    }

    public float Alpha { get => alpha; set => Change(ref alpha, value); }

    /// <summary>Changes the colours of the finished graphic.</summary>
    public Effect? Effect
    {
        get => effect;
        set
        {
            if (!Effect.Exchange(ref effect, value, Invalidate)) return;
            kept?.ForgetEffect();
            Invalidate();
        }
    }

    /// <summary>How much of the graphic is shown, from 0 to 1: progress bars, clocks.</summary>
    public float Fill { get => fill; set => Change(ref fill, value); }

    public FillWay FillWay { get => fillWay; set => Change(ref fillWay, value); }

    /// <summary>Where the graphic is less opaque than this, from 0 to 1, the pointer reaches what lies below.</summary>
    public float HitThreshold { get => hitThreshold; set => hitThreshold = value; }

    /// <summary>Catches the pointer; switched off, what lies below gets it.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>How far shadows and outlines reach beyond the rectangle.</summary>
    protected virtual float Overhang => 0;

    /// <summary>Painted once into a picture that is copied each frame. What changes in every frame, or is just a flat colour, says no.</summary>
    protected virtual bool IsCached => true;

    /// <summary>
    /// All that the painting depends on, besides the size, as a value with equality. Graphics of one kind that are alike share
    /// their picture, what is opened again needs no painting, and several may be painted at once on different threads. Null
    /// for a picture of its own.
    /// </summary>
    protected virtual object? Likeness => null;

    protected float Opacity => alpha * (color.Alpha / 255f);

    /// <summary>What is painted changed: paints it anew with the next frame.</summary>
    public virtual void Repaint()
    {
        kept?.Dispose();
        hasFailed = false;
        Invalidate();
    }

    /// <summary>Whether a point (from the upper left corner, y down) belongs to the graphic, for the pointer.</summary>
    public virtual bool Contains(Vector2 point)
    {
        var size = Rect.Size;
        bool isInside = point.X >= 0 && point.Y >= 0 && point.X <= size.X && point.Y <= size.Y;
        return isInside && (hitThreshold <= 0 || OpacityAt(point) >= hitThreshold);
    }

    /// <summary>Paints in the rectangle's units; y runs down from its upper left corner.</summary>
    protected abstract void Paint(SKCanvas canvas, SKSize size);

    /// <summary>
    /// For what isn't cached: paints with the brush's opacity and tint. That takes a sheet of its own, unless a graphic that
    /// paints no pixel twice does it by itself.
    /// </summary>
    protected virtual void Paint(SKCanvas canvas, SKSize size, SKPaint brush)
    {
        if (brush.Color.Alpha < 255 || brush.ColorFilter is not null) canvas.SaveLayer(PaintedArea, brush);
        Paint(canvas, size);
    }

    protected internal override void OnEnabled()
    {
        World.Display.Expect();
        Invalidate();
    }

    protected internal override void OnDisabled() => Invalidate();

    protected internal override void OnDestroyed()
    {
        kept?.Dispose();
        if (effect is not null) effect.Changed -= Invalidate;
    }

    /// <summary>All that the graphic may paint on, from the upper left corner of its rectangle, y down.</summary>
    internal virtual SKRect PaintedArea
    {
        get
        {
            var size = Rect.Size;
            float overhang = Overhang;
            return new SKRect(-overhang, -overhang, size.X + overhang, size.Y + overhang);
        }
    }

    /// <summary>An upper bound of the painted area, for graphics whose exact one is costly to compute. Out of sight they needn't.</summary>
    internal virtual SKRect? WidestArea => null;

    /// <summary>Notes what is to be seen of the graphic inside an area, in pixels.</summary>
    internal void Note(ChangedAreas changes, in SKMatrix toPixels, float outerAlpha, in SKRect open, GroupAlpha? group)
    {
        float visible = outerAlpha * Opacity;
        if (!CanBeSeen(visible) || IsSurelyOutside(open, toPixels)) return;
        var place = SKRect.Intersect(PlaceOnWindow(toPixels, PaintedArea), open);
        if (place.IsEmpty) return;
        changes.Note(this, version, toPixels, visible, place, group);
        kept?.Keep();
    }

    /// <summary>Puts the graphic on the frame.</summary>
    internal void Show(PaintContext context, in SKMatrix toPixels, float outerAlpha)
    {
        float visible = outerAlpha * Opacity;
        if (!CanBeSeen(visible)) return;
        var canvas = context.Canvas;
        canvas.ResetMatrix();
        if (WidestArea is { } widest && canvas.QuickReject(toPixels.MapRect(widest))) return;
        var reach = PaintedArea;
        var place = PlaceOnWindow(toPixels, reach);
        if (!context.Touches(place)) return;
        if (canvas.QuickReject(place)) return;

        int restore = canvas.Save(), rough = context.RoughThings;
        try
        {
            Put(context, toPixels, reach, visible);
        }
        catch (Exception exception)
        {
            // Once is enough: it is left out until it changes.
            hasFailed = true;
            EngineLog.Error($"{Name} can't be painted.");
            EngineLog.Exception(exception);
        }
        canvas.RestoreToCount(restore);
        if (context.RoughThings > rough) version++;
    }

    /// <summary>By its widest area alone, so it may be false for something outside.</summary>
    internal bool IsSurelyOutside(in SKRect open, in SKMatrix toPixels) =>
        WidestArea is { } widest && !toPixels.MapRect(widest).IntersectsWith(open);

    /// <summary>Copies are shifted to whole pixels, and stretched ones have soft edges.</summary>
    private static SKRect PlaceOnWindow(in SKMatrix toPixels, in SKRect reach) => SKRect.Inflate(toPixels.MapRect(reach), 2, 2);

    private bool CanBeSeen(float visible) => !hasFailed && visible > 0.002f && fill > 0 && Rect.Size is { X: > 0, Y: > 0 };

    /// <summary>Nobody shall wait for the next <see cref="Repaint"/>: see <see cref="KeptPicture.PaintAside"/>.</summary>
    private protected IEnumerator<Wait> PaintAside() => kept?.PaintAside() ?? Enumerable.Empty<Wait>().GetEnumerator();

    protected void Invalidate()
    {
        version++;
        if (HasOwner) SceneObject.World?.Invalidate();
    }

    /// <summary>Sets what only the copying depends on.</summary>
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Invalidate();
    }

    /// <summary>Sets what the painting depends on.</summary>
    protected void ChangeContent<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Repaint();
    }

    private void Put(PaintContext context, in SKMatrix toPixels, in SKRect reach, float visible)
    {
        var canvas = context.Canvas;
        var size = new SKSize(Rect.Size.X, Rect.Size.Y);
        var brush = context.Brush;
        brush.Color = SKColors.White.WithAlpha((byte)MathF.Round(visible * 255));
        brush.ColorFilter = tint;
        if (fill < 1)
        {
            canvas.SetMatrix(toPixels);
            Fills.ClipTo(canvas, SKRect.Create(size), fillWay, fill);
        }
        if (IsCached || effect is not null)
        {
            (kept ??= new KeptPicture(PaintContent, LikenessOfKind)).Draw(context, toPixels, reach, brush, effect, size);
            return;
        }
        if (context.Ahead is not null) return;
        canvas.SetMatrix(toPixels);
        Paint(canvas, size, brush);
    }

    /// <summary>Paints the graphic onto the single pixel that is asked for.</summary>
    private float OpacityAt(Vector2 point)
    {
        using var pixel = SKSurface.Create(new SKImageInfo(1, 1));
        pixel.Canvas.Translate(-point.X + 0.5f, -point.Y + 0.5f);
        Paint(pixel.Canvas, new SKSize(Rect.Size.X, Rect.Size.Y));
        using var pixels = pixel.PeekPixels();
        return pixels.GetPixelColor(0, 0).Alpha / 255f;
    }

    private object? LikenessOfKind() => Likeness is { } likeness ? (GetType(), likeness) : null;

    private void PaintContent(SKCanvas canvas) => Paint(canvas, new SKSize(Rect.Size.X, Rect.Size.Y));
}
