using DataMainServer;
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// A battle as stored at the moment of reading. It keeps both clubs as they were paired, and so outlasts one that is closed.
/// </summary>
/// <param name="DrawnUntil">How far the residents' share of it is played.</param>
public sealed record Battle(
    string Id, DateTime Day, DateTime EndsAt, BasicClubInfo Club1, BasicClubInfo Club2, int Score1, int Score2, DateTime DrawnUntil)
{
    public string Channel => $"ClubClashBattleContributions_{Id}";

    public bool IsClub1(string clubId) => Club1.Id == clubId;

    public BasicClubInfo RivalOf(string clubId) => IsClub1(clubId) ? Club2 : Club1;

    public (int Own, int Rival) ScoresOf(string clubId) => IsClub1(clubId) ? (Score1, Score2) : (Score2, Score1);

    public ClashBattleState ToState() =>
        new()
        {
            ClashId = Id, ClubId1 = Club1.Id, ClubId2 = Club2.Id, ScoreClub1 = Score1, ScoreClub2 = Score2, EndTimeTicksUtc = EndsAt.Ticks,
        };
}

/// <summary>Stores the clash: the running battles, who has scored in this season, and how each club's battles have ended.</summary>
[StoredAs("Battles")]
public sealed class Battles(Database db, Accounts accounts, PlayerViews playerViews, Feeds feeds, ServerClock clock) : Feature
{
    /// <summary>The most contributions that a battle's log shows, the newest first.</summary>
    private const int LongestLog = 500;

    public override string[] Schema =>
    [
        """
        CREATE TABLE clash_battles (
            id TEXT PRIMARY KEY, day INTEGER NOT NULL, ends_at INTEGER NOT NULL, info1 BLOB NOT NULL, info2 BLOB NOT NULL,
            score1 INTEGER NOT NULL, score2 INTEGER NOT NULL, drawn_until INTEGER NOT NULL, club1 TEXT NOT NULL, club2 TEXT NOT NULL);
        CREATE TABLE clash_scores (
            club TEXT NOT NULL, day INTEGER NOT NULL, user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, points INTEGER NOT NULL,
            lead INTEGER NOT NULL, time INTEGER NOT NULL);
        CREATE INDEX clash_scores_by_club ON clash_scores (club, day);
        CREATE TABLE clash_results (club TEXT NOT NULL REFERENCES clubs ON DELETE CASCADE, day INTEGER NOT NULL, record BLOB NOT NULL);
        CREATE INDEX clash_results_by_club ON clash_results (club, day);
        CREATE TABLE clash_wins (club TEXT PRIMARY KEY REFERENCES clubs ON DELETE CASCADE, wins INTEGER NOT NULL);
        """,
        "CREATE INDEX clash_scores_by_user ON clash_scores (user)",
    ];

    public List<Battle> Running() => db.All<Battle>($"SELECT * FROM clash_battles ORDER BY rowid");

    public Battle? Of(string? clubId) => db.One<Battle>($"SELECT * FROM clash_battles WHERE {clubId} IN (club1, club2)");

    public Battle Begin(DateTime day, DateTime endsAt, Club first, Club second)
    {
        db.Run($"""
            INSERT INTO clash_battles VALUES (
                {$"{day:yyyyMMdd}-{first.Id}"}, {day}, {endsAt}, {first.ToInfo()}, {second.ToInfo()}, 0, 0, {day}, {first.Id}, {second.Id})
            """);
        return Of(first.Id)!;
    }

    public void End(Battle battle) => db.Run($"DELETE FROM clash_battles WHERE id = {battle.Id}");

