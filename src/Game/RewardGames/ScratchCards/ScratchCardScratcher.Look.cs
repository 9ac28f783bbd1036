using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class ScratchCardScratcher
{
    public const float Width = (3 * SquareWidth) + (4 * Gap), Height = (3 * SquareHeight) + (4 * Gap);

    private const float SquareWidth = 176, SquareHeight = 128, Gap = 12, Radius = 16;

    private static readonly SKColor Sand = SKColor.Parse("#EED9A6");

    private static readonly SKRect[] Areas =
    [
        .. Enumerable.Range(0, 9).Select(static i =>
            Shape.Box(Gap + (i % 3 * (SquareWidth + Gap)), Gap + (i / 3 * (SquareHeight + Gap)), SquareWidth, SquareHeight)),
    ];

    public static ScratchCardScratcher Build(SKColor tone)
    {
        var hand = new ScreenObject("Hint") { Active = false, Fill = new(0), Children = [Brush()] };
        var scratcher = new ScratchCardScratcher
        {
            Surface = new ScratchSurface(new SKSize(Width, Height), PaintSand), Squares = [.. Areas.Select(area => Square(area, tone))],
            Hint = hand,
            Crumbs = new ParticleEmitter
            {
                PlaysWhenEnabled = false, Space = ParticleSpace.World, Area = new(36, 36, 0), Lifetime = (0.3f, 0.6f), Speed = (40, 190),
                Gravity = new(0, -900, 0), Size = (4, 10), Angle = (0, 90), Color = Sand.Shade(0.2f),
                Draw = static (canvas, size) => canvas.Clear(SKColors.White),
            },
        };
        return new ScreenObject("Squares")
        {
            Components = [new Painted { Draw = (canvas, size) => PaintBed(canvas, size, tone) }, new FixedOrder()],
            Children =
            [
                .. scratcher.Squares.Select(static square => square.SceneObject),
                new ScreenObject("Sand") { Fill = new(0), Components = [scratcher.Surface] },
                GiftboxLook.Centred("Crumbs", 0, 0, 1, 1, scratcher.Crumbs), hand,
            ],
        }.AddComponent(scratcher);
    }

    private static ScratchableItem Square(SKRect area, SKColor tone)
    {
        var square = new ScratchableItem
        {
            Area = area, AmountArea = Shape.Box(area.MidX - 56, area.Bottom - 48, 112, 40), CoinPicture = new ThingGraphic(),
            AmountText = Writing.Line("", Theme.Round(27), At.Center), Sparks = GiftboxLook.Sparks(520),
            Gold = new MosaicGraphic(Theme.Lemon.Tint(0.3f), Radius) { Alpha = 0 }, Light = new GroupAlpha(),
        };
        return new ScreenObject("Square")
        {
            Box = (area.Left, area.Top, area.Width, area.Height), Components = [new MosaicGraphic(tone.Tint(0.66f), Radius), square.Light],
            Children =
            [
                new ScreenObject("Gold") { Fill = new(0), Components = [square.Gold] },
                GiftboxLook.Centred("Coins", 0, 22, 74, 74, square.CoinPicture),
                GiftboxLook.Centred("Amount", 0, -37, SquareWidth - 16, 40, square.AmountText),
                GiftboxLook.Centred("Sparks", 0, 0, 1, 1, square.Sparks),
            ],
        }.AddComponent(square);
    }

    /// <summary>It sweeps to and fro.</summary>
    private static ScreenObject Brush()
    {
        var brush = Thing.Sunlit(static pen => pen.Turned(28, static turned => turned
            .Box(28.5f, 0, 7, 34, Theme.Terracotta, 3.5f).Flat("M22 40 H42 L46 61 Q32 66 18 61 Z", Theme.LemonDeep)
            .Line("M26 44 L24 60 M32 44 V62 M38 44 L40 60", 1, Theme.Lemon).Box(21, 31, 22, 10, Theme.Sea, 3)));
        return GiftboxLook.Centred("Brush", -50, 30, 110, 110, new ThingGraphic { Thing = brush, TakesPointer = false }, new Sweeping());
    }

    private static void PaintBed(SKCanvas canvas, SKSize size, SKColor tone)
    {
        using var bed = Shape.Round(SKRect.Create(size), Radius + 8);
        Surfaces.Niche(canvas, bed, tone.Shade(0.5f), tone.Shade(0.25f));
    }

    /// <summary>The wind has rippled it, and somebody has drawn a star into each square.</summary>
    private static void PaintSand(SKCanvas canvas)
    {
        var grains = new Random(3);
        foreach (var area in Areas)
        {
            using var heap = Shape.Round(area.Grow(1), Radius);
            canvas.Fill(heap, Sand.Tint(0.3f), Sand);
            canvas.Save();
            canvas.ClipPath(heap, antialias: true);
            for (float y = area.Top; y < area.Bottom + 20; y += 21)
            {
                float x = area.Left - grains.Next(40);
                using var ripple = Shape.Svg(FormattableString.Invariant($"M{x} {y} q30 -14 60 -3 t60 -4 t60 -3 t60 -4"));
                canvas.Line(ripple, 5, Sand.Shade(0.25f).Alpha(0.16f));
            }
            for (int i = 0; i < 110; i++)
            {
                using var grain = Shape.Circle(area.Left + grains.Next((int)area.Width), area.Top + grains.Next((int)area.Height), 0.9f);
                canvas.Fill(grain, i % 3 == 0 ? SKColors.White : Sand.Shade(0.45f).Alpha(0.5f));
            }
            using var star = Shape.Star(area.MidX, area.MidY, 36, 19);
            canvas.Fill(star, Sand.Shade(0.1f));
            canvas.Hollow(star, 3, 2, Sand.Shade(0.7f).Alpha(0.6f));
            canvas.Restore();
            canvas.Rim(heap, 2, SKColors.White.Alpha(0.8f), Sand.Shade(0.35f));
        }
    }

    private sealed class Sweeping : Component
    {
        protected override void OnEnabled() => Rect.AnchorXTo(110, 0.55f).Ease(Ease.InOutSine).BackAndForth();

        protected override void OnDisabled() => Tweens.Kill(Rect);
    }
}
