using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Stands on the root object of a screen and fits its rectangle to the window: at least the reference size is always
/// visible, and the longer side of the window shows more. The middle of the window is the origin of the world.
/// </summary>
public sealed class ScreenCanvas : ScreenLayer
{
    /// <summary>The size for which most screens were drawn, in units.</summary>
    public static readonly Vector2 UsualReference = new(1280, 720);

    private Vector2 reference = UsualReference;
    private float depth, leastScale;

    /// <summary>The size for which the screen was drawn, in units.</summary>
    public Vector2 Reference
    {
        get => reference;
        set
        {
            reference = value;
            if (IsActive) Fit();
        }
    }

    /// <summary>
    /// So many points of the desktop one unit takes at least. A small window then shows less than the reference size, and whoever
    /// sets this sees to it that everything still finds its place.
    /// </summary>
    public float LeastScale
    {
        get => leastScale;
        set
        {
            if (leastScale == value) return;
            leastScale = value;
            if (IsActive) Fit();
        }
    }

    /// <summary>Screens and cameras of greater depth lie above.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (IsActive) World.Invalidate();
        }
    }

    public override ScreenCanvas Canvas => this;

    public float PixelsPerUnit
    {
        get
        {
            var size = World.Display.Size;
            return MathF.Max(MathF.Min(size.Width / reference.X, size.Height / reference.Y), leastScale * World.Display.Density);
        }
    }

    /// <summary>From the canvas, y down, to pixels of the window.</summary>
    public SKMatrix ToWindow
    {
        get
        {
            var size = World.Display.Size;
            return SKMatrix.CreateScaleTranslation(PixelsPerUnit, PixelsPerUnit, size.Width / 2f, size.Height / 2f);
        }
    }

    /// <summary>A place in the world from a screen point: pixels from the lower left corner, y up.</summary>
    public Vector2 WorldFromScreen(Vector2 screenPoint)
    {
        var size = World.Display.Size;
        return (screenPoint - (new Vector2(size.Width, size.Height) / 2)) / PixelsPerUnit;
    }

    public Vector2 ScreenFromWorld(Vector2 place)
    {
        var size = World.Display.Size;
        return (new Vector2(size.Width, size.Height) / 2) + (place * PixelsPerUnit);
    }

    protected internal override void OnCreated() => Fit();

    protected internal override void OnEnabled()
    {
        World.Display.Resized += Fit;
        Fit();
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        World.Display.Resized -= Fit;
        base.OnDisabled();
    }

    private void Fit()
    {
        var size = World.Display.Size;
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = At.Center;
        Rect.SizeDelta = new Vector2(size.Width, size.Height) / PixelsPerUnit;
    }
}
