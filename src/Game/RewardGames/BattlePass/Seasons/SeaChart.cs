/*
 * Draws the track's pictures in code: icons as static things, islands combined from coasts and
 * sights, and two methods that paint straight onto a canvas. Paint makes the background with its
 * two lanes, and PaintRoute the dotted line between two islands. The icons and islands are built
 * once and shared, while the canvas methods depend only on their arguments, the theme and the
 * reading direction.
 */
using Engine;
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>What the track is drawn with: a chart, its islands, the route between them, and the ticket for the voyage.</summary>
public static class SeaChart
{
    public static readonly Thing Ticket = Thing.Sunlit(static pen => pen.Turned(-12, static tilted => tilted
        .Flat("M5 17 H59 Q61 17 61 19 V27 A5 5 0 0 0 61 37 V45 Q61 47 59 47 H5 Q3 47 3 45 V37 A5 5 0 0 0 3 27 V19 Q3 17 5 17 Z", Yellow)
        .Box(11, 21, 42, 22, Gold).Box(12.2f, 22.2f, 39.6f, 19.6f, Cream, 1.4f).Put(Things.Boat, 32, 31.6f, 19)
        .Rays(18, 32, 3.4f, 1.3f, 4, Gold).Rays(46, 32, 3.4f, 1.3f, 4, Gold)));

    /// <summary>A following wind.</summary>
    public static readonly Thing Boost = Thing.Sunlit(static pen => pen
        .Disc(32, 32, 29, White).Disc(32, 32, 26, Magenta).Line("M19 33 L32 21 L45 33 M19 45 L32 33 L45 45", 6, Yellow));

    /// <summary>
    /// Stands below the two things it combines, as static fields are initialised from top to
    /// bottom.
    /// </summary>
    public static readonly Thing TicketWithBoost = new(static pen => pen.Put(Ticket, 29, 28, 58).Put(Boost, 49, 45, 28));

    /// <summary>Stands for the season's points.</summary>
    public static readonly Thing Point = Thing.Sunlit(static pen => pen
        .Disc(32, 32, 27, White).Disc(32, 32, 23, Theme.Aegean).Turned(45, static turned => turned.Rays(32, 32, 19, 6, 4, Sky))
        .Rays(32, 32, 30, 7, 4, Yellow));

    public static readonly Thing Padlock = Thing.Sunlit(static pen => pen
        .Disc(32, 32, 31, White).Disc(32, 32, 27, Theme.Aegean)
        .Line("M24 30 V24 A8 8 0 0 1 40 24 V30", 4.5f, White).Box(18, 29, 28, 19, Yellow, 4).Disc(32, 38, 3, Theme.Aegean));

    private static readonly string[] Coasts =
    [
        "M6 36 Q3 22 17 19 Q24 9 38 13 Q54 11 57 26 Q64 38 51 46 Q44 56 28 51 Q10 52 6 36 Z",
        "M8 28 Q12 12 28 14 Q42 7 52 19 Q63 27 56 39 Q54 53 36 50 Q24 57 14 47 Q2 41 8 28 Z",
        "M5 33 Q7 17 22 17 Q32 8 44 15 Q60 16 58 32 Q61 48 44 48 Q34 58 22 49 Q5 48 5 33 Z",
    ];

    private static readonly Thing[] Sights =
        [Emblems.Palm, Emblems.Lighthouse, Emblems.Tree, Emblems.Windmill, Things.House, Emblems.Column];

    /// <summary>
    /// Sights is read while this initialiser runs and must therefore stand above it. Six sights
    /// share three coasts, so sight 4 gets coast 1. The coast is drawn as a pale rim, as sand and,
    /// smaller, as green land; the sight stands right or left in turn.
    /// </summary>
    private static readonly Thing[] Isles =
    [
        .. Sights.Select(static (sight, index) => new Thing(pen => pen
            .Line(Coasts[index % Coasts.Length], 5, Ice.Tint(0.5f)).Part(Coasts[index % Coasts.Length], Sand.Tint(0.3f))
            .Small(32, 31, 0.76f, inland => inland.Part(Coasts[index % Coasts.Length], Lime))
            .Put(sight, index % 2 == 0 ? 49 : 15, 18, 24))),
    ];

    /// <summary>
    /// Levels repeat the islands: with six of them, level 7 gets number 1. The level must not be
    /// negative, as the remainder would be too.
    /// </summary>
    public static Thing IslandOf(int level) => Isles[level % Isles.Length];

    /// <summary>The lane of the paid rewards is gilded.</summary>
    public static void Paint(SKCanvas canvas, SKSize size)
    {
        var whole = SKRect.Create(size);
        using var chart = Shape.Round(whole, Theme.PanelRadius);
        canvas.Save();
        // Mirrors about the middle, so that the gilded lane lies on the left for languages read
        // from the right.
        if (Reading.IsFromRight) canvas.Scale(-1, 1, whole.MidX, 0);
        canvas.ClipPath(chart, antialias: true);
        canvas.Fill(chart, Theme.Sea.Tint(0.68f), Theme.Sea.Tint(0.5f));
        // The lane starts 66 past the middle: in a width of 600 it runs from 366 to 600.
        using var lane = Shape.Rectangle(new SKRect((size.Width / 2) + 66, 0, size.Width, size.Height));
        canvas.Fill(lane, Theme.Lemon.Tint(0.74f), Theme.Lemon.Tint(0.56f));
        Patterns.Ripples.Paint(canvas, whole, White.Alpha(0.3f), 2);
        Patterns.Grid.Paint(canvas, whole, Theme.SeaDeep.Alpha(0.05f), 6);
        // Ends both the mirroring and the clipping before the shadow along the edge is drawn.
        canvas.Restore();
        canvas.Hollow(chart, 3, 4, Theme.Shadow.Alpha(0.3f));
    }

    /// <summary>From the island above to the one in the middle of this rectangle's lower edge.</summary>
    public static void PaintRoute(SKCanvas canvas, SKSize size, SKColor color, float dot)
    {
        // One full sine wave over the height swings 9 to each side and is back in the middle at
        // both ends, so it meets the islands. A height of 96 gets 8 dots, from y = 6 to 90.
        for (float y = 6; y < size.Height; y += 12)
            canvas.Disc((size.Width / 2) + (9 * MathF.Sin(MathF.Tau * y / size.Height)), y, dot, color);
    }
}
