/*
 * Keeps the rooms of a ranked event in one table, where a row holds a player's points, the limit
 * his games have earned and, for residents, a pace. A player joins after enough wins, MakeRoom
 * finds or fills a room, and his client then reports points, which are checked against what
 * finished games and the running one can have brought. Residents' scores aren't stored but
 * reckoned from pace and time whenever Standings is asked. When the event ends, an errand ranks
 * each room, leaves the prizes for people and deletes the rows.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.GameEvents;
using DataMainServer.LeaderboardGameEvent;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <summary>
/// Board brawl, and peace and roll: who qualifies plays for places in a small room. Residents fill it; they get points as time passes. People get
/// those that their clients report, as far as their games have earned them.
/// </summary>
[StoredAs("RankedEvents")]
public sealed class RankedEvents(
    RankedEventRules rules,
    Database db,
    EventCalendar calendar,
    PlayedGames games,
    Tables tables,
    Accounts accounts,
    PlayerViews playerViews,
    Notifications notifications,
    Errands errands,
    ServerClock clock,
    Random luck) : Feature, ILeaderboardGameEventServiceHandler<Session>, IErrandRunner<RankedEvents.HandOver>
{
    /// <summary>The slowest resident's pace, as a share of the fastest.</summary>
    private const double SlowestShare = 0.04;

    /// <summary>
    /// The pace is in points a day, and 0 marks a person. Rows from before the second step get
    /// their points as earned, else their next reports would be refused until finished games had
    /// caught up.
    /// </summary>
    public override string[] Schema =>
    [
        """
        CREATE TABLE ranked_places (
            id INTEGER PRIMARY KEY, occurrence TEXT NOT NULL, room INTEGER NOT NULL,
            user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, points INTEGER NOT NULL, pace INTEGER NOT NULL);
        CREATE INDEX ranked_places_by_room ON ranked_places (occurrence, room);
        """,
        """
        ALTER TABLE ranked_places ADD COLUMN earned INTEGER NOT NULL DEFAULT 0;
        UPDATE ranked_places SET earned = points;
        """,
        """
        DROP INDEX IF EXISTS ranked_places_of_user;
        CREATE INDEX ranked_places_by_user ON ranked_places (user, occurrence);
        """,
    ];

    private Occurrence? RunningOrNext => calendar.RunningOrNext([.. rules.Kinds.Select(kind => kind.Event)]);

    /// <summary>Between two the next is described: it may begin while the player is signed in.</summary>
    public override void FillSnapshot(Account account, AuthenticateRes snapshot) =>
        snapshot.LeaderboardEventInfoPerUser = RunningOrNext is { } occurrence
            ? new() { EventInfo = InfoOf(occurrence), SelfRoomInfo = RoomInfoOf(account.Id, occurrence) }
            : new();

    /// <summary>Asked again, it answers the same room.</summary>
    public JoinLeaderboardEventRes JoinLeaderboardEvent(Session caller, JoinLeaderboardEventReq request)
    {
        var running = RunningFor(caller.UserId);
        if (RoomOf(caller.UserId, running) is null)
        {
            // Only wins within this event count, and only until qualifying ends; a caller who is
            // believed needs neither.
            bool hasQualified =
                clock.Now < QualifyingEnd(running) && games.WinsAmongStrangersIn(caller.UserId, running) >= RankedEventRules.WinsToQualify;
            if (!hasQualified && !caller.IsBelieved) throw new Refusal("The player has not qualified");
            // MakeRoom runs before the insert, so residents drawn for a new room have lower ids
            // than the person and stand ahead of him at equal scores.
            Enter(caller.UserId, running, MakeRoom(running), pace: 0);
        }
        return new() { SelfRoomInfo = RoomInfoOf(caller.UserId, running) };
    }

    /// <summary>
    /// Null before he has joined, and also between two events, since nobody can have a place in the
    /// next one yet.
    /// </summary>
    public GetSelfLeaderboardEventRoomInfoRes GetSelfLeaderboardEventRoomInfo(Session caller, GetSelfLeaderboardEventRoomInfoReq request) =>
        new() { SelfRoomInfo = RunningOrNext is { } occurrence ? RoomInfoOf(caller.UserId, occurrence) : null };

    public AddLeaderboardEventPointsRes AddLeaderboardEventPoints(Session caller, AddLeaderboardEventPointsReq request)
    {
        var running = RunningFor(caller.UserId);
        long underway = caller.IsBelieved ? int.MaxValue : PointsUnderway(caller.UserId, rules.KindOf(running.Event)!);
        // Limit and addition are one statement: with 40 earned, 10 underway and 45 points, a
        // report of 5 is taken and one of 6 changes no row. Earned stays as it is here; only Count
        // raises it.
        int added = request.PointsCount < 1 ? 0 : db.Run($"""
            UPDATE ranked_places SET points = points + {request.PointsCount}
            WHERE occurrence = {running.Guid} AND user = {caller.UserId} AND points + {request.PointsCount} <= earned + {underway}
            """);
        return added > 0 ? new() : throw new Refusal("The player has no room, or his games can't have brought these points");
    }

    /// <summary>
    /// Deeds earn points in either case; the points for the win are added only if the game counts
    /// in contests.
    /// </summary>
    public override void GameFinished(FinishedGame game) => Count(game, isWon: game.CountsInContests);

    /// <summary>A game that doesn't count still earns the points that were reported while it was played.</summary>
    public override void VoidGameFinished(FinishedGame game) => Count(game, isWon: false);

    public override void EventEnded(Occurrence occurrence)
    {
        // Events of other features end here too, hence the check of the kind.
        if (rules.KindOf(occurrence.Event) is not null)
            errands.After(TimeSpan.Zero, new HandOver(occurrence.Event, occurrence.Start, occurrence.End, occurrence.Guid));
    }

    public void Run(HandOver errand, DateTime due)
    {
        // Standings needs only the start, the end and the Guid, so the errand carries these. With
        // the end known, residents gain nothing more if it runs late.
        var occurrence = new Occurrence(errand.Event, errand.Start, errand.End) { Guid = errand.Guid };
        foreach (int room in db.All<int>($"SELECT DISTINCT room FROM ranked_places WHERE occurrence = {occurrence.Guid}"))
        {
            foreach (var (place, (userId, score)) in Standings(occurrence, room).Index())
            {
                // Places count from 0, so a step whose LastPlace is 2 covers the first three. The
                // first step that reaches the place wins, which needs the rewards in ascending
                // order. Residents get nothing but still take up their places.
                if (accounts.Get(userId).IsResident || Array.Find(rules.Rewards, step => step.LastPlace >= place) is not { } reward) continue;
                notifications.Leave(
                    userId, rules.KindOf(errand.Event)!.Reward, new NotificationLeaderboardEventFinishedRank { Rank = place, Score = score },
                    reward.ToPrize(), CoinChangeReason.LEADERBOARD_GAME_EVENT_REWARD);
            }
        }
        // Once the rows are gone, a further run would find no rooms and leave no prize twice.
        db.Run($"DELETE FROM ranked_places WHERE occurrence = {occurrence.Guid}");
    }

    private void Count(FinishedGame game, bool isWon)
    {
        // A drawn game or one among friends raises nobody's limit.
        if (game is not { IsDrawn: false, IsAmongStrangers: true }) return;
        if (RunningOrNext is not { } running || rules.KindOf(running.Event) is not { } kind) return;
        foreach (var (userId, seat, hasWon) in game.Players.Where(player => !accounts.Get(player.UserId).IsResident))
        {
            int points = kind.PointsFor(seat.Deeds) + (isWon && hasWon ? kind.PointsForWin(seat) : 0);
            // Who has no place matches no row, so games finished before he joined earn him
            // nothing.
            db.Run($"UPDATE ranked_places SET earned = earned + {points} WHERE occurrence = {running.Guid} AND user = {userId}");
        }
    }

    /// <summary>
    /// The points of the running game, which aren't counted as earned yet, and of one turn more: the report of a turn's points can arrive before the turn,
    /// which comes by another connection.
    /// </summary>
    private int PointsUnderway(string userId, RankedKind kind)
    {
        // Without a running game only the one turn is allowed for, whose report may be ahead of
        // it.
        if (tables.RunningOf(userId) is not { } table) return kind.MostInTurn;
        // Must agree with Count: deeds allowed for here in a game that Count then passes over
        // would never be covered by earned points.
        bool counts = table is { IsPrivate: false, IsAmongFriends: false };
        return kind.MostInTurn + (counts ? kind.PointsFor(table.Seats[table.SeatOf(userId)].Deeds) : 0);
    }

    /// <summary>
    /// Refuses unless the event runs for this very account, so callers can rely on an event that
    /// has begun.
    /// </summary>
    private Occurrence RunningFor(string userId) =>
        RunningOrNext is { } occurrence && calendar.IsRunningFor(accounts.Get(userId), occurrence.Event)
            ? occurrence
            : throw new Refusal("No ranked event is running");

    /// <summary>
    /// An event shorter than the days to qualify can be joined until its end.
    /// </summary>
    private DateTime QualifyingEnd(Occurrence occurrence) => new[] { occurrence.Start.AddDays(rules.DaysToQualify), occurrence.End }.Min();

    /// <summary>
    /// Meant for people, who are entered only if they have no place yet. A resident may be drawn
    /// for several rooms, and more than one row gives null as well.
    /// </summary>
    private int? RoomOf(string userId, Occurrence occurrence) =>
        db.All<int>($"SELECT room FROM ranked_places WHERE occurrence = {occurrence.Guid} AND user = {userId}") is [var room] ? room : null;

    /// <summary>
    /// Finds a room for one more person. The slowest resident of the newest room leaves it for him; once people have half of it, a new one opens.
    /// </summary>
    private int MakeRoom(Occurrence occurrence)
    {
        // 0 when nobody has joined yet; no residents are found there, so room 1 is opened below.
        int room = db.One<int>($"SELECT coalesce(max(room), 0) FROM ranked_places WHERE occurrence = {occurrence.Guid}");
        var residents =
            db.All<long>($"SELECT id FROM ranked_places WHERE occurrence = {occurrence.Guid} AND room = {room} AND pace > 0 ORDER BY pace");
        // With a RoomSize of 10, a room opens with 9 residents and one person. Four more people
        // each replace a resident, and at 5 residents the next person opens a new room.
        if (residents.Count > rules.RoomSize / 2)
        {
            db.Run($"DELETE FROM ranked_places WHERE id = {residents[0]}");
            return room;
        }
        int fastest = rules.KindOf(occurrence.Event)!.FastestPace;
        var drawn = accounts.Residents().Where(account => account.Level >= occurrence.RequiredLevel).OrderBy(_ => luck.Next());
        foreach (var (place, resident) in drawn.Take(rules.RoomSize - 1).Index())
        {
            // Squaring puts more residents near the slow end: halfway along, the share is 0.04 +
            // 0.96 × 0.25 = 0.28, not 0.52. The random part varies the pace within each place's
            // own step.
            double share = SlowestShare + ((1 - SlowestShare) * Math.Pow((place + luck.NextDouble()) / (rules.RoomSize - 1), 2));
            // Rounded up so that even a small share gives at least 1, since a pace of 0 would make
            // the resident pass for a person.
            Enter(resident.Id, occurrence, room + 1, pace: (int)Math.Ceiling(fastest * share));
        }
        return room + 1;
    }

    /// <summary>
    /// Earned is left to its default of 0.
    /// </summary>
    private void Enter(string userId, Occurrence occurrence, int room, int pace) =>
        db.Run($"INSERT INTO ranked_places (occurrence, room, user, points, pace) VALUES ({occurrence.Guid}, {room}, {userId}, 0, {pace})");

    /// <summary>The best first; of equals, who came first.</summary>
    private List<(string UserId, long Score)> Standings(Occurrence occurrence, int room)
    {
        // Parts of a day count: a pace of 100 gives 150 points after a day and a half. The end of
        // the event caps it.
        double days = (new[] { clock.Now, occurrence.End }.Min() - occurrence.Start).TotalDays;
        var places = db.All<(string UserId, long Points, int Pace)>(
            $"SELECT user, points, pace FROM ranked_places WHERE occurrence = {occurrence.Guid} AND room = {room} ORDER BY id");
        var scores = places.Select(place => (place.UserId, Score: place.Points + (long)(place.Pace * days)));
        // The sort is stable, so equal scores keep the order by id from the query.
        return [.. scores.OrderByDescending(place => place.Score)];
    }

    private LeaderboardEventRoomInfo? RoomInfoOf(string userId, Occurrence occurrence)
    {
        if (RoomOf(userId, occurrence) is not { } room) return null;
        var standings = Standings(occurrence, room);
        // Players and scores are paired by position, so the list of players must keep the order of
        // the standings.
        return new()
        {
            ParticipantsSortedByPoints =
            [
                .. standings.Zip(playerViews.For(userId, accounts.RepsOf(standings.Select(static place => place.UserId))), static (place, player) =>
                    new LeaderboardEventParticipantInfo { UserRep = player, Score = place.Score }),
            ],
        };
    }

    private LeaderboardEventInfo InfoOf(Occurrence occurrence) => new()
    {
        GameEventId = occurrence.Event,
        EventStartTimeTicks = occurrence.Start.Ticks,
        QualificationEndTimeTicks = QualifyingEnd(occurrence).Ticks,
        EventEndTimeTicks = occurrence.End.Ticks,
        MaxRoomSize = rules.RoomSize,
        SortedRewardSteps = [.. rules.Rewards.Select(reward => reward.ToStep())],
    };

    [StoredAs("RankedEvents.RoomEnds")]
    public sealed record HandOver(GameEventId Event, DateTime Start, DateTime End, string Guid);
}
