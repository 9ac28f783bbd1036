using System.Text.Json;
using Engine;
using Externals;

namespace Game;

/// <summary>Stands in for a phone's link services, which tell of the link that opened the program once more.</summary>
public sealed class PhoneLinks(World world)
{
    private bool isAppLinkTaken;

    /// <summary>The action hears of the launch link and of every later one, a frame after the program itself.</summary>
    public void ListenForDynamicLinks(Action<string> onLink)
    {
        if (world.Links.LaunchUrl is { Length: > 0 } launch) Repeat(launch);
        world.Links.Activated += Repeat;

        void Repeat(string url) => Run.NextFrame(() => onLink(url));
    }

    /// <summary>The launch link tells how the program was come by. Any link that names a deep link value is an attribution link.</summary>
    public void StartAttribution(IAttributionListener listener)
    {
        const string Unreadable = "The link is no address.";

        if (world.Links.LaunchUrl is not { Length: > 0 } launch) listener.onConversionDataSuccess("{}");
        else if (DeepLinkManager.Link.TryCreateFromUrl(launch, out var first)) listener.onConversionDataSuccess(DataOf(first));
        else listener.onConversionDataFail(Unreadable);

        ListenForDynamicLinks(url =>
        {
            if (!DeepLinkManager.Link.TryCreateFromUrl(url, out var link)) listener.onAppOpenAttributionFailure(Unreadable);
            else if (link.DeepLinkValue is not null) listener.onAppOpenAttribution(DataOf(link));
        });

        static string DataOf(DeepLinkManager.Link link) => JsonSerializer.Serialize(link.Parameters);
    }

    /// <summary>The launch link, for the first who asks.</summary>
    public string? TakeAppLink()
    {
        string? url = isAppLinkTaken ? null : world.Links.LaunchUrl;
        isAppLinkTaken = true;
        return url;
    }
}

/// <summary>Takes a dynamic link only shortly after the program was opened by a link, and only one for each opening.</summary>
public sealed class DeepLinkHandlerFirebase(World world, PhoneLinks phoneLinks, DeepLinkManager deepLinkManager) : IInitializable
{
    private static readonly TimeSpan AfterOpening = TimeSpan.FromSeconds(30);

    private DateTime? activatedAt;

    public void Initialize()
    {
        world.Links.Activated += _ => activatedAt = TimeGetter.UtcNow;
        if (!string.IsNullOrEmpty(world.Links.LaunchUrl)) activatedAt = TimeGetter.UtcNow;
        phoneLinks.ListenForDynamicLinks(OnDynamicLink);
    }

    private void OnDynamicLink(string url)
    {
        if (activatedAt is null || TimeGetter.UtcNow - activatedAt > AfterOpening)
        {
            LogUtil.LogWarning($"A dynamic link is ignored; the last opening was at {activatedAt}: {LoginCodes.LeftOutOf(url)}");
            return;
        }
        activatedAt = null;
        if (DeepLinkManager.Link.TryCreateFromUrl(url, out var link)) deepLinkManager.TryHandleLink(link, ignoreProcessedLinks: false);
    }
}

/// <summary>Asks for the social network's app link at the start, and at each return from the background.</summary>
public sealed class DeepLinkHandlerFacebook : ZuvoBehaviour
{
    [Inject] private readonly PhoneLinks phoneLinks = null!;
    [Inject] private readonly DeepLinkManager deepLinkManager = null!;

    protected override void OnStarted() => ProcessLink();

    protected override void OnPaused(bool paused)
    {
        if (!paused) ProcessLink();
    }

    private void ProcessLink()
    {
        if (DeepLinkManager.Link.TryCreateFromUrl(phoneLinks.TakeAppLink(), out var link))
            deepLinkManager.TryHandleLink(link, ignoreProcessedLinks: false);
    }
}
