/*
 * Drives one bet room's arch in the menu. Refresh reads the player's level and coins, the running
 * event, the hot board offer and the "new" marks, and writes the outcome to Arch; OnCreated ties
 * it to three sources of change and OnDestroyed unties it. A tap goes through OnBetClick, which
 * asks in this order for an override, an open room and enough coins, then passes the dice offers
 * on its way to the matchmaking dialog. Only the start of a game from that dialog clears the
 * room's mark and runs the registered action.
 */
using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A room in the menu: what it costs, whether it is open, and the tap with which every game for a stake begins.</summary>
public sealed partial class BetRoomButton : ZuvoBehaviour
{
    [Inject(StoreMenuLook.ButtonId)] private readonly Lazy<Button> coinStoreButton = null!;
    [Inject] private readonly StoreDialogLauncher storeDialogLauncher = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly MatchMakingDiceOffers diceOffers = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly NewRoomsStorage newRoomsStorage = null!;
    [Inject] private readonly GameEventsManager gameEventsManager = null!;
    [Inject] private readonly FeatureAuthStateRepStorage<RoomInfos> roomInfosStorage = null!;
    [Inject] private readonly HotBoardMenu hotBoardMenu = null!;
    private SceneObject? hotBoardItem;
    private Action<BetRoomButton>? onBetClickOverride;
    private Action? onGameStartedFromThisRoom;
    private bool isBadgeHidden;

    public required int GroupId { get; init; }

    public required int BetId { get; init; }

    public required RoomArch Arch { get; init; }

    /// <summary>
    /// Looked up anew at each read, so it follows changes of the room list; it is null when no room
    /// has these two ids.
    /// </summary>
    public RoomInfoBet? RoomInfo => roomInfos.FindBetRoomInfo(GroupId, BetId);

    /// <summary>
    /// A comparison with null is false, so the room counts as closed while the user data or the
    /// room is missing. Level 5 meets a MinLevel of 5.
    /// </summary>
    public bool IsEnabledByLevel() => userRepStorage.UserRepData?.Level >= RoomInfo?.MinLevel;

    public bool IsUnlockedByEvent() => roomInfos.AreAllRoomsUnlocked;

    /// <summary>From now on a tap does nothing but this.</summary>
    public void SetOnBetClickOverride(Action<BetRoomButton>? action) => onBetClickOverride = action;

    /// <summary>There is one such action: a second takes the place of the first.</summary>
    public void AddActionOnGameStartedFromThisRoom(Action action) => onGameStartedFromThisRoom = action;

    public void ClickFromCode() => OnBetClick();

    public void OnBetClick()
    {
        if (onBetClickOverride is not null)
        {
            onBetClickOverride(this);
            return;
        }
        // The arch raises its click even when shut, so a tap on a closed room does arrive here and
        // has to be stopped.
        if (RoomInfo is not { } room || !roomInfos.IsUnlockedByLevel(room)) return;
        // The search is handed over as a callback: it begins when diceOffers calls it, with the
        // room found at the tap.
        if (CanPay(room)) diceOffers.TryShowOffer(dialogManager, () => StartSearch(room));
        else OnNotEnoughCoins();
    }

    public void MarkAsNew()
    {
        if (IsDestroyed) return;
        newRoomsStorage.SetBetRoomAsNew(GroupId, BetId);
        Resources.Load<AudioUnit>(MenuSounds.RoomUnlocked)?.Play();
        Refresh();
    }

    /// <summary>For good: something else needs its corner.</summary>
    public void HideNewRoomBadge() => (isBadgeHidden, Arch.IsNew) = (true, false);

    public void EnableOrSpawnHotBoardItem()
    {
        // Created at the first need and kept; afterwards Refresh only switches it on and off.
        hotBoardItem ??= container.CreateTree(Resources.Load<Template>(HotBoardInfoDialogOpener.OverlayPath)!, Transform);
        hotBoardItem.Active = true;
    }

    public void Refresh()
    {
        if (IsDestroyed) return;
        var room = RoomInfo;
        bool isOpen = IsEnabledByLevel() || IsUnlockedByEvent();
        if (isOpen) Arch.Open();
        else if (room is not null) Arch.Shut(room.MinLevel);
        bool isHot = hotBoardMenu.IsOfferActive(out var hotBoard) && hotBoard.IsFor(room);
        if (isHot) EnableOrSpawnHotBoardItem();
        else hotBoardItem?.Active = false;
        // The badge gives way to the hot board, but the stored mark stays, so it comes back when
        // the offer ends, unless HideNewRoomBadge was called.
        Arch.IsNew = isOpen && !isHot && !isBadgeHidden && newRoomsStorage.IsNewBetRoom(GroupId, BetId);
        // A stake of 500 shows a prize of 1000; a missing room shows 0 for both and counts as not
        // affordable.
        long stake = room?.BetCoins ?? 0;
        Arch.ShowSums(stake, prize: 2 * stake, isAffordable: room is not null && CanPay(room));
        // Without the null test a missing room would equal a missing proposal and turn lemon.
        Arch.Enter.Kind = room is not null && room == roomInfos.FindProposedBetRoomInfo() ? ButtonKind.Lemon : ButtonKind.Plaster;
    }

    protected override void OnCreated()
    {
        Arch.Clicked += OnBetClick;
        userRepStorage.OnUserStatsChanged += Refresh;
        gameEventsManager.OnGameEventInfoChanged += OnEventsChanged;
        roomInfosStorage.OnChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        // These sources are injected and may outlive the button; a handler left on them would keep
        // it in memory after its end.
        userRepStorage.OnUserStatsChanged -= Refresh;
        gameEventsManager.OnGameEventInfoChanged -= OnEventsChanged;
        roomInfosStorage.OnChanged -= Refresh;
    }

    /// <summary>
    /// Coins equal to the stake are enough; missing user data counts as unable to pay.
    /// </summary>
    private bool CanPay(RoomInfoBet room) => userRepStorage.UserRepData?.Coins >= room.BetCoins;

    private void StartSearch(RoomInfoBet room) => MatchMakingDialog.Open(container, room).OnGameStart += _ =>
    {
        // Done at the start of the game and not at the tap, so a search that ends without a game
        // leaves the badge. Cheaper rooms lose their mark as well.
        newRoomsStorage.RemoveBetRoomFromNew(GroupId, BetId);
        RoomInfosRepresentation.NoteChoice(room);
        onGameStartedFromThisRoom?.Invoke();
    };

    private void OnNotEnoughCoins()
    {
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_NOTENOUGHCOINS);
        storeDialogLauncher.Show("BetRoomButton_NotEnoughCoins", showOffer: true, StoreSegment.Coins, coinStoreButton.Value.Rect);
    }

    private void OnEventsChanged(GameEventsInfo? events) => Refresh();
}
