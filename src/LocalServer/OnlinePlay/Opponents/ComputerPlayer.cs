using BackgammonAI;
using DataMainServer.Matchmaking;

namespace LocalServer;

/// <summary>
/// Plays a seat for a resident or a bot: a step at a time with a pause before each, before the same referee as a person. Its brain
/// is shown the checkers, and the dice only once they are rolled.
/// </summary>
public sealed class ComputerPlayer(
    Referee referee, Doubling doubling, SmallTalk smallTalk, ResidentBoards boards, KnowledgeOfTheGame knowledge, Random luck)
{
    /// <summary>It thinks longer the more good turns it can choose from, but no longer for more than this.</summary>
    private const int MostWeighed = 5;

    /// <summary>In a competition a win is worth more than the stake, so it takes a double even with one chance in ten.</summary>
    private const float WorthOfWin = 0.6f;

    /// <summary>The moves with which it plays the roll of the seat on turn.</summary>
    public List<TableMove> Think(Table table, ComputerSeat player)
    {
        var turn = table.Turn;
        var input = table.Board.ToInput(turn.Seat, turn.DiceLeft());
        return table.Board.Follow(BrainOf(player).ThinkMove(input), turn.Seat, turn.DiceLeft());
    }

    public void Notice(Table table, int seat)
    {
        var player = table.Seats[seat].Computer!;
        knowledge.Prepare();
        if (!IsWaitedFor(table, seat)) player.StepsAt = null;
        else player.StepsAt ??= table.Phase == TablePhase.Created ? table.Clock.Now : EarliestStep(table, player) + Pause(table, seat);
    }

    /// <summary>The client has shown the opening sooner than was reckoned, so the computer needn't wait for it any more.</summary>
    public void StopWaiting(Table table)
    {
        if (table.Seats[table.Turn.Seat].Computer is not { Plan: null } player) return;
        var soon = table.Clock.Now + Pause(table, table.Turn.Seat);
        if (player.StepsAt is not { } at || soon < at) player.StepsAt = soon;
    }

    public void Step(Table table, int seat)
    {
        var player = table.Seats[seat].Computer!;
        player.StepsAt = null;
        bool usesCube = player is { IsEasy: false, IsObliging: false };
        if (table.Phase == TablePhase.Created) referee.Ready(table, seat);
        else if (Doubling.IsAsked(table, seat)) doubling.Answer(table, !usesCube || WantsToTake(table, seat, player));
        else if (table.Turn.IsRolled) Move(table, seat, player);
        else if (usesCube && doubling.MayOffer(table, seat) && WantsToDouble(table, seat, player)) doubling.Offer(table, seat);
        else
        {
            boards.BeforeRoll(table, seat);
            Insist(referee.Roll(table, seat));
            smallTalk.AfterRoll(table, seat);
        }
    }

    private static bool IsWaitedFor(Table table, int seat) => table.Phase switch
    {
        TablePhase.Created => !table.Seats[seat].IsReady,
        TablePhase.Running => table.Cube.OfferedAt is null ? table.Turn.Seat == seat : Doubling.IsAsked(table, seat),
        _ => false,
    };

    /// <summary>The first move waits until the other has seen who begins.</summary>
    private static TimeSpan EarliestStep(Table table, ComputerSeat player) =>
        table.Turn.Number == 0 && player.Plan is null
            ? table.Clock.TurnEndsAt - table.Clock.Limits.Turn - TimeLimits.GraceAfterOpening
            : table.Clock.Now;

    private static void Insist(bool isAllowed)
    {
        if (!isAllowed) throw new InvalidOperationException("The computer has broken the rules.");
    }

    private BackgammonAIWeighing BrainOf(ComputerSeat player) => knowledge.BrainWith(player.IsEasy ? Skill.Easy : Skill.OfLevel(player.Level));

    private bool WantsToTake(Table table, int seat, ComputerSeat player) =>
        BrainOf(player).WantsToTake(table.Board.ToInput(seat, []), Pairings.IsCompetition(table.Room) ? WorthOfWin : 0);

    private bool WantsToDouble(Table table, int seat, ComputerSeat player) =>
        BrainOf(player).WantsToDouble(table.Board.ToInput(seat, []), holdsCube: table.Cube.LastDoubler == 1 - seat);

    /// <summary>
    /// It looks at its roll, and the longer the more good ways there are to play it. Then its hand moves as quickly as anybody's.
    /// </summary>
    private TimeSpan Pause(Table table, int seat)
    {
        var (least, most) = Doubling.IsAsked(table, seat) ? (1.5, 4)
            : table.Turn.IsRolled && table.Seats[seat].Computer!.Plan is null ? Consider(table, seat)
            : (0.6, 1.2);
        return table.Room.Mode == GameMode.BLITZ ? luck.Seconds(least / 2, most / 2) : luck.Seconds(least, most);
    }

    /// <summary>How many seconds it thinks about a roll. The dice take one of them to come to rest.</summary>
    private (double Least, double Most) Consider(Table table, int seat)
    {
        var input = table.Board.ToInput(seat, table.Turn.DiceLeft());
        // A game among residents is mostly played in one go, when somebody asks for it. Counting turns would make that slow.
        int others = table.HasPeople() ? Math.Min(knowledge.BrainWith(Skill.Good).CountCloseTurns(input), MostWeighed) - 1 : 1;
        return (1.4 + (0.3 * others), 2 + (0.8 * others));
    }

    private void Move(Table table, int seat, ComputerSeat player)
    {
        player.Plan ??= new Queue<TableMove>(Think(table, player));
        if (player.Plan.TryDequeue(out var move))
        {
            Insist(referee.Move(table, seat, move));
            if (move.DidHit) smallTalk.AfterHit(table, seat);
            return;
        }
        player.Plan = null;
        Insist(referee.EndTurn(table, seat));
    }
}
