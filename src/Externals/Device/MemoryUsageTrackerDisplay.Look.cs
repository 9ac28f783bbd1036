/*
 * Builds the object tree of the memory display, with the canvas and the display component on the
 * root and the label on a child.
 */
using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Small, in a corner, above everything.</summary>
internal static class MemoryUsageTrackerDisplayLook
{
    private const float AboveAll = 3000;

    public static ScreenObject Build()
    {
        // Used twice below: the child carries it and the display component writes into it, so both
        // need this same instance.
        var text = new Label
        {
            Style = Theme.Strong(Theme.SmallestLetters, SKColors.White) with { Outline = new TextOutline(Theme.Ink, 3) },
            Alignment = At.BottomLeft, TakesPointer = false,
        };
        return new ScreenObject("MemoryUsageTrackerDisplay")
        {
            Components = [new ScreenCanvas { Depth = AboveAll }, new MemoryUsageTrackerDisplay { Text = text }],
            Children = [new ScreenObject("Text") { Place = (At.BottomLeft, 8, 4, 160, 24), Components = [text] }],
        };
    }
}
