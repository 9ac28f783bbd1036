using SkiaSharp;

namespace Engine;

/// <summary>The frame being painted. Views set the canvas's matrix themselves; without one, its units are pixels.</summary>
public sealed class PaintContext
{
    /// <summary>When a camera comes to rest, all that it shows does so at once.</summary>
    private const int MostSharpened = 3;

    private int sharpened;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>In pixels.</summary>
    public SKSizeI Size { get; private set; }

    /// <summary>Something is in motion and was painted roughly: it wants to be painted once more when it rests.</summary>
    public bool IsRough { get; private set; }

    /// <summary>From the units of the present view to pixels, for a thing that is neither scaled nor turned.</summary>
    public SKMatrix Natural { get; set; } = SKMatrix.Identity;

    /// <summary>For copying pictures; whoever uses it sets colour and filter first.</summary>
    internal SKPaint Brush { get; } = new();

    /// <summary>This round draws nothing: it only finds the pictures that are missing.</summary>
    internal PicturesAhead? Ahead { get; private set; }

    public void MarkRough() => IsRough = true;

    /// <summary>Whether something that was in motion may be painted as it is seen at rest. If not, it stays rough for another frame.</summary>
    internal bool MaySharpen()
    {
        if (sharpened++ < MostSharpened) return true;
        MarkRough();
        return false;
    }

    internal void Begin(SKCanvas canvas, SKSizeI size, PicturesAhead? ahead = null)
    {
        Canvas = canvas;
        Ahead = ahead;
        Size = size;
        IsRough = false;
        sharpened = 0;
        Natural = SKMatrix.Identity;
    }
}
