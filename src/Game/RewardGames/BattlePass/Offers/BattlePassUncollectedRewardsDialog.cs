/*
 * Presents leftover rewards from a notification and spends the tickets among them. Build makes the
 * panel, Set must then give it the notification, and the collect button or a dismissal ends in
 * CloseAndRemoveMessage, which claims if asked to and removes the notification. ClaimAllRewards is
 * static because BattlePassEndedHandler also calls it before any dialog exists. While the dialog
 * lives it is a giftbox handler too.
 */
using DataMainServer.BattlePassService;
using DataMainServer.ClaimableReward;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>Shows what an ended season, or another event, has handed over. All of it is granted already; its tickets are spent without a show.</summary>
public sealed class BattlePassUncollectedRewardsDialog : ZuvoBehaviour, IGiftboxTicketHandler
{
    public const string Path = "UI/SeasonPassUncollectedRewardsDialog";

    [Inject] private readonly Container container = null!;
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject] private readonly BattlePassHelper helper = null!;
    [Inject] private readonly GiftboxManager giftboxes = null!;
    private readonly ClaimingDialog dialog = new();
    private readonly SeasonHero hero = new();
    private readonly RewardSummary summary = new();
    private readonly GlazedButton collectButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };
    private readonly Label title = Notice.Title(LocText.SEASON_ENDED), sentence = Notice.Text(LocText.COLLECT_ALL_FROM_LAST_SEASON);
    private readonly ScreenObject crest = Notice.Crest(Things.Calendar);
    private ScreenObject season = null!;
    private List<Reward> uncollectedRewards = [];
    /// <summary>
    /// Null until Set has accepted a notification; closing then has nothing to claim or remove.
    /// </summary>
    private string? notificationId;
    /// <summary>
    /// The first is false when the tickets were spent before the dialog opened, so that they aren't
    /// claimed again. The second lets the closing run only once.
    /// </summary>
    private bool claimRewardsAfterClaimClick, isClosing;

    public static ScreenObject Build()
    {
        const float width = 784;
        var leftovers = new BattlePassUncollectedRewardsDialog();
        var panel = Notice.Panel(
            nameof(BattlePassUncollectedRewardsDialog), width,
            leftovers.season = leftovers.hero.Row(width, 220),
            leftovers.crest,
            Notice.Row(leftovers.title),
            Notice.Row(leftovers.sentence),
            leftovers.summary.Row(width),
            Notice.Buttons(leftovers.collectButton));
        panel.AddComponent(leftovers);
        return DialogScreen.Around(leftovers.dialog, panel);
    }

    /// <param name="freeSpins">Those that came after the sign-in are not counted anywhere; without a number, all that it told of.</param>
    public static void ClaimAllRewards(Container services, int? freeSpins = null)
    {
        var notifications = services.Resolve<PersistentNotificationsManager>();
        // Copied to a list, because the loop below removes from the manager and the sum of spins
        // still needs the rewards afterwards.
        var waiting = notifications.GetAll().Where(static one => HoldsTickets(one.ClaimableReward)).ToList();
        foreach (var notification in waiting) notifications.RemoveNotification(notification.Id);
        services.Resolve<ScratchCardClaim>().ClaimAll();
        services.Resolve<SpinTheWheelDeluxeClaim>().ClaimAll();
        var spins = services.Resolve<SpinTheWheelBasicNonHourlyClaim>();
        // The spins in the removed notifications come on top: with freeSpins 5 and two
        // notifications of 2 and 1, it tries to claim 8. Without freeSpins the count starts from
        // spins.Tickets.
        spins.TryToClaim((freeSpins ?? spins.Tickets) + waiting.Sum(static one => one.ClaimableReward!.BaseSpinTheWheelTickets));
        services.Resolve<GiftboxManager>().ClaimAll();
    }

    /// <summary>
    /// Missing data, a failed read or an empty list all count as no spins, so one bad notification
    /// doesn't spoil the sum over several.
    /// </summary>
    public static int FreeSpinsIn(PersistentNotification notification) =>
        SpinsIn(NetworkUtil.TryDeserializeThrift<UncollectedRewardsNotification>(notification.Data ?? [])?.Uncollected ?? []);

    /// <summary>
    /// A notification of another type is logged and the dialog left, with notificationId still
    /// null.
    /// </summary>
    public void Set(PersistentNotification notification, bool claimRewardsAfterClaimClick)
    {
        if (notification.Type != PersistentNotificationType.UncollectedBattlePassRewards)
        {
            LogUtil.LogError($"Wrong notification type: {notification.Type}");
            dialog.Leave();
            return;
        }
        (notificationId, this.claimRewardsAfterClaimClick) = (notification.Id, claimRewardsAfterClaimClick);
        var news = NetworkUtil.DeserializeThrift<UncollectedRewardsNotification>(notification.Data!);
        uncollectedRewards = news.Uncollected ?? [];
        // A number above zero means a season, shown with its hero; otherwise the crest and the
        // texts for an event take its place.
        bool isSeason = news.SeasonNumber > 0;
        (season.Active, crest.Active) = (isSeason, !isSeason);
        // Season numbers start at 1 and the index at 0, so season 12 asks for index 11.
        if (isSeason) hero.Show(helper.GetClampedSeasonData(news.SeasonNumber - 1, out _), news.SeasonNumber);
        else (title.Text, sentence.Text) = (LocText.EVENT_ENDED, LocText.EVENT_LEFT_OVER);
        summary.Show(uncollectedRewards, countsAllWildCards: !isSeason);
    }

    /// <summary>
    /// Answers that the ticket is dealt with, so no giftbox opens over this dialog.
    /// </summary>
    public bool OnTicketReceived() => true;

    protected override void OnStarted()
    {
        Analytics.Event("BattlePass_UncollectedRewardsDialogShown");
        collectButton.Clicked += CloseAndRemoveMessage;
        dialog.Dismissed += CloseAndRemoveMessage;
        giftboxes.AddHandler(this, BattlePassEndedHandler.GiftboxPriority);
    }

    /// <summary>
    /// Must match the AddHandler in OnStarted, or giftboxes would stay held back after the dialog
    /// is gone.
    /// </summary>
    protected override void OnDestroyed() => giftboxes.RemoveHandler(this);

    private static int SpinsIn(List<Reward> rewards) => rewards.Sum(static reward => reward.BaseSpinTheWheelSpinTickets);

    /// <summary>
    /// One kind of ticket above zero is enough. A null reward matches no pattern, so those that
    /// pass can be read without a null check.
    /// </summary>
    private static bool HoldsTickets(PersistentNotificationReward? reward) =>
        reward is { BaseSpinTheWheelTickets: > 0 } or { GiftboxTier1Tickets: > 0 } or { GiftboxTier2Tickets: > 0 } or { GiftboxTier3Tickets: > 0 };

    private void CloseAndRemoveMessage()
    {
        if (notificationId is null) dialog.Leave();
        // Both the button and a dismissal lead here, and a second call during the removal would
        // claim the rewards twice.
        if (isClosing || notificationId is null) return;
        (isClosing, collectButton.Interactable) = (true, false);
        // Passes the spins of this notification, as they came after the sign-in and aren't in the
        // ticket count.
        if (claimRewardsAfterClaimClick) ClaimAllRewards(container, SpinsIn(uncollectedRewards));
        // Once the notification is removed, the button turns into a confirmation that stays for a
        // moment before the dialog leaves. The other callback leaves at once, without it.
        notifications.RemoveNotification(notificationId, _ =>
        {
            (collectButton.Text, collectButton.Sign) = (LocText.REWARDS_COLLECTED, Signs.Done);
            GameSounds.Named("Success").Play();
            RunAfter(2, dialog.Leave);
        }, dialog.Leave, this);
    }
}
