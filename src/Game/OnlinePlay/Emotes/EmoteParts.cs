/*
 * Draws the lemon faces of the emotes and the small things that fly from them, as vector paths on
 * a sheet of 64 with y growing downwards. Lemon makes a Thing whose pen paints leaf, peel and
 * shine and then calls the given parts one after another. Each part is a method that takes just
 * the pen, so eyes, brows and mouths can be combined freely. What is painted later covers what
 * came before, so the order of the arguments matters. The parts keep no state, and their places
 * are fixed to suit this one lemon.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What faces are made of, on the sheet of a <see cref="Thing"/>: the eyes lie at a height of 31, the mouth at 44.</summary>
public static class EmoteParts
{
    /// <summary>
    /// Two arcs of radius 14 meet at x = 32 and form the lobes; the curves below run to the point
    /// at 57.
    /// </summary>
    private const string HeartShape = "M32 57 C12 44 5 33 5 23 A14 14 0 0 1 32 17 A14 14 0 0 1 59 23 C59 33 52 44 32 57 Z";

    /// <summary>
    /// Static fields are set from top to bottom, so these colours are ready before the things below
    /// are made.
    /// </summary>
    private static readonly SKColor Dark = SKColor.Parse("#4A2A14"), Tongue = SKColor.Parse("#F0708A"), Water = SKColor.Parse("#3FA9F0");

    /// <summary>
    /// Things of their own, without a lemon, that fill most of the sheet. The second stroke of
    /// Alarm is just 0.1 long and 12 thick, which makes the dot of the exclamation mark.
    /// </summary>
    public static readonly Thing
        Heart = new(static pen => pen.Part(HeartShape, Theme.Bloom.Tint(0.08f))),
        Tear = new(static pen => pen.Part("M32 4 C44 22 51 32 51 41 A19 19 0 0 1 13 41 C13 32 20 22 32 4 Z", Water)),
        Steam = new(static pen => pen.Part("M16 50 A12 12 0 0 1 14 27 A17 17 0 0 1 46 22 A14 14 0 0 1 48 50 Z", Theme.InkSoft.Tint(0.6f))),
        Snore = new(static pen => pen.Line("M16 14 H48 L16 50 H48", 10, Theme.Aegean)),
        Alarm = new(static pen => pen.Line("M32 8 V36 M32 55 V55.1", 12, Theme.Terracotta));

    /// <summary>A lemon with a leaf, and these parts on it.</summary>
    public static Thing Lemon(params Action<ThingPen>[] parts) => Lemon(Theme.Lemon.Tint(0.08f), parts);

    /// <summary>
    /// The peel colour is free for faces that turn red or pale; leaf and shine stay the same.
    /// </summary>
    public static Thing Lemon(SKColor peel, params Action<ThingPen>[] parts) => new(pen =>
    {
        // Painted before the peel, which covers its foot: the leaf starts at a height of 12, while
        // the peel reaches up to 10.
        pen.Part("M33 12 C35 4 43 0 52 3 C50 11 42 15 33 12 Z", Theme.Leaf, edge: 43);
        // Mirrored about x = 32, with a nub on each side that reaches to 1.5 and 62.5 at a height
        // of 35.
        pen.Part(
            "M32 10 C44 10 54 17 57 28 C60 29 62.5 31.5 62.5 35 C62.5 38.5 60 41 57 42 C54 53 44 60 32 60 "
            + "C20 60 10 53 7 42 C4 41 1.5 38.5 1.5 35 C1.5 31.5 4 29 7 28 C10 17 20 10 32 10 Z", peel);
        pen.Line("M14.5 23 C16 20 18.5 17.5 21.5 16.2", 2.2f, SKColors.White.Alpha(0.65f));
        // Last, so that a part such as the nightcap can cover the peel and its shine.
        foreach (var part in parts) part(pen);
    });

    public static void Eyes(ThingPen pen) => pen.Line("M23 30 V33 M41 30 V33", 5, Dark);

    /// <summary>
    /// The control point lies above the ends, so the arc bends upwards; a curve goes half way to
    /// it, here from 32 up to 28.25. ClosedEyes bends the other way.
    /// </summary>
    public static void SmilingEyes(ThingPen pen) => pen.Line("M17.5 32 Q22.5 24.5 27.5 32 M36.5 32 Q41.5 24.5 46.5 32", 3, Dark);

    public static void ClosedEyes(ThingPen pen) => pen.Line("M17 31 Q22.5 36.5 28 31 M36 31 Q41.5 36.5 47 31", 2.8f, Dark);

    public static void SqueezedEyes(ThingPen pen) => pen.Line("M18 25.5 L27 30 L18 33.5 M46 25.5 L37 30 L46 33.5", 3, Dark);

    /// <summary>
    /// The left eye stays open, the right one is an arc.
    /// </summary>
    public static void Wink(ThingPen pen)
    {
        pen.Line("M23 29 V32", 5, Dark);
        pen.Line("M36.5 32 Q41.5 26.5 46.5 32", 3, Dark);
    }

    public static void WideEyes(ThingPen pen)
    {
        // An arc that ends exactly where it starts draws nothing, so each ends 0.01 beside its
        // start and goes the long way round. From the top at 21, a radius of 8 puts the centre at
        // 29, where the pupils go.
        pen.Flat("M22 21 A7 8 0 1 1 21.99 21 Z M42 21 A7 8 0 1 1 41.99 21 Z", SKColors.White);
        pen.Line("M22.5 29 V29.6 M41.5 29 V29.6", 5, Dark);
    }

    /// <summary>
    /// One heart drawn twice, the second 22 further right; a change to one must be made to both.
    /// </summary>
    public static void HeartEyes(ThingPen pen) => pen.Flat(
        "M21 38 C14 33.5 12 30 12 27 A4.7 4.7 0 0 1 21 25 A4.7 4.7 0 0 1 30 27 C30 30 28 33.5 21 38 Z "
        + "M43 38 C36 33.5 34 30 34 27 A4.7 4.7 0 0 1 43 25 A4.7 4.7 0 0 1 52 27 C52 30 50 33.5 43 38 Z", Theme.Bloom);

    public static void CoinEyes(ThingPen pen)
    {
        foreach (int x in (int[])[21, 43])
        {
            // The whole number and the written .99 give 20.99 for 21, so no decimal comma of the
            // user's culture can get into the path. The centre is 20 + 9 = 29, the same as the
            // star's.
            pen.Flat($"M{x} 20 A9 9 0 1 1 {x - 1}.99 20 Z", Theme.LemonDeep.Shade(0.3f));
            pen.Star(x, 29, 7, 4, SKColors.White);
        }
    }

    /// <summary>
    /// Both lenses, the bridge and the bar are one outline, and it covers the usual eyes, so none
    /// are needed beneath. The glints must come after it.
    /// </summary>
    public static void Shades(ThingPen pen)
    {
        pen.Flat("M9 24 H55 V28 H53 C53 42 35 42 34.5 29 H29.5 C29 42 11 42 11 28 H9 Z", Theme.Ink);
        pen.Line("M16 31 L20 27.5 M39.5 31 L43.5 27.5", 1.8f, Theme.Sea.Tint(0.6f));
    }

    /// <summary>
    /// The inner ends lie lower than the outer ones, 28.5 against 23; SadBrows has them higher.
    /// </summary>
    public static void AngryBrows(ThingPen pen) => pen.Line("M16 23 L28 28.5 M48 23 L36 28.5", 3.2f, Dark);

    public static void SadBrows(ThingPen pen) => pen.Line("M16 26.5 Q23 26 26.5 22 M48 26.5 Q41 26 37.5 22", 2.4f, Dark);

    public static void Cheeks(ThingPen pen) => pen.Line("M13.5 39.5 H16.5 M47.5 39.5 H50.5", 5, Tongue.Alpha(0.6f));

    public static void Smile(ThingPen pen) => pen.Line("M22 42 Q32 53 42 42", 3, Dark);

    public static void Smirk(ThingPen pen) => pen.Line("M24 47 Q35 52 43 43.5", 3, Dark);

    public static void Frown(ThingPen pen) => pen.Line("M24 49 Q32 40.5 40 49", 3, Dark);

    /// <summary>
    /// Mouth, teeth and tongue, in this order. The tongue's lower edge comes to about 53.85 and the
    /// mouth's to 53.88, so it stays just inside.
    /// </summary>
    public static void Laugh(ThingPen pen)
    {
        pen.Flat("M18.5 38.5 H45.5 C45.5 59 18.5 59 18.5 38.5 Z", Dark);
        pen.Flat("M21 38.5 H43 C43 44 21 44 21 38.5 Z", SKColors.White);
        pen.Flat("M24.5 51 C27 46 37 46 39.5 51 C35 54.8 29 54.8 24.5 51 Z", Tongue);
    }

    public static void Wail(ThingPen pen)
    {
        pen.Flat("M23 52 C22 35 42 35 41 52 C41 55 23 55 23 52 Z", Dark);
        pen.Flat("M26 53 C27 47.5 37 47.5 38 53 C35 54.5 29 54.5 26 53 Z", Tongue);
    }

    /// <summary>
    /// The same line twice, 12 and then 8 thick, leaves a dark rim of 2. The gaps run from 42 to
    /// 50, exactly the height of the white.
    /// </summary>
    public static void Teeth(ThingPen pen)
    {
        pen.Line("M24 46 H40", 12, Dark);
        pen.Line("M24 46 H40", 8, SKColors.White);
        pen.Line("M26.5 42 V50 M32 42 V50 M37.5 42 V50", 1.2f, Dark);
    }

    public static void Gasp(ThingPen pen) => pen.Flat("M32 40 A5.5 7.5 0 1 1 31.99 40 Z", Dark);

    public static void SmallMouth(ThingPen pen) => pen.Line("M32 46 V47", 6, Dark);

    public static void Lips(ThingPen pen) => pen.Line("M31 40 C39 39 39 45 33 45.5 C39 46 39 52 31 51", 2.8f, Dark);

    public static void OneTear(ThingPen pen) =>
        pen.Flat("M46 35 C49 40 51 42.5 51 45 A5 5 0 0 1 41 45 C41 42.5 43 40 46 35 Z", Water.Tint(-0.1f));

    public static void Streams(ThingPen pen) => pen.Line("M18.5 36.5 V52 M45.5 36.5 V52", 6, Water);

    /// <summary>
    /// The white hem hides the lower edge of the cap, and the bobble sits on its tip, so both
    /// follow the cap.
    /// </summary>
    public static void Nightcap(ThingPen pen)
    {
        pen.Part("M10 22 C14 3 42 -4 58 12 L54 22 C40 15 24 15 10 22 Z", Theme.Aegean.Tint(0.2f));
        pen.Line("M10.5 22.5 C24 15 40 15 53.5 22.5", 5, SKColors.White);
        pen.Line("M59 13 V13.1", 9, Theme.Terracotta);
    }

    /// <summary>
    /// Four bent strokes around the point (13, 12), in the upper left corner of the sheet.
    /// </summary>
    public static void Vein(ThingPen pen) =>
        pen.Line("M6 10 Q11 10 11 5 M15 5 Q15 10 20 10 M20 14 Q15 14 15 19 M11 19 Q11 14 6 14", 2.4f, Theme.TerracottaDeep);

    public static void Snores(ThingPen pen) => pen.Line("M50 16 H57 L50 24 H57", 2.4f, Theme.Aegean);
}
