/*
 * Lays out the frame shared by the screens before the menu, and the panels that go into it. Screen
 * puts the caller's behaviour on the root, over a harbour that fills the screen and a sheet of
 * 1280 by 720 with the name, the ornaments and the caller's panels. Panel gives the common place
 * and width, and Message builds on it with a picture, two labels and the caller's actions. Waiting
 * and Actions take the same width at the same edge of a message, so a caller can switch between
 * them without moving anything else.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>What the screens before the menu share: the harbour, the game's name in its sky, and panels that float on its water.</summary>
public static class ArrivalLook
{
    /// <summary>
    /// Also used outside: the loading panel derives its inner width from PanelWidth.
    /// </summary>
    public const float PanelWidth = 800, ActionsWidth = 272;

    /// <summary>
    /// The words get 800 - 140 - 272 - 56 = 332 and so end at 472. The actions begin at 800 - 28 -
    /// 272 = 500, which leaves 28 on both sides of them. In height, two buttons of 56 with 12
    /// between them take 124 of the 164.
    /// </summary>
    private const float MessageHeight = 164, WordsLeft = 140, WordsWidth = PanelWidth - WordsLeft - ActionsWidth - 56;

    private static readonly TextStyle Name = Theme.Round(76, SKColors.White) with { Shadow = new(Theme.Shadow.Alpha(0.4f), 4, 5) };

    /// <summary>
    /// The behaviour sits on the root and not on a panel, so it stays on an active object while it
    /// switches the panels on and off.
    /// </summary>
    public static ScreenObject Screen(Component behaviour, params ScreenObject[] panels) => new("Arrival")
    {
        Components = [new ScreenCanvas(), behaviour],
        Children =
        [
            new ScreenObject("Harbour") { Fill = new(0), Components = [new Harbour()] },
            new ScreenObject("Sheet")
            {
                Place = (At.Center, 0, 0, 1280, 720),
                Children =
                [
                    new ScreenObject("Name")
                    {
                        Box = (64, 56, 560, 110), Components = [Writing.Line(LocText.BACKGAMMON_MIRVENS_HEADER, Name)],
                    },
                    new ScreenObject("Checker")
                    {
                        Box = (72, 172, 58, 58), Components = [new CheckerGraphic { Skin = CheckerSkin.Aegean }],
                    },
                    new ScreenObject("Checker")
                    {
                        Box = (118, 172, 58, 58), Components = [new CheckerGraphic { Skin = CheckerSkin.Pearl }],
                    },
                    new ScreenObject("Die") { Box = (200, 176, 48, 48), Components = [new DieGraphic { Value = 6 }] },
                    new ScreenObject("Die") { Box = (258, 176, 48, 48), Components = [new DieGraphic { Value = 5 }] },
                    .. panels,
                ],
            },
            new ScreenObject("Build")
            {
                Place = (At.TopRight, -Theme.ScreenMargin, -12, 480, 28),
                Components = [Writing.Line("", Theme.Caption, At.Right), new StagingDebugLabel()],
            },
        ],
    };

    /// <summary>
    /// The place is the same for every panel, so several given to one screen lie on top of each
    /// other, and its behaviour has to keep no more than one of them active.
    /// </summary>
    public static ScreenObject Panel(string name, float height, params ScreenObject[] parts) => new(name)
    {
        Place = (At.Bottom, 0, 40, PanelWidth, height),
        Components = [new Panel { Radius = Theme.DialogRadius }, new ReadingOrder()],
        Children = [.. parts],
    };

    /// <summary>A thing, two lines of words, and at the end what the player can do.</summary>
    public static ScreenObject Message(string name, Thing thing, string title, string text, params ScreenObject[] actions) =>
        Message(name, thing, new Label { Text = title }, new Label { Text = text }, actions);

    /// <summary>The same with words that may change.</summary>
    public static ScreenObject Message(string name, Thing thing, Label title, Label text, params ScreenObject[] actions) => Panel(
        name, MessageHeight,
        [
            new ScreenObject("Niche")
            {
                // The niche ends at 24 + 96 = 120, 20 before the words. Its insets leave the thing
                // a square: 96 - 14 - 14 = 68 wide and 116 - 28 - 20 = 68 high.
                Place = (At.Left, 24, 0, 96, 116),
                Components = [new Niche()],
                Children = [new ScreenObject("Thing") { Fill = new(14, 28, 14, 20), Components = [new ThingGraphic { Thing = thing }] }],
            },
            new ScreenObject("Words")
            {
                Box = (WordsLeft, 0, WordsWidth, MessageHeight),
                Components = [new ColumnLayout { Spacing = 6, Alignment = At.Left, ExpandWidth = true }],
                Children =
                [
                    Notice.Row(Styled(title, Theme.Round(24), maxLines: 2)), Notice.Row(Styled(text, Theme.Body, maxLines: 4)),
                ],
            },
            .. actions,
        ]);

    /// <summary>In the place of actions, while there is nothing to do but wait.</summary>
    public static ScreenObject Waiting() => new("Waiting")
    {
        Place = (At.Right, -28, 0, ActionsWidth, 64),
        Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 64, 64), Components = [new Spinner()] }],
    };

    /// <summary>
    /// Changes the label it is given and returns that same one, so a caller who kept it can still
    /// replace the words on the screen. A style, alignment or line limit set by the caller
    /// beforehand is overwritten.
    /// </summary>
    private static Label Styled(Label label, TextStyle style, int maxLines)
    {
        (label.Style, label.Alignment, label.MaxLines) = (style, At.Left, maxLines);
        return label;
    }

    /// <summary>One above the other; those that are switched off leave no gap.</summary>
    public static ScreenObject Actions(params GlazedButton[] buttons) => new("Actions")
    {
        Place = (At.Right, -28, 0, ActionsWidth, MessageHeight),
        Components = [new ColumnLayout { Spacing = 12, Alignment = At.Center, ExpandWidth = true }],
        Children = [.. buttons.Select(button =>
            new ScreenObject("Button") { Components = [button, new LayoutElement { PreferredHeight = 56 }] })],
    };
}
