using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a disc is turned on the lathe: at this height (0 below, 1 on top), so wide and of this colour.</summary>
/// <param name="Height">From 0 to 1.</param>
/// <param name="Width">A share of the disc's radius.</param>
/// <param name="Color">Of its side, from there up to the next.</param>
public readonly record struct DiscLayer(float Height, float Width, SKColor Color);

/// <summary>
/// A round, flat thing with painted faces, such as a coin. It lies across its up axis; however it is turned about that,
/// the light on its faces stays.
/// </summary>
public sealed class SpaceDisc : SpaceGraphic
{
    /// <summary>Faces are painted finer than they are shown: sampled from such a picture they stay as sharp.</summary>
    private const float Fineness = 2, FinenessStep = 1.25f;

    /// <summary>The side is seen as so many ovals at most, one upon the other.</summary>
    private const int MostSlices = 40, MostInMotion = 6, Shades = 6;

    /// <summary>With fewer, a thin layer in the middle of the side is covered by none above it, and outlines the whole disc.</summary>
    private const int LeastSlices = 4;

    private static readonly SKSamplingOptions Sharp = new(SKFilterMode.Linear), Slanting = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private readonly KeptPicture kept;
    private SKPaint?[] sides = [];
    private SKPaint? plain;
    private IReadOnlyList<DiscLayer> layers = [new(0, 1, SKColors.Gray)];
    private Action<SKCanvas>? draw;
    private object? likeness;
    private SharedPicture? face;
    private float faceScale, radius = 0.5f, thickness = 0.2f;
    private Vector3 light = Vector3.Normalize(new(-0.3f, 1, 0.5f));
    private Pose pose;

    public SpaceDisc() => kept = new KeptPicture(canvas => PaintBody(canvas, isRough: false));

    /// <summary>In units of space.</summary>
    public float Radius { get => radius; set => Set(ref radius, value); }

    public float Thickness { get => thickness; set => Set(ref thickness, value); }

    /// <summary>The side, from below; at least one layer.</summary>
    public IReadOnlyList<DiscLayer> Layers
    {
        get => layers;
        set
        {
            layers = value;
            ForgetSides();
            Repaint();
        }
    }

    /// <summary>Draws a face in hundredths of a unit about its middle; y runs down. Set the <see cref="Likeness"/> with it.</summary>
    public Action<SKCanvas>? Draw { get => draw; set => Set(ref draw, value); }

    /// <summary>All that the drawing of the face depends on: discs alike share their picture.</summary>
    public object? Likeness { get => likeness; set => Set(ref likeness, value); }

    /// <summary>Where the light on the side comes from.</summary>
    public Vector3 Light { get => light; set => Set(ref light, Vector3.Normalize(value)); }

    public void Repaint()
    {
        face?.Return();
        face = null;
        pose = default;
        kept.Dispose();
        Invalidate();
    }

    public override bool TryHit(in Ray ray, out Vector3 place)
    {
        var local = ray.Through(Transform.FromWorld);
        place = default;
        if (!new Box3(Vector3.Zero, new(2 * radius, thickness, 2 * radius)).TryHit(local, out float distance)) return false;
        place = ray.At(distance);
        var nearest = local.At(-Vector3.Dot(local.Origin, local.Direction) / local.Direction.LengthSquared());
        return (nearest.X * nearest.X) + (nearest.Z * nearest.Z) <= radius * radius;
    }

    protected internal override void OnDestroyed()
    {
        face?.Return();
        kept.Dispose();
        ForgetSides();
        plain?.Dispose();
        base.OnDestroyed();
    }

