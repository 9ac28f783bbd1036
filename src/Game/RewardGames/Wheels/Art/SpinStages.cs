using Engine;
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>
/// The places where spin events set up their wheels, so that neighbours in the calendar don't look alike. Each is painted in the
/// measures of a <see cref="Panorama"/> down to <see cref="Height"/>, about <see cref="Middle"/>; some 240 are seen to either side.
/// </summary>
internal static class SpinStages
{
    public const float Middle = Panorama.Width / 2, Height = 204, Seen = 486;

    private const float Ledge = 182;

    /// <summary>The wheel rises like the sun behind a ledge.</summary>
    public static void Sunrise(SKCanvas canvas, SpinEventLook look)
    {
        Sky(canvas, look, look.Tone.Shade(0.45f), look.Tone.Tint(0.3f));
        using (var halo = Shape.Star(Middle, Ledge - 50, 164, 132, rays: 28)) canvas.Fill(halo, Yellow.Tint(0.5f).Alpha(0.35f));
        look.Wheel.Face(12).Paint(canvas, Middle, Ledge - 50, 236);
        using (var hub = Shape.Circle(Middle, Ledge - 50, 50))
        {
            canvas.Drop(hub, 4, 5, Theme.Shadow.Alpha(0.4f));
            canvas.Fill(hub, look.Tone.Tint(0.8f), look.Tone.Tint(0.55f));
            canvas.Line(hub, 4, Yellow);
        }
        look.Emblem.Paint(canvas, Middle, Ledge - 52, 74);
        Ground(canvas, Theme.Plaster, Theme.Well);
        look.Company.Paint(canvas, Middle - 150, Ledge - 38, 112);
        CoinPiles.Paint(canvas, Middle + 124, Ledge + 14, width: 46, coins: 7);
        CoinPiles.Paint(canvas, Middle + 160, Ledge + 16, width: 46, coins: 4);
    }

    /// <summary>The wheel stands in the night sky as the full moon, and its light lies on the water.</summary>
    public static void Moonlight(SKCanvas canvas, SpinEventLook look)
    {
        Sky(canvas, look, look.Tone.Shade(0.75f), look.Tone.Shade(0.15f), look.Tone.Tint(0.45f));
        canvas.Island(270, 250, 30, look.Tone.Shade(0.5f), look.Tone.Tint(0.3f), 5);
        canvas.Island(560, 240, 22, look.Tone.Shade(0.4f), look.Tone.Tint(0.3f), 9);
        canvas.Water(look.Tone.Tint(0.1f), look.Tone.Shade(0.7f));
        canvas.Glow(Middle + 86, 62, 130, Yellow.Tint(0.4f).Alpha(0.75f));
        canvas.Mirrored(Landscape.Horizon + 1, moon => look.Wheel.Icon.Paint(moon, Middle + 86, 62, 132, shadow: false));
        canvas.Ripples(Yellow.Tint(0.5f), 220, 4, Middle, Middle + 180);
        Ground(canvas, look.Tone.Shade(0.35f), look.Tone.Shade(0.65f));
        canvas.Glow(Middle - 90, Ledge - 50, 120, look.Tone.Tint(0.6f).Alpha(0.7f));
        look.Company.Paint(canvas, Middle - 168, Ledge - 44, 116);
        look.Emblem.PaintShape(canvas, Middle - 74, Ledge - 46, 134, Yellow.Tint(0.6f), margin: 2.5f);
        look.Emblem.Paint(canvas, Middle - 74, Ledge - 46, 134);
    }

    /// <summary>The wheel has been brought by boat and stands on the quay, among all that it pays.</summary>
    public static void Quay(SKCanvas canvas, SpinEventLook look)
    {
        Sky(canvas, look, look.Tone.Tint(0.2f), look.Tone.Tint(0.75f));
        canvas.Cloud(Middle + 170, 66, 92, SKColors.White, Ice);
        canvas.Island(520, 300, 30, look.Tone.Tint(0.35f), Cream, 7);
        canvas.Water(look.Tone.Tint(0.35f), look.Tone);
        canvas.Ripples(SKColors.White, 300, 8);
        SeaView.PaintBoat(canvas, Middle + 206, 150, 44, Theme.Terracotta);
        Ground(canvas, Tan.Tint(0.25f), Tan.Shade(0.15f));
        float wheel = Middle - 70;
        canvas.Stroke(FormattableString.Invariant($"M{wheel - 64} 196 L{wheel} 90 L{wheel + 64} 196"), 12, Brown);
        look.Wheel.Icon.Paint(canvas, wheel, 98, 168);
        look.Company.Paint(canvas, Middle + 162, Ledge - 36, 116);
        look.Emblem.Paint(canvas, Middle + 78, Ledge - 36, 104);
    }

    /// <summary>A flight of steps with a richer wheel on each.</summary>
    public static void Steps(SKCanvas canvas, SpinEventLook look)
    {
        const int steps = 4;
        const float tread = Seen / steps;
        Sky(canvas, look, look.Tone.Tint(0.1f), look.Tone.Tint(0.8f));
        canvas.Sun(Middle - 45, 40, 15, Yellow);
        for (int i = 0; i < steps; i++)
        {
            float left = Middle - (Seen / 2) + (i * tread), top = Ledge - (i * 15), size = 76 + (14 * i);
            using (var block = Shape.Rectangle(new SKRect(left, top, Middle + Seen, Height + 2)))
            {
                canvas.Drop(block, 0, 5, Theme.Shadow.Alpha(0.3f));
                canvas.Fill(block, SKColors.White, Theme.Well.Tint(-0.06f * i));
            }
            // The larger ones lean inwards, clear of the cross in the corner.
            Plates.Paid(i + 2).Icon.Paint(canvas, left + (tread * (0.5f - (0.06f * i))), top - (size * 0.44f), size);
        }
    }

    /// <summary>Under bunting, all wheels at once.</summary>
    public static void Fair(SKCanvas canvas, SpinEventLook look)
    {
        Sky(canvas, look, look.Tone.Tint(0.15f), look.Tone.Tint(0.8f));
        look.Emblem.Paint(canvas, Middle - 140, 96, 190, shadow: false);
        canvas.Cloud(Middle + 150, 70, 100, SKColors.White, Ice);
        Ground(canvas, Lime.Tint(0.1f), Green);
        foreach (var (tier, aside, size) in new[] { (2, 168f, 96f), (3, -24, 108), (5, 76, 158) })
            Plates.Paid(tier).Icon.Paint(canvas, Middle + aside, Ledge + 8 - (size / 2), size);
    }

    private static void Sky(SKCanvas canvas, SpinEventLook look, params SKColor[] colors)
    {
        canvas.Sky(colors);
        look.Weather.Paint(canvas, Shape.Box(Middle - (Seen / 2), 0, Seen, Height), SKColors.White.Alpha(0.13f), 2);
    }

    private static void Ground(SKCanvas canvas, SKColor top, SKColor foot) =>
        canvas.Land(FormattableString.Invariant($"M{Middle - Seen} {Ledge} H{Middle + Seen} V{Height + 4} H{Middle - Seen} Z"), top, foot);
}
