using Engine;
using SkiaSharp;

namespace Game;

/// <summary>
/// Paints what is only seen while a board is being opened: its left half on the ground, the shadow of the right half that comes
/// down, and the back of that.
/// </summary>
public static class OpeningBoardPainter
{
    /// <summary>Over this way the shadows of both halves run into each other.</summary>
    private const float Seam = 80;

    private static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear);
    private static readonly SKRect Whole = Shape.Box(-BoardPainter.Overhang, -BoardPainter.Overhang, BoardPictures.Width, BoardPictures.Height);

    /// <summary>With all that its shadow reaches, in the units of <see cref="BoardPlan"/>.</summary>
    public static readonly SKRect RightHalf = Whole with { Left = BoardPlan.BarMiddle };

    /// <summary>What of the right half looks out below the lid once that has come down.</summary>
    public static readonly SKRect Front = RightHalf with { Top = BoardPlan.Height - 1, Bottom = BoardPlan.Height + BoardPainter.FrontHeight + 1 };

    /// <summary>With all that its shadow reaches.</summary>
    public static readonly SKRect LeftHalf = Whole with { Right = BoardPlan.BarMiddle + Seam };

    /// <summary>The right half alone, seen from behind.</summary>
    public static readonly SKRect Back = Shape.Box(0, 0, BoardPlan.Width - BoardPlan.BarMiddle, BoardPlan.Height);

    /// <summary>Where the lid's wood is cut from its tree.</summary>
    public const float Grain = 7;

    private static readonly PreparedPicture
        LeftShadow = PrepareShadow(SKColors.White, SKColors.White.Alpha(0)), RightShadow = PrepareShadow(SKColors.White.Alpha(0), SKColors.White);

    /// <summary>They must be ready before anything is painted here.</summary>
    public static IReadOnlyList<IPrepared> Shadows { get; } = [LeftShadow, RightShadow];

    /// <param name="canvas">Of a sheet for <see cref="LeftHalf"/>.</param>
    /// <param name="size">Of that sheet.</param>
    /// <param name="board">The picture of the whole board.</param>
    public static void PaintLeftHalf(SKCanvas canvas, SKSize size, SKImage board)
    {
        Place(canvas, size, LeftHalf);
        canvas.Save();
        canvas.ClipRect(Whole with { Right = BoardPlan.BarMiddle });
        canvas.DrawImage(board, Whole, Sharp);
        canvas.Restore();
        canvas.DrawImage(LeftShadow.Image!, RightHalf, Sharp);
    }

    /// <param name="canvas">Of a sheet for <see cref="RightHalf"/>.</param>
    /// <param name="size">Of that sheet.</param>
    public static void PaintShadowOfRightHalf(SKCanvas canvas, SKSize size) => canvas.DrawImage(RightShadow.Image!, SKRect.Create(size), Sharp);

    /// <param name="canvas">Of a sheet for <see cref="Front"/>.</param>
    /// <param name="size">Of that sheet.</param>
    /// <param name="board">The picture of the whole board.</param>
    public static void PaintFront(SKCanvas canvas, SKSize size, SKImage board)
    {
        Place(canvas, size, Front);
        using var front = BoardPainter.Front();
        canvas.ClipPath(front, antialias: true);
        canvas.DrawImage(board, Whole, Sharp);
    }

    /// <param name="canvas">In the units of <see cref="BoardPlan"/>, from the corner of <see cref="Back"/>.</param>
    /// <param name="skin">Whose ornament it bears.</param>
    public static void PaintBack(SKCanvas canvas, BoardSkin skin)
    {
        using var wood = skin.Frame.Plank(Back, Grain);
        using var plank = Shape.Rectangle(Back);
        canvas.Fill(plank, wood);
        using var border = Shape.Rectangle(SKRect.Inflate(Back, -BoardPlan.Rail, -BoardPlan.Rail));
        skin.Trim.Line(canvas, border, 4);
        canvas.Translate(Back.MidX, Back.MidY);
        canvas.Scale(4);
        skin.Ornament(canvas, skin);
    }

    private static PreparedPicture PrepareShadow(SKColor atMiddle, SKColor beyond) => new(RightHalf.Width, RightHalf.Height, 1, [], canvas =>
    {
        canvas.Translate(-RightHalf.Left, -RightHalf.Top);
        PaintShadow(canvas, atMiddle, beyond);
    });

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
