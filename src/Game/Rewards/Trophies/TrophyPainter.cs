/*
 * Draws a trophy as flat vector shapes that imitate a turning solid. The constructor reduces the
 * angle to a width factor and a sideways lean, and all the painting works from these two. A ring
 * is built from two slabs, each a stack of shifted outlines, while a cup keeps its outline at
 * every angle and only its handles and its enamel field move. Later shapes cover earlier ones, so
 * the order of the calls is the depth order. Slab returns with the canvas still saved and turned,
 * and its caller must restore it.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Paints a trophy at one angle. Its axis is x = 0, its top y = 0 and its foot near <see cref="Trophy.Sheet"/>.</summary>
internal readonly struct TrophyPainter
{
    /// <summary>
    /// Thinnest keeps the horizontal scale above zero, so that a trophy seen edge-on still has a
    /// twentieth of its width.
    /// </summary>
    private const float CrestY = 34, BandY = 69, Thinnest = 0.05f;

    private readonly SKCanvas canvas;
    private readonly Trophy trophy;
    private readonly SKColor metal;

    /// <summary>Of the side that looks at the player: how wide it seems, and how far it has turned to the right.</summary>
    private readonly float wide, aside;

    public TrophyPainter(SKCanvas canvas, Trophy trophy, float degrees)
    {
        (this.canvas, this.trophy, metal) = (canvas, trophy, trophy.MetalColor);
        // Past a quarter turn the back becomes the side that faces the player, so the lean changes
        // sign and the picture is never mirrored. 10 degrees give wide 0.98 and aside -0.17; 100
        // degrees give 0.17 and 0.98.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(-degrees));
        (wide, aside) = (MathF.Max(Thinnest, MathF.Abs(cos)), cos < 0 ? -sin : sin);
    }

    public void Ring()
    {
        // The shadow narrows with the ring, from a half width of 24 face-on to 10.7 edge-on.
        Ground(10 + (14 * wide));
        using var band = Shape.Build(path =>
        {
            // The inner circle runs the other way round, which cuts it out as a hole. It lies 2
            // lower than the outer one, so the band is 10 thick at the top and 6 at the bottom.
            path.AddCircle(0, BandY, 27.5f);
            path.AddCircle(0, BandY + 2, 19.5f, SKPathDirection.CounterClockwise);
        });
        Slab(band, depth: 9);
        canvas.Rim(band, 1, SKColors.White.Alpha(0.7f), SKColors.White.Alpha(0));
        canvas.Restore();
        using var crest = Crest();
        Slab(crest, depth: 13);
        canvas.Rim(crest, 1.2f, SKColors.White.Alpha(0.85f), SKColors.White.Alpha(0));
        Field(CrestY, radius: 26);
        canvas.Restore();
    }

    /// <summary>
    /// Handles and stem come before the body, which hides their inner ends.
    /// </summary>
    public void Cup()
    {
        var cup = CupOf(trophy.Form);
        Ground(26);
        using var handles = Shape.Svg(cup.Handle);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) Handle(handles, side);
        using var stem = Shape.Svg("M-6 60 H6 C4 72 5 79 15 84 H-15 C-5 79 -4 72 -6 60 Z");
        Lit(stem, metal.Shade(0.12f));
        using var plinth = Shape.Round(new SKRect(-23, 83, 23, 96), 3);
        Lit(plinth, Theme.SeaDeep);
        using var plate = Shape.Round(new SKRect(-23, 87.5f, 23, 90.5f), 0);
        Lit(plate, metal);
        using var body = Shape.Svg(cup.Body);
        Lit(body, metal);
        using var lip = Shape.Svg(cup.Lip);
        Lit(lip, metal.Tint(0.15f));
        canvas.Save();
        // The clip is set before the canvas moves, so it stays on the resting body and cuts off
        // the field as it slides round the side. The shift comes before the scale, or it would
        // shrink along with the field.
        canvas.ClipPath(body, antialias: true);
        canvas.Translate(aside * cup.Belly, 0);
        canvas.Scale(wide, 1);
        Field(cup.FieldY, cup.FieldRadius);
        canvas.Restore();
    }

    private static (string Body, string Lip, string Handle, float Belly, float FieldY, float FieldRadius) CupOf(
        TrophyForm form) => form switch
        {
            TrophyForm.Bowl => ("M-37 26 H37 C37 52 22 67 0 67 C-22 67 -37 52 -37 26 Z",
                Lip(39, 21), "M33 34 C50 28 51 48 27 54", 33, 46, 16.5f),
            TrophyForm.Chalice => ("M-27 12 H27 C29 46 20 66 0 66 C-20 66 -29 46 -27 12 Z",
                Lip(30, 7), "M25 21 C46 16 44 46 19 52", 26, 37, 18),
            TrophyForm.Krater => ("M-34 11 H34 C24 22 24 34 28 48 C28 62 14 68 0 68 C-14 68 -28 62 -28 48 C-24 34 -24 22 -34 11 Z",
                Lip(37, 6), "M24 56 C44 58 46 38 36 34", 26, 41, 18),
            TrophyForm.Amphora => ("M-13 8 H13 C11 18 14 21 22 25 C37 36 26 72 0 72 C-26 72 -37 36 -22 25 C-14 21 -11 18 -13 8 Z",
                Lip(18, 3), "M12 14 C40 4 46 26 27 38", 28, 45, 18),
            _ => ("M-30 25 H30 C32 54 20 70 0 70 C-20 70 -32 54 -30 25 Z",
                Lip(33, 22) + " M-27 22 C-22 13 -8 13 -3 9 L-6 6 L0 0 L6 6 L3 9 C8 13 22 13 27 22 Z",
                "M28 34 C52 16 52 56 20 60", 29, 48, 17.5f),
        };

    /// <summary>
    /// A bar 6 high whose ends are half circles of radius 3, so it reaches 3 beyond half on either
    /// side: Lip(39, 21) spans -42 to 42.
    /// </summary>
    private static string Lip(int half, int top) =>
        $"M{-half} {top} H{half} A3 3 0 0 1 {half} {top + 6} H{-half} A3 3 0 0 1 {-half} {top} Z";

    private SKPath Crest() => trophy.Form switch
    {
        TrophyForm.Octagon => Shape.Svg("M-13 3 H13 L31 21 V47 L13 65 H-13 L-31 47 V21 Z"),
        TrophyForm.Shield => Shape.Svg("M0 0 C10 5 20 6 31 6 V36 C31 54 16 65 0 70 C-16 65 -31 54 -31 36 V6 C-20 6 -10 5 0 0 Z"),
        TrophyForm.Sun => Shape.Star(0, CrestY, 34.5f, 29.5f, rays: 16),
        _ => Shape.Circle(0, CrestY, 31.5f),
    };

    private void Ground(float half)
    {
        using var shadow = Shape.Oval(new SKRect(-half, 92, half + 4, 99));
        canvas.Fill(shadow, Theme.Shadow.Alpha(0.2f));
    }

    /// <summary>An outline with a thickness, painted from its back to its face. The canvas stays on the face until restored.</summary>
    private void Slab(SKPath outline, float depth)
    {
        const float step = 0.35f;
        float reach = aside * depth;
        // Seen face-on the reach is 0 and only the face is painted. The step grows with the
        // visible width: depth 13 at 10 degrees takes 2 layers, but edge-on it takes 38, since
        // such narrow layers would otherwise leave gaps.
        int layers = (int)MathF.Ceiling(MathF.Abs(reach) / MathF.Max(step, 2 * wide));
        for (int i = 0; i < layers; i++)
        {
            Turn(reach * ((i / (float)layers) - 0.5f));
            canvas.Fill(outline, metal.Shade(aside > 0 ? 0.3f : 0.5f));
            canvas.Restore();
        }
        Turn(reach / 2);
        Lit(outline, metal);
    }

    private void Turn(float x)
    {
        canvas.Save();
        canvas.Translate(x, 0);
        canvas.Scale(wide, 1);
    }

    /// <summary>The line keeps its width, however narrow the handle seems.</summary>
    private void Handle(SKPath right, int side)
    {
        var turn = SKMatrix.CreateScale(side * wide, 1);
        using var handle = Shape.Build(path => path.AddPath(right, in turn));
        canvas.Line(handle, 5, metal.Shade(side < 0 ? 0.1f : 0.3f));
    }

    /// <summary>
    /// Draws around x = 0 of the current canvas, so the caller has to turn or shift it first. A
    /// season's number replaces the emblem, and its size falls with its length: at radius 26, one
    /// digit gets 33.8, two get 29.9 and three about 19.9.
    /// </summary>
    private void Field(float y, float radius)
    {
        using var field = Shape.Circle(0, y, radius);
        canvas.Line(field, 2.4f, metal.Shade(0.5f), metal.Tint(0.55f));
        Lit(field, SKColor.Parse(trophy.Enamel), shade: 0.12f);
        if (trophy.Season is { } season)
            canvas.Write($"{season}", 0, y, Theme.Round(radius * MathF.Min(1.3f, 2.3f / $"{season}".Length), SKColors.White));
        else TrophyEmblems.Of(trophy.Id).Paint(canvas, 0, y, radius * 1.62f, shadow: false);
    }

    /// <summary>
    /// Fills the whole outline, then its right half again in a darker tone. The clip starts at x =
    /// 0 of the current canvas, so on a turned one the edge between the tones moves with the shape.
    /// </summary>
    private void Lit(SKPath outline, SKColor color, float shade = 0.2f)
    {
        canvas.Fill(outline, color);
        canvas.Save();
        canvas.ClipRect(new SKRect(0, -Trophy.Sheet, Trophy.Sheet, 2 * Trophy.Sheet), antialias: true);
        canvas.Fill(outline, color.Shade(shade));
        canvas.Restore();
    }
}
