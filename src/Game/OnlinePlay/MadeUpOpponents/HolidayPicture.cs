using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Somebody who had his picture taken on a journey: a little askew, and with the view behind him.</summary>
internal static class HolidayPicture
{
    private const float Sheet = 100, Sharpness = 3.2f;

    private static readonly Action<SKCanvas>[] Views = [Beach, Sunset, Mountains, Village, Meadow, Night, Regatta];
    private static readonly SKColor[] Shirts = [SKColors.White, Theme.Terracotta, Theme.Lemon, Theme.Aegean, Theme.Bloom];

    public static Picture Paint(AvatarGender gender, int index) => PictureComposer.Compose(new(Sheet), Sharpness, canvas =>
    {
        var faces = AvatarFaces.All.Where(face => face.Gender == gender).ToList();
        var face = faces[index * 5 % faces.Count].FaceSprite;
        // Every second one stands at the other side, and so does the view.
        float side = index % 2 == 0 ? 1 : -1;
        canvas.Save();
        canvas.Scale(side, 1, Sheet / 2, 0);
        Views[(index + (int)gender) % Views.Length](canvas);
        canvas.Restore();
        canvas.Translate(side * 9, 6);
        canvas.RotateDegrees(side * (3 + (2 * (index % 3))), 50, 80);
        var extras = index % 3 == 1 ? face.Extras | PortraitExtras.Shades : face.Extras;
        (face with { Shirt = Shirts[index % Shirts.Length], Extras = extras }).PaintFigure(canvas);
    });

    private static void Beach(SKCanvas canvas)
    {
        Band(canvas, 0, 46, "#57B7E8", "#DDF3F4");
        Band(canvas, 46, 72, "#1590B4", "#5FD6CF");
        Fill(canvas, "#F4DFAE", "M0 66 C30 62 60 74 100 68 V100 H0 Z");
        Fill(canvas, "#8A5A36", "M19 46 H21 V78 H19 Z");
        Fill(canvas, "#DD6139", "M2 48 C6 32 32 30 38 44 Z");
        Fill(canvas, "#FFFFFF", "M14 46.7 C14 40 17 36 20 34.6 C24 37 26 41 26 45.3 Z");
    }

    private static void Sunset(SKCanvas canvas)
    {
        Band(canvas, 0, 58, "#D65A8C", "#FFC85A");
        Disc(canvas, "#FFF2B8", 22, 52, 12);
        Band(canvas, 58, 100, "#C4577A", "#5A3C7C");
        Fill(canvas, "#FFD98A", "M10 61 H34 V63 H10 Z M14 67 H30 V69 H14 Z M18 73 H27 V75 H18 Z");
    }

    private static void Mountains(SKCanvas canvas)
    {
        Band(canvas, 0, 100, "#4F9FE0", "#E6F4FA");
        Fill(canvas, "#6E8FB5", "M-8 72 L22 26 L48 62 L80 32 L112 74 V100 H-8 Z");
        Fill(canvas, "#FFFFFF", "M22 26 L32 40 L25 38 L20 43 L13 40 Z M80 32 L89 44 L81 42 L72 40 Z");
        Fill(canvas, "#4F8A4A", "M0 68 C30 60 70 74 100 64 V100 H0 Z");
    }

    private static void Village(SKCanvas canvas)
    {
        Band(canvas, 0, 100, "#2F8FD8", "#BFE6F6");
        Fill(canvas, "#1B4C96", "M8 44 A13 14 0 0 1 34 44 Z");
        Fill(canvas, "#FFFDF9", "M6 44 H36 V58 H72 V50 H100 V100 H0 V60 H6 Z");
        Fill(canvas, "#2F6FB8", "M16 66 V56 A4 4 0 0 1 24 56 V66 Z M86 58 H93 V68 H86 Z");
        foreach (var (x, y) in new[] { (8, 72), (15, 77), (7, 81), (22, 80) }) Disc(canvas, "#D8397B", x, y, 5);
    }

    private static void Meadow(SKCanvas canvas)
    {
        Band(canvas, 0, 100, "#7CC7EE", "#FFF6D8");
        Fill(canvas, "#9CBF5A", "M0 56 C30 44 60 60 100 48 V100 H0 Z");
        Fill(canvas, "#6B9A3A", "M0 70 C30 60 70 72 100 64 V100 H0 Z");
        Fill(canvas, "#2F5F3A", "M16 24 C22 36 23 54 20 64 H12 C9 54 10 36 16 24 Z M27 38 C31 46 31 56 30 62 H24 C23 56 23 46 27 38 Z");
        foreach (var (x, y) in new[] { (10, 73), (19, 78), (26, 71), (91, 70) }) Disc(canvas, "#E2452F", x, y, 2);
    }

    private static void Night(SKCanvas canvas)
    {
        Band(canvas, 0, 100, "#27407E", "#7A62B0");
        Fill(canvas, "#1C2F5E", "M0 62 H12 V52 H24 V66 H84 V56 H100 V100 H0 Z");
        for (int i = 0; i < 9; i++) Disc(canvas, i % 2 == 0 ? "#FFD65A" : "#FF9C7A", 6 + (11 * i), 34 - (0.9f * (i - 2) * (i - 2)), 2.6f);
    }

    private static void Regatta(SKCanvas canvas)
    {
        Band(canvas, 0, 52, "#6CC0EC", "#E4F6F6");
        Band(canvas, 52, 100, "#1B7FB8", "#10A5AE");
        SeaView.PaintBoat(canvas, 19, 62, 32, SKColors.White);
        SeaView.PaintBoat(canvas, 89, 55, 14, Theme.Lemon);
    }

    private static void Band(SKCanvas canvas, float top, float bottom, string upper, string lower)
    {
        using var band = Shape.Rectangle(new SKRect(0, top - 0.5f, Sheet, bottom));
        canvas.Fill(band, SKColor.Parse(upper), SKColor.Parse(lower));
    }

    private static void Disc(SKCanvas canvas, string color, float x, float y, float radius)
    {
        using var disc = Shape.Circle(x, y, radius);
        canvas.Fill(disc, SKColor.Parse(color));
    }

    private static void Fill(SKCanvas canvas, string color, string outline) => new ThingPen(canvas).Flat(outline, SKColor.Parse(color));
}
