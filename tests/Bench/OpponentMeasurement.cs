using System.Diagnostics;
using Board;
using DataMainServer.Matchmaking;
using LocalServer;

namespace Bench;

/// <summary>Whether the opponents online are worth playing, and the dice fair. Both are tried before the tables' own referee.</summary>
internal sealed class OpponentMeasurement : IMeasurement
{
    private const int Games = 1000, Rolls = 1_000_000;

    /// <summary>With 35 degrees of freedom, even dice pass this 999 times in 1,000.</summary>
    private const double HighestChiSquare = 66.6;

    private static readonly Room room = new("room", Group: 0, BetId: 0, Stake: 50, MinLevel: 1, Xp: 0);

    public string Name => "opponents";

    public IEnumerable<Figure> Measure()
    {
        using var db = Database.InMemory();
        var server = new Server(new ServerOptions(), db, new Addresses(new Uri("http://127.0.0.1")));
        var referee = server.Get<Referee>();
        return server.Do<Figure[]>(() => [.. Play(referee), .. Roll(referee)]);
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

    private static Figure[] Play(Referee referee)
    {
        ComputerSeat[] players =
            [new() { Level = BackgammonAI.BackgammonAIWeighing.FlawlessLevel }, new() { IsEasy = true, OpensByBook = true }];
        var (wins, thoughts) = (0, new List<double>());
        for (var game = 0; game < Games; game++)
        {
            var table = Start(referee, BoardPreset.StartingPosition);
            while (table.Result is null)
            {
                var seat = table.Turn.Seat;
                referee.Roll(table, seat);
                var moves = ComputerPlayer.Think(table, players[seat], Luck.Unforeseeable);

                // The quicker of two, lest the slowest turn be the one in which the system did something else.
                if (seat == 0) thoughts.Add(Math.Min(TimeThought(table, players[0]), TimeThought(table, players[0])));
                if (!moves.TrueForAll(move => referee.Move(table, seat, move)) || !(table.IsOver() || referee.EndTurn(table, seat)))
                    throw new InvalidOperationException("The referee has refused a turn.");
            }
            if (table.Result.SeatId == 0) wins++;
        }
        var slowest = thoughts.Max();
        return
        [
            new("the strongest against the easy one", $"{wins} of {Games:N0} won", "900", wins >= 900),
            new("the strongest chooses a turn", $"{thoughts.Average():N3} ms, {slowest:N1} ms at most", "20 ms", slowest < 20),
        ];
    }

    private static double TimeThought(Table table, ComputerSeat player)
    {
        var began = Stopwatch.GetTimestamp();
        ComputerPlayer.Think(table, player, Luck.Unforeseeable);
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    /// <summary>Each waits on the bar before a closed board, so that the two roll for ever.</summary>
    private static IEnumerable<Figure> Roll(Referee referee)
    {
        var closed = BoardPreset.Symmetric([.. Enumerable.Range(0, 6).Select(point => new SetupElement(point, 2))]);
        var table = Start(referee, closed with { BlackBarCheckers = 1, WhiteBarCheckers = 1 });
        for (var turn = 0; turn < Rolls; turn++)
            if (!referee.EndTurn(table, table.Turn.Seat) || !referee.Roll(table, table.Turn.Seat))
                throw new InvalidOperationException("The referee has refused a turn.");

        foreach (var (number, seat) in table.Seats.Index())
        {
            var counts = new int[36];
            foreach (var roll in seat.Rolls) counts[((roll[0] - 1) * 6) + roll[1] - 1]++;
            var expected = counts.Average();
            var chiSquare = counts.Sum(count => (count - expected) * (count - expected) / expected);
            yield return new(
                $"the dice of seat {number}",
                $"chi-square {chiSquare:N1} over {seat.Rolls.Count:N0} rolls",
                $"{HighestChiSquare}",
                chiSquare < HighestChiSquare);
        }
    }
}
