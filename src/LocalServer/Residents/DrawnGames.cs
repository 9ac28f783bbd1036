using DataGameServer;
using DataMainServer;

namespace LocalServer;

/// <summary>
/// The games that residents play among themselves where nobody watches. Only the results are drawn; they are paid and reported
/// like any other, so rankings, clubs and feeds fill by themselves.
/// </summary>
public sealed class DrawnGames(
    Residents residents,
    Accounts accounts,
    Rooms rooms,
    Ledger ledger,
    FinishedGames finished,
    Shelf<DrawnGames.Progress> shelf,
    Timers timers,
    ServerClock clock,
    ServerOptions options,
    Random luck) : Feature
{
    /// <summary>The town's pace: about five games a day for the usual resident.</summary>
    private static readonly TimeSpan BetweenGames = TimeSpan.FromMinutes(3);

    private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(5), GameLength = TimeSpan.FromMinutes(6);

    public static GameWinType DrawWinType(Random luck) => luck.NextDouble() switch
    {
        < 0.01 => GameWinType.BACKGAMMON,
        < 0.14 => GameWinType.GAMMON,
        _ => GameWinType.NORMAL,
    };

    /// <summary>Draws one game of this resident against another.</summary>
    public FinishedGame? Play(string residentId, Room room)
    {
        if (residents.FindOpponent(accounts.Get(residentId).Level, room, [residentId]) is not { } opponent) return null;
        residents.TopUp(residentId, room.Stake);
        var game = new FinishedGame
        {
            Id = luck.NewId(),
            Room = room,
            IsDrawn = true,
            StartedAt = clock.Now - GameLength,
            Seats = [Seat(residentId, room), Seat(opponent.Id, room)],
            WinnerSeat = luck.Next(2),
            WinType = DrawWinType(luck),
        };
        game.Winner.Earnings.CoinEarnings = 2 * room.Stake;
        ledger.GiveCoins(game.Winner.UserId!, game.Winner.Earnings.CoinEarnings, CoinChangeReason.BET_GAME_WIN);
        finished.Report(game);
        return game;
    }

    public override void Start() => residents.WhileWatched(BetweenGames, CatchUp);

    public override void SignedIn(Session session)
    {
        if (options.ResidentsHaveHabits) timers.After(Breath, CatchUp);
    }

    /// <summary>
    /// Draws the games that are due since the last one, but only today's: a game that is reported now counts for today. It draws one at a time, so that
    /// no message waits for a whole day's.
    /// </summary>
    private void CatchUp()
    {
        var now = clock.Now;
        var reached = new[] { shelf.Of(Shelf.House).DrawnUntil, now.Date }.Max();
        if (reached + BetweenGames > now) return;
        reached += BetweenGames;
        if (residents.All.Where(resident => resident.IsAwakeAt(reached)).ToList() is { Count: > 0 } awake)
        {
            string player = luck.Pick(awake, resident => 0.01 + resident.Diligence).Id;
            Play(player, rooms.UsualAt(accounts.Get(player).Level, luck));
        }
        shelf.Put(Shelf.House, new Progress { DrawnUntil = reached });
        if (reached + BetweenGames <= now) timers.After(Breath, CatchUp);
    }

    private FinishedSeat Seat(string residentId, Room room)
    {
        ledger.TryTakeCoins(residentId, room.Stake, CoinChangeReason.BET_GAME_START);
        return new FinishedSeat(residentId, room.Stake)
        {
            Rolls = [.. Enumerable.Range(0, luck.Next(18, 30)).Select(_ => (luck.Next(1, 7), luck.Next(1, 7)))],
        };
    }

    [StoredAs("DrawnGames.Progress")]
    public sealed class Progress
    {
        public DateTime DrawnUntil { get; init; }
    }
}
