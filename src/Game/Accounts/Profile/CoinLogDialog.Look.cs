using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class CoinLogDialog
{
    public static ScreenObject Build()
    {
        var list = new ScrollList();
        var log = new CoinLogDialog
        {
            LoadingSpinner = new FadeInOut { DisableByDefault = false }, RowTemplate = new(Row), LogsParent = list.Content,
            BarColors = [Theme.Well, Theme.Well.Alpha(0)],
        };
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("CoinLog")
        {
            Place = (At.Center, 0, 0, 860, 592),
            Components = [new DialogFrame { Title = LocText.COIN_LOGS_TITLE, Thing = Things.Coin }, log],
            Children =
            [
                new ScreenObject("List") { Fill = new(32, 96, 14, 24), Components = [list] },
                new ScreenObject("Loading")
                {
                    Place = (At.Center, 0, 0, 64, 64), Components = [new GroupAlpha(), log.LoadingSpinner, new Spinner()],
                },
            ],
        });
    }

    private static ScreenObject Row()
    {
        var row = new CoinLogItemUI
        {
            ReasonText = Writing.Line("", Theme.Name), DateText = Writing.Line("", Theme.Plain(15)),
            CoinsBefore = Writing.Line("", Theme.Body, At.Right), CoinsDiff = Writing.Line("", Theme.Number, At.Right),
            CoinsAfter = Writing.Line("", Theme.Round(19), At.Right), BgImage = new Painted { Draw = PaintBar },
            DiffStyles = (Theme.Round(21, Theme.LeafDeep), Theme.Round(21, Theme.Terracotta)),
        };
        return new ScreenObject("Change")
        {
            Components = [row, row.BgImage, new LayoutElement { PreferredHeight = 62 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Reason") { Box = (18, 6, 310, 28), Components = [row.ReasonText] },
                new ScreenObject("Date") { Box = (18, 33, 310, 22), Components = [row.DateText] },
                new ScreenObject("Before") { Place = (At.Right, -346, 0, 116, 32), Components = [row.CoinsBefore] },
                new ScreenObject("Difference") { Place = (At.Right, -194, 0, 144, 32), Components = [row.CoinsDiff] },
                new ScreenObject("After") { Place = (At.Right, -48, 0, 136, 32), Components = [row.CoinsAfter] },
                new ScreenObject("Coin") { Place = (At.Right, -16, 0, 24, 24), Components = [new ThingGraphic { HasShadow = false }] },
            ],
        };
    }

    private static void PaintBar(SKCanvas canvas, SKSize size)
    {
        using var bar = Shape.Round(SKRect.Create(size), 16);
        canvas.Fill(bar, SKColors.White);
    }
}
