/*
 * Builds the log view's screen: a check box for each level, the Copy and Clear buttons, the list
 * of lines and a scrolling details box at the bottom. The controls are fields because OnCreated
 * attaches handlers to them and Fill reads the check boxes and adds rows to the list. Row brings
 * its own label and picks the text colour for a level.
 */
using Engine;
using SkiaSharp;

namespace Externals;

public sealed partial class ConsoleLogView
{
    /// <summary>
    /// The list of lines ends 8 above the details box, as its bottom margin is 190 + 8 = 198.
    /// </summary>
    private const float DetailsHeight = 190;

    /// <summary>
    /// Holds a box for every defined level, since Fill looks up each line's level here without
    /// checking that it exists. All start ticked, so nothing is filtered out at first.
    /// </summary>
    private readonly Dictionary<Engine.LogLevel, CheckBox> levels =
        Enum.GetValues<Engine.LogLevel>().ToDictionary(static level => level, static level => new CheckBox { Text = $"{level}", IsOn = true });

    private readonly GlazedButton clear = new() { Text = "Clear", Sign = Signs.Bin }, copy = new() { Text = "Copy", Sign = Signs.Copy };
    private readonly ScrollList list = new();
    private readonly Label details = new() { Style = Theme.Plain(15, Theme.Ink), Alignment = At.TopLeft };

    public ScreenObject Build() => new("Log")
    {
        Fill = new(0),
        Components = [this],
        Children =
        [
            .. levels.Values.Select(static (level, place) => new ScreenObject("Level") { Box = (place * 150, 0, 140, 40), Components = [level] }),
            new ScreenObject("Copy") { Place = (At.TopRight, -160, 0, 130, 40), Components = [copy] },
            new ScreenObject("Clear") { Place = (At.TopRight, -ScrollList.Lane, 0, 130, 40), Components = [clear] },
            new ScreenObject("Lines") { Fill = new(0, 52, 0, DetailsHeight + 8), Components = [list] },
            new ScreenObject("Details")
            {
                Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(0, DetailsHeight) },
                Components = [new Well { Tone = Theme.Well }],
                Children =
                [
                    new ScreenObject("Scroll")
                    {
                        Fill = new(16, 10, 6, 10),
                        Components = [new ScrollList { Ground = Theme.Well }],
                        Children = [new ScreenObject("Text") { Components = [details] }],
                    },
                ],
            },
        ],
    };

    private sealed partial class Row
    {
        private readonly Label label = new() { Style = Theme.Plain(15), Alignment = At.Left, MaxLines = 1 };

        /// <summary>
        /// The row is itself the button and shares its object with the label. Minimum and preferred
        /// height are both 26, which suits the label's single line.
        /// </summary>
        public ScreenObject Build() => new("Line") { Components = [this, label, new LayoutElement { MinHeight = 26, PreferredHeight = 26 }] };

        /// <summary>
        /// Levels other than Error and Warning fall through to the soft ink, so a new level needs
        /// no case here.
        /// </summary>
        private static partial SKColor ToneOf(Engine.LogLevel level) => level switch
        {
            Engine.LogLevel.Error => Theme.TerracottaDeep,
            Engine.LogLevel.Warning => Theme.LemonDeep.Shade(0.6f),
            _ => Theme.InkSoft,
        };
    }
}
