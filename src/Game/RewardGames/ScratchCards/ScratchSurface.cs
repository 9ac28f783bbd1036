using System.Collections;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>
/// A cover that a round brush under the held pointer takes away. Its places are measured from its upper left corner, y down.
/// </summary>
public sealed class ScratchSurface(SKSize sheet, Action<SKCanvas> paintCover) : Graphic, IPointerDown, IDrag
{
    public const float BrushRadius = 27;

    private const float Sharpness = 2;

    /// <summary>What is bare is counted on a grid of this width.</summary>
    private const int Cell = 4;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly int columns = (int)(sheet.Width / Cell), rows = (int)(sheet.Height / Cell);
    private SKSurface? cover;
    private SKImage? picture;
    private SKPoint brush;

    /// <summary>The brush has taken something away, and is at this place of the rectangle's own space.</summary>
    public event Action<Vector2>? Scratched;

    public bool TakesStrokes { get; set; }

    protected override bool IsCached => false;

    private BitArray Bare => field ??= new BitArray(columns * rows);

    private SKSurface Cover => cover ??= NewCover();

    /// <summary>From 0 to 1.</summary>
    public float BareShareOf(SKRect area)
    {
        int all = 0, bare = 0;
        foreach (var (index, _) in CellsIn(area)) (all, bare) = (all + 1, bare + (Bare[index] ? 1 : 0));
        return all == 0 ? 0 : bare / (float)all;
    }

    public void Reveal(SKRect area)
    {
        foreach (var (index, _) in CellsIn(area)) Bare[index] = true;
        using var eraser = new SKPaint { BlendMode = SKBlendMode.Clear };
        Change().DrawRect(area.Grow(3), eraser);
    }

    /// <summary>A gust from the left takes all that is left.</summary>
    /// <param name="seconds">Until the last grain has gone.</param>
    /// <param name="follow">Is told where the gust is, in the rectangle's own space.</param>
    public void BlowAway(float seconds, Action<Vector2> follow)
    {
        float start = -BrushRadius, end = sheet.Width + (3 * BrushRadius);
        Tweens.Value(0f, 1f, seconds, Blow).For(this).Ease(Ease.InSine).OnComplete(() => Change().Clear());

        void Blow(float share)
        {
            float front = float.Lerp(start, end, share);
            using var eraser = ShapeLayers.Pen(2 * BrushRadius, SKColors.Black);
            eraser.BlendMode = SKBlendMode.Clear;
            var canvas = Change();
            for (float y = 0; y < sheet.Height + BrushRadius; y += BrushRadius)
                canvas.DrawLine(start, y, front + (BrushRadius * MathF.Sin((y * 0.11f) + (share * 7))), y, eraser);
            var (min, max) = Rect.Bounds;
            follow(new Vector2(min.X + MathF.Min(front, sheet.Width), (min.Y + max.Y + ((max.Y - min.Y) * MathF.Sin(front))) / 2));
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        brush = PlaceOf(e);
        OnDrag(e);
    }

    /// <summary>The whole way since the last place is swept, however fast the hand was.</summary>
    public void OnDrag(PointerEvent e)
    {
        (var from, brush) = (brush, PlaceOf(e));
        if (!TakesStrokes || e.Button != PointerButton.Left) return;
        bool tookAny = false;
        foreach (var (index, middle) in CellsIn(new SKRect(from.X, from.Y, brush.X, brush.Y).Standardized.Grow(BrushRadius)))
        {
            if (!Bare[index] && DistanceFromStroke(middle, from, brush) <= BrushRadius) tookAny = Bare[index] = true;
        }
        using var eraser = ShapeLayers.Pen(2 * BrushRadius, SKColors.Black);
        eraser.BlendMode = SKBlendMode.Clear;
        Change().DrawLine(from, brush, eraser);
        if (tookAny) Scratched?.Invoke(Rect.FromScreen(e.Position));
    }

    protected override void Paint(SKCanvas canvas, SKSize size) =>
        canvas.DrawImage(picture ??= Cover.Snapshot(), SKRect.Create(size), Smooth);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        picture?.Dispose();
        cover?.Dispose();
    }

    private static float DistanceFromStroke(Vector2 point, SKPoint from, SKPoint to)
    {
        Vector2 start = new(from.X, from.Y), way = new Vector2(to.X, to.Y) - start;
        float along = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - start, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, start + (way * along));
    }

    /// <summary>The picture goes first: while it lives, the cover would be copied for every stroke.</summary>
    private SKCanvas Change()
    {
        picture?.Dispose();
        picture = null;
        Invalidate();
        return Cover.Canvas;
    }

    private SKSurface NewCover()
    {
        var surface = SKSurface.Create(new SKImageInfo((int)(sheet.Width * Sharpness), (int)(sheet.Height * Sharpness)));
        surface.Canvas.Scale(Sharpness);
        paintCover(surface.Canvas);
        return surface;
    }

    private SKPoint PlaceOf(PointerEvent e)
    {
        var (own, (min, max)) = (Rect.FromScreen(e.Position), Rect.Bounds);
        return new SKPoint(own.X - min.X, max.Y - own.Y);
    }

    private IEnumerable<(int Index, Vector2 Middle)> CellsIn(SKRect area)
    {
        for (int row = Math.Max(0, (int)(area.Top / Cell)); row < Math.Min(rows, area.Bottom / Cell); row++)
        {
            for (int column = Math.Max(0, (int)(area.Left / Cell)); column < Math.Min(columns, area.Right / Cell); column++)
                yield return ((row * columns) + column, new Vector2(column + 0.5f, row + 0.5f) * Cell);
        }
    }
}
