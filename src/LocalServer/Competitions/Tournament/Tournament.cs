/*
 * Keeps each player's climb through the ranks of a week and moves it on with game results.
 * StartRank takes the fee and enters the rank after the completed ones, Admits then opens its
 * room, and GameFinished changes the points until the rank is complete and Reward leaves the
 * prize. ResumeTournament takes back a loss that was the last result. ClimbOf and Put read and
 * write by week number, so a new week starts from nothing without a reset. Ranks count from 1,
 * their places in rules.Ranks from 0.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.Matchmaking;
using DataMainServer.PersistentNotifications;
using DataMainServer.RankedTournament;

namespace LocalServer;

/// <summary>Five ranks each week, one after the other: a win adds a point, a loss takes one, and the last rank brings the week's ring.</summary>
public sealed class Tournament(
    TournamentRules rules, Shelf<Tournament.Climbs> shelf, Accounts accounts, Ledger ledger, Notifications notifications, Sessions sessions,
    ServerClock clock, EntryTickers entrants, SecondTries secondTries, Random luck) : Feature, IRankedTournamentServiceHandler<Session>
{
    private const string Channel = "tournamentRankEntered";

    public override IEnumerable<Room> OwnRooms => rules.Ranks.Select(rank => rank.Room);

    private int Week => TournamentRules.WeekAt(clock.Now);

    private int MinLevel => rules.Ranks[0].Room.MinLevel;

    public override void ListRooms(RoomInfos infos) => infos.TournamentRankRooms =
    [
        .. rules.Ranks.Select((rank, place) => new RoomInfoTournamentRank
        {
            RoomId = rank.Room.Id, RankNo = place + 1, BetCoins = rank.Room.Stake, RequiredPoints = rank.Points, EntryCoins = rank.Fee,
            RewardCoins = rank.Reward,
        }),
    ];

    /// <summary>
    /// Next gives 0 to 4, so the rank is 1 to 5. Residents below MinLevel get null instead of news.
    /// </summary>
    public override void Start() =>
        entrants.Keep(Channel, resident => resident.Level >= MinLevel ? NewsOf(resident.Id, luck.Next(TournamentRules.RankCount) + 1) : null);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.TournamentInfo = Info();

    /// <summary>
    /// Rooms of other kinds are not judged here, and residents need no climb.
    /// </summary>
    public override bool Admits(Account account, Room room) =>
        room.Kind != RoomKind.Tournament || account.IsResident || ClimbOf(account.Id, Week).IsIn(RankNoOf(room));

    public GetTournamentInfoRes GetTournamentInfo(Session caller, GetTournamentInfoReq request) => Info();

    public GetSelfRankDataRes GetSelfRankData(Session caller, GetSelfRankDataReq request)
    {
        var climb = ClimbOf(caller.UserId, Week);
        // ResumeActiveRankPoints is what the points would be after a resume; with no loss to take
        // back it equals ActiveRankPoints.
        return new()
        {
            CompletedRankNo = climb.Completed, IsActiveInRank = climb.IsEntered, ActiveRankPoints = climb.Points,
            ActiveRankNo = climb.IsEntered ? climb.Completed + 1 : climb.Completed,
            CanResume = climb.CanResume, ResumeChargesPrice = rules.ResumePrice, ResumeActiveRankPoints = climb.Points + (climb.CanResume ? 1 : 0),
        };
    }

    /// <summary>Asked again for the rank that the player is in, it takes no second fee.</summary>
    public StartRankRes StartRank(Session caller, StartRankReq request)
    {
        var climb = ClimbOf(caller.UserId, Week);
        if (climb.IsIn(request.RankNo)) return new();
        // After two completed ranks only 3 passes. After all five the next would be 6, which the
        // second test refuses.
        if (request.RankNo != climb.Completed + 1 || request.RankNo > TournamentRules.RankCount) throw new Refusal("This is not the next rank");
        if (accounts.Get(caller.UserId).Level < MinLevel) throw new Refusal("The tournament is not open yet");
        // Comes last of the tests because it takes the coins: a refusal after it would cost the
        // fee for nothing. Completed is a count, and so also the index of the next rank.
        if (!ledger.TryTakeCoins(caller.UserId, rules.Ranks[climb.Completed].Fee, CoinChangeReason.TOURNAMENT_RANK_START))
            throw new Refusal("The coins don't cover the fee");
        Put(caller.UserId, Week, climb with { IsEntered = true });
        entrants.Announce(Channel, caller.UserId, NewsOf(caller.UserId, request.RankNo));
        return new();
    }

    public ResumeTournamentRes ResumeTournament(Session caller, ResumeTournamentReq request)
    {
        // Tested before TryPay, which uses up the free try or takes charges.
        if (ClimbOf(caller.UserId, Week) is not { CanResume: true } climb) throw new Refusal("No point was just lost");
        if (!secondTries.TryPay(caller.UserId, rules.ResumePrice)) throw new Refusal("The charges don't cover the second try");
        // Clearing CanResume lets a loss be taken back only once. The point restores the count
        // from before the loss, so it doesn't complete a rank.
        Put(caller.UserId, Week, climb with { Points = climb.Points + 1, CanResume = false });
        return new() { ActiveRankPoins = climb.Points + 1 };
    }

    /// <summary>All ranks below this one count as completed.</summary>
    public DEBUG_SetStageRes DEBUG_SetStage(Session caller, DEBUG_SetStageReq request)
    {
        // Replaces the whole climb and takes no fee: 3 gives two completed ranks and an entered
        // third without points, and 9 is clamped to 5.
        Put(caller.UserId, Week, new Climb(Completed: Math.Clamp(request.RankNumber, 1, TournamentRules.RankCount) - 1, IsEntered: true));
        return new();
    }

    public override void GameFinished(FinishedGame game)
    {
        if (game.Room.Kind != RoomKind.Tournament) return;
        var (weekOfGame, rankNo) = (TournamentRules.WeekAt(game.StartedAt), RankNoOf(game.Room));
        foreach (var (userId, _, hasWon) in game.Players)
        {
            // A search that began just before the week's end can lead to a game after it.
            int week = ClimbOf(userId, weekOfGame).IsIn(rankNo) ? weekOfGame : weekOfGame - 1;
            var before = ClimbOf(userId, week);
            // Whoever is in this rank in neither of the two weeks gets no points.
            if (!before.IsIn(rankNo)) continue;
            // A loss at 0 points leaves 0, so there is nothing to resume. A loss at 2 leaves 1 and
            // sets CanResume, and a win after it clears that again.
            int points = Math.Max(0, before.Points + (hasWon ? 1 : -1));
            bool isComplete = points >= rules.Ranks[rankNo - 1].Points;
            // With 3 points needed, a win at 2 completes the rank. The new climb has no points and
            // is not entered, so the next rank needs its own StartRank; the client is told of 1
            // point earned and 0 active.
            var after = isComplete ? new Climb(Completed: rankNo) : before with { Points = points, CanResume = points < before.Points };
            Put(userId, week, after);
            sessions.Of(userId).PushPointsEarned(new()
            {
                PointsEarned = points - before.Points, ActiveRankPoints = after.Points, RankCompleted = isComplete, CompletedRankNo = after.Completed,
            });
            if (isComplete) Reward(userId, week, rankNo);
        }
    }

    /// <summary>
    /// Takes the week of the climb, not the present one, so a game that ends after the week still
    /// brings that week's ring.
    /// </summary>
    private void Reward(string userId, int week, int rankNo) => notifications.Leave(
        userId, PersistentNotificationType.TournamentRankedUp, new NotificationTournamentRankedUp { CompletedRankNo = rankNo },
        new Prize { Coins = rules.Ranks[rankNo - 1].Reward, Trophy = rankNo == TournamentRules.RankCount ? rules.RingOf(week) : null },
        CoinChangeReason.TOURNAMENT_RANK_COMPLETE_REWARD);

    private GetTournamentInfoRes Info() => new()
    {
        WeekId = TournamentRules.CalendarWeekOf(Week), RewardTrophyId = rules.RingOf(Week), RankBoardIds = rules.BoardsOf(Week),
        ResetTimeUTCTicks = TournamentRules.EndOf(Week).Ticks,
    };

    /// <summary>
    /// A room of no rank gives 0, as FindIndex returns -1, and IsIn(0) is false because Completed
    /// is at least 0.
    /// </summary>
    private int RankNoOf(Room room) => Array.FindIndex(rules.Ranks, rank => rank.Room.Id == room.Id) + 1;

    /// <summary>
    /// A week without an entry reads as an empty climb, and reading stores nothing in ByWeek.
    /// </summary>
    private Climb ClimbOf(string userId, int week) => shelf.Of(userId).ByWeek.GetValueOrDefault(week) ?? new Climb();

    /// <summary>The week before is kept too: a game counts for the week in which it began.</summary>
    private void Put(string userId, int week, Climb climb) => shelf.Change(userId, climbs =>
    {
        climbs.ByWeek[week] = climb;
        // Counted from the week written, not from today: a late result for week 9 drops the weeks
        // below 8 and leaves week 10 alone.
        foreach (int past in climbs.ByWeek.Keys.Where(other => other < week - 1).ToList()) climbs.ByWeek.Remove(past);
    });

    private BroadcastRankEnteredEvt NewsOf(string userId, int rankNo) => new() { UserRep = accounts.RepOf(userId), RankNo = rankNo };

    /// <param name="IsEntered">In the rank after the completed ones.</param>
    public sealed record Climb(int Completed = 0, bool IsEntered = false, int Points = 0, bool CanResume = false)
    {
        public bool IsIn(int rankNo) => IsEntered && rankNo == Completed + 1;
    }

    [StoredAs("Tournament.Climbs")]
    public sealed class Climbs
    {
        /// <summary>
        /// The keys are numbers from TournamentRules.WeekAt, not calendar weeks.
        /// </summary>
        public Dictionary<int, Climb> ByWeek { get; set; } = [];
    }
}
