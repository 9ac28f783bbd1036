/*
 * Draws the code as a row of six tiles, and redraws it from the one string behind Digits. Paint
 * compares each tile's index with the string's length: below it a digit is written, at it the tile
 * may get a ring, above it the tile stays an empty groove.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A game's code, a digit to a tile. It runs from the left in every language.</summary>
public sealed class CodeBoxes : Graphic
{
    public const int Count = 6;

    private const float BoxWidth = 70, BoxHeight = 88, Gap = 12;

    private string digits = "";

    public string Digits { get => digits; set => ChangeContent(ref digits, value); }

    /// <summary>The box that comes next has a ring.</summary>
    public bool IsTypedInto { get; init; }

    protected override object? Likeness => (digits, IsTypedInto);

    protected override float Overhang => 12;

    /// <summary>
    /// No gap follows the last box, so the row is 6 * (70 + 12) - 12 = 480 wide.
    /// </summary>
    public ScreenObject At(float top) =>
        new("Code") { Place = (Engine.At.Top, 0, -top, (Count * (BoxWidth + Gap)) - Gap, BoxHeight), Components = [this] };

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        for (int i = 0; i < Count; i++)
        {
            var box = Shape.Box(i * (BoxWidth + Gap), 0, BoxWidth, BoxHeight);
            using var tile = Shape.Arch(box);
            if (i >= digits.Length)
            {
                Surfaces.Groove(canvas, tile, Theme.Well);
                // With three digits the box at index 3 gets the ring; with six there is none left
                // to get it.
                if (IsTypedInto && i == digits.Length) canvas.Line(tile, 3, Theme.Sea);
                continue;
            }
            Surfaces.Niche(canvas, tile, Theme.Aegean.Shade(0.3f), Theme.Aegean.Tint(0.15f));
            canvas.Write(digits[i..(i + 1)], box.MidX, box.MidY + 5, Theme.Round(44, SKColors.White));
        }
    }
}
