/*
 * Plays or watches one game over a table socket, keeping its own copy of the board, dice and turn.
 * TryJoin fills that copy through Restore, and Follow then updates it from each push. Moves and
 * rolls made here change the copy before they are sent, but the turn passes only when a push says
 * so. Step picks the next action from this state; with PlaysByItself set, PlanStep repeats it on
 * the test's clock, so nothing happens until time is run.
 */
using BackgammonAI;
using Board;
using DataGameServer;
using DataMainServer.Matchmaking;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>A bare connection at a table. Like the client, it knows the game only from its snapshot and the events since.</summary>
public sealed class TestSeat : TestSocket
{
    private const int None = BoardMove.NOT_SET;

    /// <summary>
    /// Built once and shared by all seats; each seat takes its own brain from it.
    /// </summary>
    private static readonly KnowledgeOfTheGame knowledge = new(new DataFiles(new ServerOptions()), new Random(1));

    private readonly BackgammonAIWeighing brain = knowledge.BrainWith(Skill.Good);
    private readonly TestServer server;
    private readonly TBase request;
    /// <summary>
    /// Each move with the dice as they stood before it, the latest on top, for Undo.
    /// </summary>
    private readonly Stack<(TableMove Move, List<int> DiceBefore)> made = [];
    /// <summary>
    /// The roll that the server has announced for a turn, known before it is thrown.
    /// </summary>
    private int[] scheduled = [];
    /// <summary>
    /// What is left to play. Null means not yet rolled; empty means rolled and all used.
    /// </summary>
    private List<int>? dice;
    private int active;
    private bool isRunning, hasOffered, isStepPlanned;

    /// <summary>Joins, and is not ready yet.</summary>
    public TestSeat(TestServer server, GameJoinData seat)
        : this(server, seat.SeatId,
            new JoinGameReq { GameId = seat.GameId, SeatId = seat.SeatId, ConnectionToken = seat.GameConnectToken }) =>
        JoinData = seat;

    /// <summary>Watches.</summary>
    public TestSeat(TestServer server, GameSpectateData game, bool incognito = false)
        : this(server, Seat.Nobody, new SpectateGameReq { GameId = game.GameId, Incognito = incognito })
    {
    }

    private TestSeat(TestServer server, int number, TBase request) : base(server, ServerUrls.TablesPath)
    {
        (this.server, Number, this.request) = (server, number, request);
        // Follow listens before the join, so that no push after the snapshot is missed.
        Pushed += Follow;
        Assert.True(TryJoin(), "The table has refused.");
    }

    public int Number { get; }

    public GameJoinData JoinData { get; } = new();

    /// <summary>Of the latest join.</summary>
    public GameState Snapshot { get; private set; } = new();

    public TableBoard Board { get; private set; } = new([]);

    /// <summary>
    /// The current bet for a player, the largest bet for a watcher, until a change is pushed.
    /// </summary>
    public long Stake { get; private set; }

    public GameWonEvt? Result { get; private set; }

    /// <summary>
    /// False while an own offer of a double awaits its answer, so Step does nothing meanwhile.
    /// </summary>
    public bool IsOnTurn => isRunning && active == Number && !hasOffered;

    public bool IsAsked { get; private set; }

    public bool HasRolled => dice is not null;

    public bool TakesDoubles { get; set; } = true;

    public List<TableMove> Moves => Board.FindMoves(Number, [.. dice ?? []]);

    /// <summary>From now on it takes a step a second whenever it is waited for, as time passes on the server or the stage.</summary>
    public bool PlaysByItself
    {
        get;
        set
        {
            field = value;
            PlanStep();
        }
    }

    /// <summary>On a new socket.</summary>
    public bool TryJoin()
    {
        Connect();
        Pushes.Clear();
        // The kind of request decides between playing and watching. A refusal returns false and
        // leaves the old state as it was.
        if (request is JoinGameReq && Call<JoinGameRes>(request) is { Success: true } joined)
            Restore(joined.GameState!, joined.GamePrivateSeatState!.CurrentBetCoins);
        else if (request is SpectateGameReq && Call<SpectateGameRes>(request) is { Success: true } watching)
            Restore(watching.GameState!, watching.MaxBetAmount);
        else return false;
        return true;
    }

