/*
 * Builds the object trees of two tooltips: a bubble of words, and a panel with a question and a
 * list of options. Each build method first makes the parts that must be reached later, then puts
 * the same instances both into the tree and into the properties of a Tooltip or
 * TooltipWithOptions. Clicks are not wired here; the buttons are only handed over. Both trees
 * share one depth and have a root that fits its content.
 */
using Engine;

namespace Externals;

/// <summary>How tooltips look.</summary>
internal static class TooltipLook
{
    private const float AboveAllDialogs = 2000, AbovePointer = 22;

    public static ScreenObject Build()
    {
        var (canvas, bubble) = (new ScreenCanvas { Depth = AboveAllDialogs }, new Bubble());
        var group = new GroupAlpha { BlocksPointer = false };
        // The middle of the root's lower edge is its pivot. The padding of 22 below the bubble
        // counts as part of the root, so with the pivot at the pointer the words end 22 above it.
        var root = new ScreenObject("Tooltip")
        {
            Rect = { Pivot = At.Bottom },
            Components = [group, new ColumnLayout { Padding = new Edges(0, 0, 0, AbovePointer) }, Fitting()],
            Children = [new ScreenObject("Bubble") { Components = [bubble] }],
        };
        return new ScreenObject("TooltipCanvas")
        {
            Components = [canvas, new Tooltip { Canvas = canvas, CanvasGroup = group, Bubble = bubble, TooltipRoot = root.Rect }],
            Children = [root],
        };
    }

    public static ScreenObject BuildWithOptions()
    {
        var (group, prompt) = (new GroupAlpha(), new Label { Style = Theme.Body with { Color = Theme.Ink }, Alignment = At.Center });
        var (outside, close) = (new Button { TakesFocus = false }, new GlazedButton { Sign = Signs.Close });
        // Starts without rows; they are to be made from OptionTemplate below.
        var list = new ScreenObject("Options") { Components = [new ColumnLayout { Spacing = 10, ExpandWidth = true }, new LayoutElement { MinWidth = 200 }] };
        // Hangs down from its pivot, unlike the bubble. The close button ignores the column
        // layout, so it keeps its own 40 by 40 place in the corner and takes no row.
        var root = new ScreenObject("Tooltip")
        {
            Rect = { Pivot = At.Top },
            Components =
            [
                new Panel(), new ColumnLayout { Padding = new Edges(24), Spacing = 16, ExpandWidth = true }, Fitting(), new ReadingOrder(),
            ],
            Children =
            [
                new ScreenObject("Prompt") { Components = [prompt, new LayoutElement { PreferredWidth = 240 }] },
                list,
                new ScreenObject("Close")
                {
                    Place = (At.TopRight, 12, 12, 40, 40),
                    Components = [close, new LayoutElement { Ignore = true }],
                },
            ],
        };
        // The outside button fills the whole canvas and comes before the root among the children,
        // so the panel lies over it.
        return new ScreenObject("TooltipWithOptionsCanvas")
        {
            Components =
            [
                new ScreenCanvas { Depth = AboveAllDialogs }, new DialogFit { Panel = root.Rect }, new FocusScope(), group,
                new TooltipWithOptions
                {
                    CanvasGroup = group, TooltipRoot = root.Rect, PromptText = prompt, OptionList = list.Rect,
                    OptionTemplate = new Template<OptionButtonItem>(BuildOption), CloseButton = close, ClickToHideButton = outside,
                },
            ],
            Children = [new ScreenObject("Outside") { Fill = new(0), Components = [new Painted(), outside] }, root],
        };
    }

    private static ScreenObject BuildOption()
    {
        var button = new GlazedButton();
        // Both must hold the same button, or OptionButtonItem.Set would change one that is not
        // shown.
        return new ScreenObject("Option") { Components = [button, new OptionButtonItem { Button = button }] };
    }

    private static SizeFitter Fitting() => new() { Width = FitMode.Preferred, Height = FitMode.Preferred };
}
