/*
 * Sets up still scenes of a backgammon table and the screen parts that stand round it.
 * Surroundings builds a tree of screen objects out of Player, Stake, Actions and Caption, with
 * each place written by hand. Lay, LayStacks and LayOpening instead fill a BareTable that the
 * caller hands over, and return nothing. The two halves share no state, so a caller may use either
 * alone. The positions, dice and lights in Lay belong together, so a change to one of them calls
 * for a look at the others.
 */
using System.Numerics;
using Board;
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>The table in the middle of a game, and all that stands round it, as the look's guide draws it.</summary>
public static class TableSheet
{
    /// <summary>
    /// The left column is stacked by hand: the first card spans 14 to 222, the stake 268 to 452,
    /// the second card 496 to 704. A taller card or stake must push the others along, since no
    /// layout does it.
    /// </summary>
    public static SceneObject Surroundings() => new ScreenObject("Surroundings")
    {
        Components = [new ScreenCanvas()],
        Children =
        [
            Player(14, Portraits.All[1], 31, "🇹🇷", "Emre Yıldız", null, CheckerSkin.Aegean, 61),
            .. Stake(),
            Player(496, Portraits.All[0], 27, "🇬🇷", "Marina", 0.68f, CheckerSkin.Pearl, 142),
            .. Actions(),
        ],
    };

    /// <summary>White has taken a checker from its middle point; the dice show five and three.</summary>
    public static void Lay(BareTable table)
    {
        foreach (var (point, count) in new[] { (0, 3), (1, 3), (3, 3), (4, 3), (7, 2) }) table.Put(point, count, CheckerColor.Black);
        foreach (var (point, count) in new[] { (5, 1), (16, 2), (19, 2) }) table.Put(point, count);
        // Put hands back the checkers it has laid, so the single one on point 14 can be kept for
        // the mark further down.
        var blot = table.Put(14, 1, CheckerColor.Black)[0];
        // The last of three is lifted off, so point 11 shows two checkers while the third hangs in
        // the air, tilted and on the raised layer.
        var held = table.Put(11, 3)[^1];
        held.Transform.Position = new Vector3(-6.3f, 1, 1.8f);
        held.Transform.Rotation = Angles.FromEuler(6, 0, -8);
        held.View.SetLayer(CheckerLayer.RAISED);
        table.Put(18, 6)[^1].View.SetIndicateFlashEffect(true);
        // The lit points follow from the dice and the lifted checker: 11 + 3 = 14, 11 + 5 = 16 and
        // 11 + 3 + 5 = 19. Point 2 cannot be reached by these and is lit as illegal. The second
        // argument matches the checkers laid on 16, 19 and 2 (two, two, none), while the point
        // with the blot gets null.
        table.Light(14, null);
        table.Light(16, 2, isHovered: true);
        table.Light(19, 2);
        table.Light(2, 0, isIllegal: true);
        table.Mark(blot);
        table.PutOnBar(ControllerDirection.REVERSED, 1, CheckerColor.Black);
        table.PutHome(ControllerDirection.REVERSED, 2, CheckerColor.Black);
        // The faces 5 and 3 must agree with the points lit above.
        table.PutDie(new(3.6f, DieLook.RestHeight, 0.05f), 5, -9);
        table.PutDie(new(5, DieLook.RestHeight, -0.1f), 3, 14);
        table.PutCube();
    }

    /// <summary>One to fifteen checkers on the points, full trays and bars.</summary>
    public static void LayStacks(BareTable table)
    {
        // Each pass fills a point and its mirror, so twelve passes cover all 24 points once. With
        // i = 0, point 0 gets 15 white and point 23 one black; with i = 11, point 11 gets 4 black
        // and point 12 gets 12 white. The falling row gives heights 15 to 4 and the rising one 1
        // to 12, so every height from 1 to 15 occurs.
        for (int i = 0; i < 12; i++)
        {
            table.Put(i, 15 - i, i % 2 == 0 ? CheckerColor.White : CheckerColor.Black);
            table.Put(23 - i, i + 1, i % 2 == 0 ? CheckerColor.Black : CheckerColor.White);
        }
        table.PutOnBar(ControllerDirection.FORWARD, 15, CheckerColor.White);
        table.PutOnBar(ControllerDirection.REVERSED, 6, CheckerColor.Black);
        table.PutHome(ControllerDirection.FORWARD, 15, CheckerColor.White);
        table.PutHome(ControllerDirection.REVERSED, 15, CheckerColor.Black);
        table.PutCube();
    }

    /// <summary>The first places; dice and a checker are on their way.</summary>
    public static void LayOpening(BareTable table)
    {
        table.PutStart();
        // The checker is laid on point 9 only to obtain it; its place and tilt are then
        // overwritten so that it hangs above the board.
        var flying = table.Put(9, 1)[0].Transform;
        (flying.Position, flying.Rotation) = (new(-3.2f, 1.6f, 2.6f), Angles.FromEuler(24, 0, -30));
        // These dice are in the air, so they take a full rotation and a height of their own
        // instead of a face, a turn and the rest height.
        table.PutDie(new(2.9f, 2.4f, 0.5f), Angles.FromEuler(35, 50, 20));
        table.PutDie(new(4.6f, 1.3f, -0.4f), Angles.FromEuler(-35, 10, 60));
        table.PutCube();
    }

    /// <summary>
    /// A null time means that it is not this player's turn: the card then gets neither time nor
    /// turn. Here only Marina, with 0.68, has it.
    /// </summary>
    private static ScreenObject Player(float y, IPortrait portrait, int level, string flag, string name, float? time, CheckerSkin skin, int pips) => new(name)
    {
        Box = (14, y, 202, 208),
        Components = [new PlayerCard { Portrait = portrait, Level = level, Flag = flag, PlayerName = name, TimeLeft = time, HasTurn = time is not null }],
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

    /// <summary>
    /// The pieces share the middle line x = 115 with the player cards: 63 + 52 for the niche, 15 +
    /// 100 for both texts, 14 + 101 for a card. The coins' boxes are measured from the niche's
    /// corner and overlap to look like a heap.
    /// </summary>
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

    /// <summary>
    /// Everything in this column is centred on x = 1216, for instance 1188 + 28 for Pause, 1174 +
    /// 42 for Coffee and 1166 + 50 for a caption. A new width needs a new left edge to keep that
    /// line.
    /// </summary>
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

    /// <summary>
    /// Takes the middle of the line, not its top: 412 gives a box from 398 to 426, just beneath the
    /// switch that ends at 396.
    /// </summary>
    private static ScreenObject Caption(float middle, string text) =>
        new(text) { Box = (1166, middle - 14, 100, 28), Components = [Writing.Line(text, Theme.Caption, At.Center)] };

    private static void PaintChecker(SKCanvas canvas, SKSize size, CheckerSkin skin)
    {
        // Moving comes before scaling, so the shift counts in units of the box and not of the
        // board. The painter then draws round the middle.
        canvas.Translate(size.Width / 2, size.Height / 2);
        // Brings a checker's diameter in board units to the width of the box. The height is not
        // looked at, so the box has to be square.
        canvas.Scale(size.Width / (2 * BoardPlan.CheckerRadius));
        CheckerPainter.Paint(canvas, skin);
    }
}
