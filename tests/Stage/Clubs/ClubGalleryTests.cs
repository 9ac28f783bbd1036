using DataMainServer.ClubService;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class ClubGalleryTests
{
    [Fact]
    public void Without_a_club()
    {
        using var stage = new OnlineStage(
            level: 12, charges: 140, prepareDevice: static _ => ZuvoPlayerPrefs.DeleteKey(ClubIntroductionDialog.SeenKey));
        var ann = stage.Server.NewPlayer(level: 12, name: "Ann");
        stage.Server.FoundClub(ann.Id);
        ann.Send(new SendInvitationToUserReq { TargetUserId = stage.UserId });
        stage.Await<ClubIntroductionDialog>();
        stage.SaveClubPicture("introduction");
        stage.Tap(LocText.CREATE_BUTTON);
        stage.Await<ClubForm>();
        stage.SaveClubPicture("create");
        stage.Tap("ChooseEmblem");
        stage.SaveClubPicture("emblems");
        stage.Tap("Confirm", LocText.SEARCH);
        stage.Write("SearchField", "Owls");
        stage.Tap("Find");
        stage.TapIn("Club Night Owls", "Action");
        stage.Tap("Clear");
        stage.SaveClubPicture("search");
        stage.World.Find<ScrollList>()!.VerticalNormalizedPosition = 0.5f;
        stage.SaveClubPicture("search-scrolled");
        Assert.True(stage.World.Find<StickyRow>()!.Top.Active);
        stage.Tap("Filter");
        stage.SaveClubPicture("filters");
        stage.Tap("Confirm");
        ClubDialog.Open(stage.Get<DialogManager>()).OpenClubPanel(stage.Server.ClubNamed("Tavla Kahvesi"));
        stage.Settle();
        stage.SaveClubPicture("another-club");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void As_a_leader()
    {
        using var stage = new OnlineStage(level: 22, prepare: static (server, me) =>
        {
            string club = server.ClubNamed("Night Owls");
            server.Admit(club, me.Id);
            server.Do((LocalServer.Clubs clubs) =>
            {
                var leader = clubs.MembersOf(club).Single(member => member.Rank == ClubMemberRank.Leader);
                clubs.Store(leader with { Rank = ClubMemberRank.Officer_InvitesExpels });
                clubs.Store(clubs.MemberOf(me.Id)! with { Rank = ClubMemberRank.Leader });
            });
            server.FinishGame(me.Id, room: "room4");
            foreach (string name in (string[])["Ben", "Konstantina Papadaki"])
                server.NewPlayer(level: 14, coins: 52_300, name: name).AskToJoin(club);
            foreach (var resident in server.Get<LocalServer.Accounts>().Residents().Where((_, place) => place % 33 == 5))
                server.Do((LocalServer.Friendships all) => all.Begin(me.Id, resident.Id));
        });
        stage.SaveClubPicture("menu");
        stage.Tap("ClubsTile", LocText.MY_CLUB);
        stage.SaveClubPicture("own-club");
        stage.World.Input.Tap(stage.World.FindAll<ClubMemberItem>().First(row => row.UserId != stage.UserId).SceneObject);
        stage.SaveClubPicture("member-options");
        stage.Tap(ClubStage.Loud(LocText.VIEW_PROFILE));
        stage.SaveClubPicture("profile");
        Back();
        (string, string)[] offices =
        [
            (LocText.APPLICATIONS, "requests"), (LocText.BLOCKED_USERS, "blacklist"), (LocText.FRIEND_INVITE, "invite"),
            (LocText.CLUB_SETTINGS, "edit"), (LocText.DISBAND_BUTTON, "disband"),
        ];
        foreach (var (button, name) in offices)
        {
            if (stage.See(button) is null)
            {
                stage.Tap("OfficesMenu");
                stage.SaveClubPicture("offices");
            }
            stage.Tap(button);
            stage.SaveClubPicture(name);
            Back();
        }
        stage.Tap("ClubRankings", LocText.LAST_WEEK, LocText.CURRENT_WEEK);
        stage.SaveClubPicture("rankings");
        Assert.Equal(2, stage.Line.Sent<GetClubLeaderboardsReq>().Count);
        Assert.Empty(stage.Errors);

        void Back()
        {
            stage.Press(Key.Escape);
            stage.Settle();
        }
    }
}
