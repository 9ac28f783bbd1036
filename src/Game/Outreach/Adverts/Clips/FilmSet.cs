/*
 * Gives the films their backdrops, their props and their sense of time, as extensions of the
 * canvas and of the time in seconds. Terrace or Table comes first in a frame: each paints its
 * backdrop and leaves the canvas moved for what follows, without restoring it. The props go
 * through Prop, which composes a picture once for each key and then places it. Unturned props and
 * backdrops also pass through Cutout, which keeps a copy at the exact size on screen, while turned
 * ones are drawn from the picture itself.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Scenery, props and timing of the adverts. Whatever has a soft shadow is painted once, and only moved in a frame.</summary>
public static class FilmSet
{
    public const float Width = 960, Height = 540;

    /// <summary>Props are painted around the middle of a sheet of this size.</summary>
    private const float Sheet = 128;
    private const float Margin = BoardPainter.Overhang;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    /// <summary>
    /// All props share this map, so a key must tell both the kind and the look: a die uses its bare
    /// number, and a cube pairs its number with a word, or the two would show the same picture.
    /// Nothing is ever removed, so keys should come from a small set.
    /// </summary>
    private static readonly Dictionary<object, Picture> Props = [];

    /// <summary>
    /// Painted with the margin on all four sides, for what overhangs the board. Table grows its
    /// place by the same margin, so the two must agree.
    /// </summary>
    private static readonly PreparedPicture Board = new(
        BoardPlan.Width + (2 * Margin), BoardPlan.Height + (2 * Margin), 1.25f, BoardSkins.Terrace.Materials, static canvas =>
        {
            canvas.Translate(Margin, Margin);
            BoardPainter.Paint(canvas, BoardSkins.Terrace);
        });

    /// <summary>The films play without waiting for this; until it is done, their scenery is plain.</summary>
    public static Task Prepare() => Task.WhenAll(SeaView.Picture.Prepare(), Board.Prepare());

    /// <summary>From 0 before a motion to 1 after it.</summary>
    internal static float Phase(this float time, float from, float seconds, Ease? ease = null) =>
        (ease ?? Ease.InOutCubic).At(Math.Clamp((time - from) / seconds, 0, 1));

    /// <summary>
    /// Lasts 0.4 s: Pop(0.9f) is 0 until 0.9 s and 1 from 1.3 s on. OutBack overshoots 1 shortly
    /// before it settles, so sizes multiplied by it swell for a moment.
    /// </summary>
    internal static float Pop(this float time, float from) => time.Phase(from, 0.4f, Ease.OutBack);

    /// <summary>A point of a way that rises in its middle.</summary>
    internal static SKPoint Arc(SKPoint from, SKPoint to, float part, float height) =>
        new(float.Lerp(from.X, to.X, part), float.Lerp(from.Y, to.Y, part) - (height * MathF.Sin(part * MathF.PI)));

    /// <summary>Sky, sea and the terrace's wall. What follows is painted around the middle, which makes way for the end screen.</summary>
    internal static void Terrace(this SKCanvas canvas, float time, float wall = 440)
    {
        // The task isn't awaited: the frame is painted with whatever is ready.
        _ = SeaView.Picture.Prepare();
        var all = SKRect.Create(Width, Height).Grow(2);
        // IsReady is part of the key so that the backdrop is painted anew once the sea view is
        // done; without it the plain one would stay. The wall is part of it because films ask for
        // different heights.
        canvas.Cutout((wall, SeaView.Picture.IsReady), all, sheet =>
        {
            SeaView.Paint(sheet, all, from: 490, horizon: 230, zoom: 1.7f);
            using var top = Shape.Rectangle(Shape.Box(all.Left, wall, all.Width, 34));
            using var side = Shape.Rectangle(Shape.Box(all.Left, wall + 34, all.Width, Height));
            sheet.Fill(top, Theme.Plaster);
            sheet.Fill(side, Theme.Well.Shade(0.1f), Theme.PlasterLow);
        });
        // Comes after the backdrop, which therefore stands still while the rest slides left: the
        // origin goes from x 480 to 308 between 5.1 and 5.9 s.
        canvas.Translate((Width / 2) - (172 * time.Phase(5.1f, 0.8f)), 0);
    }

    /// <summary>The board before the sea. What follows is painted in the units of the <see cref="BoardPlan"/>.</summary>
    internal static void Table(this SKCanvas canvas, float time)
    {
        canvas.Terrace(time, wall: 400);
        // These steps put the middle of the board plan at the origin left by Terrace, halfway down
        // the picture, at 0.62 of its size. The board thus takes part in Terrace's slide.
        canvas.Translate(0, Height / 2);
        canvas.Scale(0.62f);
        canvas.Translate(-BoardPlan.Width / 2, -BoardPlan.Middle);
        _ = Board.Prepare();
        var place = SKRect.Create(BoardPlan.Width, BoardPlan.Height);
        canvas.Cutout((Board, Board.IsReady), place.Grow(Margin), sheet =>
        {
            using var plain = Shape.Round(place, 20);
            if (Board.Image is { } image) sheet.DrawImage(image, place.Grow(Margin), Smooth);
            else sheet.Fill(plain, Theme.Lemon.Tint(0.7f));
        });
    }

    internal static void Checker(this SKCanvas canvas, CheckerSkin skin, SKPoint at, float scale = 1) =>
        canvas.Prop(skin, sheet => CheckerPainter.Paint(sheet, skin), at, scale);

    /// <summary>
    /// Each pair is a point and the number of checkers on it, seated from index 0 up.
    /// </summary>
    internal static void Checkers(this SKCanvas canvas, CheckerSkin skin, params ReadOnlySpan<(int Point, int Count)> stacks)
    {
        foreach (var (point, count) in stacks)
        {
            for (int index = 0; index < count; index++) canvas.Checker(skin, BoardPlan.Seat(point, index));
        }
    }

    internal static void Die(this SKCanvas canvas, int value, SKPoint at, float scale, float degrees) =>
        canvas.Prop(value, sheet => DicePainter.PaintDie(sheet, value, 0), at, scale, degrees);

    internal static void Cube(this SKCanvas canvas, int value, SKPoint at, float scale, float degrees) =>
        canvas.Prop(("cube", value), sheet => DicePainter.PaintCube(sheet, value), at, scale, degrees);

    /// <summary>
    /// The thing is painted 100 units large on the sheet of 128, which leaves 14 on each side for
    /// shadows, and size / 100 brings it to the size asked for.
    /// </summary>
    internal static void Thing(this SKCanvas canvas, Thing thing, SKPoint at, float size, float degrees = 0) =>
        canvas.Prop(thing, sheet => thing.Paint(sheet, 0, 0, 100), at, size / 100, degrees);

    /// <summary>A round plate of plaster, for what the film has to say.</summary>
    internal static void Medallion(this SKCanvas canvas, SKPoint at, float size) => canvas.Prop(nameof(Medallion), static sheet =>
    {
        using var plate = Shape.Circle(0, 0, 50);
        using var ring = Shape.Circle(0, 0, 45);
        sheet.Drop(plate, 4, 4, Theme.Shadow.Alpha(0.4f));
        sheet.Fill(plate, Theme.Plaster, Theme.PlasterLow);
        sheet.Line(ring, 1.6f, Theme.Sea);
    }, at, size / 100);

    /// <summary>
    /// The tone alone is the key, and the height only scales: at 240 the frame is 76 * 2.4 = 182.4
    /// wide.
    /// </summary>
    internal static void Niche(this SKCanvas canvas, SKColor tone, SKPoint at, float height) => canvas.Prop(tone, sheet =>
    {
        using var frame = Shape.Arch(Shape.Box(-38, -50, 76, 100), 6);
        using var hollow = Shape.Arch(Shape.Box(-32, -44, 64, 86), 3);
        sheet.Drop(frame, 3, 3, Theme.Shadow.Alpha(0.35f));
        sheet.Fill(frame, Theme.Plaster, Theme.PlasterLow);
        sheet.Fill(hollow, tone.Shade(0.4f), tone.Tint(0.15f));
        sheet.Hollow(hollow, 3, 3, Theme.Shadow.Alpha(0.42f));
    }, at, height / 100);

    /// <summary>Stars that fly apart from a moment on, and dwindle.</summary>
    internal static void Sparks(this SKCanvas canvas, SKPoint at, float time, float from, float reach)
    {
        // Part drives the stars outwards from 0 to 1 while left shrinks them from 1 to 0. Outside
        // the 0.9 s after from, part is 0 or 1 and the loop paints nothing.
        float part = time.Phase(from, 0.9f, Ease.OutCubic), left = 1 - time.Phase(from, 0.9f, Ease.InSine);
        for (int i = 0; i < 10 && part is > 0 and < 1; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            // Odd stars fly three quarters as far: with a reach of 260, 195 instead of 260.
            float far = reach * part * (i % 2 == 0 ? 1 : 0.75f);
            using var star = Shape.Star(at.X + (cos * far), at.Y + (sin * far), 30 * left, 9 * left, rays: 4);
            canvas.Fill(star, i % 2 == 0 ? Theme.Lemon : SKColors.White);
        }
    }

    private static void Prop(this SKCanvas canvas, object key, Action<SKCanvas> paint, SKPoint at, float scale, float degrees = 0)
    {
        // A Pop that hasn't begun gives 0, so a prop costs nothing before its moment.
        if (scale <= 0.01f) return;
        if (!Props.TryGetValue(key, out var picture))
        {
            // The paint action runs for the first use of a key; later calls with an equal key get
            // that picture, whatever action they pass.
            Props[key] = picture = PictureComposer.Compose(new(Sheet, Sheet), 3, sheet =>
            {
                sheet.Translate(Sheet / 2, Sheet / 2);
                paint(sheet);
            });
        }
        canvas.Save();
        canvas.Translate(at);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        var place = SKRect.Empty.Grow(Sheet / 2);
        // Cutout takes its scale from the matrix and copies upright, so a turned prop can't go
        // through it. A full turn of 360 degrees counts as upright again.
        if (degrees % 360 == 0) canvas.Cutout(key, place, Draw);
        else Draw(canvas);
        canvas.Restore();

        void Draw(SKCanvas sheet) => sheet.DrawImage(picture.Image, place, Smooth);
    }
}
