using System.Text.Json;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Gathers the links of all sources into one stream. A link is announced in the next frame and stays unconsumed until a feature
/// takes it, so one that starts later still finds it.
/// </summary>
public sealed partial class DeepLinkManager(RedirectLinkGetter redirectLinkGetter, ServerAddress server)
{
    private const int KeptLinks = 30;

    private static readonly Uri AttributionUrl = new("appsflyer://deeplink");

    private readonly List<Link> processedLinks = [];

    public delegate void OnHandleLinkHandler(Link link);

    public event OnHandleLinkHandler? OnHandleLink;

    /// <summary>The oldest first; a view of the live list.</summary>
    public IEnumerable<Link> UnconsumedLinks => processedLinks.Where(static link => !link.Consumed);

    public void ConsumeLink(Link link) => link.Consumed = true;

    /// <inheritdoc cref="TryHandleLink(Link?, bool)"/>
    public void TryHandleLink(string? url, bool ignoreProcessedLinks)
    {
        if (Link.TryCreateFromUrl(url, out var link)) TryHandleLink(link, ignoreProcessedLinks);
        else LogUtil.LogError("Failed to parse url: " + LoginCodes.LeftOutOf(url));
    }

    /// <summary>Takes a link in. What the player opens by hand is never a duplicate: its source passes true.</summary>
    public void TryHandleLink(Link? link, bool ignoreProcessedLinks)
    {
        if (link is null) return;
        if (link.Parameters.Count > 0 && !server.HasGiven(link.Url))
        {
            LogUtil.LogWarning($"Not told to this server: {link}");
            Run.NextFrame(() => TellOfAnotherServer(link));
            return;
        }
        if (!ignoreProcessedLinks && processedLinks.Find(kept => kept.IsFresh && kept.MightItBeTheSameLink(link)) is { } earlier)
        {
            LogUtil.Log($"Already processed link: {earlier} recently. Will not process again.");
            LogUtil.Log($"Ignoring link: {link}");
            return;
        }

        processedLinks.Add(link);
        if (processedLinks.Count > KeptLinks) processedLinks.RemoveAt(0);
        LogUtil.Log($"Added link: {link} to _processedLinks. Now have: {string.Join('\n', processedLinks)}");
        if (link.Parameters.Count == 0) FollowRedirects(link);
        Run.NextFrame(() =>
        {
            LogUtil.LogWarning($"Handling DeepLink URL: {link}");
            OnHandleLink?.Invoke(link);
        });
    }

    public void TryHandleAppsflyerLink(IReadOnlyDictionary<string, object?> attributionDataDictionary)
    {
        var values = attributionDataDictionary.ToDictionary(static pair => pair.Key, static pair => pair.Value?.ToString() ?? "");
        LogUtil.Log("TryHandleAppsflyerLink: " + JsonSerializer.Serialize(LoginCodes.LeftOutOf(values)));
        TryHandleLink(new Link(AttributionUrl, values), ignoreProcessedLinks: false);
        if (OperatingSystem.IsIOS() && attributionDataDictionary.GetValueOrDefault("link") is string url)
            TryHandleLink(url, ignoreProcessedLinks: false);
    }

    private static void TellOfAnotherServer(Link link) =>
        InGameNotificationManagerSingleton.DisplayNotification(Translator.T(LocKey.LINK_OF_ANOTHER_SERVER, link.Url.Authority));

    private void FollowRedirects(Link link)
    {
        if (link.Url.Scheme is not ("http" or "https")) return;
        LogUtil.Log($"No parameters found in link: {link}. Will try to make a HEAD HTTP request to get the underlying url.");
        redirectLinkGetter.Redirect(link.Url.AbsoluteUri, resolved =>
        {
            LogUtil.Log("[RedirectLinkGetter] responseUrl: " + LoginCodes.LeftOutOf(resolved));
            if (Link.TryCreateFromUrl(resolved, out var target)) TryHandleLink(target, ignoreProcessedLinks: false);
        }, onNoAnswer: () =>
        {
            // The invitation to a friend's server says nothing to a game that doesn't know the server's key.
            if (!server.IsAt(link.Url)) TellOfAnotherServer(link);
        });
    }
}
