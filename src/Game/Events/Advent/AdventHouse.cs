using Engine;
using Externals;
using SkiaSharp;
using static System.FormattableString;
using static Game.Paints;

namespace Game;

/// <summary>A house of the island on a winter's night. No two look alike, or have the same thing behind the door.</summary>
/// <param name="number">From 1 to 24.</param>
public sealed class AdventHouse(int number) : Graphic
{
    public const float Width = 124, Height = 164;

    private const float Middle = Width / 2;

    private static readonly SKRect Doorway = new(Middle - 33, 70, Middle + 33, Height - 6);
    private static readonly SKColor[] Walls = [Rgb(0xFFF8EA), Rgb(0xFBE2C4), Rgb(0xE9F1F6), Rgb(0xF9DADA), Rgb(0xFFF0BE)];
    private static readonly SKColor[] DoorPaints = [Blue, Red, Pine, Teal, Magenta, Brown, Purple];

    private static readonly Thing[] Surprises =
    [
        Emblems.Candle, Emblems.Robin, Emblems.Gingerbread, Emblems.Snowflake, Emblems.Sledge, Emblems.Sock,
        Emblems.HotCocoa, Emblems.Bauble, Emblems.Owl, Emblems.Drum, Emblems.Mistletoe, Emblems.Snowman,
        Emblems.Lantern, Emblems.Teddy, Emblems.Skate, Emblems.CandyCane, Emblems.MusicBox, Emblems.Reindeer,
        Emblems.Soldier, Emblems.SnowGlobe, Emblems.Locomotive, Emblems.SweetHouse, Emblems.ShootingStar, Emblems.Fir,
    ];

    /// <summary>The upper edges, from the left eave to the right.</summary>
    private static readonly string[] Roofs =
    [
        "M4 34 L62 6 L120 34", "M4 30 H26 C26 0 98 0 98 30 H120", "M4 22 H120", "M4 36 H24 V24 H44 V12 H80 V24 H100 V36 H120",
        "M4 38 C30 4 94 4 120 38", "M4 26 H78 V8 H100 V26 H120",
    ];

    /// <summary>0 is shut, 1 wide open.</summary>
    public float Opening { get; set => ChangeContent(ref field, value); }

    protected override float Overhang => 10;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        var (roof, wall) = (Roofs[(number + (number / 7)) % Roofs.Length], Walls[number % Walls.Length]);
        canvas.Lit(Invariant($"{roof} V{Height} H4 Z"), wall, edge: Width - 16);
        canvas.Stroke(roof, 9, Ice.Shade(0.08f));
        using (canvas.At(0, -2.5f)) canvas.Stroke(roof, 7, White);

        using var doorway = (number % 4) switch
        {
            0 => Shape.Round(Doorway, 5),
            3 => Shape.Svg("M29 158 V100 Q29 78 62 66 Q95 78 95 100 V158 Z"),
            _ => Shape.Arch(Doorway, 2),
        };
        canvas.Line(doorway, 8, wall.Shade(0.16f));
        canvas.Save();
        canvas.ClipPath(doorway, antialias: true);
        if (Opening > 0) PaintRoom(canvas, doorway);
        // The leaf swings about its left edge.
        canvas.Scale(1 - (0.86f * Opening), 1, Doorway.Left, 0);
        PaintLeaf(canvas, DoorPaints[number % DoorPaints.Length].Shade(0.3f * Opening));
        canvas.Restore();
        canvas.Hollow(doorway, 3, 2.5f, Theme.Shadow.Alpha(0.35f));
        canvas.Land(Invariant($"M{Doorway.Left - 8} {Doorway.Bottom} h82 v6 h-82 Z"), Silver);
    }

    private void PaintRoom(SKCanvas canvas, SKPath doorway)
    {
        canvas.Fill(doorway, Orange, Yellow);
        canvas.Glow(Middle + 4, 122, 48, White.Alpha(0.8f));
        Surprises[(number - 1) % Surprises.Length].Paint(canvas, Middle + 4, 124, 52);
    }

    private void PaintLeaf(SKCanvas canvas, SKColor paint)
    {
        canvas.Lit(Invariant($"M{Doorway.Left} 60 H{Doorway.Right} V{Height} H{Doorway.Left} Z"), paint, Middle);
        canvas.Stroke((number % 3) switch
        {
            0 => "M42 60 V164 M55 60 V164 M69 60 V164 M82 60 V164",
            1 => "M38 126 h19 v24 h-19 Z M67 126 h19 v24 h-19 Z M62 60 V164",
            _ => "M29 122 H95 M62 128 L80 140 L62 152 L44 140 Z",
        }, 1.8f, paint.Shade(0.45f));
        canvas.Disc(87, 119, 3, Yellow);
        switch ((number + (number / 6)) % 4)
        {
            case 0:
                canvas.Stroke("M62 86 a13 13 0 1 1 -0.1 0", 8, Lime);
                foreach (var (x, y) in new[] { (62, 86), (74, 96), (69, 110), (54, 109), (50, 95) }) canvas.Disc(x, y, 2.8f, Wine);
                break;
            case 1:
                canvas.Disc(Middle, 98, 15, Cream);
                canvas.Disc(Middle, 98, 12, Yellow);
                canvas.Stroke("M62 85 V111 M49 98 H75", 2.4f, Cream);
                break;
            case 2:
                Emblems.Snowflake.Paint(canvas, Middle, 98, 32, shadow: false);
                break;
            default:
                Things.Bell.Paint(canvas, Middle, 100, 32, shadow: false);
                break;
        }
    }
}
