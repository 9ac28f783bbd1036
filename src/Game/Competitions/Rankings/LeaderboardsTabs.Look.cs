/*
 * Builds the leaderboards dialog: three day tabs, two scope buttons, a countdown, the prizes and a
 * panel for every pair of board and scope. The six panels lie in the same place, inactive, and
 * share one rewards display. Positions are given twice, for the wide dialog and for the tall one.
 * Each button sits inside a slot that holds its resting place, so the rest of the class can slide
 * it by an offset from zero.
 */
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class LeaderboardsTabs
{
    private readonly Label timerText = Writing.Line("", Theme.Number, At.Center);
    /// <summary>
    /// The order is a contract: a tab button's index is cast to TabType, and a scope button's index
    /// picks the second dimension of Panels. The second scope button gets its text, the country's
    /// flag, in OnStarted.
    /// </summary>
    private readonly GlazedButton[]
        tabButtons =
        [
            new() { Text = LocText.LEADERBOARD_BUTTON_TODAY }, new() { Text = LocText.LEADERBOARD_BUTTON_YESTERDAY },
            new() { Text = LocText.LEADERBOARD_BUTTON_ALLTIME },
        ],
        scopeButtons = [new() { Text = LocText.LEADERBOARD_GLOBAL }, new()];

    public static ScreenObject Build()
    {
        var prizes = LeaderboardsRewardsDisplay.Build(out var rewards);
        // The place in the wide dialog. The next line gives the one for the tall dialog, a strip
        // along the bottom.
        prizes.Rect.Box(1010, 100, 220, 520);
        prizes.InTallDialog(static place => place.Place(At.Bottom, 0, 18, TallSheet.Width - 64, 52));
        // Must follow TabType, as Panels is indexed with the tab's number: today, yesterday, all
        // time.
        LeaderboardId[] boards = [LeaderboardId.DAILY_COINS, LeaderboardId.DAILY_COINS_YESTERDAY, LeaderboardId.ALLTIME_COINS];
        // Every board gets its global panel first and its country panel second, matching
        // scopeButtons. Panels[1][1] is thus yesterday's board for the country.
        var tabs = new LeaderboardsTabs { Panels = [.. boards.Select(board => (RankingDisplay[])[List(board, false), List(board, true)])] };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Leaderboards")
        {
            Place = (At.Center, 0, 0, 1250, 644),
            Components = [new DialogFrame { Title = LocText.LEADERBOARDS_BUTTON, Thing = Things.Crown }, tabs, new TallSheet(TallSheet.Width, 600, 900)],
            Children =
            [
                prizes,
                .. tabs.tabButtons.Select(static (button, index) => Slot(button, 50, 164 + (index * 60), 144).InTallDialog(50 + (index * 175), 96, 168, 48)),
                .. tabs.scopeButtons.Select(static (button, index) => Slot(button, 646 + (index * 170), 104, 160).InTallDialog(50 + (index * 175), 176, 168, 48)),
                new ScreenObject("EndsIn") { Box = (16, 352, 184, 40), Components = [tabs.timerText] }.InTallDialog(400, 180, 168, 40),
                new ScreenObject("Panels")
                {
                    Box = (208, 158, RankingDisplay.Width, RankingDisplay.Height),
                    Children = [.. tabs.Panels.SelectMany(static scopes => scopes).Select(static panel => panel.SceneObject)],
                }.InTallDialog(static place => place.Stretch(32, 234, 26, 118)),
            ],
        });

        // Looks the component up by its base type, since Panels holds RankingDisplay and the class
        // needs no more than that.
        RankingDisplay List(LeaderboardId board, bool isOfCountry) =>
            LeaderboardDisplay.Build(board, isOfCountry, rewards).GetComponent<RankingDisplay>()!;
    }

    /// <summary>Where a button rests while it isn't chosen.</summary>
    private static ScreenObject Slot(GlazedButton button, float x, float y, float width) => new("Slot")
    {
        Box = (x, y, width, 48), Children = [new ScreenObject("Tab") { Fill = new(0), Components = [button] }],
    };
}
