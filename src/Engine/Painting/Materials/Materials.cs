/*
 * Grows surface textures from arithmetic instead of loading them. Each material pairs a name,
 * dimensions and a plain colour with a function that takes a place and returns its colour as red,
 * green and blue, about 0 to 1. These functions sample Noise at stretched, turned or bent
 * coordinates, shape the values into rings, veins, creases or waves, and blend a few fixed colours
 * with them. They read only their arguments and constant values, so the same place gives the same
 * colour in whatever order places are asked for. Prepare starts six of the materials together; a
 * new one joins only when it is added there.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Woods, pearl, plaster and water, as paints for shapes.</summary>
public static class Materials
{
    /// <summary>
    /// Static fields are set in textual order, so these colours exist before the materials below
    /// are constructed.
    /// </summary>
    private static readonly Vector3
        PlasterShade = Rgb("#D3E1E7"), PlasterLight = Rgb("#FEFCF7"), FarSea = Rgb("#1784B8"), NearSea = Rgb("#2CC9C4");

    /// <summary>Lively wood with smoky veins.</summary>
    public static readonly Material Olive = Wood("olive", 1280, 320, "#F0CB8C", "#CF9650", "#6B3F1F", wild: 1, tone: "#D9A866");

    /// <summary>Pale, calm wood.</summary>
    public static readonly Material Lemonwood = Wood("lemonwood", 768, 512, "#F8E8C8", "#EFD6AA", "#C99E68", wild: 0.12f, tone: "#F2DDB8");

    /// <summary>Only the fibres of wood, in white: multiply it with a colour.</summary>
    public static readonly Material Grain = Wood("grain", 512, 128, "#FFFFFF", "#D9E0E2", "#8FA3AC", wild: 0.2f, tone: "#EDF0F1");

    /// <summary>Dark, quiet wood.</summary>
    public static readonly Material Walnut = Wood("walnut", 1280, 320, "#B37B4D", "#7E4B2A", "#341A0E", wild: 0.45f, tone: "#8A5633");

    /// <summary>The nap of felt, in white: multiply it with a colour.</summary>
    public static readonly Material Felt = new("felt", 1, 512, 512, SKColor.Parse("#E6E6E6"), FeltAt);

    /// <summary>The grain of leather, in white: multiply it with a colour.</summary>
    public static readonly Material Leather = new("leather", 1, 512, 512, SKColor.Parse("#E6E6E6"), LeatherAt);

    /// <summary>A plain weave, in white: multiply it with a colour.</summary>
    public static readonly Material Linen = new("linen", 1, 256, 256, SKColor.Parse("#EEEEEE"), static (x, y) =>
        new Vector3(0.85f + (0.09f * Noise.At(x * 0.04f, y * 0.7f)) + (0.09f * Noise.At(x * 0.7f, y * 0.04f))));

    /// <summary>Sand that the wind has rippled, or the stone that it became, in white: multiply it with a colour.</summary>
    public static readonly Material Sand = new("sand", 1, 384, 384, SKColor.Parse("#EEEEEE"), static (x, y) =>
        new Vector3(0.86f + (0.08f * Noise.Wave((x * 0.05f) + (3 * Noise.Cloud(x * 0.01f, y * 0.014f)), 0.7f)) + (0.08f * Noise.At(x, y))));

    /// <summary>White stone with grey veins.</summary>
    public static readonly Material Marble = new("marble", 2, 768, 640, SKColor.Parse("#F0EFEC"), MarbleAt);

    /// <summary>Mother of pearl.</summary>
    public static readonly Material Pearl = new("pearl", 1, 256, 256, SKColor.Parse("#F9F7F1"), PearlAt);

    /// <summary>A lime-washed wall in low sun. It covers a whole screen: in a wall, the eye would find what repeats.</summary>
    public static readonly Material Plaster = new(
        "plaster", 2, 1680, 720, SKColor.Parse("#F0F3F2"), (x, y) => PlasterAt(x / 1.2f, y / 1.2f));

    /// <summary>The sea from the horizon (top) to the shore (bottom).</summary>
    public static readonly Material Sea = new("sea", 1, 1280, 150, SKColor.Parse("#2299BC"), SeaAt);

    /// <summary>Fetches or grows all of them on other threads.</summary>
    public static Task Prepare() =>
        Task.WhenAll(Plaster.Prepare(), Pearl.Prepare(), Olive.Prepare(), Lemonwood.Prepare(), Grain.Prepare(), Sea.Prepare());

    /// <summary>Wood with its grain along x.</summary>
    private static Material Wood(string name, int width, int height, string pale, string warm, string dark, float wild, string tone)
    {
        // Parsed once here and captured, so that the function below does no parsing for each
        // place.
        Vector3 light = Rgb(pale), middle = Rgb(warm), vein = Rgb(dark);
        return new Material(name, 1, width, height, SKColor.Parse(tone), (x, y) =>
        {
            // The factor for x is smaller than that for y, which draws the pattern out along x:
            // the first term changes over about 222 units in x but 62 in y.
            float bend = (2.1f * Noise.Cloud(x * 0.0045f, y * 0.016f)) + (0.30f * Noise.Cloud((x * 0.018f) + 9, y * 0.05f));
            // Wildness decides how far the bend pushes the rings off their straight course: its
            // factor is 1.30 at wild 1, but 0.64 at 0.12.
            float rings = (y * 0.020f) + (bend * (0.55f + (0.75f * wild)));
            float late = Noise.Wave(rings * 3.3f, 0.72f);
            float smoke = Noise.Step(0.46f, 0.80f, Noise.Cloud((x * 0.0035f) + 41, (y * 0.020f) + (bend * 0.5f)));
            float line = Noise.Wave((rings * 2.1f) + (0.3f * Noise.At(x * 0.01f, y * 0.04f)), 0.86f);
            // Only the crest of the wave, above 0.72, survives as a thin line; the second factor
            // fades it out in places, so that lines break off instead of crossing the whole board.
            line = Noise.Step(0.72f, 1, line) * Noise.Step(0.36f, 0.66f, Noise.At((x * 0.005f) + 5, y * 0.03f));
            // The weights add up to 1, so this lies between -0.5 and 0.5 and changes the final
            // brightness by 5% at most.
            float fibre = (0.6f * Noise.At(x * 0.03f, y * 0.9f)) + (0.4f * Noise.At((x * 0.07f) + 7, y * 1.9f)) - 0.5f;

            var color = Vector3.Lerp(light, middle, Math.Clamp((late * 0.60f) + (smoke * 0.45f), 0, 1));
            // At wild 1 the sum can reach 1.18; the cap of 0.9 keeps a tenth of the wood's colour
            // in the darkest vein. At wild 0.12 it stays below 0.2.
            color = Vector3.Lerp(color, vein, Math.Clamp((wild * ((line * 0.62f) + (smoke * late * 0.50f))) + (late * 0.06f), 0, 0.9f));
            return color * (1 + (fibre * 0.10f));
        });
    }

    private static Vector3 PearlAt(float x, float y)
    {
        float layer = (1.7f * Noise.Cloud(x * 0.03f, y * 0.04f)) + (x * 0.008f) - (y * 0.011f);
        // The channels swing about a third of a turn apart, so each peaks where the others are
        // low: layer 0 gives roughly 1, 0.18 and 0.29.
        var rainbow = new Vector3(Swing(layer), Swing(layer + 0.36f), Swing(layer + 0.68f));
        float silk = MathF.Sin((x * 0.2f) + (y * 0.5f) + (14 * Noise.Cloud(x * 0.05f, y * 0.05f)));
        return Vector3.Lerp(new Vector3(0.995f, 0.985f, 0.955f), rainbow, 0.065f) + new Vector3(silk * 0.018f);

        static float Swing(float turn) => 0.5f + (0.5f * MathF.Cos(turn * MathF.Tau));
    }

    private static Vector3 FeltAt(float x, float y)
    {
        // Two noises from 0 to 1, less 1, centre on 0. The second grid is turned by 45° so that
        // the two don't line up.
        float fluff = Noise.At(x * 0.83f, y * 0.83f) + Noise.At(((x + y) * 0.41f) + 40, (x - y) * 0.41f) - 1;
        float hair = Noise.At((x * 0.9f) + (y * 0.35f), (y * 0.22f) - (x * 0.08f)) - 0.5f;
        float brushed = Noise.Cloud(x * 0.008f, y * 0.008f) - 0.5f;
        return new Vector3(0.90f + (fluff * 0.09f) + (hair * 0.11f) + (brushed * 0.16f));
    }

    private static Vector3 LeatherAt(float x, float y)
    {
        // The height difference to a neighbour stands in for lighting: ground that falls towards
        // larger x and y comes out brighter.
        float slope = Height(x, y) - Height(x + 0.8f, y + 1.2f), worn = Noise.Cloud(x * 0.006f, (y * 0.006f) + 7) - 0.5f;
        return new Vector3(0.90f + (slope * 0.55f) + (worn * 0.14f));

        // Small cushions between fine creases.
        static float Height(float x, float y)
        {
            // Zero where the noise crosses 0.5, which happens along winding lines: these are the
            // creases. The smaller of two such nets counts, and the cap at 0.16 flattens the
            // cushions between them.
            float a = MathF.Abs(Noise.At(x * 0.21f, y * 0.21f) - 0.5f);
            float b = MathF.Abs(Noise.At((x * 0.17f) + (y * 0.12f) + 31, (y * 0.17f) - (x * 0.12f)) - 0.5f);
            return MathF.Min(0.16f, MathF.Min(a, b)) * 3;
        }
    }

    private static Vector3 MarbleAt(float x, float y)
    {
        float u = (x * 0.0052f) + (y * 0.0021f), v = (y * 0.0065f) - (x * 0.0026f);
        // Drift shifts the place where fold is sampled, which makes the veins wander.
        float drift = Noise.Cloud(u, v), fold = Noise.Cloud((u * 1.7f) + (drift * 2.2f), (v * 1.7f) + 5 + (drift * 1.6f));
        // 1 where fold is 0.47, and 0 from 0.0625 away on either side; squaring it below narrows
        // the vein further.
        float vein = 1 - MathF.Min(1, MathF.Abs(fold - 0.47f) * 16);
        float fine = 1 - MathF.Min(1, MathF.Abs(Noise.Cloud((u * 4) + (fold * 3), (v * 4) + 17) - 0.5f) * 22);
        // The weights add up to 0.38, so the blend needs no clamp and never gets near the full
        // grey.
        float grey = (vein * vein * 0.22f) + (fine * fine * 0.08f) + (Noise.Step(0.42f, 0.72f, drift) * 0.08f);
        return Vector3.Lerp(new Vector3(0.975f, 0.970f, 0.955f), new Vector3(0.42f, 0.47f, 0.52f), grey);
    }

    private static Vector3 PlasterAt(float x, float y)
    {
        float slope = Height(x, y) - Height(x + 1, y + 1.6f);
        // Level ground lies at 0.70 between shade and light; a slope above about 0.55 is fully
        // light, one below about -1.27 fully shaded.
        return Vector3.Lerp(PlasterShade, PlasterLight, Math.Clamp(0.70f + (slope * 0.55f), 0, 1));

        static float Height(float x, float y) =>
            (9 * Noise.Cloud((x * 0.011f) + (y * 0.004f), (y * 0.026f) - (x * 0.007f)))
            + (1.8f * Noise.Cloud(x * 0.08f, y * 0.08f)) + (0.25f * Noise.At(x, y));
    }

    private static Vector3 SeaAt(float x, float y)
    {
        // 150 is the height given to Sea, and 640 below is half its width: change them together.
        // Depth falls from 20 at the horizon to about 1 at the shore, which makes distant waves
        // small and dense.
        float near = y / 150, depth = 1 / ((near * 0.96f) + 0.05f);
        float px = (x - 640) * depth * 0.016f, py = depth * 9;
        float swell = Noise.Cloud(px * 0.55f, py * 1.4f), chop = Noise.At((px * 2.6f) + (swell * 3), py * 5.5f);
        var color = Vector3.Lerp(FarSea, NearSea, Noise.Step(0, 0.85f, near + ((swell - 0.5f) * 0.25f)));
        // Neither noise reaches 0.72 alone (0.62 and 0.42 at most), so sparks appear only where
        // both are high.
        float spark = Noise.Step(0.72f, 0.92f, (chop * 0.62f) + (Noise.At(px * 5, py * 12) * 0.42f));
        return Vector3.Lerp(color + new Vector3((chop - 0.5f) * 0.06f * (0.4f + near)), Vector3.One, spark * 0.75f * (1 - (0.4f * near)));
    }

    /// <summary>
    /// Scales bytes to 0 to 1 and drops alpha. It runs while the class is initialised, so a
    /// malformed colour string makes the whole class unusable.
    /// </summary>
    private static Vector3 Rgb(string hex)
    {
        var color = SKColor.Parse(hex);
        return new Vector3(color.Red, color.Green, color.Blue) / 255;
    }
}
