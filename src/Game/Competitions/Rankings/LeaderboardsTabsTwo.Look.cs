using DataMainServer.ClubService;
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class LeaderboardsTabsTwo
{
    public static ScreenObject Build()
    {
        var prizes = LeaderboardsRewardsDisplay.Build(out var rewards);
        prizes.Rect.Box(32, 100, 220, 520);
        prizes.InTallDialog(static place => place.Place(At.Bottom, 0, 18, TallSheet.Width - 64, 52));
        LeaderboardId[] boards = [LeaderboardId.DAILY_COINS, LeaderboardId.DAILY_COINS_YESTERDAY, LeaderboardId.ALLTIME_COINS];
        ClubLeaderboardId[] clubBoards = [ClubLeaderboardId.WEEKLY_COINS, ClubLeaderboardId.WEEKLY_COINS_LAST_WEEK];
        var timer = new DateTimeTimer_Above1dayDH_Under1dayHMS
        {
            TimeFormatAbove1Day = DateTimeTimer_Above1dayDH_Under1dayHMS.ShortDaysFormat,
        };
        var tabs = new LeaderboardsTabsTwo
        {
            SideTabs = new Tabs { Names = [LocText.LEADERBOARD_PLAYERS, LocText.CLUBS_BUTTON] },
            BoardTabs = new Tabs(),
            ScopeTabs = new Tabs(),
            Panels =
            [
                .. boards.Select(board => Scopes(isOfCountry => LeaderboardDisplay.Build(board, isOfCountry, rewards))),
                .. clubBoards.Select(board => Scopes(isOfCountry => ClubLeaderboardDisplay.Build(board, isOfCountry, rewards))),
            ],
            Timer = timer,
            EndsIn = new ScreenObject("EndsIn")
            {
                Place = (At.TopRight, -92, -30, 290, 40),
                Components = [new ReadingOrder()],
                Children =
                [
                    new ScreenObject("Words")
                    {
                        Fill = new(0, 0, 110, 0), Components = [Writing.Line(LocText.LEADERBOARD_BUTTON_ENDSIN, Theme.Body, At.Right)],
                    },
                    new ScreenObject("Time") { Place = (At.Right, 0, 0, 100, 40), Components = [Writing.Line("", Theme.Number), timer] },
                ],
            }.InTallDialog(static place => place.Place(At.TopRight, -84, -30, 216, 40)),
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Leaderboards")
        {
            Place = (At.Center, 0, 0, 1100, 644),
            Components = [new DialogFrame { Title = LocText.LEADERBOARDS_BUTTON, Thing = Things.Crown, TitleRoom = 610, TallTitleRoom = 220 }, tabs, new TallSheet(TallSheet.Width, 600, 900)],
            Children =
            [
                new ScreenObject("Content")
                {
                    Fill = new(0),
                    Components = [new ReadingOrder()],
                    Children =
                    [
                        tabs.EndsIn,
                        prizes,
                        new ScreenObject("Sides") { Box = (420, 26, 280, 48), Components = [tabs.SideTabs] }.InTallDialog(32, 92, 240, 48),
                        new ScreenObject("Boards") { Box = (280, 96, 420, 48), Components = [tabs.BoardTabs] }.InTallDialog(32, 150, 536, 48),
                        new ScreenObject("Scopes") { Box = (716, 96, 352, 48), Components = [tabs.ScopeTabs] }.InTallDialog(284, 92, 284, 48),
                        new ScreenObject("Panels")
                        {
                            Box = (280, 158, RankingDisplay.Width, RankingDisplay.Height),
                            Children = [.. tabs.Panels.SelectMany(scopes => scopes).Select(panel => panel.SceneObject)],
                        }.InTallDialog(static place => place.Stretch(32, 210, 26, 118)),
                    ],
                },
            ],
        });

        static RankingDisplay[] Scopes(Func<bool, ScreenObject> build) =>
            [build(false).GetComponent<RankingDisplay>()!, build(true).GetComponent<RankingDisplay>()!];
    }
}
