/*
 * Seats people's sockets, and keeps the time within which a disconnected player must return.
 * JoinGame checks the request and lets Sit enter the socket; TableSocketClosed takes it out again
 * and, in a running game, sets the seat's AwayUntil. A halted clock gets its RejoinBy when a
 * player signs in, and goes on when the first one sits down again.
 */
using System.Security.Cryptography;
using DataGameServer;

namespace LocalServer;

/// <summary>Players coming to their seats, losing their connection, and coming back.</summary>
public sealed class Attendance(Tables tables, Audience audience, Watchers watchers)
    : Feature, IJoinServiceHandler<TableSocket>
{
    /// <summary>A connection that is back within this time has only flickered.</summary>
    public static readonly TimeSpan Flicker = TimeSpan.FromSeconds(5);

    public JoinGameRes JoinGame(TableSocket socket, JoinGameReq request)
    {
        var answer = new JoinGameRes { Success = false };
        // A socket sits at one table at most; Audience couldn't enter it a second time.
        if (audience.Find(socket) is not null || tables.Find(request.GameId) is not { } found || !Fits(request, found)) return answer;
        tables.Change(found.Id, table =>
        {
            int seat = request.SeatId;
            // Comes before the snapshot, which must show the seat as taken and the clock as going
            // on.
            Sit(table, seat, socket);
            // The current bet is shown as at least the room's stake, even before the seat has
            // paid.
            answer = new JoinGameRes
            {
                Success = true,
                GameState = table.SnapshotFor(seat, audience),
                GameConfig = table.Config(),
                GamePrivateSeatState = new GamePrivateSeatState
                {
                    InitialBetCoins = table.Room.Stake,
                    CurrentBetCoins = Math.Max(table.Room.Stake, table.Seats[seat].Stake),
                },
            };
            watchers.TellCount(table, socket);
            table.TellWhatSnapshotLacks(socket);
        });
        return answer;
    }

    public override void TableSocketClosed(TableSocket socket)
    {
        // A dismissed socket has already left the audience, so its closing ends here and starts no
        // countdown.
        if (audience.Find(socket) is not { } gone) return;
        if (gone.IsWatcher)
        {
            tables.Change(gone.TableId, table => watchers.Leave(table, gone));
            return;
        }
        audience.Remove(gone);
        tables.Change(gone.TableId, table =>
        {
            var seat = table.Seats[gone.Seat];
            // The game begins, and takes his stake, only when he is back.
            if (table.Phase == TablePhase.Created) seat.IsReady = false;
            else if (table.Phase == TablePhase.Running)
            {
                seat.AwayUntil = table.Clock.Now + TimeLimits.ToReturn;
                audience.Everyone(table).PushSeatDisconnected(table.AbsenceOf(gone.Seat));
            }
        });
    }

    public override void Forget(string userId) => audience.Of(userId).ForEach(static attendee => attendee.Socket.Close());

    public override void SignedIn(Session session) => tables.Change(tables.LastIdOf(session.UserId), table =>
    {
        // Only the first sign-in sets the deadline; later ones don't extend it.
        if (table.Clock.IsHalted) table.Clock.RejoinBy ??= table.Clock.ReckonedAt + TimeLimits.ToReturn;
    });

    /// <summary>
    /// The seat number is checked before it is used as an index. A computer's seat can't be joined.
    /// </summary>
    private static bool Fits(JoinGameReq request, Table table) =>
        request is { SeatId: 0 or 1, ConnectionToken: { } token }
        && table.Seats[request.SeatId] is { Computer: null } seat
        && CryptographicOperations.FixedTimeEquals(seat.TokenHash, Luck.HashOf(token));

    private void Resume(Table table)
    {
        tables.CallBack(table);
        var clock = table.Clock;
        // Carries over the time that was left: a RejoinBy 40 seconds after ReckonedAt gives 40
        // seconds from now. Without one, it is the full time. It must be read before the next line
        // clears it.
        var awayUntil = clock.Now + (clock.RejoinBy - clock.ReckonedAt ?? TimeLimits.ToReturn);
        (clock.IsHalted, clock.RejoinBy) = (false, null);
        if (table.Phase != TablePhase.Running) return;
        // This includes the player who is just joining; Sit clears his afterwards.
        foreach (var seat in table.Seats.Where(seat => seat.Computer is null)) seat.AwayUntil = awayUntil;
    }

    private void Sit(Table table, int seat, TableSocket socket)
    {
        if (audience.SocketOf(table, seat) is { } older) audience.Dismiss(audience.Find(older)!);
        if (table.Clock.IsHalted) Resume(table);
        // The other has disconnected later, when he was told that he would win. He gets the full time to come back, too.
        if (table.Seats[1 - seat].AwayUntil > table.Seats[seat].AwayUntil) table.Seats[1 - seat].AwayUntil = table.Clock.Now + TimeLimits.ToReturn;
        // Must come before AwayUntil is cleared, which is how a return is told from a first
        // arrival.
        if (table.Seats[seat].AwayUntil is not null) Doubling.OfferAgain(table, seat);
        table.Seats[seat].AwayUntil = null;
        table.Seats[seat].IsMissing = false;
        // Sent before the socket is added, so the newcomer doesn't get it himself.
        audience.Everyone(table).PushSeatConnected(new SeatConnectedEvt { SeatId = seat });
        audience.Add(new Attendee(socket, table.Id, seat, table.Seats[seat].UserId!));
    }
}
