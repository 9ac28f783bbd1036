using Engine;

namespace Externals;

/// <summary>
/// The way to show a face or an icon from the web: what is in memory or on the disk appears with the next frame. Lists show hundreds of
/// them, so none is large.
/// </summary>
public static class WebPictureExtensions
{
    private const int MostBytes = 2_000_000, MostPixels = 2048 * 2048, LongestSide = 512;

    /// <summary>Answers with the picture at a web address, or with null.</summary>
    /// <param name="loader">Where it is asked for.</param>
    /// <param name="URL">Of a PNG, JPEG or WebP file.</param>
    /// <param name="onComplete">Called in a later frame. Others may show the picture too, so nobody disposes of it.</param>
    /// <param name="timeoutSecs">For the download.</param>
    public static void LoadPicture(
        this WebContentLoader loader,
        string URL,
        Action<Picture?> onComplete,
        float timeoutSecs = WebContentLoader.DEFAULT_TIMEOUT_SECS) =>
        loader.LoadContent(
            URL, data => data.ToTexture2d(onComplete, MostPixels, LongestSide), timeoutSecs, delayOneFrame: false, maxBytes: MostBytes);

    /// <inheritdoc cref="LoadPicture(WebContentLoader, string, Action{Picture?}, float)"/>
    public static void LoadPicture(
        this IWebContentLoaderDisk loader,
        string URL,
        Action<Picture?> onComplete,
        float timeoutSecs = WebContentLoader.DEFAULT_TIMEOUT_SECS) =>
        loader.LoadContent(URL, data => data.ToTexture2d(onComplete, MostPixels, LongestSide), timeoutSecs, delayOneFrame: false);
}
