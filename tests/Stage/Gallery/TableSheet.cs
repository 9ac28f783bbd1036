using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>The table in the middle of a game, with all that stands round it, as the look's guide draws it.</summary>
public static class TableSheet
{
    /// <summary>Point, number of checkers, whether they are the lower player's.</summary>
    private static readonly (int Point, int Count, bool IsMine)[] Position =
    [
        (0, 3, false), (1, 3, false), (2, 1, true), (3, 3, false), (4, 3, false), (5, 1, true), (11, 3, true), (16, 2, true), (18, 5, true), (19, 2, true),
    ];

    public static SceneObject Build() => new ScreenObject("Table")
    {
        Fill = new(0),
        Components = [new PlasterWall()],
        Children =
        [
            Player(14, Portraits.All[1], 31, "🇹🇷", "Emre Yıldız", null, CheckerSkin.Aegean, 61),
            .. Stake(),
            Player(496, Portraits.All[0], 27, "🇬🇷", "Marina", 0.68f, CheckerSkin.Pearl, 142),
            new ScreenObject("Board")
            {
                Box = (232, 10, BoardPlan.Width, BoardPlan.Height),
                Components = [new Painted { Draw = PaintBoard, Reach = BoardPainter.Overhang }],
            },
            .. Actions(),
        ],
    };

    private static ScreenObject Player(float y, IPortrait portrait, int level, string flag, string name, float? time, CheckerSkin skin, int pips) => new(name)
    {
        Box = (14, y, 202, 208),
        Components = [new PlayerCard { Portrait = portrait, Level = level, Flag = flag, PlayerName = name, TimeLeft = time }],
        Children =
        [
            new ScreenObject("Pips")
            {
                Place = (At.Bottom, 0, 12, 180, 32),
                Components = [new RowLayout { Spacing = 8, Alignment = At.Center }],
                Children =
                [
                    new ScreenObject("Checker")
                    {
                        Box = (0, 0, 20, 20),
                        Components = [new Painted { Reach = 10, Draw = (canvas, size) => PaintChecker(canvas, size, skin) }],
                    },
                    new ScreenObject("Count") { Components = [Writing.Line(pips.ToString(), Theme.Round(22))] },
                    new ScreenObject("Word") { Components = [Writing.Line("pips", Theme.Note)] },
                ],
            },
        ],
    };

    private static IEnumerable<SceneObject> Stake() =>
    [
        new ScreenObject("Stake")
        {
            Box = (63, 268, 104, 112), Components = [new Niche()],
            Children =
            [
                new ScreenObject("Coin") { Box = (13, 55, 46, 46), Components = [new ThingGraphic()] },
                new ScreenObject("Coin") { Box = (47, 59, 46, 46), Components = [new ThingGraphic()] },
                new ScreenObject("Coin") { Box = (29, 31, 46, 46), Components = [new ThingGraphic()] },
            ],
        },
        new ScreenObject("StakeText") { Box = (15, 386, 200, 32), Components = [Writing.Line("Stake", Theme.Note, At.Center)] },
        new ScreenObject("StakeSum") { Box = (15, 408, 200, 44), Components = [Writing.Line("2,500", Theme.Round(30), At.Center)] },
    ];

    private static IEnumerable<SceneObject> Actions() =>
    [
        new ScreenObject("Pause") { Box = (1188, 18, 56, 56), Components = [new GlazedButton { Sign = Signs.Pause }] },
        new ScreenObject("Chat") { Box = (1188, 96, 56, 56), Components = [new GlazedButton { Sign = Signs.Chat }] },
        new ScreenObject("Coffee") { Box = (1174, 214, 84, 84), Components = [new Coffee()] },
        new ScreenObject("AutoRoll") { Box = (1188, 364, 56, 32), Components = [new Switch { IsOn = true }] },
        Caption(412, "Auto-roll"),
        new ScreenObject("Undo") { Box = (1180, 450, 72, 72), Components = [new GlazedButton { Sign = Signs.Undo }] },
        Caption(546, "Undo"),
        new ScreenObject("Done")
        {
            Box = (1170, 580, 92, 92),
            Components = [new GlazedButton { Sign = Signs.Done, Kind = ButtonKind.Lemon, IsWaiting = true }],
        },
        Caption(694, "Done"),
    ];

    private static ScreenObject Caption(float middle, string text) =>
        new(text) { Box = (1166, middle - 14, 100, 28), Components = [Writing.Line(text, Theme.Caption, At.Center)] };

    private static void PaintBoard(SKCanvas canvas, SKSize size)
    {
        BoardPainter.Paint(canvas, BoardSkins.Terrace);
        foreach (int target in new[] { 14, 17, 20 })
        {
            TargetPainter.PaintRay(canvas, target);
            var seat = BoardPlan.Seat(target, 0);
            At(seat.X, seat.Y, () => TargetPainter.PaintSeat(canvas));
        }
        foreach (var (point, count, isMine) in Position)
        {
            for (int i = 0; i < count; i++)
            {
                var seat = BoardPlan.Seat(point, i);
                bool isChosen = point == 11 && i == count - 1;
                At(seat.X, seat.Y, () => CheckerPainter.Paint(canvas, isMine ? CheckerSkin.Pearl : CheckerSkin.Aegean, isChosen ? 1 : 0));
            }
        }
        At(BoardPlan.BarLeft + (BoardPlan.Bar / 2), 240, () => CheckerPainter.Paint(canvas, CheckerSkin.Aegean));
        for (int i = 0; i < 2; i++)
            At(BoardPlan.TrayLeft + (BoardPlan.Tray / 2), BoardPlan.Top + 16 + (i * 17), () => CheckerPainter.PaintBorneOff(canvas, CheckerSkin.Aegean));
        At(684, 341, () => DicePainter.PaintDie(canvas, 3, -9));
        At(748, 345, () => DicePainter.PaintDie(canvas, 3, 14));
        At(BoardPlan.TrayLeft + (BoardPlan.Tray / 2), BoardPlan.Middle, () => DicePainter.PaintCube(canvas, 64));

        void At(float x, float y, Action paint)
        {
            canvas.Save();
            canvas.Translate(x, y);
            paint();
            canvas.Restore();
        }
    }

    private static void PaintChecker(SKCanvas canvas, SKSize size, CheckerSkin skin)
    {
        canvas.Translate(size.Width / 2, size.Height / 2);
        canvas.Scale(size.Width / (2 * BoardPlan.CheckerRadius));
        CheckerPainter.Paint(canvas, skin);
    }
}
