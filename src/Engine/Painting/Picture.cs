using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>An image with what is needed to show it: its natural size, and the borders that keep theirs when it is stretched.</summary>
public sealed class Picture(SKImage image, float pixelsPerUnit = 1, SKRect borders = default) : IDisposable
{
    public SKImage Image { get; } = image;

    public float PixelsPerUnit { get; } = pixelsPerUnit;

    /// <summary>In units, from each edge: the corners of a sliced picture.</summary>
    public SKRect Borders { get; } = borders;

    /// <summary>In units.</summary>
    public Vector2 Size => new Vector2(Image.Width, Image.Height) / PixelsPerUnit;

    public void Dispose() => Image.Dispose();
}
