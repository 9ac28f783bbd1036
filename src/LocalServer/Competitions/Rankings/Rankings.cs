/*
 * Keeps one row of winnings for each player and day, and makes rankings and prizes of them.
 * GameFinished and AddToEventBoard raise the sums; GetLeaderboards and GetSelfRank read them
 * through BoardFor. The day column tells the boards apart: real days have positive numbers,
 * AllTime is 0, and events have the negated number of their board. Start moves rows dated too far
 * ahead, then calls CloseEndedDays, which leaves the prizes of ended days, marks their rows as
 * settled and sets itself for the next midnight.
 */
using DataMainServer;
using DataMainServer.Leaderboards;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>Who has won the most coins in matched games: today, yesterday and ever. Midnight leaves prizes for the day's best.</summary>
[StoredAs("Rankings")]
public sealed class Rankings(
    RankingRules rules, Database db, Accounts accounts, Friendships friendships, PlayerViews playerViews, Notifications notifications,
    Timers timers, ServerClock clock) : Feature, ILeaderboardsServiceHandler<Session>
{
    /// <summary>Stands in the column of a day's number for what was won ever.</summary>
    private const int AllTime = 0;

    /// <summary>Winnings dated further ahead than this come from a clock that was wrong, and count for today.</summary>
    private const int DaysAhead = 7;

    /// <summary>
    /// The upsert in Add needs the primary key of day and user, and LinesOf breaks ties by rowid,
    /// which a table made WITHOUT ROWID would not have.
    /// </summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE winnings (
            day INTEGER NOT NULL, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, coins INTEGER NOT NULL,
            is_settled INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (day, user));
        CREATE INDEX winnings_by_user ON winnings (user);
        """,
        "CREATE INDEX winnings_by_coins ON winnings (day, coins DESC)",
    ];

    private int Today => DateOnly.FromDateTime(clock.Now).DayNumber;

    private DateTime Midnight => clock.Now.Date.AddDays(1);

    public override void Start()
    {
        // With today as 1000, a player's rows for 1008 and 1010 with 30 and 20 coins add 50 to
        // today, while a row for 1007 stays. Settled rows are left out, as their day was already
        // closed.
        db.Run($"""
            INSERT INTO winnings (day, user, coins)
            SELECT {Today}, user, sum(coins) FROM winnings WHERE day > {Today + DaysAhead} AND NOT is_settled GROUP BY user
            ON CONFLICT DO UPDATE SET coins = coins + excluded.coins
            """);
        // Has to follow the copy above, since it drops the moved rows, and the settled ones with
        // them.
        db.Run($"DELETE FROM winnings WHERE day > {Today + DaysAhead}");
        CloseEndedDays();
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game is not { CountsInContests: true, CoinsWon: > 0, Winner.UserId: { } winner }) return;
        Add(Today, winner, game.CoinsWon);
        // A sum of its own, because the rows of single days are deleted after a while.
        Add(AllTime, winner, game.CoinsWon);
    }

    /// <summary>
    /// CloseEndedDays takes only days above AllTime, so these sums bring no prize there and stay
    /// until ClearEventBoard deletes them.
    /// </summary>
    public void AddToEventBoard(LeaderboardId board, string userId, long coins) => Add(DayOfEvent(board), userId, coins);

    public void ClearEventBoard(LeaderboardId board) => db.Run($"DELETE FROM winnings WHERE day = {DayOfEvent(board)}");

    public GetLeaderboardsRes GetLeaderboards(Session caller, GetLeaderboardsReq request)
    {
        string? country = request.Target switch
        {
            GetLeaderboardsCountry.SELF_COUNTRY => accounts.Get(caller.UserId).Country,
            GetLeaderboardsCountry.SPECIFIC_COUNTRY => request.TargetCountryCode ?? throw new Refusal("No country is named"),
            _ => null,
        };
        var (lines, own) = BoardFor(caller.UserId, request.Id, country);
        var view = new RankingView(request.TopCount, request.AroundCountHalf);
        var friends = request.IncludeFriends ? friendships.Of(caller.UserId).ToHashSet() : [];
        // Indexes are those of the whole board, so ranks keep their gaps. With TopCount 3,
        // AroundCountHalf 1 and the caller at index 9, it shows ranks 1 to 3 and 9 to 11, plus any
        // friends.
        var shown = lines.Index().Where(line => view.Shows(line.Index, own) || friends.Contains(line.Item.UserId)).ToList();
        var players = playerViews.For(caller.UserId, accounts.RepsOf(shown.Select(line => line.Item.UserId)));
        return new()
        {
            Scores =
            [
                .. from line in shown
                   join player in players on line.Item.UserId equals player.UserId
                   select new LeaderboardItem { User = player, Score = line.Item.Coins, Rank = line.Index + 1 },
            ],
            ResetTicksUTC = Midnight.Ticks,
            Rewards = request.Id is LeaderboardId.DAILY_COINS or LeaderboardId.DAILY_COINS_YESTERDAY ? PrizesIn(country)?.ToRecord() : null,
        };
    }

    public GetSelfRankRes GetSelfRank(Session caller, GetSelfRankReq request)
    {
        // BoardFor gives the caller a line if he has none, so own is a valid index here.
        var (lines, own) = BoardFor(caller.UserId, request.Id, request.CountrySpecific ? accounts.Get(caller.UserId).Country : null);
        return new() { SelfRank = own + 1, SelfScore = lines[own].Coins };
    }

    /// <summary>Like all time, an event has a number that no day has.</summary>
    private static int DayOfEvent(LeaderboardId board) => -(int)board;

    private void Add(int day, string userId, long coins) => db.Run($"""
        INSERT INTO winnings (day, user, coins) VALUES ({day}, {userId}, {coins}) ON CONFLICT DO UPDATE SET coins = coins + excluded.coins
        """);

    /// <summary>A player who has won nothing stands last.</summary>
    /// <param name="country">Null for the world.</param>
    private (List<RankedPlayer> Lines, int Own) BoardFor(string userId, LeaderboardId board, string? country)
    {
        int day = board switch
        {
            LeaderboardId.DAILY_COINS => Today,
            LeaderboardId.DAILY_COINS_YESTERDAY => Today - 1,
            LeaderboardId.ALLTIME_COINS => AllTime,
            LeaderboardId.BLITZ_GAME_COINS or LeaderboardId.VIP_MIRVENS_COINS => DayOfEvent(board),
            _ => throw new Refusal("There is no such ranking"),
        };
        // Filtered before places are counted, so ranks start anew in a country. A caller with no
        // line left is added at the end with 0 coins, in this list only: after 12 others he is
        // 13th.
        var lines = LinesOf(day).FindAll(line => country is null || country.Equals(line.Country, StringComparison.OrdinalIgnoreCase));
        if (!lines.Exists(line => line.UserId == userId)) lines.Add(new RankedPlayer(userId, Account.NoCountry, Level: 0, Coins: 0));
        return (lines, lines.FindIndex(line => line.UserId == userId));
    }

    /// <summary>A day's ranking, the best first. Of two with the same coins, the one who won first stands higher.</summary>
    private List<RankedPlayer> LinesOf(int day) => db.All<RankedPlayer>($"""
        SELECT user, country, level, winnings.coins FROM winnings JOIN accounts ON accounts.id = user
        WHERE day = {day} ORDER BY winnings.coins DESC, winnings.rowid
        """);

    /// <summary>
    /// Null means no prizes: GetLeaderboards then sends no rewards, and RanksOf yields nothing.
    /// </summary>
    private RankingPrizes? PrizesIn(string? country) => country switch { null => rules.World, Account.NoCountry => null, _ => rules.Country };

    private void CloseEndedDays()
    {
        timers.At(Midnight, CloseEndedDays);
        // Finds more than yesterday if the server was down over several midnights. Days already
        // settled are passed over, so a restart doesn't pay them again.
        foreach (int day in db.All<int>($"SELECT DISTINCT day FROM winnings WHERE day > {AllTime} AND day < {Today} AND NOT is_settled"))
        {
            var lines = LinesOf(day);
            // A player can appear twice, by country and in the world; ranks worth 3000 and 1000
            // coins come as one prize of 4000. Country ranks stand first and the sort below is
            // stable, so with equal coins the news tells of the country.
            var ranks = lines.GroupBy(line => line.Country.ToUpperInvariant()).SelectMany(land => RanksOf(land, land.Key))
                .Concat(RanksOf(lines, country: null));
            // The midnight at which the day ended, also when it is closed late.
            var end = DateOnly.FromDayNumber(day + 1).ToDateTime(default);
            // After the server's clock was put back, the same day ends once more.
            var paid = db.All<string>($"SELECT user FROM winnings WHERE day = {day} AND is_settled").ToHashSet();
            foreach (var own in ranks.Where(rank => !paid.Contains(rank.UserId)).GroupBy(rank => rank.UserId))
                Reward([.. own.OrderByDescending(rank => rank.Prize.Coins)], end);
            db.Run($"UPDATE winnings SET is_settled = 1 WHERE day = {day}");
        }
        // Yesterday's rows stay although settled, since DAILY_COINS_YESTERDAY still reads them.
        db.Run($"DELETE FROM winnings WHERE day > {AllTime} AND day < {Today - 1}");
    }

    /// <summary>
    /// Places are given out before the level is checked: if the second is below MinLevel, he gets
    /// nothing, and the third still gets the prize for rank 3. Far.Until is the limit because For
    /// has prizes only up to there.
    /// </summary>
    private IEnumerable<Rank> RanksOf(IEnumerable<RankedPlayer> lines, string? country) => PrizesIn(country) is not { } prizes ? [] :
        from place in lines.Take(prizes.Far.Until).Index()
        where place.Item.Level >= rules.MinLevel
        let news = new NotificationDailyLeaderboardsYesterdaysRank { CountryCode = country, Rank = place.Index + 1, Score = place.Item.Coins }
        select new Rank(place.Item.UserId, news, prizes.For(place.Index + 1));

    /// <summary>All prizes come with the news of the best rank: one day is worth one dialog.</summary>
    private void Reward(Rank[] ranks, DateTime end) => notifications.Leave(
        ranks[0].UserId, PersistentNotificationType.DailyLeaderboardsYesterdaysRank, ranks[0].News,
        ranks[0].Prize with { Coins = ranks.Sum(rank => rank.Prize.Coins) }, CoinChangeReason.LEADERBOARD_BONUS, tellsOf: end);

    private sealed record RankedPlayer(string UserId, string Country, int Level, long Coins);

    private sealed record Rank(string UserId, NotificationDailyLeaderboardsYesterdaysRank News, Prize Prize);
}
