using DataMainServer.Auth;
using Engine;
using Externals;

namespace Game;

/// <summary>The links that the player opens: at the start, and later. None of them is dropped as a duplicate.</summary>
public sealed class DeepLinkHandlerEngineGeneric(World world, DeepLinkManager deepLinkManager) : IInitializable
{
    public void Initialize()
    {
        world.Links.Activated += OnDeepLinkActivated;
        if (world.Links.LaunchUrl is { Length: > 0 } url) OnDeepLinkActivated(url);
    }

    public void OnDeepLinkActivated(string url)
    {
        LogUtil.Log("TryHandleLink: " + LoginCodes.LeftOutOf(url));
        deepLinkManager.TryHandleLink(url, ignoreProcessedLinks: true);
    }
}

/// <summary>The link that the server hands over at a sign-in.</summary>
public sealed class DeepLinkHandlerZuvo(DeepLinkManager deepLinkManager)
{
    public void Set(AppOpeningLinkInfo? info) => TryHandle(info?.Url);

    public void TryHandle(string? url)
    {
        if (url is null) return;
        LogUtil.Log("Trying to handle zuvo link: " + LoginCodes.LeftOutOf(url));
        if (DeepLinkManager.Link.TryCreateFromUrl(url, out var link)) deepLinkManager.TryHandleLink(link, ignoreProcessedLinks: false);
    }
}
