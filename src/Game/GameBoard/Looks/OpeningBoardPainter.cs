using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Paints what lies on the ground while a board is being opened: its left half, and the shadow of the right half that comes down.</summary>
public static class OpeningBoardPainter
{
    /// <summary>Over this way the shadows of both halves run into each other.</summary>
    private const float Seam = 80;

    private static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear);
    private static readonly SKRect Whole = Shape.Box(-BoardPainter.Overhang, -BoardPainter.Overhang, BoardPictures.Width, BoardPictures.Height);

    /// <summary>With all that its shadow reaches, in the units of <see cref="BoardPlan"/>.</summary>
    public static readonly SKRect RightHalf = Whole with { Left = BoardPlan.BarMiddle };

    /// <param name="canvas">Of a sheet for the whole board.</param>
    /// <param name="size">Of that sheet.</param>
    /// <param name="board">The picture of the whole board.</param>
    public static void PaintLeftHalf(SKCanvas canvas, SKSize size, SKImage board)
    {
        Place(canvas, size, Whole);
        canvas.Save();
        canvas.ClipRect(Whole with { Right = BoardPlan.BarMiddle });
        canvas.DrawImage(board, Whole, Sharp);
        canvas.Restore();
        PaintShadow(canvas, SKColors.White, SKColors.White.Alpha(0));
    }

    /// <param name="canvas">Of a sheet for <see cref="RightHalf"/>.</param>
    /// <param name="size">Of that sheet.</param>
    public static void PaintShadowOfRightHalf(SKCanvas canvas, SKSize size)
    {
        Place(canvas, size, RightHalf);
        PaintShadow(canvas, SKColors.White.Alpha(0), SKColors.White);
    }

    private static void Place(SKCanvas canvas, SKSize size, SKRect part)
    {
        canvas.Scale(size.Width / part.Width);
        canvas.Translate(-part.Left, -part.Top);
    }

    /// <summary>Right of the middle, where it may come or go.</summary>
    private static void PaintShadow(SKCanvas canvas, SKColor atMiddle, SKColor beyond)
    {
        using var seam = SKShader.CreateLinearGradient(
            new SKPoint(RightHalf.Left, 0), new SKPoint(RightHalf.Left + Seam, 0), [atMiddle, beyond], SKShaderTileMode.Clamp);
        using var fade = new SKPaint { Shader = seam, BlendMode = SKBlendMode.DstIn };
        canvas.Save();
        canvas.ClipRect(RightHalf);
        canvas.SaveLayer(RightHalf, null);
        BoardPainter.PaintShadow(canvas);
        canvas.DrawRect(RightHalf, fade);
        canvas.Restore();
        canvas.Restore();
    }
}
