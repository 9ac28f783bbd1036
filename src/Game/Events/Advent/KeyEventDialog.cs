using DataMainServer.CollectablesService;
using DataMainServer.KeyGameEvent;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;
using static Game.InGameNotificationManagerSingleton;

namespace Game;

/// <summary>The advent calendar: a street of doors, the keys that open them, and the pieces that lie behind.</summary>
public sealed partial class KeyEventDialog : EventOfferDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/AdventCalendarEventDialog", ANALYTICS_ORIGIN = "KeyEventDialog";

    [Inject] private readonly KeyGameEvent keyGameEvent = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly ITransformProvider transformProvider = null!;
    [Inject] private readonly PersistentNotificationsManager notifications = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;

    /// <summary>The two things that change with the time alone.</summary>
    private (bool IsLastDay, bool IsBoxUnderway) shownPhase;

    private int DiceId => keyGameEvent.Info?.EarnableDice?.DiceId ?? 0;

    private (bool IsLastDay, bool IsBoxUnderway) Phase =>
        (TimeGetter.UtcNow.Ticks > keyGameEvent.Info?.LastMomentWhenCanUnlockTicks, keyGameEvent.NextDelivery is not null);

    public void RefreshUI()
    {
        if (keyGameEvent is not { Info: { } info, State: { } state }) return;
        shownPhase = Phase;
        (boxUnderway.Active, boxInPieces.Active) = (shownPhase.IsBoxUnderway, !shownPhase.IsBoxUnderway);
        if (keyGameEvent.NextDelivery is { } arrival) arrivesInTimer.SetDateTime(arrival);
        youHaveKeysText.Text = Translator.T(LocKey.YOU_HAVE_X_TEXT, state.KeysCount);
        todayKeysText.Text = Translator.T(
            LocKey.TODAY_COLLECTED_X_TEXT, $"{keyGameEvent.GetKeysEarnedToday()}/{info.MaxKeysEarnablePerDay}");

        bool ownsDice = diceCheckmark.Active = diceManager.IsUnlocked(DiceId);
        diceImage.GetComponent<DiceImage>()!.Set(DiceId);
        diceInfoText.Text = ownsDice
            ? LocText.DICE_COLLECTED
            : Translator.T(LocKey.DICE_COLLECTABLE_INFO_TEXT, info.UnlockableElementsCount);
        lastDay.Show(shownPhase.IsLastDay, DiceId, ownsDice);

        if (info.UnlockableElementsCount != doors.Length)
            LogUtil.LogError(info.UnlockableElementsCount > doors.Length ? "Not enough doors in dialog." : "Too many doors in dialog.");
        foreach (var door in doors)
        {
            door.SceneObject.Active = door.Number <= info.UnlockableElementsCount;
            door.Show(
                keyGameEvent.IsOpen(door.Number), keyGameEvent.Behind(door.Number)?.KeysCost ?? 0, keyGameEvent.CanUnlock(door.Number));
        }
        RefreshHandIndicator(scrollSnap.CurrentPage);
    }

    protected override void OnStarted()
    {
        if (keyGameEvent.State is null)
        {
            dialog.CloseDialog();
            return;
        }
        foreach (var door in doors) door.Clicked += () => OnDoorClick(door);
        upgradeTheBoxButton.Clicked += ShowSpecialOffer;
        scrollSnap.OnPageChanged += RefreshHandIndicator;
        keyGameEvent.OnInfoChanged += RefreshUI;
        // The dice of the last door come a moment after its answer.
        diceManager.OnOwnedCollectableInfoChange += RefreshUI;
        notifications.OnNotificationReceived += TakeGiftbox;
        pieces.Parts = keyGameEvent;
        pieces.EarnedDicePartsInstant();
        pieces.EarnedGiftboxPartsInstant();
        RefreshUI();
    }

    protected override void OnUpdated()
    {
        if (Phase != shownPhase) RefreshUI();
    }

    protected override void OnDestroyed()
    {
        keyGameEvent.OnInfoChanged -= RefreshUI;
        diceManager.OnOwnedCollectableInfoChange -= RefreshUI;
        notifications.OnNotificationReceived -= TakeGiftbox;
    }

    /// <summary>Only for a player who has opened none yet.</summary>
    private void RefreshHandIndicator(int page)
    {
        hand.Stop();
        if (keyGameEvent.State?.UnlockedItemNumbers is [_, ..]) return;
        if (Array.Find(doors, door => keyGameEvent.CanUnlock(door.Number)) is { } first && (first.Number - 1) / DoorsPerPage == page)
            hand.PlayClick(first.Rect, delay: 1);
    }

    private void OnDoorClick(KeyEventDoorItem door)
    {
        if (keyGameEvent.IsOpen(door.Number)) DisplayNotification(LocText.ADVENT_CALENDAR_DOOR_ALREADY_UNLOCKED);
        else if (!keyGameEvent.TryGetTimeTillLastMomentWhenCanUnlock(out _)) DisplayNotification(LocText.ADVENT_CALENDAR_TIME_OVER);
        else if (!keyGameEvent.CanUnlock(door.Number)) DisplayNotification(LocText.ADVENT_CALENDAR_NOT_ENOUGH_KEYS);
        else OfferReward(door, keyGameEvent.Behind(door.Number)!.Reward ?? new());
    }

    private void OfferReward(KeyEventDoorItem door, Reward reward) =>
        dialogManager.CreateDialog<WatchAdToDoubleDialog>(WatchAdToDoubleDialog.Path)!.Set(
            ANALYTICS_ORIGIN, new(reward.Coins, reward.Charges), new(2 * reward.Coins, 2 * reward.Charges), [() => door.Rect],
            [() => PlaceOf(TransformTag.ADVENT_CALENDAR_MENU), () => PlaceOf(TransformTag.MAIN_MENU_FROM_UNDER_SCREEN)],
            () => Open(door, doubleRewards: false), () => Open(door, doubleRewards: true), animateEarning: true);

    private RectTransform? PlaceOf(TransformTag tag) => transformProvider.Get(tag) as RectTransform;

    /// <summary>A doubled opening that has failed comes here again at the next entry into the menu, when this dialog is gone.</summary>
    private RpcEventDistributor<OpenLockRes> Open(KeyEventDoorItem door, bool doubleRewards)
    {
        var opening = keyGameEvent.OpenLock(door.Number, doubleRewards);
        opening.OnFailed.AddSubscriber(() =>
        {
            if (!IsDestroyed) DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
        });
        opening.OnSuccess.AddSubscriber(_ =>
        {
            if (!IsDestroyed) Celebrate(door);
        });
        return opening;
    }

    private void Celebrate(KeyEventDoorItem door)
    {
        var source = RectTransformUtils.GetRectCenterScreenPosition(door.Rect);
        pieces.EarnedDiceParts(source, onDone: null, DiceId);
        pieces.EarnedGiftboxParts(giftboxTierIndexedFromOne: 1, source, onDone: null);
        if (!keyGameEvent.HasUnlockedDiceCache) return;
        dialogManager.CreateDialog<DicePurchaseReceivedDialog>(DicePurchaseReceivedDialog.Path)!.Set(
            keyGameEvent.UnlockedDiceId, LocText.WINTER_CALENDAR_DICE_EARNED, keyGameEvent.ClearUnlockedDiceCache, showCloseButton: true);
    }

    private void ShowSpecialOffer()
    {
        dialogManager.CreateDialog<AdventSpecialOfferDialog>(AdventSpecialOfferDialog.Path)!.Set(ANALYTICS_ORIGIN);
        Analytics.Event("KeyGameEvent_GiftboxUpgradeOfferShown");
    }

    /// <summary>The calendar makes way for the box that has just arrived.</summary>
    private void TakeGiftbox(PersistentNotification notification)
    {
        if (notification.Type == PersistentNotificationType.KeyEventReward) RewardGiftboxDialog.Claim(notifications, notification, dialog);
    }
}
