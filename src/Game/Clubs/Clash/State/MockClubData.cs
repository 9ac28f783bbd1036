/*
 * Makes up clash data in the types the server's answers use. FullInfo1 joins two clubs, a battle
 * and its contributions, and MockBattleLog carries a battle one contribution further. The data is
 * built anew at each read, from the keys held and the time at that moment; only ForceShowMockData
 * is kept. The other members do not ask ShouldShowMockData, so the choice between made-up and real
 * data lies with the caller.
 */
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// For developers: a made-up clash, shown in place of the server's while a key is held or the console says so. The digits 1 to 6
/// choose the score and the shields, F the long list of contributions, S the long list of clashes.
/// </summary>
public static class MockClubData
{
    private const int OwnScore = 1000;

    /// <summary>
    /// Digit n reads entry n - 1. Against the own 1000 the leads are 200, 0, -100, -800, 600 and
    /// -200.
    /// </summary>
    private static readonly int[] RivalScoresByDigit = [800, 1000, 1100, 1800, 400, 1200];

    public static bool ForceShowMockData { get; set; }

    /// <summary>
    /// Unless the debug check passes, neither the flag nor a key counts. Any key will do, also one
    /// that chooses nothing here.
    /// </summary>
    public static bool ShouldShowMockData => ZuvoDebugCheck.IsDebugWeakCheck() && (ForceShowMockData || Enum.GetValues<Key>().Any(IsHeld));

    public static BasicClubInfo Club1 => Club("123123123213", "The Rehearsal", 1, "PL", 3);

    public static BasicClubInfo Club2 => Club("787887878787", "Stand-ins United", 5, "IQ", 5);

    public static BasicClubInfo Club3 => Club("31231213", "Cardboard Sails", 3, "PL", 9);

    public static BasicClubInfo Club4 => Club("69696996", "Nobody at Home", 3, "EN", 2);

    public static GetClashSeasonLogsRes SeasonContributionLogs => new() { Logs = [.. SeasonLogs(firstScore: 500)] };

    /// <summary>
    /// A hundred rounds of four logs make 400, and SeasonLogs builds them afresh in each round.
    /// </summary>
    public static GetClashSeasonLogsRes SeasonContributionLogsSpam =>
        new() { Logs = [.. Enumerable.Range(0, 100).SelectMany(_ => SeasonLogs(13))] };

    public static ClashRoomsPointsInfo ClashRoomsPointsInfo =>
        new() { EarnablePointsByRoomId = Enumerable.Range(0, 5).ToDictionary(room => $"room{room}", room => room + 1) };

    /// <summary>
    /// 139 and 3 make 142, so this contribution brings the club level with its opponent.
    /// </summary>
    public static ClashBattleContributionEvt ClashBattleContributionEvt => new()
    {
        ContributedPoints = 3, PointsBeforeContributorsClub = 139, PointsOpponentClub = 142,
        ContributionInfo = ContributionInfo.BattlePhase,
    };

    public static bool IsHeld(Key key) => World.Current.Input.IsHeld(key);

    /// <summary>
    /// The highest digit held picks the rival's score; with none held both clubs have 1000. Without
    /// a FakeUserRep there are no contributions, even while F is held.
    /// </summary>
    public static ClubClashStateOfClub_FullInfo FullInfo1(FakeUserRep? fakeUserRep) => new()
    {
        Club1 = Club1,
        Club2 = Club2,
        MediumInfo = MediumInfo1(OwnScore, HighestDigitUpTo(6) is > 0 and var digit ? RivalScoresByDigit[digit - 1] : OwnScore),
        ClubClashBattleContributionLogs =
            fakeUserRep is null ? [] : IsHeld(Key.F) ? BattleContributionLogsSpam(fakeUserRep) : BattleContributionLogs(fakeUserRep),
    };

    /// <summary>
    /// Shields heed the digits 1 to 3 alone: 2 and 5 held together give the rival 400 and the club
    /// two shields. The battle ends at midnight UTC two dates ahead, so the end stays put for a
    /// day, while ClashId is new at each call.
    /// </summary>
    public static ClubClashStateOfClub_MediumInfo MediumInfo1(int club1Score, int club2Score) => new()
    {
        CurrentClashBattleState = new()
        {
            ClashId = Guid.NewGuid().ToString(), ClubId1 = Club1.Id, ClubId2 = Club2.Id, ScoreClub1 = club1Score, ScoreClub2 = club2Score,
            EndTimeTicksUtc = TimeGetter.UtcNow.Date.AddDays(2).Ticks,
        },
        CurrentPhaseIndex = 3, LastPhaseIndexOfCurrentSeason = 25, SeasonNumber = 3, YourClubShieldsCount = HighestDigitUpTo(3),
        LowInfo = new() { CurrentDivision = 1, CurrentTier = 3, CurrentRank = 3 },
    };

