using SkiaSharp;

namespace Engine;

/// <summary>
/// The layers from which things are built, in this order from below: Drop, Fill, Hollow, Rim, Line. Light comes from above.
/// They are made for pictures that are painted once and kept, not for every frame.
/// </summary>
public static class ShapeLayers
{
    private const float LargeArea = 20_000, PixelsWorthABand = 250;
    private static readonly SKSamplingOptions Stretched = new(SKFilterMode.Linear);

    public static void Fill(this SKCanvas canvas, SKPath shape, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(shape, paint);
    }

    public static void Fill(this SKCanvas canvas, SKPath shape, SKShader shader, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint { IsAntialias = true, Shader = shader, BlendMode = blend };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>A blend from the upper to the lower end of the shape.</summary>
    public static void Fill(this SKCanvas canvas, SKPath shape, SKColor top, SKColor bottom)
    {
        var area = shape.Bounds;
        int red = Math.Abs(top.Red - bottom.Red), green = Math.Abs(top.Green - bottom.Green), blue = Math.Abs(top.Blue - bottom.Blue);
        int steps = 1 + Math.Max(red, Math.Max(green, blue));
        if (area.Width * area.Height > steps * PixelsWorthABand && top.Alpha == 255 && bottom.Alpha == 255)
        {
            canvas.FillInBands(shape, top, bottom, steps);
            return;
        }
        using var blend = Vertical(area, top, bottom);
        canvas.Fill(shape, blend);
    }

    public static void Line(this SKCanvas canvas, SKPath shape, float width, SKColor color)
    {
        using var pen = Pen(width, color);
        canvas.DrawPath(shape, pen);
    }

    public static void Line(this SKCanvas canvas, SKPath shape, float width, SKColor top, SKColor bottom)
    {
        using var blend = Vertical(shape.Bounds, top, bottom);
        using var pen = Pen(width, SKColors.Black);
        pen.Shader = blend;
        canvas.DrawPath(shape, pen);
    }

    /// <summary>A line that lies wholly inside the edge: the light that catches a rounded rim.</summary>
    public static void Rim(this SKCanvas canvas, SKPath shape, float width, SKColor top, SKColor bottom)
    {
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Line(shape, width * 2, top, bottom);
        canvas.Restore();
    }

    /// <summary>A soft shadow below the shape.</summary>
    public static void Drop(this SKCanvas canvas, SKPath shape, float dy, float blur, SKColor color, float dx = 0)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.Save();
        canvas.Translate(dx, dy);
        canvas.DrawSoft(shape, blur, paint);
        canvas.Restore();
    }

    /// <summary>A shadow that falls from the edge into the shape: makes it a recess.</summary>
    public static void Hollow(this SKCanvas canvas, SKPath shape, float dy, float blur, SKColor color, float dx = 0)
    {
        using var cut = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut };
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.SaveLayer(shape.Bounds, null);
        canvas.DrawColor(color);
        canvas.Translate(dx, dy);
        canvas.DrawSoft(shape, blur, cut);
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>A pen with round ends and corners.</summary>
    public static SKPaint Pen(float width, SKColor color) => new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        Color = color,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };

    public static SKShader Vertical(SKRect r, params SKColor[] colors) =>
        SKShader.CreateLinearGradient(new SKPoint(0, r.Top), new SKPoint(0, r.Bottom), colors, SKShaderTileMode.Clamp);

    public static SKShader Radial(float x, float y, float radius, params SKColor[] colors) =>
        SKShader.CreateRadialGradient(new SKPoint(x, y), radius, colors, SKShaderTileMode.Clamp);

    /// <summary>
    /// Between two colours lie only so many others: a stripe for each looks like a blend, and on large shapes it is painted in
    /// a fraction of the time.
    /// </summary>
    private static void FillInBands(this SKCanvas canvas, SKPath shape, SKColor top, SKColor bottom, int steps)
    {
        var area = shape.Bounds;
        using var brush = new SKPaint();
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        for (int i = 0; i < steps; i++)
        {
            brush.Color = top.Mix(bottom, steps == 1 ? 0 : i / (steps - 1f));
            float from = area.Top + (area.Height * i / steps), to = area.Top + (area.Height * (i + 1) / steps);
            canvas.DrawRect(new SKRect(area.Left - 1, i == 0 ? from - 1 : from, area.Right + 1, i == steps - 1 ? to + 1 : to), brush);
        }
        canvas.Restore();
    }

    private static void DrawSoft(this SKCanvas canvas, SKPath shape, float blur, SKPaint paint)
    {
        // Skia blurs a round rectangle from a small sample of it, but any other outline at full size.
        float scale = MathF.Sqrt(MathF.Abs(canvas.TotalMatrix.ScaleX * canvas.TotalMatrix.ScaleY));
        float coarseness = MathF.Min(8, MathF.Floor(blur * scale));
        bool isRound = shape.IsRoundRect;
        if (!isRound && coarseness >= 2 && shape.Bounds.Width * shape.Bounds.Height > LargeArea)
        {
            canvas.DrawCoarsely(shape, blur, paint, scale / coarseness);
            return;
        }
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        paint.MaskFilter = soft;
        if (isRound)
        {
            using var round = shape.GetRoundRect();
            canvas.DrawRoundRect(round, paint);
        }
        else
        {
            canvas.DrawPath(shape, paint);
        }
        paint.MaskFilter = null;
    }

    /// <summary>What is out of focus needs few pixels: it is painted small and stretched.</summary>
    private static void DrawCoarsely(this SKCanvas canvas, SKPath shape, float blur, SKPaint paint, float scale)
    {
        var area = shape.Bounds.Grow(blur * 3);
        var info = new SKImageInfo((int)MathF.Ceiling(area.Width * scale), (int)MathF.Ceiling(area.Height * scale));
        using var small = SKSurface.Create(info);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var brush = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = paint.Color };
        small.Canvas.Scale(scale);
        small.Canvas.Translate(-area.Left, -area.Top);
        small.Canvas.DrawPath(shape, brush);
        using var shadow = small.Snapshot();
        using var stretch = new SKPaint { BlendMode = paint.BlendMode };
        canvas.DrawImage(shadow, SKRect.Create(area.Left, area.Top, info.Width / scale, info.Height / scale), Stretched, stretch);
    }
}
