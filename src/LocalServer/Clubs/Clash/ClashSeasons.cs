using DataMainServer;
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using WireRecords;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <summary>
/// The course of the clash. A season is a month; each midnight pairs the clubs, and each evening settles their battles. All of it is
/// reckoned from the hour at which it fell due, so it goes the same way when the server was off.
/// </summary>
public sealed class ClashSeasons(
    ClashRules rules,
    TownClubs town,
    Battles battles,
    ClashScoring scoring,
    Clubs clubs,
    ClubViews views,
    ClubMembership membership,
    Residents residents,
    Notifications notifications,
    PushMessages pushMessages,
    OwnChoices choices,
    Errands errands,
    ServerClock clock,
    ServerOptions options,
    Random luck) : Feature, IErrandRunner<ClashSeasons.NextHour>
{
    /// <summary>A new town has so many days of the clash behind it.</summary>
    private const int DaysOfPast = 3;

    /// <summary>Clubs this far apart in rank may change places before they are paired, so that the same two don't meet every day.</summary>
    private const double Shuffle = 1.5;

    /// <summary>The month of the server's first start is the first.</summary>
    public int NumberOf(DateTime time) => 1 + ((time.Year - clock.FirstStart.Year) * 12) + time.Month - clock.FirstStart.Month;

    /// <summary>The wins since the last pairing. Each resident counts as one more, since they also play while the server is off.</summary>
    public int QualifyingWinsOf(Club club) => battles.WinsOf(club.Id) + clubs.ResidentsOf(club.Id).Count;

    public override void Start()
    {
        membership.Left += member => WithdrawFound(member.UserId);
        if (errands.DueOf(new NextHour()) is not null) return;
        var due = town.FoundedAt.Date.AddDays(options.ResidentsHaveHabits ? -DaysOfPast : 0);
        if (due < Days.MonthOf(clock.Now).From) due = Days.MonthOf(clock.Now).From;
        errands.At(due, new NextHour());
    }

    public void Run(NextHour errand, DateTime due)
    {
        if (due == Days.MonthOf(due).From && due > town.FoundedAt) CloseSeason(Days.MonthOf(due.AddDays(-1)));
        errands.At(Advance(due), errand);
    }

    /// <summary>Does what is due at this hour: battles begin at midnight, players are told of close ones in the evening, and later they end.</summary>
    /// <returns>The hour at which the clash goes on.</returns>
    private DateTime Advance(DateTime due)
    {
        if (due == rules.EveningOf(due))
        {
            foreach (var battle in battles.Running()) TellIfClose(scoring.Draw(battle, due));
            return rules.EndOfBattle(due);
        }
        if (due != due.Date)
        {
            // Whoever has won for two clubs has the prize of the better one.
            HashSet<string> winners = [];
            foreach (var battle in battles.Running().OrderByDescending(battle => battle.Club1.ClubClashRank))
                Settle(scoring.Draw(battle, battle.EndsAt), winners);
            return due.Date.AddDays(1);
        }
        // A season that has passed without any person needs no playing.
        if (Days.MonthOf(due).Until > clock.Now || battles.HasAnyPersonScored(Days.MonthOf(due))) Pair(due);
        battles.ForgetWins();
        return rules.EveningOf(due);
    }

    private void Pair(DateTime day)
    {
        // After the server's clock was put back, the same midnight comes once more.
        if (battles.Running().Count > 0) return;
        var all = clubs.All().OrderBy(club => club.ClashRank + (luck.NextDouble() * Shuffle)).ToList();
        var paired = all.FindAll(Qualifies);
        if (paired.Count % 2 == 1)
        {
            // One is left over. A club without people waits, or one that didn't qualify joins in; if there is none of either, the lot decides.
            var ofResidents = all.Where(club => clubs.PeopleOf(club.Id).Count == 0).OrderBy(club => (clubs.SizeOf(club.Id), luck.Next())).ToList();
            if (ofResidents.Find(paired.Contains) is { } odd) paired.Remove(odd);
            else if (ofResidents.Count == 0) paired.RemoveAt(luck.Next(paired.Count));
            else paired = all.FindAll(club => paired.Contains(club) || club == ofResidents[^1]);
        }
        foreach (var pair in paired.Chunk(2))
        {
            var battle = battles.Begin(day, rules.EndOfBattle(day), pair[0], pair[1]);
            // Whoever still has yesterday's result to read learns from it that the clash goes on.
            TellOf(battle, userId => !IsWaiting(userId, ClashBattleEnded));
        }
    }

    /// <summary>Tells also those who still have yesterday's result to read: a few games can decide a close battle.</summary>
    private void TellIfClose(Battle battle)
    {
        if (Math.Abs(battle.Score1 - battle.Score2) <= rules.CloseLead)
            TellOf(battle, userId => IsWaiting(userId, ClashBattleEnded) && !IsWaiting(userId, ClashBattleFound));
    }

    /// <summary>Tells of the day's battle the members who have scored in this season.</summary>
    private void TellOf(Battle battle, Func<string, bool> isDue)
    {
        if (battle.EndsAt <= clock.Now) return;
        foreach (var club in new[] { battle.Club1.Id, battle.Club2.Id }.Select(clubs.Find).OfType<Club>())
        {
            foreach (string userId in clubs.PeopleOf(club.Id).Intersect(ScorersOf(club, Days.MonthOf(battle.Day))).Where(isDue))
            {
                notifications.Leave(
                    userId, ClashBattleFound, new PnData_ClashBattleFound { YourClubInfo = club.ToInfo(), OpponentClubInfo = battle.RivalOf(club.Id) });
            }
        }
    }

    private bool Qualifies(Club club) => clubs.SizeOf(club.Id) >= rules.FewestMembers
        && (battles.WinsOf(club.Id) >= rules.FewestWins || QualifyingWinsOf(club) >= rules.FewestWins);

    /// <param name="winners">Those who have had a prize for a battle of this day.</param>
    private void Settle(Battle battle, HashSet<string> winners)
    {
        battles.End(battle);
        foreach (var club in new[] { battle.Club1.Id, battle.Club2.Id }.Select(clubs.Find).OfType<Club>())
        {
            var (own, rival) = battle.ScoresOf(club.Id);
            var after = After(club, own - rival);
            clubs.Store(after);
            if (after != club) views.TellMembers(club.Id);
            battles.NoteResult(club.Id, battle.Day, new ClubClashSeasonContributionLog
            {
                OpponentClub = battle.RivalOf(club.Id), SelfClubScore = own, OpponentClubScore = rival, TimeTicksUtc = battle.EndsAt.Ticks,
                SelfClubRankBefore = club.ClashRank, SelfClubRankAfter = after.ClashRank,
                SelfClubShieldsBefore = club.Shields, SelfClubShieldsAfter = after.Shields,
            });
            var news = new PnData_ClashBattleEnded
            {
                FinalStateOfBattle = battle.ToState(), YourClubInfo = after.ToInfo(), OpponentClubInfo = battle.RivalOf(club.Id),
                RankBefore = club.ClashRank, RankAfter = after.ClashRank, ShieldsBefore = club.Shields, ShieldsAfter = after.Shields,
            };
            var prize = own > rival ? rules.BattleRewards[(int)ClashRanks.DivisionOf(club.ClashRank)] : null;
            string outcome = own > rival ? "BATTLE_WON" : own < rival ? "BATTLE_LOST" : "BATTLE_DRAW";
            clubs.PeopleOf(club.Id).ForEach(WithdrawFound);
            foreach (string userId in ScorersOf(club, Days.Of(battle.Day)).Where(userId => prize is null || winners.Add(userId)))
                Tell(userId, ClashBattleEnded, news, outcome, prize, CoinChangeReason.CLUB_CLASH_BATTLE);
        }
    }

    /// <summary>A shield is spent only where there is a rank to lose.</summary>
    private Club After(Club club, int lead) => lead switch
    {
        > 0 => club with { ClashRank = Math.Min(ClashRanks.Highest, club.ClashRank + (lead >= rules.KnockoutLead ? 2 : 1)) },
        < 0 when club.ClashRank > ClashRanks.Lowest =>
            club.Shields > 0 ? club with { Shields = club.Shields - 1 } : club with { ClashRank = club.ClashRank - 1 },
        _ => club,
    };

    private void CloseSeason(Days season)
    {
        // Whoever has scored for two clubs has the prize of the better one.
        HashSet<string> winners = [];
        foreach (var club in clubs.All().OrderByDescending(club => club.ClashRank))
        {
            var division = ClashRanks.DivisionOf(club.ClashRank);
            var news = new PnData_ClashSeasonEnded
            {
                FinalRank = club.ClashRank, FinalDivision = (int)division, FinalTier = ClashRanks.TierOf(club.ClashRank),
            };
            var prize = rules.SeasonReward(NumberOf(season.From), division);
            clubs.Store(club with { ClashRank = ClashRanks.Lowest });
            views.TellMembers(club.Id);
            foreach (string userId in ScorersOf(club, season).Where(winners.Add))
                Tell(userId, ClashSeasonEnded, news, "SEASON_OVER", prize, CoinChangeReason.CLUB_CLASH_SEASON);
        }
        battles.CloseSeason(season);
    }

    /// <summary>The people who have won points for the club, those who have left it included.</summary>
    private IEnumerable<string> ScorersOf(Club club, Days days) =>
        battles.PointsFor(club.Id, days).Keys.Where(userId => !residents.IsResident(userId));

    /// <summary>Leaves the news in the game, and sends a push message to whoever is away and wants it.</summary>
    /// <param name="outcome">Part of the key of the push message's text.</param>
    private void Tell(string userId, PersistentNotificationType type, TBase news, string outcome, Prize? prize, CoinChangeReason reason)
    {
        notifications.Leave(userId, type, news, prize, reason);
        if (!choices.NotificationsOf(userId).ClubClash) return;
        string key = $"MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_{outcome}";
        pushMessages.Tell(userId, $"{key}_TITLE", $"{key}_BODY");
    }

    private bool IsWaiting(string userId, PersistentNotificationType type) =>
        notifications.Of(userId).Exists(waiting => waiting.Type == type);

    private void WithdrawFound(string userId)
    {
        foreach (var found in notifications.Of(userId).Where(waiting => waiting.Type == ClashBattleFound))
            notifications.Withdraw(found.Id!);
    }

    [StoredAs("ClashSeasons.Turn")]
    public sealed record NextHour;
}
