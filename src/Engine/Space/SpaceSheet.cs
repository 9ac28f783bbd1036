using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something flat in space. It stands upright, its middle at the object's place, and faces back along the forward axis.</summary>
public abstract class SpaceSheet : SpaceGraphic
{
    /// <summary>Painted units for one unit of space, so that what is painted counts in handy numbers.</summary>
    public const float Density = 100;

    private Vector2 size = Vector2.One;
    private KeptPicture? kept;
    private Effect? effect;

    /// <summary>In units of space.</summary>
    public Vector2 Size
    {
        get => size;
        set
        {
            if (size == value) return;
            size = value;
            Repaint();
        }
    }

    /// <summary>Changes the colours of what was painted.</summary>
    public Effect? Effect
    {
        get => effect;
        set
        {
            if (!Effect.Exchange(ref effect, value, Invalidate)) return;
            kept?.ForgetEffect();
            Invalidate();
        }
    }

    /// <summary>How far shadows reach beyond the sheet, in painted units.</summary>
    protected virtual float Overhang => 0;

    /// <summary>What is painted changed: paints it anew with the next frame.</summary>
    public void Repaint()
    {
        kept?.Dispose();
        Invalidate();
    }

    public override bool TryHit(in Ray ray, out Vector3 place)
    {
        place = default;
        var local = ray.Through(Transform.FromWorld);
        if (!new Plane3(Vector3.UnitZ, 0).TryHit(local, out float distance)) return false;
        var met = local.At(distance);
        place = ray.At(distance);
        return Math.Abs(met.X) <= size.X / 2 && Math.Abs(met.Y) <= size.Y / 2
            && Contains(new Vector2((size.X / 2) + met.X, (size.Y / 2) - met.Y) * Density);
    }

    /// <summary>Paints in units of <see cref="Density"/>; y runs down from the upper left corner.</summary>
    protected abstract void Paint(SKCanvas canvas, SKSize size);

    /// <summary>Whether a painted point belongs to the thing, for the pointer.</summary>
    protected virtual bool Contains(Vector2 point) => true;

    protected internal override void OnDestroyed()
    {
        if (effect is not null) effect.Changed -= Invalidate;
        kept?.Dispose();
        base.OnDestroyed();
    }

    internal override void Show(PaintContext context, Camera camera, in Matrix4x4 toWindow)
    {
        if (Opacity <= 0.002f || !Projection.TryFlatten(Transform.ToWorld * toWindow, size, camera.Near, out var toPixels)) return;
        var painted = new SKSize(size.X * Density, size.Y * Density);
        var reach = SKRect.Inflate(new SKRect(0, 0, painted.Width, painted.Height), Overhang, Overhang);
        context.Natural = Upright(camera, Transform);
        (kept ??= new KeptPicture(PaintContent)).Draw(context, toPixels, reach, Brush, effect, painted);
    }

    internal override void GetCorners(Span<Vector3> corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = size / 2 * new Vector2((i & 1) == 0 ? -1 : 1, (i & 2) == 0 ? -1 : 1);
            corners[i] = Transform.TransformPoint(new Vector3(corner, 0));
        }
    }

    /// <summary>To pixels, if the thing stood straight before the camera.</summary>
    internal static SKMatrix Upright(Camera camera, Transform thing)
    {
        var scale = thing.LossyScale;
        float pixels = camera.PixelsPerUnitAt(thing.Position) / Density;
        return SKMatrix.CreateScale(scale.X * pixels, scale.Y * pixels);
    }

    private void PaintContent(SKCanvas canvas) => Paint(canvas, new SKSize(size.X * Density, size.Y * Density));
}
