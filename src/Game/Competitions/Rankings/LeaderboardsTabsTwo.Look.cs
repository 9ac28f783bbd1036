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
        var timer = new DateTimeTimer();
        var tabs = new LeaderboardsTabsTwo
        {
            BoardTabs = new Tabs { Names = [LocText.LEADERBOARD_BUTTON_TODAY, LocText.LEADERBOARD_BUTTON_YESTERDAY, LocText.LEADERBOARD_BUTTON_ALLTIME] },
            ScopeTabs = new Tabs(),
            Panels = [.. boards.Select(board => new[] { Panel(board, countrySpecific: false), Panel(board, countrySpecific: true) })],
            Timer = timer,
            EndsIn = new ScreenObject("EndsIn")
            {
                Place = (At.TopRight, -92, -30, 300, 40),
                Components = [new ReadingOrder()],
                Children =
                [
                    new ScreenObject("Words") { Fill = new(0, 0, 110, 0), Components = [Writing.Line(LocText.LEADERBOARD_BUTTON_ENDSIN, Theme.Body, At.Right)] },
                    new ScreenObject("Time") { Place = (At.Right, 0, 0, 100, 40), Components = [Writing.Line("", Theme.Number), timer] },
                ],
            },
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Leaderboards")
        {
            Place = (At.Center, 0, 0, 1100, 644),
            Components = [new DialogFrame { Title = LocText.LEADERBOARDS_BUTTON, Thing = Things.Crown, TitleRoom = 310 }, tabs],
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
                        new ScreenObject("Boards") { Box = (280, 96, 420, 48), Components = [tabs.BoardTabs] },
                        new ScreenObject("Scopes") { Box = (716, 96, 352, 48), Components = [tabs.ScopeTabs] },
                        new ScreenObject("Panels")
                        {
                            Box = (280, 158, LeaderboardDisplay.Width, LeaderboardDisplay.Height),
                            Children = [.. tabs.Panels.SelectMany(scopes => scopes).Select(panel => panel.SceneObject)],
                        },
                    ],
                },
            ],
        });

        LeaderboardDisplay Panel(LeaderboardId board, bool countrySpecific) =>
            LeaderboardDisplay.Build(board, countrySpecific, rewards).GetComponent<LeaderboardDisplay>()!;
    }
}
