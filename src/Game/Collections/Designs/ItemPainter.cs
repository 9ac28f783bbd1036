using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Paints dice, boards and frames as they stand in lists and on cards.</summary>
public static class ItemPainter
{
    private static readonly Vector2 IconSize = new(128);
    private static readonly SKSize Board = new(200, 144);

    /// <summary>Emotes, and stand-ins for unknown items, bring pictures of their own.</summary>
    public static bool CanPaint(Collectable item) => item is Dice or SelectableBoard or SelectableAvatarFrame && item.IsKnownToClient;

    /// <summary>What must be ready before an item is painted.</summary>
    public static IReadOnlyList<IPrepared> Needs(Collectable item, bool isLarge = false) => item switch
    {
        Dice when DiceDesigns.Of(item.Id)?.Material.Grain is { } grain => [grain],
        SelectableBoard when item.IsKnownToClient => [BoardPicture(item, isLarge)],
        _ => [],
    };

    /// <summary>As large as fits, in the middle.</summary>
    public static void Paint(SKCanvas canvas, Collectable item, SKSize size, bool isLarge = false)
    {
        float side = MathF.Min(size.Width, size.Height);
        canvas.Save();
        canvas.Translate(size.Width / 2, size.Height / 2);
        switch (item)
        {
            case Dice:
                canvas.Scale(side / DicePainter.Sheet);
                DicePainter.PaintIcon(canvas, DiceDesigns.Of(item.Id));
                if (item.Tier == SelectableItemTier.Legendary) PaintSparkles(canvas);
                break;
            case SelectableBoard when BoardPicture(item, isLarge).Image is { } picture:
                canvas.Scale(0.94f * MathF.Min(size.Width / Board.Width, size.Height / Board.Height));
                PaintBoard(canvas, picture, isLarge ? null : BoardDesigns.EmblemOf(item.Id));
                break;
            case SelectableAvatarFrame:
                FrameDesigns.Of(item.Id).Paint(canvas, 0, 0, side * 0.9f, shadow: false);
                break;
        }
        canvas.Restore();
    }

    /// <summary>Waits for what it needs. Where many items come at once, an <see cref="ItemGraphic"/> doesn't.</summary>
    public static Picture Icon(Collectable item)
    {
        foreach (var need in Needs(item)) need.Prepare().Wait();
        return Compose(canvas => Paint(canvas, item, new SKSize(IconSize.X, IconSize.Y)));
    }

    /// <summary>The shape of an item in grey, with a question mark.</summary>
    public static Picture UnknownIcon(Collectable like) => Compose(canvas =>
    {
        using var grey = SKColorFilter.CreateBlendMode(Theme.InkSoft.Tint(0.45f), SKBlendMode.SrcIn);
        using (var paint = new SKPaint { ColorFilter = grey }) canvas.SaveLayer(paint);
        using var blank = like is SelectableBoard ? Shape.Round(Shape.Box(6, 22, 116, 84), 8) : Shape.Circle(64, 64, 50);
        if (like is Dice) Paint(canvas, like, new SKSize(IconSize.X, IconSize.Y));
        else canvas.Fill(blank, SKColors.White);
        canvas.Restore();
        canvas.Write("?", 64, 64, Theme.Round(64, SKColors.White));
    });

    /// <summary>In white, to be tinted: the shape of a die's icon, a line round it, or the light that it gives off.</summary>
    public static Picture DieShape(float line = 0, float blur = 0) => Compose(canvas =>
    {
        canvas.Translate(IconSize.X / 2, IconSize.Y / 2);
        canvas.Scale(IconSize.X / DicePainter.Sheet);
        using var outline = DicePainter.IconOutline();
        if (line > 0) canvas.Line(outline, line, SKColors.White);
        else if (blur > 0) canvas.Drop(outline, 0, blur, SKColors.White);
        else canvas.Fill(outline, SKColors.White);
    });

    private static Picture Compose(Action<SKCanvas> paint) => PictureComposer.Compose(IconSize, 2.5f, paint);

    private static PreparedPicture BoardPicture(Collectable board, bool isLarge) =>
        isLarge ? TablePictures.Of(BoardDesigns.Of(board.Id)) : TablePictures.MiniatureOf(BoardDesigns.Of(board.Id));

    /// <summary>In small all boards are stripes: the emblem in front tells them apart.</summary>
    private static void PaintBoard(SKCanvas canvas, SKImage picture, Thing? emblem)
    {
        canvas.Save();
        canvas.Translate(-Board.Width / 2, -Board.Height / 2);
        TableGraphic.PaintLeaning(canvas, Board, picture);
        canvas.Restore();
        emblem?.PaintShape(canvas, 66, 40, 68, Theme.Shadow.Alpha(0.4f), 3.4f);
        emblem?.PaintShape(canvas, 65, 37, 68, Theme.Plaster, 3);
        emblem?.Paint(canvas, 65, 37, 68, shadow: false);
    }

    private static void PaintSparkles(SKCanvas canvas)
    {
        foreach (var (x, y, radius) in (ReadOnlySpan<(float, float, float)>)[(35, -36, 11), (-40, 30, 7.5f), (44, -19, 4.5f)])
        {
            using var sparkle = Shape.Star(x, y, radius, radius * 0.26f, 4);
            canvas.Line(sparkle, 1.2f, Theme.LemonDeep);
            canvas.Fill(sparkle, SKColors.White, Theme.Lemon);
        }
    }
}
