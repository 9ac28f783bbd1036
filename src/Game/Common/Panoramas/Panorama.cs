using Engine;
using SkiaSharp;

namespace Game;

/// <summary>
/// A place, as it is seen through the four arches of a page. It is painted in the measures of the page: x from its left edge,
/// y down from the top of a usual window. The windows have their middles at 130, 379, 628 and 877.
/// </summary>
/// <param name="paint">The far view.</param>
public sealed partial class Panorama(Action<SKCanvas> paint)
{
    /// <summary>Down to the sill.</summary>
    public const float Width = 996, Height = 280;

    /// <summary>More sky for windows that are taller, and a little more all round for the view to sway in.</summary>
    public const float Headroom = 150, Margin = 24;

    /// <summary>All that is painted.</summary>
    public static readonly SKRect Whole = new(-Margin, -Headroom, Width + Margin, Height + Margin);

    public PreparedPicture Picture { get; } = new(Whole.Width, Whole.Height, pixelsPerUnit: 2, [], canvas =>
    {
        canvas.Translate(-Whole.Left, -Whole.Top);
        paint(canvas);
    });

    /// <summary>The colour of the sky, until the picture is ready.</summary>
    public required SKColor Air { get; init; }

    /// <summary>What falls from there on the wall of the terrace.</summary>
    public SKColor Light { get; init; } = SKColors.Transparent;

    public required SKColor Shutters { get; init; }

    /// <summary>What hangs into each of the four windows, close by.</summary>
    public required IReadOnlyList<Action<SKCanvas, float, float>?> Gardens { get; init; }

    /// <summary>The place of a group of rooms. Groups beyond the five begin again.</summary>
    public static Panorama Of(int groupId) => (groupId % 5) switch
    {
        1 => LemonGrove,
        2 => BlueLagoon,
        3 => VillaMeltemi,
        4 => PalaceOfWinds,
        _ => HarbourCafe,
    };

    private static SKColor Hex(string color) => SKColor.Parse(color);
}
