using Engine;
using SkiaSharp;

namespace Game;

/// <summary>What distinguishes one board from another.</summary>
/// <param name="Frame">The wood of rails and bar.</param>
/// <param name="Stain">Multiplied with the pale wood of the field; none leaves it as it is.</param>
/// <param name="PointA">Every other point.</param>
/// <param name="PointB">The points between them.</param>
/// <param name="Felt">Lines the trays.</param>
public sealed record BoardSkin(Material Frame, SKColor? Stain, SKColor PointA, SKColor PointB, SKColor Felt)
{
    public static readonly BoardSkin Terrace = new(Materials.Olive, null, Hex("#0E97A3"), Hex("#DC5F36"), Hex("#0F7F8C"));
    public static readonly BoardSkin Grove = new(Materials.Olive, Hex("#F4F6C8"), Hex("#4E8F46"), Hex("#E9B21E"), Hex("#3F7A3E"));
    public static readonly BoardSkin Lagoon = new(Materials.Olive, Hex("#3CC6F6"), Hex("#FFF3DA"), Hex("#1B4C96"), Hex("#1B4C96"));

    private static SKColor Hex(string hex) => SKColor.Parse(hex);
}
