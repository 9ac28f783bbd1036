using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How much of a sheet can be seen already.</summary>
/// <param name="Share">From 0, nothing, to 1, all.</param>
/// <param name="Softness">Of the edge: a share of the sheet's width.</param>
/// <param name="FromRight">The side from which it comes.</param>
public readonly record struct Unveiling(float Share, float Softness, bool FromRight = false);

/// <summary>Something flat in space. It stands upright, its middle at the object's place, and faces back along the forward axis.</summary>
public abstract class SpaceSheet : SpaceGraphic
{
    /// <summary>Painted units for one unit of space, so that what is painted counts in handy numbers.</summary>
    public const float Density = 100;

    private Vector2 size = Vector2.One;
    private KeptPicture? kept;
    private Effect? effect;
    private Unveiling unveiling = new(1, 0);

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

    /// <summary>Shows the sheet little by little. It takes no longer than showing it whole, as an <see cref="Effect"/> would.</summary>
    public Unveiling Unveiling { get => unveiling; set => Change(ref unveiling, value); }

    /// <summary>How far shadows reach beyond the sheet, in painted units.</summary>
    protected virtual float Overhang => 0;

    /// <inheritdoc cref="KeptPicture.RestsAside"/>
    protected virtual bool RestsAside => false;

    /// <inheritdoc cref="KeptPicture.IsSoft"/>
    protected virtual bool IsSoft => false;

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
        bool isSeen = Opacity > 0.002f;
        if (!isSeen && !RestsAside) return;
        if (!Projection.TryFlatten(Transform.ToWorld * toWindow, size, camera.Near, out var toPixels)) return;
        var painted = new SKSize(size.X * Density, size.Y * Density);
        var reach = SKRect.Inflate(new SKRect(0, 0, painted.Width, painted.Height), Overhang, Overhang);
        context.Natural = Upright(camera, Transform);
        kept ??= new KeptPicture(PaintContent) { RestsAside = RestsAside, IsSoft = IsSoft };
        if (!isSeen) kept.PaintAhead(context.Natural, reach);
        else if (unveiling.Share < 1) ShowStrips(context, toPixels, reach, painted);
        else kept.Draw(context, toPixels, reach, Brush, effect, painted);
    }

    /// <summary>So narrow that the eye sees one soft edge.</summary>
    private void ShowStrips(PaintContext context, in SKMatrix toPixels, in SKRect reach, SKSize painted)
    {
        const int strips = 96;
        var area = toPixels.MapRect(reach);
        float edge = unveiling.Share * (1 + unveiling.Softness), softness = MathF.Max(unveiling.Softness, 1f / strips);
        for (int i = 0; i < strips; i++)
        {
            float place = (i + 0.5f) / strips, hidden = Math.Clamp(((unveiling.FromRight ? 1 - place : place) - edge + softness) / softness, 0, 1);
            float alpha = 1 - (hidden * hidden * (3 - (2 * hidden)));
            if (alpha <= 0.002f) continue;
            var brush = Brush;
            brush.Color = SKColors.White.WithAlpha((byte)(alpha * Opacity * 255));
            context.Canvas.Save();
            context.Canvas.ResetMatrix();
            context.Canvas.ClipRect(new SKRect(
                MathF.Round(area.Left + (area.Width * i / strips)), area.Top, MathF.Round(area.Left + (area.Width * (i + 1) / strips)), area.Bottom));
            kept!.Draw(context, toPixels, reach, brush, effect, painted);
            context.Canvas.Restore();
        }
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
