using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture in space, or something drawn by code: <c>new SpacePicture { Size = new(1, 1), Draw = Pieces.White }</c>.</summary>
public sealed class SpacePicture : SpaceSheet
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    private Picture? picture;
    private Action<SKCanvas, SKSize>? draw;
    private float reach;

    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;
            picture = value;
            Repaint();
        }
    }

    /// <summary>Draws in hundredths of a unit; y runs down from the upper left corner.</summary>
    public Action<SKCanvas, SKSize>? Draw
    {
        get => draw;
        set
        {
            if (draw == value) return;
            draw = value;
            Repaint();
        }
    }

    /// <summary>How far the drawing's shadows reach beyond its size, in hundredths of a unit.</summary>
    public float Reach { get => reach; set => Change(ref reach, value); }

    /// <summary>
    /// It is large, and may be drawn on another thread: no frame takes longer because it comes to rest, or is seen after it was transparent.
    /// </summary>
    public bool IsDrawnAside { get; init; }

    /// <summary>Only the disc that fits into the size can be met by the pointer.</summary>
    public bool IsRound { get; set; }

    protected override float Overhang => reach;

    protected override bool RestsAside => IsDrawnAside;

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (picture is not null) canvas.DrawImage(picture.Image, new SKRect(0, 0, size.Width, size.Height), Smooth);
        draw?.Invoke(canvas, size);
    }

    protected override bool Contains(Vector2 point) =>
        !IsRound || ((point / (Size * Density)) - new Vector2(0.5f)).LengthSquared() <= 0.25f;
}