    public TestSeat Ready()
    {
        Send(new ReadyMsg());
        return this;
    }

    public void Roll()
    {
        // The dice come from the announced roll, not from an answer to the message.
        dice = Unfold(scheduled);
        Send(new DiceRolledMsg());
    }

    /// <summary>Points as on the wire; -1 is the bar or the tray.</summary>
    public void Move(int source, int target, params int[] used) => Move(new TableMove(source, target, used));

    public void Move(TableMove move)
    {
        // The dice are copied because the next line removes from the same list. With 6 and 5 left,
        // a move by 6 stores [6, 5] and leaves [5]; Undo brings [6, 5] back. A roll must come
        // first.
        made.Push((Board.Make(Number, move), [.. dice!]));
        foreach (int die in move.Dice) dice.Remove(die);
        Send(MessageOf(move, undo: null));
    }

    public void Undo()
    {
        (var move, dice) = made.Pop();
        Board.TakeBack(Number, move);
        Send(MessageOf(move, new UndoData { CheckerWasHit = move.DidHit }));
    }

    public void EndTurn() => Send(new EndTurnMsg());

    /// <returns>Whether the offer stands.</returns>
    public bool Double() => hasOffered = TryCall<DoubleRequestRes>(new DoubleRequestReq()) is { Result: DoubleRequestResult.SUCCESS };

    public void Answer(bool takes, long claimedIncrease = 0)
    {
        // Cleared before sending, so that Step cannot answer the same offer twice.
        IsAsked = false;
        Send(new DoubleResponseReq { Accepted = takes, BetIncrease = claimedIncrease });
    }

    public void Resign() => Send(new LeaveGameReq { Reason = LeaveGameReason.RESIGN });

    public void Say(string key, ChatMessageType type = ChatMessageType.PREDEFINED_TEXT) =>
        Send(new SendChatMessageReq { Message = new ChatMessageData { MessageType = type, Data = key } });

    /// <summary>Does the one thing that it is waited for, as a good player would.</summary>
    /// <returns>False if there is none.</returns>
    public bool Step()
    {
        // One call does one thing: a roll of 6 and 5 with both playable takes four, namely the
        // roll, two moves and the end of the turn. An offer is answered before anything else.
        if (!IsOpen || !(IsAsked || IsOnTurn)) return false;
        if (IsAsked) Answer(TakesDoubles);
        else if (dice is null) Roll();
        else if (BestMove([.. dice]) is { } move) Move(move);
        else EndTurn();
        return true;
    }

    public void PlayTurn()
    {
        while (IsOnTurn && Step())
        {
        }
    }

    /// <summary>Plays by itself until the game is over.</summary>
    public GameWonEvt PlayToEnd()
    {
        PlaysByItself = true;
        // Nothing here acts for the other seat. If no result comes within an hour of the test's
        // clock, the test fails.
        server.RunUntil(() => Result is not null, "end of the game", seconds: 3600);
        return Result!;
    }

    /// <summary>
    /// A double counts four times: 3 and 3 become 3, 3, 3, 3, while 5 and 2 stay as they are.
    /// </summary>
    private static List<int> Unfold(int[] roll) => roll[0] == roll[1] ? [.. roll, .. roll] : [.. roll];

    /// <summary>
    /// A missing source means entering from the bar, a missing target bearing off. An undo is the
    /// same message with its Undo filled.
    /// </summary>
    private static TBase MessageOf(TableMove move, UndoData? undo) => (move.Source, move.Target) switch
    {
        (None, var target) => new CheckerExitBarMsg { TargetPos = target, RollsConsumed = [.. move.Dice], Undo = undo },
        (var source, None) => new CheckerBearOffMsg { SourcePos = source, RollsConsumed = [.. move.Dice], Undo = undo },
        var (source, target) => new CheckerMovedMsg { SourcePos = source, TargetPos = target, RollsConsumed = [.. move.Dice], Undo = undo },
    };

