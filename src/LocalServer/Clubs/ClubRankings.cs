using DataMainServer;
using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>
/// Which club has won the most this week and last. The week's end gives the best three a trophy, and their winners coins.
/// </summary>
public sealed class ClubRankings(
    Clubs clubs,
    ClubRules rules,
    ClubWinnings winnings,
    ClubViews views,
    Accounts accounts,
    Residents residents,
    Notifications notifications,
    Errands errands,
    Shelf<ClubRankings.Paid> paid,
    ServerClock clock) : Feature, IClubServiceHandler<Session>, IErrandRunner<ClubRankings.CloseDay>
{
    /// <summary>So many weeks back the server's clock may be put without a week being paid twice.</summary>
    private const int WeeksKept = 8;

    public static readonly string[] Trophies = ["clubtrophy_1stplace", "clubtrophy_2ndplace", "clubtrophy_3rdplace"];

    /// <summary>A day has ended; the argument is its midnight. The week's prizes are given after this.</summary>
    public event Action<DateTime>? DayEnded;

    public override void Start()
    {
        if (errands.DueOf(new CloseDay()) is null) errands.At(clock.Now.Date.AddDays(1), new CloseDay());
    }

    public void Run(CloseDay errand, DateTime due)
    {
        errands.At(due.AddDays(1), errand);
        DayEnded?.Invoke(due.AddDays(-1));
        if (Days.WeekOf(due).From == due) CloseWeek(Days.WeekOf(due.AddDays(-1)));
    }

    public GetClubLeaderboardsRes GetClubLeaderboards(Session caller, GetClubLeaderboardsReq request)
    {
        string? country = request.Target switch
        {
            GetLeaderboardsCountry.SELF_COUNTRY => accounts.Get(caller.UserId).Country,
            GetLeaderboardsCountry.SPECIFIC_COUNTRY => request.TargetCountryCode ?? throw new Refusal("No country is named"),
            _ => null,
        };
        var asked = clubs.Find(request.ClubId) ?? clubs.Of(caller.UserId);
        var board = BoardOf(request.Id, country, asked);
        int own = board.FindIndex(line => line.BasicClubInfo!.Id == asked?.Id);
        var view = new RankingView(request.TopCount, request.AroundCountHalf);
        return new()
        {
            Scores = [.. board.Where((_, index) => view.Shows(index, own))],
            ResetTicksUTC = Days.WeekOf(clock.Now).Until.Ticks,
            Rewards = country is not null ? null : new()
            {
                CoinsForRank1 = rules.WeeklyCoins[0], CoinsForRank2 = rules.WeeklyCoins[1], CoinsForRank3 = rules.WeeklyCoins[2],
                TrophyIdForRank1 = Trophies[0], TrophyIdForRank2 = Trophies[1], TrophyIdForRank3 = Trophies[2],
            },
        };
    }

    public GetSelfClubRankRes GetSelfClubRank(Session caller, GetSelfClubRankReq request)
    {
        var club = clubs.Of(caller.UserId) ?? throw new Refusal("The player is in no club");
        var own = BoardOf(request.Id, request.CountrySpecific ? club.Country : null, club).Find(line => line.BasicClubInfo!.Id == club.Id)!;
        return new() { SelfRank = own.Rank, SelfScore = own.Score };
    }

    /// <param name="asked">The club whose place is wanted. It stands last if it has won nothing.</param>
    private List<LeaderboardItem> BoardOf(ClubLeaderboardId board, string? country, Club? asked)
    {
        var week = Days.WeekOf(board switch
        {
            ClubLeaderboardId.WEEKLY_COINS => clock.Now,
            ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK => clock.Now.AddDays(-7),
            _ => throw new Refusal("There is no such ranking"),
        });
        var lines = winnings.Standings(week).ConvertAll(line => (Club: clubs.Get(line.ClubId), line.Coins));
        if (asked is not null && !lines.Exists(line => line.Club.Id == asked.Id)) lines.Add((asked, 0));
        return
        [
            .. lines.Where(line => country is null || country.Equals(line.Club.Country, StringComparison.OrdinalIgnoreCase))
                .Select((line, index) => new LeaderboardItem { BasicClubInfo = line.Club.ToInfo(), Score = line.Coins, Rank = index + 1 }),
        ];
    }

    private void CloseWeek(Days week)
    {
        // After the server's clock was put back, the same week ends once more.
        var weeks = paid.Of(Shelf.House).Weeks;
        if (weeks.Contains(week.From)) return;
        var standings = winnings.Standings(week);
        // Whoever has won for two of them has the prize of the better one.
        HashSet<string> winners = [];
        foreach (var (place, (clubId, coins)) in standings.Take(Trophies.Length).Index())
        {
            clubs.GiveTrophy(clubId, Trophies[place]);
            views.TellMembers(clubId);
            var news = new NotificationWeeklyClubLeaderboardsLastWeekRank
            {
                Rank = place + 1, Score = coins, EarnedClubTrophy = Trophies[place],
            };
            foreach (string userId in winnings.ByMember(clubId, week).Keys.Where(userId => !residents.IsResident(userId) && winners.Add(userId)))
            {
                notifications.Leave(
                    userId, PersistentNotificationType.WeeklyClubLeaderboardRank, news, new Prize { Coins = rules.WeeklyCoins[place] },
                    CoinChangeReason.LEADERBOARD_BONUS, tellsOf: week.Until);
            }
        }
        if (standings.Count > 0) paid.Put(Shelf.House, new Paid { Weeks = [week.From, .. weeks.Take(WeeksKept)] });
        winnings.ForgetBefore(Days.MonthOf(week.From).From);
    }

    [StoredAs("ClubRankings.CloseDay")]
    public sealed record CloseDay;

    /// <summary>The weeks whose prizes were given, by their first day. The newest comes first.</summary>
    [StoredAs("ClubRankings.Paid")]
    public sealed class Paid
    {
        public List<DateTime> Weeks { get; set; } = [];
    }
}
