using DataMainServer;
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;
using static DataMainServer.ClubService.ClubMemberRank;
using Entry = DataMainServer.ClubService.ClubMemberWithUserRepAndClashPoints;

namespace Tests.Stage;

public sealed class ClubRuleTests
{
    [Fact]
    public void The_model_tells_only_of_what_has_changed()
    {
        using var stage = new OnlineStage(level: 12);
        var (model, told) = (new ClubInfoRepresentation(stage.Get<MainServerConnection>(), stage.Get<UserRepStorage>()), new List<string>());
        model.OnClubChanged += () => told.Add("club");
        model.OnAnyFullInfoChanged += () => told.Add("any");
        model.OnBasicInfoChanged += () => told.Add("basic");
        model.OnRequestsToJoinChanged += () => told.Add("requests");
        model.OnOnlineMembersCountChange += () => told.Add("online");
        model.OnMembersRankChanged += _ => told.Add("ranks");
        model.OnSelfLeftOrKickedFromClub += () => told.Add("gone");

        Assert.Equal("", After(null));
        Assert.Equal("online club any basic requests", After(Club()));
        Assert.Equal("online", After(Club(description: "New words")));
        Assert.Equal("ranks online", After(Club(), "somebody"));
        Assert.Equal("basic requests online any", After(Club(emblem: 2, asker: "ann")));
        Assert.Equal("online", After(Club(emblem: 2, asker: "ben")));
        Assert.Equal("club any basic requests gone", After(null));

        string After(FullClubInfoForMembers? club, params List<string> reranked)
        {
            told.Clear();
            model.SetFullClubInfoForMembers(club, reranked);
            return string.Join(' ', told);
        }

        FullClubInfoForMembers Club(string description = "", long emblem = 1, string? asker = null) => new()
        {
            BasicClubInfo = new() { Id = "club", Description = description, EmblemData = emblem },
            MemberList = [new() { UserId = stage.UserId }],
            RequestsToJoinClub = asker is null ? [] : [new() { InvitingUserId = asker }],
        };
    }

    [Fact]
    public void Screens_follow_the_phases_of_the_clash_also_while_they_are_switched_off()
    {
        using var stage = new OnlineStage(level: 12);
        var (now, state) = (TimeGetter.UtcNow, stage.Get<ClubClashMediumInfoRepStorage>());
        var all = new ScreenObject
        {
            Children =
            [
                new ScreenObject("battle") { Components = [new EnabledIfClubClashBattlePhaseNow()] },
                new ScreenObject("pause") { Components = [new EnabledIfClubClashServerSideWaitingPhaseNow()] },
                new ScreenObject("peace")
                {
                    Components = [new EnabledIfClubClashServerSideWaitingPhaseNow { AlsoAcceptClashFeatureDisabled = true }],
                },
            ],
        };
        stage.Show(all);
        long later = now.AddHours(1).Ticks;
        Assert.Equal("", After(new() { CurrentClashWaitingState = Wait(from: later) }));
        Assert.Equal("battle", After(new() { CurrentClashBattleState = new() { EndTimeTicksUtc = later } }));
        Assert.Equal("pause peace", After(new() { CurrentClashWaitingState = Wait(from: now.Ticks - 1) }));
        stage.Get<ClubClashGeneralFeatureInfoRepStorage>().Set(null);
        Assert.Equal("peace", After(new() { CurrentClashBattleState = new() { EndTimeTicksUtc = later } }));

        ClashWaitingState Wait(long from) => new() { NextClashStartTimeUtc = later, TicksUtcAfterWhichTheActualWaitPhaseStarts = from };

        string After(ClubClashStateOfClub_MediumInfo club)
        {
            state.Set(club);
            return string.Join(' ', all.Children.Where(child => child.Active).Select(child => child.Name));
        }
    }

    [Fact]
    public void A_member_is_offered_what_his_rank_allows_over_a_lower_one()
    {
        using var stage = new OnlineStage(level: 12);
        const string Clean = LocKey.CLUB_CHAT_OPTION_REMOVE_ALL_USER_MESSAGES, Profile = LocKey.VIEW_PROFILE, Kick = LocKey.KICK;
        (ClubMemberRank Viewer, ClubMemberRank? Target, bool OnMessage, string[] Keys)[] cases =
        [
            (NormalMember, NormalMember, true, []),
            (Officer_Invites, NormalMember, false, []),
            (Officer, NormalMember, true, [Clean, Profile]),
            (Officer_Expels, NormalMember, false, [Kick, Profile]),
            (Officer_InvitesExpels, Officer_InvitesExpels, true, []),
            (Leader, null, true, [Clean]),
            (Leader, NormalMember, false, [Kick, LocKey.KICK_AND_BLOCK, LocKey.PROMOTE_TO_OFFICER, LocKey.TRANSFER_LEADERSHIP, Profile]),
            (Leader, Officer, true, [Clean, Kick, LocKey.KICK_AND_BLOCK, LocKey.DEMOTE, LocKey.TRANSFER_LEADERSHIP, Profile]),
        ];

        Assert.All(cases, one => Assert.Equal(
            one.Keys.Select(key => ClubStage.Loud(Translator.T(key))),
            ClubHelpers.GetOptionsOnMember(
                Member("other", one.Target), Member("me", one.Viewer), stage.Get<DialogManager>(), stage.Services,
                one.OnMessage ? new MessageData { UserId = "other" } : null).Select(option => option.TextTranslated)));
    }

    [Theory]
    [InlineData(ClubMemberList.TabType.WeeklyCoins, "rich poor away")]
    [InlineData(ClubMemberList.TabType.MonthlyCoins, "away rich poor")]
    [InlineData(ClubMemberList.TabType.CurrentClashPoints, "poor rich away")]
    public void Members_stand_in_the_order_of_their_tab(ClubMemberList.TabType tab, string order)
    {
        var now = new DateTime(2026, 6, 3);
        Entry[] members = [With("away", 90, daysAway: 8), With("poor", 10, daysAway: 0), With("rich", 50, daysAway: 6)];

        Assert.Equal(order, string.Join(' ', ClubMemberList.InOrder(members, tab, now).Select(member => member.ClubMember!.UserId)));

        Entry With(string id, long coins, int daysAway) => new()
        {
            ClubMember = new()
            {
                UserId = id, WeeklyLeaderboardPoints = coins, MonthlyLeaderboardPoints = coins,
                LastOnlineTimeTicks = now.AddDays(-daysAway).Ticks,
            },
        };
    }

    [Fact]
    public void Any_number_is_an_emblem_and_a_seed_always_gives_the_same()
    {
        using var stage = new Stage();
        Assert.Same(ClubEmblemProvider.Emblems[4], ClubEmblemProvider.GetMainSprite(5));
        Assert.All(
            [0, 300, -1, long.MaxValue], number => Assert.Same(ClubEmblemProvider.Default, ClubEmblemProvider.GetMainSprite(number)));
        Assert.Equal(1 + (0xE40C292C % 28), ClubEmblemProvider.GetRandomData("a"));
    }

    private static Entry Member(string id, ClubMemberRank? rank) =>
        new() { UserRep = new UserRep { UserId = id }, ClubMember = rank is null ? null : new() { UserId = id, Rank = rank.Value } };
}
