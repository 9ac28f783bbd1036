using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A page that starts a game for the stake that it shows.</summary>
public abstract class BetRoomPage : ZuvoBehaviour
{
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly StoreDialogLauncher store = null!;
    [Inject] private readonly MatchMakingDiceOffers diceOffers = null!;

    /// <summary>An <see cref="AdvertCard"/>, or the <see cref="GlazedButton"/> of a dialog.</summary>
    public required Button Card { get; init; }

    public required string AnalyticsEventName { get; init; }

    public string? BoardIdOverride { get; init; }

    public string? CustomMatchName { get; init; }

    protected abstract (string Event, string StoreOrigin) Names { get; }

    private long Coins => userRepStorage.UserRepData?.Coins ?? 0;

    protected abstract RoomInfoBet? ChooseRoom(RoomInfosRepresentation rooms, long coins, int level);

    protected override void OnStarted()
    {
        if (ChooseRoom(roomInfos, Coins, userRepStorage.UserRepData?.Level ?? 0) is not { } room) return;
        string stake = CoinFormats.Short(room.BetCoins);
        (Card as AdvertCard)?.Action.Text = $"{LocText.BET_ROOM_BUTTON_HEADER} {stake}";
        (Card as GlazedButton)?.Text = Translator.T(LocKey.PLAY_FOR_X_COINS_GROUP_UNLOCKED_DIALOG, stake);
        Card.Clicked += () => Play(room);
    }

    private void Play(RoomInfoBet room)
    {
        if (Coins < room.BetCoins)
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_NOTENOUGHCOINS);
            store.Show(Names.StoreOrigin, targetSegment: StoreSegment.Coins);
            return;
        }
        diceOffers.TryShowOffer(dialogManager, () => Search(room));
    }

    private void Search(RoomInfoBet room)
    {
        dialogManager.CreateDialog<MatchMakingDialog>(MatchMakingDialog.Path)!.SetTarget(room, BoardIdOverride, CustomMatchName);
        Analytics.Event(Names.Event, new()
        {
            ["analyticsEventName"] = AnalyticsEventName, ["RoomId"] = room.RoomId ?? "", ["BoardIdOverride"] = BoardIdOverride ?? "",
        });
    }
}

/// <summary>Plays one fixed room, whatever the player's level.</summary>
public sealed class PlayBetRoomPage : BetRoomPage
{
    public required int GroupId { get; init; }

    public required int BetId { get; init; }

    protected override (string Event, string StoreOrigin) Names => ("MatchMaking_Advert", "PlayBetRoomPage_NotEnoughCoins");

    protected override RoomInfoBet? ChooseRoom(RoomInfosRepresentation rooms, long coins, int level) =>
        rooms.FindBetRoomInfo(GroupId, BetId);
}

/// <summary>Plays the room whose stake comes closest to a quarter of the player's coins.</summary>
public sealed class PlayBetRoomDynamicPage : BetRoomPage
{
    public long MinimumCoins { get; init; }

    public bool IgnoreRoomMinLevel { get; init; }

    protected override (string Event, string StoreOrigin) Names =>
        ("MatchMaking_AdvertDynamic", "PlayBetRoomDynamicPage_EnterNotEnoughCoins");

    protected override RoomInfoBet? ChooseRoom(RoomInfosRepresentation rooms, long coins, int level)
    {
        long target = Math.Max(MinimumCoins, coins / 4);
        var open = rooms.RoomInfos?.BetRooms?.FindAll(room => IgnoreRoomMinLevel || room.MinLevel <= level) ?? [];
        var (cheapest, dearest) = (open.MinBy(static room => room.BetCoins), open.MaxBy(static room => room.BetCoins));
        return target >= dearest?.BetCoins
            ? dearest
            : open.FindLast(room => room.BetCoins <= target && room.BetCoins > cheapest!.BetCoins) ?? cheapest;
    }
}
