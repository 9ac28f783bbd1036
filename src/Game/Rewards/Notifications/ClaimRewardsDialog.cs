using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>Claims the coins, charges and giftboxes that a notification holds.</summary>
public sealed partial class ClaimRewardsDialog : NotificationClaimDialog, IGiftboxTicketHandler
{
    public const string Path = "UI/ClaimRewardsDialog";

    /// <summary>Seconds until it closes. The ticket of a giftbox follows the answer, and shall find the dialog open.</summary>
    private const float AfterNothing = 0.5f, AfterFlights = 1.5f, AfterGiftboxes = 5;

    private const int GiftboxPriority = 3;

    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly Container container = null!;
    private PersistentNotification? notification;

    /// <summary>The server has answered.</summary>
    public event Action? OnClaim;

    public required Label DescriptionText { get; init; }

    public required Button ClaimButton { get; init; }

    public required CurrencyRewardItem CoinsRewardItem { get; init; }

    public required CurrencyRewardItem ChargesRewardItem { get; init; }

    /// <summary>By tier, from the first.</summary>
    public required IReadOnlyList<CurrencyRewardItem> GiftboxRewardItems { get; init; }

    public void Set(string title, string message, PersistentNotification notification)
    {
        (TitleText.Text, DescriptionText.Text, this.notification) = (title, message, notification);
        var reward = notification.ClaimableReward ?? new();
        CoinsRewardItem.Set(reward.Coins);
        ChargesRewardItem.Set(reward.Charges);
        foreach (var (item, tickets) in GiftboxRewardItems.Zip(TicketsOf(reward))) item.Set(tickets);
    }

    public void OnClaimClick()
    {
        if (!TryBeginClaim(ClaimButton)) return;
        var claim = Claims.Begin(this);
        Redeem(notification, paid =>
        {
            // They have been read, and the flights would cross them.
            foreach (var words in new[] { TitleText, DescriptionText }) words.FadeTo(0, Theme.Release);
            claim.FlyCoins(paid?.Coins ?? 0, CoinsRewardItem.Rect, Animations.LargeRectCoinsAnimation);
            claim.FlyCharges(paid?.Charges ?? 0, ChargesRewardItem.Rect);
            RunAfter(paid is null ? AfterNothing : TicketsOf(paid).Sum() > 0 ? AfterGiftboxes : AfterFlights, Close);
            OnClaim?.Invoke();
        }, onFail: () =>
        {
            claim.Release();
            Close();
        });
    }

    /// <summary>Makes way for the opening.</summary>
    public bool OnTicketReceived()
    {
        if (!container.TryResolve<MainMenuGiftboxTicketHandler>(out var menu)) return false;
        if (!menu.ShowGiftboxOpeningForTicket(showPostOpeningDialogs: false)) return false;
        Close();
        return true;
    }

    protected override void OnStarted()
    {
        ClaimButton.Clicked += OnClaimClick;
        giftboxManager.AddHandler(this, GiftboxPriority);
    }

    protected override void OnDestroyed() => giftboxManager.RemoveHandler(this);

    private static int[] TicketsOf(PersistentNotificationReward reward) =>
        [reward.GiftboxTier1Tickets, reward.GiftboxTier2Tickets, reward.GiftboxTier3Tickets];
}
