/*
 * Lays out buttons, panels, marks, icons, portraits, game pieces, type styles and theme colours on
 * one wall. Build joins the five groups, and each group places its own items, the repeated ones by
 * a start plus index times a step. Text and Painted are small factories for the groups, and Put
 * hangs finished objects into a panel. DialogSheet and ListSheet use this sheet as the background
 * of their dialogs.
 */
using System.Numerics;
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Gallery;

/// <summary>All widgets on one sheet, to compare with when a new screen is built.</summary>
public static class KitSheet
{
    /// <summary>
    /// The spreads run the iterators Things and Letters here, once for each sheet.
    /// </summary>
    public static SceneObject Build() => new ScreenObject("Kit")
    {
        Fill = new(0),
        Components = [new PlasterWall { IsShaded = false }],
        Children = [Buttons(), .. Surfaces(), .. Marks(), .. Things(), .. Letters()],
    };

    /// <summary>
    /// Columns are kinds and rows are moods. Steps of 166 and 66 leave gaps of 16 between buttons
    /// of 150 by 50; the last one ends at 672 and 294, inside the panel of 700 by 320.
    /// </summary>
    private static ScreenObject Buttons()
    {
        string[] names = ["Normal", "Pressed", "Disabled", "Waiting"];
        ButtonKind[] kinds = [ButtonKind.Lemon, ButtonKind.Sea, ButtonKind.Plaster, ButtonKind.Terracotta];
        var panel = new ScreenObject("Buttons") { Box = (24, 24, 700, 320), Components = [new Panel()] };
        for (int column = 0; column < 4; column++)
        {
            Put(panel, Text(24 + (column * 166), 8, 150, 36, kinds[column].ToString(), Theme.Note));
            // Enum.Parse throws if a name is no ButtonMood, so the strings have to match its
            // members exactly.
            for (int row = 0; row < 4; row++)
                Put(panel, ButtonSheet.Frozen(24 + (column * 166), 46 + (row * 66), 150, 50, kinds[column], Enum.Parse<ButtonMood>(names[row])));
        }
        return panel;
    }

    /// <summary>
    /// Children are placed from the corner of their own panel: the two wells cover 20 to 110 and
    /// 120 to 210, which leaves 20 free at both sides of 230.
    /// </summary>
    private static IEnumerable<SceneObject> Surfaces() =>
    [
        new ScreenObject("Active")
        {
            Box = (752, 28, 230, 148),
            Components = [new Panel { IsHighlighted = true }],
            Children =
            [
                Text(0, 12, 230, 40, "Active panel", Theme.Caption),
                new ScreenObject { Box = (20, 56, 90, 72), Components = [new Well()] },
                new ScreenObject { Box = (120, 56, 90, 72), Components = [new Well { Tone = Theme.Sea }] },
            ],
        },
        new ScreenObject("Niche")
        {
            Box = (1010, 28, 110, 148), Components = [new Niche()],
            Children =
            [
                new ScreenObject { Place = (At.Center, 0, -8, 80, 80), Components = [new ThingGraphic { Thing = Externals.Things.Lemon }] },
            ],
        },
        new ScreenObject("Niche")
        {
            Box = (1140, 28, 110, 148), Components = [new Niche { Tone = Theme.Terracotta, Depth = Theme.TerracottaDeep }],
            Children =
            [
                new ScreenObject
                {
                    Place = (At.Center, 0, -8, 80, 80),
                    Components = [new ThingGraphic { Thing = Externals.Things.Amphora }],
                },
            ],
        },
    ];

    /// <summary>
    /// The upper row lines up by its middles at y 220: switches 204 + 16, badges 207 + 13, medals
    /// 202 + 18, the seal 199 + 21. The range starts at 1, so the medals stand at x 1042, 1092 and
    /// 1142.
    /// </summary>
    private static IEnumerable<SceneObject> Marks() =>
    [
        new ScreenObject("On") { Box = (762, 204, 56, 32), Components = [new Switch { IsOn = true }] },
        new ScreenObject("Off") { Box = (842, 204, 56, 32), Components = [new Switch()] },
        new ScreenObject("Badge") { Box = (917, 207, 26, 26), Components = [new Badge { Text = "3" }] },
        new ScreenObject("Badge") { Box = (960, 207, 50, 26), Components = [new Badge { Text = "New" }] },
        .. Enumerable.Range(1, 3).Select(place => new ScreenObject("Medal")
        {
            Box = (992 + (place * 50), 202, 36, 36),
            Components = [new Medal { Place = place }],
        }),
        new ScreenObject("Level") { Box = (1201, 199, 42, 42), Components = [new LevelSeal { Level = 27 }] },
        new ScreenObject("Progress") { Box = (752, 262, 498, 16), Components = [new ProgressBar { FillAmount = 0.7f, Gained = 0.15f }] },
        new ScreenObject("Tabs") { Box = (752, 296, 498, 48), Components = [new Tabs { Names = ["Friends", "Club", "World"], Value = 1 }] },
    ];

