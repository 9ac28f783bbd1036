/*
 * Puts together the blitz event's dialog. Build hands the blitz theme, a room picker, a ranking,
 * an offers view and a ticker of winners to EventHallLook, which lays them out. The two classes
 * after it bind the shared offers view and ticker to blitz's own offers and winner messages.
 */
using DataMainServer.BlitzEvent;
using DataMainServer.Leaderboards;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>The rooms in which each side has one short clock for the whole game.</summary>
public sealed class BlitzDialog : EventOfferDialog
{
    public const string Path = "UI/BlitzDialog";

    public static ScreenObject Build() => EventHallLook.Build(
        EventTheme.Blitz, new BlitzDialog(), LocText.BLITZ_DESCRIPTION,
        new EventRoomPicker(EventRoomPicker.Blitz, EventTheme.Blitz.Tone).Build(EventHallLook.RoomsHeight), LeaderboardId.BLITZ_GAME_COINS,
        new BlitzEventOffersView(), static feed => new BlitzGameRecentClaims { AutoScrollableContent = feed });
}

public sealed class BlitzEventOffersView : EventOffersView
{
    [Inject] private readonly BlitzEventOffers offers = null!;

    protected override IEventOffers Offers => offers;
}

public sealed class BlitzGameRecentClaims() : Ticker<BlitzWinnerEvt>("BroadcastChannelBlitzWinner", recentCount: 6)
{
    /// <summary>
    /// A win that carries no user gives null in place of a row.
    /// </summary>
    protected override Component? ViewOf(BlitzWinnerEvt item) =>
        item.UserRep is { } user ? Create(RecentClaimUserItem.Template).Show(user, item.EarnedCoins) : null;
}
