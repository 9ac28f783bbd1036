using SkiaSharp;

namespace Engine;

/// <summary>The frame being painted. Views set the canvas's matrix themselves; without one, its units are pixels.</summary>
public sealed class PaintContext
{
    /// <summary>When a camera comes to rest, all that it shows does so at once.</summary>
    private const int MostSharpened = 3;

    private readonly ChangedAreas changes = new();
    private int sharpened;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>In pixels.</summary>
    public SKSizeI Size { get; private set; }

    /// <summary>Something is in motion and was painted roughly: it wants to be painted once more when it rests.</summary>
    public bool IsRough => RoughThings > 0;

    /// <summary>Grows with each of them.</summary>
    internal int RoughThings { get; private set; }

    /// <summary>Where this frame differs from the last one; nothing else is painted.</summary>
    public IReadOnlyList<SKRectI> ChangedAreas => changes.Areas;

    /// <summary>From the units of the present view to pixels, for a thing that is neither scaled nor turned.</summary>
    public SKMatrix Natural { get; set; } = SKMatrix.Identity;

    /// <summary>For copying pictures; whoever uses it sets colour and filter first.</summary>
    internal SKPaint Brush { get; } = new();

    /// <summary>This round draws nothing: it only finds the pictures that are missing.</summary>
    internal PicturesAhead? Ahead { get; private set; }

    public void MarkRough() => RoughThings++;

    /// <summary>Whether a thing that paints on this area, in pixels, belongs to the frame.</summary>
    internal bool Touches(in SKRect area) => Ahead is not null || changes.Touch(area);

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
        RoughThings = 0;
        sharpened = 0;
        Natural = SKMatrix.Identity;
    }

    /// <summary>Finds out where the views changed since the last frame.</summary>
    /// <param name="views">All that make up the picture.</param>
    /// <param name="isNew">The canvas doesn't hold the last frame.</param>
    internal void FindChanges(List<IView> views, bool isNew)
    {
        changes.Begin(Size, isNew);
        foreach (var view in views) view.Note(changes);
        changes.Compare();
    }

    /// <summary>Lets the views paint on nothing but what changed.</summary>
    internal void ClipToChanges() => changes.ClipTo(Canvas);
}
