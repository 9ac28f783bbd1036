using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class GiftboxCardView
{
    /// <summary>Cards of any width are measured on a sheet of this size.</summary>
    private const float SheetWidth = 250, SheetHeight = 346;

    public static ScreenObject Build(float width, UnlockCelebration celebration)
    {
        float scale = width / SheetWidth;
        Label title = Writing.Lines(2, "", Theme.Round(Letters(25)), At.Center);
        Label rarity = Writing.Line("", Theme.Strong(Letters(17), Theme.InkSoft), At.Center),
            quantity = StallLook.SlipWords("", Letters(23));
        var (thing, item, face) = (new ThingGraphic(), new ItemGraphic(), new Face());
        var back = new ScreenObject("Back") { Active = false, Fill = new(0), Components = [new BackSide()] };
        var sheet = new ScreenObject("Sheet")
        {
            Fill = new(0),
            Children =
            [
                back,
                new ScreenObject("Front")
                {
                    Fill = new(0), Components = [face],
                    Children =
                    [
                        Part("Thing", 52, 150, 150, thing), Part("Item", 54, 186, 150, item),
                        StallLook.Slip("Quantity", quantity, Theme.Ink)
                            .Placed(At.Top, 0, -211 * scale, 132 * scale, 36 * MathF.Sqrt(scale)),
                        Part("Title", 252, 218, 52, title), Part("Rarity", 302, 218, 28, rarity),
                    ],
                },
            ],
        };
        var halo = new ScreenObject("Halo")
        {
            Active = false, Fill = new(0), Components = [new GroupAlpha { Alpha = 0 }], Children = [GiftboxLook.Rays(0, 0, 3 * width)],
        };
        var card = new GiftboxCardView
        {
            CardAlphaGroup = new GroupAlpha(), Sheet = sheet.Rect, Back = back, Front = face, RewardImage = thing, ItemImage = item,
            TitleText = title, RarityText = rarity, BottomText = quantity, Celebration = celebration,
            Halo = halo.GetComponent<GroupAlpha>()!, Sparks = GiftboxLook.Sparks(900),
        };
        return new ScreenObject("Card")
        {
            Place = (At.Center, 0, GiftboxViews.CardY, width, SheetHeight * scale), Children = [halo, sheet, GiftboxLook.Centred("Sparks", 0, 0, 1, 1, card.Sparks)],
            Components = [card.CardAlphaGroup, card, new LayoutElement { PreferredWidth = width, PreferredHeight = SheetHeight * scale }],
        };

        float Letters(float size) => MathF.Max(Theme.SmallestLetters, size * scale);

        ScreenObject Part(string name, float top, float across, float high, Graphic graphic) =>
            new(name) { Place = (At.Top, 0, -top * scale, across * scale, high * scale), Components = [graphic] };
    }

    /// <summary>Leaves the canvas on the sheet.</summary>
    private static void PaintBlank(SKCanvas canvas, SKSize size, SKColor edge)
    {
        canvas.Scale(size.Width / SheetWidth);
        using var card = Shape.Round(SKRect.Create(SheetWidth, SheetHeight), 24);
        canvas.Drop(card, 8, 9, Theme.Shadow.Alpha(0.45f));
        canvas.Fill(card, edge.Tint(0.3f), edge);
    }

    /// <summary>A niche in the colour of its rarity; the rarest have an edge of gold.</summary>
    public sealed class Face : Graphic
    {
        private GiftboxCardRarity rarity;

        public GiftboxCardRarity Rarity { get => rarity; set => ChangeContent(ref rarity, value); }

        protected override object? Likeness => rarity;

        protected override float Overhang => 36;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            var tone = GiftboxLook.ToneOf(rarity);
            PaintBlank(canvas, size, rarity is GiftboxCardRarity.Tier3 or GiftboxCardRarity.Common ? GiftboxLook.EdgeOf(rarity) : tone);
            using var plaster = Shape.Round(SKRect.Create(SheetWidth, SheetHeight).Grow(-8), 17);
            canvas.Fill(plaster, Theme.Plaster, Theme.PlasterLow);
            foreach (float x in (ReadOnlySpan<float>)[31, SheetWidth - 31])
            {
                using var star = Shape.Star(x, 31, 11, 5.5f);
                canvas.Fill(star, rarity == GiftboxCardRarity.Tier3 ? Theme.Lemon : tone.Tint(0.5f));
            }
            using var niche = Shape.Arch(new SKRect(22, 20, SheetWidth - 22, 230));
            Surfaces.Niche(canvas, niche, tone.Shade(0.4f), tone.Tint(0.12f));
            using var light = ShapeLayers.Radial(SheetWidth / 2, 130, 105, SKColors.White.Alpha(0.5f), SKColors.White.Alpha(0));
            canvas.Fill(niche, light);
        }
    }

    private sealed class BackSide : Graphic
    {
        protected override object? Likeness => true;

        protected override float Overhang => 36;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            const float x = SheetWidth / 2, y = SheetHeight / 2;
            PaintBlank(canvas, size, Theme.Plaster);
            using var field = Shape.Round(SKRect.Create(SheetWidth, SheetHeight).Grow(-11), 15);
            canvas.Fill(field, Theme.Aegean.Tint(0.12f), Theme.Aegean.Shade(0.25f));
            for (int row = -5; row <= 5; row++)
            {
                for (float across = row % 2 == 0 ? -2 : -1.5f; across <= 2; across++)
                {
                    using var lozenge = Shape.Star(x + (across * 44), y + (row * 27), 9, 3.5f, 4);
                    canvas.Fill(lozenge, SKColors.White.Alpha(0.22f));
                }
            }
            canvas.Rim(field, 3, Theme.Lemon, Theme.LemonDeep);
            using var medal = Shape.Circle(x, y, 66);
            canvas.Fill(medal, Theme.Aegean.Shade(0.3f));
            canvas.Line(medal, 4, Theme.Lemon);
            new Thing(static pen => pen.Star(32, 32, 30, 15, Theme.Lemon)).Paint(canvas, x, y, 108, shadow: false);
        }
    }
}
