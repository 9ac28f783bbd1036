using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// Lies between a dialog and the screen below, which is seen through it out of focus and in the shade. That picture is made
/// when the dialog opens, spread over its first frames, in which it hardly shows yet: first nothing, then a small one.
/// </summary>
public sealed class Backdrop : Graphic
{
    private static readonly SKColor Near = SKColor.Parse("#97A3B4"), Far = SKColor.Parse("#4A5A72");

    /// <summary>
    /// To be multiplied with a picture: the brighter a place, the deeper its shade. Above another dialog that dims the dialog,
    /// and spares the screen around it, which lies in the shade already.
    /// </summary>
    private static readonly SKColorFilter ShadeOfBright = SKColorFilter.CreateColorMatrix(
    [
        -0.14f, -0.28f, -0.05f, 0, 1,
        -0.12f, -0.24f, -0.04f, 0, 1,
        -0.09f, -0.19f, -0.03f, 0, 1,
        0, 0, 0, 1, 0,
    ]);

    /// <summary>So long a screen takes to find its places after the window has changed.</summary>
    private const double Rearranging = 0.5;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear), Quick = new(SKFilterMode.Nearest);

    /// <summary>Of the last dialog, for the next: without a graphics card, fresh memory takes longer than the painting.</summary>
    private static SKSurface? sheet;

    private SKImage? half, small, full;
    private SKRectI area;
    private double takenAt;
    private double? settledAt;
    private List<IDialog> leftOut = [];
    private bool isOutdated;

    protected override bool IsCached => false;

    private IDialog? Dialog => SceneObject.GetComponentInParent<IDialog>();

    private bool IsAboveOther => World.FindAll<Backdrop>().Any(other => other.full is not null && other.takenAt < takenAt && !other.IsLeaving);

    private bool IsLeaving => Dialog?.CurrentState == DialogState.FADING_OUT;

    private bool IsInMotion => IsLeaving || Dialog?.CurrentState == DialogState.FADING_IN;

    /// <summary>A dialog below has gone while this one stays open.</summary>
    public void Forget(IDialog gone)
    {
        if (small is null || leftOut.Contains(gone)) return;
        isOutdated = true;
        Invalidate();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Forget();
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var brush = new SKPaint();
        Paint(canvas, size, brush);
    }

    protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush)
    {
        int restore = canvas.Save();
        canvas.ResetMatrix();
        var window = SKRectI.Create(World.Display.Size);
        if (window != area)
        {
            // The old picture is spread over the new size, or the screen below would flash.
            full?.Dispose();
            full = null;
            if (!area.IsEmpty) settledAt = World.Time.Realtime + Rearranging;
        }
        area = window;
        if (World.Time.Realtime >= settledAt) (isOutdated, settledAt) = (true, null);
        else if (settledAt is not null) Invalidate();
        if (isOutdated) Renew(canvas);
        if (small is not null) full ??= Spread(canvas, small, area.Size);
        else if (half is not null) small = Blur(canvas, half, IsAboveOther);
        else Take(canvas);
        if (full is null) Invalidate();
        if (full is not null) canvas.DrawImage(full, area.Left, area.Top, Quick, brush);
        else if (small is not null) canvas.DrawImage(small, area, Quick, brush);
        canvas.RestoreToCount(restore);
    }

    /// <summary>A dialog that is coming or leaving would stay in the picture as it is now: its own shows the screen without it.</summary>
    private void Take(SKCanvas canvas)
    {
        takenAt = World.Time.Realtime;
        var movers = World.FindAll<Backdrop>().Where(static other => other.small is not null)
            .OrderByDescending(static other => other.takenAt).TakeWhile(static other => other.IsInMotion).ToList();
        leftOut = movers.ConvertAll(static mover => mover.Dialog!);
        if (movers is [.., { small: { } seen }]) small = Stretch(canvas, seen, seen.Info.Size);
        else half = Halve(canvas);
    }

    /// <summary>In one go: this one is in full view, and would flash.</summary>
    private void Renew(SKCanvas canvas)
    {
        Forget();
        half = Halve(canvas);
        if (half is not null) small = Blur(canvas, half, IsAboveOther);
    }

    private void Forget()
    {
        isOutdated = false;
        half?.Dispose();
        small?.Dispose();
        full?.Dispose();
        half = small = full = null;
    }

    private static SKImage? Halve(SKCanvas canvas)
    {
        if (canvas.Surface is not { } surface) return null;
        using var sharp = surface.Snapshot();
        return Stretch(canvas, sharp, new SKSizeI(sharp.Width / 2, sharp.Height / 2));
    }

    /// <summary>A quarter of its size is enough for a picture out of focus. Halved twice, nothing is skipped.</summary>
    private static SKImage Blur(SKCanvas canvas, SKImage half, bool isAboveOther)
    {
        using var quarter = NewSurface(canvas, new SKSizeI(half.Width / 2, half.Height / 2));
        var whole = SKRect.Create(half.Width / 2, half.Height / 2);
        // On a large display as far out of focus as on a small one.
        float reach = 0.9f * MathF.Max(1, MathF.Min(whole.Width / 320, whole.Height / 180));
        using var blur = SKImageFilter.CreateBlur(reach, reach, SKShaderTileMode.Clamp);
        using var brush = new SKPaint { ImageFilter = blur };
        quarter.Canvas.DrawImage(half, whole, Smooth, brush);
        if (isAboveOther)
        {
            using var dimmed = SKImageFilter.CreateColorFilter(ShadeOfBright, blur);
            using var shade = new SKPaint { ImageFilter = dimmed, BlendMode = SKBlendMode.Multiply };
            quarter.Canvas.DrawImage(half, whole, Smooth, shade);
            return quarter.Snapshot();
        }
        using var shape = Shape.Rectangle(whole);
        using var water = ShapeLayers.Radial(whole.MidX, whole.MidY * 0.92f, whole.Width * 0.61f, Near, Far);
        quarter.Canvas.Fill(shape, water, SKBlendMode.Multiply);
        quarter.Canvas.Fill(shape, Theme.Shadow.Alpha(0.16f));
        return quarter.Snapshot();
    }

    private static SKImage Spread(SKCanvas canvas, SKImage image, SKSizeI size)
    {
        if (canvas.Context is not null) return Stretch(canvas, image, size);
        if (sheet?.Canvas.DeviceClipBounds.Size != size)
        {
            sheet?.Dispose();
            sheet = NewSurface(canvas, size);
        }
        sheet!.Canvas.DrawImage(image, SKRect.Create(size.Width, size.Height), Smooth);
        return sheet.Snapshot();
    }

    private static SKImage Stretch(SKCanvas canvas, SKImage image, SKSizeI size)
    {
        using var surface = NewSurface(canvas, size);
        surface.Canvas.DrawImage(image, SKRect.Create(size.Width, size.Height), Smooth);
        return surface.Snapshot();
    }

    /// <summary>Where the screen itself is painted: on the graphics card, or in memory.</summary>
    private static SKSurface NewSurface(SKCanvas canvas, SKSizeI size)
    {
        var info = new SKImageInfo(size.Width, size.Height);
        return canvas.Context is { } card ? SKSurface.Create(card, true, info) : SKSurface.Create(info);
    }
}