    private static SeatCheckers CheckersOf(BoardStatePerSeat state) => new()
    {
        Points = [.. Enumerable.Range(0, GameBoardRules.PointCount)
            .Select(point => (int)state.BoardCheckers!.GetValueOrDefault((sbyte)point))],
        Bar = state.BarCheckers,
        Off = state.HomeCheckers,
    };

    private TableMove? BestMove(int[] left)
    {
        // The brain plans for all dice left, but only the first move is taken; Step asks again
        // after it. Null, when no move is found, makes Step end the turn.
        return Board.Follow(brain.ThinkMove(Board.ToInput(Number, left)), Number, left).FirstOrDefault();
    }

    private void Restore(GameState state, long stake)
    {
        var turn = state.ActivePlayer!;
        (Snapshot, Stake, Result) = (state, stake, state.WinState?.GameWonEvt);
        Board = new TableBoard([CheckersOf(state.BoardSeat0!), CheckersOf(state.BoardSeat1!)]);
        (isRunning, active) = (state.RunningState == GameRunningState.RUNNING, turn.SeatId);
        (hasOffered, IsAsked) = state.ActiveDoublingRequest is null ? default : (active == Number, 1 - active == Number);
        scheduled = [.. turn.RolledDice ? turn.DiceRoll! : turn.ScheduledDiceRoll!];
        dice = turn.RolledDice ? Unfold(scheduled) : null;
        // Remove takes one die at a time, so 3, 3 with one 3 consumed leaves three. Consumed dice
        // presuppose a roll, as the list is null otherwise.
        foreach (int die in turn.ConsumedDiceRolls!) dice!.Remove(die);
        made.Clear();
        PlanStep();
    }

    private void Follow(TBase push)
    {
        switch (push)
        {
            // The last roll of the list opens the game and counts as thrown, so the starter moves
            // without calling Roll.
            case StartGameEvt start:
                (isRunning, active, scheduled) = (true, start.StartingSeatId, [.. start.Rolls![^1].Dice!.OrderDescending()]);
                dice = Unfold(scheduled);
                break;
            case EndTurnEvt end:
                (active, dice, scheduled) = (1 - end.SeatId, null, [.. end.NextScheduledDiceRoll ?? []]);
                made.Clear();
                break;
            case EndSelfTurnEvt end: (active, dice) = (1 - end.SeatId, null); break;
            case CheckerMovedEvt e: Replay(e.SeatId, new TableMove(e.SourcePos, e.TargetPos, []), e.Undo); break;
            case CheckerExitBarEvt e: Replay(e.SeatId, new TableMove(None, e.TargetPos, []), e.Undo); break;
            case CheckerBearOffEvt e: Replay(e.SeatId, new TableMove(e.SourcePos, None, []), e.Undo); break;
            case DoubleRequestedEvt: IsAsked = Number != Seat.Nobody; break;
            case DoubleResponseEvt: hasOffered = IsAsked = false; break;
            case BetCoinsChangedEvt bet: Stake = bet.BetCoins; break;
            case GameWonEvt won: (Result, isRunning, IsAsked) = (won, false, false); break;
        }
        PlanStep();
    }

    private void Replay(int seat, TableMove move, UndoData? undo)
    {
        // The event carries no dice, and none are needed to change the board. Taking back needs to
        // know whether a checker was hit, to put it back.
        if (undo is null) Board.Make(seat, move);
        else Board.TakeBack(seat, move with { DidHit = undo.CheckerWasHit });
    }

    private void PlanStep()
    {
        // The flag allows one pending step. Without it, each push would add another and the seat
        // would play faster than once a second.
        if (!PlaysByItself || isStepPlanned || !(IsAsked || IsOnTurn)) return;
        isStepPlanned = true;
        server.After(TimeSpan.FromSeconds(1), () =>
        {
            // Cleared before Step, whose own pushes may plan the next one. Step looks at the state
            // anew, since a second has passed.
            isStepPlanned = false;
            if (PlaysByItself && Step()) PlanStep();
        });
    }
}
