/*
 * Builds the screen objects and the drawings that the tutorial lays over the table. Build makes
 * one tree whose tints, flash and bands of light are shared with the controllers on its root, so
 * those can fade them without a search; FastForward makes a second tree for the sign. Marks start
 * inactive and carry their name as a filter tag, by which they can be found and switched on. The
 * Draw methods paint them, and DrawBand gives frames, rings and the way the same outline.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What the first game adds to the table: its marks, tints and flash, and the look of skipped time. None of it takes the pointer.</summary>
public static class TutorialTableLook
{
    /// <summary>
    /// Each serves both as the object's name and as its filter tag, and the indicator stages use
    /// these constants too, so the two sides cannot drift apart.
    /// </summary>
    public const string
        UserDiceRollHighlight = "UserDiceRollHighlight", MovementDirectionIndicator = "MovementDirectionIndicator",
        HomeIndicator = "HomeIndicator", HomeBoardIndicator = "HomeBoardIndicator";

    /// <summary>Above the table's buttons, below its dialogs.</summary>
    public const float Depth = 5;

    /// <summary>
    /// Half the height after which the bands repeat. The effect moves them from -72 to 72 and jumps
    /// back by 144, one whole repeat, so the jump does not show.
    /// </summary>
    private const float LineWidth = 72;

    public static ScreenObject Build()
    {
        // Made ahead of the tree because each belongs in two places: as a component of its tint
        // object and as a property of the controller. Both start clear.
        GroupAlpha tintBoard = new() { Alpha = 0 }, tintTable = new() { Alpha = 0 };
        var flash = new Painted { Draw = static (canvas, size) => canvas.DrawColor(SKColors.White), Live = true, Enabled = false };
        // Starts at opacity 0, so the first fade rises from nothing.
        var lines = new Painted { Draw = DrawLines, Alpha = 0 };
        return new ScreenObject("TutorialMarks")
        {
            Components =
            [
                new ScreenCanvas { Depth = Depth },
                new GroupAlpha { BlocksPointer = false },
                new TutorialTintController { TintBoard = tintBoard, TintTable = tintTable },
                new TutorialScreenFlasher { FlashImage = flash },
                new TutorialScanlinesEffect { Scanlines = lines, LineWidth = LineWidth },
            ],
            Children =
            [
                new ScreenObject("TableTint") { Fill = new(0), Components = [tintTable], Children = [Tint(TablePart.LeftOf), Tint(TablePart.RightOf)] },
                new ScreenObject("BoardTint") { Fill = new(0), Components = [tintBoard], Children = [Tint(TablePart.Over)] },
                new ScreenObject("OverTable")
                {
                    Components = [new AroundTable { Part = TablePart.Over }],
                    Children =
                    [
                        Mark(MovementDirectionIndicator, DrawWay, new(0.07f, 0.29f), new(0.86f, 0.85f)),
                        Mark(HomeIndicator, DrawFrame, new(0.475f, 0.045f), new(0.87f, 0.47f)),
                        Mark(HomeBoardIndicator, DrawFrame, new(0.475f, 0.545f), new(0.87f, 0.965f)),
                    ],
                },
                new ScreenObject("Actions")
                {
                    Components = [GameHudLook.RightColumn()],
                    Children = [DiceMark()],
                },
                new ScreenObject("Scanlines") { Active = false, Fill = new(0, -LineWidth), Components = [lines] },
                new ScreenObject("Flash") { Fill = new(0), Components = [flash] },
            ],
        };
    }

    /// <summary>
    /// Lies one step above the marks, at depth 6, so the bands of light do not run over the sign.
    /// Its group goes to the component as well as the object, so that the component can fade it.
    /// </summary>
    public static ScreenObject FastForward()
    {
        var group = new GroupAlpha { BlocksPointer = false };
        return new ScreenObject("TutorialFastForwardUI")
        {
            Active = false, Components = [new ScreenCanvas { Depth = Depth + 1 }, group, new TutorialFastForwardUI { CanvasGroup = group }],
            Children = [new ScreenObject("Sign") { Place = (At.Center, 0, 0, 180, 180), Components = [new ThingGraphic { Thing = Forward }] }],
        };
    }

    /// <summary>A ring that lies where a checker can come.</summary>
    public static SpaceGraphic SlotMarker() => new SceneObject("SlotMarker") { Transform = { LocalEulerAngles = new(90, 0, 0) } }.AddComponent(
        new SpacePicture { Size = new(1), Draw = DrawRing, Reach = 12 });

    /// <summary>
    /// Built once and reused. The dark disc of radius 26 on a white one of 29 leaves a rim 3 wide,
    /// and the second triangle begins at x = 33, where the tip of the first ends.
    /// </summary>
    private static Thing Forward { get; } = new(static pen =>
        pen.Disc(32, 32, 29, SKColors.White).Disc(32, 32, 26, Theme.SeaDeep).Flat("M17 20 L33 32 L17 44 Z M33 20 L49 32 L33 44 Z", SKColors.White));

    /// <summary>
    /// The corners are fractions of the parent, and with a size delta of zero the mark fills just
    /// that box: 0.475 to 0.87 is 39.5% of the table's width, whatever the screen.
    /// </summary>
    private static ScreenObject Mark(string name, Action<SKCanvas, SKSize> draw, Vector2 min, Vector2 max) =>
        new(name)
        {
            Active = false, Rect = { AnchorMin = min, AnchorMax = max, AnchoredPosition = default, SizeDelta = default },
            Components = [new Painted { Draw = draw, Reach = 40 }, new TutorialFilterTag { FilterTag = name }],
        };

    private static ScreenObject DiceMark()
    {
        // The frame for one row is 62 high and raised by 16; the one for two rows takes the full
        // 108 of the parent. DiceListFrame shows one of them when the mark is enabled.
        ScreenObject one = Frame("OneRow", 16, 62), two = Frame("TwoRows", 0, 108);
        return new ScreenObject(UserDiceRollHighlight)
        {
            Active = false, Rect = { AnchorMin = At.Bottom, AnchorMax = At.Bottom, AnchoredPosition = new(0, 320), SizeDelta = new(112, 108) },
            Components =
            [
                new TallPlace(At.BottomRight, -242, 96), new TutorialFilterTag { FilterTag = UserDiceRollHighlight },
                new DiceListFrame { OneRow = one, TwoRows = two },
            ],
            Children = [one, two],
        };

        static ScreenObject Frame(string name, float up, float height) => new(name)
        {
            Place = (At.Center, 0, up, 112, height), Components = [new Painted { Draw = DrawFrame, Reach = 40 }],
        };
    }

    /// <summary>
    /// Has no opacity of its own: the group on its parent fades it, which keeps the tints left and
    /// right of the table in step.
    /// </summary>
    private static ScreenObject Tint(TablePart part) => new(part.ToString())
    {
        Components = [new AroundTable { Part = part, IsGround = true }, new Painted { Draw = DrawTint }],
    };

    private static void DrawTint(SKCanvas canvas, SKSize size)
    {
        using var all = Shape.Rectangle(SKRect.Create(size));
        // Half opaque at most, as the group's opacity is multiplied in: a group at 1 shades by
        // 0.5, one at 0 not at all.
        canvas.Fill(all, Theme.Shadow.Alpha(0.5f));
    }

    private static void DrawLines(SKCanvas canvas, SKSize size)
    {
        // Clear at 0, white at 0.3, clear again from 0.6 on. Over 144 units the light peaks at
        // about 43 and is gone from 86 to the end, which leaves a gap before the next band.
        SKColor[] light = [SKColors.White.Alpha(0), SKColors.White, SKColors.White.Alpha(0), SKColors.White.Alpha(0)];
        // The length must stay twice LineWidth, the distance after which the effect starts over,
        // or the bands would jump.
        using var bands = SKShader.CreateLinearGradient(new(0, 0), new(0, 2 * LineWidth), light, [0, 0.3f, 0.6f, 1], SKShaderTileMode.Repeat);
        using var paint = new SKPaint { Shader = bands };
        canvas.DrawRect(SKRect.Create(size), paint);
    }

    private static void DrawFrame(SKCanvas canvas, SKSize size)
    {
        using var frame = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        // Only a faint fill, so that what the frame surrounds can still be seen.
        canvas.Fill(frame, Theme.Lemon.Alpha(0.14f));
        DrawBand(canvas, frame, 5);
    }

    private static void DrawRing(SKCanvas canvas, SKSize size)
    {
        // The circle is 84% of the width across, which leaves room for the band on its outer side.
        using var ring = Shape.Circle(size.Width / 2, size.Height / 2, size.Width * 0.42f);
        canvas.Fill(ring, Theme.Lemon.Alpha(0.3f));
        DrawBand(canvas, ring, 9);
    }

    /// <summary>From the far corner round the board and home. Daphne speaks between its two halves.</summary>
    private static void DrawWay(SKCanvas canvas, SKSize size)
    {
        // The bend is half the height, so the arc is an exact half circle from the upper line to
        // the lower. At 800 by 400 the way runs from (768, 0) left to x = 200, round to (200,
        // 400), and right to the tip of the arrow at (544, 400).
        var (right, foot, bend, end) = (size.Width, size.Height, size.Height / 2, size.Width * 0.68f);
        // Formatted invariantly because the path needs a point in its decimals; a culture that
        // writes a comma would break the numbers apart.
        using var way = Shape.Svg(FormattableString.Invariant(
            $"M{right * 0.96f} 0 H{bend} A{bend} {bend} 0 0 0 {bend} {foot} H{end} M{end - 34} {foot - 30} L{end} {foot} L{end - 34} {foot + 30}"));
        DrawBand(canvas, way, 14);
    }

    /// <summary>
    /// Painted from the bottom up: a shadow 4 lower, a white line, then the coloured one. White is
    /// 6 wider, so a band of 14 lies on 20 and shows a rim of 3 on either side; in another order
    /// the rim would cover the colour.
    /// </summary>
    private static void DrawBand(SKCanvas canvas, SKPath path, float width)
    {
        using var below = path.Moved(0, 4);
        canvas.Line(below, width + 6, Theme.Shadow.Alpha(0.3f));
        canvas.Line(path, width + 6, SKColors.White);
        canvas.Line(path, width, Theme.Lemon);
    }
}
