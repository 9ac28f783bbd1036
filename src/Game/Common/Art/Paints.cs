/*
 * Holds the fixed colours as shared read-only values, each made by Rgb from a hexadecimal number
 * without alpha.
 */
using SkiaSharp;

namespace Game;

/// <summary>The paint box from which the emblems of dice, boards and frames are coloured.</summary>
public static class Paints
{
    public static readonly SKColor
        White = Rgb(0xFFFFFF), Cream = Rgb(0xFFF1D6), Sand = Rgb(0xEBC98C), Tan = Rgb(0xCF9650), Brown = Rgb(0x8F5A32), Cocoa =
            Rgb(0x573220),
        Yellow = Rgb(0xFFD23F), Gold = Rgb(0xF0AE1E), Orange = Rgb(0xF58A2E), Clay = Rgb(0xDD6139), Red = Rgb(0xDE3B3B), Wine =
            Rgb(0x9A1F3C),
        Blush = Rgb(0xFFC2D1), Pink = Rgb(0xF57FA8), Magenta = Rgb(0xD8397B), Lilac = Rgb(0xB99AE8), Purple = Rgb(0x7646B8),
        Ice = Rgb(0xC4EAF7), Sky = Rgb(0x62BDF0), Blue = Rgb(0x2B72CF), Navy = Rgb(0x1B3A73), Teal = Rgb(0x10A5AE), Mint = Rgb(0x86DFC0),
        Lime = Rgb(0xA6D049), Green = Rgb(0x4E9E45), Pine = Rgb(0x246B47),
        Silver = Rgb(0xCBD6DE), Steel = Rgb(0x8397A8), Slate = Rgb(0x4A5C6E), Coal = Rgb(0x232B3A);

    /// <summary>
    /// Sets the top byte to FF, so the colour is opaque whatever that byte held: 0xFFD23F becomes
    /// 0xFFFFD23F. The number reads red, green, blue from the left.
    /// </summary>
    public static SKColor Rgb(int rgb) => new(0xFF000000 | (uint)rgb);
}
