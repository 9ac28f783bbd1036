/*
 * Checks the daily battles between clubs: who is paired, what scores, how a result changes rank
 * and shields, and what members are told. A test's server starts at noon; battles end at ten in
 * the evening and the next begin at midnight, so most tests prepare a club, skip to one of these
 * moments and look at the result. Each test builds its own server, because some need a staging or
 * a lively one. Waiting reads a player's notifications of one type, on which several tests rest.
 */
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;
using DataMainServer.EventBroadcast;
using DataMainServer.InAppPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;
using static DataMainServer.PersistentNotifications.PersistentNotificationType;

namespace LocalServer.Tests;

public sealed class ClashTests
{
    private const string Shield = "backgammon.personalized.tier2";

    /// <summary>From the noon at which a test begins.</summary>
    private static readonly TimeSpan UntilEvening = TimeSpan.FromHours(10), UntilMidnight = TimeSpan.FromHours(12);

    /// <summary>
    /// A win brings one rank, and two from a lead of 200 on, with 15 as the highest: from 14 it
    /// goes up by one only. A draw changes nothing. A loss costs one rank whatever its size, unless
    /// a shield is spent instead. At rank 1 there is nothing to lose, so the shield is kept.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 10, 6, 0)]
    [InlineData(5, 0, 199, 6, 0)]
    [InlineData(5, 1, 200, 7, 1)]
    [InlineData(14, 0, 200, 15, 0)]
    [InlineData(5, 1, 0, 5, 1)]
    [InlineData(5, 0, -200, 4, 0)]
    [InlineData(5, 2, -1, 5, 1)]
    [InlineData(1, 1, -1, 1, 1)]
    public void A_battles_end_moves_the_rank_and_rewards_those_who_scored_for_the_winner(
        int rank, int shields, int lead, int rankAfter, int shieldsAfter)
    {
        using var server = new TestServer(staging: true);
        string club = server.ClubNamed("Lemon Grove");
        var (scorer, idler) = (server.NewMember(club), server.NewMember(club));
        server.ChangeClub(club, before => before with { ClashRank = rank, Shields = shields });
        scorer.Send(new DEBUG_GiveClashBattlePointsReq { ClubId = club, Diff = 300 + lead });
        // A negative difference goes to the rival. With a lead of -200 the club has 100 points
        // against his 300.
        scorer.Send(new DEBUG_GiveClashBattlePointsReq { ClubId = club, Diff = -300 });

        server.Skip(UntilEvening);

        var state = scorer.SignIn().ClubClashStateOfClub_MediumInfo!;
        Assert.Equal((rankAfter, shieldsAfter), (state.LowInfo!.CurrentRank, state.YourClubShieldsCount));
        // It is ten in the evening now, and the next battle starts at midnight.
        Assert.Equal(server.Now.AddHours(2).Ticks, state.CurrentClashWaitingState!.NextClashStartTimeUtc);
        // Who scored is told of the end whatever the result, but finds a reward in it only after a
        // win.
        Assert.Equal(lead > 0, Assert.Single(Waiting(scorer, ClashBattleEnded)).ClaimableReward is not null);
        Assert.Empty(Waiting(idler, ClashBattleEnded));
        var page = scorer.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }).FullClubInfo!;
        // The club's score and the sum over its members must agree, and both come from the one who
        // scored.
        Assert.Equal(
            (300 + lead, 300 + lead),
            (page.LastClashScore, page.MemberList!.Sum(member => member.CurrentClubClashSeasonContributedPoints)));
    }

    /// <summary>
    /// One member or one win too few is enough to be left without a rival.
    /// </summary>
    [Theory]
    [InlineData(4, 3, false)]
    [InlineData(5, 2, false)]
    [InlineData(5, 3, true)]
    public void Five_members_and_three_wins_bring_a_rival_of_a_near_rank_for_one_day(int members, int wins, bool isPaired)
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12, coins: 50_000);
        string club = server.FoundClub(ann.Id);
        // Begins at one, as the founder is a member already.
        for (int i = 1; i < members; i++) server.NewMember(club);
        for (int i = 0; i < wins; i++) server.FinishGame(ann.Id);
        Assert.All(ann.Take<ClashBattleContributionEvt>(), news => Assert.Equal(ContributionInfo.WaitingPhase, news.ContributionInfo));

        server.Skip(UntilMidnight);

        var battle = server.Get<Battles>().Of(club);
        Assert.Equal(isPaired, battle is not null);
        // The new club stands at rank 1, so a near rival is one of rank 3 at most.
        Assert.True(battle is null || battle.RivalOf(club).ClubClashRank <= 3);
        server.Skip(TimeSpan.FromDays(1));
        // The wins of the first day do not count for the next pairing, so without new ones the
        // club is left out again.
        Assert.Null(server.Get<Battles>().Of(club));
    }

    /// <summary>
    /// The first case has no unread result in the way and is greeted in the morning. With one
    /// unread, the greeting waits until evening and comes only if the rival leads by 40 or less; 41
    /// is too much. Who has not scored this season gets none.
    /// </summary>
    [Theory]
    [InlineData(true, true, 0, 1, 1)]
    [InlineData(true, false, 40, 0, 1)]
    [InlineData(true, false, 41, 0, 0)]
    [InlineData(false, true, 0, 0, 0)]
    public void The_days_rival_greets_who_has_scored_this_season_and_beside_a_result_only_while_it_is_close(
        bool hasScored, bool hasReadResult, int rivalsLead, int inTheMorning, int inTheEvening)
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Lemon Grove");
        var ann = server.NewMember(club);
        if (hasScored && hasReadResult) server.ScoreUntilBetweenClashes(ann.Id);
        else if (hasScored) server.FinishGame(ann.Id);

        // Leads to nine o'clock on the next morning from whatever time the preparation has
        // reached; the later skip of nine hours then ends at six in the evening.
        server.Skip(server.Now.Date.AddDays(1).AddHours(9) - server.Now);
        Assert.Equal(inTheMorning, Waiting(ann, ClashBattleFound).Count);
        if (rivalsLead > 0) server.RivalScores(club, rivalsLead);
        server.Skip(TimeSpan.FromHours(9));
        Assert.Equal(inTheEvening, Waiting(ann, ClashBattleFound).Count);
        // Once the battle is over, the greeting is withdrawn.
        server.BetweenClashes();
        Assert.Empty(Waiting(ann, ClashBattleFound));
    }

    [Fact]
    public void A_persons_club_is_never_the_odd_one_out()
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Lucky Doubles");
        server.NewMember(club);
        // A resident leaves for the person who came, so the club has as many members as before.
        server.Do<ClubMembership>(members => members.LeaveClub(
            server.Get<Residents>()
                .SessionOf(server.Get<Clubs>().MembersOf(club).Find(member => member.Rank == ClubMemberRank.NormalMember)!.UserId), new()));

        // A lot that passes over the club now and then would hardly show in one day, hence twenty.
        for (int day = 0; day < 20; day++)
        {
            server.Skip(TimeSpan.FromDays(1));
            Assert.NotNull(server.Get<Battles>().Of(club));
            // Six battles occupy twelve clubs; whoever is left over must be a club of residents.
            Assert.Equal(6, server.Get<Battles>().Running().Count);
        }
    }

    [Fact]
    public void Where_people_are_in_all_clubs_the_lot_decides_who_waits_for_a_day()
    {
        using var server = new TestServer();
        var all = server.Get<Clubs>().All().ConvertAll(club => club.Id);
        // In each club a person takes the place of the last member. No club then has a better
        // claim to a rival than another, and the numbers stay as they were.
        foreach (string club in all)
        {
            string last = server.Get<Clubs>().MembersOf(club)[^1].UserId;
            server.Do<ClubMembership>(members => members.LeaveClub(server.Get<Residents>().SessionOf(last), new()));
            string person = server.NewPlayer(level: 60).Id;
            server.Admit(club, person);
        }
        // Holds each club once, however often it waits. Besides the small ones, at most one a day
        // is left over, so six days add six at most. At least four different ones must be among
        // them, or the lot would keep falling on the same clubs.
        HashSet<string> waited = [];
        for (int day = 0; day < 6; day++)
        {
            server.Skip(TimeSpan.FromDays(1));
            waited.UnionWith(all.FindAll(club => server.Get<Battles>().Of(club) is null));
        }
        // Three are too small for a battle.
        Assert.InRange(waited.Count, 3 + 4, 3 + 6);
    }

    [Fact]
    public void A_win_scores_by_its_room_and_is_seen_live_but_a_loss_or_a_private_game_is_not()
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Lemon Grove");
        var (ann, ben) = (server.NewMember(club), server.NewMember(club));
        ben.Send(new SubscribeReq { Channel = server.Get<Battles>().Of(club)!.Channel });
        server.RivalScores(club, 7);
        // Removes what the rival's points have sent, so that only Ann's wins are counted below.
        ben.Pushes.Clear();

        server.FinishGame(ann.Id, room: "room0");
        server.FinishGame(ann.Id, room: "room4");
        server.FinishGame(ann.Id, room: "room4", isPrivate: true);
        server.FinishGame(ann.Id, room: "vip");

        // Points won, own score before them, rival's score. The private game in room4 would have
        // brought 12 more, but the vip win starts from 17, which is 5 and 12.
        Assert.Equal(
            [(5, 0, 7), (12, 5, 7), (29, 17, 7)],
            ann.Take<ClashBattleContributionEvt>()
                .Select(news => (news.ContributedPoints, news.PointsBeforeContributorsClub, news.PointsOpponentClub)));
        Assert.Equal(3, ben.Take<BroadcastEventEvt>().Count);
        server.FinishGame(ann.Id, wins: false);
        // They play the more, the more friends they have online.
        server.FinishGame(server.Get<Clubs>().ResidentsOf(club)[0].Id);
        // 5, 12 and 29. Neither the loss nor the resident's game has added anything.
        Assert.Equal(46, server.Get<Battles>().Of(club)!.ScoresOf(club).Own);
    }

    [Fact]
    public void Only_a_clubs_members_have_a_state_and_shields_to_buy_and_only_a_battle_has_points_to_win()
    {
        using var server = new TestServer();
        var ann = server.NewPlayer(level: 12);

        Assert.Null(ann.Snapshot.ClubClashStateOfClub_MediumInfo);
        Assert.Null(ann.Call<GetFullClashInfoRes>(new GetFullClashInfoReq()).ClubClashStateOfClub_FullInfo!.MediumInfo);
        // Without a club there is nothing to which a shield could be credited, so the purchase
        // fails.
        Assert.Equal(ProcessPurchaseResult.INVALID_DATA, ann.Buy(Shield, rewards: new() { ClubClashShields = 1 }).Result);

        server.FoundClub(ann.Id);
        var state = ann.SignIn().ClubClashStateOfClub_MediumInfo!;
        // Phases are numbered from 0 to 29, so index 2 is the third of thirty.
        Assert.True(state is { LowInfo.CurrentRank: 1, SeasonNumber: 1, CurrentPhaseIndex: 2, LastPhaseIndexOfCurrentSeason: 29 });
        Assert.True(state.CurrentClashWaitingState!.NextClashStartTimeUtc > server.Now.Ticks);
        // A club that waits has an empty table of points, not a missing one; the battling club
        // below sees 12 for room4, which is what a win there scores.
        Assert.Empty(state.ClashRoomsPointsInfo!.EarnablePointsByRoomId!);
        var battling = server.NewMember(server.ClubNamed("Lemon Grove")).SignIn().ClubClashStateOfClub_MediumInfo!;
        Assert.Equal(12, battling.ClashRoomsPointsInfo!.EarnablePointsByRoomId!["room4"]);
        // The same product with another number of shields is refused: the amount has to fit what
        // is sold.
        Assert.Equal(ProcessPurchaseResult.INVALID_DATA, ann.Buy(Shield, rewards: new() { ClubClashShields = 9 }).Result);
        Assert.Equal(1, ann.Buy(Shield, rewards: new() { ClubClashShields = 1 }).PersonalizedIapRewards!.ClubClashShields);
        Assert.Equal(1, ann.SignIn().ClubClashStateOfClub_MediumInfo!.YourClubShieldsCount);
    }

    [Fact]
    public void After_weeks_away_there_is_one_of_each_and_the_new_season_has_begun_at_the_bottom()
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Tavla Kahvesi");
        var ann = server.NewMember(club);
        server.FinishGame(ann.Id);

        // From index 2, 35 days lead to 37, which is index 7 of the second season.
        server.Restart(after: TimeSpan.FromDays(35));

        var state = ann.SignIn().ClubClashStateOfClub_MediumInfo!;
        Assert.Equal((2, 1), (state.SeasonNumber, state.LowInfo!.CurrentRank));
        // Thirty-five days passed, but only the one battle in which she scored is reported.
        Assert.Single(Waiting(ann, ClashBattleEnded));
        Assert.Empty(Waiting(ann, ClashBattleFound));
        Assert.Equal("club_clash_season_1_gold", Assert.Single(Waiting(ann, ClashSeasonEnded)).ClaimableReward!.Trophy);
        // Phases 0 to 6 of the new season are over, and a person's club had a rival in each.
        Assert.Equal(7, ann.Call<GetClashSeasonLogsRes>(new GetClashSeasonLogsReq { ClubId = club }).Logs!.Count);
    }

    /// <summary>
    /// Ann's win in room0 is worth 5 points, so 1, 5 and 9 for the rival make a win, a draw and a
    /// loss. The last case passes no news and expects an empty mailbox.
    /// </summary>
    [Theory]
    [InlineData(1, true, "BATTLE_WON", "SEASON_OVER")]
    [InlineData(5, true, "BATTLE_DRAW", "SEASON_OVER")]
    [InlineData(9, true, "BATTLE_LOST", "SEASON_OVER")]
    [InlineData(1, false)]
    public void Who_is_away_is_told_of_his_results_if_he_wants_to_be(int rivalsPoints, bool wants, params string[] news)
    {
        using var server = new TestServer();
        string club = server.ClubNamed("Lemon Grove");
        var ann = server.NewMember(club);
        ann.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = "device" });
        ann.Send(new SetPushNotificationConfigReq { Config = new() { ClubClash = wants } });
        server.FinishGame(ann.Id, room: "room0");
        server.RivalScores(club, rivalsPoints);

        // Thirty days reach into the next season, so the battle's result comes first and the
        // season's end after it.
        server.Restart(after: TimeSpan.FromDays(30));

        Assert.Equal(
            news.Select(one => $"MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_{one}_TITLE"),
            server.Get<Shelf<PushMessages.Mailbox>>().Of(ann.Id).Waiting.Select(message => message.Title));
    }

    [Fact]
    public void Residents_fight_close_battles_whatever_their_number_and_score_before_a_watchers_eyes()
    {
        using var server = new TestServer(lively: true);
        server.Restart(after: TimeSpan.FromDays(20));
        string club = server.ClubNamed("Lemon Grove");
        // Joins only after the twenty days, so the results read below are those of residents
        // alone.
        var ann = server.NewMember(club);

        var results = server.Get<Clubs>().All().SelectMany(one => server.Get<Battles>().ResultsOf(one.Id, since: default)).ToList();
        Assert.All(results, result => Assert.InRange(result.SelfClubScore, 100, 900));
        // The margin is taken without its sign, so it makes no difference from which of the two
        // clubs a battle is seen.
        Assert.InRange(results.Average(result => Math.Abs(result.SelfClubScore - result.OpponentClubScore)), 30, 100);

        ann.Send(new SubscribeReq { Channel = server.Get<Battles>().Of(club)!.Channel });
        ann.Send(new GetFullClashInfoReq { ClubId = club });
        // Half a day's wins are drawn by then, and stand in the answer.
        server.Run(seconds: 1);
        // What was drawn before she subscribed must not arrive as a burst of events.
        Assert.InRange(ann.Take<BroadcastEventEvt>().Count, 0, 1);
        server.Run(TimeSpan.FromMinutes(3));
        Assert.InRange(ann.Take<BroadcastEventEvt>().Count, 2, 12);
    }

    /// <summary>
    /// Asks the server's own store and sends no request, so looking does not itself change what is
    /// waiting.
    /// </summary>
    private static List<PersistentNotification> Waiting(TestPlayer player, PersistentNotificationType type) =>
        player.Server.Get<Notifications>().Of(player.Id).FindAll(waiting => waiting.Type == type);
}
