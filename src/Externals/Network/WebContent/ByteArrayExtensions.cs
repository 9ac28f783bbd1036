using Engine;

namespace Externals;

/// <summary>
/// Reads pictures that come from outside: PNG, JPEG and WebP, none larger than a good camera's. Anything else counts as no
/// picture.
/// </summary>
public static class ByteArrayExtensions
{
    private const long MostPixels = 24_000_000;

    /// <summary>In pixels, of what is shown: a few photos as they come from a camera would fill the memory.</summary>
    internal const int LongestSide = 2048;

    /// <summary>Takes as long as it takes: for other threads. On the main thread hand over what to do with the picture.</summary>
    public static Picture? ToTexture2d(this byte[]? data, int longestSide = LongestSide) =>
        data == null ? null : Decode(data, MostPixels, longestSide);

    /// <summary>
    /// Reads the picture on another thread, no larger than screens can show it, and answers in a later frame: the next one if that
    /// is enough.
    /// </summary>
    /// <param name="data">The content of a picture file.</param>
    /// <param name="onDone">Gets the picture, or null. Others may show it too, so nobody disposes of it.</param>
    /// <param name="mostPixels">One that has more is none.</param>
    /// <param name="longestSide">In pixels; a larger one is shown smaller.</param>
    public static void ToTexture2d(
        this byte[]? data, Action<Picture?> onDone, long mostPixels = MostPixels, int longestSide = LongestSide)
    {
        if (data == null) Run.NextFrame(() => onDone(null));
        else if (RecentPictures.Find(data) is { } known) Run.NextFrame(() => onDone(known));
        else Run.Routine(Read(data, onDone, mostPixels, longestSide));
    }

    /// <summary>For other threads.</summary>
    /// <exception cref="InvalidDataException">It is no picture, or one of more pixels.</exception>
    public static Picture ToPicture(this byte[] data, long mostPixels, int longestSide) =>
        PictureComposer.Reduce(PictureComposer.Read(data, mostPixels: mostPixels), longestSide);

    private static IEnumerator<Wait> Read(byte[] data, Action<Picture?> onDone, long mostPixels, int longestSide)
    {
        var reading = Worker.Begin(() => Decode(data, mostPixels, longestSide));
        yield return Wait.Frame;
        yield return reading.AsWait();
        if (reading.Result is { } picture) RecentPictures.Add(data, picture);
        onDone(reading.Result);
    }

    private static Picture? Decode(byte[] data, long mostPixels, int longestSide)
    {
        try
        {
            var picture = data.ToPicture(mostPixels, longestSide);
            OutsideMemory.Take(RecentPictures.SizeOf(picture));
            return picture;
        }
        catch (Exception exception)
        {
            LogUtil.LogWarning("A picture from outside can't be read: " + exception.Message);
            return null;
        }
    }
}
