namespace Externals;

/// <summary>Web content that is kept on the disk, too. Each use has its own folder, bound under its own id.</summary>
public interface IWebContentLoaderDisk
{
    /// <summary>Fetches content that is not on the disk yet, for later.</summary>
    void PreloadContent(string URL);

    /// <summary>Answers with the content of a web address, or with null.</summary>
    /// <param name="URL">Only "http" and "https".</param>
    /// <param name="onComplete">Gets the content to read, not to change.</param>
    /// <param name="timeoutSecs">For the whole download.</param>
    /// <param name="delayOneFrame">False answers within this call when the content is at hand: for small content only.</param>
    void LoadContent(
        string URL, Action<byte[]?> onComplete, float timeoutSecs = WebContentLoader.DEFAULT_TIMEOUT_SECS, bool delayOneFrame = true);

    /// <summary>Forgets the content of an address where the condition holds for it.</summary>
    void DeleteCacheOfUrl(string URL, Predicate<byte[]> deleteIfTrue);

    bool IsLoading(string URL);
}
