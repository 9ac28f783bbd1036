using System.Runtime.CompilerServices;
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>A player's picture, whether painted or photographed: it fills a circle.</summary>
public interface IPortrait
{
    /// <summary>Portraits of equal likeness share a painting. It is kept for long, and this object with it.</summary>
    object Likeness => this;

    void Paint(SKCanvas canvas, float x, float y, float radius);
}

/// <summary>A photo of any shape; its middle fills the circle.</summary>
public sealed class PhotoPortrait(Picture photo) : IPortrait
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Small objects in the place of the photos, which would otherwise stay in memory with their paintings.</summary>
    private static readonly ConditionalWeakTable<Picture, object> Marks = [];

    public object Likeness { get; } = Marks.GetValue(photo, static _ => new object());

    public void Paint(SKCanvas canvas, float x, float y, float radius)
    {
        using var circle = Shape.Circle(x, y, radius);
        var room = Shape.Box(x - radius, y - radius, radius * 2, radius * 2);
        canvas.Save();
        canvas.ClipPath(circle, antialias: true);
        canvas.DrawImage(photo.Image, room.AspectFill(new SKSize(photo.Image.Width, photo.Image.Height)), Smooth);
        canvas.Restore();
    }
}
