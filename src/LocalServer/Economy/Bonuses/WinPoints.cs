using DataMainServer.Auth;
using DataMainServer.Giftboxes;

namespace LocalServer;

/// <summary>A point for a win; ten buy a common giftbox.</summary>
public sealed class WinPoints(Shelf<WinPoints.State> shelf, Ledger ledger, Sessions sessions) : Feature, IGiftboxesServiceHandler<Session>
{
    public const int Most = 10;

    public int Of(string userId) => shelf.Find(userId)?.Points ?? 0;

    /// <returns>How many have fitted in.</returns>
    public int Add(string userId, int points)
    {
        int before = Of(userId), after = (int)Math.Clamp((long)before + points, 0, Most);
        if (after == before) return 0;
        shelf.Put(userId, new State(after));
        sessions.Of(userId).PushWinPointsChanged(new WinPointsChangedEvt { CurrentWinPointCount = after });
        return after - before;
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        (snapshot.GiftboxInfo ??= new()).WinPointsInfo = new WinPointsInfo { CurrentWinPointCount = Of(account.Id) };

    public override void GameFinished(FinishedGame game)
    {
        if (!game.IsDrawn && game.Winner.UserId is { } winner) game.Winner.Earnings.WinPointEarnings = Add(winner, 1);
    }

    public ClaimWinPointBoxRes ClaimWinPointBox(Session caller, ClaimWinPointBoxReq request)
    {
        if (Of(caller.UserId) < Most) return new ClaimWinPointBoxRes { Result = ClaimWinPointBoxResult.NOT_ENOUGH_POINTS };
        Add(caller.UserId, -Most);
        ledger.GiveTickets(caller.UserId, new Ticket(TicketKind.Giftbox, Tier: 1));
        return new ClaimWinPointBoxRes { Result = ClaimWinPointBoxResult.SUCCESS, EarnedBoxType = GiftboxType.NORMAL_TIER1 };
    }

    public AddWinPointsRes DEBUG_AddWinPoints(Session caller, AddWinPointsReq request)
    {
        Add(caller.UserId, request.WinPointCount);
        return new AddWinPointsRes();
    }

    [StoredAs("WinPoints.State")]
    public sealed record State(int Points);
}
