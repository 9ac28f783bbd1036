/*
 * Paints dice of a special design, either as one flat face for a die in space or as a small icon
 * that shows three faces. Both ways meet in PaintInlay, which expects the origin in the middle of
 * the face and lengths in units of Sheet. PaintFace gets there by scaling its canvas, PaintIcon by
 * a skewed matrix for each side. The icon's outline and its sides go through the same projection,
 * OnIcon, so a change of pose moves them together.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public static partial class DicePainter
{
    /// <summary>The share of a special die that each of its round edges takes.</summary>
    public const float SpecialEdge = 0.1f;

    /// <summary>
    /// The flat part between two round edges, 0.8 of Sheet. Pips one step apart leave 24.5 - 18.4 =
    /// 6.1 between them.
    /// </summary>
    private const float Inlay = Sheet * (1 - (2 * SpecialEdge)), PipStep = 24.5f, PipRadius = 9.2f;

    /// <summary>An icon shows the one, and a little of the top and the right side.</summary>
    private static readonly Matrix4x4 IconPose = Matrix4x4.CreateRotationY(-0.36f) * Matrix4x4.CreateRotationX(-0.34f);

    /// <summary>One face of a special die in space, in hundredths of a unit.</summary>
    public static void PaintFace(SKCanvas canvas, SKSize size, int value, DieDesign design)
    {
        PaintGround(canvas, size, design.Body);
        canvas.Translate(size.Width / 2, size.Height / 2);
        // Makes the inlay as wide as the sheet, since a face in space has its round edges
        // elsewhere. Only the width counts, so the sheet should be square. The canvas stays moved
        // and scaled for the caller.
        canvas.Scale(size.Width / Inlay);
        PaintInlay(canvas, value, design);
    }

    /// <summary>A die to be admired, within <see cref="Sheet"/>; without a design it is the usual one.</summary>
    public static void PaintIcon(SKCanvas canvas, DieDesign? design)
    {
        var color = design?.Body ?? DieGround;
        using var body = IconOutline();
        canvas.Drop(body, 3.5f, 2.2f, Theme.Shadow.Alpha(0.4f), 1);
        canvas.Fill(body, color);
        canvas.Save();
        canvas.ClipPath(body, antialias: true);
        // Top, right and front, with y pointing down, so that -Y is up. The top is lightened, the
        // right side darkened, and the front keeps its colours.
        PaintSide(Vector3.UnitX, 5, SKColors.White.Alpha(0.22f), Vector3.UnitZ, -Vector3.UnitY);
        PaintSide(-Vector3.UnitZ, 4, Theme.Shadow.Alpha(0.34f), Vector3.UnitY, Vector3.UnitX);
        PaintSide(Vector3.UnitX, 1, SKColors.Transparent, Vector3.UnitY, Vector3.UnitZ);
        canvas.Restore();
        canvas.Rim(body, 1.1f, SKColors.White.Alpha(0.65f), color.Shade(0.45f));

        void PaintSide(Vector3 right, int value, SKColor light, Vector3 down, Vector3 outward)
        {
            SKPoint x = OnIcon(right), y = OnIcon(down), middle = OnIcon(outward * Sheet / 2);
            canvas.Save();
            // The columns are where one unit right, one unit down and the middle of the face land
            // on the icon. On the front, one unit right becomes about (0.63, 0.08).
            canvas.Concat(new SKMatrix(x.X, y.X, middle.X, x.Y, y.Y, middle.Y, 0, 0, 1));
            if (design is null) PaintPlainPips(canvas, value);
            else PaintInlay(canvas, value, design);
            // Soft towards the neighbours: that is what makes the edges round.
            using var side = Shape.Round(Shape.Box(0, 0, 0, 0).Grow(Sheet * 0.49f), 6);
            // Comes after the pips or inlay, so that they are lit and shaded along with the side.
            canvas.Drop(side, 0, 3.5f, light);
            canvas.Restore();
        }
    }

    /// <summary>The shape of a die's icon.</summary>
    public static SKPath IconOutline()
    {
        // The six corners that bound the cube as it is seen, in order round it; the nearest (1,
        // -1, 1) and the farthest (-1, 1, -1) lie inside. Another order would make the polygon
        // cross itself, and a pose that shows other sides needs other corners.
        const float inner = Sheet * (0.5f - 0.13f);
        (int X, int Y, int Z)[] rim = [(-1, -1, 1), (-1, -1, -1), (1, -1, -1), (1, 1, -1), (1, 1, 1), (-1, 1, 1)];
        using var core = Shape.Polygon([.. rim.Select(static corner => OnIcon(new Vector3(corner.X, corner.Y, corner.Z) * inner))]);
        // Puts back what the smaller core lost: 0.13 of Sheet is 0.087 after the scale of 0.67,
        // and half the pen is 0.0875. The caller disposes of the united path.
        using var pen = ShapeLayers.Pen(Sheet * 0.175f, SKColors.White);
        using var edge = pen.GetFillPath(core, 4);
        return core.Op(edge, SKPathOp.Union);
    }

    private static SKPoint OnIcon(Vector3 place)
    {
        // Depth is dropped without perspective, so the mapping is linear and serves for directions
        // as well as places.
        var seen = Vector3.Transform(place, IconPose) * 0.67f;
        return new SKPoint(seen.X, seen.Y);
    }

    private static void PaintPlainPips(SKCanvas canvas, int value)
    {
        foreach (var (column, row) in Pips(value))
        {
            using var pip = Shape.Circle(column * PipStep, row * PipStep, value == 1 ? 15 : PipRadius);
            canvas.Fill(pip, Theme.Ink.Tint(-0.3f), Theme.Aegean);
        }
    }

    private static void PaintInlay(SKCanvas canvas, int value, DieDesign design)
    {
        var area = Shape.Box(0, 0, 0, 0).Grow((Inlay / 2) - 0.8f);
        using var inlay = Shape.Round(area, 10);
        canvas.Save();
        canvas.ClipPath(inlay, antialias: true);
        canvas.Fill(inlay, design.Face.Tint(0.12f), design.Face.Shade(0.1f));
        // Behind pips the pattern steps back: they must read at a glance.
        design.Pattern.Paint(canvas, area, design.Ink.Alpha(value == 1 ? 0.95f : 0.38f));
        if (design.Material.Grain is { } grain)
        {
            // Shifted by the value, so that each face shows another piece of the grain: (-40, -25)
            // for the one, (-240, -150) for the six.
            using var shader = grain.Paint(20, value * -40, value * -25, 0.5f);
            canvas.Fill(inlay, shader, SKBlendMode.Multiply);
        }
        using (var sky = Shape.Svg("M-40 -40H40V-26Q-8 -26 -40 6Z"))
            canvas.Fill(sky, SKColors.White.Alpha(design.Material.Gloss * 0.5f), SKColors.White.Alpha(design.Material.Gloss * 0.1f));
        // The clip must end before the seam: with a trim its line is 3 wide and runs 0.7 beyond
        // the inlay's edge.
        canvas.Restore();
        using var seam = Shape.Round(area.Grow(-0.8f), 9.5f);
        if (design.Trim is { } trim) canvas.Line(seam, 3, trim.Light, trim.Dark.Mix(trim.Light, 0.3f));
        else canvas.Line(seam, 1.4f, design.Body.Shade(0.35f).Alpha(0.55f), SKColors.White.Alpha(0.45f));
        if (value == 1) PaintEmblem(canvas, design);
        else foreach (var (column, row) in Pips(value)) PaintPip(canvas, column * PipStep, row * PipStep, design);
    }

    private static void PaintEmblem(SKCanvas canvas, DieDesign design)
    {
        const float size = 62;
        // Shadow first, then a pale shape that sets the emblem off from the pattern, then the
        // emblem without a second shadow.
        design.Emblem.PaintShape(canvas, 0.6f, 1.8f, size, Theme.Shadow.Alpha(0.4f), 2.4f);
        design.Emblem.PaintShape(canvas, 0, 0, size, Theme.Plaster, 2.1f);
        design.Emblem.Paint(canvas, 0, 0, size, shadow: false);
    }

    /// <summary>A line in the opposite shade parts it from any pattern.</summary>
    private static void PaintPip(SKCanvas canvas, float x, float y, DieDesign design)
    {
        // An outline of its own must be drawn about (0, 0), as the circle is, or the pips sit off
        // their places.
        using var shape = design.PipShape is { } outline ? Shape.Svg(outline) : Shape.Circle(0, 0, PipRadius);
        using var pip = shape.Moved(x, y);
        // Out of 765: white pips get a dark line, while a middle grey of 3 × 128 = 384 gets a
        // light one. The fill then covers the inner half of the line, leaving 1.6 outside.
        bool isLight = design.Pips.Red + design.Pips.Green + design.Pips.Blue > 400;
        canvas.Line(pip, 3.2f, isLight ? design.Face.Mix(Theme.Ink, 0.65f) : design.Face.Tint(0.7f));
        canvas.Fill(pip, design.Pips.Shade(0.1f), design.Pips.Tint(0.1f));
    }
}
