namespace LocalServer;

/// <summary>A span of whole days, from one midnight up to another.</summary>
public readonly record struct Days(DateTime From, DateTime Until)
{
    public static Days Of(DateTime time) => new(time.Date, time.Date.AddDays(1));

    /// <summary>Weeks begin on Monday.</summary>
    public static Days WeekOf(DateTime time)
    {
        var monday = time.Date.AddDays(-(((int)time.DayOfWeek + 6) % 7));
        return new(monday, monday.AddDays(7));
    }

    public static Days MonthOf(DateTime time)
    {
        var first = time.Date.AddDays(1 - time.Day);
        return new(first, first.AddMonths(1));
    }
}

/// <summary>The coins that members have won in matched games, day by day. They stay the club's when the member leaves it.</summary>
[StoredAs("ClubWinnings")]
public sealed class ClubWinnings(Database db, Clubs clubs, ServerClock clock) : Feature
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE club_winnings (
            club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, day INTEGER NOT NULL,
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, coins INTEGER NOT NULL, PRIMARY KEY (club, day, user));
        CREATE INDEX club_winnings_by_day ON club_winnings (day);
        """,
        "CREATE INDEX club_winnings_by_user ON club_winnings (user)",
    ];

    public override void GameFinished(FinishedGame game)
    {
        if (game is { CountsInContests: true, CoinsWon: > 0 } && clubs.MemberOf(game.Winner.UserId) is { } member)
            Add(member.ClubId, member.UserId, clock.Now, game.CoinsWon);
    }

    public void Add(string clubId, string userId, DateTime time, long coins) => db.Run($"""
        INSERT INTO club_winnings VALUES ({clubId}, {time.Date}, {userId}, {coins})
        ON CONFLICT DO UPDATE SET coins = coins + excluded.coins
        """);

    /// <summary>The clubs that have won anything, the best first. Of equals, the one that began first stands higher.</summary>
    public List<(string ClubId, long Coins)> Standings(Days days) => db.All<(string, long)>($"""
        SELECT club, sum(coins) FROM club_winnings WHERE day >= {days.From} AND day < {days.Until}
        GROUP BY club ORDER BY sum(coins) DESC, min(rowid)
        """);

    public Dictionary<string, long> ByMember(string clubId, Days days) => db.All<(string, long)>($"""
        SELECT user, sum(coins) FROM club_winnings WHERE club = {clubId} AND day >= {days.From} AND day < {days.Until} GROUP BY user
        """).ToDictionary();

    public void ForgetBefore(DateTime day) => db.Run($"DELETE FROM club_winnings WHERE day < {day}");
}
