/*
 * Paints the hostess in one of four poses on a sheet 130 units wide, scaled to the width it is
 * given. Paint opens a layer and stacks back hair, body, arms and head, each over the one before.
 * PaintArms and the tilt of the head follow the state, while the body stays the same. An Arm is
 * two Limbs and a hand, and the helpers at the end build a shape, draw it and dispose of it.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public enum HostessState { NEUTRAL = 0, HAPPY = 1, ARMSCROSSED = 2, CHEER = 3 }

/// <summary>Daphne down to her knees, painted like the players' portraits. She turns towards the right.</summary>
public sealed partial class HostessFigure : Graphic
{
    /// <summary>
    /// Paint scales by width alone: 306 / 130 is about 2.35, so 446 holds some 189 units of the
    /// sheet, and the dress, drawn down to 196, runs past the lower edge.
    /// </summary>
    public const float Width = 306, Height = 446;

    // Her sheet is that of a portrait, 100 wide, with room for her arms on both sides.
    private const float SheetWidth = 130, Margin = 15;

    /// <summary>
    /// Static fields are set in the order written, so Skin must stand before SkinShade, which is
    /// mixed from it.
    /// </summary>
    private static readonly SKColor
        Skin = SKColor.Parse("#EDB48A"), SkinShade = Skin.Mix(SKColor.Parse("#7A2E2E"), 0.24f),
        Hair = SKColor.Parse("#4A2A20"), Lips = SKColor.Parse("#B23F42"), Dark = SKColor.Parse("#2A2226"),
        Linen = SKColors.White, LinenShade = SKColor.Parse("#D3E3E8");

    private HostessState state;

    public HostessState State { get => state; set => ChangeContent(ref state, value); }

    protected override object? Likeness => state;

    protected override float Overhang => 24;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        // The shadow belongs to the layer, so the figure casts one as a whole and no arm throws
        // its own on the dress. Opening the layer before scaling keeps offset and blur in the
        // units of size.
        using var drop = SKImageFilter.CreateDropShadow(2, 6, 7, 7, Theme.Shadow.Alpha(0.4f));
        using var shadowed = new SKPaint { ImageFilter = drop };
        canvas.SaveLayer(shadowed);
        canvas.Scale(size.Width / SheetWidth);
        canvas.Translate(Margin, 0);
        PaintHairBehind(canvas);
        PaintBody(canvas);
        PaintArms(canvas);
        // Turns about the neck, and only what is painted after it, so body, arms and back hair
        // stay put. Positive is clockwise. The Restore below undoes it together with scale and
        // shift.
        canvas.RotateDegrees(state == HostessState.ARMSCROSSED ? -4 : 3, 50, 66);
        PaintHead(canvas);
        canvas.Restore();
    }

    private static void PaintBody(SKCanvas canvas)
    {
        const string dress =
            "M28 79.5 L36 76.5 C39 87 45 94 50 98 C55 94 61 87 64 76.5 L72 79.5 C71 91 75 99 73 109 C71.5 118 68 124 67 131 " +
            "C76 145 81 168 84 196 L16 196 C19 168 24 145 33 131 C32 124 28.5 118 27 109 C25 99 29 91 28 79.5 Z";
        Part(canvas, Skin, "M43.5 60 H56.5 L57.5 73 C63 78 73 78 77 83 C80 88 76 98 72 104 H28 C24 98 20 88 23 83 C27 78 37 78 42.5 73 Z");
        Part(canvas, SkinShade, "M43.3 63 C47 70 54 69 56.7 63 L57.3 72 C52 75.5 46 73 43 68 Z");
        Line(canvas, Theme.LemonDeep, 0.8f, "M42 74.5 C44 86 56 86 58 74.5");
        Disc(canvas, 50, 85, 3, Theme.Aegean);
        Disc(canvas, 50, 85, 1.8f, SKColors.White);
        Disc(canvas, 50, 85, 1, Theme.Sea);
        Part(canvas, Linen, dress);
        canvas.Save();
        // Folds and trimmings reach beyond the dress and are cut to its outline. The canvas keeps
        // the clip after the path is disposed of, until Restore.
        using (var cloth = Shape.Svg(dress)) canvas.ClipPath(cloth, antialias: true);
        Part(canvas, LinenShade, "M62 76 C60 92 63 110 58 130 C62 150 62 175 63 200 H100 V70 Z");
        Line(canvas, LinenShade, 1.3f, "M40 142 C36 158 33 176 32 196 M49 144 C48 160 47 178 47 196 M36 108 C38 116 40 121 42 126");
        Line(canvas, Theme.Aegean, 4.4f, "M36 75 C39 87 45 94 50 98 C55 94 61 87 64 75");
        // A key of the meander starts at 15, 179 and ends at 24, 179, where the next begins, so
        // the step of 9 must match the final h9.
        Line(canvas, Theme.Aegean, 1.5f, string.Concat(Enumerable.Range(0, 8).Select(static i => $"M{15 + (9 * i)} 179 v-7 h6 v4 h-3 m-3 3 h9 ")));
        canvas.Restore();
        Part(canvas, Theme.Sea, "M31.5 124 C42 128 58 128 68.5 124 L68.3 134 C58 138 42 138 31.7 134 Z");
        Part(canvas, Theme.SeaDeep, "M58.5 126.6 C62 126 66 125 68.5 124 L68.3 134 C66 135 62 136 59 136.5 Z");
        Part(canvas, Theme.Sea.Tint(0.15f), "M57 132 C54 142 54 150 55 158 L61 156 C60 148 60 140 61 132 Z");
        Part(canvas, Theme.Sea, "M60 132 C63 139 66 146 67 153 L72 149 C69 142 66 136 63 131 Z");
        Disc(canvas, 60, 131, 3.8f, Theme.Sea.Tint(0.15f));
    }

    private void PaintArms(SKCanvas canvas)
    {
        SKPoint left = new(25, 86), right = new(75, 86);
        switch (state)
        {
            case HostessState.HAPPY:
                Arm(canvas, left, new(7, 113), new(26, 129), Skin, isOpen: false);
                Arm(canvas, right, new(95, 103), new(101, 76), SkinShade.Mix(Skin, 0.55f), isOpen: true);
                break;
            case HostessState.ARMSCROSSED:
                // The right arm goes first only here, because the left forearm has to lie over it.
                Arm(canvas, right, new(80, 117), new(34, 121), SkinShade.Mix(Skin, 0.3f), isOpen: false);
                Arm(canvas, left, new(20, 118), new(66, 111), Skin, isOpen: false);
                break;
            case HostessState.CHEER:
                Arm(canvas, left, new(3, 70), new(2, 42), Skin, isOpen: true);
                Arm(canvas, right, new(97, 70), new(98, 42), SkinShade.Mix(Skin, 0.55f), isOpen: true);
                break;
            default:
                Arm(canvas, left, new(7, 113), new(26, 129), Skin, isOpen: false);
                Arm(canvas, right, new(83, 117), new(102, 101), SkinShade.Mix(Skin, 0.55f), isOpen: true);
                break;
        }
    }

    private static void Arm(SKCanvas canvas, SKPoint shoulder, SKPoint elbow, SKPoint wrist, SKColor color, bool isOpen)
    {
        Limb(canvas, shoulder, 5.8f, elbow, 4.5f, color);
        Limb(canvas, elbow, 4.5f, wrist, 2.9f, color);
        canvas.Save();
        canvas.Translate(wrist);
        // The hand has its own axes: the wrist is 0, 0 and x runs on along the forearm. Elbow 95,
        // 103 and wrist 101, 76 turn it by about -77 degrees, fingers up and the thumb's side,
        // negative y, towards the middle. Arms on the left need mirroring for that.
        canvas.RotateRadians(MathF.Atan2(wrist.Y - elbow.Y, wrist.X - elbow.X));
        // Thumbs point at her.
        if (shoulder.X < 50) canvas.Scale(1, -1);
        Part(canvas, color, "M0 -2.9 C3 -4.4 6 -4.4 8.5 -3.8 V3.8 C6 4.4 3 4.2 0 2.9 Z");
        Line(canvas, color, 2.1f, isOpen
            ? "M8 -2.8 L13.6 -4.4 M8 -0.9 L14.8 -1.2 M8 1 L14.2 1.9 M7.6 2.8 L12 4.8 M3 -3 L6.6 -7.4"
            : "M8 -2.8 L12.4 -2.4 M8 -0.9 L13.4 -0.6 M8 1 L13 1.2 M8 2.8 L11.6 2.9");
        Line(canvas, Theme.Lemon, 1.5f, "M-1.5 -3.2 V3.2");
        canvas.Restore();
    }

    private static void Limb(SKCanvas canvas, SKPoint from, float fromRadius, SKPoint to, float toRadius, SKColor color)
    {
        // A unit vector square to the limb: from 0, 0 to 10, 0 it is 0, 1. The corners go round in
        // order, so the outline doesn't cross itself. The joints must lie apart, or there is no
        // direction to take.
        var across = SKPoint.Normalize(new SKPoint(from.Y - to.Y, to.X - from.X));
        using var between = Shape.Polygon(Beside(from, fromRadius), Beside(to, toRadius), Beside(to, -toRadius), Beside(from, -fromRadius));
        canvas.Fill(between, color);
        Disc(canvas, from.X, from.Y, fromRadius, color);
        Disc(canvas, to.X, to.Y, toRadius, color);

        SKPoint Beside(SKPoint joint, float by) => new(joint.X + (across.X * by), joint.Y + (across.Y * by));
    }

    private static void Disc(SKCanvas canvas, float x, float y, float radius, SKColor color)
    {
        using var disc = Shape.Circle(x, y, radius);
        canvas.Fill(disc, color);
    }

    private static void Part(SKCanvas canvas, SKColor color, string outline)
    {
        using var part = Shape.Svg(outline);
        canvas.Fill(part, color);
    }

    private static void Line(SKCanvas canvas, SKColor color, float width, string outline)
    {
        using var part = Shape.Svg(outline);
        canvas.Line(part, width, color);
    }
}
