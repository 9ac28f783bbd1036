using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class TournamentPanel
{
    private readonly TournamentRankButton[] rankButtons = [.. Enumerable.Range(1, Ranks).Select(static rankNo => new TournamentRankButton(rankNo))];

    private readonly ScreenObject tournamentCompleteOverlay = new("Complete")
    {
        Fill = new(0, 12), Components = [new Panel()],
        Children =
        [
            new ScreenObject("Words") { Fill = new(16), Components = [Writing.Line(LocText.TOURNAMENT_COMPLETE_OVERLAY, Theme.Round(30, Theme.LeafDeep), At.Center)] },
        ],
    };

    public TournamentRankPanel RankPanel { get; } = new();

    public GroupAlpha RanksHighlight { get; } = new();

    public static ScreenObject Build()
    {
        var panel = new TournamentPanel { Frame = new() { Title = { Text = LocText.TOURANMENT_TITLE } } };
        var strip = AutoScrollableContent.Build(AutoScrollableContent.Direction.RIGHT_TO_LEFT, spacing: -2, out var feed);
        var screen = panel.Frame.Build(
            "TournamentScreen", panel, LadderPlaces.Temple, new TournamentRecentPlayers { AutoScrollableContent = feed }, strip, LocText.TOURNAMENT_TROPHY_TIP,
            scene:
            [
                new ScreenObject("Ranks")
                {
                    Place = (At.BottomLeft, 16, 0, Ranks * TournamentRankButton.Width, 200),
                    Children = [.. panel.rankButtons.Select(static button => button.Build()), LadderFrame.Highlight(panel.RanksHighlight)],
                },
            ],
            ledge: [panel.RankPanel.Build(), panel.tournamentCompleteOverlay]);
        TutorialFilterTag.Put(panel.Frame.CloseButton, TutorialTags.TOURNAMENT_CLOSE_BUTTON_TAG);
        return screen;
    }
}
