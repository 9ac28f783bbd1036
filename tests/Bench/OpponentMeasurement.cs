/*
 * Sets the computer's players against old and simple opponents, and turns the results into figures
 * with goals. Measure builds a server on a database in memory. Compare borrows only its judge and
 * plays matches without a table, while Play and Roll drive the server's referee at tables that
 * Start has made ready. Play also times how long the strongest player thinks, and Roll tests the
 * dice that the referee has recorded for each seat.
 */
using System.Diagnostics;
using BackgammonAI;
using Board;
using DataMainServer.Matchmaking;
using LocalServer;
using Trainer;

namespace Bench;

/// <summary>
/// Whether the opponents online are worth playing, at every level, and the dice fair. What concerns a table is tried before the tables'
/// own referee.
/// </summary>
internal sealed class OpponentMeasurement : IMeasurement
{
    private const int Games = 10_000, GamesOfLevel = 4000, GamesReviewed = 200, GamesAtTable = 500, Rolls = 1_000_000;

    private const int HighestLevel = 60;

    /// <summary>With 35 degrees of freedom, even dice pass this 999 times in 1,000.</summary>
    private const double HighestChiSquare = 66.6;

    private static readonly Room room = new("room", Group: 0, BetId: 0, Stake: 50, MinLevel: 1, Xp: 0);

    public string Name => "opponent";

    public IEnumerable<Figure> Measure()
    {
        // Measure is an iterator, so the database lives until the caller has taken the last
        // figure.
        using var db = Database.InMemory();
        var server = new Server(new ServerOptions(), db, new ServerUrls(new Uri("http://127.0.0.1")));
        var judge = server.Get<KnowledgeOfTheGame>().Judge;
        foreach (var figure in Compare(judge)) yield return figure;

        var (referee, player) = (server.Get<Referee>(), server.Get<ComputerPlayer>());
        // The array is filled inside Do. Roll is lazy, and would otherwise run only when the
        // caller asks for its figures, outside of Do.
        foreach (var figure in server.Do<Figure[]>(() => [.. Play(referee, player), .. Roll(referee)])) yield return figure;
    }

    private static IEnumerable<Figure> Compare(Judge judge)
    {
        // Each part gets players of its own, since the old best and the newcomer keep a TurnList
        // that they refill at every turn. The part's number seeds the players that draw at random.
        var best = Match.Play(Games, part => Players.With(judge, Skill.Best, part), _ => Players.OldBest());
        yield return new("the best against the best of old", $"{best}", "+0.30", best.Points >= 0.3);

        // The goal has two ends: level 1 fails if it is too strong for a newcomer as well as if it
        // is too weak.
        var newcomer = Match.Play(GamesOfLevel, Players.Newcomer, part => Players.With(judge, Skill.OfLevel(1), part));
        yield return new("a newcomer against level 1", $"{newcomer}", "45 to 55 % won", newcomer.ShareWon is >= 0.45 and <= 0.55);

        var first = Match.Play(GamesOfLevel, Players.Newcomer, part => Players.With(judge, Skill.Easy, part));
        yield return new("a newcomer against his first opponent", $"{first}", "60 to 75 % won", first.ShareWon is >= 0.6 and <= 0.75);

        // These starting values let level 1 pass against any finite result. From then on a level
        // must win more points and also lose less than the one just before it, whether or not that
        // one met its goal.
        var (points, loss) = (double.NegativeInfinity, double.PositiveInfinity);
        foreach (var level in (int[])[1, 5, 10, 20, 30, 40])
        {
            var skill = Skill.OfLevel(level);
            var match = Match.Play(GamesOfLevel, part => Players.With(judge, skill, part), _ => Players.OldBest());
            var lost = Review(judge, skill);
            yield return new(
                $"level {level,2} loses {lost:N4} a decision, and plays", $"{match}", "more than the last", match.Points > points && lost < loss);
            (points, loss) = (match.Points, lost);
        }
    }

