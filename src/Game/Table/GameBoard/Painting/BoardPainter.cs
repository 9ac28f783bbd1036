/*
 * Paints a whole board in layers, each over the last: the shadow on the table, the front edge,
 * both fields, the trays, the frame, and finally sunlight or lamplight over everything inside the
 * outline. The skin supplies materials, colours and decoration, BoardPlan the measures. Fields and
 * trays share PaintDepth for their sunken look, while rails and beams share LightOn so that their
 * relief agrees. PaintShadow and Front also serve OpeningBoardPainter, so a change to them shows
 * while a board is being opened.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// Paints a board without anything that moves. Slow and rich: keep the result as a picture, and have the materials
/// prepared before.
/// </summary>
public static class BoardPainter
{
    /// <summary>How far the shadow of the board reaches.</summary>
    public const float Overhang = 70;

    /// <summary>Of the edge that looks out below the board.</summary>
    public const float FrontHeight = 8;

    /// <summary>
    /// The same corner rounds the body, the front edge and the relief of the rails, which must
    /// agree. Emblems stand half of EmblemsApart, two pitches, to each side of a field's middle.
    /// </summary>
    private const float Corner = 20, EmblemsApart = 4 * BoardPlan.Pitch;

    private static readonly SKColor
        Deep = SKColor.Parse("#3A1F10"), Sun = SKColor.Parse("#FFF6DC"), Dusk = SKColor.Parse("#B2A6AC"),
        Lamp = SKColor.Parse("#FFE4AA");

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private static readonly SKRect Outer = Shape.Box(0, 0, BoardPlan.Width, BoardPlan.Height);

    // From the outer edge inwards: rounded, level where the band lies, then down to the field.
    private static readonly ReliefEdge Rail = new((0, 1.9f), (2, 1), (5, 0.25f), (7.5f, 0), (22, 0), (23.5f, -0.5f), (26, -0.9f), (30, -1.6f));

    public static void Paint(SKCanvas canvas, BoardSkin skin)
    {
        using var body = Shape.Round(Outer, Corner);
        PaintShadow(canvas);
        PaintFront(canvas, skin);
        PaintField(canvas, skin, BoardPlan.LeftField, 1);
        PaintField(canvas, skin, BoardPlan.RightField, 2);
        PaintTrays(canvas, skin);
        PaintFrame(canvas, skin, body);
        // The light is clipped to the body, so neither the shadow on the table nor the front edge
        // below the board is tinted by it.
        canvas.Save();
        canvas.ClipPath(body, antialias: true);
        if (skin.Light == BoardLight.Lamp) PaintLamplight(canvas);
        else PaintSunlight(canvas, skin.LeafShade);
        canvas.Restore();
    }

    /// <summary>The far, the near and the contact shadow on the table.</summary>
    public static void PaintShadow(SKCanvas canvas)
    {
        using var body = Shape.Round(Outer, Corner);
        // The larger, fainter drop goes first and the smaller, stronger one over it, so the shadow
        // is darkest where both lie.
        canvas.Drop(body, 26, 22, Theme.Shadow.Alpha(0.32f), 6);
        canvas.Drop(body, 12, 7, Theme.Shadow.Alpha(0.38f), 2);
    }

    /// <summary>Of the front edge, which looks out below the board.</summary>
    public static SKPath Front() => Shape.Round(Outer.Move(0, FrontHeight), Corner);

    private static ReliefLight LightOn(BoardSkin skin) =>
        skin.Light == BoardLight.Lamp ? new(new(-0.28f, -0.72f, 0.95f), 0.35f, 26) : new(new(-0.34f, -0.56f, 1), 0.22f, 22);

    /// <summary>The front edge that can be seen.</summary>
    private static void PaintFront(SKCanvas canvas, BoardSkin skin)
    {
        using var front = Front();
        // The plank starts 20 above the lower edge of the board and ends 10 below it, 2 more than
        // FrontHeight. What lies higher is covered by the later layers.
        using var wood = skin.Frame.Plank(Shape.Box(0, BoardPlan.Height - 20, BoardPlan.Width, 30), 0.7f);
        canvas.Fill(front, wood);
        canvas.Fill(front, Deep.Alpha(0.50f));
    }

    /// <summary>
    /// The seed is 1 for the left field and 2 for the right. Besides varying the materials, it
    /// picks the half of the cloth, mirrors the scenery and swaps the emblems, so other values
    /// would not do.
    /// </summary>
    private static void PaintField(SKCanvas canvas, BoardSkin skin, float left, int seed)
    {
        var r = Shape.Box(left, BoardPlan.Top, BoardPlan.Half, BoardPlan.Bottom - BoardPlan.Top);
        canvas.Save();
        canvas.ClipRect(r);
        // A cloth replaces the ground entirely: points, scenery, ornament and emblems are not
        // painted then. Its picture is two fields wide, and the clip above cuts it down to this
        // one.
        if (skin.Cloth is { } cloth)
        {
            // Its left half lies left of the bar, its right half right of it.
            canvas.DrawImage(cloth.Image, Shape.Box(left - ((seed - 1) * BoardPlan.Half), r.Top, 2 * BoardPlan.Half, r.Height), Smooth);
        }
        else
        {
            PaintGround(canvas, skin, r, seed);
        }
        // Besides the clip, this undoes the move to the field's middle that PaintGround leaves
        // behind. PaintDepth needs the board's own coordinates again.
        canvas.Restore();
        PaintDepth(canvas, skin, r);
    }

    private static void PaintGround(SKCanvas canvas, BoardSkin skin, SKRect r, int seed)
    {
        using var field = Shape.Rectangle(r);
        using (var ground = skin.Field.Paint(90, seed * 210, seed * 30)) canvas.Fill(field, ground);
        skin.Scenery?.Paint(canvas, skin.Field, r, isMirrored: seed == 2);
        // Each turn paints a point from the top and the one facing it from the bottom, with the
        // two surfaces swapped, so that neighbours and opposites both differ.
        for (int i = 0; i < 6; i++)
        {
            float x = r.Left + (BoardPlan.Pitch * (i + 0.5f));
            PaintPoint(canvas, skin, i % 2 == 0 ? skin.PointA : skin.PointB, x, r.Top, 1, (seed * 10) + i);
            PaintPoint(canvas, skin, i % 2 == 0 ? skin.PointB : skin.PointA, x, r.Bottom, -1, (seed * 20) + i);
        }
        // Ornaments and emblems are painted about (0, 0), so the origin moves to the middle of the
        // field. The caller restores it.
        canvas.Translate(r.MidX, r.MidY);
        if (skin.Emblems is not var (left, right))
        {
            skin.Ornament(canvas, skin);
            return;
        }
        // The middle stays free for the dice, which have emblems of their own.
        BoardOrnaments.Emblem(canvas, skin, seed == 1 ? left : right, -EmblemsApart / 2);
        // Over both fields the emblems stand left, right, right, left, so the two halves mirror
        // each other.
        BoardOrnaments.Emblem(canvas, skin, seed == 1 ? right : left, EmblemsApart / 2);
    }

    /// <summary>One half lit and one in shade, or flat as felt is; edged all round.</summary>
    private static void PaintPoint(SKCanvas canvas, BoardSkin skin, Surface surface, float x, float from, float down, float seed)
    {
        // Down is 1 for a point that hangs from the top and -1 for one that rises from the bottom;
        // it turns every upright measure below.
        float tip = from + (BoardPlan.Reach * down);
        using var ray = Shape.Svg(skin.PointShape);
        // Maps the shape's y to from + down * y and centres it on x. The bounds are taken only
        // afterwards and are therefore in the coordinates of the board.
        ray.Transform(SKMatrix.CreateScaleTranslation(1, down, x, from));
        using (var veneer = surface.Paint(90, seed * 37, seed * 61)) canvas.Fill(ray, veneer);
        var area = ray.Bounds;
        canvas.Save();
        canvas.ClipPath(ray, antialias: true);
        skin.PointPattern?.Paint(canvas, area, BoardScenery.InkOn(surface.Stain ?? Sun, 0.2f), 0.9f);
        // The point is split at x, its middle line: the left half is lightened, the right half
        // darkened with a shade of its own stain, or of Deep where it has none.
        if (skin.HasCutPoints)
        {
            using var lit = Shape.Rectangle(area with { Right = x });
            using var shade = Shape.Rectangle(area with { Left = x });
            canvas.Fill(lit, SKColors.White.Alpha(0.07f));
            canvas.Fill(shade, (surface.Stain ?? Deep).Shade(0.35f).Alpha(0.28f));
        }
        // The clip must go before the edge is drawn, or the outer half of that line would be cut
        // away.
        canvas.Restore();
        skin.Trim.Line(canvas, ray, skin.Trim.IsPearl ? 2.2f : 1.7f);
        // A lozenge 11 wide and 18 high about the tip, painted last so that it covers the place
        // where the edges meet.
        using var jewel = Shape.Polygon(new(x, tip - (9 * down)), new(x + 5.5f, tip), new(x, tip + (9 * down)), new(x - 5.5f, tip));
        canvas.Drop(jewel, 1, 0.8f, Deep.Alpha(0.5f));
        skin.Trim.Fill(canvas, jewel, seed);
    }

    /// <summary>What the frame does to a hollow: its far wall can be seen, and its shadow lies on the ground.</summary>
    private static void PaintDepth(SKCanvas canvas, BoardSkin skin, SKRect r)
    {
        using var hollow = Shape.Rectangle(r);
        canvas.Hollow(hollow, 13, 9, Theme.Shadow.Mix(Deep, 0.35f).Alpha(0.52f), 5);
        canvas.Hollow(hollow, 4, 2, Deep.Alpha(0.45f), 2);
        // The far wall is a strip of frame wood 2.5 high along the top, darkened so that it seems
        // to lie in shade.
        using var wall = Shape.Rectangle(Shape.Box(r.Left, r.Top, r.Width, 2.5f));
        using var wood = skin.Frame.Plank(Shape.Box(r.Left, r.Top - 10, r.Width, 20), 0.3f);
        canvas.Fill(wall, wood);
        canvas.Fill(wall, Deep.Alpha(0.55f));
    }

    private static void PaintFrame(SKCanvas canvas, BoardSkin skin, SKPath body)
    {
        const float w = BoardPlan.Width, h = BoardPlan.Height, k = BoardPlan.Rail, m = k / 2;
        PaintBeam(canvas, skin, 7, Shape.Box(BoardPlan.BarLeft, k, BoardPlan.Bar, h - (2 * k)));
        PaintBeam(canvas, skin, 8, Shape.Box(BoardPlan.RibLeft, k, BoardPlan.Rib, h - (2 * k)));

        // Four rails, mitred at the corners, the grain always along the rail.
        canvas.Save();
        canvas.ClipPath(body, antialias: true);
        // Neighbouring rails share a slanting edge, such as the one from (0, 0) to (k, k), which
        // makes the mitre. Their outer corners are square and only the clip rounds them.
        PaintRail(canvas, skin, 3, new(0, 0), new(w, 0), new(w - k, k), new(k, k));
        PaintRail(canvas, skin, 4, new(0, h), new(w, h), new(w - k, h - k), new(k, h - k));
        PaintRail(canvas, skin, 5, new(0, 0), new(k, k), new(k, h - k), new(0, h));
        PaintRail(canvas, skin, 6, new(w, 0), new(w - k, k), new(w - k, h - k), new(w, h));
        canvas.Restore();

        // Bands run along the middle of the rails and stop 12 short of each corner point, which
        // leaves room for the stars of radius 10. For the sides the canvas is turned by 90
        // degrees, so that the band's length runs downwards.
        PaintBand(canvas, skin, m + 12, m, w - (2 * m) - 24, 0, 1);
        PaintBand(canvas, skin, m + 12, h - m, w - (2 * m) - 24, 0, 2);
        PaintBand(canvas, skin, m, m + 12, h - (2 * m) - 24, 90, 3);
        PaintBand(canvas, skin, w - m, m + 12, h - (2 * m) - 24, 90, 4);
        BoardOrnaments.Star(canvas, skin, m, m, 10);
        BoardOrnaments.Star(canvas, skin, w - m, m, 10);
        BoardOrnaments.Star(canvas, skin, m, h - m, 10);
        BoardOrnaments.Star(canvas, skin, w - m, h - m, 10);
        using (var seat = Shape.Circle(BoardPlan.BarMiddle, h / 2, 17)) canvas.Fill(seat, skin.Bed);
        BoardOrnaments.Star(canvas, skin, BoardPlan.BarMiddle, h / 2, 15);
        // Returns for any skin that is not splendid or has no emblems; whatever every frame needs
        // must be painted before this.
        if (skin is not { IsSplendid: true, Emblems: var (left, right) }) return;
        left.PaintShape(canvas, BoardPlan.BarMiddle, k + 36, 42, skin.Bed.Alpha(0.6f));
        right.PaintShape(canvas, BoardPlan.BarMiddle, h - k - 36, 42, skin.Bed.Alpha(0.6f));
    }

    private static void PaintRail(SKCanvas canvas, BoardSkin skin, float seed, params ReadOnlySpan<SKPoint> corners)
    {
        using var rail = Shape.Polygon(corners);
        using var wood = skin.Frame.Plank(rail.Bounds, seed);
        // The relief is reckoned from the outline of the whole board, not from this rail, so the
        // profile runs on unbroken around the corners.
        using var lit = Relief.Shade(wood, Outer, Corner, Rail, LightOn(skin));
        canvas.Fill(rail, lit);
        canvas.Line(rail, 0.8f, Deep.Alpha(0.35f));
    }

    private static void PaintBand(SKCanvas canvas, BoardSkin skin, float x, float y, float length, float degrees, float seed)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        skin.Band(canvas, skin, length, seed);
        canvas.Restore();
    }

    /// <summary>A plank that stands above what lies beside it. Its ends go into the frame: only its long sides are rounded.</summary>
    private static void PaintBeam(SKCanvas canvas, BoardSkin skin, float seed, SKRect r)
    {
        bool isUpright = r.Height > r.Width;
        // The relief is made for a beam 40 longer at both ends, but only r is filled, so the
        // rounded ends fall outside and the long sides alone look round.
        var whole = isUpright ? SKRect.Inflate(r, 0, 40) : SKRect.Inflate(r, 40, 0);
        using (var beam = Shape.Rectangle(whole))
        {
            canvas.Save();
            // Widened by 30 across the beam but not along it: the shadow falls on the ground to
            // either side and stays off what adjoins the ends.
            canvas.ClipRect(isUpright ? SKRect.Inflate(r, 30, 0) : SKRect.Inflate(r, 0, 30));
            canvas.Drop(beam, 4, 4.5f, Theme.Shadow.Mix(Deep, 0.5f).Alpha(0.55f), 3);
            canvas.Restore();
        }
        using var wood = skin.Frame.Plank(r, seed);
        // The rounding is at most half the narrower side, so the two edges cannot overlap: a beam
        // 10 wide gets 5, one of 14 or more gets 7.
        using var lit = Relief.Shade(wood, whole, 0, ReliefEdge.Rounded(MathF.Min(7, MathF.Min(r.Width, r.Height) / 2), 1.5f), LightOn(skin));
        using var face = Shape.Rectangle(r);
        canvas.Fill(face, lit);
    }

    /// <summary>Two troughs lined with felt, and the plank between them on which the cube has its three places.</summary>
    private static void PaintTrays(SKCanvas canvas, BoardSkin skin)
    {
        PaintTray(canvas, skin, BoardPlan.Top);
        PaintTray(canvas, skin, BoardPlan.Bottom - BoardPlan.TrayHeight);
        // The beam fills the space between the troughs, which fits only while TrayGap equals the
        // height from Top to Bottom less two TrayHeights.
        PaintBeam(canvas, skin, 9, Shape.Box(BoardPlan.TrayLeft, BoardPlan.Top + BoardPlan.TrayHeight, BoardPlan.Tray, BoardPlan.TrayGap));
        for (int place = -1; place <= 1; place++)
        {
            // Seats are 58 square, hence the 29 taken off to centre them; the three lie one
            // CubeStep above the middle, on it and one below.
            using var seat = Shape.Round(Shape.Box(BoardPlan.TrayMiddle - 29, BoardPlan.Middle + (place * BoardPlan.CubeStep) - 29, 58, 58), 15);
            canvas.Fill(seat, Deep.Alpha(0.16f));
            canvas.Hollow(seat, 2.5f, 2, Deep.Alpha(0.6f), 1);
            canvas.Line(seat, 1.2f, skin.Trim.Light.Alpha(0.55f));
        }
    }

    private static void PaintTray(SKCanvas canvas, BoardSkin skin, float top)
    {
        var r = Shape.Box(BoardPlan.TrayLeft, top, BoardPlan.Tray, BoardPlan.TrayHeight);
        using var trough = Shape.Rectangle(r);
        using (var felt = new Surface(Materials.Felt, skin.Felt, 1).Paint(0, top, 0)) canvas.Fill(trough, felt);
        using var mark = Shape.Star(r.MidX, r.MidY, 20, 10);
        // Both trays of a splendid skin bear the first of its two emblems; without emblems, or on
        // a plainer skin, the faint star takes its place.
        if (skin is { IsSplendid: true, Emblems: var (emblem, _) }) emblem.PaintShape(canvas, r.MidX, r.MidY, 54, skin.Trim.Light.Alpha(0.3f));
        else canvas.Fill(mark, SKColors.White.Alpha(0.10f));
        PaintDepth(canvas, skin, r);
    }

    private static void PaintSunlight(SKCanvas canvas, SKColor leafShade)
    {
        // Runs from the upper left corner to the lower right: warm light fades out by 45% of the
        // way, and from there shade grows to 0.20.
        using var sun = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(BoardPlan.Width, BoardPlan.Height),
            [Sun.Alpha(0.24f), SKColors.White.Alpha(0), Theme.Shadow.Alpha(0.20f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var all = Shape.Rectangle(Outer);
        canvas.Fill(all, sun, SKBlendMode.SoftLight);
        Olive.Shade(canvas, 980, -60, 140, 420, 0.15f, 8, leafShade);
        Olive.Shade(canvas, -90, 640, -22, 420, 0.15f, 4, leafShade);
    }

    private static void PaintLamplight(SKCanvas canvas)
    {
        const float x = BoardPlan.Width * 0.48f, y = BoardPlan.Height * 0.36f;
        using var all = Shape.Rectangle(Outer);
        using (var pool = ShapeLayers.Radial(x, y, 520, Lamp.Alpha(0.85f), Lamp.Alpha(0.34f), Lamp.Alpha(0))) canvas.Fill(all, pool, SKBlendMode.SoftLight);
        // Under Multiply white changes nothing, so the board keeps its colours around the lamp and
        // is dimmed towards Dusk only further out.
        using (var dusk = ShapeLayers.Radial(x, y, 720, SKColors.White, SKColors.White, Dusk)) canvas.Fill(all, dusk, SKBlendMode.Multiply);
    }
}
