using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class HotBoardInfoDialogItem
{
    /// <summary>Of the first step, how much higher each further one is, and the room above for who stands on it.</summary>
    private const float First = 148, Rise = 34, Above = 56;

    /// <summary>Of each step in a tall window, where all are as wide as the picture.</summary>
    public const float TallHeight = 76;

    private const int Faces = 3;

    public float Height => Above + First + (Rise * (Wins - 1));

    public static ScreenObject Build(int wins, float width)
    {
        var feed = AutoScrollableContent.Build(AutoScrollableContent.Direction.LEFT_TO_RIGHT, spacing: 0, out var strip);
        feed.Rect.Place(At.Top, 0, -Above - 68, Faces * 48, 48);
        feed.InTallDialog(212, 15, Faces * 48, 48);
        ScreenObject burning = Flame(alpha: 1), former = Flame(alpha: 0.5f);
        var item = new HotBoardInfoDialogItem
        {
            Wins = wins, CoinsText = new Price { Style = Theme.Round(18 + wins, SKColors.White) },
            PercentageOfPlayersText = Writing.Line("", Theme.Plain(15, Paints.Cream), At.Center),
            LevelSmallerOrEqualToCurrentIndicator = burning.Rect, LevelAboveCurrentButSmallerOrEqualToTopReachedIndicator = former.Rect,
            BattlePassPointsText = new Price { Thing = SeaChart.Point, Style = Theme.Round(17, SKColors.White), IsCentred = true },
            CurrentLevelIndicator = new(), TopReachedLevelIndicator = new(),
            YourProfile = new UserView { AvatarImage = new PlayerPicture { Ring = Theme.Lemon }, OpensProfile = false },
            RecentClaims = feed.AddComponent(new HotBoardRecentClaims(wins) { AutoScrollableContent = strip }),
        };
        var best = new Label
        {
            Text = LocText.YOUR_TOP_SCORE, Style = Theme.Strong(15) with { LineHeight = 0.8f }, Alignment = At.Left, MaxLines = 2,
            BestFit = true, SmallestSize = Theme.SmallestLetters,
        };
        return new ScreenObject($"Rung{wins}")
        {
            Components = [item, item.YourProfile, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Step")
                {
                    Fill = new(0, Above, 0, 0),
                    Components = [new Painted { Draw = (canvas, size) => PaintStep(canvas, size, wins), Reach = 8, TakesPointer = false }],
                }.InTallDialog(static place => place.Stretch()),
                new ScreenObject("Current")
                {
                    Active = false, Fill = new(0, Above, 0, 0),
                    Components = [item.CurrentLevelIndicator, new Painted { Draw = PaintEdge, Reach = 16, TakesPointer = false }],
                }.InTallDialog(static place => place.Stretch()),
                new ScreenObject("Unlit")
                {
                    Place = (At.TopLeft, 7, -14, 40, 40), Components = [EventLook.Outline(EventEmblems.Flame, Paints.Wine.Alpha(0.3f))],
                }.InTallDialog(12, 18, 40, 40),
                burning, former,
                new ScreenObject("Wins")
                {
                    Place = (At.TopLeft, 12, -Above - 8, 30, 34),
                    Components = [Writing.Line($"{wins}", Theme.Round(24, Paints.Yellow), At.Center)],
                }.InTallDialog(62, 10, 30, 34),
                new ScreenObject("Coins") { Box = (50, Above + 8, width - 56, 34), Components = [item.CoinsText] }.InTallDialog(98, 10, 110, 34),
                new ScreenObject("Share") { Box = (8, Above + 43, width - 16, 22), Components = [item.PercentageOfPlayersText] }.InTallDialog(60, 46, 146, 22),
                feed,
                new ScreenObject("PassPoints") { Box = (8, Above + 119, width - 16, 26), Components = [item.BattlePassPointsText] }
                    .InTallDialog(360, 26, 72, 26),
                new ScreenObject("Best")
                {
                    Active = false, Box = (50, 5, width - 52, 44), Components = [item.TopReachedLevelIndicator, new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Plaster") { Fill = new(0), Components = [new Panel { Radius = 22 }] },
                        new ScreenObject("Face") { Place = (At.Left, 2, 0, 40, 40), Components = [item.YourProfile.AvatarImage] },
                        new ScreenObject("Words") { Fill = new(46, 0, 4, 0), Components = [best] },
                    ],
                }.InTallDialog(434, 17, 128, 44),
            ],
        };
    }

    private static ScreenObject Flame(float alpha) => new ScreenObject("Flame")
    {
        Active = false, Place = (At.TopLeft, 1, -2, 52, 54), Rect = { Hub = At.Bottom },
        Components = [new ThingGraphic { Thing = EventEmblems.Flame, HasShadow = false, Alpha = alpha }],
    }.InTallDialog(static place =>
    {
        place.Box(6, 8, 52, 54);
        place.Hub = At.Bottom;
    });

    /// <summary>Hewn out of the lava: the higher, the hotter.</summary>
    private static void PaintStep(SKCanvas canvas, SKSize size, int wins)
    {
        var stone = Paints.Wine.Mix(Theme.TerracottaDeep, (wins - 1) / 5f);
        var area = new SKRect(0, 4, size.Width, size.Height);
        using var block = FootOf(area, wins);
        canvas.Fill(block, stone, stone.Shade(0.45f));
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.ClipPath(block, antialias: true);
            using var side = Shape.Rectangle(area with { Right = 5 });
            canvas.Fill(side, SKColors.White.Alpha(0.14f));
        }
        using var tread = Shape.Round(new SKRect(-3, 0, size.Width, 9), 3);
        canvas.Drop(tread, 3, 3, Theme.Shadow.Alpha(0.4f));
        canvas.Fill(tread, Theme.Terracotta.Tint(0.35f), Theme.Terracotta);
    }

    /// <summary>The first and the last step stand in the round corners of the picture.</summary>
    private static SKPath FootOf(SKRect area, int wins)
    {
        var (first, last) = (wins == 1, wins == HotBoard.WinsToGetMaxRewards);
        if (Reading.IsFromRight) (first, last) = (last, first);
        // A rung of the ladder.
        if (area.Width > 3 * area.Height) first = last = wins == 1;
        var (sharp, round) = (SKPoint.Empty, new SKPoint(Theme.PanelRadius, Theme.PanelRadius));
        using var block = new SKRoundRect();
        block.SetRectRadii(area, [sharp, sharp, last ? round : sharp, first ? round : sharp]);
        return Shape.Build(path => path.AddRoundRect(block));
    }

    private static void PaintEdge(SKCanvas canvas, SKSize size)
    {
        using var edge = Shape.Round(SKRect.Create(size).Grow(-2), 6);
        canvas.Line(edge, 4, Theme.Lemon);
    }
}
