/*
 * Holds the emblem of each trophy as a small vector drawing and finds it by trophy id. Of looks
 * the id up in ById and falls back to the gem. A drawing is a Thing around a delegate that
 * receives a pen; its shapes are SVG path data laid out on a square of 64 units, and later shapes
 * cover earlier ones, so the order of calls matters. Place, Pennant and Dots build the pieces that
 * several emblems share.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What each trophy is known by.</summary>
internal static class TrophyEmblems
{
    /// <summary>
    /// Open strokes without a closing Z, meant for Line, which gives them their thickness; Place
    /// uses a width of 8 and Pennant 9.
    /// </summary>
    private const string
        One = "M24 21 L34 13 V50 M24 50 H43", Two = "M22 22 C23 9 43 10 42 24 C41 33 28 40 22 50 H43",
        Three = "M23 18 C30 8 46 15 39 26 Q36 30 31 30 C48 31 45 52 31 51 Q25 51 22 46";

    /// <summary>
    /// Static fields are set in the order they are written. These must stay above ById, because
    /// Place(One, Gold) copies the colour at once; placed below, Gold would still be the default,
    /// fully transparent.
    /// </summary>
    private static readonly SKColor White = SKColors.White, Gold = Theme.Lemon, Ink = Theme.Ink, Red = Theme.Terracotta;
    private static readonly SKColor Paper = SKColor.Parse("#FFF6E2"), Wood = SKColor.Parse("#A9662E"), Steel = SKColor.Parse("#DCE8EE");
    private static readonly SKColor Green = SKColor.Parse("#8CC14B"), Ice = SKColor.Parse("#BFEBF5");

    private static readonly Thing Gem = new(pen =>
    {
        // All facets meet on the line y = 27. The three white triangles leave the ice colour
        // showing between them, and the faint blue darkens only the middle facet underneath.
        pen.Part("M18 12 H46 L58 27 L32 58 L6 27 Z", Ice);
        pen.Flat("M18 12 L23 27 H6 Z M32 12 L41 27 H23 Z M46 12 L58 27 H41 Z", White.Alpha(0.75f));
        pen.Flat("M23 27 H41 L32 58 Z", Theme.Sea.Alpha(0.35f));
    });

    private static readonly Thing Wave = new(pen =>
    {
        pen.Part("M3 46 C12 42 12 10 36 9 C48 9 55 16 55 25 C49 19 38 21 38 31 C38 41 50 44 61 42 C56 55 46 61 32 61 C18 61 8 55 3 46 Z",
            Theme.Sea);
        pen.Flat("M19 20 C26 6 52 3 56 25 C52 22 50 21 47 23 C45 18 41 18 38 20 C35 15 30 15 28 19 C25 17 22 18 19 20 Z", White);
        pen.Line("M15 49 C22 46 24 40 26 32 M28 53 C33 52 36 50 38 47", 2.6f, White.Alpha(0.7f));
    });

    /// <summary>
    /// Gem and Wave must be declared above, or null would be stored here. Keys are matched exactly,
    /// case included. With this form of initializer a repeated key silently replaces the earlier
    /// entry instead of throwing.
    /// </summary>
    private static readonly Dictionary<string, Thing> ById = new()
    {
        ["ring_default"] = Gem,
        ["arena_cup_a"] = Things.Boat,
        ["arena_cup_b"] = Things.Lemon,
        ["arena_cup_c"] = Wave,
        ["arena_cup_d"] = Things.House,
        ["arena_cup_e"] = Things.Crown,
        ["ring_sea"] = Wave,
        ["ring_time"] = Things.Hourglass,
        ["ring_crown"] = Things.Crown,
        ["ring_knight"] = Things.Helmet,
        ["ring_barbarian"] = Things.Compass,
        ["ring_generosity"] = Things.Gift,
        ["ring_leaderboard1"] = Place(One, Gold),
        ["ring_leaderboard2"] = Place(Two, White),
        ["ring_leaderboard3"] = Place(Three, SKColor.Parse("#F7C39A")),
        ["clubtrophy_1stplace"] = Pennant(One, Theme.Terracotta),
        ["clubtrophy_2ndplace"] = Pennant(Two, Theme.Aegean),
        ["clubtrophy_3rdplace"] = Pennant(Three, Theme.Bloom),
        ["ring_star"] = new(pen => pen.Part("M32 3 L40 22 L60 24 L45 38 L49 58 L32 47 L15 58 L19 38 L4 24 L24 22 Z", Gold)),
        ["ring_lightning"] = new(pen => pen.Part("M39 2 L13 37 H28 L23 62 L52 25 H36 Z", Gold)),
        ["ring_love"] = new(pen =>
        {
            pen.Part("M32 58 C8 42 4 32 4 24 C4 8 26 5 32 20 C38 5 60 8 60 24 C60 32 56 42 32 58 Z", Theme.Bloom);
            pen.Line("M12 25 C12 20 15 17 20 17", 3.4f, White.Alpha(0.7f));
        }),
        ["ring_games"] = new(pen =>
        {
            pen.Part("M19 9 H45 Q55 9 55 19 V45 Q55 55 45 55 H19 Q9 55 9 45 V19 Q9 9 19 9 Z", White);
            pen.Flat(Dots(4.4f, (21, 21), (43, 21), (32, 32), (21, 43), (43, 43)), Theme.Aegean);
        }),
        ["ring_justice"] = new(pen =>
        {
            // The cords come first so that the beam hides their upper ends at y = 17 and the pans,
            // whose rims lie at y = 36, hide the lower ends at 37.
            pen.Line("M14 17 L6 37 M14 17 L22 37 M50 17 L42 37 M50 17 L58 37", 1.8f, Paper);
            pen.Line("M32 8 V53 M13 16 H51 M21 55 H43", 4.4f, Gold);
            // Each pan is half an ellipse: the rim from 3 to 25 is 22 wide, twice the radius of
            // 11, and the arc returns below it, down to y = 46.
            pen.Part("M3 36 H25 A11 10 0 0 1 3 36 Z M39 36 H61 A11 10 0 0 1 39 36 Z", Gold);
        }),
        ["ring_knowledge"] = new(pen =>
        {
            pen.Part("M3 19 H61 V53 H38 Q32 57 26 53 H3 Z", Theme.SeaDeep);
            pen.Part("M7 13 Q22 9 32 17 Q42 9 57 13 V47 Q42 44 32 51 Q22 44 7 47 Z", Paper);
            pen.Line("M13 22 Q20 21 26 25 M13 30 Q20 29 26 33 M13 38 Q20 37 26 41 M51 22 Q44 21 38 25 M51 30 Q44 29 38 33",
                2.2f, Theme.InkSoft);
        }),
        ["ring_luck"] = new(pen =>
        {
            pen.Line("M32 32 C32 46 34 54 41 60", 4, Theme.LeafDeep);
            // The leaves go over the stalk's upper end. Their control points reach y = -2, outside
            // the square, but the curve itself climbs only to about 5.
            pen.Part("M32 30 C12 14 24 -2 32 9 C40 -2 52 14 32 30 Z M32 30 C12 46 24 62 32 51 C40 62 52 46 32 30 Z", Theme.Leaf);
            pen.Part("M32 30 C16 10 0 22 11 30 C0 38 16 50 32 30 Z M32 30 C48 10 64 22 53 30 C64 38 48 50 32 30 Z", Theme.Leaf);
        }),
        ["ring_mountain"] = new(pen =>
        {
            // In these three calls edge is the x of a peak: 46 for the far mountain, 27 for the
            // near one and its snow. Move a peak and its edge has to move too.
            pen.Part("M30 50 L46 22 L61 48 Q58 53 52 54 Z", Theme.SeaDeep, edge: 46);
            pen.Part("M3 48 L27 6 L54 54 Q30 64 8 54 Z", Theme.Aegean.Tint(0.15f), edge: 27);
            // The outer corners lie on the slopes of the near mountain: at y = 26.5 its right side
            // is at x = 38.5, and at y = 26 its left side is at about 15.5.
            pen.Part("M27 6 L38.5 26.5 L32 24 L27 30 L22 24 L15.5 26 Z", White, edge: 27);
        }),
        ["ring_music"] = new(pen =>
        {
            pen.Part("M21 13 L53 6 V45 H48 V19 L26 24 V50 H21 Z", Gold);
            pen.Part(Dots(8.5f, (17.5f, 49), (44.5f, 44)), Gold);
        }),
        ["ring_skull"] = new(pen =>
        {
            pen.Part("M32 5 C48 5 56 16 56 29 C56 38 52 42 46 45 V54 Q46 58 42 58 H22 Q18 58 18 54 V45 C12 42 8 38 8 29 C8 16 16 5 32 5 Z",
                Paper);
            // Dots returns ordinary path data, so the nose can be appended and filled together
            // with the eyes.
            pen.Flat(Dots(7, (21.5f, 30), (42.5f, 30)) + "M32 37 L36 45 H28 Z", Ink);
            pen.Line("M25 51 V57 M32 51 V57 M39 51 V57", 2, Ink);
        }),
        ["ring_technology"] = new(pen =>
        {
            // An upright cross and a slanted one make eight teeth. They reach 28 from the centre
            // and the disc of radius 21 covers their crossing, which leaves 7 of each tooth in
            // view.
            pen.Part("M27 4 H37 V60 H27 Z M4 27 H60 V37 H4 Z", Steel);
            pen.Part("M16 9 L55 48 L48 55 L9 16 Z M48 9 L55 16 L16 55 L9 48 Z", Steel);
            pen.Part(Dots(21, (32, 32)), Steel);
            pen.Part(Dots(9, (32, 32)), Red);
        }),
        ["ring_comedy"] = new(pen =>
        {
            pen.Part("M9 9 Q32 16 55 9 V30 C55 48 44 60 32 60 C20 60 9 48 9 30 Z", Gold);
            pen.Line("M16 28 Q22 20 27 28 M37 28 Q42 20 48 28", 3.6f, Ink);
            pen.Flat("M18 37 Q32 42 46 37 C43 56 21 56 18 37 Z", Ink);
        }),
        ["ring_curiosity"] = new(pen =>
        {
            // The handle starts about 18 from the lens's centre, inside the rim's radius of 21, so
            // the rim hides its end. The glass of 15.5 then leaves a gold ring 5.5 wide.
            pen.Line("M40 40 L53 53", 9, Gold.Shade());
            pen.Part(Dots(21, (27, 27)), Gold, edge: 27);
            pen.Part(Dots(15.5f, (27, 27)), Ice, edge: 27);
            pen.Line("M17 26 Q18 18 26 17", 3, White);
        }),
        ["ring_education"] = new(pen =>
        {
            pen.Part("M15 30 H49 V46 Q32 57 15 46 Z", Theme.Aegean.Shade(0.4f));
            pen.Part("M32 10 L62 25 L32 40 L2 25 Z", Theme.Aegean);
            pen.Line("M32 25 L53 31 V42", 2.4f, Gold);
            pen.Flat("M53 39 L57 51 H49 Z", Gold);
        }),
        ["ring_egypt"] = new(pen =>
        {
            pen.Flat(Dots(7, (49, 16)), Red.Tint(0.2f));
            pen.Part("M30 8 L58 48 L30 55 L3 48 Z", Gold, edge: 30);
            // The courses stop at x = 30, below the apex, so they mark only the left face.
            pen.Line("M21 23 L30 25 M15 32 L30 35 M9 41 L30 45", 1.6f, Theme.LemonDeep);
        }),
        ["ring_fire"] = new(pen =>
        {
            pen.Part("M30 2 C32 14 44 18 45 28 Q49 24 48 19 C60 34 56 60 32 60 C8 60 5 36 17 21 Q18 28 22 30 C20 18 24 9 30 2 Z", Red);
            pen.Part("M32 27 C35 37 43 40 43 49 C43 63 21 63 21 49 C21 41 30 37 32 27 Z", Gold);
        }),
        ["ring_idea"] = new(pen =>
        {
            pen.Part("M32 3 C52 3 57 26 45 37 Q41 41 41 47 H23 Q23 41 19 37 C7 26 12 3 32 3 Z", Gold);
            pen.Line("M29 46 L25 28 L32 32 L39 28 L35 46", 2, Theme.LemonDeep.Shade());
            pen.Part("M23 48 H41 V54 Q41 61 32 61 Q23 61 23 54 Z", Steel);
        }),
        ["ring_intelligence"] = new(pen =>
        {
            pen.Part("M10 6 L22 13 H42 L54 6 V36 C54 52 44 60 32 60 C20 60 10 52 10 36 Z", Wood.Tint(0.25f));
            pen.Part(Dots(10.5f, (21.5f, 27), (42.5f, 27)), Paper);
            pen.Flat(Dots(5, (22, 27), (42, 27)), Ink);
            pen.Part("M27 34 H37 L32 44 Z", Gold);
            pen.Line("M21 47 L24 50 L27 47 M37 47 L40 50 L43 47", 2, Paper);
        }),
        ["ring_moonlight"] = new(pen =>
        {
            // A crescent from two arcs between the same points: the long way round with radius 27,
            // then back with 23. The points are about 45.5 apart, so the second radius cannot go
            // below 22.75 without being scaled up.
            pen.Part("M32 5 A27 27 0 1 0 57 43 A23 23 0 0 1 32 5 Z", Gold.Tint(0.45f));
            pen.Star(46, 21, 9, 4, White);
        }),
        ["ring_pirates"] = new(pen =>
        {
            pen.Part("M10 6 C26 14 40 30 47 44 L43 48 C26 38 12 24 10 6 Z M54 6 C38 14 24 30 17 44 L21 48 C38 38 52 24 54 6 Z", White);
            pen.Line("M39 51 L51 40 M46 47 L53 55 M25 51 L13 40 M18 47 L11 55", 4.4f, Gold);
        }),
        ["ring_serpent"] = new(pen =>
        {
            pen.Line("M38 14 C10 8 10 31 32 32 C58 33 52 56 30 54 Q20 53 14 48", 9, Green);
            // The tongue is drawn before the head, which covers its root.
            pen.Line("M50 17 L58 20", 2, Red);
            pen.Flat("M33 8 C42 4 52 11 52 17 C48 22 38 24 32 19 Z", Green);
            pen.Flat(Dots(1.9f, (42, 13)), Ink);
            pen.Flat(Dots(1.9f, (19, 19), (24, 30), (37, 33), (47, 42), (40, 53), (27, 53)), Gold);
        }),
        ["ring_strength"] = new(pen =>
        {
            pen.Line("M4 32 H60", 6, Steel);
            pen.Line("M19 17 V47 M10 23 V41", 8, Gold);
            pen.Line("M45 17 V47 M54 23 V41", 8, Gold.Shade());
        }),
        ["ring_cowboy"] = new(pen =>
        {
            pen.Part("M16 40 L20 15 Q24 9 32 15 Q40 9 44 15 L48 40 Z", Wood);
            // The band follows the slant of the crown: at y = 32 the crown's left side is at x =
            // 17.3. Its lower edge at 39 meets the brim, whose upper curve sags to 39 in the
            // middle.
            pen.Part("M17.3 32 H46.7 L48 39 H16 Z", Gold);
            pen.Part("M2 30 C10 42 54 42 62 30 C64 57 0 57 2 30 Z", Wood.Shade(0.15f));
        }),
        ["ring_football"] = new(pen =>
        {
            pen.Part(Dots(27, (32, 32)), White);
            pen.Line("M32 22 V11 M41.5 29 L52 25 M38 40 L44 49 M26 40 L20 49 M22.5 29 L12 25", 1.8f, Ink);
            // The outer patches are trimmed by hand to the ball's radius of 27; the corner at 23,
            // 6.6 lies 26.9 from the centre. A ball of another size needs new patches.
            pen.Flat("M32 21 L42.5 28.6 L38.5 41 H25.5 L21.5 28.6 Z M23 6.6 Q32 3.6 41 6.6 L32 13 Z M53.5 15.6 Q59 23 59 33 L50 26 Z", Ink);
            pen.Flat("M10.5 15.6 Q5 23 5 33 L14 26 Z M54 47.5 Q49 55 39.5 58 L43 47.5 Z M10 47.5 Q15 55 24.5 58 L21 47.5 Z", Ink);
        }),
        ["ring_basketball"] = new(pen =>
        {
            pen.Part(Dots(27, (32, 32)), SKColor.Parse("#F58A33"));
            pen.Line("M32 6 V58 M6 32 H58 M14 13 C26 24 26 40 14 51 M50 13 C38 24 38 40 50 51", 2.4f, Ink);
        }),
        ["ring_nature"] = new(pen =>
        {
            pen.Part("M28 48 H36 V61 H28 Z", Wood);
            pen.Part("M32 2 L46 21 H40 L52 36 H44 L56 51 H8 L20 36 H12 L24 21 H18 Z", Theme.Leaf);
        }),
        ["ring_spacerocket"] = new(pen =>
        {
            // Flame, fins, hull, window: each covers the inner edge of what was drawn before it.
            pen.Part("M25 47 H39 Q38 57 32 63 Q26 57 25 47 Z", Gold);
            pen.Part("M22 30 L11 42 V53 L25 45 H39 L53 53 V42 L42 30 Z", Red);
            pen.Part("M32 1 C46 12 46 32 41 47 H23 C18 32 18 12 32 1 Z", White);
            pen.Part(Dots(6, (32, 23)), Theme.Sea);
        }),
        ["ring_spraycan"] = new(pen =>
        {
            // The can spans x from 15 to 39, so edge is 27, its middle, for every part of it.
            pen.Part("M23 5 H31 V14 H23 Z M15 23 C15 10 39 10 39 23 Z", White, edge: 27);
            pen.Part("M15 23 H39 V55 Q39 59 35 59 H19 Q15 59 15 55 Z", Theme.Sea.Tint(0.2f), edge: 27);
            pen.Part("M15 33 H39 V47 H15 Z", Gold, edge: 27);
            pen.Flat(Dots(2.6f, (38, 9), (45, 8), (45, 15), (52, 14), (51, 22), (57, 25)), Theme.Bloom.Tint(0.45f));
        }),
        ["ring_rock"] = new(pen =>
        {
            pen.Flat("M24 24 C22 30 17 31 12 33 C0 42 20 64 31 53 C34 48 34 43 41 41 C39 37 36 38 33 36 L29 31 Q28 27 24 24 Z", Gold);
            // Neck and head lie on one diagonal, where x + y = 65, so the head continues the neck;
            // the bridge crosses at a right angle to it.
            pen.Line("M22 43 L50 15", 4.6f, Ink);
            pen.Line("M49 16 L54 11", 7.5f, Paper);
            pen.Line("M15 44 L21 50", 3, Ink);
        }),
        ["ring_greek"] = new(pen =>
        {
            pen.Part("M32 6 L58 20 V24 H6 V20 Z M9 49 H55 V55 H9 Z", White);
            // Four columns, each 7 wide with gaps of about 4.7, stand between the gable and the
            // base.
            pen.Part("M11 26 H18 V47 H11 Z M22.7 26 H29.7 V47 H22.7 Z M34.3 26 H41.3 V47 H34.3 Z M46 26 H53 V47 H46 Z", Paper);
        }),
        ["ring_christmas"] = new(pen =>
        {
            // Three bars through 32, 32 at 60 degrees to each other, each reaching 27 from the
            // centre: 27 times the cosine of 30 degrees is 23.4, hence 8.6 and 55.4.
            pen.Line("M32 5 V59 M8.6 18.5 L55.4 45.5 M8.6 45.5 L55.4 18.5", 4, White);
            pen.Line("M25 9 L32 16 L39 9 M25 55 L32 48 L39 55 M9 27 L18 24 L16 14 M55 37 L46 40 L48 50", 3, White);
            pen.Line("M9 37 L18 40 L16 50 M55 27 L46 24 L48 14", 3, White);
            pen.Star(32, 32, 11, 6, Gold);
        }),
        ["ring_easter"] = new(pen =>
        {
            pen.Part("M32 3 C45 3 54 24 54 38 C54 52 44 60 32 60 C20 60 10 52 10 38 C10 24 19 3 32 3 Z", Paper);
            pen.Line("M13 34 L19 28 L26 35 L32 28 L38 35 L45 28 L51 34", 4.4f, Theme.Bloom);
            pen.Flat(Dots(3.2f, (26, 17), (38, 17), (20, 45), (32, 48), (44, 45)), Theme.Sea);
        }),
    };

    /// <summary>A gem for what has no emblem of its own.</summary>
    public static Thing Of(string trophyId) => ById.GetValueOrDefault(trophyId, Gem);

    /// <summary>
    /// The point of the cloth hangs at x = 32, the middle. The numeral is drawn at 0.85 of its
    /// size, with a heavier stroke than in Place.
    /// </summary>
    private static Thing Pennant(string numeral, SKColor color) =>
        new(pen => pen.Part("M9 5 H55 V46 L32 62 L9 46 Z", Paper).Small(32, 29, 0.85f, small => small.Line(numeral, 9, color)));

    /// <summary>A numeral between two sprigs of olive.</summary>
    private static Thing Place(string numeral, SKColor color) => new(pen =>
    {
        pen.Line(numeral, 8, color);
        // The second sprig mirrors this one about x = 32, so each x becomes 64 - x: 14 turns into
        // 50. Change both together.
        pen.Flat("M14 52 Q2 48 3 38 Q13 41 14 52 Z M9 38 Q0 30 4 21 Q12 28 9 38 Z M9 24 Q6 14 14 9 Q16 18 9 24 Z", Green);
        pen.Flat("M50 52 Q62 48 61 38 Q51 41 50 52 Z M55 38 Q64 30 60 21 Q52 28 55 38 Z M55 24 Q58 14 50 9 Q48 18 55 24 Z", Green.Shade());
    });

    /// <summary>
    /// Writes each circle as two half arcs, since one arc cannot end where it starts. A radius of 7
    /// at 49, 16 gives "M42 16 a7 7 0 1 0 14 0 a7 7 0 1 0 -14 0 Z ". The trailing space lets
    /// circles and other paths be joined. Invariant formatting keeps the decimal point; a culture's
    /// comma would split 4.4 into two numbers. No places give an empty path.
    /// </summary>
    private static string Dots(float radius, params (float X, float Y)[] places) => string.Concat(places.Select(place =>
        FormattableString.Invariant(
            $"M{place.X - radius} {place.Y} a{radius} {radius} 0 1 0 {2 * radius} 0 a{radius} {radius} 0 1 0 {-2 * radius} 0 Z ")));
}
