using DataGameServer;
using DataMainServer;

namespace LocalServer;

public enum Ending { BorneOff, Resigned, DoubleDeclined }

/// <summary>The coins of a table. What it takes in stakes it pays out again, to the last coin; only a bot's come from the house.</summary>
public sealed class Cashier(Accounts accounts, Ledger ledger, FinishedGames finishedGames, Features features)
{
    public bool CanAfford(Seat seat, long coins) => CoinsOf(seat) >= coins;

    /// <summary>Takes the stake from both seats, or from neither.</summary>
    public bool TryTakeStakes(Table table)
    {
        if (!table.Seats.All(seat => CanAfford(seat, table.Room.Stake))) return false;
        foreach (var seat in table.Seats) Take(seat, table.Room.Stake, CoinChangeReason.BET_GAME_START);
        return true;
    }

    /// <summary>Raises the stake after a double, by the same for both. If one has fewer coins than that, it is raised by all that he has.</summary>
    public void Raise(Table table, long coins)
    {
        coins = Math.Min(coins, table.Seats.Min(CoinsOf));
        foreach (var seat in table.Seats) Take(seat, coins, CoinChangeReason.BET_GAME_DOUBLE_BET);
    }

    /// <summary>Pays, lets the features count the game, and answers what the seats are told. Nobody wins more than he has risked.</summary>
    public GameWonEvt Settle(Table table, int winner, Ending ending)
    {
        var game = new FinishedGame
        {
            Id = table.Id,
            Room = table.Room,
            // What residents play while somebody watches counts in no ranking: their games that do are drawn, see DrawnGames.
            IsMatched = !table.IsPrivate && table.HasPeople(),
            IsAmongFriends = table.IsAmongFriends,
            StartedAt = table.StartedAt!.Value,
            Seats = [.. table.Seats.Zip(table.Board.Seats, Finished)],
            WinnerSeat = winner,
            WinType = ending == Ending.BorneOff && table.Board.HasBorneOffAll(winner)
                ? table.Board.DefeatOf(1 - winner)
                : GameWinType.NORMAL,
            Reason = ending switch
            {
                Ending.BorneOff => GameWinReason.BEAROFF_ALL_CHECKERS,
                Ending.Resigned => GameWinReason.OPPONENT_RESIGN,
                _ => GameWinReason.OPPONENT_DOUBLE_REJECTED,
            },
            Cube = table.Cube.Value,
        };
        // After a restart the game counts only once its loser has been heard again: he may not know that it goes on.
        bool counts = !table.Seats[1 - winner].IsMissing || ending == Ending.BorneOff;
        long won = counts ? Math.Min(game.Winner.Staked, game.Loser.Staked) : 0;
        Pay(game.Winner, game.Winner.Staked + won, CoinChangeReason.BET_GAME_WIN);
        Pay(game.Loser, game.Loser.Staked - won, CoinChangeReason.BET_GAME_LOSE);
        if (counts) finishedGames.Report(game);
        else features.Tell(feature => feature.VoidGameFinished(game));
        return new GameWonEvt
        {
            SeatId = winner,
            PerSeatData = [.. game.Seats.Select(seat => seat.Earnings)],
            CurrentDoubleValue = game.Cube,
            GameWinType = game.WinType,
            GameWinReason = game.Reason,
        };
    }

    private static FinishedSeat Finished(Seat seat, SeatCheckers checkers) =>
        new(seat.UserId, seat.Stake)
        {
            Rolls = seat.Rolls.ConvertAll(roll => (roll[0], roll[1])), BoardId = seat.BoardId, HasHit = seat.HasHit, WasHit = seat.WasHit,
            Deeds = seat.Deeds, BorneOff = checkers.Off,
        };

    private long CoinsOf(Seat seat) => seat.UserId is { } userId ? accounts.Get(userId).Coins : long.MaxValue;

    private void Take(Seat seat, long coins, CoinChangeReason reason)
    {
        if (seat.UserId is null || (coins > 0 && ledger.TryTakeCoins(seat.UserId, coins, reason))) seat.Stake += coins;
    }

    private void Pay(FinishedSeat seat, long coins, CoinChangeReason reason)
    {
        seat.Earnings.CoinEarnings = coins;
        if (seat.UserId is { } userId && coins > 0) ledger.GiveCoins(userId, coins, reason);
    }
}
