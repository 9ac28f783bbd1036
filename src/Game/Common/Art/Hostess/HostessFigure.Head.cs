/*
 * Paints the hostess's head in layers on a canvas, with an expression chosen by the state field.
 * The back hair is a separate step and has to be painted before PaintHead, or it would cover the
 * face. PaintHead then lays down ears, face, shade, features, front hair and laurel, calling
 * PaintFace and PaintLaurel on the way, and PaintFace calls PaintEye once for each eye. Each Save
 * has its Restore within the same method, so clips and transforms do not leak into the next step.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class HostessFigure
{
    /// <summary>
    /// The face outline, used both as the filled shape and as the clip for the shade, so the two
    /// edges cannot drift apart. It runs from x = 33 to 67 about a middle of 50, which the ears,
    /// eyes and laurel are also placed by.
    /// </summary>
    private const string Head =
        "M33 41 C33 27 40 21 50 21 C60 21 67 27 67 41 C67 49 65 55 61 60.5 C58 64.5 54 67 50 67 C46 67 42 64.5 39 60.5 C35 55 33 49 33 41 Z";

    /// <summary>
    /// One mass that also spans the area of the face, relying on the head to be painted over its
    /// middle. Its tint sets it apart from the front hair, which uses the plain colour.
    /// </summary>
    private static void PaintHairBehind(SKCanvas canvas) => Part(canvas, Hair.Tint(-0.15f),
        "M29 40 C27 18 41 11 52 11 C67 11 76 21 74 42 C73 52 80 57 78 66 C77 72 82 77 78 86 C70 96 30 96 22 86 " +
        "C18 78 25 72 24 65 C23 56 30 52 29 40 Z");

    private void PaintHead(SKCanvas canvas)
    {
        // Ears and hoops come before the face, 17.5 to each side of x = 50. The face edge is at
        // 33, so it covers the inner part of each ear and only the outer part, from about 29.3,
        // stays in view.
        foreach (float x in (float[])[32.5f, 67.5f])
        {
            Disc(canvas, x, 47, 3.2f, Skin.Tint(-0.06f));
            using var hoop = Shape.Circle(x, 54, 3);
            canvas.Line(hoop, 1.2f, Theme.Lemon);
        }
        Part(canvas, Skin, Head);
        // Saves the canvas because the clip set next must end before the features and hair are
        // painted; otherwise the front hair and laurel would be cut off at the face outline.
        canvas.Save();
        using (var head = Shape.Svg(Head)) canvas.ClipPath(head, antialias: true);
        // The shade runs out to x = 72, beyond the face edge at 67, and the clip trims it to the
        // cheek and jaw.
        Part(canvas, SkinShade.Alpha(0.62f), "M59 18 C62 30 61 38 63 46 C63 54 59 62 52 68 L72 72 V18 Z");
        canvas.Restore();
        PaintFace(canvas);
        // Goes on after the face so that it overlaps the forehead and temples; the lighter streak
        // and the laurel then lie on top of it.
        Part(canvas, Hair, "M30 50 C26 24 38 13 51 13 C66 13 74 25 70 50 C69 42 66 33 58 25.5 C52 32 41 34 36 37 C33 40 31 45 30 50 Z");
        Part(canvas, Hair.Tint(0.16f), "M35 29 C40 23 48 21 54 21.5 C47 24 41 26 35 29 Z");
        PaintLaurel(canvas);
    }

    /// <summary>
    /// ARMSCROSSED gives a raised brow, a wink and a lopsided closed smile; CHEER shuts both eyes
    /// and opens the mouth wide. NEUTRAL has open eyes and a smaller smile, and any other state
    /// gets open eyes with the wide smile.
    /// </summary>
    private void PaintFace(SKCanvas canvas)
    {
        bool isSly = state == HostessState.ARMSCROSSED, cheers = state == HostessState.CHEER;
        Disc(canvas, 39.5f, 53.5f, 3.4f, Theme.Bloom.Alpha(0.18f));
        Disc(canvas, 60.5f, 53.5f, 3.4f, Theme.Bloom.Alpha(0.18f));
        // Only the second brow depends on the state; its control points rise from 38.8 to 37 when
        // she is sly, on the side of the eye that stays open.
        Line(canvas, Hair, 1.3f, "M38.8 40.6 C41 38.8 44 38.8 46.2 39.8 " + (isSly ? "M54 39 C56 37 59 37 61.2 38.8" : "M53.8 39.8 C56 38.8 59 38.8 61.2 40.6"));
        PaintEye(canvas, 43, outwards: -1, isShut: cheers || isSly);
        PaintEye(canvas, 57, outwards: 1, isShut: cheers);
        Line(canvas, SkinShade.Tint(-0.1f), 1.1f, "M51 49 C51.6 50.6 52.2 51.6 51.8 52.5 C51.3 53.2 50.2 53.2 49.4 53");
        // The sly mouth is closed, so this leaves before the teeth are painted.
        if (isSly)
        {
            Part(canvas, Lips, "M45 57.6 C49 58.4 53 57.6 56.4 55.8 C55.5 61 47 61.6 45 57.6 Z");
            return;
        }
        Part(canvas, Lips, state == HostessState.NEUTRAL
            ? "M43.8 56.2 C48 57.2 52 57.2 56.2 56.2 C55 62.4 45 62.4 43.8 56.2 Z"
            : "M43.2 55.8 C48 56.8 52 56.8 56.8 55.8 C56 64.8 44 64.8 43.2 55.8 Z");
        // One shape serves both open mouths: its 45 to 55 fits inside the narrower one, which
        // spans 43.8 to 56.2.
        Part(canvas, SKColors.White, "M45 57 C48.4 57.7 51.6 57.7 55 57 C54 59.9 46 59.9 45 57 Z");
    }

    /// <summary>
    /// Draws around the origin after moving it to the eye's centre, so one set of paths does for
    /// both eyes. A shut eye is the lid line alone.
    /// </summary>
    private static void PaintEye(SKCanvas canvas, float x, int outwards, bool isShut)
    {
        canvas.Save();
        canvas.Translate(x, 46);
        if (!isShut)
        {
            Part(canvas, SKColors.White, "M-3.6 0.3 C-2.6 -3.2 2.6 -3.2 3.6 0.3 C2.2 2.8 -2.2 2.8 -3.6 0.3 Z");
            Disc(canvas, 0.3f, -0.1f, 2.3f, Theme.SeaDeep);
            Disc(canvas, 0.3f, -0.1f, 1.25f, Dark);
            Disc(canvas, -0.5f, -0.9f, 0.65f, SKColors.White);
        }
        // Mirrors only the lid line, so that its lash points away from the nose: with -1 the tip
        // at x = 4.9 lands at -4.9. Scaling after the iris is painted keeps the white glint on the
        // same side in both eyes.
        canvas.Scale(outwards, 1);
        Line(canvas, Dark, 1.15f, isShut ? "M-3.4 1 C-2 -1.8 2 -1.8 3.4 1 L4.8 0.2" : "M-3.6 0.1 C-2.6 -3.2 2.4 -3.2 3.6 -0.2 L4.9 -1.2");
        canvas.Restore();
    }

    /// <summary>The tree whose name she bears, and a bloom from the terrace.</summary>
    private static void PaintLaurel(SKCanvas canvas)
    {
        // One leaf shape is made once and reused for all twelve leaves, then disposed when the
        // method ends.
        using var leaf = Shape.Leaf(7.5f, 2.2f);
        for (int i = 0; i < 12; i++)
        {
            // Integer division pairs the leaves: 0 and 1 share -62 degrees, 2 and 3 share -40, and
            // so on to 10 and 11 at 48. The six pairs form an arc over the hair.
            float angle = -62 + (i / 2 * 22);
            canvas.Save();
            // The order matters: turn about 50, 40, move to a point 22.5 above that centre, then
            // tilt the leaf by 26 degrees about its own base point. Tilting earlier would swing
            // the leaf along the arc instead of opening the pair into a V.
            canvas.RotateDegrees(angle, 50, 40);
            canvas.Translate(50, 17.5f);
            canvas.RotateDegrees(i % 2 == 0 ? -26 : 26);
            canvas.Fill(leaf, i % 2 == 0 ? Theme.Leaf.Tint(0.2f) : Theme.Leaf);
            canvas.Restore();
        }
        for (int petal = 0; petal < 5; petal++)
        {
            // Five petals, 72 degrees apart and 3.3 from the centre. With a radius of 2.9
            // neighbours overlap. The cosine is positive for petals 0, 1 and 4, on the right,
            // which take the shaded colour; the two on the left take the tinted one.
            var (sin, cos) = MathF.SinCos(MathF.Tau * petal / 5);
            Disc(canvas, 30.5f + (3.3f * cos), 32 + (3.3f * sin), 2.9f, cos > 0 ? Theme.Bloom.Shade(0.1f) : Theme.Bloom.Tint(0.12f));
        }
        // Painted last to cover the spot where the petals meet. The bloom sits over the left end
        // of the laurel, where the first pair of leaves is placed near 30, 29.
        Disc(canvas, 30.5f, 32, 1.6f, Theme.Lemon);
    }
}
