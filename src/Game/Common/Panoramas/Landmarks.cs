/*
 * Draws the buildings, plants and boat of a scene as extensions of SKCanvas. Most methods move and
 * scale the canvas with At, then paint outlines written in fixed design units; Arcade and Tower
 * work straight in the caller's coordinates instead. Solid shapes go through Lit, which darkens
 * what lies right of an edge, so that the light comes from the left throughout. Later strokes
 * cover earlier ones, so the order of calls is the depth, and disposing of the result of At puts
 * the canvas back for the next landmark.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What is built and what grows in a <see cref="Panorama"/>. Each stands with the middle of its foot on x, y.</summary>
public static class Landmarks
{
    public static readonly SKColor Whitewash = SKColor.Parse("#FFFDF6"), DomeBlue = SKColor.Parse("#2463B0");

    private static readonly SKColor
        Bark = SKColor.Parse("#7B6648"), Thatch = SKColor.Parse("#C9924E"), Needles = SKColor.Parse("#2F6B4A"),
        Foliage = SKColor.Parse("#4E9046");

    extension(SKCanvas canvas)
    {
        /// <summary>A cube with its shaded side, a door and as many windows as fit.</summary>
        public void House(float x, float y, float width, float height, SKColor wall, SKColor shutters, SKColor? roof = null)
        {
            // At gets no scale here, so a bigger house has more windows, not larger ones.
            using var place = canvas.At(x, y);
            // The shaded side starts at a fifth of the width right of the middle; windows and roof
            // use the same edge.
            float half = width / 2, edge = width * 0.2f;
            using (var cube = Shape.Round(new SKRect(-half, -height, half, 1), 1.5f)) canvas.Fill(cube, wall);
            using (var side = Shape.Round(new SKRect(edge, -height, half, 1), 1.5f)) canvas.Fill(side, wall.Shade(0.17f));
            // Rows are 10 apart and begin 4 below the top. A house 42 wide and 34 high has rows at
            // -30, -20 and -10 and columns at -17.5, -9.5 and -1.5, so nine openings; at a height
            // of 12 or less there are none.
            for (float top = 4 - height; top < -8; top += 10)
            {
                // An opening is 4 wide, so stopping at edge - 5 keeps it at least 1 clear of the
                // shaded side.
                for (float left = 3.5f - half; left < edge - 5; left += 8)
                {
                    // Only the first column passes the second test, and only a row starting less
                    // than 18 above the foot passes the first. That opening is drawn down to 0
                    // instead of 5.5 high.
                    bool isDoor = top > -18 && left < 4 - half;
                    using var opening = Shape.Arch(new SKRect(left, top, left + 4, isDoor ? 0 : top + 5.5f), 0);
                    canvas.Fill(opening, shutters);
                }
            }
            // Without a roof colour the top stays flat; the canvas is still restored, as place is
            // disposed of on this return too.
            if (roof is not { } tiles) return;
            using var gable =
                Shape.Polygon(new(-half - 2, -height), new(4 - half, -height - 7), new(half - 4, -height - 7), new(half + 2, -height));
            canvas.Lit(gable, tiles, edge);
        }

        public void Chapel(float x, float y, float size)
        {
            // The walls are 40 units wide, so size is the width of the chapel in the caller's
            // units.
            using var place = canvas.At(x, y, size / 40);
            // The dome goes first, so that the walls, which reach up to -29, cover its flat foot
            // at -28.
            canvas.Lit("M-13 -28 A13 14 0 0 1 13 -28 Z", DomeBlue);
            canvas.Lit("M-14 -29 H14 V-20 H20 V1 H-20 V-20 H-14 Z", Whitewash, 6);
            canvas.Land("M-8 0 V-9 A4 4 0 0 1 0 -9 V0 Z M-10 -26 H-7 V-22 H-10 Z M-3 -26 H0 V-22 H-3 Z", DomeBlue);
            canvas.Stroke("M0 -42 V-47", 1.6f, Whitewash);
        }

        public void Lighthouse(float x, float y, float size)
        {
            // Heights are in hundredths of size. The glow is painted before the tower, which then
            // stands in front of it.
            using var place = canvas.At(x, y, size / 100);
            canvas.Glow(0, -82, 30, Theme.Lemon.Tint(0.6f).Alpha(0.7f));
            canvas.Lit("M-14 0 L-9 -72 H9 L14 0 Z", Whitewash);
            // The bands follow the taper of the shaft, which narrows from 14 to 9 over 72 units:
            // at -29 that is 14 - 5 * 29 / 72, about 12. Change the shaft and these corners must
            // move with it.
            canvas.Lit("M-13 -15 L-12 -29 H12 L13 -15 Z M-11 -44 L-10 -58 H10 L11 -44 Z", Theme.Terracotta);
            canvas.Lit("M-7 -75 V-88 H7 V-75 Z", Theme.Lemon.Tint(0.3f));
            canvas.Lit("M-13 -76 H13 V-71 H-13 Z M-10 -88 Q0 -104 10 -88 Z", Theme.Terracotta);
            canvas.Land("M-4 0 V-7 A3 3 0 0 1 2 -7 V0 Z", DomeBlue);
        }

        /// <summary>A round mill under thatch, with a wheel of small sails.</summary>
        public void Windmill(float x, float y, float size, float degrees, SKColor wall)
        {
            using var place = canvas.At(x, y, size / 100);
            canvas.Lit("M-22 2 L-18 -52 H18 L22 2 Z", wall, 5);
            canvas.Lit("M-22 -51 L0 -76 L22 -51 Z", Thatch, 3);
            canvas.Land("M-11 2 V-13 A5 5 0 0 1 -1 -13 V2 Z", DomeBlue);
            // The origin moves to the hub, so that the sails turn around it and not around the
            // foot of the mill.
            canvas.Translate(-6, -54);
            canvas.RotateDegrees(degrees);
            // The turns add up: each pass goes 45 degrees on from the last, eight making the full
            // circle. The wheel looks the same after each of them, so only the remainder of
            // degrees by 45 shows.
            for (int i = 0; i < 8; i++)
            {
                canvas.RotateDegrees(45);
                canvas.Land("M0 -14 V-44 L17 -37 Z", SKColors.White, SKColors.White.Tint(-0.1f));
                canvas.Stroke("M0 0 V-46", 1.8f, Bark);
            }
            // Painted last, to cover the point where the eight spokes meet.
            canvas.Disc(0, 0, 3.5f, Bark);
        }

        /// <summary>A wall with a row of arches.</summary>
        public void Arcade(float x, float y, int arches, float step, float height, SKColor wall, SKColor inside)
        {
            // The row is centred on x: 6 arches with a step of 19 around 150 begin at 93, and the
            // wall, 2 wider on either side, runs from 91 to 209.
            float left = x - (arches * step / 2);
            using (var front = Shape.Rectangle(Shape.Box(left - 2, y - height, (arches * step) + 4, height + 1))) canvas.Fill(front, wall);
            using (var ledge = Shape.Round(Shape.Box(left - 4, y - height - 2, (arches * step) + 8, 3), 1))
            {
                canvas.Drop(ledge, 1.5f, 0.8f, Theme.Shadow.Alpha(0.3f));
                canvas.Fill(ledge, wall.Tint(0.5f));
            }
            for (int i = 0; i < arches; i++)
            {
                // An arch takes 0.64 of its step with 0.18 left on both sides, so the piers
                // between two arches are 0.36 of a step wide.
                using var arch = Shape.Arch(Shape.Box(left + ((i + 0.18f) * step), y - (height * 0.78f), step * 0.64f, height * 0.78f), 0);
                canvas.Fill(arch, inside.Shade(0.25f), inside);
            }
        }

        /// <summary>A tower under a golden cupola, with a pennant in the wind.</summary>
        public void Tower(float x, float y, float width, float height, SKColor wall, SKColor light)
        {
            // The canvas is not moved here, so the edge must be given as an absolute x, unlike in
            // House.
            using (var shaft = Shape.Rectangle(Shape.Box(x - (width / 2), y - height, width, height + 1)))
                canvas.Lit(shaft, wall, x + (width * 0.15f));
            // A tower 80 high with its foot at 158 gets windows at 84, 103, 122 and 141. None
            // starts lower than 14 above the foot, and none is taller than 12, so the wall below
            // stays closed; a height of 20 or less leaves no window.
            for (float top = y - height + 6; top < y - 14; top += 19)
            {
                using var window = Shape.Arch(Shape.Box(x - (width * 0.25f), top, width * 0.3f, MathF.Min(12, width * 0.6f)), 0);
                canvas.Fill(window, light);
            }
            canvas.Cupola(x, y - height, width * 1.15f);
        }

        public void Cupola(float x, float y, float width)
        {
            // The band at the foot is 40 units wide and becomes width; the bulb swells beyond it,
            // and the pole rises to 52 units.
            using var place = canvas.At(x, y, width / 40);
            canvas.Stroke("M0 -34 V-52", 1.4f, Theme.Lemon);
            canvas.Land("M0 -52 Q8 -55 19 -49 Q9 -49 0 -45 Z", Theme.Bloom.Tint(0.15f));
            // The bulb hides the lower end of the pole, and the band below hides the foot of the
            // bulb.
            canvas.Lit("M-17 -2 C-27 -20 -8 -26 0 -39 C8 -26 27 -20 17 -2 Z", Theme.Lemon, 2);
            canvas.Land("M-14 -7 C-17 -17 -9 -22 -4 -28 C-9 -19 -12 -15 -10 -7 Z", SKColors.White.Alpha(0.5f));
            canvas.Lit("M-20 -3 H20 V1 H-20 Z", Theme.LemonDeep, 2);
        }

        public void Cypress(float x, float y, float height, SKColor? color = null)
        {
            using var place = canvas.At(x, y, height / 100);
            canvas.Lit("M0 -100 C9 -75 15 -40 11 -10 Q8 2 0 2 Q-8 2 -11 -10 C-15 -40 -9 -75 0 -100 Z", color ?? Needles);
        }

        public void Bush(float x, float y, float size, SKColor color)
        {
            using var place = canvas.At(x, y, size / 40);
            canvas.Lit("M-17 0 A9 9 0 0 1 -13 -15 A11 11 0 0 1 7 -19 A10 10 0 0 1 18 0 Z", color, 2);
        }

        public void LemonTree(float x, float y, float size, Random random)
        {
            using var place = canvas.At(x, y, size / 40);
            using (var ground = Shape.Oval(Shape.Box(-10, -3, 30, 6))) canvas.Fill(ground, Theme.Shadow.Alpha(0.2f));
            canvas.Stroke("M0 0 V-14", 3, Bark);
            // The tree makes eight draws from the caller's random, this one and one for each
            // lemon, so another number of lemons changes all that is drawn from it afterwards.
            canvas.Lit("M-9 -9 A9 9 0 0 1 -15 -25 A10 10 0 0 1 -3 -37 A11 11 0 0 1 14 -28 A10 10 0 0 1 10 -9 Z",
                Foliage.Tint(0.14f * random.NextSingle()), 1);
            for (int i = 0; i < 7; i++)
            {
                // A step of 2.4 radians is close to the golden angle, and the root makes the reach
                // grow from about 3.3 to 11.7, which spreads the lemons evenly over the crown.
                // Those on the left, where cos is negative, are lighter.
                var (sin, cos) = MathF.SinCos((i * 2.4f) + random.NextSingle());
                float reach = 4.6f * MathF.Sqrt(i + 0.5f);
                canvas.Disc(cos * reach, -22 + (sin * reach * 0.85f), 2.1f, Theme.Lemon.Tint(cos < 0 ? 0.25f : 0));
            }
        }

        /// <summary>It leans to the right; to the left when its height is negative.</summary>
        public void Palm(float x, float y, float height, SKColor? color = null)
        {
            using var place = canvas.At(x, y, MathF.Abs(height) / 100);
            // The sign mirrors the palm around its foot, while the scale above uses the bare size.
            canvas.Scale(MathF.Sign(height), 1);
            canvas.Land("M-4 0 Q-2 -50 14 -82 L18 -81 Q5 -48 4 0 Z", color ?? Thatch.Shade(0.25f));
            canvas.Translate(16, -82);
            // Four angles on two sides give eight fronds around the top of the trunk. A given
            // color paints them and the trunk alike, as a silhouette.
            foreach (float degrees in (float[])[-12, 22, -48, 58])
            {
                foreach (int side in (int[])[1, -1])
                {
                    // Each frond restores the canvas, or its turn and mirroring would carry over
                    // to the next.
                    using var frond = new SKAutoCanvasRestore(canvas);
                    canvas.Scale(side, 1);
                    canvas.RotateDegrees(degrees);
                    canvas.Land("M0 0 C12 -16 34 -12 43 7 C30 -2 14 -1 0 0 Z", color ?? Foliage.Tint(side < 0 ? 0.12f : -0.15f));
                }
            }
        }

        public void Parasol(float x, float y, float size, SKColor color)
        {
            using var place = canvas.At(x, y, size / 30);
            canvas.Stroke("M0 0 V-22", 1.4f, Bark);
            canvas.Lit("M-16 -18 Q0 -38 16 -18 Z", color);
            canvas.Land("M-6 -18 Q-4 -25 0 -28 Q4 -25 6 -18 Z", Whitewash);
        }

        /// <summary>A fishing boat with a high bow and a small cabin.</summary>
        public void Caique(float x, float y, float size, SKColor stripe)
        {
            // Rigging and cabin come before the hull, whose upper edge then covers their lower
            // ends.
            using var place = canvas.At(x, y, size / 60);
            using (var wake = Shape.Oval(Shape.Box(-30, -1, 60, 7))) canvas.Fill(wake, Theme.Shadow.Alpha(0.25f));
            canvas.Stroke("M9 -10 V-38 M9 -36 L29 -16 M9 -36 L-8 -23", 1.2f, Bark);
            canvas.Lit("M-17 -9 V-21 H-2 V-9 Z", Whitewash, -6);
            canvas.Land("M-19 -24 H0 V-21 H-19 Z M-14 -18 H-9 V-14 H-14 Z", stripe);
            canvas.Land("M-30 -13 Q0 -6 31 -17 Q28 0 18 3 H-20 Q-28 -1 -30 -13 Z", SKColors.White, Whitewash.Tint(-0.18f));
            canvas.Stroke("M-29 -12 Q0 -5 30 -16", 3, stripe);
        }

        /// <summary>A shape with the noon edge: right of it, it lies in shade.</summary>
        public void Lit(string outline, SKColor color, float edge = 0)
        {
            using var shape = Shape.Svg(outline);
            canvas.Lit(shape, color, edge);
        }

        // The edge is an x in the same coordinates as the shape, which stays the caller's to
        // dispose of.
        public void Lit(SKPath shape, SKColor color, float edge)
        {
            canvas.Fill(shape, color);
            using var side = new SKAutoCanvasRestore(canvas);
            // The clip reaches 1 beyond the bounds, so that it does not shave the smoothed rim;
            // only its left side cuts. A band from -20 to 20 with edge 2 is darkened from 2 on.
            canvas.ClipRect(shape.Bounds.Grow(1) with { Left = edge }, SKClipOperation.Intersect, antialias: true);
            canvas.Fill(shape, color.Shade(0.18f));
        }
    }
}
