/*
 * Builds what clients see of the clash: the rules and rewards in the snapshot, the full view of a
 * club, the season's results and the members' points on a club's page. FillSnapshot and
 * GetFullClashInfo both look up the club and its current battle and hand them to StateOf, which
 * turns the pair into a battle or a waiting state. The season is the calendar month of the
 * server's clock and is worked out anew at each use. Only DEBUG_SetRank changes stored data.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;

namespace LocalServer;

/// <summary>
/// The clash as clients are told of it: to members of a club either a battle, or a wait whose end lies ahead; to others nothing.
/// </summary>
public sealed class ClashViews(
    ClashRules rules, ClashSeasons seasons, ClashScoring scoring, Battles battles, Clubs clubs, ClubViews views, Rooms rooms,
    ServerClock clock)
    : Feature, IClubClashServiceHandler<Session>
{
    private Days Season => Days.MonthOf(clock.Now);

    public override void FillSnapshot(Account account, AuthenticateRes snapshot)
    {
        // RewardsOf asks for a prize for each defined ClashDivision and BattleRewards is looked up
        // by the enum's number, so a division added to the enum needs an entry in the rules, or
        // building the snapshot throws.
        snapshot.ClubClashGeneralFeatureInfo = new ClubClashGeneralFeatureInfo
        {
            IsFeatureEnabled = true,
            CurrentSeasonEndTimeUtc = Season.Until.Ticks,
            ClashPointsLeadRequiredForKnockout = rules.KnockoutLead,
            ShieldIapKey = rules.ShieldProduct,
            ClashRewardsInfo = RewardsOf(division => rules.BattleRewards[(int)division], CoinChangeReason.CLUB_CLASH_BATTLE),
            SeasonRewardsInfo =
                RewardsOf(division => rules.SeasonReward(seasons.NumberOf(clock.Now), division), CoinChangeReason.CLUB_CLASH_SEASON),
        };
        // A player without a club gets a null state, but still the general rules and rewards
        // above.
        var club = clubs.Of(account.Id);
        snapshot.ClubClashStateOfClub_MediumInfo = StateOf(club, scoring.Current(club?.Id));
    }

    public GetFullClashInfoRes GetFullClashInfo(Session caller, GetFullClashInfoReq request)
    {
        // The battle is that of the club asked about, while the contribution log is read for the
        // caller.
        var battle = scoring.Current(clubs.Find(request.ClubId)?.Id);
        return new()
        {
            ClubClashStateOfClub_FullInfo = new()
            {
                MediumInfo = StateOf(clubs.Find(request.ClubId), battle),
                ClubClashBattleContributionLogs = battle is null ? [] : battles.LogOf(battle, caller.UserId),
                Club1 = AsItIsNow(battle?.Club1),
                Club2 = AsItIsNow(battle?.Club2),
            },
        };

        // Takes the club's present name, emblem and rank, and falls back to the copy kept in the
        // battle when the club can't be found any more.
        BasicClubInfo? AsItIsNow(BasicClubInfo? paired) =>
            clubs.Find(paired?.Id)?.ToInfo() ?? paired;
    }

    public GetClashSeasonLogsRes GetClashSeasonLogs(Session caller, GetClashSeasonLogsReq request) =>
        new() { Logs = battles.ResultsOf(request.ClubId, Season.From) };

    public DEBUG_SetRankRes DEBUG_SetRank(Session caller, DEBUG_SetRankReq request)
    {
        var club = clubs.Get(request.ClubId ?? "");
        // Clamping keeps the stored rank within the range of ClashRanks, from which StateOf
        // derives division and tier.
        clubs.Store(club with { ClashRank = Math.Clamp(request.RankToSet, ClashRanks.Lowest, ClashRanks.Highest) });
        views.TellMembers(club.Id);
        return new DEBUG_SetRankRes();
    }

    /// <summary>Adds the clash's figures to a club's page.</summary>
    public void Describe(string clubId, FullClubInfoForOutsiders page)
    {
        // Battle points count only the day of the current battle. Without a battle the set is
        // empty, and members show 0.
        var inBattle = scoring.Current(clubId) is { } battle ? battles.PointsFor(clubId, Days.Of(battle.Day)) : [];
        var inSeason = battles.PointsFor(clubId, Season);
        // Looks through results of all time, not just this season's, and takes the last in the
        // list. A score of -1 tells a club without results from one that scored 0.
        page.LastClashScore = battles.ResultsOf(clubId, since: default).LastOrDefault()?.SelfClubScore ?? -1;
        foreach (var member in page.MemberList!)
        {
            member.CurrentClubClashBattleContributedPoints = inBattle.GetValueOrDefault(member.ClubMember!.UserId!);
            member.CurrentClubClashSeasonContributedPoints = inSeason.GetValueOrDefault(member.ClubMember.UserId!);
        }
    }

    /// <summary>One reward for each kind, as the client shows them.</summary>
    private static RewardInfo RewardsOf(Func<ClashDivision, Prize> prizeOf, CoinChangeReason reason) => new()
    {
        RequirementsForOnePlayerToGetRewards = new() { MinContributedPoints = 1 },
        RewardListByDivision = Enum.GetValues<ClashDivision>().ToDictionary(
            division => (int)division, division => KindsOf(prizeOf(division)).Select(kind => kind.ToReward(reason)).ToList()),
    };

    /// <summary>
    /// Splits a prize so that an entry holds a single kind: 100 coins and giftboxes of two tiers
    /// become three entries. Kinds with nothing in them are left out.
    /// </summary>
    private static IEnumerable<Prize> KindsOf(Prize prize)
    {
        if (prize.Coins > 0) yield return new() { Coins = prize.Coins };
        if (prize.Trophy is not null) yield return new() { Trophy = prize.Trophy };
        if (prize.Charges > 0) yield return new() { Charges = prize.Charges };
        if (prize.WildCard) yield return new() { WildCard = true };
        foreach (var (tier, count) in prize.Giftboxes) yield return new() { Giftboxes = new() { [tier] = count } };
    }

    /// <summary>
    /// Without a club there is no state. Otherwise either the battle state or the waiting state is
    /// set, and the other is null.
    /// </summary>
    private ClubClashStateOfClub_MediumInfo? StateOf(Club? club, Battle? battle)
    {
        if (club is null) return null;
        // The next clash starts at the coming midnight of the server's clock. On 31 January that
        // is 1 February, which equals Season.Until, so the season ends with this wait.
        var tomorrow = clock.Now.Date.AddDays(1);
        // Phases are days counted from 0: on 31 January the current index is 30, and so is the
        // last one of the season.
        return new ClubClashStateOfClub_MediumInfo
        {
            LowInfo = new()
            {
                CurrentRank = club.ClashRank, CurrentDivision = (int)ClashRanks.DivisionOf(club.ClashRank),
                CurrentTier = ClashRanks.TierOf(club.ClashRank),
            },
            CurrentClashBattleState = battle?.ToState(),
            CurrentClashWaitingState = battle is not null ? null : new()
            {
                NextClashStartTimeUtc = tomorrow.Ticks,
                TicksUtcAfterWhichTheActualWaitPhaseStarts = rules.EndOfBattle(clock.Now).Ticks,
                WillSeasonEndAfterEndOfWaitingPhase = tomorrow == Season.Until,
                JoinRequirements = new()
                {
                    MinPlayerCount = rules.FewestMembers, RequiredQualificationWins = rules.FewestWins,
                    QualificationWinsClubHasNow = seasons.QualifyingWinsOf(club),
                },
            },
            SeasonNumber = seasons.NumberOf(clock.Now),
            CurrentPhaseIndex = clock.Now.Day - 1,
            LastPhaseIndexOfCurrentSeason = (Season.Until - Season.From).Days - 1,
            CurrentSeasonEndTimeTicksUtc = Season.Until.Ticks,
            // A win scores only in a battle.
            ClashRoomsPointsInfo = new()
            {
                EarnablePointsByRoomId = battle is null ? [] : rooms.BetRooms.ToDictionary(room => room.Id, scoring.PointsIn),
            },
            YourClubShieldsCount = club.Shields,
        };
    }
}
