using DataMainServer.CollectablesService;
using DataMainServer.VipMirvens;
using Engine;

namespace Game;

/// <summary>The table of the highest stake, and the way to its board. Who has won that sees a second offer instead.</summary>
public sealed partial class VipMirvensDialog : EventOfferDialog
{
    public const string Path = "UI/VIPMirvensShowdownDialog";

    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject(CollectablesServiceConstants.BoardsCollectablesId)] private readonly ICollectableManager boards = null!;

    protected override void OnStarted()
    {
        if (roomInfos.FindVipRoomInfo() is not { } room) return;
        betRoomView.Set(room);
        boards.OnOwnedCollectableInfoChange += Refresh;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        boards.OnOwnedCollectableInfoChange -= Refresh;
    }

    /// <summary>Also when the board of the last win comes a moment after the dialog.</summary>
    private void Refresh()
    {
        if (roomInfos.FindVipRoomInfo() is not { } room) return;
        boardForWins.Active = !offersView.OwnsBoard;
        if (boardForWins.Active) boardForWins.GetComponentInChildren<WinOnGroupToUnlockBoardUi>()!.SetWithCurrentProgress(room.GroupId);
        else offersView.RefreshUi();
    }
}

public sealed class VipMirvensOffersView : EventOffersView
{
    [Inject] private readonly VipMirvensOffers offers = null!;
    [Inject(CollectablesServiceConstants.BoardsCollectablesId)] private readonly ICollectableManager boards = null!;

    public bool OwnsBoard => offers.WinnableBoardId is { } boardId && boards.IsUnlocked(boardId);

    protected override IEventOffers Offers => offers;

    protected override bool ShowsSecondOffer => OwnsBoard;
}

public sealed class VipMirvensRecentClaims() : Ticker<VipWinnerEvt>("BroadcastChannelVipWinner", recentCount: 6)
{
    protected override Component? ViewOf(VipWinnerEvt item) =>
        item.UserRep is { } user ? Create(RecentClaimUserItem.Template).Show(user, coins: 0) : null;
}