    public static List<ClubClashBattleContributionLog> BattleContributionLogs(FakeUserRep fakeUserRep) =>
        [.. BattleLogs(fakeUserRep, withLeads: false)];

    /// <summary>
    /// ToList runs once, so the 9000 entries share three objects, and a change to one shows in 3000
    /// places.
    /// </summary>
    public static List<ClubClashBattleContributionLog> BattleContributionLogsSpam(FakeUserRep fakeUserRep) =>
        [.. Enumerable.Repeat(BattleLogs(fakeUserRep, withLeads: true).ToList(), 3000).SelectMany(static logs => logs)];

    public static NewClashBattleLogAppearedEvt MockBattleLog(FakeUserRep fakeUserRep, ClashBattleState current)
    {
        var (toClub1, points) = (SharedRandom.Range(0, 100) < 50, SharedRandom.Range(1, 5));
        // A new state is made, and current keeps its scores. From 1000 to 1100, 4 points for the
        // first club give 1004 to 1100 and a lead of -96.
        var after = new ClashBattleState
        {
            ClashId = current.ClashId, ClubId1 = current.ClubId1, ClubId2 = current.ClubId2, EndTimeTicksUtc = current.EndTimeTicksUtc,
            ScoreClub1 = current.ScoreClub1 + (toClub1 ? points : 0), ScoreClub2 = current.ScoreClub2 + (toClub1 ? 0 : points),
        };
        return new()
        {
            BattleStateAfterContribution = after,
            ContributionLog = Log(fakeUserRep, points, toClub1, 0, after.ScoreClub1 - after.ScoreClub2),
        };
    }

    /// <summary>Of those that are held; 0 for none.</summary>
    private static int HighestDigitUpTo(int last) =>
        Enumerable.Range(1, last).LastOrDefault(static digit => IsHeld(Key.Digit0 + (byte)digit));

    private static BasicClubInfo Club(string id, string name, long emblem, string country, int rank) =>
        new() { Id = id, ClubName = name, EmblemData = emblem, CountryCode = country, ClubClashRank = rank };

    /// <summary>
    /// The second log goes to the other club. The leads, 23 to 25 or else 0, do not follow from the
    /// points.
    /// </summary>
    private static IEnumerable<ClubClashBattleContributionLog> BattleLogs(FakeUserRep people, bool withLeads) =>
        ((int[])[69, 13, 56]).Select((points, i) => Log(people, points, toClub1: i != 1, hoursAgo: i + 1, withLeads ? 23 + i : 0));

    private static ClubClashBattleContributionLog Log(FakeUserRep people, int points, bool toClub1, int hoursAgo, int lead) => new()
    {
        ContributorUserRep = people.CreateFakeRandomly(), ContributedPoints = points, ContributedToClub1 = toClub1,
        LeadForClub1After = lead,
        TimestampUtc = TimeGetter.UtcNow.AddHours(-hoursAgo).Ticks,
    };

    /// <summary>
    /// Covers a rise from rank 3 to 5, a rank kept, a fall from 2 to 1 and a draw at 60. A
    /// firstScore of 500 beats the rival's 30, while 13 loses to it.
    /// </summary>
    private static ClubClashSeasonContributionLog[] SeasonLogs(int firstScore) =>
    [
        Result(3, 5, firstScore, 30, Club2, 1), Result(2, 2, 54, 100, Club3, 2),
        Result(2, 1, 54, 100, Club1, 2), Result(2, 2, 60, 60, Club4, 3),
    ];

    private static ClubClashSeasonContributionLog Result(
        int before, int after, int own, int rival, BasicClubInfo opponent, int daysAgo) => new()
        {
            SelfClubRankBefore = before, SelfClubRankAfter = after, SelfClubScore = own, OpponentClubScore = rival, OpponentClub = opponent,
            TimeTicksUtc = TimeGetter.UtcNow.AddDays(-daysAgo).Ticks,
        };
}
