using BackgammonAI;
using Board;
using DataGameServer;
using DataMainServer.Auth;
using DataMainServer.CustomCodeGameService;
using NetworkClient.GameServer;
using NetworkClient.MainServer;
using GameJoinData = DataMainServer.Matchmaking.GameJoinData;

namespace LocalServer.Tests;

/// <summary>A guest who speaks through the generated clients over real sockets, and keeps a board of his own.</summary>
public sealed class RealPlayer(Uri server, string from) : IDisposable
{
    private const int None = BoardMove.NOT_SET;

    private readonly BackgammonAIWeighing brain =
        new KnowledgeOfTheGame(new DataFiles(new ServerOptions()), new Random(1)).BrainWith(Skill.Good);

    private int[] scheduled = [];

    public RealLine Main { get; } = new();

    public RealLine Table { get; } = new();

    public string Id { get; private set; } = "";

    public int Seat { get; private set; } = LocalServer.Seat.Nobody;

    public TableBoard Board { get; } = TableBoard.From(global::Board.BoardPreset.StartingPosition);

    public ServiceGameService Game { get; private set; } = null!;

    /// <summary>Two new guests sit down together. A search would bring each a resident first.</summary>
    /// <returns>The one who begins and the other, and the opening roll.</returns>
    public static (RealPlayer Starter, RealPlayer Other, int[] Roll) Meet(Uri server, string from = "127.0.0.1")
    {
        RealPlayer[] both = [SignIn(server, from), SignIn(server, from)];
        var services = Array.ConvertAll(both, player => new ServiceCustomCodeGameService(player.Main.Calls));
        foreach (var (player, service) in both.Zip(services)) service.OnGameStart += player.Main.Keep;
        int code = both[0].Main.Ask(services[0].CreateNewGame(new() { BetRoomId = "room0" })).GameCode;
        both[1].Main.Ask(services[1].JoinGame(new() { GameCode = code }));
        both[1].Main.Ask(services[1].AcceptGame(new()));
        foreach (var player in both) player.Sit(player.Main.Next<GameStartEvt>().GameStartData!);

        var start = both[0].Table.Next<StartGameEvt>();
        var (starter, other) = both[0].Seat == start.StartingSeatId ? (both[0], both[1]) : (both[1], both[0]);
        return (starter, other, [.. start.Rolls![^1].Dice!.OrderDescending()]);
    }

    public static RealPlayer SignIn(Uri server, string from = "127.0.0.1")
    {
        var player = new RealPlayer(server, from);
        player.SignIn();
        return player;
    }

    public ServiceJoinService Connect(string address)
    {
        Game = new ServiceGameService(Table.Calls);
        Game.OnStartGame += Table.Keep;
        Game.OnEndTurn += Table.Keep;
        Game.OnDoubleRequested += Table.Keep;
        Game.OnGameWon += Table.Keep;
        Game.OnCheckerMoved += e => Replay(e.SeatId, e.SourcePos, e.TargetPos, e.Undo);
        Game.OnCheckerExitBar += e => Replay(e.SeatId, None, e.TargetPos, e.Undo);
        Game.OnCheckerBearOff += e => Replay(e.SeatId, e.SourcePos, None, e.Undo);
        Table.Open(new Uri(address), from);
        return new ServiceJoinService(Table.Calls);
    }

    public List<TableMove> Think(int[] roll)
    {
        int[] dice = roll[0] == roll[1] ? [.. roll, .. roll] : roll;
        return Board.Follow(brain.ThinkMove(Board.ToInput(Seat, dice)), Seat, dice);
    }

    public int[] Roll()
    {
        Game.DiceRolled(new DiceRolledMsg());
        Table.Flush();
        return scheduled;
    }

    public void Play(TableMove move, bool takesBack = false)
    {
        var (undo, dice) = (takesBack ? new UndoData { CheckerWasHit = move.DidHit } : null, move.Dice.ToList());
        if (takesBack) Board.TakeBack(Seat, move);
        else Board.Make(Seat, move);
        if (move.Source == None) Game.CheckerExitBar(new() { TargetPos = move.Target, RollsConsumed = dice, Undo = undo });
        else if (move.Target == None) Game.CheckerBearOff(new() { SourcePos = move.Source, RollsConsumed = dice, Undo = undo });
        else Game.CheckerMoved(new() { SourcePos = move.Source, TargetPos = move.Target, RollsConsumed = dice, Undo = undo });
        Table.Flush();
    }

    public void HandOver(RealPlayer other)
    {
        Game.EndTurn(new EndTurnMsg());
        Table.Flush();
        other.scheduled = [.. other.Table.Next<EndTurnEvt>().NextScheduledDiceRoll!];
    }

    public void Dispose()
    {
        Main.Dispose();
        Table.Dispose();
    }

    private void SignIn()
    {
        var auth = new ServiceAuthService(Main.Calls);
        Main.Open(new Uri(server, ServerUrls.MainPath), from);
        string token = Main.Ask(auth.NewGuest(new NewGuestReq())).AuthToken!;
        Id = Main.Ask(auth.Authenticate(new AuthenticateReq { AuthTokenList = [token] })).UserRep!.UserId!;
    }

    private void Sit(GameJoinData seat)
    {
        var join = Connect(seat.GameServerURL!);
        Table.Ask(join.JoinGame(new() { GameId = seat.GameId, SeatId = seat.SeatId, ConnectionToken = seat.GameConnectToken }));
        Seat = seat.SeatId;
        Game.Ready(new ReadyMsg());
        Table.Flush();
    }

    private void Replay(int seat, int source, int target, UndoData? undo)
    {
        var move = new TableMove(source, target, [], undo is { CheckerWasHit: true });
        if (undo is null) Board.Make(seat, move);
        else Board.TakeBack(seat, move);
        Table.Keep(move);
    }
}
