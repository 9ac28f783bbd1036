using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial record Portrait
{
    private void Face(SKCanvas canvas)
    {
        var ink = Hex("#2A2226");
        var brow = Hair is PortraitHair.Bald or PortraitHair.Scarf ? Hex("#3A2A26") : HairColor.Mix(ink, 0.35f);
        Line(canvas, brow, 1.9f, "M39.5 41 C41.5 39.4 44 39.4 46 40.4 M54 40.4 C56 39.4 58.5 39.4 60.5 41");
        if (Extras.HasFlag(PortraitExtras.Shades))
        {
            Fill(canvas, Hex("#17323F"), "M37 43.5 H48.6 C49 49 46.8 51.8 43 51.8 C39 51.8 37 49 37 43.5 Z M51.4 43.5 H63 C63 49 61 51.8 57 51.8 C53.2 51.8 51 49 51.4 43.5 Z");
            Line(canvas, Hex("#17323F"), 1.6f, "M34 43.8 H66");
            Line(canvas, SKColors.White.Alpha(0.55f), 1.3f, "M40 46 L43 49 M54.5 46 L57.5 49");
        }
        else
        {
            using var eyes = Shape.Build(path => { path.AddOval(Shape.Box(41.300f, 44.200f, 3.600f, 4.400f)); path.AddOval(Shape.Box(55.100f, 44.200f, 3.600f, 4.400f)); });
            canvas.Fill(eyes, ink);
        }
        if (Extras.HasFlag(PortraitExtras.Glasses)) Line(canvas, Hex("#33404A"), 1.3f, "M37.5 46.5 a5.7 5.7 0 1 0 11.4 0 a5.7 5.7 0 1 0 -11.4 0 M51.1 46.5 a5.7 5.7 0 1 0 11.4 0 a5.7 5.7 0 1 0 -11.4 0 M48.9 45.8 H51.1");
        Line(canvas, SkinShade.Tint(-0.12f), 1.4f, "M50.8 47.5 C51.5 50 52.5 51.5 52 53 C51.5 53.8 50 53.8 49 53.5");
        if (Extras.HasFlag(PortraitExtras.Moustache)) Fill(canvas, HairColor, "M50 55 C46 53.8 42 56 40.5 59.5 C44 59.5 48 59.3 50 57.6 C52 59.3 56 59.5 59.5 59.5 C58 56 54 53.8 50 55 Z");
        else if (!Extras.HasFlag(PortraitExtras.Beard)) Fill(canvas, Hex("#B23F42"), "M44.5 57.5 C48 58.8 52 58.8 55.5 57.5 C54.5 61.8 45.5 61.8 44.5 57.5 Z");
        if (Extras.HasFlag(PortraitExtras.Earrings))
        {
            using var rings = Shape.Build(path => { path.AddCircle(32.500f, 54.500f, 2.200f); path.AddCircle(67.500f, 54.500f, 2.200f); });
            canvas.Fill(rings, Theme.Lemon);
        }
    }
}
