/*
 * Defines treasure and everyday objects as drawing lambdas, each run when its picture is first
 * painted and then replayed from the recording. Within a lambda the order of calls is the order of
 * layers, back to front. Parts get their shaded right half from the pen, while Flat and Line take
 * one colour, so whatever they draw right of the middle is given a shaded colour by hand where it
 * should match. The colours shared by several pictures are static fields, also open to the other
 * parts of the class.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>What can be won, collected, opened and bought.</summary>
public static partial class Things
{
    /// <summary>
    /// Parsed when the class initialises, so a malformed value would make the whole class unusable,
    /// not just one picture.
    /// </summary>
    private static readonly SKColor Wood = SKColor.Parse("#C58A48"), Paper = SKColor.Parse("#FFF6E2"), Glass = SKColor.Parse("#D9EFF3");

    public static readonly Thing Gift = new(pen =>
    {
        pen.Part("M10 30 H54 V55 Q54 59 50 59 H14 Q10 59 10 55 Z", Theme.Sea);
        pen.Part("M27 30 H37 V59 H27 Z", Theme.Lemon);
        pen.Part("M8 21 H56 Q59 21 59 24 V30 Q59 33 56 33 H8 Q5 33 5 30 V24 Q5 21 8 21 Z", Theme.Sea.Tint(0.16f));
        pen.Part("M26 21 H38 V33 H26 Z", Theme.Lemon);
        pen.Part("M32 21 C24 21 12 20 12 12 C12 5 21 4 26 9 C29 12 31 17 32 21 C33 17 35 12 38 9 C43 4 52 5 52 12 C52 20 40 21 32 21 Z", Theme.Lemon);
        pen.Flat("M28 18 C23 18 17 16.5 17 12.5 C17 9.5 21.5 9 24 12 C26 14 27.5 16 28 18 Z", Theme.LemonDeep);
        // Mirror image of the loop before it, with x turned into 64 - x (28 becomes 36, 17 becomes
        // 47). Flat adds no noon edge, so the shade is put in by hand, with the same default that
        // Part uses.
        pen.Flat("M36 18 C41 18 47 16.5 47 12.5 C47 9.5 42.5 9 40 12 C38 14 36.5 16 36 18 Z", Theme.LemonDeep.Shade());
    });

    public static readonly Thing Chest = new(pen =>
    {
        pen.Part("M7 31 V25 C7 14 14 8 24 8 H40 C50 8 57 14 57 25 V31 Z", Wood);
        pen.Part("M7 33 H57 V54 Q57 58 53 58 H11 Q7 58 7 54 Z", Wood.Tint(0.10f));
        pen.Flat("M13.5 11.5 L20 8.4 V31 H13.5 Z M13.5 33 H20 V58 H13.5 Z", Theme.Lemon);
        pen.Flat("M50.5 11.5 L44 8.4 V31 H50.5 Z M44 33 H50.5 V58 H44 Z", Theme.Lemon.Shade());
        // Covers the gap between the lid, which ends at 31, and the body, which starts at 33. The
        // lock comes later to lie over this band.
        pen.Flat("M7 30 H57 V34 H7 Z", Theme.LemonDeep.Shade(0.15f));
        pen.Part("M26 26 H38 V38 C38 42 35 44 32 45 C29 44 26 42 26 38 Z", Theme.Lemon);
        pen.Flat("M32 31 A2.6 2.6 0 0 1 33.4 35.8 L34 40 H30 L30.6 35.8 A2.6 2.6 0 0 1 32 31 Z", Theme.Ink);
    });

    public static readonly Thing Crown = new(pen =>
    {
        pen.Part("M11 48 L6 21 L20.5 32 L32 11 L43.5 32 L58 21 L53 48 Z", Theme.Lemon);
        pen.Part("M12 46 H52 Q54.5 46 54.5 49 V54 Q54.5 57 52 57 H12 Q9.5 57 9.5 54 V49 Q9.5 46 12 46 Z", Theme.LemonDeep);
        pen.Part("M32 5 A4.5 4.5 0 1 1 31.99 5 Z", Theme.Lemon);
        pen.Flat("M6 15 A4 4 0 1 1 5.99 15 Z", Theme.Lemon);
        // Lies wholly right of the middle, so it is shaded by hand to match its twin on the left.
        pen.Flat("M58 15 A4 4 0 1 1 57.99 15 Z", Theme.Lemon.Shade());
        pen.Part("M32 28.5 L37.5 35.5 L32 42.5 L26.5 35.5 Z", Theme.Bloom);
        pen.Flat("M18.5 49 A2.6 2.6 0 1 1 18.49 49 Z M32 49 A2.6 2.6 0 1 1 31.99 49 Z M45.5 49 A2.6 2.6 0 1 1 45.49 49 Z", Paper);
    });

    public static readonly Thing Shield = new(pen =>
    {
        pen.Part("M32 4 C40 9 48 11 57 11 V31 C57 46 46 56 32 61 C18 56 7 46 7 31 V11 C16 11 24 9 32 4 Z", Theme.Aegean);
        pen.Part("M32 11.5 C38.5 15 44.5 16.5 51 17 V31 C51 42 43 50 32 54.5 C21 50 13 42 13 31 V17 C19.5 16.5 25.5 15 32 11.5 Z", Paper);
        pen.Star(32, 33, 14, 7.2f, Theme.Terracotta);
    });

    public static readonly Thing Ticket = new(pen =>
    {
        // The notches run from 27 to 38, a height of 11 or twice the radius 5.5, so each is a half
        // circle. The sweep flag 0 makes them bite inwards; 1 would make them bulge out.
        pen.Part("M8 17 H56 Q60 17 60 21 V27 A5.5 5.5 0 0 0 60 38 V44 Q60 48 56 48 H8 Q4 48 4 44 V38 A5.5 5.5 0 0 0 4 27 V21 Q4 17 8 17 Z", Theme.Bloom);
        pen.Line("M45 22 V24 M45 28.5 V30.5 M45 35 V37 M45 41 V43", 2.4f, SKColors.White.Alpha(0.85f));
        // Centred on the stub left of the perforation: halfway between 4 and 45 is 24.5, and
        // halfway between 17 and 48 is 32.5.
        pen.Star(24.5f, 32.5f, 10.5f, 5.4f, Paper);
    });

    /// <summary>The wheel of fortune.</summary>
    public static readonly Thing Wheel = new(pen =>
    {
        // Four colours for eight fields, so opposite fields share one.
        SKColor[] fields = [Theme.Lemon, Theme.Terracotta, Paper, Theme.Sea];
        pen.Part("M32 7 A27 27 0 1 1 31.99 7 Z", Theme.SeaDeep);
        for (int i = 0; i < 8; i++)
        {
            // Each field spans an eighth of a turn, and field 0 runs from -112.5 to -67.5 degrees,
            // which centres it at the top, under the pointer. As y grows downwards, the fields
            // follow clockwise. SinCos gives the sine first, hence y before x.
            var (fromY, fromX) = MathF.SinCos(MathF.PI * ((i / 4f) - 0.625f));
            var (toY, toX) = MathF.SinCos(MathF.PI * ((i / 4f) - 0.375f));
            // Field 0 becomes a wedge from 32 34 to 23.39 13.21, along the arc to 40.61 13.21 and
            // back. The invariant format matters: a culture with decimal commas would spoil the
            // path data.
            string field = FormattableString.Invariant($"M32 34 L{32 + (22.5f * fromX):0.##} {34 + (22.5f * fromY):0.##} A22.5 22.5 0 0 1 {32 + (22.5f * toX):0.##} {34 + (22.5f * toY):0.##} Z");
            pen.Part(field, fields[i % 4]);
        }
        pen.Part("M32 27 A7 7 0 1 1 31.99 27 Z", SKColors.White);
        // Drawn last, as its tip reaches over the rim into the top field.
        pen.Part("M26 3 H38 Q40 3 39 5 L33 15 Q32 16.5 31 15 L25 5 Q24 3 26 3 Z", Theme.Bloom);
    });

    /// <summary>A picture to collect.</summary>
    public static readonly Thing Card = new(pen =>
    {
        pen.Flat("M22 6 L50 10 Q54 10.5 53.5 14.5 L49 52 L20 50 Z", Theme.InkSoft.Tint(0.45f));
        // The front card spans 10 to 48, so its noon edge is at 29. The sails and hull below use
        // the same edge and must move with it.
        pen.Part("M14 5 H44 Q48 5 48 9 V55 Q48 59 44 59 H14 Q10 59 10 55 V9 Q10 5 14 5 Z", SKColors.White, edge: 29);
        pen.Flat("M15 10 H43 V40 H15 Z", SKColor.Parse("#8ED4EE"));
        pen.Flat("M15 29 H43 V40 H15 Z", Theme.Sea);
        pen.Flat("M37 13.5 A3.5 3.5 0 1 1 36.99 13.5 Z", Theme.Lemon);
        pen.Part("M29 14 C36 19 39 25 38.5 30 L29 30 Z M27.5 17 C23.5 22 21 26 20 30 L27.5 30 Z M18 32 H41 C39 36 36 37 33 37 H25 C21.5 37 19 35 18 32 Z", Paper, edge: 29);
        pen.Line("M16.5 46 H41.5 M16.5 52 H33", 2.6f, Theme.Well.Tint(-0.12f));
    });

    /// <summary>The savings pig, of terracotta like every pot in the village.</summary>
    public static readonly Thing Pig = new(pen =>
    {
        pen.Line("M54 30 C59 30 60 25 57 23.5 C55 22.5 54 25 56 26.5", 2.4f, Theme.Terracotta.Shade());
        // Legs before body, so that the body hides their upper ends.
        pen.Part("M19 44 H28 V56 Q28 59 25 59 H22 Q19 59 19 56 Z M38 44 H47 V56 Q47 59 44 59 H41 Q38 59 38 56 Z", Theme.Terracotta.Shade(0.25f));
        pen.Part("M33 17 C46 17 55 24.5 55 36 C55 47 46 53 33 53 C21 53 13 47 11.5 39 L8 38 Q5.5 37 5.5 34.5 V31 Q5.5 28 8.5 28 H12.5 C15.5 21 23 17 33 17 Z", Theme.Terracotta);
        pen.Part("M18 23 L15.5 11.5 Q15.5 9.5 17.5 10.5 L28 17.5 Z", Theme.Terracotta.Shade(0.15f));
        pen.Flat("M20 29 A2 2 0 1 1 19.99 29 Z", Theme.Ink);
        pen.Line("M31 21.5 H42", 2.8f, Theme.TerracottaDeep.Shade(0.4f));
        // The coin hovers above the slot: both have their middle at 36.5, and the coin ends at 18,
        // just over the slot at 21.5.
        pen.Part("M36.5 3 A7.5 7.5 0 1 1 36.49 3 Z", Theme.Lemon, edge: 36.5f);
        pen.Flat("M21 40 C25 46 33 48.5 41 47 C36 51 24 50 21 40 Z", SKColors.White.Alpha(0.22f));
    });

    public static readonly Thing Hourglass = new(pen =>
    {
        pen.Part("M17 10 H47 C47 22 38 27 35.5 32 C38 37 47 42 47 54 H17 C17 42 26 37 28.5 32 C26 27 17 22 17 10 Z", Glass);
        pen.Part("M20.5 19 H43.5 C41.5 24 36 27.5 32 31 C28 27.5 22.5 24 20.5 19 Z", Theme.Lemon);
        pen.Line("M32 31 V46", 2, Theme.LemonDeep);
        // Comes after the trickle, which runs to 46, and so buries its foot.
        pen.Part("M18.5 54 C19.5 47 26 43.5 32 43.5 C38 43.5 44.5 47 45.5 54 Z", Theme.Lemon);
        // The wooden plates come after glass and sand because they hide the cut ends of both.
        pen.Part("M14 4 H50 Q53 4 53 7 V9 Q53 12 50 12 H14 Q11 12 11 9 V7 Q11 4 14 4 Z M14 52 H50 Q53 52 53 55 V57 Q53 60 50 60 H14 Q11 60 11 57 V55 Q11 52 14 52 Z", Wood);
        pen.Flat("M21 14.5 C21.5 20 25 23.5 28 26.5 C24 25 19.5 20 19.5 14.5 Z", SKColors.White.Alpha(0.8f));
    });

    /// <summary>A boat with full sails: regattas, events.</summary>
    public static readonly Thing Boat = new(pen =>
    {
        pen.Line("M32 5 V48", 2.2f, Wood.Shade());
        // The mast parts the sails at the sheet's middle, so the noon edge is made by colour
        // alone: the right sail is shaded, the left is not.
        pen.Flat("M34 6 C50 17 57 31 56 43 L34 43 Z", Theme.Terracotta.Shade());
        pen.Flat("M30 10 C21 21 12 33 8.5 43 L30 43 Z", Theme.Terracotta);
        pen.Part("M4 47 H60 C57.5 55 51 60 43 60 H21 C12 60 6.5 55 4 47 Z", SKColors.White);
        pen.Part("M5.2 50 H58.8 L57.5 53 H6.5 Z", Theme.Sea);
    });

    /// <summary>Rules, history, tasks.</summary>
    public static readonly Thing Scroll = new(pen =>
    {
        pen.Part("M14 9 H50 V53 H14 Z", Paper);
        pen.Line("M21 22 H43 M21 29 H43 M21 36 H36", 2.6f, Theme.InkSoft.Alpha(0.55f));
        // Both rolls overlap the sheet of paper, which runs from 9 to 53, and hide its ends.
        pen.Part("M11 4 H53 Q57 4 57 9 Q57 14 53 14 H11 Q7 14 7 9 Q7 4 11 4 Z M11 49 H53 Q57 49 57 54 Q57 59 53 59 H11 Q7 59 7 54 Q7 49 11 49 Z", Wood.Tint(0.35f));
        pen.Part("M40 39 A6.5 6.5 0 1 1 39.99 39 Z", Theme.Terracotta, edge: 40);
    });

    public static readonly Thing Key = new(pen =>
    {
        pen.Part("M29 31 H35 V60 H29 Z", Theme.Lemon);
        pen.Flat("M35 47 H43 Q44.5 47 44.5 48.5 V51.5 Q44.5 53 43 53 H35 Z M35 55 H41 Q42.5 55 42.5 56.5 V58.5 Q42.5 60 41 60 H35 Z", Theme.Lemon.Shade());
        // The inner circle runs against the direction of the outer one, so under SVG's default
        // nonzero fill rule it cuts a hole and the background shows through. With the same
        // direction the bow would be a full disc.
        pen.Part("M32 4 A15 15 0 1 1 31.99 4 Z M32 11 A8 8 0 1 0 32.01 11 Z", Theme.Lemon);
        pen.Part("M27 32 H37 Q39 32 39 34 V36 Q39 38 37 38 H27 Q25 38 25 36 V34 Q25 32 27 32 Z", Theme.LemonDeep);
    });

    public static readonly Thing Letter = new(pen =>
    {
        pen.Part("M9 14 H55 Q59 14 59 18 V48 Q59 52 55 52 H9 Q5 52 5 48 V18 Q5 14 9 14 Z", SKColors.White);
        // These folds go under the flap, which is painted next.
        pen.Line("M7 50 L25 34 M57 50 L39 34", 2.2f, Theme.Well.Tint(-0.10f));
        pen.Part("M7 15 H57 L35 36.5 Q32 39 29 36.5 Z", Paper.Shade(0.06f));
        pen.Part("M32 27 A7 7 0 1 1 31.99 27 Z", Theme.Terracotta);
    });

    /// <summary>What comes every day.</summary>
    public static readonly Thing Calendar = new(pen =>
    {
        pen.Part("M11 12 H53 Q57 12 57 16 V54 Q57 58 53 58 H11 Q7 58 7 54 V16 Q7 12 11 12 Z", SKColors.White);
        pen.Part("M11 10 H53 Q57 10 57 14 V25 H7 V14 Q7 10 11 10 Z", Theme.Terracotta);
        pen.Line("M19 6 V15 M45 6 V15", 4, Theme.Ink);
        // Centred on the free page below the header: halfway between 25 and 58 is 41.5.
        pen.Star(32, 41.5f, 12.5f, 6.4f, Theme.Lemon);
    });

    public static readonly Thing Bell = new(pen =>
    {
        // The clapper comes first: the bell and its lower band cover it down to 53, and only what
        // is below stays in view.
        pen.Part("M32 48 A7 7 0 1 1 31.99 48 Z", Theme.LemonDeep);
        pen.Part("M32 7 C44 7 50 16 50 27 C50 40 53 44 57 49 H7 C11 44 14 40 14 27 C14 16 20 7 32 7 Z", Theme.Lemon);
        pen.Part("M8 47 H56 Q59 47 59 50 Q59 53 56 53 H8 Q5 53 5 50 Q5 47 8 47 Z", Theme.LemonDeep);
        pen.Part("M32 3 A4 4 0 1 1 31.99 3 Z", Theme.LemonDeep);
        pen.Flat("M20 30 C20 20 24 15 29 13 C25 18 23.5 24 23.5 33 C23.5 36 20 35 20 30 Z", SKColors.White.Alpha(0.6f));
    });
}
