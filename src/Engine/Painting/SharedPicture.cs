using SkiaSharp;

namespace Engine;

/// <summary>
/// A painted picture and all who show it: the same button face on ten screens is painted once. Pictures that nobody shows
/// any more are kept while there is room, so that what is opened again is there at once.
/// </summary>
internal sealed class SharedPicture
{
    private static readonly Dictionary<Key, SharedPicture> Known = [];
    private static readonly LinkedList<SharedPicture> Idle = [];

    private readonly Key? key;
    private readonly LinkedListNode<SharedPicture> place;
    private int users;

    private SharedPicture(Key? key, SKImage image)
    {
        (this.key, Image) = (key, image);
        place = new LinkedListNode<SharedPicture>(this);
        Bytes += image.Info.BytesSize64;
    }

    /// <summary>Of all pictures, shown or not.</summary>
    public static long Bytes { get; private set; }

    public SKImage Image { get; }

    /// <summary>A picture for one alone.</summary>
    public static SharedPicture Own(SKImage image) => new(null, image) { users = 1 };

    /// <summary>Takes the picture known by this key; null when there is none.</summary>
    public static SharedPicture? Take(in Key key)
    {
        if (!Known.TryGetValue(key, out var picture)) return null;
        if (picture.users++ == 0) Idle.Remove(picture.place);
        return picture;
    }

    public static bool IsKnown(in Key key) => Known.ContainsKey(key);

    /// <summary>Makes a picture known; it is kept for those who will ask for it.</summary>
    public static void Stock(in Key key, SKImage image)
    {
        if (Known.ContainsKey(key)) image.Dispose();
        else Idle.AddLast((Known[key] = new SharedPicture(key, image)).place);
    }

    /// <summary>Lets go of the picture that nobody has shown for longest; false when all are shown.</summary>
    public static bool ForgetOldest()
    {
        if (Idle.First is not { } first) return false;
        Idle.Remove(first);
        first.Value.Forget();
        return true;
    }

    /// <summary>Whoever took it shows it no longer.</summary>
    public void Return()
    {
        if (--users > 0) return;
        if (key is null) Forget();
        else Idle.AddLast(place);
    }

    private void Forget()
    {
        if (key is { } known) Known.Remove(known);
        Bytes -= Image.Info.BytesSize64;
        Image.Dispose();
    }

    /// <param name="Likeness">All that the painting depends on.</param>
    /// <param name="Shape">Scale and turn on the window.</param>
    /// <param name="Reach">What is painted, in its own units.</param>
    internal readonly record struct Key(object Likeness, SKMatrix Shape, SKRect Reach);
}
