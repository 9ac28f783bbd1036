using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Shows its subtree only inside a shape: the rectangle, with round corners if wished, or what its graphic covers.</summary>
public sealed class Mask : Component
{
    private float softness, radius;
    private bool usesGraphic;
    private SKRoundRect? rounded;
    private long version;

    /// <summary>The width over which the edge fades out, inwards.</summary>
    public float Softness { get => softness; set => Change(ref softness, value); }

    /// <summary>Of the corners.</summary>
    public float Radius { get => radius; set => Change(ref radius, value); }

    /// <summary>The shape is what the object's own graphic covers; the graphic itself is not shown.</summary>
    public bool UsesGraphic { get => usesGraphic; set => Change(ref usesGraphic, value); }

    /// <summary>Whether a point (from the upper left corner, y down) is open to the pointer.</summary>
    public bool Contains(Vector2 point)
    {
        var size = Rect.Size;
        bool inside = point.X >= 0 && point.Y >= 0 && point.X <= size.X && point.Y <= size.Y;
        return inside && (!usesGraphic || GetComponent<Graphic>() is not { } graphic || graphic.Contains(point));
    }

    protected internal override void OnEnabled() => World.Invalidate();

    protected internal override void OnDisabled() => World.Invalidate();

    /// <summary>Notes the shape inside an area, in pixels.</summary>
    /// <returns>What it leaves open.</returns>
    internal SKRect Note(ChangedAreas changes, in SKMatrix toPixels, in SKRect outer)
    {
        var open = SKRect.Intersect(toPixels.MapRect(new SKRect(0, 0, Rect.Size.X, Rect.Size.Y)), outer);
        if (!open.IsEmpty) changes.Note(this, version, toPixels, 1, open);
        return open;
    }

    /// <summary>From here on, only what lies inside is painted.</summary>
    internal void Begin(PaintContext context, in SKMatrix toPixels)
    {
        var canvas = context.Canvas;
        var shape = new SKRect(0, 0, Rect.Size.X, Rect.Size.Y);
        canvas.Save();
        canvas.SetMatrix(toPixels);
        bool isPlain = radius <= 0 || usesGraphic;
        if (isPlain) canvas.ClipRect(shape, SKClipOperation.Intersect, antialias: true);
        else canvas.ClipRoundRect(Rounded(shape), SKClipOperation.Intersect, antialias: true);
        if (NeedsLayer) canvas.SaveLayer();
    }

    /// <summary>Cuts what was painted since the beginning to the shape.</summary>
    internal void End(PaintContext context, in SKMatrix toPixels)
    {
        var canvas = context.Canvas;
        if (NeedsLayer)
        {
            using var cut = new SKPaint { BlendMode = SKBlendMode.DstIn };
            canvas.ResetMatrix();
            canvas.SaveLayer(cut);
            canvas.SetMatrix(toPixels);
            if (usesGraphic) GetComponent<Graphic>()?.Show(context, toPixels, 1);
            else PaintSoftShape(canvas);
            canvas.Restore();
            canvas.Restore();
        }
        canvas.Restore();
    }

    private bool NeedsLayer => softness > 0 || usesGraphic;

    private SKRoundRect Rounded(SKRect shape)
    {
        rounded ??= new SKRoundRect();
        rounded.SetRect(shape, radius, radius);
        return rounded;
    }

    private void PaintSoftShape(SKCanvas canvas)
    {
        float half = softness / 2;
        var shape = SKRect.Inflate(new SKRect(0, 0, Rect.Size.X, Rect.Size.Y), -half, -half);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, half / 2);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = blur };
        canvas.DrawRoundRect(shape, MathF.Max(0, radius - half), MathF.Max(0, radius - half), paint);
    }

    private void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        version++;
        if (HasOwner) SceneObject.World?.Invalidate();
    }
}
