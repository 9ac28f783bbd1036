/*
 * Builds the pieces of a shop dialog as screen objects: an awning for its head, wares with
 * picture, amount and button, coloured slips, and a seaside picture for an offer. The builders set
 * sizes and places and hand the drawing to the private Paint methods as delegates, which get the
 * canvas and the size when the piece is painted. Wood is shared by the planks and the seaside
 * ledge, so that they match. The builders keep no state, and each call gives new objects.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The parts of the market stall, which all that is sold shares.</summary>
public static class StallLook
{
    /// <summary>
    /// Ware fills this height from both ends: the plank ends 192 below the top, and the amount
    /// begins 102 above the bottom, which is 198 below the top. Only 6 are left between them, so a
    /// lower ware would make them overlap.
    /// </summary>
    public const float WareWidth = 168, WareHeight = 300;

    /// <summary>
    /// StripeWidth is only a wish, since PaintAwning stretches the stripes to fill the cloth.
    /// NicheHeight also places the plank: the niche starts 8 down and ends at 184, behind a plank
    /// that spans 176 to 192.
    /// </summary>
    private const float StripeWidth = 62, Scallop = 24, NicheHeight = 176;

    private static readonly SKColor Wood = SKColor.Parse("#C58A48");

    /// <summary>As the first row of a <see cref="Notice"/>: a striped awning with a sign on it.</summary>
    public static ScreenObject Awning(string title, SKColor? stripes = null) => Notice.Room(
        "Awning",
        62,
        new ScreenObject("Cloth")
        {
            Fill = new(-Notice.Side - 16, -46, -Notice.Side - 16, 0),
            Components = [new Painted { Draw = (canvas, size) => PaintAwning(canvas, size, stripes ?? Theme.Terracotta), Reach = 24 }],
        },
        new ScreenObject("Sign")
        {
            Place = (At.Top, 0, 32, 340, 62), Components = [new Panel { Radius = 20 }],
            Children = [new ScreenObject("Title") { Fill = new(16, 0), Components = [Writing.Line(title, Theme.Title, At.Center)] }],
        });

    /// <summary>Something in a niche on a plank, its amount, and the button that buys it.</summary>
    public static ScreenObject Ware(string name, Thing thing, Label amount, GlazedButton buy, params SceneObject[] more) => new(name)
    {
        Rect = { Hub = At.Center },
        Components = [new LayoutElement { MinWidth = WareWidth, PreferredWidth = WareWidth, PreferredHeight = WareHeight }],
        Children =
        [
            new ScreenObject("Niche") { Place = (At.Top, 0, -8, WareWidth - 12, NicheHeight), Components = [new Niche()] },
            new ScreenObject("Plank")
            {
                Place = (At.Top, 0, -NicheHeight, WareWidth, 16), Components = [new Painted { Draw = PaintPlank, Reach = 12 }],
            },
            new ScreenObject("Picture") { Place = (At.Top, 0, -51, 128, 128), Components = [new ThingGraphic { Thing = thing }] },
            new ScreenObject("Amount") { Place = (At.Bottom, 0, 62, WareWidth, 40), Components = [amount] },
            new ScreenObject("Buy-" + name) { Place = (At.Bottom, 0, 4, WareWidth - 16, 54), Components = [buy], Children = [FingerRoom.InTheOpen(54)] },
            .. more,
        ],
    };

    /// <summary>A few words on a coloured slip, to be placed.</summary>
    public static ScreenObject Slip(string name, Label words, SKColor color) => new(name)
    {
        Components = [new Painted { Draw = (canvas, size) => PaintSlip(canvas, size, color), Reach = 8, TakesPointer = false }],
        Children = [new ScreenObject("Words") { Fill = new(6, 0), Components = [words] }],
    };

    public static Label SlipWords(string text = "", float size = 18) => Writing.Line(text, Theme.Round(size, SKColors.White), At.Center);

    /// <summary>
    /// Changes the part itself and returns it, so that it can be placed in the middle of an
    /// expression.
    /// </summary>
    public static ScreenObject Placed(this ScreenObject part, Vector2 at, float x, float y, float width, float height)
    {
        part.Rect.Place(at, x, y, width, height);
        return part;
    }

    /// <summary>The sea, with the sun behind what is offered.</summary>
    /// <param name="subject">Painted around the middle of a sheet that is 200 high.</param>
    /// <param name="hasLedge">False for what floats or sails.</param>
    public static Vignette Seaside(Action<SKCanvas> subject, bool hasLedge = false) => new()
    {
        Of = [SeaView.Picture],
        Draw = (canvas, size) =>
        {
            SeaView.Paint(canvas, SKRect.Create(size), 240, size.Height * 0.62f, MathF.Max(0.5f, size.Height / 240));
            // From here on, units are those of a sheet 200 high with its origin in the middle: at
            // a height of 300 the scale is 1.5, and the upper and lower edges lie at -100 and 100.
            // Rays, ledge and subject all use them, while the sea before them is painted in the
            // sheet's own units.
            using var around = canvas.At(size.Width / 2, size.Height / 2, size.Height / 200);
            using var rays = Shape.Star(0, 0, 190, 62, 14);
            canvas.Drop(rays, 0, 3, SKColors.White.Alpha(0.42f));
            // Takes the lowest 36 of the 200 units. It is filled before the subject, which
            // therefore stands in front of it. Its length is counted in scaled units and reaches
            // both edges as long as the sheet is at least 100 high.
            using var ledge = Shape.Rectangle(new SKRect(-size.Width, 64, size.Width, 100));
            if (hasLedge) canvas.Fill(ledge, Wood.Tint(0.45f), Wood.Tint(0.1f));
            subject(canvas);
        },
    };

    private static void PaintAwning(SKCanvas canvas, SKSize size, SKColor color)
    {
        const float lean = 22;
        // Halving and doubling whole numbers makes the count odd, so that both outer stripes have
        // the colour and not white. A width of 400 holds 6 stripes, which become 7 of about 57
        // each; a very narrow cloth still gets one.
        int count = ((int)(size.Width / StripeWidth) / 2 * 2) + 1;
        // Each stripe is narrower at the top than at the fold, because the roof leans in by 22 on
        // both sides. Below the fold remain 16 of straight hem and 24 of scallop, which together
        // end exactly at the lower edge.
        float low = size.Width / count, high = (size.Width - (2 * lean)) / count, fold = size.Height - Scallop - 16;
        using var shade = Shape.Round(new SKRect(20, 20, size.Width - 20, size.Height - 8), 20);
        canvas.Drop(shade, 10, 6, Theme.Shadow.Alpha(0.25f));
        for (int i = 0; i < count; i++)
        {
            var dye = i % 2 == 0 ? color : SKColors.White;
            // The extra half unit slides under the next stripe, so that no hairline shows between
            // two smoothed edges.
            using var roof = Shape.Polygon(
                new(lean + (i * high), 0), new(lean + ((i + 1) * high) + 0.5f, 0), new(((i + 1) * low) + 0.5f, fold), new(i * low, fold));
            // Down 16, back along half an ellipse, and closed. The invariant format matters: a
            // culture that writes decimal commas would spoil the path's numbers.
            using var hem = Shape.Svg(
                FormattableString.Invariant($"M{i * low} {fold} h{low} v16 a{low / 2} {Scallop} 0 0 1 {-low} 0 Z"));
            canvas.Fill(roof, dye.Tint(0.18f), dye);
            canvas.Fill(hem, dye.Shade(0.1f));
        }
    }

    private static void PaintPlank(SKCanvas canvas, SKSize size)
    {
        using var plank = Shape.Round(SKRect.Create(size), 5);
        canvas.Drop(plank, 4, 3, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(plank, Wood.Tint(0.3f), Wood);
    }

    private static void PaintSlip(SKCanvas canvas, SKSize size, SKColor color)
    {
        // A radius of half the height makes the ends round, whatever the slip's size.
        using var slip = Shape.Round(SKRect.Create(size), size.Height / 2);
        canvas.Drop(slip, 2, 2, Theme.Shadow.Alpha(0.35f));
        canvas.Fill(slip, color.Tint(0.1f), color);
        canvas.Line(slip, 2, SKColors.White);
    }
}
