using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What the screens of the giftboxes share.</summary>
public static class GiftboxLook
{
    /// <summary>From the middle of the screen down to where the wall meets the floor.</summary>
    public const float Floor = 212;

    private static readonly Vector2 TallReference = new(760, 850);

    private static readonly SKColor Night = Theme.SeaDeep.Tint(-0.45f);

    private static readonly Thing[] SmallCards = [.. Enum.GetValues<GiftboxCardRarity>().Select(static rarity => Thing.Sunlit(pen => pen
        .Box(11, 4, 42, 56, EdgeOf(rarity), 6).Box(14, 7, 36, 50, ToneOf(rarity), 3.5f).Rays(32, 32, 13, 6.5f, 8, SKColors.White)))];

    public static SKColor ToneOf(GiftboxCardRarity rarity) =>
        rarity == GiftboxCardRarity.Common ? Theme.Sea : Rarity.ColorOf((SelectableItemTier)rarity);

    public static SKColor EdgeOf(GiftboxCardRarity rarity) => rarity == GiftboxCardRarity.Tier3 ? Theme.Lemon : SKColors.White;

    /// <summary>One of the four that unlock an item.</summary>
    public static Thing SmallCard(GiftboxCardRarity rarity) => SmallCards[(int)rarity];

    /// <summary>For a screen whose parts have places for a tall window, where they are shown larger.</summary>
    public static TallDialog TallStage(ScreenCanvas canvas) => TallDialog.Reference(canvas, TallReference);

    /// <summary>Words that stand on the deep sea, or on a darkened screen.</summary>
    public static Label Bright(string text, float size) =>
        Writing.Line(text, Theme.Round(size, SKColors.White) with { Shadow = new(Night.Alpha(0.6f), 2, 3) }, At.Center);

    /// <summary>So far from the middle of its parent; y runs up.</summary>
    public static ScreenObject Centred(string name, float x, float y, float width, float height, params Component[] components) =>
        new(name) { Place = (At.Center, x, y, width, height), Components = components };

    /// <summary>Light that wheels slowly behind something precious.</summary>
    public static ScreenObject Rays(float x, float y, float size) =>
        Centred("Rays", x, y, size, size, new RaysGraphic { TakesPointer = false }, new PeriodicallyRotateAndScale
        {
            Rotate = true, RotationLoopTime = 30,
        });

    /// <summary>A cool hall with a painted wall and a floor of plaster, over the whole screen.</summary>
    public static ScreenObject Hall() => new("Hall") { Fill = new(0), Components = [new HallGraphic()] };

    /// <summary>Lets stars spring from its middle whenever it is told to emit.</summary>
    public static ParticleEmitter Sparks(float speed) => new()
    {
        PlaysWhenEnabled = false, Lifetime = (0.4f, 0.8f), Speed = (speed * 0.4f, speed), Size = (12, 26), Drag = 3, Spin = (-200, 200),
        Gravity = new Vector3(0, -160, 0), Draw = static (canvas, size) =>
        {
            using var star = Shape.Star(size.Width / 2, size.Height / 2, size.Width / 2, size.Width / 6, 4);
            canvas.Fill(star, Theme.Lemon.Tint(0.35f));
        },
    };

    public static void PaintFloorShadow(SKCanvas canvas, SKSize size)
    {
        using var oval = Shape.Oval(SKRect.Create(size));
        canvas.Drop(oval, 0, 8, Theme.Shadow.Alpha(0.4f));
    }

    private sealed class RaysGraphic : Graphic
    {
        private const int Count = 14;

        protected override object? Likeness => true;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            float radius = size.Width / 2;
            var light = Theme.Lemon.Tint(0.65f);
            canvas.Translate(radius, radius);
            using var fading = ShapeLayers.Radial(0, 0, radius, light.Alpha(0.85f), light.Alpha(0.38f), light.Alpha(0));
            using var disc = Shape.Circle(0, 0, radius);
            using var halo = ShapeLayers.Radial(0, 0, radius * 0.7f, light.Alpha(0.7f), light.Alpha(0));
            using var ray = Shape.Polygon(new(0, 0), new(radius, -radius * 0.11f), new(radius, radius * 0.11f));
            canvas.Fill(disc, halo);
            for (int i = 0; i < Count; i++)
            {
                canvas.Fill(ray, fading);
                canvas.RotateDegrees(360f / Count);
            }
        }
    }

    private sealed class HallGraphic : Graphic
    {
        private const float ArchWidth = 330, ArchStep = 390;

        protected override object? Likeness => true;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            float middle = size.Width / 2, floor = (size.Height / 2) + Floor;
            using var wall = Shape.Rectangle(SKRect.Create(size));
            using var lit = ShapeLayers.Radial(middle, floor - 200, size.Width * 0.62f, Theme.Sea, Theme.SeaDeep, Night);
            canvas.Fill(wall, lit);
            for (int i = -3; i <= 3; i++)
            {
                using var arch = Shape.Arch(Shape.Box(middle + (i * ArchStep) - (ArchWidth / 2), floor - 480, ArchWidth, 500));
                canvas.Fill(arch, Night.Alpha(0.24f), Night.Alpha(0.04f));
                canvas.Line(arch, 2, SKColors.White.Alpha(0.12f));
            }
            using var ground = Shape.Rectangle(new SKRect(0, floor, size.Width, size.Height));
            canvas.Fill(ground, Theme.Well.Tint(-0.08f), Theme.Plaster);
            canvas.Save();
            canvas.Scale(-1.4f, 1.4f);
            Garden.PaintBougainvillea(canvas, -216, -14);
            canvas.Restore();
            canvas.Translate(0, floor - Frieze.Height);
            Frieze.Paint(canvas, size.Width);
        }
    }
}
