using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class ClashGalleryTests
{
    [Fact]
    public void From_outside()
    {
        using var stage = new OnlineStage(
            level: 12, prepareDevice: static _ => ZuvoPlayerPrefs.DeleteKey(ReturningPlayer.ClashPromoHistory));
        stage.AwaitWords(LocText.COMPETE_AGAINST_OTHER_CLUBS_IN_CLASH_EVENTS);
        stage.SaveClubPicture("clash-promo");
        stage.Tap(LocText.CHECK_IT_OUT);
        stage.Await<ClubDialog>();
        stage.SaveClubPicture("clash-no-club");
        stage.Tap("Rules");
        foreach (var page in Enum.GetValues<ClubClashInfoDialog.PageName>())
        {
            stage.World.Find<ClubClashInfoDialog>()!.GoToPage(page);
            stage.Settle();
            stage.SaveClubPicture($"clash-rules-{(int)page + 1}");
        }
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Server.FoundClub(stage.UserId);
        stage.Claim<ClaimRewardsDialog>();
        stage.Tap("ClashRank");
        stage.SaveClubPicture("clash-waiting");
        Assert.NotNull(stage.See(Translator.T(LocKey.CLUB_CLASH_REQUIRED_MEMBERS, 5, 4)));
    }

    [Fact]
    public void In_a_battle()
    {
        using var stage = new OnlineStage(level: 12, coins: 1500, prepare: static (server, me) =>
        {
            string club = server.ClubNamed("Dolphin Bay");
            server.ChangeClub(club, before => before with { Shields = 2 });
            foreach (int lead in (int[])[130, -20, 0, 42])
            {
                Score(club, 200 + lead);
                server.RivalScores(club, 200);
                server.Skip(TimeSpan.FromDays(1));
            }
            foreach (int points in (int[])[12, 25, -18, 8, -10, 33, -6, 21])
            {
                if (points > 0) Score(club, points);
                else server.RivalScores(club, -points);
                server.Skip(TimeSpan.FromMinutes(23));
            }
            server.Admit(club, me.Id);

            void Score(string clubId, int points) => server.Do<LocalServer.Battles>(battles =>
                battles.Score(
                    battles.Of(clubId)!, clubId, server.Get<LocalServer.Clubs>().MembersOf(clubId)[points % 5].UserId, points, server.Now));
        });
        stage.SaveClubPicture("clash-menu");
        stage.TapIn("BetRoom2_Page1", "ClashBadge");
        stage.Await<ClashRoomsView>();
        stage.SaveClubPicture("clash-battle");
        stage.Server.RivalScores(stage.Server.ClubNamed("Dolphin Bay"), 180);
        stage.Settle();
        stage.SaveClubPicture("clash-flight");
        stage.Settle();
        stage.SaveClubPicture("clash-knockout");
        stage.Tap(LocText.CLUB_CLASH_BATTLE_LOG_TITLE);
        stage.SaveClubPicture("clash-log");

        MockClubData.ForceShowMockData = true;
        try
        {
            stage.Tap(LocText.MY_CLUB);
            stage.World.Find<ClubDialog>()!.OpenClubClashPanel();
            stage.Settle();
            Assert.Equal(ZuvoDebugCheck.IsDebugWeakCheck(), stage.See(MockClubData.Club1.ClubName!) is not null);
        }
        finally
        {
            MockClubData.ForceShowMockData = false;
        }
        Assert.Empty(stage.Errors);
    }
}
