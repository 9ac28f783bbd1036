using SkiaSharp;

namespace Engine;

/// <summary>
/// A rich thing is painted once, as it stands on the window, and then only copied. At rest it lies on whole pixels and is
/// as sharp as if painted in place; while it grows or turns, the last picture is stretched, and painted anew when it rests.
/// </summary>
/// <param name="paint">Paints the thing in its own units.</param>
/// <param name="likeness">
/// All that the painting depends on, besides place and size: things alike share a picture. Null for those that have their own.
/// </param>
public sealed class KeptPicture(Action<SKCanvas> paint, Func<object?>? likeness = null) : IDisposable
{
    private const int LargestSide = 8192;

    /// <summary>For so many frames a picture that is painted on another thread isn't asked for.</summary>
    private const int FramesAside = 3;

    private static readonly SKSamplingOptions Copied = new(SKFilterMode.Nearest);
    // Blending two levels as well would take twenty times as long without a graphics card.
    private static readonly SKSamplingOptions Stretched = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    private static readonly SKSamplingOptions Shifted = new(SKFilterMode.Linear);

    private static readonly List<KeptPicture> All = [];
    private static long frame;

    private SharedPicture? picture;
    private long lastUse;
    private int slot;
    private SKMatrix painted, last;
    private SKRect area;
    private SKPointI corner;
    private SKShader? shaded;
    private int shadedVersion;
    private (Task<SKImage> Image, SKMatrix Shape, long Due)? coming;

    /// <summary>
    /// For large things in space, whose painting may be called on another thread: there they are painted when they come to rest,
    /// while the last picture is still stretched.
    /// </summary>
    public bool RestsAside { get; init; }

    /// <summary>Has no sharp edge that would show how it leans while it moves.</summary>
    public bool IsSoft { get; init; }

    internal bool IsPainted => picture is not null;

    /// <summary>It is seen, though nothing has to be painted.</summary>
    internal void Keep() => lastUse = frame;

    /// <summary>Copies the picture; it is painted first when there is none that fits.</summary>
    /// <param name="context">The frame.</param>
    /// <param name="toPixels">From the thing's own units to pixels.</param>
    /// <param name="reach">All that is painted, in its own units.</param>
    /// <param name="brush">Alpha, tint and blending of the copy.</param>
    /// <param name="effect">Changes the copy's colours.</param>
    /// <param name="size">What the effect measures by.</param>
    public void Draw(PaintContext context, in SKMatrix toPixels, in SKRect reach, SKPaint brush, Effect? effect = null, SKSize size = default)
    {
        if (context.Ahead is { } round)
        {
            if (picture is null || area != reach) Announce(round, IsSmall(toPixels, context) ? context.Natural : toPixels, reach);
            return;
        }
        bool rests = SameShape(toPixels, last);
        bool moved = last.ScaleX != 0 && (toPixels.TransX != last.TransX || toPixels.TransY != last.TransY);
        last = toPixels;
        if (picture is null && coming is { Image.IsCompletedSuccessfully: true } ahead) Paint(ahead.Shape, reach, ahead.Image.Result);
        // What comes into sight in perspective may be on its way: it is painted for that once it is seen to rest.
        if (picture is null || area != reach) Paint(IsSmall(toPixels, context) || (!rests && IsBent(toPixels)) ? context.Natural : toPixels, reach);
        else if (!SameShape(toPixels, painted))
        {
            var flat = IsBent(toPixels) ? context.Natural : toPixels;
            if (rests && MaySharpen(context, toPixels, reach, out var ready)) Paint(toPixels, reach, ready);
            // What was painted in perspective can't be stretched into another one.
            else if (IsBent(painted)) Paint(context.Natural, reach);
            else if (IsStretched(flat)) Paint(flat, reach);
        }
        if (picture is null) return;
        lastUse = frame;

        var place = toPixels;
        bool stands = SameShape(toPixels, painted);
        if (stands && !IsBent(toPixels))
        {
            float x = MathF.Round(toPixels.TransX), y = MathF.Round(toPixels.TransY);
            bool slides = moved && (x != toPixels.TransX || y != toPixels.TransY);
            if (slides) stands = false;
            else (place.TransX, place.TransY) = (x, y);
        }
        if (!stands) context.MarkRough();
        if (effect is not null) DrawThrough(effect, context.Canvas, place, reach, brush, size);
        else if (stands) Copy(context.Canvas, place, brush);
        else Stretch(context.Canvas, place, brush);
    }

