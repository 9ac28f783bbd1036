using System.Numerics;
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>The part of a <see cref="Panorama"/> that one arch shows. Its rectangle ends on the sill.</summary>
public sealed class PanoramaView : GrownGraphic
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private Vector2 drift;

    public required Panorama Panorama { get; init; }

    /// <summary>Where on a page of usual width the middle of the rectangle lies.</summary>
    public float Middle { get; init; }

    /// <summary>How far the view has moved behind the wall, y down: it is far away, and so lags behind whatever moves.</summary>
    public Vector2 Drift { get => drift; set => Change(ref drift, value); }

    protected override IReadOnlyList<IPrepared> Materials => [Panorama.Picture];

    protected override bool IsCached => drift == Vector2.Zero;

    protected override object? Likeness => (Panorama, Middle, Panorama.Picture.IsReady);

    protected override void OnStarted() => SceneObject.GetComponentInParent<PanoramaParallax>()?.Add(this);

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var arch = Shape.Arch(SKRect.Create(size).Grow(-0.5f), 4);
        canvas.ClipPath(arch, antialias: true);
        if (Panorama.Picture.Image is not { } picture) canvas.DrawColor(Panorama.Air);
        else PaintView(canvas, picture, size);
    }

    /// <summary>A narrow arch sees as much as a usual one, smaller, unless it is high as well. Above the picture the sky goes on.</summary>
    private void PaintView(SKCanvas canvas, SKImage picture, SKSize size)
    {
        float scale = MathF.Min(1, MathF.Max(size.Width / RoomArch.Width, size.Height / (Panorama.Height + Panorama.Headroom)));
        canvas.DrawImage(picture, SKRect.Create(1, 1), SKRect.Create(size), Smooth);
        canvas.Scale(scale);
        canvas.DrawImage(picture, Panorama.Whole.Move(ShiftIn(size.Width / scale), drift.Y + (size.Height / scale) - Panorama.Height), Smooth);
    }

    /// <summary>
    /// Each room keeps its own part of the view, also where the rooms run from the right. There a turning page would look past
    /// the picture's end.
    /// </summary>
    private float ShiftIn(float width) => Math.Clamp(drift.X + (width / 2) - Middle, width - Panorama.Whole.Right, -Panorama.Whole.Left);
}
