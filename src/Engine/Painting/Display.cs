using SkiaSharp;

namespace Engine;

/// <summary>One of the layers that make up the picture of a frame: a screen, or what a camera sees.</summary>
public interface IView
{
    /// <summary>Views of greater depth lie above.</summary>
    float Depth { get; }

    /// <summary>Decides between views of the same depth.</summary>
    int Order { get; }

    /// <summary>Notes, in the order of painting, all that is to be seen.</summary>
    void Note(ChangedAreas changes);

    void Paint(PaintContext context);
}

/// <summary>What the world is shown on: its size, and the views that are painted on it.</summary>
public sealed class Display
{
    /// <summary>
    /// Room for the pictures of things that are not seen at present, beside some layers as large as the window. Twice as much would
    /// save one painting in a hundred.
    /// </summary>
    private const long PictureMemory = 32L << 20;
    private const int Layers = 12;

    private readonly List<IView> views = [];
    private readonly PicturesAhead ahead = new();

    /// <summary>In pixels.</summary>
    public SKSizeI Size { get; private set; } = new(1280, 720);

    /// <summary>Pixels for one point of the desktop: 2 on a screen of double density.</summary>
    public float Density { get; private set; } = 1;

    /// <summary>The window in which the world is shown; null when it is painted in memory only.</summary>
    public GameWindow? Window { get; internal set; }

    /// <summary>Nobody sees it: the window is minimised.</summary>
    public bool IsHidden { get; set; }

    /// <summary>No more frames a second than this, though the display could show them; null for as many as it shows.</summary>
    public int? MaxFrameRate { get; set; }

    /// <summary>Frames follow each other without a rest, even while nothing moves: something will, at any moment.</summary>
    public bool KeepsAwake { get; set; }

    /// <summary>The desktop is asked to keep the screen on, however long the player sits still.</summary>
    public bool HoldsOffScreenSaver { get; set; }

    /// <summary>Memory that the painted pictures take at present.</summary>
    public long PictureBytes => SharedPicture.Bytes;

    public event Action? Resized;

    /// <summary>From below, in the order in which they are painted.</summary>
    public IReadOnlyList<IView> Views
    {
        get
        {
            Sort();
            return views;
        }
    }

    public void Add(IView view) => views.Add(view);

    public void Remove(IView view) => views.Remove(view);

    /// <summary>Called by whoever shows the world: the window, or a picture in memory.</summary>
    public void Resize(int width, int height, float density = 1)
    {
        if (Size.Width == width && Size.Height == height && Density == density) return;
        Size = new SKSizeI(Math.Max(1, width), Math.Max(1, height));
        Density = density;
        Resized?.Invoke();
    }

    /// <summary>A graphic appeared and may want a picture.</summary>
    internal void Expect() => ahead.Expect();

    /// <summary>A camera was switched on: whatever it sees may want a picture.</summary>
    internal void ExpectAll() => ahead.ExpectAll();

    /// <summary>Paints what changed since the last frame.</summary>
    /// <param name="context">The frame.</param>
    /// <param name="background">Seen where no view paints.</param>
    /// <param name="isNew">The canvas doesn't hold the last frame.</param>
    internal void Paint(PaintContext context, SKColor background, bool isNew)
    {
        Sort();
        ahead.Paint(this, context);
        context.FindChanges(views, isNew);
        if (context.ChangedAreas.Count == 0) return;
        int restore = context.Canvas.Save();
        context.ClipToChanges();
        context.Canvas.Clear(background);
        PaintViews(context);
        context.Canvas.RestoreToCount(restore);
        KeptPicture.Trim(PictureMemory + (4L * Size.Width * Size.Height * Layers));
    }

    internal void PaintViews(PaintContext context)
    {
        for (int i = 0; i < views.Count; i++)
        {
            int restore = context.Canvas.Save();
            try
            {
                views[i].Paint(context);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
            context.Canvas.RestoreToCount(restore);
        }
    }

    // Nearly always in order already, and equal ones must keep theirs.
    private void Sort()
    {
        for (int i = 1; i < views.Count; i++)
        {
            var view = views[i];
            int at = i;
            for (; at > 0 && IsAbove(views[at - 1], view); at--) views[at] = views[at - 1];
            views[at] = view;
        }
    }

    private static bool IsAbove(IView a, IView b) => a.Depth != b.Depth ? a.Depth > b.Depth : a.Order > b.Order;
}
