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
            },
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Leaderboards")
        {
            Place = (At.Center, 0, 0, 1100, 644),
            Components = [new DialogFrame { Title = LocText.LEADERBOARDS_BUTTON, Thing = Things.Crown, TitleRoom = 610 }, tabs],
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
                        new ScreenObject("Sides") { Box = (420, 26, 280, 48), Components = [tabs.SideTabs] },
                        new ScreenObject("Boards") { Box = (280, 96, 420, 48), Components = [tabs.BoardTabs] },
                        new ScreenObject("Scopes") { Box = (716, 96, 352, 48), Components = [tabs.ScopeTabs] },
                        new ScreenObject("Panels")
                        {
                            Box = (280, 158, RankingDisplay.Width, RankingDisplay.Height),
                            Children = [.. tabs.Panels.SelectMany(scopes => scopes).Select(panel => panel.SceneObject)],
                        },
                    ],
                },
            ],
        });

        static RankingDisplay[] Scopes(Func<bool, ScreenObject> build) =>
            [build(false).GetComponent<RankingDisplay>()!, build(true).GetComponent<RankingDisplay>()!];
    }
}
