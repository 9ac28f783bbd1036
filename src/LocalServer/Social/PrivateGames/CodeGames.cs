using DataMainServer.CustomCodeGameService;

namespace LocalServer;

/// <summary>
/// Games that anybody can join who knows their six digits. A player takes part in one at most, and only while he is here.
/// </summary>
[StoredAs("CodeGames")]
public sealed class CodeGames(
    Database db, PrivateTables privateTables, Friendships friendships, Accounts accounts, Attempts attempts, Quotas quotas, Knocks knocks,
    Places places, Sessions sessions, ServerClock clock, Random luck)
    : Feature, ICustomCodeGameServiceHandler<Session>
{
    private const int LowestCode = 100_000, BeyondCodes = 1_000_000, MostTries = 10, TurnsAtOnce = 4;
    private const string WrongCode = "game code";

    /// <summary>A guest who hasn't accepted by then makes room for the next who has the code, unless he is the host's friend.</summary>
    private static readonly TimeSpan LongestThought = TimeSpan.FromSeconds(30);

    private static readonly TimeSpan Remembered = TimeSpan.FromMinutes(10);

    /// <summary>Less than a game takes.</summary>
    private static readonly TimeSpan Turn = TimeSpan.FromMinutes(2);

    /// <summary>By code, when its guest has come, and whose turn he has taken.</summary>
    private readonly Remembered<int, (DateTime At, (string, string) Turn)> joined = new(db);

    /// <summary>By code. Somebody was faster, or the host has changed his mind: whoever types it now hasn't guessed.</summary>
    private readonly Burdens<int> ended = new(clock, db);

    /// <summary>
    /// A code may be told to many, and one of them with ever new accounts would end each game of this host, or keep its seat. So strangers of one
    /// origin have a few turns at once, and the next when the first is over. Two who can't agree on the stake need some, too.
    /// </summary>
    private readonly Burdens<(string Host, string Whose)> turns = new(clock, db);

    public override string[] Schema =>
    [
        """
        CREATE TABLE code_games (
            code INTEGER PRIMARY KEY, host TEXT NOT NULL UNIQUE REFERENCES accounts ON DELETE CASCADE,
            guest TEXT UNIQUE REFERENCES accounts ON DELETE SET NULL, room TEXT NOT NULL);
        """,
    ];

    public bool HasJoined(string userId) => Of(userId)?.Guest == userId;

    public List<string> Guests() => db.All<string>($"SELECT guest FROM code_games WHERE guest IS NOT NULL");

    public bool IsHostOf(int code, string? userId) => Find(code) is { } game && game.Host == userId;

    public override void Start()
    {
        db.Run($"DELETE FROM code_games");
        friendships.Barred += (one, other) =>
        {
            if (Of(one) is not { Guest: { } guest } game || game != Of(other)) return;
            SendAway(guest, game);
        };
    }

    public override void SignedOut(Session session, string userId) => Quit(userId);

    public CreateNewGameRes CreateNewGame(Session caller, CreateNewGameReq request)
    {
        var room = privateTables.RoomOf(request.BetRoomId);
        Quit(caller.UserId);
        int code, tries = 0;
        // Those that ended lately anybody may try for nothing.
        do code = luck.Next(LowestCode, BeyondCodes);
        while (Find(code) is not null || (ended.Of(code) > TimeSpan.Zero && ++tries < MostTries));
        db.Run($"INSERT INTO code_games VALUES ({code}, {caller.UserId}, NULL, {room.Id})");
        return new() { GameCode = code };
    }

    public DestroyGameRes DestroyGame(Session caller, DestroyGameReq request)
    {
        if (Of(caller.UserId) is null) privateTables.CallOff(caller.UserId);
        Quit(caller.UserId);
        return new();
    }

    /// <summary>Six digits are soon tried through with many accounts, so all of one place count together.</summary>
    public JoinGameRes JoinGame(Session caller, JoinGameReq request)
    {
        var meant = Find(request.GameCode);
        // Whoever sits beside his host, or is his friend, pays for no wrong codes of others there.
        bool isFriend = meant is not null && friendships.AreFriends(meant.Host, caller.UserId);
        bool isStranger = !isFriend && (meant is null || sessions.PlaceOf(meant.Host) != caller.Place);
        if ((!isFriend && attempts.AreUsedUp(caller.UserId, WrongCode))
            || (isStranger && quotas.AreUsedUp(Scarce.WrongGameCode, caller.Place, account: caller.UserId)))
        {
            throw new Refusal("Too many wrong codes");
        }
        if (meant is not { } game || game.Host == caller.UserId || friendships.AreBarred(game.Host, caller.UserId))
        {
            if (ended.Of(request.GameCode) == TimeSpan.Zero)
            {
                attempts.Count(caller.UserId, WrongCode);
                quotas.Use(Scarce.WrongGameCode, caller.Place, account: caller.UserId);
            }
            return new() { Result = JoinGameResult.INVALID_CODE };
        }
        bool isFree = game.Guest is null || (game.Guest != caller.UserId && !friendships.AreFriends(game.Host, game.Guest)
            && clock.Now - joined.Of(game.Code).At > LongestThought);
        // Nobody uses up those of strangers who needs none himself.
        var turn = (game.Host, (isStranger ? places.OriginOf(caller.UserId) : null) ?? caller.UserId);
        bool hasTurn = !isStranger || turns.Of(turn) <= Turn * (TurnsAtOnce - 1);
        if (isFree && hasTurn && knocks.TryAt(game.Host, caller.UserId, Knock.CodeGame))
        {
            if (game.Guest is { } idle) SendAway(idle, game);
            Quit(caller.UserId);
            turns.Add(turn, Turn);
            joined[game.Code] = (clock.Now, turn);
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
    /// The answer has no status: a game that can't start is destroyed, for both if it is the host who can't play. The code may be known to many, and
    /// no other of them ends it for the rest.
    /// </summary>
    public AcceptGameRes AcceptGame(Session caller, AcceptGameReq request)
    {
        if (Of(caller.UserId) is not { } game || game.Guest != caller.UserId) throw new Refusal("The caller has joined no game");
        if (privateTables.CanSit(game.Host, game.RoomId) && !privateTables.CanSit(caller.UserId, game.RoomId))
        {
            SendAway(caller.UserId, game);
            return new();
        }
        Delete(game);
        var host = sessions.Of(game.Host);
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

    private CodeGame? Of(string userId) => db.One<CodeGame>($"SELECT * FROM code_games WHERE {userId} IN (host, guest)");

    private void Delete(CodeGame game)
    {
        joined.Remove(game.Code);
        ended.Add(game.Code, Remembered);
        db.Run($"DELETE FROM code_games WHERE code = {game.Code}");
    }

    private void SendAway(string guest, CodeGame game)
    {
        Quit(guest);
        sessions.Of(guest).PushGameDestroyed(new() { GameCode = game.Code });
    }

    /// <summary>A host takes his game with him; a guest leaves his seat free.</summary>
    private void Quit(string userId)
    {
        if (Of(userId) is not { } game) return;
        if (game.Host == userId)
        {
            Delete(game);
            if (game.Guest is { } guest) sessions.Of(guest).PushGameDestroyed(new() { GameCode = game.Code });
            return;
        }
        // Whoever only looks at the stake has hardly had his turn.
        var (joinedAt, turn) = joined.Of(game.Code);
        var unused = Turn * (1 - ((clock.Now - joinedAt) / LongestThought));
        if (unused > TimeSpan.Zero) turns.Add(turn, -unused);
        db.Run($"UPDATE code_games SET guest = NULL WHERE code = {game.Code}");
        sessions.Of(game.Host).PushOpponentChanged(new());
    }

    private sealed record CodeGame(int Code, string Host, string? Guest, string RoomId);
}