    /// <summary>
    /// Inside this class the name Things means this method, so the class of the same name has to be
    /// written Externals.Things.
    /// </summary>
    private static IEnumerable<SceneObject> Things()
    {
        Thing[] things =
        [
            Externals.Things.Coin,
            Externals.Things.Bolt,
            Externals.Things.Star,
            Externals.Things.Amphora,
            Externals.Things.Helmet,
            Externals.Things.House,
            Externals.Things.Compass,
            Externals.Things.Stall,
            Externals.Things.Lemon,
        ];
        for (int i = 0; i < things.Length; i++)
            yield return new ScreenObject("Thing")
            {
                Box = (36 + (i * 90), 368, 64, 64),
                Components = [new ThingGraphic { Thing = things[i] }],
            };
        string[] signs =
        [
            Signs.Pause,
            Signs.Undo,
            Signs.Done,
            Signs.Plus,
            Signs.Close,
            Signs.Left,
            Signs.Right,
            Signs.Mail,
            Signs.Chat,
            Signs.Lock,
            Signs.Clock,
            Signs.Again,
            Signs.Gear,
        ];
        for (int i = 0; i < signs.Length; i++)
            yield return new ScreenObject("Sign")
            {
                Box = (34 + (i * 61), 460, 28, 28),
                Components = [new SignGraphic { Sign = signs[i] }],
            };
        // The row grows with Portraits.All. Eleven portraits end at 810; a twelfth would end at
        // 882 and reach the first colour disc, whose left edge is at 850.
        for (int i = 0; i < Portraits.All.Length; i++)
            yield return new ScreenObject("Portrait")
            {
                Box = (26 + (i * 72), 516, 64, 64),
                Components = [new PlayerPicture { Portrait = Portraits.All[i] }],
            };
        // Painted takes the middle and not the corner, so y 400 lines these up with the things,
        // which cover 368 to 432.
        yield return Painted(900, 400, canvas => CheckerPainter.Paint(canvas, CheckerSkin.Pearl));
        yield return Painted(980, 400, canvas => CheckerPainter.Paint(canvas, CheckerSkin.Aegean));
        yield return Painted(1060, 400, canvas => CheckerPainter.Paint(canvas, CheckerSkin.Pearl, lift: 1));
        yield return Painted(1140, 400, canvas => DicePainter.PaintDie(canvas, 5, -9));
        yield return Painted(1215, 400, canvas => DicePainter.PaintCube(canvas, 2));
    }

    private static IEnumerable<SceneObject> Letters()
    {
        yield return Text(24, 600, 800, 60, "Round 40 — Καλημέρα, Лимон", Theme.Round(40), At.Left);
        yield return Text(24, 662, 500, 40, "Strong 20 — Ελένη, Иван, Zoë, Çağla", Theme.Strong(20), At.Left);
        yield return Text(420, 662, 400, 40, "Body 17 — names, explanations, lists", Theme.Body, At.Left);
        (string Name, SKColor Color)[] colors =
            [("Lemon", Theme.Lemon), ("Sea", Theme.Sea), ("Terracotta", Theme.Terracotta), ("Bloom", Theme.Bloom),
                ("Leaf", Theme.Leaf), ("Aegean", Theme.Aegean), ("Ink", Theme.Ink)];
        for (int i = 0; i < colors.Length; i++)
        {
            // Four discs to a row: index 5 gets x 985 and y 600.
            float x = 880 + (i % 4 * 105), y = 500 + (i / 4 * 100);
            // Copied out of the array because the lambda runs later, when the disc is drawn. It
            // would otherwise share i, which is 7 after the loop and past the end of the array.
            var color = colors[i].Color;
            yield return Painted(x, y, canvas =>
            {
                using var disc = Shape.Circle(0, 0, 30);
                canvas.Fill(disc, color);
            });
            yield return Text(x - 52, y + 30, 104, 32, colors[i].Name, Theme.Plain(16, Theme.Ink));
        }
    }

    /// <summary>
    /// Null stands for the centre, since At.Center is no compile-time constant and can't be the
    /// default value itself.
    /// </summary>
    private static ScreenObject Text(float x, float y, float width, float height, string text, TextStyle style,
        Vector2? alignment = null) => new("Text")
        {
            Box = (x, y, width, height),
            Components =
        [
            new Label { Text = text, Style = style, Alignment = alignment ?? At.Center, Wrap = false },
        ],
        };

    /// <summary>Something drawn about its middle.</summary>
    private static ScreenObject Painted(float x, float y, Action<SKCanvas> draw) => new("Painted")
    {
        Box = (x - 60, y - 60, 120, 120),
        Components =
        [
            new Painted
            {
                Draw = (canvas, _) =>
                {
                    // Moves the origin to the middle of the 120 by 120 box, so draw can work
                    // around 0, 0 and the size passed in isn't needed.
                    canvas.Translate(60, 60);
                    draw(canvas);
                },
            },
        ],
    };

    /// <summary>
    /// With keepWorldPlace false the child keeps its local box, which then counts from the parent's
    /// corner; the buttons and their headings rely on that.
    /// </summary>
    private static void Put(SceneObject parent, SceneObject child) => child.Transform.SetParent(parent.Transform, keepWorldPlace: false);
}
