/*
 * Lays out the console: the trigger button and a panel with tabs, a close button, a page area and
 * a status line. Build creates both and keeps the panel in a field, so that it can be shown and
 * hidden later. BuildSection makes the titled grid of entries for one category.
 */
using Engine;

namespace Externals;

public sealed partial class DebugConsole
{
    /// <summary>Above every dialog and the tutorial; toasts, by which entries answer, lie above it.</summary>
    private const float Depth = 1400;

    private readonly Tabs tabs = new();
    private readonly GlazedButton close = new() { Sign = Signs.Close };
    private readonly ScrollList options = new() { Spacing = 14 };
    private readonly Label status = new() { Style = Theme.Strong(15, Theme.SeaDeep), Alignment = At.Left, MaxLines = 1 };
    private ScreenObject panel = null!;

    /// <summary>
    /// The trigger is the panel's sibling, not its child, so it doesn't vanish while the panel is
    /// inactive.
    /// </summary>
    public ScreenObject Build() => new(ConsoleName)
    {
        Components = [new ScreenCanvas { Depth = Depth }, this], Children = [Trigger.Build(), panel = BuildPanel()],
    };

    /// <summary>
    /// The options and the log fill the same page area and would overlap if both were active. The
    /// page ends 40 above the bottom, clear of the status line, which reaches up to 8 + 26 = 34.
    /// </summary>
    private ScreenObject BuildPanel() => new("Panel")
    {
        Active = false,
        Place = (At.Center, 0, 0, 1256, 696),
        Components = [new Panel(), new FocusScope()],
        Children =
        [
            new ScreenObject("Tabs") { Box = (24, 18, 1140, 48), Components = [tabs] },
            new ScreenObject("CloseConsole") { Place = (At.TopRight, -24, -18, 48, 48), Components = [close] },
            new ScreenObject("Page")
            {
                Fill = new(24, 78, 10, 40),
                Children = [new ScreenObject("Options") { Fill = new(0), Components = [options] }, logView.Build()],
            },
            new ScreenObject("Status") { Place = (At.Bottom, 0, 8, 1200, 26), Components = [status] },
        ],
    };

    /// <summary>
    /// Three cells of 388 with two gaps of 14 and 2 of padding take 1194. The page is 1256 - 24 -
    /// 10 = 1222 wide, which leaves 28 to spare, so wider cells or a fourth column need a wider
    /// panel.
    /// </summary>
    private static ScreenObject BuildSection(string category, ConsoleEntryView[] entries) => new(category)
    {
        Components = [new ColumnLayout { Spacing = 6, ExpandWidth = true }],
        Children =
        [
            new ScreenObject("Heading") { Components = [Writing.Line(category, Theme.Round(18, Theme.SeaDeep))] },
            new ScreenObject("Entries")
            {
                Components = [new GridLayout { Columns = 3, CellSize = new(388, 42), Spacing = new(14, 10), Padding = new(2, 0, 0, 4) }],
                Children = [.. entries.Select(static entry => entry.Build())],
            },
        ],
    };
}
