using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The sides of a box, as they hang together when it is unfolded about its front.</summary>
public enum BoxFace { Front, Back, Left, Right, Top, Bottom }

/// <summary>A box with six painted faces, such as a die. Faces turned away from the light are darker.</summary>
public sealed class SpaceBox : SpaceGraphic
{
    private const int Shades = 32;

    private static readonly Vector3[] Normals =
        [-Vector3.UnitZ, Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY];

    private static readonly Vector3[] Tops =
        [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];

    private readonly KeptPicture?[] kept = new KeptPicture?[6];
    private readonly SKPaint?[] shades = new SKPaint?[Shades];
    private SKPaint? edge;
    private Action<BoxFace, SKCanvas, SKSize>? draw;
    private Vector3 size = Vector3.One, light = Vector3.Normalize(new(-0.3f, 1, -0.5f));
    private SKColor shadedColor = SKColors.White, edgeColor = SKColors.White;
    private float radius, shading = 0.35f;

    /// <summary>In units of space.</summary>
    public Vector3 Size
    {
        get => size;
        set
        {
            if (size == value) return;
            size = value;
            Repaint();
        }
    }

    /// <summary>Draws a face in hundredths of a unit, as seen from outside; y runs down from its upper left corner.</summary>
    public Action<BoxFace, SKCanvas, SKSize>? Draw
    {
        get => draw;
        set
        {
            if (draw == value) return;
            draw = value;
            Repaint();
        }
    }

    /// <summary>Of the edges, in units. Faces then end half a radius before the edge; draw them with round corners too.</summary>
    public float Radius
    {
        get => radius;
        set
        {
            if (radius == value) return;
            radius = value;
            Repaint();
        }
    }

    /// <summary>What shows of the round edges around the faces.</summary>
    public SKColor EdgeColor { get => edgeColor; set => Change(ref edgeColor, value); }

    /// <summary>How much darker a face is that looks away from the light, 0 to 1.</summary>
    public float Shading { get => shading; set => Change(ref shading, value); }

    /// <summary>Where the light comes from.</summary>
    public Vector3 Light { get => light; set => Change(ref light, Vector3.Normalize(value)); }

    public void Repaint()
    {
        foreach (ref var face in kept.AsSpan())
        {
            face?.Dispose();
            face = null;
        }
        Invalidate();
    }

    public override bool TryHit(in Ray ray, out Vector3 place)
    {
        bool isMet = new Box3(Vector3.Zero, size).TryHit(ray.Through(Transform.FromWorld), out float distance);
        place = ray.At(distance);
        return isMet;
    }

    protected internal override void OnDestroyed()
    {
        foreach (var face in kept) face?.Dispose();
        ForgetShades();
        edge?.Dispose();
        base.OnDestroyed();
    }

