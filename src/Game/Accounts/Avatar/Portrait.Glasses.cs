using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial record Portrait
{
    /// <summary>Each by its left lens; the right one is its mirror image.</summary>
    private static readonly (PortraitExtras Kind, string Lens, SKColor Rim, float Width, SKColor Glass)[] Spectacles =
    [
        (PortraitExtras.HornRims,
            "M38.5 42.6 H47 Q48.5 42.6 48.4 44.2 L48 49 Q47.8 51 46 51 H39.6 Q37.8 51 37.6 49 L37 44.2 Q37 42.6 38.5 42.6 Z",
            Hex("#2A2226"), 2, SKColors.White.Alpha(0.14f)),
        (PortraitExtras.CatEyes, "M34.6 41.4 C39 43.4 46 42.4 48.4 45 C48.4 53 37.4 53.4 34.6 41.4 Z",
            Theme.Bloom, 1.7f, SKColors.White.Alpha(0.14f)),
        (PortraitExtras.Pilots, "M38.5 42.8 H46.6 Q49 43 48.4 46 C47.4 51 43.6 53.6 40.4 53 C36.4 52 35 43 38.5 42.8 Z",
            Hex("#E2AC2B"), 1, Hex("#4A3520").Alpha(0.82f)),
        (PortraitExtras.HalfMoons, "M37.6 47.4 H48.2 C48 53.6 37.8 53.6 37.6 47.4 Z", Hex("#B9801A"), 1.1f, SKColors.White.Alpha(0.36f)),
        (PortraitExtras.SeaRounds, "M37 46.6 a5.7 5.7 0 1 0 11.4 0 a5.7 5.7 0 1 0 -11.4 0 Z", SKColors.White, 1.7f, Theme.Sea.Alpha(0.8f)),
        (PortraitExtras.Hexagons, "M39.6 41.8 H45.8 L48.6 46.6 L45.8 51.6 H39.6 L36.8 46.6 Z",
            Theme.TerracottaDeep, 1.2f, Theme.Lemon.Alpha(0.38f)),
        (PortraitExtras.Hearts, "M42.4 53 C32.6 46.6 37.4 38.8 42.4 43.6 C47.4 38.8 52.2 46.6 42.4 53 Z",
            Hex("#D5303E"), 1.4f, Hex("#FF7FA8").Alpha(0.66f)),
        (PortraitExtras.Goggles, "M39.4 42 H45.4 Q48.8 42 48.8 46 Q48.8 51.4 44 51.4 H40 Q35.6 51.4 35.6 46 Q35.6 42 39.4 42 Z",
            Theme.Aegean, 2.4f, Hex("#8FE3F0").Alpha(0.5f)),
    ];

    private void PaintSpectacles(SKCanvas canvas)
    {
        foreach (var (_, lens, rim, width, glass) in Spectacles.Where(pair => Extras.HasFlag(pair.Kind)))
        {
            using var shape = Shape.Svg(lens);
            float temple = shape.TightBounds.Top + 2;
            using var arms = Shape.Build(path =>
            {
                path.MoveTo(33.4f, 44);
                path.LineTo(37, temple);
                path.MoveTo(48.4f, MathF.Max(temple - 1, 45));
                path.LineTo(50, MathF.Max(temple - 1, 45) - 0.4f);
            });
            for (int side = 0; side < 2; side++)
            {
                canvas.Line(arms, MathF.Min(width, 1.5f), rim);
                canvas.Fill(shape, glass);
                canvas.Line(shape, width, rim);
                // Twice mirrored, the sheet lies as before.
                canvas.Scale(-1, 1, 50, 0);
            }
        }
    }
}
