/*
 * Paints a landscape into one half of a board and holds the outlines for landscapes and points.
 * BoardScenery closes an open horizon line into land, then lays the upper pattern, a far ridge,
 * the land and the lower pattern over each other, so each step covers part of the one before. A
 * skin names its horizon and point shape by their path strings, which must therefore keep to the
 * board's measures: 360 across a half, 252 from rail to tip.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A place, inlaid in each half of a board under the points: a horizon, and what is above and below it.</summary>
/// <param name="Horizon">One of the <see cref="Horizons"/>.</param>
/// <param name="Land">The colour below it.</param>
public sealed record BoardScenery(string Horizon, SKColor Land, Pattern Above, Pattern Below)
{
    /// <summary>A colour that is seen on this ground, and stays behind the checkers.</summary>
    public static SKColor InkOn(SKColor ground, float strength) =>
        ground.Red + ground.Green + ground.Blue > 560 ? ground.Shade(0.6f).Alpha(strength * 0.8f) : SKColors.White.Alpha(strength);

    /// <summary>
    /// Fills no sky of its own, so the field's ground must already lie on the canvas; the sky
    /// surface only lends its stain and material.
    /// </summary>
    public void Paint(SKCanvas canvas, Surface sky, SKRect half, bool isMirrored)
    {
        var air = sky.Stain ?? SKColors.White;
        canvas.Save();
        // Puts x = 0 at the half's outer or inner edge: mirrored, a half from 450 to 810 has x = 0
        // at 810 and x = 360 at 450.
        canvas.Translate(isMirrored ? half.Right : half.Left, half.MidY);
        canvas.Scale(isMirrored ? -1 : 1, 1);
        var area = Shape.Box(0, -half.Height / 2, half.Width, half.Height);
        Above.Paint(canvas, area, InkOn(air, 0.18f), 1.7f);
        // Goes from the horizon's end down to 400, back to x = 0 and up again. In a half 620 high
        // the lower edge is at 310, so no gap shows there.
        using var land = Shape.Svg(Horizon + "V400H0Z");
        // The same land turned round and raised by 24, so its peaks don't repeat the near ones:
        // (46, -52) comes to (314, -76). The near land must follow, as it hides the rest.
        using (var far = Shape.Build(path => path.AddPath(land, SKMatrix.CreateScaleTranslation(-1, 1, half.Width, -24))))
            canvas.Fill(far, Land.Mix(air, 0.5f));
        using (var ground = (sky with { Stain = Land }).Paint(90, 70, 30)) canvas.Fill(land, ground);
        canvas.ClipPath(land, antialias: true);
        Below.Paint(canvas, area, InkOn(Land, 0.17f), 1.7f);
        canvas.Restore();
    }
}

/// <summary>Lines across one half of a board, from x = 0 to 360; y = 0 lies midway between the rows of points.</summary>
public static class Horizons
{
    /// <summary>
    /// Each begins at x = 0, ends at x = 360 and stays open, because Paint closes it. The tips of
    /// the points leave 58 free on either side of y = 0; Domes, at -56, just fits.
    /// </summary>
    public const string
        Floor = "M0 36H360",
        Sea = "M0 26q22 4 30 -14q8 18 30 14t30 -14q8 18 30 14t30 -14q8 18 30 14t30 -14q8 18 30 14t30 -14q8 18 30 14t30 -14q8 18 30 14",
        Knolls = "M0 10Q60 -34 130 18T270 26T360 -6",
        Dunes = "M0 34Q50 26 84 -18Q120 44 210 40Q270 34 300 0Q326 30 360 32",
        Peaks = "M0 20L46 -52L78 -8L100 -28L150 40L220 34L262 -22L284 4L316 -40L360 24",
        Mesas = "M0 40L14 -30H70L80 6H98L108 40H240L254 -8H276L282 -44H330L342 40H360",
        Firs = "M0 40L14 4H6L26 -44L46 4H38L52 34L64 10H58L76 -26L94 10H88L102 42H250L264 8H257L276 -34L295 8H288L302 36L314 0H307"
            + "L330 -54L353 0H346L360 40",
        Bushes = "M0 16a26 26 0 0 1 44 -10a30 30 0 0 1 54 14a24 24 0 0 1 40 14H224a24 24 0 0 1 40 -14a32 32 0 0 1 56 -16a24 24 0 0 1 40 12",
        Roofs = "M0 -6L22 -28L44 -6V-38H78V10H92V-12L110 -28L128 -12V38H232V-4H250V-30H258V-44H268V-30H286V12L308 -10L330 12V-24H360",
        Domes = "M0 30H12V0Q12 -22 44 -40Q76 -22 76 0V22H90V-34L98 -56L106 -34V38H246V12Q246 -6 270 -20Q294 -6 294 12V26H310V-8"
            + "Q310 -28 335 -44Q360 -28 360 -8",
        Columns = "M0 38H18V-26H10V-38H54V-26H46V38H76V-4L88 -14L104 0V38H250V-26H242V-40H350V-26H342V38H316V-26H276V38H360",
        Battlements = "M0 4H30V28H60V4H90V28H120V4H150V28H210V4H240V28H270V4H300V28H330V4H360",
        Fence = "M0 40H8V0L18 -12L28 0V40H40V0L50 -12L60 0V40H72V0L82 -12L92 0V40H268V0L278 -12L288 0V40H300V0L310 -12L320 0V40H332V0"
            + "L342 -12L352 0V40H360",
        Swags = "M0 -20Q45 50 90 -4Q180 96 270 -4Q315 50 360 -20",
        Cave = "M0 -40L18 30L34 -14L52 40L74 -34L92 36L108 12L124 46H236L252 6L268 38L288 -44L308 34L326 -6L342 32L360 -36";
}

/// <summary>The outlines of points: 54 wide at the rail, about x = 0, with the tip at y = 252.</summary>
public static class PointShapes
{
    /// <summary>
    /// Unlike horizons, these are closed. At the rail they are 44 to 56 wide, less than the pitch
    /// of 60, so neighbours don't touch.
    /// </summary>
    public const string
        Plain = "M-27 0H27L0 252Z",
        Petal = "M-24 0H24Q32 130 0 252Q-32 130 -24 0Z",
        Spire = "M-28 0H28Q22 70 12 130Q5 190 0 252Q-5 190 -12 130Q-22 70 -28 0Z",
        Flame = "M-27 0H27Q16 34 23 62T15 124T9 190Q10 220 0 252Q-2 222 -9 196T-15 132T-22 68T-27 0Z",
        Fir = "M-28 0H28L17 58H25L12 122H19L7 186H12L0 252L-12 186H-7L-19 122H-12L-25 58H-17Z",
        Obelisk = "M-25 0H25L14 222L0 252L-14 222Z",
        Dome = "M-22 0H22V168Q29 200 10 224Q2 236 0 252Q-2 236 -10 224Q-29 200 -22 168Z",
        Stairs = "M-27 0H27V48H22V96H17V144H12V192H7V232L0 252L-7 232V192H-12V144H-17V96H-22V48H-27Z",
        Frill = "M-24 0H24q8 24 -4 46q8 24 -4 46q8 24 -4 46q8 22 -4 42q8 22 -4 38L0 252L-4 218q-12 -16 -4 -38q-12 -20 -4 -42"
            + "q-12 -22 -4 -46q-12 -22 -4 -46q-12 -22 -4 -46Z";
}
