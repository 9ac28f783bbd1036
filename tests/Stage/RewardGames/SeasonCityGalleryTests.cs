using Engine;
using Externals;
using Game;
using SkiaSharp;
using static Game.Paints;

namespace Tests.Stage.RewardGames;

/// <summary>Paints the cities that the server publishes. After a change, copy them from the gallery to assets/server/seasons.</summary>
public sealed class SeasonCityGalleryTests
{
    private const float Middle = 498, Shore = 158, Sharpness = 1.5f;

    private static readonly City[] Cities =
    [
        new(Hill: 62, 0xC9B673, [0xFFFDF6], Roof: null, static canvas =>
        {
            foreach (int x in (int[])[-84, 0, 84])
                canvas.Windmill(Middle + x, 100 + (x * x / 800f), x == 0 ? 62 : 48, x, Landmarks.Whitewash);
        }),
        new(Hill: 74, 0x4B3F7C, [0xF2B28A, 0xD9A0B8, 0xF7D59A], 0x6A3560, static canvas => canvas.Lighthouse(Middle, 90, 86), Lights: true),
        new(Hill: 78, 0xD2B57C, [0xFFF1D6, 0xF6DDB0], 0xD06A3C, Sight(Emblems.Temple, 44, 104)),
        new(Hill: 40, 0xF2DCA0, [0xFFFDF6, 0xFFD0C0, 0xC8F0E4], 0xC99A52, static canvas =>
        {
            foreach (int x in (int[])[-190, -110, -30, 40, 130, 200])
                canvas.Palm(Middle + x, 126 + (x * x / 1500f), MathF.CopySign(96 - (Math.Abs(x) / 6f), x));
        }),
        new(Hill: 50, 0x4A3038, [0xFFE0C0, 0xF6B890], 0x8A2A22, PaintVolcano, Lights: true),
        new(Hill: 70, 0x8DB56E, [0xFFE2EA, 0xFFFDF6, 0xFFC2D1], 0xC8507A, static canvas => canvas.Chapel(Middle, 94, 74), Bushes: 0xE8609A),
        new(Hill: 66, 0x74879A, [0xFFFDF6, 0xD8E2EA, 0xE8B8A0], 0x33506E, static canvas => canvas.Lighthouse(Middle, 98, 104)),
        new(Hill: 68, 0x9DB04E, [0xFFE8B8, 0xF6CE96], 0xB8482E, static canvas =>
        {
            canvas.House(Middle, 98, 104, 50, Rgb(0xFFE8B8), Wine, Rgb(0xB8482E));
            foreach (int x in (int[])[-84, -66, 68, 88]) canvas.Cypress(Middle + x, 100, 130 - Math.Abs(x));
        }, Bushes: 0x7A2E62),
        new(Hill: 44, 0x5A3A80, [0xFFC860, 0xFF9AC0, 0x8ADCCC], 0x4A2070, Sight(Emblems.FerrisWheel, 58, 140), Lights: true),
        new(Hill: 84, 0xE8F0F6, [0xC8483A, 0xF0C060, 0xFFFDF6], 0x3A5668, static canvas =>
        {
            for (int x = -170; x <= 170; x += 34)
                Emblems.Fir.Paint(canvas, Middle + x, 52 + (x * x / 620f), 66 - (Math.Abs(x) / 9f), shadow: false);
        }),
        new(Hill: 90, 0xD9A04A, [0xFFF1C8, 0xFFDC96], 0xA8602A, Sight(Emblems.Hive, 38, 76), Bushes: 0xF6CE30),
        new(Hill: 56, 0x23305E, [0x9CB0E0, 0xC0C8EC], Roof: null,
            static canvas => canvas.Tower(Middle, 108, 34, 70, Rgb(0xC0C8EC), Yellow), Lights: true),
    ];

