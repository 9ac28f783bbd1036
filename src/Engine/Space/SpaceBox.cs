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

    /// <summary>A round edge is drawn as so many stripes, each lit as it lies.</summary>
    private const int Stripes = 7;

    /// <summary>A share of the edge's own width: they overlap a little.</summary>
    private const float StripeWidth = 0.16f;

    private readonly KeptPicture?[] faces = new KeptPicture?[6];
    private readonly KeptPicture whole;
    private readonly SKPaint?[] shades = new SKPaint?[Shades];
    private readonly SKMatrix[] toPixels = new SKMatrix[6];
    private SKPaint? edge, ball;
    private Action<BoxFace, SKCanvas, SKSize>? draw;
    private Vector3 size = Vector3.One, light = Vector3.Normalize(new(-0.3f, 1, -0.5f)), sight, ballSight;
    private Matrix4x4 pose;
    private SKColor shadedColor = SKColors.White, edgeColor = SKColors.White;
    private float radius, shading = 0.35f, pixelsPerUnit;
    private int visible;

    public SpaceBox() => whole = new KeptPicture(PaintWhole);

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

    /// <summary>Of the edges, in units. Faces then end where the bend begins; draw their ground in the edges' colour.</summary>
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
    public SKColor EdgeColor { get => edgeColor; set => Relight(ref edgeColor, value); }

    /// <summary>How much darker a face is that looks away from the light, 0 to 1.</summary>
    public float Shading { get => shading; set => Relight(ref shading, value); }

    /// <summary>Where the light comes from.</summary>
    public Vector3 Light { get => light; set => Relight(ref light, Vector3.Normalize(value)); }

    public void Repaint()
    {
        foreach (ref var face in faces.AsSpan())
        {
            face?.Dispose();
            face = null;
        }
        whole.Dispose();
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
        foreach (var face in faces) face?.Dispose();
        whole.Dispose();
        ForgetShades();
        edge?.Dispose();
        ball?.Dispose();
        base.OnDestroyed();
    }

    internal override void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow)
    {
        // None of its pictures can be shared, and a round that only looks for such is no frame of a motion.
        if (Opacity <= 0.002f || context.Ahead is not null) return;
        if (shadedColor != Color.WithAlpha(255))
        {
            shadedColor = Color.WithAlpha(255);
            ForgetShades();
            ForgetBall();
            whole.Dispose();
        }
        var toWorld = Transform.ToWorld;
        var now = toWorld * toWindow;
        bool rests = now == pose;
        if (!rests)
        {
            // A pose that can't be shown is not remembered, or the box would rest in it without a face.
            (pose, visible) = (default, 0);
            for (int i = 0; i < 6; i++)
            {
                if (!Projection.TryFlatten(PlaceOf(i) * now, ExtentOf(i), camera.Near, out toPixels[i])) return;
                if (ShowsItsFront(toPixels[i])) visible |= 1 << i;
            }
            pose = now;
            sight = camera.IsFlat ? camera.Transform.Forward : Vector3.Normalize(Transform.Position - camera.Transform.Position);
            pixelsPerUnit = camera.PixelsPerUnitAt(Transform.Position) * Transform.LossyScale.X;
        }
        if (rests)
        {
            context.Natural = SKMatrix.Identity;
            context.Brush.ColorFilter = null;
            context.Brush.Color = SKColors.White.WithAlpha((byte)(Opacity * 255));
            whole.Draw(context, SKMatrix.Identity, Outline(), context.Brush);
            return;
        }
        // Tumbling, it looks different in every frame.
        whole.Dispose();
        context.MarkRough();
        context.Natural = SpaceSheet.Upright(camera, Transform);
        context.Canvas.ResetMatrix();
        if (radius > 0) DrawEdges(context.Canvas);
        for (int i = 0; i < 6; i++)
        {
            if ((visible >> i & 1) == 0) continue;
            var extent = ExtentOf(i) * SpaceSheet.Density;
            (faces[i] ?? Keep(i)).Draw(context, toPixels[i], new SKRect(0, 0, extent.X, extent.Y), Shade(NormalOf(i), Opacity));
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
        Math.Abs(Vector3.Dot(Vector3.Cross(Normals[face], Tops[face]), size)) - (2 * radius), Math.Abs(Vector3.Dot(Tops[face], size)) - (2 * radius));

    private Vector3 NormalOf(int face) => Vector3.Normalize(Vector3.TransformNormal(Normals[face], Transform.ToWorld));

    private KeptPicture Keep(int face) => faces[face] = new KeptPicture(canvas => DrawFace(canvas, face));

    private void DrawFace(SKCanvas canvas, int face)
    {
        var extent = ExtentOf(face) * SpaceSheet.Density;
        draw?.Invoke((BoxFace)face, canvas, new SKSize(extent.X, extent.Y));
    }

    /// <summary>At rest every face is painted where it is seen, as sharp as can be.</summary>
    private void PaintWhole(SKCanvas canvas)
    {
        if (radius > 0) DrawEdges(canvas);
        for (int i = 0; i < 6; i++)
        {
            if ((visible >> i & 1) == 0) continue;
            var extent = ExtentOf(i) * SpaceSheet.Density;
            canvas.Save();
            canvas.Concat(toPixels[i]);
            canvas.SaveLayer(new SKRect(0, 0, extent.X, extent.Y), Shade(NormalOf(i), 1));
            DrawFace(canvas, i);
            canvas.Restore();
            canvas.Restore();
        }
    }

    /// <summary>All that it covers of the window.</summary>
    private SKRect Outline()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int i = 0; i < 8; i++)
        {
            var corner = Seen(Corner(i, size));
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        }
        return new SKRect(MathF.Floor(min.X) - 1, MathF.Floor(min.Y) - 1, MathF.Ceiling(max.X) + 1, MathF.Ceiling(max.Y) + 1);
    }

    private Vector2 Seen(Vector3 place)
    {
        var seen = Vector4.Transform(place, pose);
        return new Vector2(seen.X, seen.Y) / seen.W;
    }

    /// <summary>The bends between the faces: thick lines for the outline, then balls at their ends and stripes on them for the light.</summary>
    private void DrawEdges(SKCanvas canvas)
    {
        var inner = (size / 2) - new Vector3(radius);
        edge ??= new SKPaint { IsAntialias = true };
        edge.StrokeCap = SKStrokeCap.Round;
        edge.StrokeWidth = 2 * radius * pixelsPerUnit;
        DrawStripes(canvas, inner, -1);
        edge.StrokeCap = SKStrokeCap.Butt;
        edge.StrokeWidth *= StripeWidth;
        DrawCorners(canvas, inner);
        for (int stripe = 0; stripe < Stripes; stripe++) DrawStripes(canvas, inner, stripe);
    }

    private void DrawStripes(SKCanvas canvas, Vector3 inner, int stripe)
    {
        for (int i = 0; i < 6; i++)
        {
            for (int j = i + 1; j < 6; j++)
            {
                if (((visible >> i | visible >> j) & 1) != 0 && (i ^ 1) != j) DrawStripe(canvas, inner, i, j, stripe);
            }
        }
    }

    private void DrawStripe(SKCanvas canvas, Vector3 inner, int face, int next, int stripe)
    {
        var (sin, cos) = MathF.SinCos(stripe < 0 ? MathF.PI / 4 : (stripe + 0.5f) / Stripes * MathF.PI / 2);
        var normal = (Normals[face] * cos) + (Normals[next] * sin);
        var outward = Vector3.Normalize(Vector3.TransformNormal(normal, Transform.ToWorld));
        if (stripe >= 0 && Vector3.Dot(outward, sight) > 0) return;
        var middle = ((Normals[face] + Normals[next]) * inner) + (stripe < 0 ? Vector3.Zero : normal * radius * (1 - StripeWidth));
        // A little longer than the edge: between it and the ball at its end there must be no gap.
        var half = Vector3.Cross(Normals[face], Normals[next]) * inner * 1.015f;
        Vector2 from = Seen(middle - half), to = Seen(middle + half);
        edge!.Color = Lit(outward);
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, edge);
    }

    private void DrawCorners(SKCanvas canvas, Vector3 inner)
    {
        // A ball looks the same however it is turned; only the light on it counts.
        if (ball is null || Vector3.Dot(ballSight, sight) < 0.996f) PaintBall();
        for (int i = 0; i < 8; i++)
        {
            var place = Seen(Corner(i, inner * 2));
            canvas.Save();
            canvas.Translate(place.X, place.Y);
            canvas.Scale(radius * pixelsPerUnit);
            canvas.DrawCircle(0, 0, 1, ball);
            canvas.Restore();
        }
    }

    /// <summary>A ball of one unit's radius as the camera sees it, from which the corners are cut.</summary>
    private void PaintBall()
    {
        const int half = 16;
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY + (Vector3.UnitZ * 0.01f), sight));
        var down = Vector3.Cross(right, sight);
        var colors = new SKColor[4 * half * half];
        for (int y = 0; y < 2 * half; y++)
        {
            for (int x = 0; x < 2 * half; x++)
            {
                var place = new Vector2(x + 0.5f - half, y + 0.5f - half) / half;
                if (place.Length() > 1) place = Vector2.Normalize(place);
                float near = MathF.Sqrt(Math.Max(0, 1 - place.LengthSquared()));
                colors[(2 * half * y) + x] = Lit((right * place.X) + (down * place.Y) - (sight * near));
            }
        }
        using var pixels = new SKBitmap(2 * half, 2 * half) { Pixels = colors };
        using var image = SKImage.FromBitmap(pixels);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScaleTranslation(1f / half, 1f / half, -1, -1));
        ball?.Dispose();
        ball = new SKPaint { IsAntialias = true, Shader = shader };
        ballSight = sight;
    }

    private SKColor Lit(Vector3 normal)
    {
        float left = (1 - Darkness(normal)) / 255;
        return new SKColor(
            (byte)(edgeColor.Red * shadedColor.Red * left),
            (byte)(edgeColor.Green * shadedColor.Green * left),
            (byte)(edgeColor.Blue * shadedColor.Blue * left));
    }

    private float Darkness(Vector3 normal) => shading * Math.Clamp(1 - Vector3.Dot(normal, light), 0, 1);

    private SKPaint Shade(Vector3 normal, float opacity)
    {
        int level = (int)MathF.Round(Darkness(normal) * (Shades - 1));
        var brush = shades[level];
        if (brush is null)
        {
            float left = 1 - ((float)level / (Shades - 1));
            var multiplied = new SKColor((byte)(shadedColor.Red * left), (byte)(shadedColor.Green * left), (byte)(shadedColor.Blue * left));
            shades[level] = brush = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(multiplied, SKBlendMode.Modulate) };
        }
        brush.Color = SKColors.White.WithAlpha((byte)(opacity * 255));
        return brush;
    }

    private void Relight<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        ForgetBall();
        whole.Dispose();
        Invalidate();
    }

    private void ForgetBall()
    {
        ball?.Dispose();
        ball = null;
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