    /// <summary>
    /// Both sides play with the same skill, but only the first is watched. Their seeds differ
    /// within a part: part 3 gets 3 and -4.
    /// </summary>
    private static double Review(Judge judge, Skill skill)
    {
        // Takes additions from several threads at once. Each part has its own reviewer, because a
        // reviewer's running sums aren't guarded by a lock.
        var reviewers = new System.Collections.Concurrent.ConcurrentBag<Reviewer>();
        Match.Play(GamesReviewed, WatchedPlayer, part => Players.With(judge, skill, -part - 1));
        // Divides the sums, so that each decision weighs the same: 2 points over 10 decisions and
        // 1 over 40 make 3 / 50 = 0.06, not the mean of 0.2 and 0.025.
        return reviewers.Sum(reviewer => reviewer.Lost) / reviewers.Sum(reviewer => reviewer.Decisions);

        Choice WatchedPlayer(int part)
        {
            var reviewer = new Reviewer(judge);
            reviewers.Add(reviewer);
            return reviewer.Watch(Players.With(judge, skill, part));
        }
    }

    private static Table Start(Referee referee, BoardPreset position)
    {
        var now = DateTime.UtcNow;
        var table = new Table
        {
            Id = "",
            Room = room,
            Seats = [new(), new()],
            Board = TableBoard.From(position),
            CreatedAt = now,
            Clock = TableClock.Of(GameMode.BACKGAMMON, now),
        };
        referee.Ready(table, 0);
        referee.Ready(table, 1);
        return table;
    }

    private static Figure[] Play(Referee referee, ComputerPlayer player)
    {
        // The index is the seat: the strongest sits at 0, the easy one at 1. Wins and thoughts are
        // counted for seat 0 only.
        ComputerSeat[] players = [new() { Level = HighestLevel }, new() { IsEasy = true }];
        var (wins, thoughts) = (0, new List<double>());
        for (var game = 0; game < GamesAtTable; game++)
        {
            var table = Start(referee, BoardPreset.StartingPosition);
            while (table.Result is null)
            {
                var seat = table.Turn.Seat;
                referee.Roll(table, seat);
                // These are the moves that get played. Time thinks again about the same position,
                // before the referee gets any of them, and throws its answers away.
                var moves = player.Think(table, players[seat]);

                // The quicker of two, lest the slowest turn be the one in which the system did something else.
                if (seat == 0) thoughts.Add(Math.Min(Time(table), Time(table)));
                // Stops at the first move refused. An empty list counts as accepted, and the turn
                // is then ended as usual; a table that is over needs no end of turn.
                if (!moves.TrueForAll(move => referee.Move(table, seat, move)) || !(table.IsOver() || referee.EndTurn(table, seat)))
                    throw new InvalidOperationException("The referee has refused a turn.");
            }
            if (table.Result.SeatId == 0) wins++;
        }
        var (usual, slowest) = (thoughts.Average(), thoughts.Max());
        return
        [
            new("the best against the easy one", $"{wins} of {GamesAtTable:N0} won", "80 %", wins >= 0.8 * GamesAtTable),
            new("the best chooses a turn", $"{usual:N3} ms, {slowest:N1} ms at most", "2 ms, 10 ms", usual < 2 && slowest < 10),
        ];

        double Time(Table table)
        {
            var began = Stopwatch.GetTimestamp();
            player.Think(table, players[0]);
            return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }
    }

    /// <summary>Each waits on the bar before a closed board, so that the two roll for ever.</summary>
    private static IEnumerable<Figure> Roll(Referee referee)
    {
        var closed = BoardPreset.Symmetric([.. Enumerable.Range(0, 6).Select(point => new SetupElement(point, 2))]);
        var table = Start(referee, closed with { BlackBarCheckers = 1, WhiteBarCheckers = 1 });
        // The seat is read again after EndTurn, since the roll belongs to whoever has the turn by
        // then.
        for (var turn = 0; turn < Rolls; turn++)
            if (!referee.EndTurn(table, table.Turn.Seat) || !referee.Roll(table, table.Turn.Seat))
                throw new InvalidOperationException("The referee has refused a turn.");

        foreach (var (number, seat) in table.Seats.Index())
        {
            var counts = new int[36];
            // One cell for each ordered pair, so 3-5 and 5-3 are counted apart: 1-1 falls into
            // cell 0, 3-5 into 2 * 6 + 4 = 16, and 6-6 into 35.
            foreach (var roll in seat.Rolls) counts[((roll[0] - 1) * 6) + roll[1] - 1]++;
            var expected = counts.Average();
            // With 100 expected, a cell that holds 110 adds 10 * 10 / 100 = 1.
            var chiSquare = counts.Sum(count => (count - expected) * (count - expected) / expected);
            yield return new(
                $"the dice of seat {number}",
                $"chi-square {chiSquare:N1} over {seat.Rolls.Count:N0} rolls",
                $"{HighestChiSquare}",
                chiSquare < HighestChiSquare);
        }
    }
}