    /// <summary>For something that is still transparent: its picture is painted on another thread, and ready when it is shown.</summary>
    internal void PaintAhead(in SKMatrix shape, in SKRect reach)
    {
        if (picture is null) coming ??= (PaintElsewhere(shape, reach), shape, frame);
    }

    /// <summary>The thing changed, but may be seen as it was for a little longer: paints it anew on another thread. Dispose of it afterwards.</summary>
    public IEnumerator<Wait> PaintAside()
    {
        if (picture is null || likeness?.Invoke() is not { } like) yield break;
        var key = new SharedPicture.Key(like, painted, area);
        if (SharedPicture.IsKnown(key)) yield break;
        var work = PaintElsewhere(painted, area);
        yield return Wait.Until(() => work.IsCompleted);
        // What failed fails again in its turn, where its name is known.
        if (work.IsCompletedSuccessfully) SharedPicture.Stock(key, work.Result);
    }

    /// <summary>The thing changed: paint it anew when it is next shown.</summary>
    public void Dispose()
    {
        ForgetEffect();
        coming = null;
        if (picture is null) return;
        All[slot] = All[^1];
        All[slot].slot = slot;
        All.RemoveAt(All.Count - 1);
        picture.Return();
        picture = null;
    }

    /// <summary>After each frame: while all pictures together take more than this, the one not seen for longest is given up.</summary>
    internal static void Trim(long most)
    {
        while (SharedPicture.Bytes > most)
        {
            if (SharedPicture.ForgetOldest()) continue;
            if (Oldest() is not { } oldest || oldest.lastUse == frame) break;
            oldest.Dispose();
        }
        frame++;
    }

    /// <summary>Lets go of all pictures that nobody shows at present.</summary>
    public static void ForgetUnused()
    {
        while (SharedPicture.ForgetOldest()) { }
    }

    /// <summary>The effect was exchanged.</summary>
    public void ForgetEffect()
    {
        shaded?.Dispose();
        shaded = null;
    }

    private static KeptPicture? Oldest()
    {
        KeptPicture? oldest = null;
        foreach (var picture in All)
        {
            if (oldest is null || picture.lastUse < oldest.lastUse) oldest = picture;
        }
        return oldest;
    }

    private void Copy(SKCanvas canvas, in SKMatrix place, SKPaint brush)
    {
        canvas.ResetMatrix();
        bool shifts = !IsBent(place);
        canvas.DrawImage(picture!.Image, corner.X + (shifts ? place.TransX : 0), corner.Y + (shifts ? place.TransY : 0), Copied, brush);
    }

    private void Stretch(SKCanvas canvas, in SKMatrix place, SKPaint brush)
    {
        if (!painted.TryInvert(out var back)) return;
        var toWindow = place.PreConcat(back);
        if (IsBent(toWindow))
        {
            var fromImage = toWindow.PreConcat(SKMatrix.CreateTranslation(corner.X, corner.Y));
            bool isDrawn = IsSoft
                ? RowStretch.TryDrawSoft(canvas, picture!.Image, fromImage, Stretched, brush)
                : RowStretch.TryDraw(canvas, picture!.Image, fromImage, Stretched, brush);
            if (isDrawn) return;
        }
        canvas.SetMatrix(toWindow);
        canvas.DrawImage(picture!.Image, corner.X, corner.Y, SameShape(place, painted) ? Shifted : Stretched, brush);
    }