    internal override void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow)
    {
        var center = Transform.Position;
        var seen = Vector4.Transform(center, toWindow);
        if (Opacity <= 0.002f || seen.Z < camera.Near || seen.W <= 0) return;
        var now = PoseOf(camera, center, seen, toWindow);
        bool rests = now == pose && (kept.IsPainted || context.MaySharpen());
        // A round that only looks for missing pictures is no frame of a motion.
        var last = pose;
        pose = now;
        if (!TryFindFace(context, rests))
        {
            pose = last;
            return;
        }

        var place = SKMatrix.CreateTranslation(seen.X / seen.W, seen.Y / seen.W);
        float reach = MathF.Ceiling(pose.Right.Length() + pose.Down.Length() + pose.Axis.Length()) + 1;
        var area = new SKRect(-reach, -reach, reach, reach);
        if (rests)
        {
            context.Natural = SKMatrix.Identity;
            kept.Draw(context, place, area, Brush);
            return;
        }
        // Turning, or coming nearer, it looks different in every frame.
        kept.Dispose();
        context.MarkRough();
        context.Canvas.SetMatrix(place);
        bool isPlain = Opacity > 0.998f && Color == SKColors.White;
        if (!isPlain) context.Canvas.SaveLayer(area, Brush);
        PaintBody(context.Canvas, isRough: true);
        if (!isPlain) context.Canvas.Restore();
    }

    internal override void GetCorners(Span<Vector3> corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? -radius : radius, (i & 2) == 0 ? -thickness / 2 : thickness / 2, (i & 4) == 0 ? -radius : radius);
            corners[i] = Transform.TransformPoint(corner);
        }
    }

    /// <summary>It is so small that perspective doesn't bend it.</summary>
    private Pose PoseOf(Camera camera, Vector3 center, Vector4 seen, in Matrix4x4 toWindow)
    {
        var axis = Transform.Up;
        float size = Transform.LossyScale.X * radius;
        var view = camera.IsFlat ? camera.Transform.Forward : Vector3.Normalize(center - camera.Transform.Position);
        var front = Vector3.Dot(axis, view) < 0 ? axis : -axis;

        // The face hangs together with the world, not with the turn of the disc.
        var turn = Turn(Vector3.UnitY, front);
        var right = Vector3.Transform(Vector3.UnitX, turn) * size;
        var down = Vector3.Transform(-Vector3.UnitZ, turn) * size;

        // The side is seen along the line in which the disc leans away.
        var across = Vector3.Cross(front, view);
        across = across.LengthSquared() > 1e-6f ? Vector3.Normalize(across) : Vector3.Normalize(right);
        var along = Vector3.Cross(front, across);
        var middle = Projection.Along(toWindow, seen, along * size);
        var wide = Projection.Along(toWindow, seen, across * size);
        // Seen from its very edge it still has a body.
        if (MathF.Abs((wide.X * middle.Y) - (wide.Y * middle.X)) < wide.Length()) middle = new Vector2(-wide.Y, wide.X) / wide.Length();
        // The side that is seen looks where the viewer is, as far as the axis lets it.
        var outward = Vector3.Normalize((Vector3.Dot(view, front) * front) - view + (front * 1e-4f));
        float dark = Math.Clamp((1 - Vector3.Dot(outward, light)) * 0.6f, 0, 1);
        return new Pose(
            Projection.Along(toWindow, seen, right), Projection.Along(toWindow, seen, down),
            wide, middle, Projection.Along(toWindow, seen, front * thickness * Transform.LossyScale.X), front == axis, (int)(dark * (Shades - 0.01f)));
    }

    private static Quaternion Turn(Vector3 from, Vector3 to)
    {
        float dot = Vector3.Dot(from, to);
        return dot < -0.9999f
            ? Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI)
            : Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + dot));
    }

    /// <summary>Paints the face when there is none, or none fine enough. False in the round that only looks for what is missing.</summary>
    private bool TryFindFace(PaintContext context, bool rests)
    {
        float painted = radius * SpaceSheet.Density, shown = MathF.Max(pose.Right.Length(), pose.Down.Length()) / painted;
        float wanted = MathF.Pow(FinenessStep, MathF.Round(MathF.Log(Math.Max(0.01f, shown) * Fineness, FinenessStep)));
        bool isFine = face is not null && (faceScale == wanted || (!rests && faceScale > shown));
        if (draw is null || isFine) return context.Ahead is null;

        var area = new SKRect(-painted, -painted, painted, painted);
        var key = new SharedPicture.Key(likeness ?? this, SKMatrix.CreateScale(wanted, wanted), area);
        var place = SKRectI.Ceiling(key.Shape.MapRect(area), outwards: true);
        if (context.Ahead is { } ahead)
        {
            ahead.Add(key, place, draw);
            return false;
        }
        face?.Return();
        if (!SharedPicture.IsKnown(key)) SharedPicture.Stock(key, KeptPicture.PaintImage(key.Shape, place, draw));
        face = SharedPicture.Take(key);
        faceScale = wanted;
        kept.Dispose();
        return true;
    }

    /// <summary>In pixels, about the middle: the side from the far end to the near one, then the face.</summary>
    private void PaintBody(SKCanvas canvas, bool isRough)
    {
        if (sides.Length == 0) sides = new SKPaint?[Shades * layers.Count];
        int slices = Math.Clamp((int)MathF.Ceiling(pose.Axis.Length()) + 1, LeastSlices, isRough ? MostInMotion : MostSlices);
        bool isOnEdge = pose.Along.Length() < pose.Axis.Length();
        int layer = pose.ShowsTop ? 0 : layers.Count - 1;
        for (int i = 0; i < slices; i++)
        {
            float near = i / (slices - 1f), height = pose.ShowsTop ? near : 1 - near;
            while (pose.ShowsTop && layer + 1 < layers.Count && layers[layer + 1].Height <= height) layer++;
            while (!pose.ShowsTop && layer > 0 && layers[layer].Height > height) layer--;
            var place = pose.Axis * (near - 0.5f);
            float width = WidthAt(layer, height);
            var paint = isRough ? Plain(layers[layer].Color) : sides[(pose.Shade * layers.Count) + layer] ??= MixSide(layers[layer].Color, pose.Shade);
            canvas.Save();
            canvas.Concat(Matrix(pose.Across * width, pose.Along * width, place));
            canvas.DrawOval(0, 0, 1, 1, paint);
            canvas.Restore();
            if (!isOnEdge || i == slices - 1) continue;
            // Thin ovals alone would end like the teeth of a comb. A band leads on from each, until well under the next.
            canvas.Save();
            canvas.Concat(Matrix(pose.Across * width, pose.Axis / (slices - 1), place));
            canvas.DrawRect(-1, 0, 2, Math.Min(2, slices - 1 - i), paint);
            canvas.Restore();
        }
        float depth = MathF.Abs((pose.Right.X * pose.Down.Y) - (pose.Right.Y * pose.Down.X)) / pose.Across.Length();
        // Nearly from its edge, it would only smear.
        if (face is null || depth < 3) return;
        float unit = 1 / (radius * SpaceSheet.Density * faceScale);
        canvas.Save();
        canvas.Concat(Matrix(pose.Right * unit, pose.Down * unit, pose.Axis / 2));
        canvas.DrawImage(face.Image, -face.Image.Width / 2f, -face.Image.Height / 2f, depth < 0.5f * pose.Across.Length() ? Slanting : Sharp);
        canvas.Restore();
    }

    private float WidthAt(int layer, float height)
    {
        if (layer + 1 >= layers.Count) return layers[layer].Width;
        var (below, above) = (layers[layer], layers[layer + 1]);
        float share = above.Height > below.Height ? (height - below.Height) / (above.Height - below.Height) : 1;
        return float.Lerp(below.Width, above.Width, Math.Clamp(share, 0, 1));
    }

    private static SKMatrix Matrix(Vector2 x, Vector2 y, Vector2 place) => new(x.X, y.X, place.X, x.Y, y.Y, place.Y, 0, 0, 1);

    private static SKColor Shaded(SKColor color, int shade) => color.Mix(SKColors.Black, 0.40f * shade / (Shades - 1));

    private SKPaint Plain(SKColor color)
    {
        plain ??= new SKPaint { IsAntialias = true };
        plain.Color = Shaded(color, pose.Shade);
        return plain;
    }

    /// <summary>Round as it is, the side darkens towards both ends.</summary>
    private static SKPaint MixSide(SKColor color, int shade)
    {
        var middle = Shaded(color, shade);
        var dark = middle.Mix(SKColors.Black, 0.3f);
        using var round = SKShader.CreateLinearGradient(new SKPoint(-1, 0), new SKPoint(1, 0),
            [dark, middle, middle.Mix(SKColors.White, 0.3f * (Shades - shade) / Shades), middle, dark], [0, 0.16f, 0.40f, 0.72f, 1], SKShaderTileMode.Clamp);
        return new SKPaint { IsAntialias = true, Shader = round };
    }

    private void ForgetSides()
    {
        foreach (var side in sides) side?.Dispose();
        sides = [];
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Repaint();
    }

    /// <summary>How the disc is seen, in pixels: the axes of its face, those of its side, from one face to the other, and how dark the side is.</summary>
    private readonly record struct Pose(Vector2 Right, Vector2 Down, Vector2 Across, Vector2 Along, Vector2 Axis, bool ShowsTop, int Shade);
}
