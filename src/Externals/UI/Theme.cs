using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// How the whole game looks: noon on a white terrace. Colours by their role here; letters, measures and times in the
/// files beside. A screen names no colour and no size of letters of its own.
/// </summary>
public static partial class Theme
{
    public static readonly SKColor
        // Panels, from their upper to their lower end; what is recessed into them.
        Plaster = SKColor.Parse("#FFFDF9"), PlasterLow = SKColor.Parse("#F1F4F1"), Well = SKColor.Parse("#E4ECEC"),
        // Text and signs; secondary text.
        Ink = SKColor.Parse("#0F3A50"), InkSoft = SKColor.Parse("#47697A"),
        // Every shadow is sea blue, never grey.
        Shadow = SKColor.Parse("#0B4260"),
        // Active, own, chosen.
        Sea = SKColor.Parse("#10A5AE"), SeaDeep = SKColor.Parse("#07697C"),
        // The next thing to do, and gains. Never mere decoration of a control.
        Lemon = SKColor.Parse("#FFCC2F"), LemonDeep = SKColor.Parse("#DC9200"),
        // Warnings, time running out.
        Terracotta = SKColor.Parse("#DD6139"), TerracottaDeep = SKColor.Parse("#A63F1D"),
        // New, unread, levels, events.
        Bloom = SKColor.Parse("#D8397B"), BloomDeep = SKColor.Parse("#9E1F55"),
        // Online, rising.
        Leaf = SKColor.Parse("#6B9A3A"), LeafDeep = SKColor.Parse("#47701F"),
        // The dark player.
        Aegean = SKColor.Parse("#1B4C96");

    private static readonly SKColor BurntAmber = SKColor.Parse("#B85A00"), BurntClay = SKColor.Parse("#6E1A10");

    /// <summary>Towards white, or towards deep sea when negative: shadows are never grey.</summary>
    public static SKColor Tint(this SKColor color, float by) => by >= 0 ? color.Mix(SKColors.White, by) : color.Mix(Shadow, -by);

    /// <summary>The side away from the sun: warm colours burn deeper, cool ones turn to sea.</summary>
    public static SKColor Shade(this SKColor color, float by = 0.2f)
    {
        bool isWarm = color.Red > color.Blue + 60;
        return color.Mix(!isWarm ? Shadow : color.Green > 150 ? BurntAmber : BurntClay, by);
    }
}
