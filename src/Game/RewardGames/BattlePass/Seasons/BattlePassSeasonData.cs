/*
 * Describes how one season looks and builds the scenery from it. Background makes a masked frame
 * with the painted bay, the downloaded city over it and petals in front; the dialogs' backgrounds
 * differ only in its scale. PaintBay works in the panorama's own coordinates, of which View is the
 * part that is shown. The number in Look picks the name and the city's picture, and also seeds the
 * random details.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>One season's island. Its sky and sea are painted here; its city comes from the server, and is laid over them.</summary>
/// <param name="Look">From 1.</param>
/// <param name="Sky">Above, and at the horizon.</param>
public sealed record BattlePassSeasonData(int Look, SKColor Tone, Thing Emblem, (int Top, int Haze) Sky, int Sea, SKColor Petal)
{
    /// <summary>What sky, sea and city show of a panorama's measures.</summary>
    public static readonly SKRect View = Shape.Box(68, -36, 860, 250);

    /// <summary>
    /// Season look 3 reads its name from the key SEASON_NAME_3.
    /// </summary>
    public string Name => Translator.T($"SEASON_NAME_{Look}");

    /// <summary>The emblem in a compass.</summary>
    public Thing Logo { get; } = new(pen => pen
        .Put(Thing.Sunlit(rose => rose.Rays(32, 32, 32, 23, 8, Paints.Gold).Disc(32, 32, 26.5f, Paints.Yellow).Disc(32, 32, 24.5f, Tone)
            .Disc(32, 32, 21, Paints.Cream)), 32, 32, 64)
        .Put(Emblem, 32, 32, 34));

    /// <summary>
    /// The preloading asks for this same path, so both must go through this property.
    /// </summary>
    public BundleAssetReference CityImageAssetBundleReference => new($"seasons/city{Look}.webp");

    /// <summary>The whole bay. It fills its parent, which is as large as this.</summary>
    public ScreenObject InfoDialogBackground(float width, float height) =>
        Background(MathF.Max(width / View.Width, height / View.Height));

    /// <summary>The city from close by.</summary>
    public ScreenObject MainDialogTopBackground() => Background(scale: 0.92f);

    /// <summary>Petals that drift across their parent.</summary>
    public ScreenObject Particles() => new("Particles")
    {
        Place = (At.Top, 0, 20, 10, 10),
        Components =
        [
            new ParticleEmitter
            {
                Loops = true, StartsWarm = true, Duration = 8, Rate = 3, Area = new(860, 0, 0), Direction = new(0.5f, -1, 0), Spread = 15,
                Lifetime = 8, Speed = (28, 48), Size = (9, 16), Angle = (0, 360), Spin = (-60, 60), Color = Petal, Draw = Burst.PaintPetal,
            },
        ],
    };

    public ScreenObject MainMenuAdvertPage() =>
        AdvertCard.Page("SeasonPassPage", Logo, Tone, "", LocText.ACTIVATE, static card => new BattlePassAdvertPage(card));

    public void PaintBay(SKCanvas canvas)
    {
        SKColor top = Paints.Rgb(Sky.Top), haze = Paints.Rgb(Sky.Haze), sea = Paints.Rgb(Sea);
        // The fixed seed gives the same stars and clouds at every repaint. An additional draw from
        // it shifts all that follow.
        var luck = new Random(Look);
        // Look 12 has a top colour of 14 + 27 + 71 = 112 and is dark; look 1 has 47 + 143 + 216 =
        // 406 and is bright.
        bool isDark = top.Red + top.Green + top.Blue < 280;
        canvas.Sky(top, top.Mix(haze, 0.5f), haze);
        // Only dark skies get the 70 stars; a bright one skips the loop and draws no random
        // numbers here.
        for (int i = 0; isDark && i < 70; i++) canvas.Disc(luck.Next(1000), luck.Next(-40, 70), 0.5f + luck.NextSingle(), haze.Tint(0.7f));
        // Even looks have it on the left, odd ones on the right; in a dark sky it is larger and
        // has a greater y.
        canvas.Sun(Look % 2 == 0 ? 350 : 650, isDark ? 74 : 22, isDark ? 22 : 17, haze.Tint(0.7f));
        foreach (int x in (int[])[190, 400, 790])
        {
            if (isDark) canvas.Streak(x, luck.Next(10, 80), 150, haze.Alpha(0.35f));
            else canvas.Cloud(x + luck.Next(40), luck.Next(10, 70), luck.Next(70, 120), haze.Tint(0.8f), haze.Shade(0.08f));
        }
        // The scene is painted from back to front: the water has to follow the islands, and the
        // ripples the water.
        canvas.Island(170, 260, 26, top.Mix(haze, 0.45f), haze, Look);
        canvas.Island(840, 240, 20, top.Mix(haze, 0.45f), haze, Look + 20);
        canvas.Water(sea.Mix(haze, 0.45f), sea, sea.Shade(0.35f));
        canvas.Ripples(haze.Tint(0.5f), 260, Look);
    }

    /// <summary>
    /// The bay is centred and keeps its proportions; the mask cuts off what goes beyond the frame.
    /// The info dialog passes the larger of its two ratios, so with 0.9 for the width and 1.2 for
    /// the height it takes 1.2 and leaves no edge bare.
    /// </summary>
    private ScreenObject Background(float scale) => new("Background")
    {
        Fill = new(0),
        Components = [new Mask { Radius = Theme.PanelRadius }],
        Children =
        [
            new ScreenObject("Bay")
            {
                Place = (At.Center, 0, 0, View.Width * scale, View.Height * scale),
                Components =
                [
                    new Painted
                    {
                        Draw = (canvas, _) =>
                        {
                            canvas.Scale(scale);
                            // Comes after the scaling in code but acts on the coordinates first:
                            // at scale 0.92, x = 168 lands at (168 - 68) * 0.92 = 92.
                            canvas.Translate(-View.Left, -View.Top);
                            PaintBay(canvas);
                        },
                    },
                ],
                Children =
                [
                    new ScreenObject("City")
                    {
                        Fill = new(0),
                        Components =
                            [new Image { Picture = Nothing }, new AssetBundleImage { BoardTextureAsset = CityImageAssetBundleReference }],
                    },
                ],
            },
            Particles(),
        ],
    };

    /// <summary>
    /// An empty picture for the city to start with, so the painted bay is seen until the download
    /// replaces it.
    /// </summary>
    private static Picture Nothing => new Thing(static _ => { }).ToPicture();
}
