using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Opens the server's own pages in the browser.</summary>
public sealed class ServerPages(ServerAddress server) : INativeAppStoreUrlOpener
{
    public void OpenPrivacyPolicy() => Open("privacy");

    public void OpenTermsOfService() => Open("terms");

    public void OpenQuestions() => Open("questions");

    public void OpenNews() => Open("news");

    public void OpenStorePage() => Open("");

    private void Open(string page)
    {
        if (server.Web(page) is { } address) ZuvoUrlOpener.Open(address);
        else InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
    }
}
