using Engine;
using Externals;

namespace Game;

/// <summary>The menu's small pager of what matters now: the four most urgent of <see cref="AdvertPages"/>. Without any, it hides.</summary>
public sealed class AdvertPanel : ZuvoBehaviour
{
    private const int MostPages = 4;
    private const float CheckSeconds = 1;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly PremiumPiggyManager premiumPiggy = null!;
    [Inject] private readonly EmailLoginInfoForAuthRepStorage email = null!;
    [Inject] private readonly BattlePassRepresentation pass = null!;
    private List<PriorityPage> shown = [];
    private bool wasLinked;

    private SceneObject? pager;

    public enum Prioryty { LOW = 1, MEDIUM = 2, HIGH = 3, VERY_HIGH = 4 }

    public static ScreenObject Build() => new("Adverts")
    {
        Components =
            [new AdvertPanel(), new LayoutElement { PreferredWidth = MenuMeasures.Adverts.X, PreferredHeight = MenuMeasures.Adverts.Y }],
    };

    /// <summary>Equal priorities keep their order.</summary>
    public static List<PriorityPage> Choose(IEnumerable<PriorityPage> pages, Container services) =>
        [.. pages.Where(page => page.IsDue(services)).OrderByDescending(static page => page.Prioryty).Take(MostPages)];

    /// <summary>A feature whose page comes or goes during a stay in the menu calls this.</summary>
    public void RefreshPages()
    {
        wasLinked = email.IsLinked;
        pager?.Destroy();
        shown = Choose(AdvertPages.All, container);
        GetComponent<LayoutElement>()!.Ignore = shown.Count == 0;
        pager = shown.Count == 0 ? null : container.CreateTree(new Template<Panel>(() => BuildPager(shown)), Transform);
    }

    protected override void OnStarted()
    {
        premiumPiggy.OnOfferChanged += OnPiggyOfferChanged;
        email.OnUpdate += FollowAddress;
        pass.OnPurchaseProcessed += RefreshPages;
        RefreshPages();
        RunAfter(CheckSeconds, DropWhatIsOver);
    }

    protected override void OnDestroyed()
    {
        premiumPiggy.OnOfferChanged -= OnPiggyOfferChanged;
        email.OnUpdate -= FollowAddress;
        pass.OnPurchaseProcessed -= RefreshPages;
    }

    /// <summary>What a page leads to may end while it is shown.</summary>
    private void DropWhatIsOver()
    {
        if (!shown.TrueForAll(page => page.IsDue(container))) RefreshPages();
        RunAfter(CheckSeconds, DropWhatIsOver);
    }

    private void OnPiggyOfferChanged(PremiumPiggyManager.Offer? offer) => RefreshPages();

    /// <summary>Every sign-in tells of it too.</summary>
    private void FollowAddress()
    {
        if (email.IsLinked != wasLinked) RefreshPages();
    }

    private static ScreenObject BuildPager(List<PriorityPage> pages)
    {
        var snap = new ZuvoHorizontalScrollSnap();
        var built = CardPager.Adverts(snap, [.. pages.Select(static page => page.Build())]);
        built.Rect.Stretch();
        snap.Pagination!.Enabled = pages.Count > 1;
        if (pages.Count > 1) snap.SceneObject.AddComponent(new AutoPageSwitcher());
        return built;
    }

    /// <param name="Prioryty">Among those that are due.</param>
    /// <param name="IsDue">Asks the services of the menu.</param>
    /// <param name="Build">An object with an <see cref="AdvertCard"/>, and beside it what a tap does.</param>
    public sealed record PriorityPage(Prioryty Prioryty, Func<Container, bool> IsDue, Func<ScreenObject> Build);
}
