/*
 * Offers games to watch and lets watchers in, in two steps over two connections. A Session first
 * asks for a list or for one user's game, and PassFor gives it a signed pass for each table it is
 * offered. A TableSocket then hands the pass back to SpectateGame, which checks it and the right
 * to watch before the socket joins. Start must run before either step, since it sets the key that
 * signs the passes.
 */
using System.Security.Cryptography;
using System.Text;
using DataGameServer;
using DataMainServer.Matchmaking;
using DataMainServer.Spectation;

namespace LocalServer;

/// <summary>
/// Finding a game to watch, and joining it. The request by which a watcher joins has no field for a token. So the game id that he is handed holds
/// the table's id, his own, and this server's signature of both.
/// </summary>
public sealed class Spectation(
    Tables tables,
    ResidentTables residentTables,
    Residents residents,
    Friendships friendships,
    FriendNews friendNews,
    PlayerViews playerViews,
    Watchers watchers,
    Audience audience,
    Accounts accounts,
    ServerUrls urls,
    ServerClock clock,
    ServerOptions options,
    Shelf<Spectation.Seal> seals,
    Random luck) : Feature, ISpectationServiceHandler<Session>, IJoinServiceHandler<TableSocket>, IGameServiceHandler<TableSocket>
{
    /// <summary>
    /// SpectateGame wants exactly three parts, so a table or user id that held this character could
    /// never be joined.
    /// </summary>
    private const char Between = '.';
    private const int MostListed = 32;

    /// <summary>Of one table. Everybody there gets what any of them sends.</summary>
    private const int MostWatchers = 40;

    private byte[] key = [];

    public override void Start()
    {
        // A secret is made only when none is stored, so passes handed out before a restart still
        // match afterwards.
        if (seals.Find(Shelf.House) is null) seals.Put(Shelf.House, new(luck.NewToken()));
        key = Luck.HashOf(seals.Find(Shelf.House)!.Secret);
        friendships.Blocked += (player, watcherId) =>
        {
            // A block takes effect at once: if the blocker is in a running game, the blocked
            // watcher is put out of it.
            if (tables.RunningOf(player) is { } played) tables.Change(played.Id, table => TurnAway(table, watcherId));
        };
    }

    public GetGamesToSpectateRes GetGamesToSpectate(Session caller, GetGamesToSpectateReq request) =>
        new() { Games = List(caller.UserId, Math.Min(request.GameCount, MostListed)) };

    public GetGamesToSpectateForOfficeRes GetGamesToSpectateForOffice(Session caller, GetGamesToSpectateForOfficeReq request) =>
        new() { Games = List(caller.UserId, MostListed) };

    public SpectateUserGameRes SpectateUserGame(Session caller, SpectateUserGameReq request)
    {
        // A game that the caller may not watch gets the same answer as no game at all.
        if (TableOf(request.UserId, caller.UserId) is not { } table || !MayWatch(caller.UserId, table))
            return new() { Result = SpectateUserGameResult.NO_ACTIVE_GAME };
        return new()
        {
            Result = SpectateUserGameResult.FOUND, SpectateData = PassFor(table, caller.UserId),
            Seat0 = Describe(table.Seats[0], caller.UserId), Seat1 = Describe(table.Seats[1], caller.UserId),
        };
    }

    public SpectateGameRes SpectateGame(TableSocket socket, SpectateGameReq request)
    {
        // Stays a failure unless the callback below runs to its end; Change runs it before
        // returning, but skips it if the table has become void.
        var answer = new SpectateGameRes { Success = false };
        // A socket that already attends a table is refused. The third part is dropped here because
        // the next check compares the whole id.
        if (audience.Find(socket) is not null || request.GameId?.Split(Between) is not [var tableId, var userId, _]) return answer;
        // Signs the first two parts again and compares the result with the whole id, so a change
        // to any part fails.
        if (!CryptographicOperations.FixedTimeEquals(Luck.HashOf(request.GameId), Luck.HashOf(Sealed(tableId, userId)))) return answer;
        // The right to watch is checked again, since a block or a lost friendship may have come
        // after the pass was made.
        if (tables.Find(tableId) is not { } found || accounts.Find(userId) is not { } account || !MayWatch(account.Id, found)) return answer;
        // Only developers can watch unseen.
        bool isIncognito = request.Incognito && options.IsStaging;
        tables.Change(tableId, table =>
        {
            // The watcher's earlier sockets go before the count, so that rejoining doesn't cost
            // him a second place.
            TurnAway(table, account.Id);
            if (audience.At(table).Count(attendee => attendee.IsWatcher) >= MostWatchers) return;
            watchers.Come(table, new Attendee(socket, table.Id, Seat.Nobody, account.Id, isIncognito));
            table.TellWhatSnapshotLacks(socket);
            // As Seat.Nobody he gets no coming roll, and a board wait of 0.
            answer = new SpectateGameRes
            {
                Success = true,
                GameState = table.SnapshotFor(Seat.Nobody, audience),
                GameConfig = table.Config(),
                MaxBetAmount = table.LargerStake(),
            };
        });
        return answer;
    }

    public GetSpectatorListRes GetSpectatorList(TableSocket socket, GetSpectatorListReq request) =>
        new() { SpectatorUserReps = watchers.RepsAt(tables.Look(socket), socket.UserId) };

    private void TurnAway(Table table, string watcherId)
    {
        // Copied to a list first, because leaving may change the audience while it is being
        // walked.
        foreach (var watcher in audience.At(table).Where(attendee => attendee.IsWatcher && attendee.UserId == watcherId).ToList())
        {
            watchers.Leave(table, watcher);
            watcher.Socket.Close();
        }
    }

    /// <summary>The game that somebody plays. If a resident was shown as playing and its game is over, the next one is opened.</summary>
    private Table? TableOf(string? userId, string watcherId)
    {
        // Open returns an unfinished game as it is, and may open none; RunningOf then decides what
        // the caller gets.
        if (residents.IsResident(userId) && friendNews.IsShownPlaying(watcherId, userId)) residentTables.Open(userId!);
        return tables.RunningOf(userId);
    }

    /// <summary>Nobody watches a player who has blocked him, and a private game is for its players' friends.</summary>
    private bool MayWatch(string watcherId, Table table)
    {
        string[] players = [.. table.Seats.Select(seat => seat.UserId).OfType<string>()];
        // One player's block shuts the watcher out of the whole table, while at a private one a
        // single player's friendship is enough.
        return !players.Any(player => friendships.HasBlocked(player, watcherId))
            && (!table.IsPrivate || players.Any(player => friendships.AreFriends(player, watcherId)));
    }

    /// <summary>People's games first, then the youngest.</summary>
    private List<GameToSpectate> List(string userId, int count)
    {
        // Comes before OnShow is read, so that games opened just now are listed too.
        residentTables.Fill();
        // True sorts above false, so descending order puts tables with people first. OnShow
        // returns only running games.
        return
        [
            .. tables.OnShow()
                .Where(table => table.SeatOf(userId) == Seat.Nobody)
                .Where(table => table.Seats.All(seat => !friendships.IsBlockBetween(seat.UserId, userId)))
                .OrderByDescending(table => (table.HasPeople(), table.StartedAt))
                .Take(count)
                .Select(table => new GameToSpectate
                {
                    SpectateData = PassFor(table, userId),
                    Seat0 = Describe(table.Seats[0], userId),
                    Seat1 = Describe(table.Seats[1], userId),
                    StartedSecsAgo = (int)(clock.Now - table.StartedAt!.Value).TotalSeconds,
                }),
        ];
    }

    private GameSeatData Describe(Seat seat, string readerId) =>
        new() { UserRep = seat.UserId is { } userId ? playerViews.For(readerId, userId) : null };

    private GameSpectateData PassFor(Table table, string userId) => new()
    {
        GameServerURL = urls.Tables, GameId = Sealed(table.Id, userId), RoomId = table.Room.Id, BetCoins = table.Room.Stake,
    };

    private string Sealed(string tableId, string userId)
    {
        // For table t1 and user u1 the pass is "t1.u1." and 64 hex digits. The same ids and key
        // give the same pass, on which the check in SpectateGame relies.
        string who = tableId + Between + userId;
        return who + Between + Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(who)));
    }

    [StoredAs("Spectation.Seal")]
    public sealed record Seal(string Secret);
}
