using System.Numerics;
using Engine;
using SkiaSharp;

namespace Externals;

public abstract partial class PointingHand
{
    private const float HandSize = 84, RingSize = 56;

    private readonly GroupAlpha group = new() { Alpha = 0, BlocksPointer = false };
    private readonly HandGraphic finger = new();
    private readonly Painted innerRing = NewRing(), outerRing = NewRing();
    private readonly ScreenObject parts, hand;

    protected PointingHand()
    {
        hand = new ScreenObject("Hand") { Rect = { Pivot = HandGraphic.Fingertip, SizeDelta = new(HandSize) }, Components = [finger] };
        parts = new ScreenObject("Pointing")
        {
            Fill = new(0),
            Components = [group],
            Children =
            [
                new ScreenObject("OuterRing") { Rect = { SizeDelta = new(RingSize) }, Components = [outerRing] },
                new ScreenObject("InnerRing") { Rect = { SizeDelta = new(RingSize) }, Components = [innerRing] },
                hand,
            ],
        };
    }

    private static Painted NewRing() => new() { Draw = DrawRing, Alpha = 0 };

    /// <summary>White between two lines of sea, so that it shows on plaster as well as on wood.</summary>
    private static void DrawRing(SKCanvas canvas, SKSize size)
    {
        using var ring = Shape.Circle(size.Width / 2, size.Height / 2, (size.Width / 2) - 5);
        canvas.Line(ring, 8, Theme.Sea);
        canvas.Line(ring, 4, SKColors.White);
    }

    /// <summary>A white glove with a cuff of sea, seen from above. Pressing, it sinks towards its fingertip.</summary>
    private sealed class HandGraphic : Graphic
    {
        public static readonly Vector2 Fingertip = new(25 / 64f, 1 - (6 / 64f));

        private const string Outline =
            "M19.5 8.5 A5.5 5.5 0 0 1 30.5 8.5 V22 C33 18.5 39 19.5 39.5 24.5 C42.5 21.5 47.5 23 48 27.5 C51.5 25.5 56 27.5 56 32 " +
            "V40 C56 46 52 49 51 54 H25 C23 49 14 44 8.5 35.5 C5.5 30.5 11 26 15 30 L19.5 34.5 Z";

        private static readonly Thing Glove = new(pen =>
        {
            pen.Line(Outline, 3, Theme.Ink);
            pen.Part(Outline, SKColors.White, edge: 39.5f);
            pen.Line("M30.5 22 V31 M39.5 24.5 V32 M48 27.5 V33.5", 1.5f, Theme.Ink);
            const string cuff = "M24.5 52 H51.5 Q54 52 54 54.5 V59 Q54 61.5 51.5 61.5 H24.5 Q22 61.5 22 59 V54.5 Q22 52 24.5 52 Z";
            pen.Line(cuff, 3, Theme.Ink);
            pen.Part(cuff, Theme.Sea, edge: 39.5f);
        });

        private bool isDown;

        public bool IsDown { get => isDown; set => ChangeContent(ref isDown, value); }

        protected override object? Likeness => isDown;

        protected override float Overhang => 28;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            float x = size.Width * Fingertip.X, y = size.Height * (1 - Fingertip.Y);
            canvas.RotateDegrees(isDown ? -26 : -18, x, y);
            if (isDown) canvas.Scale(0.92f, 0.86f, x, y);
            Glove.Paint(canvas, size.Width / 2, size.Height / 2, size.Width);
        }
    }
}