    [Fact]
    public void Cities_of_the_seasons()
    {
        string folder = Directory.CreateDirectory(Path.Combine(Stage.PictureFolder, "gallery", "pass", "cities")).FullName;
        var view = BattlePassSeasonData.View;
        foreach (var (island, city) in BattlePassSeasonList.Islands.Zip(Cities))
        {
            using var surface = SKSurface.Create(new SKImageInfo((int)(view.Width * Sharpness), (int)(view.Height * Sharpness)));
            surface.Canvas.Scale(Sharpness);
            surface.Canvas.Translate(-view.Left, -view.Top);
            surface.Canvas.Mirrored(Shore, canvas => Paint(canvas, city, island.Tone, new Random(island.Look)));
            surface.Canvas.Caique(Middle - 300, 182, 54, island.Tone);
            SeaView.PaintBoat(surface.Canvas, Middle + 318, 176, 58, island.Tone);
            Save($"city{island.Look}.webp", SKEncodedImageFormat.Webp);

            using var town = surface.Snapshot();
            island.PaintBay(surface.Canvas);
            surface.Canvas.DrawImage(town, view, SKSamplingOptions.Default);
            Save($"island{island.Look}.png", SKEncodedImageFormat.Png);

            void Save(string name, SKEncodedImageFormat format)
            {
                using var picture = surface.Snapshot();
                using var data = picture.Encode(format, 88);
                File.WriteAllBytes(Path.Combine(folder, name), data.ToArray());
            }
        }
    }

    private static Action<SKCanvas> Sight(Thing thing, float y, float size) => canvas =>
        thing.Paint(canvas, Middle, y, size, shadow: false);

    private static void PaintVolcano(SKCanvas canvas)
    {
        foreach (int i in (int[])[0, 1, 2]) canvas.Cloud(Middle + (34 * i), 8 - (12 * i), 44 + (22 * i), Rgb(0xC98A82), Rgb(0x8A5560));
        canvas.Glow(Middle, 20, 60, Orange.Alpha(0.7f));
        canvas.Lit("M350 128 Q440 92 476 18 Q498 26 520 18 Q556 92 646 128 Z", Rgb(0x5A3640), Middle);
        canvas.Land("M476 18 Q498 26 520 18 L530 38 L518 34 L512 62 L502 38 L492 48 L484 34 L466 40 Z", Yellow, Clay);
    }

    /// <summary>Houses climb the hill in rows, the highest first.</summary>
    private static void Paint(SKCanvas canvas, City city, SKColor shutters, Random luck)
    {
        const float reach = 270;
        var ground = Rgb(city.Ground);
        float top = Shore - city.Hill;
        canvas.Land(
            FormattableString.Invariant(
                $"M{Middle - reach} {Shore} Q{Middle - 130} {top} {Middle} {top} Q{Middle + 130} {top} {Middle + reach} {Shore} Z"),
            ground, ground.Shade());
        city.Landmark(canvas);
        for (float foot = Shore - 2 - (17 * MathF.Floor((city.Hill - 22) / 17)); foot < Shore; foot += 17)
        {
            float half = (reach - 34) * MathF.Sqrt((foot - top) / city.Hill) * 0.94f;
            for (float x = Middle - half; x < Middle + half; x += luck.Next(26, 42))
            {
                if (luck.Next(5) > 0) House(x, foot + luck.Next(-2, 2));
                else if (city.Bushes is { } blossom) canvas.Bush(x, foot, 20, Rgb(blossom));
                else canvas.Cypress(x, foot, luck.Next(28, 40));
            }
        }
        canvas.Stroke(FormattableString.Invariant($"M{Middle - reach + 14} {Shore - 1} H{Middle + reach - 14}"), 4, ground.Tint(0.45f));

        void House(float x, float y)
        {
            if (city.Lights) canvas.Glow(x, y - 8, 30, Yellow.Alpha(0.3f));
            canvas.House(
                x, y, luck.Next(24, 36), luck.Next(18, 28), Rgb(luck.GetItems(city.Walls, 1)[0]), city.Lights ? Yellow : shutters,
                city.Roof is { } roof ? Rgb(roof) : null);
        }
    }

    private sealed record City(
        float Hill, int Ground, int[] Walls, int? Roof, Action<SKCanvas> Landmark, bool Lights = false, int? Bushes = null);
}
