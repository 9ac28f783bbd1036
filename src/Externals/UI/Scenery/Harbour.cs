using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// The island's harbour, seen from a boat that comes in. It is drawn on a sheet of 1280 × 720, beyond which sky and sea go on.
/// </summary>
public sealed class Harbour : GrownGraphic
{
    /// <summary>The town alone, for the head of a dialog.</summary>
    public static readonly SKRect Town = Shape.Box(500, 116, 830, 352);

    private const float Horizon = 400, Beyond = 1200;

    private static readonly SKColor
        Zenith = SKColor.Parse("#3FA7E2"), Haze = SKColor.Parse("#E3F5F4"), FarIsland = SKColor.Parse("#A5D0E2"),
        Shallows = SKColor.Parse("#35B9C9"), Deep = SKColor.Parse("#0E7FA8");

    /// <summary>What of the sheet is seen at least; its middle is the middle of the rectangle.</summary>
    public SKRect Seen { get; init; } = SKRect.Create(1280, 720);

    /// <summary>Of the corners.</summary>
    public float Radius { get; init; }

    /// <summary>False where the frame would cut the two large boats in the foreground.</summary>
    public bool HasNearBoats { get; init; } = true;

    protected override IReadOnlyList<IPrepared> Materials { get; } = [Engine.Materials.Sea];

    protected override object? Likeness => (Seen, Radius, HasNearBoats, IsGrown);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), Radius);
        canvas.Save();
        canvas.ClipPath(frame, antialias: true);
        canvas.Translate(size.Width / 2, size.Height / 2);
        float scale = MathF.Min(size.Width / Seen.Width, size.Height / Seen.Height);
        canvas.Scale(scale);
        canvas.Translate(-Seen.MidX, -Seen.MidY);
        float half = size.Height / scale / 2;
        PaintSky(canvas, top: MathF.Min(-40, Seen.MidY - half));
        PaintSea(canvas, depth: MathF.Max(330, Seen.MidY + half + 10 - Horizon));
        HarbourTown.Paint(canvas, Horizon);
        SeaView.PaintBoat(canvas, 300, 412, 30, SKColors.White);
        SeaView.PaintBoat(canvas, -140, 440, 54, Theme.Bloom);
        SeaView.PaintBoat(canvas, 800, 446, 48, Theme.Lemon);
        if (HasNearBoats)
        {
            SeaView.PaintBoat(canvas, 1164, 584, 118, SKColors.White);
            SeaView.PaintBoat(canvas, 118, 560, 156, Theme.Terracotta);
        }
        canvas.Restore();
        if (Radius > 0) canvas.Hollow(frame, 2, 3, Theme.Shadow.Alpha(0.3f));
    }

    private static void PaintSky(SKCanvas canvas, float top)
    {
        using (var sky = Shape.Rectangle(new SKRect(-Beyond, top, 1280 + Beyond, Horizon + 2))) canvas.Fill(sky, Zenith, Haze);
        foreach (var (x, y, size) in new[] { (690f, 96f, 1f), (1200, 70, 0.7f), (120, 322, 0.6f), (-170, 130, 1.1f), (1450, 150, 0.9f) })
            PaintCloud(canvas, x, y, size);
        using var islands = Shape.Svg(
            "M-420 401 C-330 352 -250 346 -170 378 C-120 366 -80 380 -40 401 Z " +
            "M150 401 C200 384 236 358 290 364 C340 370 372 388 440 401 Z");
        canvas.Fill(islands, FarIsland, FarIsland.Mix(Haze, 0.4f));
        using var gulls = Shape.Svg("M556 236 q9 -10 17 0 q9 -10 18 -2 M604 206 q7 -8 13 0 q7 -8 14 -1 M520 268 q5 -6 10 0 q5 -6 11 -1");
        canvas.Line(gulls, 2.6f, SKColors.White);
    }

    private static void PaintCloud(SKCanvas canvas, float x, float y, float size)
    {
        using var cloud = Shape.Svg("M-78 0 A20 20 0 0 1 -54 -27 A30 30 0 0 1 2 -43 A24 24 0 0 1 44 -26 A22 22 0 0 1 78 0 Z");
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        canvas.Fill(cloud, SKColors.White.Alpha(0.95f), SKColors.White.Alpha(0.6f));
        canvas.Restore();
    }

    /// <summary>It sparkles down to the foot of the picture, however tall that is.</summary>
    private static void PaintSea(SKCanvas canvas, float depth)
    {
        using (var waves = Engine.Materials.Sea.Paint(0, 0, Horizon, depth / Engine.Materials.Sea.Height))
        using (var water = Shape.Rectangle(new SKRect(-Beyond, Horizon, 1280 + Beyond, Horizon + depth))) canvas.Fill(water, waves);
        using var shallows = Shape.Oval(new SKRect(470, Horizon + 14, 1900, Horizon + 70));
        canvas.Drop(shallows, 0, 16, Shallows.Alpha(0.75f));
        using var near = Shape.Rectangle(new SKRect(-Beyond, Horizon + 130, 1280 + Beyond, Horizon + depth));
        canvas.Fill(near, Deep.Alpha(0), Deep);
    }
}
