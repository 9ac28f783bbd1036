using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>After either ranked event: the player's place, and what it has won.</summary>
public sealed class BoardBrawlRewardsNotificationDialog : NotificationClaimDialog
{
    public const string BoardBrawlPath = "UI/BoardBrawlRewardsDialog", PeaceAndRollPath = "UI/PeaceAndRollRewardsDialog";

    private const float FlightSeconds = 1.5f;

    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly SequenceRunner queue = null!;
    private PersistentNotification? notification;

    public required CurrencyRewardItem Coins { get; init; }

    public required CurrencyRewardItem Giftboxes { get; init; }

    public required CurrencyRewardItem Spins { get; init; }

    public required Button ClaimButton { get; init; }

    public static IDialog Open(DialogManager dialogs, PersistentNotification reward)
    {
        var dialog = dialogs.CreateDialog(reward.Type == PersistentNotificationType.PeaceAndRollReward ? PeaceAndRollPath : BoardBrawlPath);
        dialog.SceneObject.GetComponentInChildren<BoardBrawlRewardsNotificationDialog>(includeInactive: true)!.SetNotification(reward);
        return dialog;
    }

    public static ScreenObject Build(EventTheme theme)
    {
        var stele = new RewardStele { Sentence = { Text = $"{theme.Name}\n{LocText.HERE_ARE_YOUR_REWARDS_TEXT}" } };
        var dialog = new BoardBrawlRewardsNotificationDialog
        {
            TitleText = stele.Title, LoadingSpinner = stele.LoadingSpinner, ClaimButton = RewardStele.Button("Claim", LocText.CLAIM_BUTTON),
            Coins = RewardStele.Coins(), Giftboxes = RewardStele.Gain("GainedGiftboxes", GiftboxArt.Basket.Closed, Theme.Leaf),
            Spins = RewardStele.Gain("GainedSpins", Things.Wheel, Theme.Sea),
        };
        return stele.Build(
            dialog, [RewardStele.Sun(), RewardStele.Hero("Emblem", 116, new ThingGraphic { Thing = theme.Emblem })],
            [dialog.Coins.SceneObject, dialog.Giftboxes.SceneObject, dialog.Spins.SceneObject], [dialog.ClaimButton],
            sky: new ScreenObject("Petals") { Fill = new(0), Components = [new Petals()] });
    }

    public void SetNotification(PersistentNotification persistentNotification)
    {
        notification = persistentNotification;
        if (!LeaderboardGameEventManager.IsReward(notification))
            LogUtil.LogError($"BoardBrawlRewardsNotificationDialog wrong notification type: {notification.Type}");
        var finish = NetworkUtil.TryDeserializeThrift<NotificationLeaderboardEventFinishedRank>(notification.Data ?? []);
        TitleText.Text = finish is null ? LocText.CLAIM_COINS_CONGRATULATIONS_TITLE : Translator.T(LocKey.YOUR_PLACE_X, finish.Rank + 1);
        if (finish is not null)
            Analytics.Event(
                "LeaderboardEventRewardsCollected", new() { ["RankInRoom"] = finish.Rank + 1, ["PointsInRoom"] = finish.Score });
        var reward = notification.ClaimableReward ?? new();
        Coins.Set(reward.Coins);
        Giftboxes.Set(reward.GiftboxTier1Tickets);
        Spins.Set(reward.BaseSpinTheWheelTickets);
    }

    protected override void OnStarted()
    {
        foreach (var sound in RewardStele.Fanfare) sound.Play();
        ClaimButton.Clicked += Claim;
    }

    private void Claim()
    {
        if (!TryBeginClaim(ClaimButton)) return;
        var claim = Claims.Begin(this, Counters.Coins);
        Redeem(notification, OnPaid, onFail: () =>
        {
            claim.Release();
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            Close();
        });

        void OnPaid(PersistentNotificationReward? paid)
        {
            claim.FlyCoins(paid?.Coins ?? 0, ClaimButton.Rect, Animations.LargeRectCoinsAnimation);
            if (paid?.BaseSpinTheWheelTickets > 0)
                queue.AddDialog(() => SpinTheWheelContainerDialog.Open(dialogManager, static wheels => wheels.ShowBasicNonHourlyWheel()));
            RunAfter(paid?.Coins > 0 ? FlightSeconds : 0, Close);
        }
    }
}
