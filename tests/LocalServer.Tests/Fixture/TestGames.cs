using Board;
using DataGameServer;
using DataMainServer.Matchmaking;
using DataMainServer.Spectation;
using BoardPreset = Board.BoardPreset;

namespace LocalServer.Tests;

/// <summary>Short ways to a table, and to a game that is over.</summary>
public static class TestGames
{
    public const string FirstRoom = "room0";

    /// <summary>The first player begins with 6 and 5, and has one checker left to bear off.</summary>
    public static TableSetup AboutToWin(GameWinType type = GameWinType.NORMAL) => new()
    {
        Position = new BoardPreset
        {
            BlackBoardCheckers = [new(0, 1)],
            BlackHomeCheckers = 14,
            WhiteBoardCheckers = [new(type == GameWinType.BACKGAMMON ? 20 : 5, 5), new(4, 5), new(3, type == GameWinType.NORMAL ? 4 : 5)],
            WhiteHomeCheckers = type == GameWinType.NORMAL ? 1 : 0,
        },
        Dice = [6, 5],
        IsOpponentObliging = true,
    };

    /// <summary>The same from the other side.</summary>
    public static TableSetup AboutToLose(GameWinType type = GameWinType.NORMAL)
    {
        var (win, position) = (AboutToWin(type), AboutToWin(type).Position!);
        return win with
        {
            Position = new BoardPreset
            {
                BlackBoardCheckers = position.WhiteBoardCheckers, BlackHomeCheckers = position.WhiteHomeCheckers,
                WhiteBoardCheckers = position.BlackBoardCheckers, WhiteHomeCheckers = position.BlackHomeCheckers,
            },
            Dice = [5, 6],
        };
    }

    /// <summary>The next table with a person begins so, however it comes about.</summary>
    public static void NextTable(this TestServer server, TableSetup setup) => server.Get<Seating>().NextSetup = setup;

    /// <summary>
    /// A whole game in no time, with its stakes, XP and whatever features count; against a resident unless another is
    /// named.
    /// </summary>
    /// <param name="resigns">The loser does.</param>
    public static GameWonEvt FinishGame(
        this TestServer server,
        string userId,
        bool wins = true,
        string room = FirstRoom,
        GameWinType type = GameWinType.NORMAL,
        bool resigns = false,
        string? against = null,
        bool isPrivate = false,
        int cube = 1) => server.Do((Tables tables) =>
        {
            var (referee, place) = (server.Get<Referee>(), RoomOf(server, room));
            against ??= server.Get<Residents>()
                .FindOpponent(server.Get<Accounts>().Get(userId).Level, place, [userId, .. tables.Seated()])!.Id;
            var setup = wins ? AboutToWin(type) : AboutToLose(type);
            var (seat, _) = server.Get<Seating>().Open(place, new Entrant(userId), new Entrant(against), isPrivate, setup);
            return tables.Change(seat.GameId, table =>
            {
                referee.Ready(table, 0);
                referee.Ready(table, 1);
                Assert.True(table.Phase == TablePhase.Running, "One of the two lacks the stake.");
                server.Get<Cashier>().Raise(table, (cube - 1) * place.Stake);
                if (resigns) referee.Resign(table, 1 - table.Turn.Seat);
                else referee.Move(table, table.Turn.Seat, new TableMove(23, BoardMove.NOT_SET, [6]));
            })!.Result!;
        });

    /// <summary>Two people at a table without a search, both ready.</summary>
    public static (TestSeat First, TestSeat Second) Seat(
        this TestServer server, TestPlayer first, TestPlayer second, TableSetup? setup = null, string room = FirstRoom,
        bool isPrivate = false)
    {
        var seats = server.Do((Seating seating) => seating.Open(RoomOf(server, room), new(first.Id), new(second.Id), isPrivate, setup));
        var (one, other) = (new TestSeat(server, seats.First), new TestSeat(server, seats.Second));
        return (one.Ready(), other.Ready());
    }

    /// <summary>Begins to search in a room of any kind.</summary>
    public static void Search(this TestServer server, TestPlayer player, string room = FirstRoom) => player.Send(RoomOf(server, room) switch
    {
        { Kind: RoomKind.Arena } => new StartMatchmakingArenaReq { RoomId = room },
        { Kind: RoomKind.Tournament } => new StartMatchmakingTournamentReq { RoomId = room },
        { Mode: GameMode.HYPERGAMMON } => new StartMatchmakingHypergammonReq { RoomId = room },
        var bet => new StartMatchmakingBetReq { RoomId = room, GameMode = bet.Mode },
    });

    /// <summary>Searches, accepts whoever is found, joins and is ready.</summary>
    public static TestSeat FindGame(this TestServer server, TestPlayer player, string room = FirstRoom)
    {
        server.Search(player, room);
        player.WaitFor<MatchFoundEvt>();
        player.Send(new AcceptMatchReq());
        return new TestSeat(server, player.WaitFor<GameStartEvt>().StartData!).Ready();
    }

    /// <summary>
    /// For a test whose own player is a real client: this one searches, and accepts, joins and gets ready as time passes. It waits
    /// ten seconds for a person.
    /// </summary>
    /// <returns>What gives its seat once it has one.</returns>
    public static Func<TestSeat?> AwaitOpponent(
        this TestServer server, TestPlayer player, string room = FirstRoom, bool playsByItself = true)
    {
        TestSeat? seat = null;
        player.Pushed += push =>
        {
            if (push is MatchFoundEvt) server.After(TimeSpan.Zero, () => player.Send(new AcceptMatchReq()));
            var joinData = (push as GameStartEvt)?.StartData ?? (push as DataMainServer.Rematch.JoinNewGameEvt)?.GameStartData;
            if (joinData is not null)
                server.After(TimeSpan.Zero, () => seat = new TestSeat(server, joinData) { PlaysByItself = playsByItself }.Ready());
        };
        server.Search(player, room);
        return () => seat;
    }

    public static TestSeat Watch(this TestServer server, TestPlayer watcher, string playerId, bool incognito = false) =>
        new(server, watcher.Call<SpectateUserGameRes>(new SpectateUserGameReq { UserId = playerId }).SpectateData!, incognito);

    private static Room RoomOf(TestServer server, string id) =>
        server.Get<Rooms>().Find(id) ?? throw new ArgumentException($"There is no room {id}.");
}
