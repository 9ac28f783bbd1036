/*
 * Assembles one leaderboard panel: the scrolling list, two copies of the player's own row at its
 * edges, a spinner, and an error notice with a retry button. Build creates the display component
 * first, with references to the parts it must control, and then places those same parts as
 * children of an inactive panel. PinnedAt makes the edge rows, which start inactive as well.
 */
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class LeaderboardDisplay
{
    public const float Width = 790, Height = 464;

    /// <summary>Hidden, and so without a request, until its tab is chosen.</summary>
    public static ScreenObject Build(LeaderboardId board, bool countrySpecific, LeaderboardsRewardsDisplay rewards)
    {
        // Created ahead of the display because it is needed twice: as the display's RetryButton
        // and as a child of its error panel.
        var retry = new GlazedButton { Text = LocText.RETRY_BUTTON, Kind = ButtonKind.Lemon };
        var display = new LeaderboardDisplay
        {
            LeaderboardId = board, CountrySpecific = countrySpecific, RewardsDisplay = rewards, List = new ScrollList(),
            Pinned = (PinnedAt(0), PinnedAt(Height - Theme.RowHeight)), LoadingPanel = new FadeInOut { DisableByDefault = false }, RetryButton = retry,
            ErrorPanel = new ScreenObject("Error")
            {
                Place = (At.Center, 0, 0, 520, 290),
                Active = false,
                Children =
                [
                    new ScreenObject("Boat") { Place = (At.Top, 0, 0, 130, 130), Components = [new ThingGraphic { Thing = Things.Boat }] },
                    new ScreenObject("Words") { Place = (At.Top, 0, -146, 520, 56), Components = [Notice.Text(LocText.ERROR_CANT_LOAD_LEADERBOARD)] },
                    new ScreenObject("Retry") { Place = (At.Bottom, 0, 0, 240, 64), Components = [retry] },
                ],
            },
        };
        // Board and scope make the name, for example "DAILY_COINSCountryPanel" for the country's
        // daily board.
        return new ScreenObject($"{board}{(countrySpecific ? "Country" : "")}Panel")
        {
            Fill = new(0),
            Active = false,
            Components = [new GroupAlpha(), display],
            Children =
            [
                new ScreenObject("List") { Fill = new(0), Components = [display.List] },
                display.Pinned.Top.SceneObject,
                display.Pinned.Bottom.SceneObject,
                new ScreenObject("Loading") { Place = (At.Center, 0, 0, 64, 64), Components = [new GroupAlpha(), display.LoadingPanel, new Spinner()] },
                display.ErrorPanel,
            ],
        };
    }

    /// <summary>
    /// Returns the component and not the scene object, since callers set the player through it and
    /// reach the object by SceneObject.
    /// </summary>
    private static LeaderboardUser PinnedAt(float y)
    {
        var bar = LeaderboardUser.Build(new RankingRow { IsOwn = true });
        (bar.Name, bar.Active) = ("userSnappingBar", false);
        // The bar is narrower than the list by ScrollList.Lane, which it leaves uncovered. That
        // lane is on the left when reading runs from the right, so the bar then starts beside it
        // and not at 0.
        bar.Rect.Box(Reading.IsFromRight ? ScrollList.Lane : 0, y, Width - ScrollList.Lane, Theme.RowHeight);
        return bar.GetComponent<LeaderboardUser>()!;
    }
}
