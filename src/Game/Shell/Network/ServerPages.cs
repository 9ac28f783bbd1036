using Engine;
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

    /// <summary>The address of one of these pages, with the language in which it is wanted. Others stay as they are.</summary>
    public string InPlayersLanguage(string address) => server.Web("") is { } root && address.StartsWith(root, StringComparison.Ordinal) && !address.Contains('?')
        ? new UriBuilder(address) { Query = "lang=" + Translator.Instance.CurrentLanguage }.Uri.AbsoluteUri
        : address;

    private void Open(string page)
    {
        if (server.Web(page) is not { } address) InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        else if (!ZuvoUrlOpener.Open(InPlayersLanguage(address)))
        {
            World.Current.Input.Host.ClipboardText = InPlayersLanguage(address);
            InGameNotificationManagerSingleton.DisplayNotification(Translator.T(LocKey.NO_BROWSER_OPENS, address));
        }
    }
}
