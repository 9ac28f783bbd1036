/*
 * Keeps the games that wait for their start in a table, each row with a code, a host, perhaps a
 * guest, and a room. CreateNewGame adds the row, JoinGame fills the guest's seat, and AcceptGame,
 * called by the guest, deletes the row and opens the game through PrivateTables. Quit takes a
 * player out of his game and tells the other one. It runs before he hosts or joins another,
 * because Of expects to find him in one row at most.
 */
using DataMainServer.CustomCodeGameService;

namespace LocalServer;

/// <summary>
/// Games that anybody can join who knows their code of six digits. A player takes part in one at most, and only while he is online.
/// </summary>
[StoredAs("CodeGames")]
public sealed class CodeGames(
    Database db, PrivateTables privateTables, Friendships friendships, Accounts accounts, Quotas quotas, Sessions sessions, Random luck)
    : Feature, ICustomCodeGameServiceHandler<Session>
{
    /// <summary>
    /// The upper bound is left out by Random.Next, so codes run from 100000 to 999999 and have no
    /// leading zero.
    /// </summary>
    private const int LowestCode = 100_000, BeyondCodes = 1_000_000;

    /// <summary>
    /// UNIQUE keeps a player from hosting two games or being a guest in two, but not from being
    /// host in one and guest in another; Quit sees to that. Many rows may have no guest, since
    /// SQLite doesn't count NULLs as equal.
    /// </summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE code_games (
            code INTEGER PRIMARY KEY, host TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE,
            guest TEXT UNIQUE REFERENCES accounts ON DELETE SET NULL, room TEXT NOT NULL);
        """,
    ];

    /// <summary>
    /// Of finds a player in either role, so the comparison is needed to answer false for a host.
    /// </summary>
    public bool HasJoined(string userId) => Of(userId)?.Guest == userId;

    public List<string> Guests() => db.All<string>($"SELECT guest FROM code_games WHERE guest IS NOT NULL");

    public bool IsHostOf(int code, string? userId) => Find(code) is { } game && game.Host == userId;

    public override void Start()
    {
        // A game lasts only while its players are online, so rows from an earlier run are
        // worthless.
        db.Run($"DELETE FROM code_games");
        friendships.Blocked += (one, other) =>
        {
            // CodeGame is a record and compares by value, so this holds when both are in the same
            // game. Whoever of them has blocked, the guest goes and the host keeps his code.
            if (Of(one) is { Guest: { } guest } game && game == Of(other)) SendAway(guest, game);
        };
    }

    public override void SignedOut(Session session, string userId) => Quit(userId);

    public CreateNewGameRes CreateNewGame(Session caller, CreateNewGameReq request)
    {
        // Looked up before Quit, so if this fails, the caller's earlier game is still there.
        var room = privateTables.RoomOf(request.BetRoomId);
        Quit(caller.UserId);
        int code;
        // Draws again until the code belongs to no waiting game; codes of ended games can return.
        do code = luck.Next(LowestCode, BeyondCodes);
        while (Find(code) is not null);
        db.Run($"INSERT INTO code_games VALUES ({code}, {caller.UserId}, NULL, {room.Id})");
        return new() { GameCode = code };
    }

    public DestroyGameRes DestroyGame(Session caller, DestroyGameReq request)
    {
        // Has to be asked before Quit, after which the caller is in no row anyway. He is also in
        // none once AcceptGame has deleted it, and then PrivateTables has to call the game off.
        if (Of(caller.UserId) is null) privateTables.CallOff(caller.UserId);
        Quit(caller.UserId);
        return new();
    }

    public JoinGameRes JoinGame(Session caller, JoinGameReq request)
    {
        // Used before the code is looked up, so wrong codes count too.
        quotas.Use(Limits.GameCodes, caller.UserId);
        // A block gets the same answer as a code that doesn't exist, so the caller isn't told of
        // it.
        if (Find(request.GameCode) is not { } game || game.Host == caller.UserId || friendships.IsBlockBetween(game.Host, caller.UserId))
            return new() { Result = JoinGameResult.INVALID_CODE };
        if (game.Guest is null)
        {
            // Only now does the caller leave his earlier game, so a failed attempt doesn't cost
            // him that. It must happen before the update, or he would be in two rows and Quit
            // could take him out of the wrong one.
            Quit(caller.UserId);
            db.Run($"UPDATE code_games SET guest = {caller.UserId} WHERE code = {game.Code}");
            sessions.Of(game.Host).PushOpponentChanged(new() { OpponentUserRep = accounts.RepOf(caller.UserId) });
        }
        else if (game.Guest != caller.UserId)
        {
            return new() { Result = JoinGameResult.SOMEONE_ALREADY_JOINED };
        }
        return new() { Result = JoinGameResult.SUCCESS, BetRoomId = game.RoomId, CreatorUserRep = accounts.RepOf(game.Host) };
    }

    public LeaveGameRes LeaveGame(Session caller, LeaveGameReq request)
    {
        if (Of(caller.UserId) is null) privateTables.CallOff(caller.UserId);
        Quit(caller.UserId);
        return new();
    }

    /// <summary>
    /// Starts the game. The answer has no status, so if it can't start, both are told that it is destroyed. If only the guest can't play, he is sent away,
    /// and somebody else may join.
    /// </summary>
    public AcceptGameRes AcceptGame(Session caller, AcceptGameReq request)
    {
        if (Of(caller.UserId) is not { } game || game.Guest != caller.UserId) throw new Refusal("The caller has joined no game");
        // If the host can't sit either, this is passed over and the game ends for both further
        // down.
        if (privateTables.CanSit(game.Host, game.RoomId) && !privateTables.CanSit(caller.UserId, game.RoomId))
        {
            SendAway(caller.UserId, game);
            return new();
        }
        // Delete is used instead of Quit, which would tell the guest that the game is destroyed
        // just before it starts.
        Delete(game);
        var host = sessions.Of(game.Host);
        // TryOpen gives no seats if the game can't start; the pattern then fails and both hear
        // that it is destroyed.
        if (privateTables.TryOpen(game.RoomId, game.Host, caller.UserId) is var (hostSeat, guestSeat))
        {
            host.PushGameStart(new GameStartEvt { OpponentUserRep = accounts.RepOf(caller.UserId), GameStartData = hostSeat });
            caller.PushGameStart(new GameStartEvt { OpponentUserRep = accounts.RepOf(game.Host), GameStartData = guestSeat });
        }
        else
        {
            host.PushGameDestroyed(new() { GameCode = game.Code });
            caller.PushGameDestroyed(new() { GameCode = game.Code });
        }
        return new();
    }

    private CodeGame? Find(int code) => db.One<CodeGame>($"SELECT * FROM code_games WHERE code = {code}");

    /// <summary>
    /// For a game without a guest the comparison with NULL is never true, so only its host finds
    /// it.
    /// </summary>
    private CodeGame? Of(string userId) => db.One<CodeGame>($"SELECT * FROM code_games WHERE {userId} IN (host, guest)");

    private void Delete(CodeGame game) => db.Run($"DELETE FROM code_games WHERE code = {game.Code}");

    private void SendAway(string guest, CodeGame game)
    {
        // Quit frees the seat and tells the host, but not the guest who leaves, so he is told
        // separately.
        Quit(guest);
        sessions.Of(guest).PushGameDestroyed(new() { GameCode = game.Code });
    }

    /// <summary>Takes a player out of his game. It ends with its host; a guest leaves his seat free.</summary>
    private void Quit(string userId)
    {
        if (Of(userId) is not { } game) return;
        if (game.Host == userId)
        {
            Delete(game);
            if (game.Guest is { } guest) sessions.Of(guest).PushGameDestroyed(new() { GameCode = game.Code });
            return;
        }
        db.Run($"UPDATE code_games SET guest = NULL WHERE code = {game.Code}");
        // An event without an opponent shows the host that the seat is free again; his code stays
        // valid.
        sessions.Of(game.Host).PushOpponentChanged(new());
    }

    private sealed record CodeGame(int Code, string Host, string? Guest, string RoomId);
}