    internal override void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow)
    {
        if (Opacity <= 0.002f) return;
        var toWorld = Transform.ToWorld;
        Span<SKMatrix> toPixels = stackalloc SKMatrix[6];
        int visible = 0;
        for (int i = 0; i < 6; i++)
        {
            if (!Projection.TryFlatten(PlaceOf(i) * toWorld * toWindow, ExtentOf(i), camera.Near, out toPixels[i])) return;
            if (ShowsItsFront(toPixels[i])) visible |= 1 << i;
        }
        context.Natural = SpaceSheet.Upright(camera, Transform);
        if (radius > 0) ShowEdges(context, camera, toWorld * toWindow, visible);
        for (int i = 0; i < 6; i++)
        {
            if ((visible >> i & 1) == 0) continue;
            var extent = ExtentOf(i) * SpaceSheet.Density;
            var brush = Shade(Vector3.Normalize(Vector3.TransformNormal(Normals[i], toWorld)));
            (kept[i] ?? Keep(i)).Draw(context, toPixels[i], new SKRect(0, 0, extent.X, extent.Y), brush);
        }
    }

    internal override void GetCorners(Span<Vector3> corners)
    {
        for (int i = 0; i < corners.Length; i++) corners[i] = Transform.TransformPoint(Corner(i, size));
    }

    private static Vector3 Corner(int index, Vector3 size) =>
        new Vector3((index & 1) == 0 ? -1 : 1, (index & 2) == 0 ? -1 : 1, (index & 4) == 0 ? -1 : 1) * size / 2;

    private static bool ShowsItsFront(in SKMatrix m) =>
        (m.ScaleX * ((m.ScaleY * m.Persp2) - (m.TransY * m.Persp1)))
        - (m.SkewX * ((m.SkewY * m.Persp2) - (m.TransY * m.Persp0)))
        + (m.TransX * ((m.SkewY * m.Persp1) - (m.ScaleY * m.Persp0))) > 0;

    /// <summary>From a face, which lies across its own z axis, to the box.</summary>
    private Matrix4x4 PlaceOf(int face)
    {
        Vector3 normal = Normals[face], top = Tops[face], right = Vector3.Cross(normal, top), place = normal * size / 2;
        return new Matrix4x4(
            right.X, right.Y, right.Z, 0, top.X, top.Y, top.Z, 0, -normal.X, -normal.Y, -normal.Z, 0, place.X, place.Y, place.Z, 1);
    }

    private Vector2 ExtentOf(int face) => new(
        Math.Abs(Vector3.Dot(Vector3.Cross(Normals[face], Tops[face]), size)) - radius, Math.Abs(Vector3.Dot(Tops[face], size)) - radius);

    private KeptPicture Keep(int face) => kept[face] = new KeptPicture(canvas =>
    {
        var extent = ExtentOf(face) * SpaceSheet.Density;
        draw?.Invoke((BoxFace)face, canvas, new SKSize(extent.X, extent.Y));
    });

    /// <summary>A round edge is a thick line within the box, of which the faces leave only the bend.</summary>
    private void ShowEdges(PaintContext context, Camera camera, in Matrix4x4 toWindow, int visible)
    {
        var inner = (size / 2) - new Vector3(radius);
        edge ??= new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        edge.Color = edgeColor.WithAlpha((byte)(Opacity * 255));
        edge.StrokeWidth = 2 * radius * camera.PixelsPerUnitAt(Transform.Position) * Transform.LossyScale.X;
        context.Canvas.ResetMatrix();
        for (int i = 0; i < 6; i++)
        {
            for (int j = i + 1; j < 6; j++)
            {
                if (((visible >> i | visible >> j) & 1) == 0 || (i ^ 1) == j) continue;
                var middle = (Normals[i] + Normals[j]) * inner;
                var half = Vector3.Cross(Normals[i], Normals[j]) * inner;
                var from = Vector4.Transform(middle - half, toWindow);
                var to = Vector4.Transform(middle + half, toWindow);
                context.Canvas.DrawLine(from.X / from.W, from.Y / from.W, to.X / to.W, to.Y / to.W, edge);
            }
        }
    }

    private SKPaint Shade(Vector3 normal)
    {
        if (shadedColor != Color) ForgetShades();
        float dark = shading * Math.Clamp(1 - Vector3.Dot(normal, light), 0, 1);
        int level = (int)MathF.Round(dark * (Shades - 1));
        var brush = shades[level];
        if (brush is null)
        {
            shadedColor = Color;
            float left = 1 - ((float)level / (Shades - 1));
            var multiplied = new SKColor((byte)(Color.Red * left), (byte)(Color.Green * left), (byte)(Color.Blue * left));
            shades[level] = brush = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(multiplied, SKBlendMode.Modulate) };
        }
        brush.Color = SKColors.White.WithAlpha((byte)(Opacity * 255));
        return brush;
    }

    private void ForgetShades()
    {
        foreach (ref var brush in shades.AsSpan())
        {
            brush?.Dispose();
            brush = null;
        }
    }
}
