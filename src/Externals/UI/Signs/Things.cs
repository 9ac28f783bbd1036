/*
 * Defines the pictures used for currency, places and events, each as a lambda that layers shapes
 * on the 64-unit sheet from back to front. The thing keeps the lambda and records it at first
 * paint. Static fields of a class split over several files have no defined order of initialisation
 * between those files, so a field from another file should be read only inside a lambda, which
 * runs later.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Pictures of things. What stands for an action is one of the <see cref="Signs"/>.</summary>
public static partial class Things
{
    public static readonly Thing Coin = new(pen =>
    {
        // The rim is a disc centred on 32, 33 with radius 27, the face one on 32, 29 with radius
        // 26. The rim therefore shows most at the bottom, from 55 to 60, and looks like thickness.
        pen.Part("M32 6 A27 27 0 1 1 31.99 6 Z", Theme.LemonDeep);
        pen.Part("M32 3 A26 26 0 1 1 31.99 3 Z", Theme.Lemon);
        pen.Part("M32 10 A19 19 0 1 1 31.99 10 Z", SKColor.Parse("#F3AE12"));
        pen.Star(32, 29, 15.5f, 7.8f, SKColor.Parse("#FFF0B8"));
    });

    public static readonly Thing Bolt = new(pen =>
    {
        pen.Part("M36 3 L11 36 Q9.5 38.5 12.5 38.5 H26 L21.5 59 Q21.5 62 24 60 L53 26 Q54.5 23.5 51.5 23.5 H37.5 L41 5.5 Q41 1 36 3 Z", Theme.Sea);
        pen.Flat("M35 8 L17 33 H24 L37 12 Z", SKColors.White.Alpha(0.45f));
    });

    public static readonly Thing Star = new(pen => pen.Star(32, 32, 29, 18, Theme.Bloom));

    /// <summary>The winner's amphora: tournaments.</summary>
    public static readonly Thing Amphora = new(pen =>
    {
        pen.Line("M25 13 C11 11 10 25 20 32", 4, Theme.Terracotta);
        // The right handle mirrors the left and is shaded by hand, because Line adds no noon edge.
        // Both come before the body, which covers their lower ends.
        pen.Line("M39 13 C53 11 54 25 44 32", 4, Theme.Terracotta.Shade());
        pen.Part("M25 11 H39 L38 23 C50 29 50 42 39 55 H25 C14 42 14 29 26 23 Z", Theme.Terracotta);
        // The sides of this band follow the curve of the belly, so a change to the body's outline
        // needs one here too.
        pen.Part("M16.7 33 C22 35 42 35 47.3 33 C47.6 36 47 39.5 45.5 43 C38 45 26 45 18.5 43 C17 39.5 16.4 36 16.7 33 Z", SKColor.Parse("#FFF1D6"));
        pen.Flat("M22 39 L25 36 L28 39 L25 42 Z M29 39 L32 36 L35 39 L32 42 Z M36 39 L39 36 L42 39 L39 42 Z", Theme.Ink);
        pen.Part("M23.5 5 H40.5 Q43 5 43 8 Q43 11 40.5 11 H23.5 Q21 11 21 8 Q21 5 23.5 5 Z", Theme.Terracotta.Shade(0.12f));
        pen.Part("M24 54 H40 L43 58 Q43.5 60 41 60 H23 Q20.5 60 21 58 Z", Theme.Terracotta.Shade(0.12f));
    });

    /// <summary>The crested helmet: the arena.</summary>
    public static readonly Thing Helmet = new(pen =>
    {
        pen.Part("M8 29 C6 10 20 2 32 2 C44 2 58 10 56 29 L47 29 C46 18 40 13 32 13 C24 13 18 18 17 29 Z", Theme.Bloom);
        // The openings for the eyes and mouth are left out of the outline, not painted on it, so
        // whatever lies beneath the helmet shows through them.
        pen.Part("M32 11 C18.5 11 14 21 14 33 C14 43 15 50 16.5 57 Q17 60 20 60 H27 Q29 60 29 57 V45 C26 43.5 22 41 20.5 36.5 C24 35.5 28 36.5 30 40 L30.5 50 Q32 53 33.5 50 L34 40 C36 36.5 40 35.5 43.5 36.5 C42 41 38 43.5 35 45 V57 Q35 60 37 60 H44 Q47 60 47.5 57 C49 50 50 43 50 33 C50 21 45.5 11 32 11 Z", Theme.Lemon);
        pen.Flat("M20 27 C22 20 26 16.5 31 16 C27 19 24 23 23 28 Z", SKColors.White.Alpha(0.6f));
    });

    /// <summary>The white house with the blue dome: clubs.</summary>
    public static readonly Thing House = new(pen =>
    {
        pen.Part("M4 38 H26 V60 H7 Q4 60 4 57 Z", SKColor.Parse("#DDE8EC"));
        pen.Part("M16 29 A16 17 0 0 1 48 29 Z", Theme.Aegean.Tint(0.12f));
        pen.Flat("M21 26 C22.5 20 26 17 30 16 C27 19 25.5 22.5 25 26 Z", SKColors.White.Alpha(0.4f));
        // The walls start at 28 and cover the foot of the dome, which ends at 29; painted the
        // other way round, the dome would overlap them.
        pen.Part("M12 31 Q12 28 15 28 H49 Q52 28 52 31 V60 H12 Z", SKColors.White);
        pen.Part("M50 43 H60 V57 Q60 60 57 60 H50 Z", SKColor.Parse("#F2EFE8"));
        pen.Part("M26 60 V46 A6 6 0 0 1 38 46 V60 Z", Theme.Aegean);
        pen.Flat("M17 38 H22 V44 H17 Z M42 38 H47 V44 H42 Z", Theme.Aegean.Tint(0.12f));
        pen.Line("M32 12 V3", 2, Theme.Ink);
        pen.Flat("M33 2 L44 5 L33 8.5 Z", Theme.Terracotta);
    });

    /// <summary>The compass: quests.</summary>
    public static readonly Thing Compass = new(pen =>
    {
        pen.Part("M32 4 A28 28 0 1 1 31.99 4 Z", Theme.SeaDeep);
        pen.Part("M32 10 A22 22 0 1 1 31.99 10 Z", SKColor.Parse("#FFFBF0"));
        pen.Line("M32 14 V16.5 M50 32 H47.5 M32 50 V47.5 M14 32 H16.5", 2, Theme.Ink);
        // The two halves of the needle share the side from 27.5, 27.5 to 36.5, 36.5, which passes
        // through the compass's middle. Their colours tell the ends apart, so they are flat and
        // have no noon edge.
        pen.Flat("M44 17 L36.5 36.5 L27.5 27.5 Z", Theme.Terracotta);
        pen.Flat("M20 47 L27.5 27.5 L36.5 36.5 Z", Theme.Aegean);
        pen.Flat("M32 29 A3 3 0 1 1 31.99 29 Z", SKColors.White);
    });

    /// <summary>The market stall: the shop.</summary>
    public static readonly Thing Stall = new(pen =>
    {
        pen.Part("M10 28 H54 V57 Q54 60 51 60 H13 Q10 60 10 57 Z", SKColor.Parse("#FFF3DC"));
        pen.Part("M16 36 H48 V47 H16 Z", Theme.SeaDeep);
        pen.Flat("M21 47 A4.5 4.5 0 0 1 30 47 Z M33 47 A4.5 4.5 0 0 1 42 47 Z", Theme.Lemon);
        pen.Flat("M28 45 A4 4 0 0 1 36 45 V47 H28 Z", Theme.Terracotta);
        // Painted after the goods, so that they seem to stand behind the counter's edge at 47.
        pen.Part("M6 47 H58 V52 H6 Z", SKColor.Parse("#C58A48"));
        // The lower ends are half circles: the outer stripes are 13 wide there with radius 6.5,
        // the inner ones 13.5 with radius 6.75. A new width needs a new radius.
        string[] stripes = ["M12 8 H21.5 L18.5 27 A6.5 6.5 0 0 1 5.5 27 Z", "M21.5 8 H32 V27 A6.75 6.75 0 0 1 18.5 27 Z", "M32 8 H42.5 L45.5 27 A6.75 6.75 0 0 1 32 27 Z", "M42.5 8 H52 L58.5 27 A6.5 6.5 0 0 1 45.5 27 Z"];
        // Even stripes are terracotta and odd ones white. The last two start at x = 32 and are
        // shaded, which puts the noon edge on the seam between stripes 1 and 2.
        for (int i = 0; i < 4; i++) pen.Flat(stripes[i], (i % 2 == 0 ? Theme.Terracotta : SKColors.White).Shade(i > 1 ? 0.16f : 0));
    });

    /// <summary>A lemon on its twig: the bonus that ripens each hour.</summary>
    public static readonly Thing Lemon = new(pen =>
    {
        pen.Line("M35 17 C34 11 37 7 42 4", 3, SKColor.Parse("#7A5A2C"));
        pen.Part("M33 14 C37 15 40 16 44 20 C52 26 53 38 47 47 C45 50 44.5 52 44 55 Q42.5 59.5 38.5 57.5 C35 56 33 56.5 29 56.5 C18 56 10.5 47 11 36 C11.5 23 21 13 33 14 Z", Theme.Lemon);
        pen.Flat("M17 35 C18 27 23 21.5 30 20 C25 25 22 30 21.5 37 C21 41 16.5 40 17 35 Z", SKColors.White.Alpha(0.6f));
        pen.Flat("M35 16 C25 18 14 14 10 4 C22 1 33 5 35 16 Z", Theme.Leaf);
        // Shares the upper edge of the leaf before it but returns along the midrib, so only the
        // upper half is lightened. The other leaf is built in the same way.
        pen.Flat("M35 16 C27 13 18 8 10 4 C22 1 33 5 35 16 Z", Theme.Leaf.Tint(0.22f));
        pen.Flat("M36 16 C40 9 50 7 58 12 C54 20 44 22 36 16 Z", Theme.LeafDeep);
        pen.Flat("M36 16 C43 14.5 50 13 58 12 C50 7 40 9 36 16 Z", Theme.Leaf);
    });
}
