/*
 * Shows a received gift, claims it and lets its coins or giftbox follow. Set fills the dialog from
 * the notification; Claim removes that notification, and the answer carries the reward that Pay
 * hands out. A giftbox ticket comes separately through OnTicketReceived, for which the dialog is
 * registered with GiftboxManager from OnStarted to OnDestroyed. Pay, a failed claim and an opened
 * box all end in Close, which may queue the offer to send a gift back.
 */
using DataMainServer;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>A friend's gift. Its coins fly, its giftbox is opened next, and then the player is asked whether he sends one back.</summary>
public sealed partial class ClaimGiftDialog : ZuvoBehaviour, IGiftboxTicketHandler
{
    public const string Path = "UI/ClaimGiftDialog";

    private const int TicketPriority = 3;
    private const float SecondsAfterCoins = 0.5f, SecondsForTickets = 5;

    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly GiftboxManager giftboxManager = null!;
    [Inject] private readonly GiftReceivedObserver giftReceivedObserver = null!;
    [Inject] private readonly GiftSpriteList sprites = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly MainMenuGiftboxTicketHandler menuTicketHandler = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    private PersistentNotification notification = new();
    private UserRep sender = new();
    private bool isClaimed, isClosing;

    /// <summary>
    /// Missing data or a null result gives an empty notification, so Set can go on with its
    /// defaults for sender and message.
    /// </summary>
    public static NotificationGiftReceived Read(PersistentNotification received) =>
        NetworkUtil.TryDeserializeThrift<NotificationGiftReceived>(received.Data ?? []) ?? new();

    public void Set(PersistentNotification received)
    {
        notification = received;
        var gift = Read(received);
        var reward = received.ClaimableReward ?? new();
        senderView.Show(sender = gift.SenderUserRep ?? new());
        (coins.SceneObject.Active, coins.Amount) = (reward.Coins > 0, GameUtil.FormatChips(reward.Coins));
        (giftbox.SceneObject.Active, giftbox.Amount) = (BoxesIn(reward) > 0, $"×{BoxesIn(reward)}");
        // A single tier 3 ticket is enough for the chest, though the amount counts both tiers: two
        // of tier 2 and one of tier 3 show as ×3 beside a chest.
        giftbox.Thing = reward.GiftboxTier3Tickets > 0 ? GiftboxArt.Chest.Closed : GiftboxArt.Casket.Closed;
        bool hasMessage = !string.IsNullOrWhiteSpace(gift.SenderMessage);
        (messageText.Text, messageText.Alpha) = hasMessage ? (gift.SenderMessage!, 1f) : (LocText.NO_MESSAGE_TEXT, 0.55f);
        packageImage.Thing = sprites.Get(gift.PackageId);
        giftReceivedObserver.NotifyGiftReceived(sender, reward);
    }

    /// <summary>Boxes that come before the gift is claimed are somebody else's.</summary>
    public bool OnTicketReceived()
    {
        // Before the claim the menu handler isn't even asked, as the test stops at isClaimed. The
        // ticket counts as handled only when that handler reports that it has shown the opening.
        if (!isClaimed || !menuTicketHandler.ShowGiftboxOpeningForTicket(showPostOpeningDialogs: false)) return false;
        Close(suggestRepay: true);
        return true;
    }

    protected override void OnStarted()
    {
        claimButton.Clicked += Claim;
        giftboxManager.AddHandler(this, TicketPriority);
        PlayEntrance();
    }

    protected override void OnDestroyed() => giftboxManager.RemoveHandler(this);

    private static int BoxesIn(PersistentNotificationReward reward) => reward.GiftboxTier2Tickets + reward.GiftboxTier3Tickets;

    private void Claim()
    {
        (isClaimed, claimButton.Interactable) = (true, false);
        // The claim is opened before the request and ended either way: by the using block once Pay
        // is through, or by Release on failure.
        var claim = claims.Begin(this, Counters.Coins);
        notifications.RemoveNotification(notification.Id, answer =>
        {
            using (claim) Pay(answer.ClaimedReward ?? new(), claim);
        }, () =>
        {
            claim.Release();
            SocialToasts.Failed();
            Close(suggestRepay: false);
        }, this);
    }

    private void Pay(PersistentNotificationReward reward, RewardClaim claim)
    {
        if (reward.Coins > 0)
        {
            claim.FlyCoins(reward.Coins, claimButton.Rect, animations.LargeRectCoinsAnimation);
            RunAfter(SecondsAfterCoins, () => Close(suggestRepay: true));
        }
        else if (BoxesIn(reward) > 0)
        {
            // Leaves time for the ticket: if it comes and its box opens within 5 s,
            // OnTicketReceived closes the dialog with the offer to repay. Otherwise the dialog
            // closes here without it.
            RunAfter(SecondsForTickets, () => Close(suggestRepay: false));
        }
        else
        {
            Close(suggestRepay: true);
        }
    }

    private void Close(bool suggestRepay)
    {
        // A ticket and a timer can both lead here; only the first call counts, so the offer isn't
        // queued twice.
        if (isClosing) return;
        isClosing = true;
        // The offer waits in the start sequence instead of opening over this dialog, and a fake
        // sender gets none.
        if (suggestRepay && !sender.IsFakeProfile()) startSequence.AddDialog(() => GiftRepayDialog.Open(dialogManager, sender));
        dialog.CloseDialog();
    }
}
