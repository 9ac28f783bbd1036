using DataMainServer;
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using WireRecords;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer;

/// <summary>
/// The course of the clash. A season is a month; each midnight pairs the clubs, and each evening settles their battles. All of it is
/// reckoned from the hour at which it fell due, so it goes the same way when the server was off. Each battle and each club has an errand of
/// its own: there may be hundreds, and moves go between.
/// </summary>
public sealed class ClashSeasons(
    ClashRules rules,
    TownClubs town,
    Battles battles,
    ClashScoring scoring,
    Clubs clubs,
    ClubViews views,
    ClubMembership membership,
    Notifications notifications,
    PushMessages pushMessages,
    OwnChoices choices,
    Errands errands,
    ServerClock clock,
    ServerOptions options,
    Random luck) : Feature,
    IErrandRunner<ClashSeasons.Turn>, IErrandRunner<ClashSeasons.Share>, IErrandRunner<ClashSeasons.Farewell>, IErrandRunner<ClashSeasons.Opening>
{
    /// <summary>A new town has so many days of the clash behind it.</summary>
    private const int DaysOfPast = 3;

    /// <summary>Clubs this far apart in rank may change places in the line, so that the same two don't meet every day.</summary>
    private const double Shuffle = 1.5;

    /// <summary>The month of the server's first start is the first.</summary>
    public int NumberOf(DateTime time) => 1 + ((time.Year - clock.FirstStart.Year) * 12) + time.Month - clock.FirstStart.Month;

    /// <summary>Residents play also while the server is off, so each is good for a win that nobody has counted.</summary>
    public int QualifyingWinsOf(Club club) => battles.WinsOf(club.Id) + clubs.ResidentsOf(club.Id).Count;

    public override void Start()
    {
        membership.Left += member =>
        {
            WithdrawFound(member.UserId);
            // Until now his fellows have played for it: whoever sends them all away would else give the rival what nobody has looked at.
            scoring.Current(member.ClubId);
        };
        if ((errands.DueOf(new Turn()) ?? errands.DueOf(new Opening())) is not null) return;
        var due = town.FoundedAt.Date.AddDays(options.ResidentsHaveHabits ? -DaysOfPast : 0);
        if (due < Days.MonthOf(clock.Now).From) due = Days.MonthOf(clock.Now).From;
        errands.At(due, new Opening());
    }

    public void Run(Turn errand, DateTime due)
    {
        if (due != due.Date)
        {
            // The best clubs were paired last, and give the most.
            foreach (var battle in Enumerable.Reverse(battles.Running())) errands.At(due, new Share(battle.Id));
            errands.At(due == rules.EveningOf(due) ? rules.EndOfBattle(due) : due.Date.AddDays(1), errand);
            return;
        }
        if (due == Days.MonthOf(due).From)
        {
            foreach (string clubId in clubs.Debtors()) errands.At(due, new Farewell(clubId));
        }
        errands.At(due, new Opening());
    }

    /// <summary>Of one battle, in the hour of the turn: its pairing is told, its last games are near, or it is over.</summary>
    public void Run(Share errand, DateTime due)
    {
        if (battles.Find(errand.BattleId) is not { } battle) return;
        // Whoever still has yesterday's result to read learns from it that the clash goes on.
        if (due == due.Date) TellOf(battle, userId => !IsWaiting(userId, ClashBattleEnded));
        else if (due == rules.EveningOf(due)) TellIfClose(scoring.Draw(battle, due));
        else Settle(scoring.Draw(battle, battle.EndsAt));
    }

    /// <summary>Of the day, once all clubs have taken leave of a season that is over.</summary>
    public void Run(Opening errand, DateTime due)
    {
        if (due == Days.MonthOf(due).From) battles.CloseSeason(Days.MonthOf(due.AddDays(-1)));
        // A season that has passed without any person needs no playing.
        if (Days.MonthOf(due).Until > clock.Now || battles.HasAnyPersonScored(Days.MonthOf(due))) Pair(due);
        battles.ForgetWins();
        errands.At(rules.EveningOf(due), new Turn());
    }

    /// <summary>Of one club, to the season that ends then.</summary>
    public void Run(Farewell errand, DateTime due)
    {
        if (clubs.FindDebtor(errand.ClubId) is not { } club) return;
        var season = Days.MonthOf(due.AddDays(-1));
        var division = ClashRanks.DivisionOf(club.ClashRank);
        var news = new PnData_ClashSeasonEnded
        {
            FinalRank = club.ClashRank, FinalDivision = (int)division, FinalTier = ClashRanks.TierOf(club.ClashRank),
        };
        var prize = rules.SeasonReward(NumberOf(season.From), division);
        clubs.Store(club with { ClashRank = ClashRanks.Lowest });
        views.TellMembers(club.Id);
        foreach (string userId in clubs.OwedBy(club.Id, battles.PointsFor(club.Id, season), hasHis: static _ => false))
        {
            Tell(userId, ClashSeasonEnded, news, "SEASON_OVER", prize, CoinChangeReason.CLUB_CLASH_SEASON);
            // Else he would have another one's, too, whose turn is yet to come.
            battles.ForgetPointsOf(userId, season);
        }
    }

    private void Pair(DateTime day)
    {
        // A clock that was put back leads through the same midnight again.
        if (battles.Running().Count > 0) return;
        var all = clubs.All().OrderBy(club => club.ClashRank + (luck.NextDouble() * Shuffle)).ToList();
        var line = all.FindAll(Qualifies);
        if (line.Count % 2 == 1)
        {
            // The odd one out is never a person's: residents stand aside, or else stand in.
            var haveResidents = clubs.OfResidents().Select(club => club.Id).ToHashSet();
            var ofResidents = all.Where(club => haveResidents.Contains(club.Id) && clubs.PeopleOf(club.Id).Count == 0)
                .OrderBy(club => (clubs.SizeOf(club.Id), luck.Next())).ToList();
            if (ofResidents.Find(line.Contains) is { } odd) line.Remove(odd);
            // People are in all clubs. Without the lot, one of the best would wait, day after day.
            else if (ofResidents.Count == 0) line.RemoveAt(luck.Next(line.Count));
            else line = all.FindAll(club => line.Contains(club) || club == ofResidents.LastOrDefault());
        }
        foreach (var pair in line.Chunk(2).Where(pair => pair.Length == 2))
        {
            errands.At(day, new Share(battles.Begin(day, rules.EndOfBattle(day), pair[0], pair[1]).Id));
        }
    }

    /// <summary>Then a few games decide it, and that is worth a word beside yesterday's result.</summary>
    private void TellIfClose(Battle battle)
    {
        if (Math.Abs(battle.Score1 - battle.Score2) <= rules.CloseLead)
            TellOf(battle, userId => IsWaiting(userId, ClashBattleEnded) && !IsWaiting(userId, ClashBattleFound));
    }

    /// <summary>To those for whom the clash is more than a word: they have scored in this season.</summary>
    private void TellOf(Battle battle, Func<string, bool> isDue)
    {
        if (battle.EndsAt <= clock.Now) return;
        foreach (var club in new[] { battle.Club1.Id, battle.Club2.Id }.Select(clubs.Find).OfType<Club>())
        {
            foreach (string userId in clubs.PeopleOf(club.Id).Intersect(battles.PointsFor(club.Id, Days.MonthOf(battle.Day)).Keys).Where(isDue))
            {
                notifications.Leave(
                    userId, ClashBattleFound, new PnData_ClashBattleFound { YourClubInfo = club.ToInfo(), OpponentClubInfo = battle.RivalOf(club.Id) });
            }
        }
    }

    private bool Qualifies(Club club) => clubs.SizeOf(club.Id) >= rules.FewestMembers
        && (battles.WinsOf(club.Id) >= rules.FewestWins || QualifyingWinsOf(club) >= rules.FewestWins);

    private void Settle(Battle battle)
    {
        battles.End(battle);
        foreach (var club in new[] { battle.Club1.Id, battle.Club2.Id }.Select(clubs.FindDebtor).OfType<Club>())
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
            // One that is closed has none any more.
            news.YourClubInfo.ClubName = battle.InfoOf(club.Id).ClubName;
            var prize = own > rival ? rules.BattleRewards[(int)ClashRanks.DivisionOf(club.ClashRank)] : null;
            string outcome = own > rival ? "BATTLE_WON" : own < rival ? "BATTLE_LOST" : "BATTLE_DRAW";
            clubs.PeopleOf(club.Id).ForEach(WithdrawFound);
            var scorers = clubs.OwedBy(
                club.Id, battles.PointsFor(club.Id, Days.Of(battle.Day)),
                userId => prize is not null && battles.HasWonBeside(club.Id, userId, battle.Day));
            foreach (string userId in scorers) Tell(userId, ClashBattleEnded, news, outcome, prize, CoinChangeReason.CLUB_CLASH_BATTLE);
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

    /// <param name="outcome">Names the words in which one who is away is told.</param>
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
    public sealed record Turn;

    [StoredAs("ClashSeasons.Share")]
    public sealed record Share(string BattleId);

    [StoredAs("ClashSeasons.Farewell")]
    public sealed record Farewell(string ClubId);

    [StoredAs("ClashSeasons.Opening")]
    public sealed record Opening;
}