    private void DrawThrough(Effect effect, SKCanvas canvas, in SKMatrix place, in SKRect reach, SKPaint brush, SKSize size)
    {
        if (!painted.TryInvert(out var back)) return;
        if (shaded is null || shadedVersion != effect.Version)
        {
            shaded?.Dispose();
            var fromImage = back.PreConcat(SKMatrix.CreateTranslation(corner.X, corner.Y));
            using var plain = picture!.Image.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, Stretched, fromImage);
            shaded = effect.Shade(plain, size);
            shadedVersion = effect.Version;
        }
        brush.Shader = shaded;
        canvas.SetMatrix(place);
        canvas.DrawRect(reach, brush);
        brush.Shader = null;
    }

    /// <summary>Whether the thing can be shown as it is seen at rest, without making this frame too long.</summary>
    /// <param name="context">The frame.</param>
    /// <param name="toPixels">From the thing's own units to pixels.</param>
    /// <param name="reach">All that is painted.</param>
    /// <param name="ready">What was painted aside; null when that is still to be done.</param>
    private bool MaySharpen(PaintContext context, in SKMatrix toPixels, in SKRect reach, out SKImage? ready)
    {
        ready = null;
        if (!IsBent(toPixels)) return true;
        if (!RestsAside) return context.MaySharpen();
        if (coming is not { } next || !SameShape(next.Shape, toPixels)) coming = next = (PaintElsewhere(toPixels, reach), toPixels, frame + FramesAside);
        if (frame < next.Due) return false;
        ready = next.Image.Result;
        return true;
    }

    /// <summary>Through the pool's common queue: what a pool thread puts into its own, it does itself as soon as it waits for it.</summary>
    private Task<SKImage> PaintElsewhere(SKMatrix shape, SKRect reach) => Task.Factory.StartNew(
        () => PaintImage(shape, PixelsOf(shape, reach), paint),
        CancellationToken.None, TaskCreationOptions.PreferFairness, TaskScheduler.Default);

    private void Paint(in SKMatrix toPixels, in SKRect reach, SKImage? ready = null)
    {
        Dispose();
        painted = Unshifted(toPixels);
        area = reach;
        var place = PixelsOf(painted, reach);
        corner = place.Location;
        if (!IsPossible(place)) return;
        if (likeness?.Invoke() is { } like)
        {
            var key = new SharedPicture.Key(like, painted, reach);
            if (!SharedPicture.IsKnown(key)) SharedPicture.Stock(key, PaintImage(painted, place, paint));
            picture = SharedPicture.Take(key);
        }
        else
        {
            picture = SharedPicture.Own(ready ?? PaintImage(painted, place, paint));
        }
        slot = All.Count;
        All.Add(this);
    }

    /// <summary>Asks for the picture that will be needed, if it may be painted on any thread.</summary>
    private void Announce(PicturesAhead ahead, in SKMatrix toPixels, in SKRect reach)
    {
        if (likeness?.Invoke() is not { } like) return;
        var shape = Unshifted(toPixels);
        var place = PixelsOf(shape, reach);
        if (IsPossible(place)) ahead.Add(new SharedPicture.Key(like, shape, reach), place, paint);
    }

    internal static SKImage PaintImage(in SKMatrix shape, SKRectI place, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(place.Width, place.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Translate(-place.Left, -place.Top);
        canvas.Concat(shape);
        paint(canvas);
        return surface.Snapshot();
    }

    private static SKMatrix Unshifted(SKMatrix matrix)
    {
        if (!IsBent(matrix)) matrix.TransX = matrix.TransY = 0;
        return matrix;
    }

    private static SKRectI PixelsOf(in SKMatrix shape, in SKRect reach) => SKRectI.Ceiling(shape.MapRect(reach), outwards: true);

    private static bool IsPossible(SKRectI place) => place is { Width: > 0 and <= LargestSide, Height: > 0 and <= LargestSide };

    /// <summary>What pops up from nothing starts with a picture of its natural size, not with a few pixels that grow.</summary>
    private static bool IsSmall(in SKMatrix toPixels, PaintContext context) => Spread(toPixels) < 0.5f * Spread(context.Natural);

    private bool IsStretched(in SKMatrix toPixels) => Spread(toPixels) > 2 * Spread(painted);

    /// <summary>Pixels for one square unit.</summary>
    private static float Spread(in SKMatrix m) => MathF.Abs((m.ScaleX * m.ScaleY) - (m.SkewX * m.SkewY));

    private static bool IsBent(in SKMatrix m) => m.Persp0 != 0 || m.Persp1 != 0;

    private static bool SameShape(in SKMatrix a, in SKMatrix b) =>
        a.ScaleX == b.ScaleX && a.ScaleY == b.ScaleY && a.SkewX == b.SkewX && a.SkewY == b.SkewY
        && a.Persp0 == b.Persp0 && a.Persp1 == b.Persp1 && a.Persp2 == b.Persp2
        && (!IsBent(a) || (a.TransX == b.TransX && a.TransY == b.TransY));
}
