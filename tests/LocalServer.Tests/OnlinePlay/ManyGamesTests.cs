using DataGameServer;
using DataMainServer;

namespace LocalServer.Tests;

public sealed class ManyGamesTests
{
    private static readonly string[] Rooms = ["room0", "room1-blitz", "room2-hypergammon"];

    private static readonly CoinChangeReason[] OfTables =
    [
        CoinChangeReason.BET_GAME_START, CoinChangeReason.BET_GAME_DOUBLE_BET,
        CoinChangeReason.BET_GAME_WIN, CoinChangeReason.BET_GAME_LOSE,
    ];

    [Fact]
    public void A_thousand_unruly_games_neither_make_nor_lose_a_coin()
    {
        using var server = new TestServer();
        var luck = new Random(1);
        var endings = new HashSet<(GameWinReason, bool IsShort)>();
        for (int game = 0; game < 1000; game++)
        {
            TestPlayer[] players = [server.NewPlayer(coins: luck.Next(200, 900)), server.NewPlayer(coins: luck.Next(200, 900))];
            long[] before = [.. players.Select(player => player.Coins)];
            var setup = new TableSetup { Position = game % 4 == 0 ? Board.PresetGames.BearOffBoth : null };
            var (first, second) = server.Seat(players[0], players[1], setup, Rooms[game % Rooms.Length]);
            TestSeat[] seats = [first, second];
            long stake = first.Stake;
            while (first.Result is null && second.Result is null) Misbehave(server, luck.Pick(seats), luck);
            Assert.All(seats, seat => Assert.True(seat.IsOpen || seat.TryJoin()));

            Assert.Equal(first.Board.Describe(), second.Board.Describe());
            Assert.Equal(before.Sum(), players.Sum(player => player.Coins));
            foreach (var (number, player) in players.Index())
            {
                long change = seats[number].Result!.PerSeatData![number].CoinEarnings - seats[number].Stake;
                long logged = server.Get<Ledger>().LogOf(player.Id)
                    .Where(entry => OfTables.Contains(entry.Reason)).Sum(entry => entry.CoinsDiff);
                Assert.Equal((change, change), (player.Coins - before[number], logged));
                player.Disconnect();
                seats[number].Disconnect();
            }
            Assert.Equal(first.Stake, second.Stake);
            endings.Add((first.Result!.GameWinReason, first.Stake < stake * first.Result.CurrentDoubleValue));
        }

        // Each way to end, with all doubles paid for and after a short purse; only a double can't follow that.
        Assert.Equal(5, endings.Count);
    }

    private static void Misbehave(TestServer server, TestSeat seat, Random luck)
    {
        if (!seat.IsOpen)
        {
            if (luck.Chance(0.05)) server.Run(30);
            else Assert.True(seat.TryJoin());
        }
        else if (luck.Chance(0.004)) seat.Resign();
        else if (luck.Chance(0.01)) seat.Disconnect();
        else if (luck.Chance(0.02)) server.Run(luck.Next(150));
        else if (seat.IsAsked) seat.Answer(luck.Chance(0.85), claimedIncrease: luck.Next(-100, 100));
        else if (seat is { IsOnTurn: true, HasRolled: false } && luck.Chance(0.3)) seat.Double();
        else if (seat is { IsOnTurn: true, Moves: [_, ..] moves })
        {
            seat.Move(luck.Pick(moves));
            if (seat.Result is null && luck.Chance(0.1)) seat.Undo();
            Assert.True(seat.IsOpen, "A legal move was refused.");
        }
        else seat.Step();
    }
}
