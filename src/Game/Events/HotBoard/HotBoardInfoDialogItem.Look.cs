using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class HotBoardInfoDialogItem
{
    public const float Height = 52, CoinsAt = 104, FeedAt = 510;

    public static ScreenObject Build(int wins)
    {
        var feed = AutoScrollableContent.Build(AutoScrollableContent.Direction.LEFT_TO_RIGHT, spacing: 0, out var strip);
        feed.Rect.Place(At.Left, FeedAt, 0, 4 * 48, 48);
        ScreenObject burning = Flame(alpha: 1), former = Flame(alpha: 0.5f);
        var item = new HotBoardInfoDialogItem
        {
            Wins = wins, CoinsText = new Price { Style = Theme.Round(18 + wins) }, PercentageOfPlayersText = Writing.Line("", Theme.Note),
            LevelSmallerOrEqualToCurrentIndicator = burning.Rect, LevelAboveCurrentButSmallerOrEqualToTopReachedIndicator = former.Rect,
            BattlePassPointsText = new Price { Thing = SeaChart.Point, Style = Theme.Round(18) },
            CurrentLevelIndicator = new(), TopReachedLevelIndicator = new(),
            YourProfile = new UserView { AvatarImage = new PlayerPicture { Ring = Theme.Lemon }, OpensProfile = false },
            RecentClaims = feed.AddComponent(new HotBoardRecentClaims(wins) { AutoScrollableContent = strip }),
        };
        var best = new Label
        {
            Text = LocText.YOUR_TOP_SCORE, Style = Theme.Strong(15) with { LineHeight = 0.8f }, Alignment = At.Left, MaxLines = 2,
        };
        return new ScreenObject($"Rung{wins}")
        {
            Components = [item, item.YourProfile, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Ground")
                {
                    Fill = new(0, 2), Components = [new Well { Tone = Theme.Terracotta.Tint(0.95f - (0.15f * wins)) }],
                },
                new ScreenObject("Current")
                {
                    Active = false, Fill = new(0, 2),
                    Components = [item.CurrentLevelIndicator, new Painted { Draw = PaintEdge, Reach = 4, TakesPointer = false }],
                },
                new ScreenObject("Wins")
                {
                    Place = (At.Left, 12, 0, 28, 34), Components = [Writing.Line($"{wins}", Theme.Round(24), At.Center)],
                },
                new ScreenObject("Unlit")
                {
                    Place = (At.Left, 44, 0, 34, 34), Components = [EventLook.Outline(EventEmblems.Flame, Theme.Terracotta.Tint(0.66f))],
                },
                burning,
                former,
                new ScreenObject("Coins") { Place = (At.Left, CoinsAt, 0, 150, 34), Components = [item.CoinsText] },
                new ScreenObject("PassPoints") { Place = (At.Left, 260, 0, 78, 30), Components = [item.BattlePassPointsText] },
                new ScreenObject("Share") { Place = (At.Left, 344, 0, 160, 28), Components = [item.PercentageOfPlayersText] },
                feed,
                new ScreenObject("Best")
                {
                    Active = false, Place = (At.Right, -8, 0, 176, 44), Components = [item.TopReachedLevelIndicator, new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Face") { Place = (At.Left, 0, 0, 40, 40), Components = [item.YourProfile.AvatarImage] },
                        new ScreenObject("Words") { Fill = new(48, 0, 0, 0), Components = [best] },
                    ],
                },
            ],
        };
    }

    private static ScreenObject Flame(float alpha) => new("Flame")
    {
        Active = false, Place = (At.Left, 41, 1, 40, 40), Rect = { Hub = At.Bottom },
        Components = [new ThingGraphic { Thing = EventEmblems.Flame, HasShadow = false, Alpha = alpha }],
    };

    private static void PaintEdge(SKCanvas canvas, SKSize size)
    {
        using var edge = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        canvas.Line(edge, 3, Theme.Terracotta);
    }
}
