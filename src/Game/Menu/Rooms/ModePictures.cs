/*
 * Paints the pictures of the mode tiles: a harbour view shared by them, a subject in front, and in
 * tall tiles a table with a leaning board. ModePicture.Paint chooses the layout by the height it
 * is given and moves the origin to the subject's place, so the subjects in ModePictures draw
 * around (0, 0). The view and the board are prepared images; while one isn't there, its layer is
 * left out and the rest is still painted.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The picture of a <see cref="ModeTile"/>: something before the harbour, and in a tall tile a board before that.</summary>
/// <param name="from">Where in the harbour's panorama it stands.</param>
/// <param name="subject">Painted around the middle of a sheet of 200 × 110.</param>
public sealed class ModePicture(float from, Action<SKCanvas> subject)
{
    /// <summary>
    /// The height must exceed this for the tall layout; exactly 200 still counts as small.
    /// </summary>
    private const float Tall = 200;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>
    /// ModeTile gives this list to its Vignette along with Paint, so an image newly used in Paint
    /// belongs here too.
    /// </summary>
    public static IReadOnlyList<IPrepared> Needs => [Panorama.HarbourCafe.Picture, TablePictures.Of(BoardSkins.Terrace)];

    public void Paint(SKCanvas canvas, SKSize size)
    {
        bool isTall = size.Height > Tall;
        // In a tall tile the horizon keeps a fixed distance from the foot, which leaves room for
        // the table: at a height of 300 it lies at 130. In a small one it follows the height: at
        // 100 it lies at 70.
        float middle = size.Width / 2, horizon = isTall ? size.Height - 170 : size.Height * 0.7f;
        canvas.DrawColor(Panorama.HarbourCafe.Air);
        // In a small tile the harbour is out of focus, or it would quarrel with the subject.
        using var blur = isTall ? null : SKImageFilter.CreateBlur(3, 3);
        using var lens = new SKPaint { ImageFilter = blur };
        // Keeps the panorama's right end from showing inside the tile. If it ended at 1000 and the
        // tile were 300 wide, a start of 770 would become 700.
        float left = MathF.Min(from, Panorama.Whole.Right - size.Width);
        if (Panorama.HarbourCafe.Picture.Image is { } view)
            canvas.DrawImage(view, Panorama.Whole.Move(-left, horizon - Landscape.Horizon), Smooth, lens);
        // Has to come after the view and before the subject, which stands on the table or in front
        // of the pale veil.
        if (isTall) PaintTabletop(canvas, size);
        else canvas.DrawColor(SKColors.White.Alpha(0.12f), SKBlendMode.SrcOver);
        // A subject may leave the canvas turned, as Watch does; the end of this using undoes that
        // before the board is painted.
        using (canvas.At(middle, isTall ? size.Height - 182 : size.Height / 2, isTall ? 1.08f : 0.96f)) subject(canvas);
        if (!isTall || TablePictures.Of(BoardSkins.Terrace).Image is not { } board) return;
        // Half of the width of 188 is 94, which centres the board; it begins 128 above the foot
        // and, being 114 high, ends 14 above it.
        using (canvas.At(middle - 94, size.Height - 128)) TableGraphic.PaintLeaning(canvas, new SKSize(188, 114), board);
    }

    private static void PaintTabletop(SKCanvas canvas, SKSize size)
    {
        // The oval is 70 wider than the tile on either side and reaches 100 below its foot, so
        // only its upper curve is seen, as the table's edge.
        using var top = Shape.Oval(Shape.Box(-70, size.Height - 140, size.Width + 140, 240));
        canvas.Drop(top, -2, 5, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(top, SKColors.White, Theme.Well.Tint(-0.15f));
    }
}

public static class ModePictures
{
    public static readonly ModePicture Computer = new(770, PaintAutomaton);

    public static readonly ModePicture TwoPlayers = new(250, static canvas =>
    {
        Face(canvas, 4, -43, 0, 41);
        Face(canvas, 1, 43, 0, 41);
    });

    /// <summary>
    /// The middle face comes last and so lies over its neighbours: its ring reaches 45 from the
    /// centre, while theirs begin at 23.
    /// </summary>
    public static readonly ModePicture Friends = new(20, static canvas =>
    {
        Face(canvas, 3, -58, 8, 32);
        Face(canvas, 5, 58, 8, 32);
        Face(canvas, 2, 0, 2, 42);
    });

    public static readonly ModePicture PrivateGame = new(770, static canvas =>
    {
        Things.Letter.Paint(canvas, -22, 0, 96);
        Things.Key.Paint(canvas, 42, 10, 76);
    });

    public static readonly ModePicture Watch = new(770, static canvas =>
    {
        var brass = Theme.Lemon.Shade(0.25f);
        canvas.Stroke("M-18 8 L-42 60 M-18 8 L6 60 M-18 8 V60", 4, Theme.TerracottaDeep);
        // The stand above is drawn before the turn and stays upright; what follows leans with its
        // right end up.
        canvas.RotateDegrees(-16);
        canvas.Land("M-78 -9 H-52 V3 H-78 Z", brass.Tint(0.3f), brass.Shade());
        canvas.Land("M-54 -13 H-14 V7 H-54 Z", Theme.Aegean.Tint(0.3f), Theme.Aegean);
        canvas.Land("M-16 -16 L34 -20 V14 L-16 10 Z", brass.Tint(0.4f), brass.Shade());
        canvas.Land("M30 -23 H40 Q46 -3 40 17 H30 Z M-20 -17 H-13 V11 H-20 Z M-82 -11 H-76 V5 H-82 Z", Theme.Ink.Tint(0.25f), Theme.Ink);
    });

    public static readonly ModePicture Tutorial = new(620, static canvas =>
    {
        Things.Scroll.Paint(canvas, -36, 0, 96);
        using (canvas.At(30, 18, 0.8f)) DicePainter.PaintDie(canvas, 3, -12);
        using (canvas.At(66, -12, 0.8f)) DicePainter.PaintDie(canvas, 1, 16);
    });

    public static readonly ModePicture MoreGames = new(770, static canvas => Things.Chest.Paint(canvas, 0, 0, 100));

    /// <summary>
    /// The white disc is 3 larger than the portrait and painted first, which leaves a rim of 3. The
    /// number is an index into Portraits.All and must exist there.
    /// </summary>
    private static void Face(SKCanvas canvas, int portrait, float x, float y, float radius)
    {
        using var ring = Shape.Circle(x, y, radius + 3);
        canvas.Drop(ring, 3, 3, Theme.Shadow.Alpha(0.4f));
        canvas.Fill(ring, SKColors.White);
        Portraits.All[portrait].Paint(canvas, x, y, radius);
    }

    /// <summary>A friendly fellow of white enamel, with a sprig of olive for an aerial.</summary>
    private static void PaintAutomaton(SKCanvas canvas)
    {
        SKColor enamel = Theme.Plaster, glow = Theme.Sea.Tint(0.6f);
        canvas.Lit("M-52 76 V58 Q-52 34 -28 34 H28 Q52 34 52 58 V76 Z", Theme.Terracotta);
        canvas.Lit("M-11 22 H11 V38 Q0 45 -11 38 Z", Theme.InkSoft);
        canvas.Stroke("M0 -40 V-54", 3, Theme.InkSoft);
        canvas.Land(
            "M0 -53 C2 -66 12 -70 23 -67 C20 -56 10 -51 0 -53 Z M0 -53 C-3 -62 -10 -64 -17 -61 C-14 -54 -7 -51 0 -53 Z", Theme.Leaf);
        canvas.Lit("M-46 -20 H46 Q52 -20 52 -14 V0 Q52 6 46 6 H-46 Q-52 6 -52 0 V-14 Q-52 -20 -46 -20 Z", Theme.Lemon);
        // Painted over the lemon bar, which runs from -52 to 52; the head covers -43 to 43, so 9
        // units of the bar stay visible on each side.
        using (var head = Shape.Round(Shape.Box(-43, -42, 86, 68), 24))
        {
            canvas.Drop(head, 3, 3, Theme.Shadow.Alpha(0.35f));
            canvas.Lit(head, enamel, 0);
        }
        using (var visor = Shape.Round(Shape.Box(-33, -31, 66, 46), 17)) canvas.Fill(visor, Theme.Ink, Theme.SeaDeep);
        canvas.Stroke("M-14 -17 V-10 M14 -17 V-10", 9, glow);
        canvas.Stroke("M-9 2 Q0 9 9 2", 3, glow);
    }
}
