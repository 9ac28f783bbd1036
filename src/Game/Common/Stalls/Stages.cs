/*
 * Paints the backdrop of a ShowCase and says where its piles of coins stand. Paint fills the sheet
 * with a wash of the tone, lets one method per place draw its scene, and then lays the ledge over
 * the scene's foot, with steps or joints on it. PilesOf is read separately by the ShowCase, which
 * paints the piles after the backdrop, so its distances have to agree with what is drawn here.
 * Nearly everything is measured from the middle of the width and from the floor, which is the
 * sheet's height less Ledge.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The places of the island on which a <see cref="ShowCase"/> may stand. Dialogs that follow each other have different ones.</summary>
public enum IslandPlace { Market, Quay, Courtyard, Chapel }

/// <summary>Paints them in tones of one colour, so that the thing in front is what one sees.</summary>
internal static class Stages
{
    /// <summary>
    /// ShowCase takes the same amount off its height to find the floor for the thing and the piles,
    /// so all of them move together when this changes.
    /// </summary>
    public const float Ledge = 30;

    private const int RayCount = 18;

    /// <summary>From the middle outwards: how far aside, how far up, and how many coins at most.</summary>
    public static (float Aside, float Up, int Coins)[] PilesOf(IslandPlace place) => place switch
    {
        IslandPlace.Quay => [(-150, 0, 3), (-204, 0, 6), (160, 0, 2)],
        IslandPlace.Courtyard => [(150, 0, 7), (204, 0, 4), (-214, 0, 2)],
        IslandPlace.Chapel => [(-150, 15, 3), (150, 15, 3), (-212, 0, 6), (212, 0, 6)],
        _ => [(-184, 0, 4), (190, 0, 5), (-132, 0, 8), (138, 0, 10), (-222, 0, 1)],
    };

    /// <summary>
    /// Scenes reach below the floor, by 1 for the sea and by 12 for the gate, so that no gap shows
    /// above the ledge. The ledge must therefore come after them. The towers of the chapel even run
    /// past the sheet's lower edge and rely on the caller's clip.
    /// </summary>
    public static void Paint(SKCanvas canvas, IslandPlace place, SKSize size, SKColor tone)
    {
        float middle = size.Width / 2, floor = size.Height - Ledge;
        using var whole = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(whole, tone.Shade(0.35f), tone.Tint(0.12f));
        switch (place)
        {
            case IslandPlace.Quay:
                PaintSea(canvas, size, middle, floor, tone);
                break;
            case IslandPlace.Courtyard:
                PaintWall(canvas, size, middle, floor, tone);
                break;
            case IslandPlace.Chapel:
                PaintDome(canvas, middle, floor, tone);
                break;
            default:
                PaintRays(canvas, middle, floor * 0.62f, size.Width);
                break;
        }
        using var ledge = Shape.Rectangle(new SKRect(0, floor, size.Width, size.Height));
        canvas.Fill(ledge, Theme.Plaster, Theme.Well);
        if (place == IslandPlace.Chapel) PaintSteps(canvas, middle, floor);
        else if (place != IslandPlace.Market) PaintJoints(canvas, size, floor);
    }

    private static void PaintRays(SKCanvas canvas, float x, float y, float reach)
    {
        // One ray points to the right and widens to 0.17 of its length, which is nearly 10
        // degrees. Turned in steps of 20 degrees, it leaves gaps about as wide as itself.
        using var ray = Shape.Polygon(new(x, y), new(x + reach, y - (reach * 0.085f)), new(x + reach, y + (reach * 0.085f)));
        // The turns add up on the canvas from ray to ray; Restore takes them back before the disc
        // and the ledge are painted.
        canvas.Save();
        for (int i = 0; i < RayCount; i++)
        {
            canvas.RotateDegrees(360f / RayCount, x, y);
            canvas.Fill(ray, SKColors.White.Alpha(0.07f));
        }
        canvas.Restore();
        canvas.Disc(x, y, y * 0.86f, SKColors.White.Alpha(0.16f));
    }

    /// <summary>The sun goes down behind the thing, and two boats come home.</summary>
    private static void PaintSea(SKCanvas canvas, SKSize size, float middle, float floor, SKColor tone)
    {
        // The discs are centred on this line and painted before the sea, which then covers their
        // lower halves. For a floor of 194 it lies at about 132.
        float horizon = floor * 0.68f;
        canvas.Disc(middle, horizon, floor * 0.86f, SKColors.White.Alpha(0.1f));
        canvas.Disc(middle, horizon, floor * 0.6f, SKColors.White.Alpha(0.16f));
        using var sea = Shape.Rectangle(new SKRect(0, horizon, size.Width, floor + 1));
        canvas.Fill(sea, tone.Shade(0.2f), tone.Shade(0.45f));
        for (int i = 0; i < 26; i++)
        {
            // Remainders scatter the glints without chance, so that each repaint shows the same
            // sea. They fall into seven rows: number 8 is in the second one, 14 + 28 = 42 wide,
            // and starts 316 - 230 = 86 to the right of the middle.
            float y = horizon + 5 + (i % 7 * (floor - horizon - 8) / 7), wide = 14 + (i * 11 % 30);
            using var glint = Shape.Round(Shape.Box(middle - 230 + (i * 97 % 460), y, wide, 2.4f), 1.2f);
            canvas.Fill(glint, SKColors.White.Alpha(0.34f));
        }
        SeaView.PaintBoat(canvas, middle - 186, horizon + 12, 58, SKColors.White);
        SeaView.PaintBoat(canvas, middle + 196, horizon + 20, 74, Theme.Lemon);
    }

    /// <summary>An open gate in a whitewashed wall, small windows, and flowers over its corner.</summary>
    private static void PaintWall(SKCanvas canvas, SKSize size, float middle, float floor, SKColor tone)
    {
        using var wall = Shape.Rectangle(new SKRect(0, 0, size.Width, floor + 1));
        canvas.Fill(wall, tone.Tint(0.78f), tone.Tint(0.58f));
        // The gate grows with the height while the windows stay 172 to 220 from the middle. With a
        // floor of 194 the gate ends at 120, well clear of them; a much higher sheet would bring
        // them together.
        float half = floor * 0.62f;
        using var gate = Shape.Arch(new SKRect(middle - half, 14, middle + half, floor + 12), 8);
        Surfaces.Niche(canvas, gate, tone.Shade(0.3f), tone.Tint(0.1f));
        foreach (float aside in (float[])[-1, 1])
        {
            using var window = Shape.Arch(Shape.Box(middle + (aside * 196) - 24, 52, 48, 64), 5);
            Surfaces.Niche(canvas, window, tone.Shade(0.25f), tone);
        }
        Garden.PaintBougainvillea(canvas, size.Width - 224, -26);
    }

    private static void PaintDome(SKCanvas canvas, float middle, float floor, SKColor tone)
    {
        float radius = floor * 0.62f;
        canvas.Disc(middle, floor * 0.72f, radius * 1.34f, SKColors.White.Alpha(0.1f));
        foreach (float aside in (float[])[-1, 1])
        {
            using var tower = Shape.Arch(Shape.Box(middle + (aside * 186) - 34, floor * 0.3f, 68, floor), 8);
            canvas.Fill(tower, tone.Tint(0.42f), tone.Tint(0.24f));
            using var bay = Shape.Arch(Shape.Box(middle + (aside * 186) - 15, floor * 0.42f, 30, 44), 4);
            canvas.Fill(bay, tone.Shade(0.2f));
        }
        using var dome = Shape.Arch(new SKRect(middle - radius, floor * 0.06f, middle + radius, floor + 10), 4);
        canvas.Fill(dome, tone.Tint(0.34f), tone.Tint(0.12f));
        canvas.Save();
        // The dome is filled a second time on its right half only, which gives it a shaded side.
        // Save and Restore keep the clip from cutting off what is painted later.
        canvas.ClipRect(new SKRect(middle, 0, middle + radius, floor));
        canvas.Fill(dome, tone.Shade(0.3f).Alpha(0.22f));
        canvas.Restore();
    }

    private static void PaintSteps(SKCanvas canvas, float middle, float floor)
    {
        for (int i = 0; i < 2; i++)
        {
            // The wide step comes first, 186 to each side and 11 high, then the narrow one over
            // it, 124 to each side and 22 high. The chapel's inner piles, 150 aside and raised by
            // 15, stand on the part of the lower step that stays free.
            float half = 186 - (i * 62), top = floor - ((i + 1) * 11);
            using var step = Shape.Round(new SKRect(middle - half, top, middle + half, floor + 14), 3);
            canvas.Drop(step, 2, 3, Theme.Shadow.Alpha(0.2f));
            canvas.Fill(step, Theme.Plaster, Theme.PlasterLow);
        }
    }

    private static void PaintJoints(SKCanvas canvas, SKSize size, float floor)
    {
        // Starts so that the middle of the sheet falls halfway between two joints. A width of 520
        // gives 76 - 46 = 30, then 122, 214 and 306, with 260 in the centre of the last pair. The
        // first may lie left of the sheet, where it does no harm.
        for (float x = (size.Width / 2 % 92) - 46; x < size.Width; x += 92)
        {
            using var joint = Shape.Rectangle(Shape.Box(x, floor, 1.6f, Ledge));
            canvas.Fill(joint, Theme.Shadow.Alpha(0.14f));
        }
    }
}
