namespace Externals;

/// <summary>Opens the page from which players get the game.</summary>
public interface INativeAppStoreUrlOpener
{
    void OpenStorePage();
}

/// <summary>The page in the browser.</summary>
public sealed class AppStoreUrlOpener : INativeAppStoreUrlOpener
{
    /// <summary>Empty as long as the game stands in no store.</summary>
    public static string StorePage { get; set; } = "";

    public void OpenStorePage()
    {
        if (StorePage.Length > 0) ZuvoUrlOpener.Open(StorePage);
        else LogUtil.LogWarning("The game stands in no store yet.");
    }
}
