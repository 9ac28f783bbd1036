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
    Notifications notifications,
    Errands errands,
    Shelf<ClubRankings.Paid> paid,
    ServerClock clock) : Feature, IClubServiceHandler<Session>, IErrandRunner<ClubRankings.CloseDay>
{
    private const int WeeksKept = 8;

    public static readonly string[] Trophies = ["clubtrophy_1stplace", "clubtrophy_2ndplace", "clubtrophy_3rdplace"];

    /// <summary>With the day's beginning; before a week that ends with it is settled.</summary>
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
        var shown = board.Where((_, index) => view.Shows(index, own)).ToList();
        return new()
        {
            Scores = shown,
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

    /// <param name="asked">Stands last if it has won nothing.</param>
    private List<LeaderboardItem> BoardOf(ClubLeaderboardId board, string? country, Club? asked)
    {
        var week = Days.WeekOf(board switch
        {
            ClubLeaderboardId.WEEKLY_COINS => clock.Now,
            ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK => clock.Now.AddDays(-7),
            _ => throw new Refusal("There is no such ranking"),
        });
        var standings = winnings.Standings(week);
        // One that is closed isn't shown, but has the prize of its place.
        var lines = standings.Index()
            .Join(clubs.All(), line => line.Item.ClubId, club => club.Id, (line, club) => (Club: club, line.Item.Coins, Place: line.Index + 1)).ToList();
        if (asked is not null && !lines.Exists(line => line.Club.Id == asked.Id)) lines.Add((asked, 0, standings.Count + 1));
        return
        [
            .. lines.Where(line => country is null || country.Equals(line.Club.Country, StringComparison.OrdinalIgnoreCase))
                .Select((line, index) => new LeaderboardItem
                {
                    BasicClubInfo = line.Club.ToInfo(), Score = line.Coins, Rank = country is null ? line.Place : index + 1,
                }),
        ];
    }

    private void CloseWeek(Days week)
    {
        // A clock that was put back leads through the same week again.
        var weeks = paid.Of(Shelf.House).Weeks;
        if (weeks.Contains(week.From)) return;
        HashSet<string> winners = [];
        foreach (var (place, (clubId, coins)) in winnings.Standings(week).Take(Trophies.Length).Index())
        {
            clubs.GiveTrophy(clubId, Trophies[place]);
            views.TellMembers(clubId);
            var news = new NotificationWeeklyClubLeaderboardsLastWeekRank
            {
                Rank = place + 1, Score = coins, EarnedClubTrophy = Trophies[place],
            };
            foreach (string userId in clubs.OwedBy(clubId, winnings.ByMember(clubId, week), winners.Contains))
            {
                winners.Add(userId);
                notifications.Leave(
                    userId, PersistentNotificationType.WeeklyClubLeaderboardRank, news, new Prize { Coins = rules.WeeklyCoins[place] },
                    CoinChangeReason.LEADERBOARD_BONUS, tellsOf: week.Until);
            }
        }
        if (winners.Count > 0) paid.Put(Shelf.House, new Paid { Weeks = [week.From, .. weeks.Take(WeeksKept)] });
        winnings.ForgetBefore(Days.MonthOf(week.From).From);
    }

    [StoredAs("ClubRankings.CloseDay")]
    public sealed record CloseDay;

    /// <summary>Those in which people had a prize, by their beginnings.</summary>
    [StoredAs("ClubRankings.Paid")]
    public sealed class Paid
    {
        public List<DateTime> Weeks { get; set; } = [];
    }
}
