namespace LocalServer;

/// <summary>
/// What counts in a contest of all that is won there in a day. Accounts, levels and coins can be had for nothing, and two who know each other
/// raise as they like. So of what one person or place loses, or all newcomers together, a little counts at once, and the rest as soon as the
/// computer has lost as much to the same winner. All of one address win as one,
/// and so do all residents from people: anybody can choose to which of them he loses.
/// </summary>
/// <param name="atOnce">In coins, a tenth of what the town's best wins in a day.</param>
/// <param name="daysOfNewcomer">Who has come so lately is new there, also if he has really played.</param>
/// <param name="isOfEvent">See <see cref="Encounters.RoomInContests(FinishedGame, bool)"/>.</param>
/// <param name="meetsNeighbours">Several of one address take part in the same contest.</param>
public sealed class Takings(
    Database db, Encounters encounters, ServerClock clock, long atOnce = 50_000, int daysOfNewcomer = 7, bool isOfEvent = false,
    bool meetsNeighbours = true)
{
    private const string Residents = "residents";

    private readonly TimeSpan lately = TimeSpan.FromDays(daysOfNewcomer);
    private readonly Remembered<(string Side, string Name), long> taken = new(db);
    private readonly Remembered<string, (long FromComputer, long More)> sides = new(db);
    private DateTime day;

    /// <summary>Nothing counts what somebody loses, so whoever doubles with every poor roll and wins one game in ten would else lead.</summary>
    private const int MostStakesOfGame = 2;

    /// <param name="side">The winner, or his club: each of its members would else take his own part.</param>
    /// <returns>So much counts now. It can be more than this game has brought.</returns>
    public long Take(string side, FinishedGame game, long won)
    {
        if (day != clock.Now.Date)
        {
            day = clock.Now.Date;
            taken.Clear();
            sides.Clear();
        }
        won = Math.Min(won, MostStakesOfGame * encounters.RoomInContests(game, isOfEvent).Stake);
        string[] names = encounters.IsPerson(game.Loser) ? encounters.NamesInContests(game.Loser.UserId!, lately) : [];
        // Residents win at the town's pace. What they play before watchers comes on top, as often as anybody asks for it.
        if (names.Length == 0 && !encounters.IsPerson(game.Winner)) return game.IsDrawn ? won : 0;
        string[] takers = encounters.IsPerson(game.Winner) ? [side, .. meetsNeighbours ? encounters.NamesOf(game.Winner.UserId!).Skip(1) : []] : [side, Residents];
        List<(string, string)> pairs = [.. takers.SelectMany(taker => names.Select(name => (taker, name)))];
        long free = names.Length == 0 ? 0 : Math.Min(won, atOnce - pairs.Max(pair => taken.Of(pair)));
        foreach (var pair in pairs) taken[pair] = taken.Of(pair) + free;
        string winner = $"{side} {game.Winner.UserId}";
        var (fromComputer, more) = sides.Of(winner);
        long before = Counted();
        if (names.Length == 0) fromComputer += won;
        else more += won - free;
        sides[winner] = (fromComputer, more);
        return free + Counted() - before;

        long Counted() => fromComputer + Math.Min(fromComputer, more);
    }
}
