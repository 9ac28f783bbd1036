using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class TournamentRankPanel
{
    private readonly Price enterCoins = new(), betCoins = new(), rewardCoins = new() { IsCentred = true };
    private readonly GlazedButton
        enterRankButton = new() { Text = LocText.ENTER_LABEL, Kind = ButtonKind.Lemon },
        playButton = new() { Text = LocText.PLAY_BUTTON, Kind = ButtonKind.Lemon };

    private readonly PointCheckboxView[] rankPoints =
        [.. Enumerable.Range(0, 5).Select(static _ => StageMark.Build(new PointCheckboxView(), 30))];
    private readonly TutorialHandController hand = new();

    public GroupAlpha EnterRankHighlight { get; } = new();

    public GroupAlpha PlayHighlight { get; } = new();

    public GroupAlpha RewardHighlight { get; } = new();

    internal ScreenObject Build() => new("Rank")
    {
        Fill = new(0), Components = [this],
        Children =
        [
            Priced("EnterRank", 8, LocText.ENTRY_FEE_LABEL, enterCoins, enterRankButton, EnterRankHighlight),
            Arrow(164),
            Priced("PlayRank", 192, LocText.BET_LABEL, betCoins, playButton, PlayHighlight),
            new ScreenObject("Points")
            {
                Place = (At.Left, 356, 0, 190, 40), Components = [new RowLayout { Spacing = 8, Alignment = At.Center }],
                Children = [.. rankPoints.Select(static point => point.SceneObject)],
            },
            Arrow(556),
            LadderFrame.Sum(LocText.TOURNAMENT_REWARD_LABEL, rewardCoins, 590, LadderFrame.Highlight(RewardHighlight)),
            new ScreenObject("Hand") { Fill = new(0), Components = [hand, new SortingOverride { Order = 1 }] },
        ],
    };

    private static ScreenObject Priced(string name, float x, string what, Price price, GlazedButton button, GroupAlpha highlight) => new ScreenObject(name + "Place")
    {
        Place = (At.Left, x, 0, 152, 82),
        Children =
        [
            new ScreenObject("Price")
            {
                Place = (At.Top, 0, 0, 160, 30), Components = [new RowLayout { Spacing = 6, Alignment = At.Center }, new ReadingOrder()],
                Children =
                [
                    new ScreenObject("What") { Components = [Writing.Line(what, Theme.Plain(15))] },
                    new ScreenObject("Amount") { Components = [price] },
                ],
            },
            new ScreenObject(name) { Place = (At.Bottom, 0, 4, 144, 44), Components = [button] }
                .InNarrowMenu(static place => place.SizeDelta = new(148, LadderFrame.TallButton)),
            LadderFrame.Highlight(highlight, 3),
        ],
    }.InNarrowMenu(static place => place.Height = 98);

    private static ScreenObject Arrow(float x) =>
        new("Arrow") { Place = (At.Left, x, 0, 24, 24), Components = [new SignGraphic { Sign = Signs.Right, Ink = Theme.InkSoft }] };
}