    /// <summary>
    /// Adds a member's points, and tells those who watch the battle. Points that are drawn for earlier hours they find in its log.
    /// </summary>
    /// <returns>The battle as it stands then.</returns>
    public Battle Score(Battle battle, string clubId, string userId, int points, DateTime time)
    {
        battle = battle.IsClub1(clubId) ? battle with { Score1 = battle.Score1 + points } : battle with { Score2 = battle.Score2 + points };
        var line = new Contribution(clubId, userId, points, battle.Score1 - battle.Score2, time);
        db.Run($"UPDATE clash_battles SET score1 = {battle.Score1}, score2 = {battle.Score2} WHERE id = {battle.Id}");
        db.Run($"INSERT INTO clash_scores VALUES ({clubId}, {battle.Day}, {userId}, {points}, {line.Lead}, {time})");
        if (time > clock.Now.AddMinutes(-1) && feeds.IsWatched(battle.Channel))
        {
            feeds.Tell(battle.Channel, userId, scorer => new NewClashBattleLogAppearedEvt
            {
                ContributionLog = ToLog(battle, line, scorer), BattleStateAfterContribution = battle.ToState(),
            });
        }
        return battle;
    }

    public void MarkDrawn(Battle battle, DateTime until) =>
        db.Run($"UPDATE clash_battles SET drawn_until = {until} WHERE id = {battle.Id}");

    /// <summary>The newest first.</summary>
    public List<ClubClashBattleContributionLog> LogOf(Battle battle, string readerId)
    {
        var lines = db.All<Contribution>($"""
            SELECT club, user, points, lead, time FROM clash_scores WHERE club IN ({battle.Club1.Id}, {battle.Club2.Id}) AND day = {battle.Day}
            ORDER BY rowid DESC LIMIT {LongestLog}
            """);
        var scorers = playerViews.For(readerId, accounts.RepsOf(lines.Select(line => line.UserId).Distinct())).ToDictionary(scorer => scorer.UserId!);
        return lines.ConvertAll(line => ToLog(battle, line, scorers[line.UserId]));
    }

    /// <summary>What each member has scored, those who have left included.</summary>
    public Dictionary<string, int> PointsFor(string clubId, Days days) => db.All<(string, int)>(
        $"SELECT user, sum(points) FROM clash_scores WHERE club = {clubId} AND day >= {days.From} AND day < {days.Until} GROUP BY user")
        .ToDictionary();

    public bool HasAnyPersonScored(Days days) => db.Any(
        $"SELECT 1 FROM clash_scores JOIN accounts ON id = user WHERE NOT is_resident AND day >= {days.From} AND day < {days.Until}");

    public void NoteResult(string clubId, DateTime day, ClubClashSeasonContributionLog result) =>
        db.Run($"INSERT INTO clash_results VALUES ({clubId}, {day}, {result})");

    /// <summary>The oldest first.</summary>
    public List<ClubClashSeasonContributionLog> ResultsOf(string? clubId, DateTime since) =>
        db.All<ClubClashSeasonContributionLog>($"SELECT record FROM clash_results WHERE club = {clubId} AND day >= {since} ORDER BY day");

    /// <summary>Deletes a season's scores. Its results stay for one season more, since a club's page shows the last one.</summary>
    public void CloseSeason(Days season)
    {
        db.Run($"DELETE FROM clash_scores WHERE day < {season.Until}");
        db.Run($"DELETE FROM clash_results WHERE day < {season.From}");
    }

    /// <summary>Since the last pairing.</summary>
    public int WinsOf(string? clubId) => db.One<int>($"SELECT wins FROM clash_wins WHERE club = {clubId}");

    public void CountWin(string clubId) => db.Run($"INSERT INTO clash_wins VALUES ({clubId}, 1) ON CONFLICT DO UPDATE SET wins = wins + 1");

    public void ForgetWins() => db.Run($"DELETE FROM clash_wins");

    private static ClubClashBattleContributionLog ToLog(Battle battle, Contribution line, UserRep scorer) => new()
    {
        TimestampUtc = line.Time.Ticks, ContributorUserRep = scorer, ContributedToClub1 = battle.IsClub1(line.ClubId),
        ContributedPoints = line.Points, LeadForClub1After = line.Lead,
    };

    private sealed record Contribution(string ClubId, string UserId, int Points, int Lead, DateTime Time);
}
