/*
 * Turns the text of a colour into an SKColor: names are looked up first, and the hex forms are all
 * brought to eight digits, then parsed as one number.
 */
using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>Colours as texts and markup name them: #RGB, #RRGGBB, both also with alpha at the end, or a plain name.</summary>
public static class HtmlColor
{
    private static readonly Dictionary<string, SKColor> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = SKColors.Black, ["white"] = SKColors.White, ["grey"] = SKColors.Gray, ["gray"] = SKColors.Gray, ["silver"] = SKColors.Silver,
        ["red"] = SKColors.Red, ["green"] = SKColors.Green, ["blue"] = SKColors.Blue, ["yellow"] = SKColors.Yellow, ["lime"] = SKColors.Lime,
        ["orange"] = SKColors.Orange, ["brown"] = SKColors.Brown, ["maroon"] = SKColors.Maroon, ["olive"] = SKColors.Olive,
        ["purple"] = SKColors.Purple, ["magenta"] = SKColors.Magenta, ["fuchsia"] = SKColors.Fuchsia, ["cyan"] = SKColors.Cyan,
        ["aqua"] = SKColors.Aqua, ["teal"] = SKColors.Teal, ["navy"] = SKColors.Navy, ["darkblue"] = SKColors.DarkBlue,
        ["lightblue"] = SKColors.LightBlue,
    };

    /// <summary>
    /// When this returns false, the colour is the default, fully transparent, as the failed lookup
    /// left it.
    /// </summary>
    public static bool TryParse(string text, out SKColor color)
    {
        if (Names.TryGetValue(text, out color)) return true;
        if (!text.StartsWith('#')) return false;
        string digits = text[1..];
        // Each digit is doubled, alpha too: F80 becomes FF8800.
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        // Comes after the doubling, so that three digits also end up opaque.
        if (digits.Length == 6) digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint rgba)) return false;
        // Alpha moves from the lowest byte to the highest, where SKColor expects it: FF880080
        // becomes 80FF8800.
        color = new SKColor((rgba << 24) | (rgba >> 8));
        return true;
    }
}
